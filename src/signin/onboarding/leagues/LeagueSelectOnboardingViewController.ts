/*
 * Drives the league screen: it loads the pairs, shows the tapped one in the panel, and on a tap of
 * the continue button founds the club and opens its starter squad. selectLeague runs foundClub and
 * then showStarterSquad; both report success as a boolean, and a false from either brings up its
 * own message. The chosen pack id goes into the state of the surrounding onboarding stack once the
 * squad has arrived.
 */
import { DwenErrorCode } from '../../../backend/wire/errors.ts';
import { isPhone } from '../../../core/appMain.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { QOR_PAGEVIEW_EVT_TYPE } from '../../../core/constants/appConstants.ts';
import { UINotificationType, UIOnboardingSelectionType } from '../../../core/constants/interfaceEnums.ts';
import { QOREventType, QORMilestoneEventId } from '../../../core/telemetry/telemetryEnums.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { ClickShieldType } from '../../../ui/layers/KXClickShieldView.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import { QVNavigationBarView } from '../../../ui/navigation/QVNavigationBarView.ts';
import type { LeaguePair } from '../leaguePairs.ts';
import type { OnboardingNavigationController } from '../OnboardingNavigationController.ts';
import { reportMilestone } from '../reportMilestone.ts';
import { createStarterSquadScreen } from '../squad/createStarterSquadScreen.ts';
import { createLeagueChoice } from './LeagueChoice.ts';
import { QVOnboardingSelectView } from './QVOnboardingSelectView.ts';
import { tell } from '../../../ui/popups/messages.ts';

const { NEGATIVE } = UINotificationType;

/** Lets a returning player choose the leagues of this year's club, and founds it. */
export class LeagueSelectOnboardingViewController extends KXViewController<QVOnboardingSelectView> {
  private leagueIds: readonly LeaguePair[] = [];

  override init(): void {
    // A second run would add the button targets and send the page view again.
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    const { Localization, QOR } = services;
    view.setType(UIOnboardingSelectionType.LEAGUE);
    view.getPanel().setTitle(Localization.localize('onboarding.league.title'));
    view.getPanel().setDescription(Localization.localize('onboarding.league.body'));
    view.setTileSelectDelegate(this);
    // Both buttons share one handler, which takes the choice from the view and not from the
    // button.
    view.getContinueButton().addTarget(this, this.selectLeague, EventType.TAP);
    view.getContinueButtonMobile().addTarget(this, this.selectLeague, EventType.TAP);
    QOR.sendData(QOREventType.PAGE_VIEW, { type: QOR_PAGEVIEW_EVT_TYPE, pgid: 'Onboarding - Leagues' });
  }

  protected override _getViewInstanceFromData(): QVOnboardingSelectView {
    return new QVOnboardingSelectView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('onboarding.nation.title');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // An empty list means that no load has succeeded so far, so after a failure the next
    // appearance of the screen tries again.
    if (this.leagueIds.length === 0) void this.loadLeagues();
    if (isPhone()) return;
    this.getNavigationController()?.setNavigationStyle(QVNavigationBarView.Style.SECONDARY);
    this.getNavigationController()?.setToolbarVisibility(true);
  }

  onTileSelected(view: QVOnboardingSelectView, index: number): void {
    // The index is a position in leagueIds, not a pack id: index 2 is the pair with packId 4. An
    // index beyond the list changes nothing.
    const pair = this.leagueIds[index];
    if (pair) view.getPanel().showLeagues(createLeagueChoice(pair));
  }

  /** Founds the club with the chosen leagues and goes on to its squad. */
  async selectLeague(): Promise<void> {
    const view = this.getView();
    const packId = view.getSelectedId();
    // Stops before any request when no tile is chosen or when there is no onboarding stack to go
    // on with.
    if (!this.getOnboarding() || packId <= 0) return;
    // Input stays blocked while the requests run, to keep a second tap from starting another
    // founding. The steps below return false on failure, so the view is released after either
    // outcome.
    view.setInteractionState(false);
    gClickShield.showShield(ClickShieldType.LOADING);
    if (!(await this.foundClub(packId))) tell(NEGATIVE, 'onboarding.error.clubcreation');
    else if (!(await this.showStarterSquad(packId))) tell(NEGATIVE, 'onboarding.error.squad');
    gClickShield.hideShield(ClickShieldType.LOADING);
    view.setInteractionState(true);
  }

  private async loadLeagues(): Promise<void> {
    const { success, data } = await resultOf(services.Onboarding.BRIX.getLeagues());
    if (!success || !data) {
      tell(NEGATIVE, 'notification.onboarding.leagueSelection.error');
      return;
    }
    // The tiles are made from the same list in the same order, which onTileSelected relies on.
    this.leagueIds = data.leagues;
    this.getView().setLeaguesData(data.leagues.map(createLeagueChoice));
  }

  /** After a failure on the way to the squad the club is there already, and the user only goes on. */
  private async foundClub(packId: number): Promise<boolean> {
    const { Authentication, Onboarding, User } = services;
    if (User.getPersona()?.hasClubForCurrentYear) return true;
    const choice = await resultOf(Onboarding.BRIX.selectLeague(packId));
    if (!choice.success) return false;
    reportMilestone(QORMilestoneEventId.COUNTRY);
    // The season gets a club only when its session reports that it has no such user. This comes
    // before the BRIX club, whose existence ends the method early on the next attempt: the other
    // way round, a failure in the season would not be tried again.
    const isUnknownInSeason = Authentication.getDWENSession().error?.code === DwenErrorCode.NO_USER;
    if (isUnknownInSeason && !(await resultOf(Onboarding.DWEN.createClub())).success) return false;
    return (await resultOf(Onboarding.BRIX.createClub())).success;
  }

  private async showStarterSquad(packId: number): Promise<boolean> {
    const { data } = await resultOf(services.Squad.requestSquadById(0));
    const onboarding = this.getOnboarding();
    // Checked before the state changes, so a failed squad request leaves the league unset and the
    // flow incomplete.
    if (!data?.squad || !onboarding) return false;
    reportMilestone(QORMilestoneEventId.EXPLORESQUAD);
    // Written before the push, so that the state already holds the league when the next screen
    // comes up.
    onboarding.getOnboardingState().setLeagueId(packId);
    onboarding.getOnboardingState().setIsComplete(true);
    onboarding.pushViewController(createStarterSquadScreen(data.squad), true);
    return true;
  }

  /** The stack around this screen, which keeps what has been chosen. */
  private getOnboarding(): OnboardingNavigationController | undefined {
    const navigation = this.getNavigationController();
    // The cast has no effect at run time, so the controller is recognized by its
    // getOnboardingState; another kind of controller, or none, gives undefined.
    return navigation && 'getOnboardingState' in navigation
      ? (navigation as OnboardingNavigationController)
      : undefined;
  }
}
