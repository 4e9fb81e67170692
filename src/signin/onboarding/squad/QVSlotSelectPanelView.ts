/*
 * Builds the panel below a player's details: a hint or a biography button, and under them the
 * button to continue. `init` sets the texts and starts with the hint; `togglePlayerBio` then swaps
 * hint and biography button. The panel handles no taps itself, but hands out both buttons for a
 * controller to listen to.
 */
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVGroupButtonControl } from '../../../ui/controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './QVSlotSelectPanelView.css';

/** What the user can do while looking at a player of the first squad. */
export class QVSlotSelectPanelView extends KXView {
  private __hint!: HTMLElement;
  private _playerBioButton!: QVGroupButtonControl;
  private _slotSelectButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._playerBioButton = this._own(new QVGroupButtonControl());
    this._playerBioButton.addClass('more');
    this._slotSelectButton = this._own(new QVStandardButtonControl());
    this._slotSelectButton.addClass('primary');
    return el(
      'div.qv-item-detail-view-panel',
      el('div.slotSelectDescription', (this.__hint = el('p')), el('div.qv-button-group', this._playerBioButton)),
      this._slotSelectButton,
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this.__hint.textContent = Localization.localize('onboarding.popup.loanswap.body');
    this._playerBioButton.init();
    // A general label to begin with; `StarterSquadSlotSelectionViewController` replaces it with
    // one for the player's gender as soon as a slot is set.
    this._playerBioButton.setText(Localization.localize('extendedPlayerInfo.general.playerBio'));
    this._slotSelectButton.init();
    this._slotSelectButton.setText(Localization.localize('common.dialog.continue'));
    // No slot is chosen at this point, so the hint has to show first.
    this.togglePlayerBio(false);
  }

  /** Without a player to tell about there is a hint how to choose one. */
  togglePlayerBio(on: boolean): void {
    // Button and hint get opposite states from the same flag, so exactly one of them is meant to
    // show at a time.
    this._playerBioButton.setDisplay(on);
    this.__hint.hidden = on;
  }

  getSlotSelectButton(): QVStandardButtonControl {
    return this._slotSelectButton;
  }

  getPlayerBioButton(): QVGroupButtonControl {
    return this._playerBioButton;
  }
}
