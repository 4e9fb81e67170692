/*
 * Lays out a bar with the restores that are left, the time until they renew, an info button and a
 * filter for the day. Generation makes the controls, init gives them texts, options and handlers,
 * and the setters fill in the values that come from outside. The bar doesn't search by itself: it
 * turns taps into its two events for whoever listens.
 */
import { textEnum } from '../../core/base/enums.ts';
import { factories, services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVDropDownControl } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';

/** How many players the user can still get back, until when, and the choice of a day to look at. */
export class QVUndoDiscardStatusBarView extends KXTargetActionView {
  static readonly Event = textEnum({
    INFO: 'QVUndoDiscardStatusBarView.Event.INFO',
    /** Comes with the `end` of the day, in ms. */
    SEARCH: 'QVUndoDiscardStatusBarView.Event.SEARCH',
  });

  private __restores!: HTMLElement;
  private __restoresLabel!: HTMLElement;
  /**
   * Sits in a bdi element, so that the direction of its text is settled apart from the text around
   * it.
   */
  private __timeLeft!: HTMLElement;
  private _infoButton!: QVImageButtonControl;
  private _dateFilter!: QVDropDownControl;
  private _searchButton!: QVStandardButtonControl;

  /**
   * Sets the fields while the tree is being built, so init and the setters depend on this having
   * run.
   */
  protected override _generate(): HTMLElement {
    const { Localization } = services;
    this._infoButton = this._own(new QVImageButtonControl());
    this._infoButton.addClass('info-btn');
    this._searchButton = this._own(new QVStandardButtonControl());
    this._searchButton.addClass('primary');
    return el(
      'div.qv-undodiscard-status-bar',
      el(
        'div.qv-undodiscard-status-bar--restore',
        (this.__restores = el('span.value')),
        (this.__restoresLabel = el('span.label')),
      ),
      el(
        'div.qv-undodiscard-status-bar--replenish',
        el('span.value', (this.__timeLeft = el('bdi'))),
        el('span.label', Localization.localize('undoDiscard.label.renewal')),
      ),
      this._infoButton,
      el(
        'div.qv-undodiscard-status-bar--filter-container',
        el('span.label', Localization.localize('undoDiscard.label.dateFilter')),
        el(
          'div.qv-undodiscard-status-bar--filter-group',
          (this._dateFilter = this._own(new QVDropDownControl())),
          this._searchButton,
        ),
      ),
    );
  }

  /** The day that shows can't be searched for again. */
  override init(): void {
    super.init();
    const { Localization } = services;
    const { INFO, SEARCH } = QVUndoDiscardStatusBarView.Event;
    this._infoButton.init();
    // The button shows an image, so it needs a name for those who have the page read to them.
    this._infoButton.setAccessibleName(Localization.localize('undoDiscard.popup.title'));
    this._infoButton.addTarget(this, () => this._triggerActions(INFO), EventType.TAP);
    this._searchButton.init();
    this._searchButton.setText(Localization.localize('undoDiscard.button.search'));
    this._searchButton.setInteractionState(false);
    this._searchButton.addTarget(
      this,
      () => {
        // Switched off before the event goes out, so that a second tap can't ask for the same day
        // again and a listener that switches it back on isn't overruled.
        this._searchButton.setInteractionState(false);
        // The chosen value becomes a number, '86400000' for example 86400000, so the options need
        // numeric values; other text would give NaN.
        this._triggerActions(SEARCH, { end: Number(this._dateFilter.value) });
      },
      EventType.TAP,
    );
    this._dateFilter.init();
    this._dateFilter.setAccessibleName(Localization.localize('undoDiscard.label.dateFilter'));
    // Fetched once, so the days on offer stay those of the moment when the bar was initialised.
    this._dateFilter.setOptions(factories.DataProvider.getUndoDiscardDateFilterDP());
    this._dateFilter.addTarget(this, () => this._searchButton.setInteractionState(true), EventType.CHANGE);
  }

  /**
   * The count is used twice: formatted as a number, and again for the label, whose wording has to
   * agree with it, as for 1 or 5.
   */
  setRestores(count: number): void {
    const { Localization } = services;
    this.__restores.textContent = Localization.localizeNumber(count);
    this.__restoresLabel.textContent = Localization.localizeCount('undoDiscard.label.restoresRemaining', count);
  }

  /**
   * Takes finished text. The bar keeps no timer, so the caller has to call again as the time runs
   * down.
   */
  setReplenishValue(text: string): void {
    this.__timeLeft.textContent = text;
  }
}
