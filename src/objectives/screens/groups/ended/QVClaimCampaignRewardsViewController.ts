/*
 * Runs the page on which the user collects the rewards of an ended season. viewDidLoad() fills the
 * view and listens for its claim event; the claim itself and the popup with the rewards are left
 * to collectSeasonRewards(). What remains here is the button's state and the choice of what to do
 * about a failure.
 */
import { BrixErrorCode } from '../../../../backend/requests/BrixErrorCode.ts';
import { getAppMain } from '../../../../core/appMain.ts';
import { BLANK_STR } from '../../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../../ui/popups/messages.ts';
import { services } from '../../../../registries.ts';
import { KXViewController } from '../../../../ui/base/KXViewController.ts';
import type { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { collectSeasonRewards } from './collectSeasonRewards.ts';
import { QVClaimCampaignRewardsView } from './QVClaimCampaignRewardsView.ts';

/** Has the user collect what is left of a season that is over. */
export class QVClaimCampaignRewardsViewController extends KXViewController<QVClaimCampaignRewardsView> {
  private readonly objectivesViewModel: QVObjectivesViewModel;

  constructor({ objectivesViewModel }: { readonly objectivesViewModel: QVObjectivesViewModel }) {
    super();
    this.objectivesViewModel = objectivesViewModel;
  }

  protected override _getViewInstanceFromData(): QVClaimCampaignRewardsView {
    return new QVClaimCampaignRewardsView();
  }

  protected override _getTelemetryId(): string {
    return 'Objectives - Claim Campaign Rewards';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.objectives');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { Localization } = services;
    const view = this.getView();
    // Without a campaign, or with an empty title, BLANK_STR goes into the text, so that the
    // placeholder gets a string in each case.
    const title = this.objectivesViewModel.getCampaign()?.title || BLANK_STR;
    view.setTitle(Localization.localize('scmp.claimrewards.title', [title]));
    view.setDescription(Localization.localize('scmp.claimrewards.desc'));
    view.setButtonLabel(Localization.localize('objectives.group.claim'));
    view.addTarget(this, this.claimCampaignRewards, QVClaimCampaignRewardsView.Event.CLAIM_REWARD);
  }

  async claimCampaignRewards(): Promise<void> {
    this.getView().setButtonInteractionState(false); // they can be collected once
    const { success, status, error, isExplained } = await collectSeasonRewards(this.objectivesViewModel);
    // After a success the button stays off, and collectSeasonRewards() has already shown the
    // popup.
    if (success) return;
    this.getView().setButtonInteractionState(true);
    // The user has already been told about this failure, so a second message is left out. The
    // button is on again by then.
    if (isExplained) return;
    const networkErrors = getAppMain().getNetworkErrorController();
    // A critical status is left wholly to the network error controller: neither the message below
    // nor the way back to the root follows.
    if (networkErrors.checkCriticalStatus(status)) {
      networkErrors.handleStatus(status);
      return;
    }
    tell(UINotificationType.NEGATIVE, 'notification.scmp.claimrewards.error');
    // With the service disabled another try on this page is pointless, so the user is led back to
    // the root. After other errors the page stays open for a new try.
    if (error?.code === BrixErrorCode.SERVICE_IS_DISABLED)
      this.getNavigationController()?.popToRootViewController(true);
  }
}
