/*
 * Puts the squad overview above a footer with a continue button. `init` trims the overview for a
 * first squad and leaves the button off; the controller switches it on when it shows the squad. On
 * tablets the footer is hidden, because the pane beside the pitch has a button of its own.
 */
import { services } from '../../../registries.ts';
import { QVSquadOverviewView } from '../../../squads/overview/QVSquadOverviewView.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './QVStarterSquadOverviewView.css';

/** The first squad of a new club, and the way on. */
export class QVStarterSquadOverviewView extends KXView {
  private _squadOverview!: QVSquadOverviewView;
  private __slotSelect!: HTMLElement;
  private _slotSelectButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._squadOverview = this._own(new QVSquadOverviewView());
    this._slotSelectButton = this._own(new QVStandardButtonControl());
    this._slotSelectButton.addClass('primary');
    return el(
      'div.qv-starter-squad-overview',
      this._squadOverview,
      (this.__slotSelect = el('div.qv-starter-squad-overview--footer', this._slotSelectButton)),
    );
  }

  override init(): void {
    super.init();
    this._squadOverview.init();
    this._squadOverview.renderManager = false;
    // The getter may give nothing, in which case there is no button to hide.
    this._squadOverview.getShowChemistryButton()?.setDisplay(false);
    this._slotSelectButton.init();
    this._slotSelectButton.setText(services.Localization.localize('common.dialog.continue'));
    // Stays off until `StarterSquadOverviewViewController` has run `showSquad`, so the user cannot
    // go on before the screen has appeared.
    this._slotSelectButton.setInteractionState(false);
  }

  getSquadOverview(): QVSquadOverviewView {
    return this._squadOverview;
  }

  getSlotSelectButton(): QVStandardButtonControl {
    return this._slotSelectButton;
  }

  /** Shows the way on, or leaves its room to the pitch. */
  toggleSlotSelect(show: boolean): void {
    // Hides the whole footer and leaves the button's interaction state as it is.
    this.__slotSelect.hidden = !show;
  }
}
