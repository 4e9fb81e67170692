/*
 * Opens the screens that the item details lead to and puts managers into a squad. Each screen is
 * set up with its item and then pushed on the navigation stack. A manager takes no such way: he is
 * moved into the club if need be, set in his slot, and the squad is saved, with each step
 * depending on the one before.
 */
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { controllers, services } from '../../registries.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { saveSquad } from '../../squads/saveSquad.ts';
import { tell } from '../../ui/popups/messages.ts';
import { findApplyScreen, findBioScreen } from '../linkedScreens.ts';
import { ItemMarketFlows } from './ItemMarketFlows.ts';

const { NEGATIVE, NEUTRAL } = UINotificationType;

/** What leads to another screen, and managers' way into a squad, which has only one place for them. */
export abstract class ItemNavigationFlows extends ItemMarketFlows {
  protected async onSendToSquad(item: QVItemEntity): Promise<void> {
    // A player goes to a screen of its own, where the slot is still open. For a manager the move
    // is skipped when he is in the club already, and a failed move ends the matter.
    if (item.isPlayer()) this.gotoSendToSquadFlow(item);
    else if (item.isManager() && (item.pile === ItemPile.CLUB || (await this.bringToClub(item)))) {
      await this.appoint(item);
    }
  }

  protected gotoSendToSquadFlow(item: QVItemEntity): void {
    const screen = new controllers.QVSendToSquadViewController();
    const squad = this.squadContext?.getSquad();
    const slot = this.squadContext?.getCurrentSlot();
    // Squad and slot are optional, and are handed over before initWithItem, which starts the
    // screen with them in place.
    if (squad) screen.setSquad(squad);
    if (slot) screen.setSelectedSlotIndex(slot.index);
    screen.initWithItem(item);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  protected async onApplyPreset(item: QVItemEntity): Promise<void> {
    controllers.openManagerPreset(item, this.currentSquad);
  }

  protected async onApply(item: QVItemEntity): Promise<void> {
    const Screen = findApplyScreen(item);
    const screen = new Screen();
    // Not every apply screen has this switch, so it is set only where the property exists.
    if ('displayAsDetails' in screen) screen.displayAsDetails = true;
    screen.initWithItem(item);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  protected async onBioTap(item: QVItemEntity): Promise<void> {
    const Screen = findBioScreen(item);
    // A player also needs meta data; for other items a screen and a valid record are enough.
    if (!Screen || !item.isValid() || (item.isPlayer() && !item.getMetaData())) {
      tell(NEGATIVE, 'playerbio.unavailable');
      return;
    }
    const screen = new Screen();
    screen.initWithItem(item);
    this.getNavigationController()?.pushViewController(screen, true);
  }

  private async bringToClub(manager: QVItemEntity): Promise<boolean> {
    const { success, status, data, isExplained } = await resultOf(services.Item.move(manager, ItemPile.CLUB));
    if (success && data) {
      // The list and the view have to follow the move, even if saving the squad fails later.
      this.handleItemMove(data);
      return true;
    }
    // Where the user has had an explanation already, the general message would be a second one.
    if (!isExplained) tell(NEGATIVE, 'notification.item.toActiveSquadFailed');
    getAppMain().getNetworkErrorController().handleStatus(status);
    return false;
  }

  private async appoint(manager: QVItemEntity): Promise<void> {
    // The squad from which the user came goes first; the active one is loaded only without it.
    const squad = this.squadContext?.getSquad() ?? (await this.loadActiveSquad());
    if (!squad) return;
    squad.addItemToSlot(QVSquadEntity.MANAGER_SLOT_INDEX, manager);
    // When saving fails, the remembered squad and the panel stay as they were and no success is
    // reported.
    if (!(await saveSquad(squad))) return;
    // Set before the refresh, so that the panel is shown with the squad that now has the manager.
    this.currentSquad = squad;
    this.refreshPanel();
    tell(NEUTRAL, 'notification.item.toActiveSquad');
  }
}
