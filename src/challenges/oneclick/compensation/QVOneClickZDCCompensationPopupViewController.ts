/*
 * Shows the rewards it was given in a popup and sends a claim for them when the button is tapped.
 * The rewards are stored before the popup is set up, reach the view once it has appeared, and are
 * read again when the claim succeeds, so that they can be announced and received. Success or
 * failure, the popup closes first and a notification then says which of the two it was. In preview
 * mode the tap closes the popup and no request is sent.
 */
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { services } from '../../../registries.ts';
import { receiveRewards, tellOfRewards } from '../../../items/rewards/receiveRewards.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import type { QVZDCCompensationRewardDTO } from '../../data/QVZDCFactory.ts';
import type { QVZDCService } from '../../data/QVZDCService.ts';
import { QVOneClickZDCCompensationPopupView } from './QVOneClickZDCCompensationPopupView.ts';

const { ZDC_COMPENSATION_CLAIMED, ZDC_COMPENSATION_CLAIM_FAILED } = AppNotification;

/** Has the user claim what is owed for challenges that ended too early, before anything else. */
export class QVOneClickZDCCompensationPopupViewController extends BasePopupViewController<QVOneClickZDCCompensationPopupView> {
  override modalCanDismissFromShield = false;
  private rewards: readonly QVZDCCompensationRewardDTO[] = [];
  private claimRequest: ReturnType<QVZDCService['claimCompensationRewards']> | undefined;
  private previewMode = false;

  initWithRewards(rewards: readonly QVZDCCompensationRewardDTO[]): void {
    this.rewards = rewards;
    this.init();
  }

  /** The button then only closes the popup. */
  initWithRewardsForPreview(rewards: readonly QVZDCCompensationRewardDTO[]): void {
    this.previewMode = true;
    this.initWithRewards(rewards);
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCCompensationPopupView {
    return new QVOneClickZDCCompensationPopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { Localization } = services;
    const view = this.getView();
    view.setTitle(Localization.localize('popup.oneclickZDC.compensation.title'));
    view.setSubtitle(Localization.localize('popup.oneclickZDC.compensation.subtitle'));
    view.setButtonText(Localization.localize('popup.oneclickZDC.compensation.claim'));
    view.addTarget(this, this._onClaimTap, QVOneClickZDCCompensationPopupView.Event.CLAIM_TAP);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().setRewards(this.rewards);
  }

  /** The back key leads away from the screen below, not past the popup. */
  override onBackButton(): boolean {
    return true;
  }

  override dealloc(): void {
    // A claim may still be running when the popup goes. Without this, its answer would hand out
    // rewards from the emptied list and close a popup that is already gone.
    this.claimRequest?.unobserve(this);
    this.rewards = [];
    super.dealloc();
  }

  protected _onClaimTap(): void {
    if (this.previewMode) {
      this.closePopup();
      return;
    }
    // The request is kept after it is sent, so a second tap while the first claim runs does
    // nothing and the rewards are asked for once.
    if (this.claimRequest) return;
    this.claimRequest = services.ZDC.claimCompensationRewards();
    this.claimRequest.observe(this, (request, { success }) => {
      request.unobserve(this);
      if (success) {
        // Each entry carries its own list of rewards, so two entries with 2 and 1 rewards become
        // one list of 3. It is gathered before the popup closes, because dealloc empties the
        // stored entries.
        const granted = this.rewards.flatMap(({ rewards }) => rewards);
        tellOfRewards(granted);
        receiveRewards(granted, this);
      }
      this.closePopup();
      if (success) getDefaultDispatcher().notify(ZDC_COMPENSATION_CLAIMED, this);
      else getDefaultDispatcher().notify(ZDC_COMPENSATION_CLAIM_FAILED, this);
    });
  }
}
