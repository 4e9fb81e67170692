/*
 * Draws the requirements of the challenge selected in the shared view model and opens that
 * challenge when the user confirms. While the view is showing, a clock redraws the time left and
 * the confirm event is listened to; both end when it disappears. Confirming either enters a
 * one-click challenge directly or first loads the challenge and then pushes its squad screen.
 */
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { waitUnderShield } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVZDCRequirementsView } from '../details/QVZDCRequirementsView.ts';
import { createChallengeScreen } from '../squad/createChallengeScreen.ts';
import { tellFailure } from '../tellFailure.ts';
import { enterOneClickChallenge } from './enterOneClickChallenge.ts';
import type { QVZDCChallengesViewModel } from './QVZDCChallengesViewModel.ts';

const { CONFIRM } = QVZDCRequirementsView.Event;

/** On tablets, the challenge that is selected in the list beside it. */
export class QVZDCRequirementsViewController extends KXViewController<QVZDCRequirementsView> {
  /**
   * Ticks once a second and redraws just the expiry, leaving the rest of the view alone.
   */
  private readonly expiryInterval = new ScreenClock(MS_PER_SECOND, () => this._updateExpiry());

  constructor(
    private readonly showCustomRequirements: boolean,
    private readonly zdcViewModel: QVZDCChallengesViewModel,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): QVZDCRequirementsView {
    return new QVZDCRequirementsView();
  }

  renderChallenge(challengeId: number): void {
    const set = this.zdcViewModel.getZdcSet();
    const challenge = set?.getChallenge(challengeId);
    // For an id the set doesn't know, such as the -1 that stands for no selection, the view keeps
    // what it last showed.
    if (!set || !challenge) return;
    this.getView().render(challenge, set.awards, this.showCustomRequirements, set.isSingleChallenge);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.renderChallenge(this.zdcViewModel.getSelectedChallengeId());
    this.getView().addTarget(this, this.onConfirmChallenge, CONFIRM);
    this.expiryInterval.start();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.expiryInterval.stop();
    // Undoes the `addTarget` of `viewDidAppear`. Otherwise each return to the view would add
    // another target.
    this.getView().removeTarget(this, this.onConfirmChallenge, CONFIRM);
  }

  override dealloc(): void {
    this.expiryInterval.dealloc();
    super.dealloc();
  }

  private _updateExpiry(): void {
    const challenge = this.zdcViewModel.getSelectedChallenge();
    if (challenge) this.getView().renderExpiry(challenge);
  }

  private async onConfirmChallenge(): Promise<void> {
    const [set, challenge] = [this.zdcViewModel.getZdcSet(), this.zdcViewModel.getSelectedChallenge()];
    // One-click challenges need no squad, so they branch off before anything is loaded.
    if (set && challenge && set.isOneClickZDC()) {
      enterOneClickChallenge(this, set, challenge);
      return;
    }
    // With no challenge selected nothing is loaded and `answer` stays undefined, which is why the
    // failure below falls back to an empty outcome.
    const answer = challenge && (await waitUnderShield(services.ZDC.loadChallenge(challenge)));
    // The squad is looked at after the wait, because a successful answer alone isn't enough to
    // open the squad screen.
    if (!set || !challenge?.squad || !answer?.success) {
      tellFailure(answer ?? {}, 'notification.zdcChallenges.failedToLoad', challenge);
      return;
    }
    this.renderChallenge(challenge.id);
    this.getNavigationController()?.pushViewController(createChallengeScreen(set, challenge.id), true);
  }
}
