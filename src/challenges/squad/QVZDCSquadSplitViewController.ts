/*
 * Puts a challenge's squad beside a panel and lays the requirements over the squad. The
 * challenge's own panel and the details of a slot both report searches, and followSearch turns
 * these reports into a flag and a shown or hidden notification. Taps on the overview's button and
 * on the notification end in the same showRequirements, which keeps the button and the
 * notification in step. initWithZDCSet has to come before init, since init and
 * _generateSquadOverview read the set and the challenge that it stores.
 */
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import { QVBaseSquadSplitViewController } from '../../squads/overview/split/QVBaseSquadSplitViewController.ts';
import type { QVSquadOverviewViewController } from '../../squads/overview/QVSquadOverviewViewController.ts';
import { QVSquadItemDetailsNavigationController } from '../../squads/slot/QVSquadItemDetailsNavigationController.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCRequirementsNotificationViewController } from './QVZDCRequirementsNotificationViewController.ts';
import type { ZedwickActionDelegate } from './QVZDCSquadDetailPanelViewController.ts';
import { QVZDCSquadOverviewViewController } from './QVZDCSquadOverviewViewController.ts';
import type { QVZDCSummaryProgressView } from './QVZDCSummaryProgressView.ts';
import { ZDCSquadDetailNavigationController } from './ZDCSquadDetailNavigationController.ts';

interface Search {
  readonly onSearchStarted: QVSquadItemDetailsNavigationController['onSearchStarted'];
  readonly onSearchEnded: QVSquadItemDetailsNavigationController['onSearchEnded'];
}

/** The squad of a challenge on a tablet. */
export class QVZDCSquadSplitViewController extends QVBaseSquadSplitViewController implements ZedwickActionDelegate {
  /** Whether a search brings up the requirements. Whoever closes them during one wants no more of that. */
  static REQUIREMENTS_AUTO_OPEN = true;

  private readonly _requirementsNotification = new QVZDCRequirementsNotificationViewController();
  private readonly _challengeDetailsController = new ZDCSquadDetailNavigationController();
  private readonly overview = new QVZDCSquadOverviewViewController();
  private _set: QVZDCSetEntity | undefined;
  private _challenge: QVZDCChallengeEntity | undefined;
  private _searchFlowActive = false;

  initWithZDCSet(set: QVZDCSetEntity, challengeId: number): void {
    // Once the screen is initialized, another set or challenge is ignored.
    if (this.initialized) return;
    const challenge = set.getChallenge(challengeId);
    if (!challenge?.squad) {
      // Without the challenge or its squad the user gets a message, both fields stay unset and
      // initWithSquad isn't reached.
      tell(UINotificationType.NEGATIVE, 'notification.zdcChallenges.failedToLoad');
      return;
    }
    this._set = set;
    this._challenge = challenge;
    this._requirementsNotification.initWithZDCChallenge(challenge);
    this._requirementsNotification.getView().addTarget(this, this.closeRequirements, EventType.TAP);
    this.initWithSquad(challenge.squad);
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const details = this._challengeDetailsController;
    if (this._set && this._challenge) details.initWithZDCSet(this._set, this._challenge.id);
    else details.init();
    details.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    details.setZedwickActionDelegate(this);
    this.addChildViewController(details);
    this.observeSearch(details);
  }

  override getDefaultPanel(): KXViewController {
    return this._challengeDetailsController;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // The notification isn't added as a child controller, so appearing, disappearing and dealloc
    // are passed on to it by hand.
    this._requirementsNotification.viewDidAppear();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this._requirementsNotification.viewWillDisappear();
  }

  /** Both ways to hand in are one, so that two taps are one, too. */
  submitChallenge(): void {
    this.overview.submitChallenge();
  }

  override dealloc(): void {
    this._requirementsNotification.dealloc();
    super.dealloc();
    this._challengeDetailsController.dealloc();
  }

  protected override _generateSquadOverview(): QVSquadOverviewViewController {
    // The overview gets its challenge before its view is asked for. The notification then becomes
    // a subview of that view, so it covers the squad and not the panel.
    if (this._set && this._challenge) this.overview.initWithZDCSet(this._set, this._challenge.id);
    const view = this.overview.getView();
    view.addSubview(this._requirementsNotification.getView());
    view.layoutSubviews();
    // There may be no button. The notification then still follows searches and can be closed by a
    // tap.
    this.requirementsButton?.addTarget(this, this._eRequirementsTapped, EventType.TAP);
    return this.overview;
  }

  protected override _generateItemDetails(slotIndex: number): QVSquadItemDetailsNavigationController {
    const details = new QVSquadItemDetailsNavigationController();
    if (this._challenge) details.initWithZDCChallenge(this._challenge, slotIndex);
    // Details are made anew on each call, so each instance has to be observed, or a search from a
    // slot wouldn't bring up the requirements.
    this.observeSearch(details);
    return details;
  }

  /** Whoever leaves a search by the pitch has ended it, too. */
  protected override _showDefaultPanel(): void {
    super._showDefaultPanel();
    this.endSearch();
  }

  protected override _showSlotDetails(slotIndex: number): void {
    super._showSlotDetails(slotIndex);
    this.endSearch();
  }

  private endSearch(): void {
    // Outside a search nothing is touched: requirements opened with the button stay open when the
    // user moves from one slot to another.
    if (this._searchFlowActive) this.followSearch(false);
  }

  private get requirementsButton(): QVZDCSummaryProgressView | undefined {
    return this.overview.getView().getRequirementsButton();
  }

  private observeSearch({ onSearchStarted, onSearchEnded }: Search): void {
    onSearchStarted.observe(this, () => this.followSearch(true));
    onSearchEnded.observe(this, () => this.followSearch(false));
  }

  /**
   * The flag is kept even if nothing is shown. With REQUIREMENTS_AUTO_OPEN at false, a starting
   * search sets _searchFlowActive to true but passes false on; the end of a search hides the
   * requirements in either case, even if the button had opened them.
   */
  private followSearch(isActive: boolean): void {
    this._searchFlowActive = isActive;
    this.showRequirements(isActive && QVZDCSquadSplitViewController.REQUIREMENTS_AUTO_OPEN);
  }

  private showRequirements(on: boolean): void {
    this._requirementsNotification.getView().setNotificationDisplay(on);
    this.requirementsButton?.setChecked(on);
  }

  private closeRequirements(): void {
    // The setting is static, so closing during a search also holds for screens created later.
    // Outside a search a tap just hides the notification and leaves the setting alone.
    if (this._searchFlowActive) QVZDCSquadSplitViewController.REQUIREMENTS_AUTO_OPEN = false;
    this.showRequirements(false);
  }

  /** The button has changed its state already. */
  private _eRequirementsTapped(button: QVZDCSummaryProgressView): void {
    const on = button.getChecked();
    // During a search the button works both ways: unchecking it stops the automatic opening, and
    // checking it allows that again.
    if (this._searchFlowActive) QVZDCSquadSplitViewController.REQUIREMENTS_AUTO_OPEN = on;
    this.showRequirements(on);
  }
}
