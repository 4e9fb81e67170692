/*
 * Draws the user's standing in the header and below it a track of bars and reward tiles, one of
 * each for every tier. setEvent rebuilds all of it: it clears the old views, fills the header,
 * adds the tiers for points and then those for ranks, and at last fills the carousels and scrolls.
 * While the bars are built, one is kept as the active bar, and the scrolling aims at it. The end
 * time is kept from the last event, so showTimeLeft can be called again without one. Taps on a
 * tile's info button are passed on with the tile's id.
 */
import { VorthalTierType } from '../../../../backend/wire/modes.ts';
import { isPhone } from '../../../../core/appMain.ts';
import { TierProgressBarDirection } from '../../../../objectives/screens/season/track/QVTierProgressBarView.ts';
import { TierViewState } from '../../../../objectives/screens/season/track/TierViewState.ts';
import { localize, localizeCount } from '../../../../core/texts/localize.ts';
import { getCurrentSecond } from '../../../../core/utils/seconds.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import type { QVVorthalEventEntity } from '../../vorthal/QVVorthalEventEntity.ts';
import type { QVVorthalEventTierEntity } from '../../vorthal/QVVorthalEventTierEntity.ts';
import { QVVorthalProgressionHeaderView } from './QVVorthalProgressionHeaderView.ts';
import { QVVorthalTierProgressBarView } from './QVVorthalTierProgressBarView.ts';
import { QVVorthalTierView } from './QVVorthalTierView.ts';
import './QVVorthalView.css';

const { REWARDS_INFO } = QVVorthalTierView.Event;
const { POINT_TIERS, RANK_TIERS } = VorthalTierType;
const { IN_PROGRESS, NONE, OBTAINED, SURPASSED } = TierViewState;

/**
 * The level of a user who hasn't reached a tier. It is lower than each real level, so it must be
 * ruled out before levels are compared.
 */
const NO_TIER = -1;

function holdsRank({ type, start, end }: QVVorthalEventTierEntity, rank: number): boolean {
  // Both ends belong to the tier: 2 to 10 holds 2 and 10 but not 11. Tiers for points are turned
  // down first, as their start and end aren't meant for ranks.
  return type === RANK_TIERS && start <= rank && rank <= end;
}

const formatPoints = (points: number): string => localizeCount('gamemodes.common.points', points);

/** The better a tier, the lower its level. */
function findPointsState(level: number, userLevel: number, isRanked: boolean): TierViewState {
  // A ranked user has left all tiers for points behind, whatever the level says.
  if (isRanked) return SURPASSED;
  if (userLevel === NO_TIER) return NONE;
  if (userLevel < level) return SURPASSED;
  if (userLevel === level) return OBTAINED;
  // Just the next better tier is in progress: for a user at level 3 that is level 2, while level 1
  // has no state yet.
  return userLevel - 1 === level ? IN_PROGRESS : NONE;
}

/** Where the user stands in the offline squad matches, and what each tier pays. */
export class QVVorthalView extends KXTargetActionView {
  private _header!: QVVorthalProgressionHeaderView;
  private __details!: HTMLElement;
  private __progress!: HTMLElement;
  private __tiers!: HTMLElement;
  /**
   * In seconds, like getCurrentSecond, from which the time left is worked out.
   */
  private endTime = 0;
  private levels: QVVorthalTierView[] = [];
  private progressBars: QVVorthalTierProgressBarView[] = [];
  private activeProgressBar: QVVorthalTierProgressBarView | undefined;

  protected override _generate(): HTMLElement {
    this._header = this._own(new QVVorthalProgressionHeaderView());
    this._header.addClass('qv-vorthal-mode-view--header');
    return el(
      'div.qv-vorthal-mode-view',
      this._header,
      (this.__details = el(
        'div.qv-vorthal-mode-view--details',
        el(
          'div.qv-vorthal-mode-view--event',
          (this.__progress = el('div.qv-tier-progress-bar')),
          (this.__tiers = el('div.qv-vorthal-mode-view--tiers')),
        ),
      )),
    );
  }

  override dealloc(): void {
    // The tiles and bars are released while the view itself still exists.
    this.clearViews();
    super.dealloc();
  }

  setEvent(event: QVVorthalEventEntity): void {
    // Makes repeated calls possible: without it the new tiles would be added after the old ones.
    this.clearViews();
    this.__progress.classList.toggle('vertical', isPhone());
    this.__progress.classList.toggle('horizontal', !isPhone());
    this.showStanding(event);
    const { prizeTiers, rank, score, userCurrentTierLevel: userLevel } = event;
    // Tiers for points come first on the track and those for ranks follow. Within each group the
    // order of prizeTiers is kept, so it has to run from the easiest to the best.
    for (const tier of prizeTiers.filter(({ type }) => type === POINT_TIERS)) {
      this.generateEventTierProgress(tier, score, userLevel, event.isRanked());
      this.generateEventTierTile(tier, userLevel, event.isRanked());
    }
    for (const tier of prizeTiers.filter(({ type }) => type === RANK_TIERS)) {
      this.generateRankProgress(tier, rank);
      this.generateRankTile(tier, rank);
    }
    // The tiles are in the page and laid out from here on, which the carousels need; the scrolling
    // comes last because it measures the finished layout.
    this.layoutSubviews();
    for (const tile of this.levels) tile.setupRewardsCarousel(0);
    this.scrollToActiveTier();
  }

  /** Shows what has come of the event since, at the place where the user is. */
  refresh(event: QVVorthalEventEntity): void {
    // Both positions are read before the rebuild, which empties the track and scrolls to the
    // active tier, and are put back after it. A phone scrolls the root, a wider screen the
    // details.
    const root = this.getRootElement();
    const { scrollTop } = root;
    const { scrollLeft } = this.__details;
    this.setEvent(event);
    root.scrollTop = scrollTop;
    this.__details.scrollLeft = scrollLeft;
  }

  clearViews(): void {
    // splice(0) empties the lists while handing over their views, so a second call finds nothing
    // to release twice.
    for (const view of [...this.levels.splice(0), ...this.progressBars.splice(0)]) view.dealloc();
    // The bar has just been released, and the next event may have no active one.
    this.activeProgressBar = undefined;
  }

  scrollToActiveTier(): void {
    const bar = this.activeProgressBar?.getBoundingClientRect();
    const details = this.__details.getBoundingClientRect();
    if (bar && isPhone()) {
      // The distance is added to the current position. With the bar's top at 500 and the header's
      // bottom at 120 the page moves by 380, which puts the bar right below the header.
      this.getRootElement().scrollTop += bar.top - this._header.getBoundingClientRect().bottom;
    } else if (bar) {
      const { direction, scrollPaddingInlineStart } = getComputedStyle(this.__details);
      // A padding that isn't a length, such as auto, parses to NaN and counts as 0.
      const side = parseFloat(scrollPaddingInlineStart) || 0;
      // The bar's starting edge is brought to that of the details, less the padding: with the left
      // edges at 700 and 100 and a padding of 20 it moves by 580. From right to left the right
      // edges count and the sign turns, as scrollLeft goes below zero there.
      this.__details.scrollLeft +=
        direction === 'rtl' ? bar.right - details.right + side : bar.left - details.left - side;
    }
    // Done even without an active bar, so the view can be used after each setEvent.
    this.setInteractionState(true);
  }

  /** Once the week is over, nothing is left to tell. */
  showTimeLeft(): void {
    const seconds = this.endTime - getCurrentSecond();
    // An end that has passed is formatted as 0 and not as a negative time.
    const time = services.Localization.localizeTimeRemaining(Math.max(0, seconds));
    this._header.setCountdown(localize('vorthal.countdown', [time]));
    this._header.toggleCountdown(seconds > 0);
  }

  private showStanding(event: QVVorthalEventEntity): void {
    const { prizeTiers, rank, userCurrentTierLevel: userLevel } = event;
    const pointTiers = prizeTiers.filter(({ type }) => type === POINT_TIERS);
    // A ranked user is looked up by rank and others by level. Neither needs to find a tier: a rank
    // of 11 lies outside tiers that end at 10, and the level -1 matches none.
    const reached = event.isRanked()
      ? prizeTiers.find((tier) => holdsRank(tier, rank))
      : pointTiers.find(({ level }) => level === userLevel);
    // Must be set before showTimeLeft, which reads it.
    this.endTime = event.endTime;
    this.showTimeLeft();
    // Without a reached tier there is no range to measure, so the bar is hidden.
    this._header.toggleProgressBar(reached !== undefined);
    this._header.toggleInfo(false);
    // Without a reached tier showPoints gets the first one as a fallback. The bar is hidden by
    // then, so its values don't show.
    if (event.isRanked()) this.showRank(rank, reached);
    else this.showPoints(event, reached ?? pointTiers[0]);
  }

  private showRank(rank: number, tier?: QVVorthalEventTierEntity): void {
    const header = this._header;
    header.setTitle(localize('vorthal.rank.title', [rank]));
    header.setRank(rank);
    // The title and the picture hold for a rank outside all tiers too; the bar needs a tier's
    // range.
    if (!tier) return;
    header.setRankPoints(rank, tier.start, tier.end);
    // The worse rank stands at the near end and the better one at the far end: 10 and then 2 for a
    // tier from 2 to 10.
    header.setProgressLabel(localize('gamemodes.common.rank', [tier.end]));
    header.setProgressSecondLabel(localize('gamemodes.common.rank', [tier.start]));
  }

  private showPoints(event: QVVorthalEventEntity, tier?: QVVorthalEventTierEntity): void {
    const header = this._header;
    const { gamesPlayed, score, userCurrentTierLevel } = event;
    // The tier may be the fallback, so its presence alone doesn't prove progress; the event is
    // asked too.
    const hasTier = event.hasProgression() && tier;
    header.setTitle(localize(hasTier ? `vorthal.tier${tier.level}.title` : 'vorthal.noprogress.title'));
    header.setSubtitle(localize('vorthal.gamesplayed', [gamesPlayed]));
    header.setWeeklyPointsLabel(localize('vorthal.weeklypoints', [services.Localization.localizeNumber(score)]));
    // Takes the user's own level and not that of the tier, so the fallback doesn't lend its
    // picture to a user without one.
    header.setTier(userCurrentTierLevel);
    if (!tier) return;
    const { endPoints, level, startPoints } = tier;
    // An end of -1 means that there is no upper limit to measure against, so the bar stands at its
    // middle and shows the score itself.
    if (level === 1 && endPoints === -1) {
      header.setProgress(50); // nothing comes after the highest tier
      header.setProgressLabel(formatPoints(score));
      header.setProgressSecondLabel('');
    } else {
      header.setTierPoints(score, startPoints, endPoints);
      header.setProgressLabel(formatPoints(startPoints));
      header.setProgressSecondLabel(formatPoints(endPoints));
    }
  }

  private generateEventTierProgress(
    { level, startPoints, previousTierStartPoints }: QVVorthalEventTierEntity,
    score: number,
    userLevel: number,
    isRanked: boolean,
  ): void {
    const bar = this.addBar();
    bar.setTier(level);
    // Tiers that the user has passed are full without a look at the score. NO_TIER has to be
    // excluded, as -1 is below each level and would fill the whole track.
    if (isRanked || (userLevel !== NO_TIER && userLevel < level)) {
      bar.setProgress(100);
      bar.setTierState('complete');
    } else if (userLevel !== NO_TIER && score >= Math.min(startPoints, previousTierStartPoints)) {
      // The bar covers the way from the previous tier's start to this one's. With 150 points the
      // bar from 100 to 200 gets 50 / 100, or 50 percent, while the one from 200 to 300 isn't
      // begun and stays empty.
      const way = startPoints - previousTierStartPoints;
      // From the tier's start on the bar is full and nothing is divided, so the share stays within
      // 0 to 100.
      const progress = score < startPoints ? ((score - previousTierStartPoints) / way) * 100 : 100;
      bar.setProgress(progress);
      bar.setProgressMarker(services.Localization.localizeNumber(score));
      bar.setTierState(progress >= 100 ? 'complete' : 'inprogress');
    }
    // The first match is kept: the bar of the user's level, or the very first bar when there is no
    // level.
    if (userLevel === level || userLevel === NO_TIER) this.activeProgressBar ??= bar;
  }

  private generateEventTierTile(tier: QVVorthalEventTierEntity, userLevel: number, isRanked: boolean): void {
    // The bar and the tile judge the state separately, the bar by level and score, the tile by
    // level alone.
    const state = findPointsState(tier.level, userLevel, isRanked);
    const tile = this.addTile(tier, state);
    tile.setTitle(localize(`vorthal.tier${tier.level}.title`));
    tile.setLabel(localizeCount('vorthal.tier.pointsentry', tier.startPoints));
  }

  private generateRankProgress(tier: QVVorthalEventTierEntity, rank: number): void {
    const bar = this.addBar();
    bar.setRank(tier.start);
    // A bar for ranks is either full or empty; how far the user is within the tier is shown in the
    // header.
    if (holdsRank(tier, rank)) {
      bar.setProgress(100);
      bar.setTierState('inprogress');
      // Replaces a bar that the tiers for points may have set: a ranked user with level -1 would
      // otherwise be taken to the start of the track.
      this.activeProgressBar = bar;
    } else if (rank > 0 && rank < tier.start) {
      // Rank 1 has passed the tier from 2 to 10. A rank of 0 means that there is none, so it
      // mustn't count as better than the start.
      bar.setTierState('complete');
    }
  }

  private generateRankTile(tier: QVVorthalEventTierEntity, rank: number): void {
    const { start, end } = tier;
    const isObtained = holdsRank(tier, rank);
    const isSurpassed = rank > 0 && rank < start;
    const tile = this.addTile(tier, isObtained ? OBTAINED : isSurpassed ? SURPASSED : NONE);
    // A tier of one rank is named by it, as in 1, and a wider one by both ends, as in 2 to 10.
    tile.setTitle(
      start === end ? localize('vorthal.rank.title', [start]) : localize('vorthal.rank.title-range', [start, end]),
    );
    if (isObtained) tile.setLabel(localize('vorthal.tier.requirements-met'));
  }

  private addBar(): QVVorthalTierProgressBarView {
    const bar = new QVVorthalTierProgressBarView();
    bar.init();
    bar.direction = isPhone() ? TierProgressBarDirection.VERTICAL : TierProgressBarDirection.HORIZONTAL;
    // Listed so that clearViews can release it; a bar that is missing here would outlast its
    // event.
    this.progressBars.push(bar);
    this.addSubview(bar, this.__progress);
    return bar;
  }

  private addTile({ awardSetId, rewardSet }: QVVorthalEventTierEntity, state: TierViewState): QVVorthalTierView {
    const tile = new QVVorthalTierView();
    tile.init();
    // The id of the reward set serves as the tile's id and comes back with REWARDS_INFO, so a
    // listener can tell which rewards to show.
    tile.setId(awardSetId);
    tile.setStyle(isPhone() ? 'vertical' : 'horizontal');
    tile.setTierLevelRewardOptions(rewardSet.rewards);
    tile.setState(state);
    // The button is offered when there is more than one reward to look at and the tier hasn't been
    // surpassed.
    tile.toggleRewardsInfoButton(state !== SURPASSED && rewardSet.rewards.length > 1);
    tile.addTarget(this, this.onRewardInfoSelected, REWARDS_INFO);
    this.levels.push(tile);
    this.addSubview(tile, this.__tiers);
    return tile;
  }

  private onRewardInfoSelected(_tile: object, _event: string, data: { readonly id: number }): void {
    // Sent on under the same event name, so that the owner listens to this view and not to tiles
    // that each setEvent replaces.
    if (this.isInteractionEnabled()) this._triggerActions(REWARDS_INFO, data);
  }
}
