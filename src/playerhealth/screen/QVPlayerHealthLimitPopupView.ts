/*
 * Builds the popup for a reached limit: a title, a message and a row of buttons whose taps leave
 * the view as its own events. `_generate` creates the elements, `init` labels and connects the
 * buttons, and the message stays empty until `setContentByType` fills it. `setLimitIgnorable` sets
 * a flag that decides both whether the ignore button shows and which message is used, so it has to
 * run before the message is made.
 */
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { localizeNodes } from '../../ui/base/localizeNodes.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import './QVPlayerHealthLimitPopupView.css';

const { PACKS_OPENED, POINTS_PURCHASED } = PlayerHealthStatId;

const Events = textEnum({
  DISMISS_TAPPED: 'DISMISS_TAPPED',
  IGNORE_TAPPED: 'IGNORE_TAPPED',
  REVIEW_TAPPED: 'REVIEW_TAPPED',
});

/**
 * Ids without an entry here have no message, and `setContentByType` leaves the popup's text as it
 * is for them.
 */
const texts: Readonly<Partial<Record<string, string>>> = {
  [PACKS_OPENED]: 'playerHealth.limitPopup.packs',
  [POINTS_PURCHASED]: 'playerHealth.limitPopup.points',
};

/** Says that the user has reached the limit of the week, and what can be done. */
export class QVPlayerHealthLimitPopupView extends KXTargetActionView {
  static readonly Events = Events;

  private __content!: HTMLElement;
  private _dismiss!: QVGroupButtonControl;
  private _ignore!: QVGroupButtonControl;
  private _review!: QVGroupButtonControl;
  /**
   * Starts as true, in line with the ignore button, which shows until `setLimitIgnorable(false)`
   * hides it.
   */
  private limitIgnorable = true;

  protected override _generate(): HTMLElement {
    this._dismiss = this._own(new QVGroupButtonControl());
    this._ignore = this._own(new QVGroupButtonControl());
    this._review = this._own(new QVGroupButtonControl());
    return el(
      'div.qv-player-health-limit-popup-view',
      el('header', el('h1', services.Localization.localize('playerHealth.limitPopup.title'))),
      el('section', (this.__content = el('p'))),
      el('div.qv-player-health-limit-popup-view--options', this._dismiss, this._ignore, this._review),
    );
  }

  override init(): void {
    super.init();
    const options = [
      [this._dismiss, 'playerHealth.limitPopup.dismiss', Events.DISMISS_TAPPED],
      [this._ignore, 'playerHealth.limitPopup.ignoreLimit', Events.IGNORE_TAPPED],
      [this._review, 'playerHealth.limitPopup.reviewLimit', Events.REVIEW_TAPPED],
    ] as const;
    for (const [button, key, event] of options) {
      button.init();
      button.addClass('btn-standard');
      button.setText(services.Localization.localize(key));
      // A tap is passed on as the view's own event, so that listeners need not know the buttons.
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
    this._dismiss.addClass('primary');
  }

  /**
   * Changes the button at once but not a message already shown; `setContentByType` must be called
   * again for that.
   */
  setLimitIgnorable(on: boolean): void {
    this.limitIgnorable = on;
    this._ignore.setDisplay(on);
  }

  /** Only packs and points have limits that stop a purchase. To be called once it is known whether the limit can be ignored. */
  setContentByType(statId: string, limit: number): void {
    const { Localization } = services;
    const { [statId]: key } = texts;
    if (!key) return;
    const amount = el('strong.qv-player-health-limit-popup-view--highlight-text', Localization.localizeNumber(limit));
    // The raw limit goes along as `count`, beside the formatted element. For packs that can't be
    // ignored the key becomes `playerHealth.limitPopup.packs.ofAccount`.
    const message = localizeNodes(this.limitIgnorable ? key : `${key}.ofAccount`, [amount], { count: limit });
    this.__content.replaceChildren(...message);
    if (this.limitIgnorable) return;
    this.__content.append(el('br'), el('br'), Localization.localize('playerHealth.limitPopup.parentalControl'));
  }
}
