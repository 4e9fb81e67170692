/*
 * Runs the general squad screen on the squad of one challenge. initWithZDCSet() checks that the
 * squad is there, stores set and challenge, makes the submission and then hands the squad to the
 * parent, whose hooks come back here to draw, save and open details. A change to the squad is
 * passed on to the challenge and shown in the progress and the submit tab; a tap on that tab, or a
 * confirmation in the requirements popup, ends in the same submitChallenge().
 */
import { isPhone } from '../../core/appMain.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity, SquadChange } from '../../squads/data/records/QVSquadEntity.ts';
import { QVSquadOverviewViewController } from '../../squads/overview/QVSquadOverviewViewController.ts';
import { QVSquadItemDetailsNavigationController } from '../../squads/slot/QVSquadItemDetailsNavigationController.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCRequirementsPopupViewController } from '../details/QVZDCRequirementsPopupViewController.ts';
import { saveChallengeQuietly } from '../saveChallengeSquad.ts';
import { ChallengeSubmission } from './ChallengeSubmission.ts';
import { QVZDCSquadDetailPanelViewController } from './QVZDCSquadDetailPanelViewController.ts';
import { QVZDCSquadOverviewView } from './QVZDCSquadOverviewView.ts';

/** The screen of a challenge's squad, which the user fills and hands in. */
export class QVZDCSquadOverviewViewController extends QVSquadOverviewViewController<QVZDCSquadOverviewView> {
  private _set: QVZDCSetEntity | undefined;
  private _challenge: QVZDCChallengeEntity | undefined;
  private submission: ChallengeSubmission | undefined;

  /** The squad has to be loaded. */
  initWithZDCSet(set: QVZDCSetEntity, challengeId: number): void {
    if (this.initialized) return;
    const challenge = set.getChallenge(challengeId);
    // On failure the fields stay empty and the parent is not given a squad, so submitChallenge()
    // and loadAnew() do nothing.
    if (!challenge?.squad) {
      tell(UINotificationType.NEGATIVE, 'notification.zdcChallenges.failedToLoad');
      return;
    }
    this._set = set;
    this._challenge = challenge;
    this.submission = new ChallengeSubmission(this, set, challenge);
    // Comes last, because the parent's hooks, such as _pushSquadToView(), read _challenge.
    this.initWithSquad(challenge.squad);
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    if (isPhone()) view.addTarget(this, this.showRequirements, QVZDCSquadOverviewView.REQUIREMENT_SELECT);
    view.getRightTab().addTarget(this, this.submitChallenge, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVZDCSquadOverviewView {
    return new QVZDCSquadOverviewView();
  }

  protected override _getTelemetryId(): string {
    return 'ZDC - Squad';
  }

  override getNavigationTitle(): string {
    return this._challenge?.name ?? '';
  }

  submitChallenge(): void {
    // Nobody here waits for the outcome; dealing with it is up to the submission.
    void this.submission?.submit();
  }

  /** Whoever was away may have come back to a screen above this one. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    if (services.ZDC.isCacheExpired()) this.loadAnew();
  }

  override loadAnew(): void {
    if (this._challenge) services.ZDC.refreshSquad(this._challenge);
  }

  override dealloc(): void {
    // The submission was given this controller, so it is ended first, while the controller is
    // still whole.
    this.submission?.dealloc();
    this.submission = undefined;
    super.dealloc();
  }

  protected override _pushSquadToView(squad: QVSquadEntity): void {
    super._pushSquadToView(squad);
    this.getView().setMode('zdc');
    this.updateChallenge();
  }

  protected override _eSquadDataChange(squad: object, change: SquadChange): void {
    super._eSquadDataChange(squad, change);
    this._challenge?.change({}); // what the squad has of the requirements is shown elsewhere too, and a save can take long
    // A hidden screen is not redrawn, though the challenge has been told of the change in any
    // case.
    if (this.isViewDisplayed()) this.updateChallenge();
  }

  protected override async _save(): Promise<void> {
    if (this._challenge) await saveChallengeQuietly(this._challenge);
  }

  protected override _gotoDetailsView(slotIndex: number): void {
    const details = new QVSquadItemDetailsNavigationController();
    if (this._challenge) details.initWithZDCChallenge(this._challenge, slotIndex);
    details.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    this._push(details);
  }

  protected override _eDetailsSelected(): void {
    if (!this._set || !this._challenge) return;
    const panel = new QVZDCSquadDetailPanelViewController();
    panel.initWithZDCSet(this._set, this._challenge.id);
    this._push(panel);
  }

  /**
   * Shared by the first drawing and by later changes, so that progress and submit tab are renewed
   * in one way.
   */
  private updateChallenge(): void {
    if (this._challenge) this.getView().updateChallenge(this._challenge);
  }

  private showRequirements(): void {
    if (!this._set || !this._challenge) return;
    const popup = new QVZDCRequirementsPopupViewController(this._set, this._challenge.id, true);
    popup.init();
    // Both observers are in place before the popup is shown, so no answer is missed. Confirming
    // submits as the tab does; leaving unchecks the requirements button, which is looked up only
    // then, as the view may have none.
    popup.onConfirm.observe(this, () => this.submitChallenge());
    popup.onExit.observe(this, () => this.getView().getRequirementsButton()?.setChecked(false));
    gPopupClickShield.setActivePopup(popup);
  }
}
