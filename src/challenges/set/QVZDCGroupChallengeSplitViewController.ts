/*
 * Puts the challenge list of a set on the left and swaps the right side between the requirements
 * of the selected challenge and the bio of a player reward. `initWithZDCSet` has to run first: it
 * fills the view model that both controllers share and listens to the list. Selecting a challenge
 * brings the requirements back, selecting a reward row brings a bio. The requirements controller
 * lives as long as the screen, while a bio is made for each selection and released when it is
 * replaced.
 */
import { UIListEvent } from '../../core/constants/interfaceEnums.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVSplitViewController } from '../../ui/navigation/split/QVSplitViewController.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import type { RewardSelection } from '../details/QVZDCGroupRewardListView.ts';
import { createPlayerBio } from '../details/createPlayerBio.ts';
import { QVZDCChallengesView, type ChallengeSelection } from './QVZDCChallengesView.ts';
import { QVZDCChallengesViewController } from './QVZDCChallengesViewController.ts';
import { QVZDCChallengesViewModel } from './QVZDCChallengesViewModel.ts';
import { QVZDCRequirementsViewController } from './QVZDCRequirementsViewController.ts';

/** A set on a tablet: its challenges, and beside them what the selected one asks for, or a player to win. */
export class QVZDCGroupChallengeSplitViewController extends QVSplitViewController {
  private readonly zdcViewModel = new QVZDCChallengesViewModel();
  /** It is no child controller: so it opens no screens, but leaves that to the one beside it. */
  private readonly challengeController = new QVZDCChallengesViewController(this.zdcViewModel);
  private readonly challengeRequirementsController = new QVZDCRequirementsViewController(true, this.zdcViewModel);
  private playerBio: KXViewController | undefined;

  initWithZDCSet(set: QVZDCSetEntity): void {
    // Once initialized, a second call must not add the child and the two list targets again, or
    // each selection would be handled twice.
    if (this.initialized) return;
    this.challengeController.initWithZDCSet(set);
    this.challengeRequirementsController.init();
    this.addChildViewController(this.challengeRequirementsController);
    const list = this.challengeController.getView();
    list.addTarget(this, this.showChallengeRequirementDetails, QVZDCChallengesView.Event.CHALLENGE_SELECTED);
    list.addTarget(this, this.showPlayerBio, UIListEvent.ROW_SELECT);
    this.init();
  }

  override getNavigationTitle(): string {
    return this.challengeController.getNavigationTitle();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    this.setLeftController(this.challengeController);
    this.showRequirements();
  }

  override dealloc(): void {
    super.dealloc();
    // The list controller is no child, so it has to be released by hand, as does a bio that is
    // still showing.
    this.challengeController.dealloc();
    this.challengeRequirementsController.dealloc();
    this.playerBio?.dealloc();
  }

  private showChallengeRequirementDetails(_view: object, _event: string, { challengeId }: ChallengeSelection): void {
    // A bio may be on the right, so the requirements are put back before they are drawn for the
    // new challenge.
    this.showRequirements();
    this.challengeRequirementsController.renderChallenge(challengeId);
  }

  private showPlayerBio(_view: object, _event: string, { item }: RewardSelection): void {
    const bio = createPlayerBio(item);
    // Not every reward has a bio. Without one the right side stays as it is.
    if (!bio) return;
    this.addChildViewController(bio);
    this.setRightController(bio);
    this.challengeController.getView().unselectAllRows();
    this.keepBio(bio);
  }

  private showRequirements(): void {
    this.setRightController(this.challengeRequirementsController);
    this.keepBio(undefined);
  }

  /** The former one has left the screen. */
  private keepBio(bio: KXViewController | undefined): void {
    // Runs after the right side has been given its new controller, so the one released here is no
    // longer in use. Passing `undefined` just lets go of the last bio.
    this.playerBio?.dealloc();
    this.playerBio = bio;
  }
}
