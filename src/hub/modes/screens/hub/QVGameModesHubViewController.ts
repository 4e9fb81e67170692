/*
 * Shows how the user stands in each game mode and claims the rewards that wait there. Each
 * appearance loads the modes in turn; the view models keep the events, and the evaluate methods
 * turn these into the state of the tiles. A tap claims rewards if the mode has any, otherwise
 * vorthal opens its screen; social always opens its own. After a claim the tile is judged again,
 * either from the event already held or after a reload. Requests belong to the view models, which
 * are let go together with the controller.
 */
import { BrixErrorCode } from '../../../../backend/requests/BrixErrorCode.ts';
import type { KXHttpResponseDTO } from '../../../../backend/requests/KXHttpResponseDTO.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, type Outcome } from '../../../../ui/popups/messages.ts';
import { services } from '../../../../registries.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXViewController } from '../../../../ui/base/KXViewController.ts';
import { chooseRewards, showRewards, type RewardTexts } from '../../../home/rewardPopups.ts';
import { QVSocialViewController } from '../social/QVSocialViewController.ts';
import { QVSocialViewModel } from '../QVSocialViewModel.ts';
import { QVVorthalViewController } from '../vorthal/QVVorthalViewController.ts';
import { QVVorthalViewModel } from '../QVVorthalViewModel.ts';
import { QVChampionsViewModel } from './QVChampionsViewModel.ts';
import type { QVGameModeTileView } from './QVGameModeTileView.ts';
import { QVGameModesHubView } from './QVGameModesHubView.ts';
import { QVRivalsViewModel } from './QVRivalsViewModel.ts';

const { NEGATIVE, NEUTRAL } = UINotificationType;

const championsTexts: RewardTexts = {
  title: 'champions.rewards.title',
  description: 'champions.rewards.description',
  button: 'champions.rewards.claim',
};
const vorthalTexts: RewardTexts = {
  title: 'vorthal.rewards.title',
  description: 'vorthal.rewards.description',
  button: 'vorthal.rewards.claim',
};
/**
 * The title also heads the popup in which the user picks one of several sets.
 */
const rivalsTexts: RewardTexts = {
  title: 'rivals.rewards.weeklyclaimedtitle',
  description: 'rivals.rewards.weeklydescription',
  button: 'rivals.rewards.claim',
};

/**
 * The part of a view model that hasRewards needs. Champions, rivals and vorthal fit it by their
 * shape; the social one keeps no event.
 */
interface ModeViewModel {
  readonly currentEvent: { hasOutStandingRewards(): boolean } | undefined;
}

function hasRewards({ currentEvent }: ModeViewModel): boolean {
  // An event that is absent, be it not loaded yet or cleared, counts as having no rewards.
  return currentEvent?.hasOutStandingRewards() ?? false;
}

/** A mode that is switched off is no failure. */
function tellFailure({ success, status, error }: Outcome & { readonly success: boolean }, key: string): void {
  // The code inside the error goes first; the status is compared only if there is no such code.
  if (!success && (error?.code ?? status) !== BrixErrorCode.SERVICE_IS_DISABLED) tell(NEGATIVE, key);
}

function markRewards(tile: QVGameModeTileView, claimable: boolean): void {
  // The empty text takes the words off the tag once nothing is left to claim.
  tile.setTagText(claimable ? services.Localization.localize('gamemodeshub.tag.enterclaim') : '');
  tile.toggleRewardsState(claimable);
}

/** The game modes: rewards that wait there are claimed here, and two of them have a screen of their own. */
export class QVGameModesHubViewController extends KXViewController<QVGameModesHubView> {
  private readonly championsViewModel = new QVChampionsViewModel(services.Champions);
  private readonly rivalsViewModel = new QVRivalsViewModel(services.Rivals);
  private readonly vorthalViewModel = new QVVorthalViewModel(services.Vorthal);
  private readonly socialViewModel = new QVSocialViewModel(services.Social);

  protected override _getViewInstanceFromData(): QVGameModesHubView {
    return new QVGameModesHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Game Modes Hub';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.gamemodes');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Runs on every appearance, so coming back from a pushed screen brings the tiles up to date.
    void this.requestEventData();
    const view = this.getView();
    view.getRivalsTile().addTarget(this, this.eRivalsTileSelected, EventType.TAP);
    view.getVorthalTile().addTarget(this, this.eVorthalTileSelected, EventType.TAP);
    view.getChampsTile().addTarget(this, this.eChampsTileSelected, EventType.TAP);
    view.getSocialTile().addTarget(this, this.eSocialTileSelected, EventType.TAP);
  }

  override loadAnew(): void {
    void this.requestEventData();
  }

  override viewWillDisappear(): void {
    // Removal has to name the same target, method and event as addTarget did in viewDidAppear.
    const view = this.getView();
    view.getRivalsTile().removeTarget(this, this.eRivalsTileSelected, EventType.TAP);
    view.getVorthalTile().removeTarget(this, this.eVorthalTileSelected, EventType.TAP);
    view.getChampsTile().removeTarget(this, this.eChampsTileSelected, EventType.TAP);
    view.getSocialTile().removeTarget(this, this.eSocialTileSelected, EventType.TAP);
    super.viewWillDisappear();
  }

  /** The view models let their requests go, so that nothing follows an answer that comes later. */
  override dealloc(): void {
    this.championsViewModel.dealloc();
    this.rivalsViewModel.dealloc();
    this.vorthalViewModel.dealloc();
    this.socialViewModel.dealloc();
    super.dealloc();
  }

  /** One mode after the other; one that fails leaves the others alone. */
  private async requestEventData(): Promise<void> {
    const view = this.getView();

    const champions = await resultOf(this.championsViewModel.requestEvent());
    // Reads currentEvent, which the view model has to have updated from this answer by now. It
    // runs on failure too, so that the tile is hidden when no event is there.
    this.evaluateChampionsClaimState();
    tellFailure(champions, 'champions.loaderror');

    const vorthal = await resultOf(this.vorthalViewModel.requestEvent());
    // Unlike champions and rivals, this tile needs only an event to be usable, since its screen
    // can be opened without rewards. If the load fails it stays in sight, disabled and unmarked.
    if (vorthal.success && vorthal.data?.event) {
      this.evaluateVorthalClaimState();
    } else {
      view.getVorthalTile().setInteractionState(false);
      markRewards(view.getVorthalTile(), false);
    }
    tellFailure(vorthal, 'vorthal.loaderror');

    const rivals = await resultOf(this.rivalsViewModel.requestEvent());
    this.evaluateRivalsClaimState();
    tellFailure(rivals, 'rivals.loaderror');

    const social = await resultOf(this.socialViewModel.requestEvents());
    // An empty list is enough to open the tile, as an empty array is truthy.
    if (social.success && social.data?.eventList) view.getSocialTile().setInteractionState(true);
    tellFailure(social, 'socials.loaderror');
  }

  private evaluateChampionsClaimState(): void {
    this.showWhileClaimable(this.getView().getChampsTile(), this.championsViewModel);
  }

  private evaluateRivalsClaimState(): void {
    this.showWhileClaimable(this.getView().getRivalsTile(), this.rivalsViewModel);
  }

  private evaluateVorthalClaimState(): void {
    const tile = this.getView().getVorthalTile();
    // Rewards decide only the mark, not whether the tile can be tapped: eVorthalTileSelected has a
    // use for both cases.
    markRewards(tile, hasRewards(this.vorthalViewModel));
    tile.setInteractionState(true);
  }

  /** These modes are played elsewhere: without rewards there is nothing to do here. */
  private showWhileClaimable(tile: QVGameModeTileView, mode: ModeViewModel): void {
    // One value drives mark, interaction and display, so that these can't disagree.
    const claimable = hasRewards(mode);
    markRewards(tile, claimable);
    tile.setInteractionState(claimable);
    tile.setDisplay(claimable);
  }

  private eChampsTileSelected(tile: QVGameModeTileView): void {
    // The handler checks the tile itself, so a tap on a disabled one has no effect. The event is
    // asked again because its rewards may be gone since the tile was marked.
    if (tile.isInteractionEnabled() && hasRewards(this.championsViewModel)) void this.claimChampionsRewards();
  }

  private eRivalsTileSelected(tile: QVGameModeTileView): void {
    if (tile.isInteractionEnabled() && hasRewards(this.rivalsViewModel)) void this.claimRivalsRewards();
  }

  private eVorthalTileSelected(tile: QVGameModeTileView): void {
    if (!tile.isInteractionEnabled()) return;
    // Rewards go first: the screen can't be reached from here until they are claimed.
    if (hasRewards(this.vorthalViewModel)) void this.claimVorthalRewards();
    else this.open(new QVVorthalViewController());
  }

  private eSocialTileSelected(tile: QVGameModeTileView): void {
    if (tile.isInteractionEnabled()) this.open(new QVSocialViewController());
  }

  private open(screen: KXViewController): void {
    screen.init();
    this.getNavigationController()?.pushViewController(screen, true);
  }

  /** Whether the user has heard already how a claim went. Its answer got lost, so what it has changed is loaded anew. */
  private isExplained({ success, isExplained = false }: KXHttpResponseDTO): boolean {
    // The reload is started but not awaited; the caller only needs to know that it must stay
    // silent.
    if (isExplained && success) void this.requestEventData();
    return isExplained;
  }

  private async claimChampionsRewards(): Promise<void> {
    const claim = await resultOf(this.championsViewModel.claimRewards());
    if (this.isExplained(claim)) return;
    // The answer groups rewards in sets, while the popup takes one flat list: sets of 2 and 1
    // rewards show as 3.
    const rewards = claim.response?.rewards.flatMap((set) => set.rewards) ?? [];
    // A claim that succeeds but pays nothing is told as a failure too.
    if (!claim.success || rewards.length === 0) {
      tell(NEGATIVE, 'notification.champions.claimFailed');
      return;
    }
    // The popup isn't awaited, so the reload updates the tile behind it while it is still open.
    void showRewards(rewards, championsTexts);
    void this.requestEventData();
  }

  private async claimVorthalRewards(): Promise<void> {
    const claim = await resultOf(this.vorthalViewModel.claimRewards());
    if (this.isExplained(claim)) return;
    // The defaults cover an answer without a response: no sets, and not all claimed.
    const { rewards: sets = [], allClaimed = false } = claim.response ?? {};
    const rewards = sets.flatMap((set) => set.rewards);
    if (claim.success && rewards.length > 0) {
      void showRewards(rewards, vorthalTexts);
      if (allClaimed) void this.requestEventData();
    } else if (!handleCritical(claim) && !(claim.success && allClaimed)) {
      // Reached only if handleCritical has not dealt with the claim and it isn't a success with
      // everything claimed. The tile is then set again from the event still held.
      tell(NEGATIVE, 'notification.vrtm.claimAllFailed');
      this.evaluateVorthalClaimState();
    }
  }

  /** The week may leave a choice. */
  private async claimRivalsRewards(): Promise<void> {
    // Asked at the time of the tap, because the event says only that there are rewards, not which
    // sets are on offer.
    const offer = await resultOf(this.rivalsViewModel.getWeeklyRewardsInfo());
    if (!offer.success) {
      if (!handleCritical(offer)) tell(NEGATIVE, 'notification.rivals.claimFailed');
      return;
    }
    const sets = offer.response?.unclaimedRewards ?? [];
    if (sets.length === 0) {
      // The event promised rewards but the offer is empty, so it is out of date. That is told
      // neutrally, and the reload corrects the tile.
      tell(NEUTRAL, 'notification.modes.alreadyClaimed');
      void this.requestEventData();
      return;
    }
    const isChoice = sets.length > 1;
    // With 3 sets the user is asked and the id of the answer is used; with 1 set its id is taken
    // without a question.
    const id = isChoice ? await chooseRewards(sets, rivalsTexts.title) : sets[0]?.id;
    // No id means no choice was made, so nothing is claimed and the tile stays as it is. An id of
    // 0 would still count.
    if (id === undefined) return;
    const claim = await resultOf(this.rivalsViewModel.claimWeeklyRivalsRewardsById(id));
    if (this.isExplained(claim)) return;
    const rewards = claim.response?.rewards ?? [];
    if (claim.success && rewards.length > 0) {
      const seen = showRewards(rewards, rivalsTexts);
      // After a choice the tile changes only once the reward popup is done; with a single set it
      // changes at once.
      if (isChoice) await seen;
    } else if (!handleCritical(claim)) {
      tell(NEGATIVE, 'notification.rivals.claimFailed');
    }
    // Judged from the event held, without a reload, after success and failure alike.
    this.evaluateRivalsClaimState();
  }
}
