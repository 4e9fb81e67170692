/*
 * Offers two buttons and turns a tap on either into an event of the view. Its controller listens
 * to every value in the event table and hands the event on as the result of the popup, so the view
 * itself decides nothing and closes nothing.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';

/**
 * The controller goes through all these values, so a new entry is passed on without a change
 * there. Within this module the name hides the DOM's own Event.
 */
const Event = textEnum({
  CHANGE: 'QVAcademyPlayerChooseSheetView.CHANGE',
  PREVIEW: 'QVAcademyPlayerChooseSheetView.PREVIEW',
});

/** Who has chosen a player and his or her upgrades can change either. */
export class QVAcademyPlayerChooseSheetView extends KXTargetActionView {
  static readonly Event = Event;
  private _btnChange!: QVGroupButtonControl;
  private _btnPreview!: QVGroupButtonControl;

  /**
   * Only builds the buttons. Their texts and tap handlers follow in init.
   */
  protected override _generate(): HTMLElement {
    this._btnChange = this._own(new QVGroupButtonControl());
    this._btnPreview = this._own(new QVGroupButtonControl());
    return el(
      'div.qv-academy-player-options-view',
      el('div.qv-academy-player-options-view--button-group.qv-button-group', this._btnChange, this._btnPreview),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._btnChange.init();
    this._btnChange.setText(Localization.localize('academy.slot.btn.change_reward_selections'));
    // The tap becomes an event of the view, so that listeners needn't know the buttons.
    this._btnChange.addTarget(this, () => this._triggerActions(Event.CHANGE), EventType.TAP);
    this._btnPreview.init();
    this._btnPreview.setText(Localization.localize('academy.slot.btn.preview_another_player'));
    this._btnPreview.addTarget(this, () => this._triggerActions(Event.PREVIEW), EventType.TAP);
  }
}
