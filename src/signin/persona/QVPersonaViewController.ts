/*
 * Fills the persona card from the signed-in user when it appears, and pushes the selector when its
 * button is tapped. The button's visibility is decided in viewDidAppear, so showPersonaChanger has
 * to be set before that.
 */
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVPersonaSelectorViewController } from './QVPersonaSelectorViewController.ts';
import { QVPersonaView } from './QVPersonaView.ts';

/** The card of the selected persona, which other screens put above their content. */
export class QVPersonaViewController extends KXViewController<QVPersonaView> {
  /** Whether the card leads to the user's other clubs. */
  showPersonaChanger = true;

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().getActionButton().addTarget(this, this._eChangeSelected, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVPersonaView {
    return new QVPersonaView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    const user = services.User.getUser();
    const persona = user?.getSelectedPersona();
    // The card hides itself when there is no user or no selected persona.
    view.setDisplay(persona !== undefined);
    if (!user || !persona) return;
    // A persona counts here if it has at least one valid club.
    const hasOtherClubs = user.getUnselectedPersonas().some((other) => other.getValidClubs().length > 0);
    view.setBtnVisibility(this.showPersonaChanger && hasOtherClubs);
    view.setPlatform(persona.sku);
    view.setUsername(persona.name);
    const club = persona.getCurrentClub();
    // Name and platform are already set; without a club the badge and the date stay as they were.
    if (!club) return;
    view.setClubBadge(club.assetId);
    view.setEstablishedDate(club.established);
  }

  private _eChangeSelected(): void {
    const navigation = this.getNavigationController();
    // Outside a navigation controller the tap does nothing.
    if (!navigation) return;
    const selector = new QVPersonaSelectorViewController();
    selector.init();
    navigation.pushViewController(selector);
  }
}
