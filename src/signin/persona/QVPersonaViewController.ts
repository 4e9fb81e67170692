import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVPersonaView } from './QVPersonaView.ts';

/** The card of the selected persona, which other screens put above their content. */
export class QVPersonaViewController extends KXViewController<QVPersonaView> {
  protected override _getViewInstanceFromData(): QVPersonaView {
    return new QVPersonaView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    const persona = services.Authentication.getBrixSession().user?.getSelectedPersona();
    view.setDisplay(persona !== undefined);
    if (!persona) return;
    view.setPlatform(persona.sku);
    view.setUsername(persona.name);
    const club = persona.getCurrentClub();
    if (!club) return;
    view.setClubBadge(club.assetId);
    view.setEstablishedDate(club.established);
  }
}
