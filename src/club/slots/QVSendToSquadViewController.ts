/*
 * Shows the places of a squad for one item and, once a place is chosen, puts the item there and
 * saves the squad. Without a given squad it loads the active one when the view appears. A chosen
 * slot index comes back from the view to eAddSwap, which refuses duplicates, moves the item to the
 * club if it isn't there yet, fills the slot, saves and then closes the screen. The squad and the
 * selected index have to be set before the view appears, since they are read at that point.
 */
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services, utils } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { foreseeChemistry } from '../../squads/slot/foreseeChemistry.ts';
import { isRefusedInGoal, isStarter } from '../../squads/slot/slots.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVSendToSquadView, type SlotSection } from './QVSendToSquadView.ts';

const { NEGATIVE, NEUTRAL } = UINotificationType;

/** Lets the user choose a place in a squad for an item: in the active squad, unless another one is given. */
export class QVSendToSquadViewController extends KXViewController<QVSendToSquadView> {
  private item: QVItemEntity | undefined;
  private squad: QVSquadEntity | undefined;
  /**
   * Becomes true only when the squad was loaded here, not when setSquad supplied it, even if that
   * is the active one. The title, the chemistry forecast and the success message depend on it.
   */
  private defaultedToActiveSquad = false;
  /**
   * With -1 no row is marked, as slot indexes start at 0.
   */
  private selectedSlotIndex = -1;
  /**
   * Set before the first await so that a second tap is ignored. It isn't reset, because the screen
   * is left after the attempt, whether it worked or not.
   */
  private isSending = false;

  setSquad(squad: QVSquadEntity): void {
    this.squad = squad;
  }

  /** The place that the user has come from. */
  setSelectedSlotIndex(index: number): void {
    this.selectedSlotIndex = index;
  }

  initWithItem(item: QVItemEntity): void {
    if (this.initialized) return;
    this.item = item;
    this.init();
  }

  override init(): void {
    // A second run would observe the view twice, and one tap would then be handled twice.
    if (this.initialized) return;
    super.init();
    this.getView().onSlotSelected.observe(this, this.eAddSwap);
  }

  protected override _getViewInstanceFromData(): QVSendToSquadView {
    return new QVSendToSquadView();
  }

  override getNavigationTitle(): string {
    const { Localization } = services;
    if (!this.squad || this.defaultedToActiveSquad) return Localization.localize('navbar.label.activesquad');
    return this.squad.isZDC() ? Localization.localize('navbar.label.ZDCSquad') : this.squad.getName();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    if (this.item) this.getView().setPinnedItem(this.item);
    // Once loaded, the active squad stays in the field, so a later appearance shows it without
    // another request.
    if (this.squad) this.showSquad(this.squad);
    else void this.loadActiveSquad();
  }

  private async loadActiveSquad(): Promise<void> {
    const answer = await waitUnderShield(services.Squad.requestSquadByType('active'));
    // The user may have left during the request; nothing may then be drawn, told or closed.
    if (!this.isViewDisplayed()) return;
    if (answer.success && answer.data?.squad) {
      this.defaultedToActiveSquad = true;
      this.squad = answer.data.squad;
      this.showSquad(this.squad);
    } else if (!handleCritical(answer)) {
      // Reached only if handleCritical didn't deal with the failure itself; otherwise there is
      // neither a toast nor a step back from here.
      tell(NEGATIVE, 'notification.squad.failedToLoad');
      this.leave();
    }
  }

  private showSquad(squad: QVSquadEntity): void {
    const { Localization } = services;
    const createSection = (title: string, slots: readonly QVSquadSlotEntity[]): SlotSection => ({
      title,
      places: slots.map((slot) => ({ slot, chemistry: this.foresee(squad, slot) })),
    });
    // Slots 0 to 10 become 10 to 0, so the list begins with the highest index.
    const starters = squad.getNonBrickSlots().toReversed();
    const sections = [createSection(Localization.localize('dock.label.startingeleven'), starters)];
    if (squad.isZDC()) {
      sections.push(createSection(Localization.localize('dock.label.workArea'), squad.getSubAndReservePlayers()));
    } else {
      sections.push(createSection(Localization.localize('dock.label.substitutes'), squad.getSubPlayers()));
      sections.push(createSection(Localization.localize('dock.label.reserves'), squad.getReservePlayers()));
    }
    this.getView().renderSections(sections, this.selectedSlotIndex);
  }

  /** Helps where the user has no place in mind yet. */
  private foresee(squad: QVSquadEntity, slot: QVSquadSlotEntity): SlotSection['places'][number]['chemistry'] {
    const { item, defaultedToActiveSquad } = this;
    const result =
      item && defaultedToActiveSquad && isStarter(slot) ? foreseeChemistry(squad, slot.item, item) : undefined;
    // If the squad stands at 80 and would reach 83 with the item, the tag gets a total of 83 and a
    // change of 3. Without a forecast the result is undefined, and the view adds no tag.
    return result && { total: result.chemistry, change: result.chemistry - squad.getChemistry() };
  }

  private async eAddSwap(_: object, slotIndex: number): Promise<void> {
    const { squad, item } = this;
    const slot = squad?.getSlot(slotIndex);
    // A refused choice returns before isSending is set, so the screen stays open and the user can
    // pick another place.
    if (!squad || !slot || !item || this.isSending || isRefusedInGoal(slot, item)) return;
    this.isSending = true;
    const { PopupManager } = utils;
    // The move to the club comes before the squad is touched: if it fails, fill is skipped and the
    // squad stays as it was.
    if (this.isElsewhere(squad, slot, item)) PopupManager.showAlert(PopupManager.Alerts.DUPLICATE_ITEM);
    else if (item.pile === ItemPile.CLUB || (await this.bringToClub(item))) await this.fill(squad, slotIndex, item);
    this.leave();
  }

  /** Whether the player is in the squad already, but not in the place that is to be filled. */
  private isElsewhere(squad: QVSquadEntity, slot: QVSquadSlotEntity, item: QVItemEntity): boolean {
    // Replacing a card with the same resource in its own slot is allowed, because the squad still
    // holds that player just once.
    return squad.containsVariationOfCard(item) && !slot.item.compareResourceTo(item);
  }

  private async bringToClub(item: QVItemEntity): Promise<boolean> {
    const answer = await waitUnderShield(services.Item.move(item, ItemPile.CLUB));
    // The order matters: handleCritical is asked only after a failure, and the general toast
    // follows only if neither it nor the answer has explained the matter.
    const isUntold = !answer.success && !handleCritical(answer) && !answer.isExplained;
    if (isUntold) tell(NEGATIVE, 'notification.item.toActiveSquadFailed');
    return answer.success;
  }

  /** Where the squad can't be saved, whoever had the place gets it back, if the squad hasn't been put right already. */
  private async fill(squad: QVSquadEntity, slotIndex: number, item: QVItemEntity): Promise<void> {
    // The squad entity is changed before it is saved, so the former item has to be remembered for
    // a failed save.
    const replaced = squad.addItemToSlot(slotIndex, item);
    const { success } = await waitUnderShield(services.Squad.save(squad));
    if (success) {
      if (this.defaultedToActiveSquad) tell(NEUTRAL, 'notification.item.toActiveSquad');
      else tell(NEUTRAL, 'notification.item.toCurrentSquad');
      return;
    }
    // Without unsaved changes the squad no longer differs from its saved state, and putting the
    // old item back would introduce a change again.
    if (replaced && squad.hasUnsavedChanges()) squad.addItemToSlot(slotIndex, replaced);
    tell(NEGATIVE, 'notification.item.toActiveSquadFailed');
  }

  private leave(): void {
    // After a long request another screen may be on top, and popping would close that one instead.
    if (this.isViewDisplayed()) this.getNavigationController()?.popViewController(true);
  }
}
