import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../itemdetails/actions/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { repositories, services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { BasePopupViewController, isEscape } from '../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../ui/popups/KXKeyboardEventController.ts';
import { QVGameRewardsView } from './QVGameRewardsView.ts';

const { POSITIVE } = UINotificationType;

/** Shows rewards that the game mode has granted, and has the app catch up with them. */
export class QVGameRewardsViewController extends BasePopupViewController<QVGameRewardsView> {
  private isSetUp = false;
  private isClosed = false;

  constructor(private readonly rewards: readonly QVRewardVO[]) {
    super();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().addTarget(this, this.onButtonTapped, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVGameRewardsView {
    return new QVGameRewardsView();
  }

  setTitle(text: string): void {
    this.getView().setTitle(text);
  }

  setDescription(text: string): void {
    this.getView().setDescription(text);
  }

  setButtonText(text: string): void {
    this.getView().setButtonText(text);
  }

  /** The slides are as wide as the popup, which has to be in the page for it. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    if (this.isSetUp) return;
    this.isSetUp = true;
    this.getView().setupRewardsCarousel(this.rewards);
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event) || event.key === KeyboardKey.ENTER) this.closePopup();
  }

  /** However the user closes it, the rewards are theirs already. */
  override closePopup(): void {
    super.closePopup();
    if (this.isClosed) return;
    this.isClosed = true;
    this.catchUp();
  }

  private onButtonTapped(): void {
    this.closePopup();
  }

  private catchUp(): void {
    const { rewards } = this;
    const packs = rewards.filter(({ isPack }) => isPack).reduce((sum, { count }) => sum + count, 0);
    if (rewards.some(({ isItem }) => isItem)) this.announceItems();
    if (packs > 0) {
      tell(POSITIVE, 'notification.pack.added');
      services.User.getUser()?.incrementNumUnopenedPacks(packs);
    }
    const hasCoins = rewards.some(({ isCoin }) => isCoin);
    if (hasCoins) tell(POSITIVE, 'notification.coins.added');
    if (hasCoins || rewards.some(({ isEventToken }) => isEventToken)) services.User.requestCurrencies();
    if (rewards.some((reward) => reward.isChampionQualificationPoints)) {
      tell(POSITIVE, 'notification.championsPoints.added');
    }
    if (rewards.some(({ isXP }) => isXP)) {
      tell(POSITIVE, 'notification.xp.added');
      services.Objectives.reset();
    }
  }

  private announceItems(): void {
    tell(POSITIVE, 'notification.item.added');
    repositories.Item.setDirty(ItemPile.PURCHASED);
    const items = this.rewards.flatMap(({ item }) => item ?? []);
    getDefaultDispatcher().notify(AppNotification.UNASSIGNED_ITEM_ADDED, this, { items });
  }
}
