/*
 * Puts the details of a group on the left and the bio of one rewarded player on the right. The
 * details view reports taps as events: a chosen reward leads to showPlayer, a link to the link
 * controller. The first player is picked when the screen appears, and the right panel remains
 * hidden until a bio exists. initWithObjectives must come before the screen is shown, since title
 * and first player are read from the group.
 */
import { QVGoToLinkController } from '../../../../club/links/QVGoToLinkController.ts';
import { BLANK_STR } from '../../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { tell } from '../../../../ui/popups/messages.ts';
import type { KXViewController } from '../../../../ui/base/KXViewController.ts';
import { QVSplitViewController } from '../../../../ui/navigation/split/QVSplitViewController.ts';
import type { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import type { AnyReward } from '../../rewards/offeredRewards.ts';
import { JWObjectiveDetailsView } from './JWObjectiveDetailsView.ts';
import {
  JWObjectiveDetailsViewController,
  listRewards,
  type ObjectiveGroup,
} from './JWObjectiveDetailsViewController.ts';

/** A group of objectives on a tablet, with a player beside it whom it pays. */
export class JWObjectiveDetailsSplitViewController extends QVSplitViewController {
  private readonly detailsController = new JWObjectiveDetailsViewController();
  private readonly linkController = new QVGoToLinkController();
  /**
   * Also tells viewDidAppear whether a player is already shown.
   */
  private bioController: KXViewController | undefined;
  private group!: ObjectiveGroup;

  initWithObjectives(viewModel: QVObjectivesViewModel, group: ObjectiveGroup): void {
    // A second call would add the child controller and the listeners again.
    if (this.initialized) return;
    this.group = group;
    this.init();
    this.detailsController.initWithObjectives(viewModel, group, true);
    this.addChildViewController(this.detailsController);
    // Nothing is known to show yet; showPlayer opens the panel once it has a bio, so a group
    // without players keeps the full width for its details.
    this.hideRightPanel(true);
    this.setLeftController(this.detailsController);
    const { TAKE_ME_THERE, REWARD_SELECTED } = JWObjectiveDetailsView.Event;
    this.detailsController.getView().addTarget(this, this.onTakeMeThere, TAKE_ME_THERE);
    this.detailsController.getView().addTarget(this, this.onRewardSelected, REWARD_SELECTED);
  }

  override getNavigationTitle(): string {
    return this.group.title || BLANK_STR;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.linkController.setNavigationController(this.getNavigationController());
    // Coming back to the screen keeps the player chosen before, as the first one is looked for
    // only while there is no bio.
    const player = this.bioController ? undefined : listRewards(this.group).find(({ isPlayer }) => isPlayer);
    if (player) void this.showPlayer(player);
  }

  override dealloc(): void {
    this.linkController.dealloc();
    this.detailsController.dealloc();
    this.bioController?.dealloc();
    super.dealloc();
  }

  /** Answers whether there is anything to show. */
  private async showPlayer(reward: AnyReward): Promise<boolean> {
    const screen = await this.detailsController.createBioViewController(reward);
    // The user may have left during the wait. The new controller then has no place and is released
    // here, and true keeps the caller from reporting a missing bio.
    if (!this.isViewDisplayed()) {
      screen?.dealloc();
      return true;
    }
    this.hideRightPanel(!screen);
    if (!screen) return false;
    // The new bio takes over the panel before the former is released, so the panel does not point
    // to a released controller.
    const former = this.bioController;
    this.bioController = screen;
    this.addChildViewController(screen);
    this.setRightController(screen);
    former?.dealloc();
    return true;
  }

  private async onRewardSelected(
    _view: object,
    _event: string,
    { reward }: { readonly reward: AnyReward },
  ): Promise<void> {
    // Only a tap gets the message. When the player picked on appearing has no bio, the panel just
    // stays hidden.
    if (reward.isPlayer && !(await this.showPlayer(reward))) {
      tell(UINotificationType.NEGATIVE, 'playerbio.unavailable');
    }
  }

  private onTakeMeThere(_view: object, _event: string, { link }: { readonly link: string }): void {
    this.linkController.attemptNavigation(link);
  }
}
