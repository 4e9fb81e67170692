import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { BasePopupViewController, isEscape } from '../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../ui/popups/KXKeyboardEventController.ts';
import { QVGameRewardsView } from './QVGameRewardsView.ts';
import { receiveRewards, tellOfRewards } from '../../items/rewards/receiveRewards.ts';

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
    tellOfRewards(this.rewards);
    receiveRewards(this.rewards, this);
  }

  private onButtonTapped(): void {
    if (!this.isClosed) this.getView().sendToWallet();
    this.closePopup();
  }
}
