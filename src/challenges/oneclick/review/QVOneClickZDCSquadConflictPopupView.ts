/*
 * Extends the confirmation popup with a warning card that sits directly above the buttons and
 * carries a fixed, localized text.
 */
import { services } from '../../../registries.ts';
import { QVWarningCardView } from '../../../ui/controls/texts/QVWarningCardView.ts';
import { QVActionConfirmationPopupView } from '../../../ui/popups/QVActionConfirmationPopupView.ts';

/** Asks whether players may go who stand in the user's squads. */
export class QVOneClickZDCSquadConflictPopupView extends QVActionConfirmationPopupView {
  private squadWarningCard!: QVWarningCardView;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-one-click-zdc-squad-conflict-popup-view');
    // The card is created in _generate, which therefore has to run before init touches it.
    this.squadWarningCard = this._own(new QVWarningCardView());
    this.squadWarningCard.addClass('squad-conflict');
    // Placed relative to the button group that super._generate() has built, so the base markup
    // must exist first.
    this.__buttonGroup.before(this.squadWarningCard.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this.squadWarningCard.init();
    this.squadWarningCard.setWarningText(services.Localization.localize('popup.oneclickZDC.squadConflict.cardText'));
  }
}
