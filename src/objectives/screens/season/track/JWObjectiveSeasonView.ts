/*
 * Draws the season screen: the user's standing on top, then a track with a progress bar per level
 * and tiles for its free and, where offered, premium reward. setCampaign() takes the whole season
 * anew each time: it notes focus and scroll offsets, drops the old views, builds bars and tiles in
 * one pass over the levels, then puts focus and view back. That pass carries one running value,
 * the first point of the level at hand, on which states, fills and buttons depend. Presses go out
 * as events of this view, and nothing here changes the campaign.
 */
import { JWRewardGrantType } from '../../../../backend/wire/objectives.ts';
import { isPhone } from '../../../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../../../core/base/enums.ts';
import { DOMKit } from '../../../../core/utils/DOMKit.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import { LOW_HEIGHT } from '../../../../ui/style/windowHeights.ts';
import type { JWCampaignEntity } from '../../../data/records/JWCampaignEntity.ts';
import type { JWCampaignLevelEntity } from '../../../data/records/JWCampaignLevelEntity.ts';
import { getOfferedSets } from '../../rewards/offeredRewards.ts';
import { holdsToken } from '../holdsToken.ts';
import { JWCampaignTierView } from './JWCampaignTierView.ts';
import { JWMetaTierProgressBarView } from './JWMetaTierProgressBarView.ts';
import './JWObjectiveSeasonView.css';
import { TierProgressBarDirection } from './QVTierProgressBarView.ts';
import { TierViewState } from './TierViewState.ts';

/** A phone on its side, as the style sheet has it. */
const LOW_WINDOW = window.matchMedia(`(height <= ${LOW_HEIGHT}px)`);

/** All but the last come with the `level`. */
const Event = textEnum({
  UPGRADE: 'JWObjectiveSeasonView.UPGRADE',
  CLAIM_REWARD: 'JWObjectiveSeasonView.CLAIM_REWARD',
  REWARD_INFO: 'JWObjectiveSeasonView.REWARD_INFO',
  CLAIM_ALL: 'JWObjectiveSeasonView.CLAIM_ALL',
});

/** What the tiles of a level have in common. */
interface LevelStanding {
  /** The points from which on the user is on the way to the level. */
  readonly start: number;
  readonly campaign: JWCampaignEntity;
  readonly isAtTokenLimit: boolean;
}

const { BUNDLE, CHOICE, SINGLE } = JWRewardGrantType;
const { COMPLETE, IN_PROGRESS, LOCKED, NONE, REDEEM_REWARDS } = TierViewState;

/** How much of the track before the current level stays in sight, in pixels. On tablets the names of its lanes stand there. */
const LEAD = 60;
const TABLET_LEAD = 130;

/**
 * Works on the range from start to level.xp. With levels at 100 and 250 points and 175 points
 * scored, the first is past its mark and depends on isClaimed(), the second starts at 101 and is
 * IN_PROGRESS, and a third one starts at 251 and gives NONE. LOCKED never comes from here, since
 * addTile() decides that before it asks.
 */
function findState({ start, campaign: { xp } }: LevelStanding, level: JWCampaignLevelEntity): TierViewState {
  if (xp >= level.xp) return level.isClaimed() ? COMPLETE : REDEEM_REWARDS;
  return xp >= start ? IN_PROGRESS : NONE;
}

function getButtonText(level: JWCampaignLevelEntity, state: TierViewState): string {
  const { Localization } = services;
  if (state === LOCKED) return Localization.localize('meta.campaign.upgrade');
  if (state === COMPLETE) return Localization.localize('meta.campaign.complete');
  if (state !== REDEEM_REWARDS) return '';
  if (level.rewardSetFlow === CHOICE) return Localization.localize('meta.campaign.claim-option');
  // A bundle whose first set holds exactly one reward reads like a single one. With no set at all
  // the length is undefined, which differs from 1, so the bundle text stays.
  const isBundle = level.rewardSetFlow === BUNDLE && level.getSortedRewards()[0]?.rewards.length !== 1;
  return Localization.localize(isBundle ? 'meta.campaign.claim-bundle' : 'meta.campaign.claim-single');
}

/** The season: how far the user is, and the track with what each level brings. */
export class JWObjectiveSeasonView extends KXTargetActionView {
  static readonly Event = Event;

  private __header!: HTMLElement;
  private __level!: HTMLElement;
  private __title!: HTMLElement;
  private __meter!: HTMLElement;
  private __next!: HTMLElement;
  private __countdown!: HTMLElement;
  private __description!: HTMLElement;
  private __details!: HTMLElement;
  private __lanes!: HTMLElement;
  private __progress!: HTMLElement;
  private __tiers!: HTMLElement;
  private __footer!: HTMLElement;
  private _claimAllBtn!: QVStandardButtonControl;
  /**
   * In track order, with a level's premium tile right after its free one; setCampaign() carries
   * the focus over by index in this list.
   */
  private tiles: JWCampaignTierView[] = [];
  private progressBars: JWMetaTierProgressBarView[] = [];
  private activeProgressBar: JWMetaTierProgressBarView | undefined;

  protected override _generate(): HTMLElement {
    this._claimAllBtn = this._own(new QVStandardButtonControl());
    this._claimAllBtn.addClass('primary jw-objective-season-view--button');
    return el(
      'div.jw-objective-season-view',
      (this.__header = el(
        'div.jw-objective-season-view--header',
        (this.__level = el('div.jw-objective-season-view--level')),
        el(
          'div.jw-objective-season-view--header-content',
          (this.__title = el('h2.jw-objective-season-view--title')),
          (this.__description = el('p.jw-objective-season-view--description')),
          (this.__meter = el('div.k-meter')),
          el(
            'div.jw-objective-season-view--standing',
            (this.__next = el('span')),
            (this.__countdown = el('span.jw-objective-season-view--countdown')),
          ),
        ),
      )),
      (this.__details = el(
        'div.jw-objective-season-view--details',
        el(
          'div.jw-objective-season-view--campaign',
          (this.__lanes = el('div.jw-objective-season-view--lanes')),
          (this.__progress = el('div.jw-meta-tier-progress-bar-view.qv-tier-progress-bar', { ariaHidden: 'true' })),
          (this.__tiers = el('div.jw-objective-season-view--tiers')),
        ),
      )),
      (this.__footer = el('div.jw-objective-season-view--footer', { hidden: true }, this._claimAllBtn)),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
    this._claimAllBtn.init();
    this._claimAllBtn.addTarget(this, () => this.raise(Event.CLAIM_ALL), EventType.TAP);
    this._addListener(EventType.SCROLL, this.__details, this.markScrolled);
    this._addListener(EventType.CHANGE, LOW_WINDOW, this.scrollToActiveCampaignTier); // something else scrolls then
  }

  /** Shows the season as it is now: at the place where there is something to do, or where the user has gone on from there. */
  setCampaign(campaign: JWCampaignEntity, isPremiumOffered: boolean, isAtTokenLimit = false): void {
    const hasPremium = isPremiumOffered && campaign.hasPremiumLevels();
    // Focus, active bar and scroll offsets have to be read before clearViews(): it empties both
    // lists, after which the two lookups could give only -1.
    const focused = this.tiles.findIndex((tile) => tile.getRootElement().contains(document.activeElement));
    const formerActive = this.getActiveIndex();
    const place = this.getPlace();
    this.clearViews();
    DOMKit.toggleClass(this.__progress, 'vertical', isPhone());
    DOMKit.toggleClass(this.__progress, 'horizontal', !isPhone());
    this.toggleClass('hasPremium', hasPremium);
    this.showStanding(campaign);
    this.showLanes(hasPremium, campaign.getLevels().length + 1);
    let start = 0;
    for (const level of campaign.getLevels()) {
      const standing = { start, campaign, isAtTokenLimit };
      const premiumLevel = hasPremium ? campaign.getPremiumLevelById(level.id) : undefined;
      this.addProgressBar(level, standing, premiumLevel);
      this.addTile(level, standing);
      if (premiumLevel) this.addTile(premiumLevel, standing);
      // The next level begins one point after this one ends: a level at 100 points makes the next
      // start at 101. Both tiles of a level have to be built before this moves on.
      start = level.xp + 1;
    }
    this.activeProgressBar ??= this.progressBars.at(-1); // all is done
    this.showClaimAll(campaign.getClaimableTierCount());
    for (const tile of this.tiles) tile.setupRewardsCarousel();
    if (focused >= 0) this.focusFrom(focused); // this scrolls, too
    // The user's place is kept only if something was scrolled and the active bar has the same
    // index as before. When a claim moves the active bar from index 2 to 3, or while all offsets
    // are 0, the view goes to the active bar instead. This comes after the focus so that it has
    // the last word on the scroll position.
    const hasLookedOn = place.some(({ top, left }) => top !== 0 || left !== 0);
    if (hasLookedOn && this.getActiveIndex() === formerActive) for (const { page, ...at } of place) page.scrollTo(at);
    else this.scrollToActiveCampaignTier();
  }

  updateCampaignTimeRemaining(seconds: number): void {
    const { Localization } = services;
    const time = Localization.localizeTimeRemaining(seconds);
    this.__countdown.textContent = Localization.localize('scmp.campaign.countdown', [time]);
  }

  /**
   * Moves by the distance between where the bar is and where it should be. On a phone, a bar at
   * 500 with the page's top edge at 120 adds 500 - 120 - 60 = 320, which leaves it 60 pixels below
   * the edge. Without an active bar nothing moves.
   */
  scrollToActiveCampaignTier(): void {
    const bar = this.activeProgressBar?.getBoundingClientRect();
    if (!bar) return;
    const { scrollHeight, clientHeight } = this.__details;
    const page = isPhone() && scrollHeight === clientHeight ? this.getRootElement() : this.__details; // in low windows all moves
    const area = page.getBoundingClientRect();
    // From right to left the track begins at the right edge, so the right sides are compared: a
    // bar ending at 300 in an area ending at 1000 adds 300 - 1000 + 130 = -570, and the bar comes
    // to end at 870.
    if (isPhone()) page.scrollTop += bar.top - area.top - LEAD;
    else if (services.Localization.locale.isRTL()) this.__details.scrollLeft += bar.right - area.right + TABLET_LEAD;
    else this.__details.scrollLeft += bar.left - area.left - TABLET_LEAD;
  }

  clearViews(): void {
    // splice(0) hands over the views and empties the lists in one go, so a second call releases
    // nothing twice.
    for (const view of [...this.tiles.splice(0), ...this.progressBars.splice(0)]) view.dealloc();
    this.activeProgressBar = undefined;
  }

  override dealloc(): void {
    this.clearViews();
    super.dealloc();
  }

  private getActiveIndex(): number {
    return this.progressBars.findIndex((bar) => bar === this.activeProgressBar);
  }

  /** Which of the two scrolls depends on the window. */
  private getPlace() {
    return [this.getRootElement(), this.__details].map((page) => ({
      page,
      top: page.scrollTop,
      left: page.scrollLeft,
    }));
  }

  /** Who has claimed one level goes on to the next one that has something to press. */
  private focusFrom(index: number): void {
    // Starts at the tile that had the focus and wraps round: with index 2 of 5 tiles the order is
    // 2, 3, 4, 0, 1. The search ends at the first tile whose focusAction() gives a truthy result.
    const next = [...this.tiles.slice(index), ...this.tiles.slice(0, index)];
    next.some((tile) => tile.focusAction());
  }

  private raise(event: EnumValue<typeof Event>, level?: JWCampaignLevelEntity): void {
    // While interaction is disabled a press is dropped, not kept for later. CLAIM_ALL leaves the
    // level undefined.
    if (this.isInteractionEnabled()) this._triggerActions(event, { level });
  }

  /** Set apart from the track as soon as something has moved under it. */
  private markScrolled(): void {
    DOMKit.toggleClass(this.__header, 'scrolled', this.__details.scrollTop !== 0);
  }

  private showStanding(campaign: JWCampaignEntity): void {
    const { Localization } = services;
    const { subtitle, title, xp } = campaign;
    const levels = campaign.getLevels();
    // Relies on levels sorted by rising xp: the last one reached and the first one beyond then
    // enclose the user. Before the first level is reached, the standing shows level 0 and counts
    // from 0 points.
    const reached = levels.findLast((level) => level.xp <= xp);
    const next = levels.find((level) => level.xp > xp);
    const start = reached?.xp ?? 0;
    this.__level.textContent = Localization.localizeNumber(reached?.id ?? 0);
    this.__title.textContent = title;
    this.__description.textContent = subtitle;
    // Unlike the bars in the track, the meter counts from the mark of the level reached. With
    // marks at 100 and 250 and 175 points it shows (175 - 100) / (250 - 100) = 50 percent, and 75
    // points are left. Past the last level it stays at 100.
    this.__meter.style.setProperty('--value', String(next ? ((xp - start) / (next.xp - start)) * 100 : 100));
    this.__next.textContent = next
      ? Localization.localize('season.nextLevel', [Localization.localizeNumber(next.xp - xp), next.id])
      : '';
    this.updateCampaignTimeRemaining(campaign.getTimeRemaining());
  }

  private showLanes(hasPremium: boolean, lines: number): void {
    const { Localization } = services;
    const names = [Localization.localize('season.lane.free')];
    if (hasPremium) names.push(Localization.localize('meta.premium'));
    this.__lanes.style.setProperty('--lines', String(lines));
    this.__lanes.replaceChildren(...names.map((name) => el('span', name)));
  }

  private showClaimAll(count: number): void {
    this.__footer.hidden = count < 2;
    this._claimAllBtn.setText(services.Localization.localize('meta.campaign.claim-all.entry', [count]));
  }

  private addProgressBar(
    level: JWCampaignLevelEntity,
    { start, campaign: { hasPremium, xp } }: LevelStanding,
    premiumLevel: JWCampaignLevelEntity | undefined,
  ): void {
    const bar = new JWMetaTierProgressBarView();
    bar.init();
    // Has to come before setProgress(), which picks width or height by the direction at that
    // moment.
    bar.direction = isPhone() ? TierProgressBarDirection.VERTICAL : TierProgressBarDirection.HORIZONTAL;
    bar.setProgressLabel(String(level.id));
    if (start <= xp) {
      // At 175 points in a level from 101 to 250 this is 74 / 149, about 49.7 percent. The
      // division is never by zero, because in that branch xp is at least start and still below
      // level.xp.
      const progress = xp < level.xp ? ((xp - start) / (level.xp - start)) * 100 : 100;
      bar.setProgress(progress);
      bar.setProgressMarker(xp);
      bar.setTierState(progress >= 100 ? 'complete' : 'inprogress');
    }
    // hasPremium is read from the campaign here and opens the premium rewards, whereas the value
    // of that name in setCampaign() decides whether their lane is shown.
    const isClaimable = level.isClaimable(xp) || (hasPremium && premiumLevel?.isClaimable(xp));
    // The first match wins, since ??= leaves a bar that is already set: with level 2 still
    // claimable and level 5 in progress, the track goes to level 2.
    if (isClaimable || (start <= xp && xp < level.xp)) this.activeProgressBar ??= bar;
    this.place(bar, level, this.__progress);
    this.progressBars.push(bar);
  }

  private addTile(level: JWCampaignLevelEntity, standing: LevelStanding): void {
    const { campaign, start } = standing;
    const { hasPremium, xp } = campaign;
    const isOpen = !level.isPremium || hasPremium;
    const isClaimable = isOpen && level.isClaimable(xp);
    const state = isOpen ? findState(standing, level) : LOCKED;
    const tile = this.createTile(level, campaign, isClaimable);
    tile.setState(state);
    if (level.isPremium) {
      tile.addClass('premium');
      tile.setPremiumLabel();
    } else {
      tile.setProgress(Math.max(level.xp - xp, 0));
    }
    tile.setBtnText(getButtonText(level, state));
    // With isPremiumPaid set but hasPremium still false, the tile stays LOCKED yet offers no
    // upgrade.
    const isPassOffered = !isOpen && !campaign.isPremiumPaid;
    // Three cases show the button: a reward to claim, a finished level, and a locked one whose
    // pass is on offer and whose range the user has entered. A locked level further ahead stays
    // without.
    tile.toggleActionButtonDisplay(isClaimable || state === COMPLETE || (isPassOffered && start <= xp));
    const event = isClaimable ? Event.CLAIM_REWARD : Event.UPGRADE;
    if (isClaimable || isPassOffered) {
      tile.addTarget(this, () => this.raise(event, level), JWCampaignTierView.Event.ACTION_BUTTON);
    }
    if (standing.isAtTokenLimit && state !== COMPLETE) this.warnOfTokenLimit(tile, level);
    this.place(tile, level, this.__tiers);
    this.tiles.push(tile);
  }

  private createTile(
    level: JWCampaignLevelEntity,
    campaign: JWCampaignEntity,
    isClaimable: boolean,
  ): JWCampaignTierView {
    const tile = new JWCampaignTierView();
    const { rewardSetFlow: flow } = level;
    const claimed = level.getClaimedReward();
    const sets = level.getSortedRewards();
    tile.init();
    tile.setId(level.id);
    tile.setStyle(isPhone() ? 'vertical' : 'horizontal');
    tile.setTitle(level.title);
    // After a claim the tile shows just the reward taken, as a single one, even if the level had
    // offered a choice.
    tile.setTierRewardFlow(claimed ? SINGLE : flow);
    tile.setTierLevelRewardOptions(getOfferedSets(claimed ? [claimed] : sets));
    tile.toggleClass('is-current-level', campaign.currentLevel === level.id);
    const hasMore = flow === CHOICE || (flow === BUNDLE && (sets[0]?.rewards.length ?? 0) > 1);
    tile.toggleRewardsInfoButton(campaign.xp < level.xp && !isClaimable && hasMore);
    tile.addTarget(this, () => this.raise(Event.REWARD_INFO, level), JWCampaignTierView.Event.REWARDS_INFO);
    return tile;
  }

  private warnOfTokenLimit(tile: JWCampaignTierView, level: JWCampaignLevelEntity): void {
    const sets = getOfferedSets(level.getSortedRewards());
    // Runs once now and, for a choice, after each change of slide, because there the answer can
    // depend on the reward in view.
    const update = () => tile.setTokenLimitWarning(holdsToken(sets, tile.getCurrentSlide(), level.rewardSetFlow));
    update();
    if (level.rewardSetFlow === CHOICE) tile.addTarget(this, update, JWCampaignTierView.Event.SLIDE_CHANGE);
  }

  /** The track is a grid in which all that belongs to a level stands in one line. */
  private place(
    view: JWCampaignTierView | JWMetaTierProgressBarView,
    { id }: JWCampaignLevelEntity,
    to: Element,
  ): void {
    view.getRootElement().style.setProperty('--line', String(id + 1));
    to.append(view.getRootElement());
  }
}
