/*
 * Checks the season view in a page with real layout, from the campaign it is given to the tiles,
 * labels, bars, events and scroll position that come of it. A fresh view is put into the document
 * before each test, and the helpers build sets, levels and campaigns with just the values a test
 * needs. The tests call setCampaign and read the result through selectors on the whole document.
 * Some call it again on the same view, so updates are covered as well as the first drawing.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startApp } from '../../../../../test/startApp.ts';
import { tap } from '../../../../../test/Finger.ts';
import { JWRewardGrantType, JWRewardType, ObjectiveMilestoneState } from '../../../../backend/wire/objectives.ts';
import { services } from '../../../../registries.ts';
import { JWCampaignEntity } from '../../../data/records/JWCampaignEntity.ts';
import { JWCampaignLevelEntity } from '../../../data/records/JWCampaignLevelEntity.ts';
import { JWRewardSetEntity } from '../../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardVO } from '../../../data/rewards/JWRewardVO.ts';
import { JWObjectiveSeasonView } from './JWObjectiveSeasonView.ts';

const { BUNDLE, CHOICE, SINGLE } = JWRewardGrantType;

const coins = new JWRewardVO({ type: JWRewardType.COIN, value: 500 });
const token = new JWRewardVO({ type: JWRewardType.CONSUMABLE_ITEM, isPremiumPassToken: true, isGenericToken: true });

let view: JWObjectiveSeasonView;

beforeEach(async () => {
  await startApp();
  document.body.className = 'phone';
  vi.spyOn(services.JWConfiguration, 'checkFeatureEnabled').mockReturnValue(true);
  // Returns the key and its arguments joined by spaces, so the expected texts don't depend on a
  // language: the key for the XP needed and 200 give 'scmp.campaign.xpNeeded 200'.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  view = new JWObjectiveSeasonView();
  view.init();
  document.body.append(view.getRootElement());
});

// findAll searches the whole document, so tiles left over from one test would be counted in the
// next.
afterEach(() => view.dealloc());

function createSet(id: number, ...rewards: JWRewardVO[]): JWRewardSetEntity {
  // The set with id 1 is the default one, and the priority follows the id.
  return new JWRewardSetEntity({ id, rewards, default: id === 1, priority: id, isDisplayAward: false });
}

interface LevelOptions {
  readonly flow?: JWRewardGrantType;
  readonly sets?: JWRewardSetEntity[];
  readonly isClaimed?: boolean;
  readonly isPremium?: boolean;
}

function createLevel(level: number, completeXP: number, options: LevelOptions = {}): JWCampaignLevelEntity {
  // Without options a level is free, unclaimed and brings 500 coins.
  const { flow = SINGLE, sets = [createSet(1, coins)], isClaimed = false, isPremium = false } = options;
  const status = isClaimed ? ObjectiveMilestoneState.REWARDED : ObjectiveMilestoneState.UNKNOWN;
  // The last argument is 1 for a claimed level, which is the id of the first set in these tests. A
  // claimed choice then shows one reward where an open one shows three.
  return new JWCampaignLevelEntity({ level, status, completeXP }, flow, sets, isPremium, isClaimed ? 1 : 0);
}

function createCampaign(currentXP: number, ...levels: JWCampaignLevelEntity[]): JWCampaignEntity {
  const campaign = new JWCampaignEntity({
    seasonId: 3,
    title: 'Floodlights',
    subtitle: '',
    startDateTime: 0,
    endDateTime: 4_000_000_000,
    currentXP,
    currentLevel: 1,
    currentLevelThreshold: 0,
    hasUnseenGrant: false,
  });
  // Tests pass free and premium levels in one list, and isPremium parts them into the two tracks.
  campaign.setLevels(levels.filter(({ isPremium }) => !isPremium));
  campaign.setPremiumLevels(levels.filter(({ isPremium }) => isPremium));
  return campaign;
}

const findAll = (selector: string): HTMLElement[] => Array.from(document.querySelectorAll<HTMLElement>(selector));
/**
 * Gives '' for a tile with none of the four classes, as for a level beyond the one in progress.
 */
const getStates = (): string[] =>
  findAll('.jw-campaign-tier-view').map(
    ({ classList }) => ['in-progress', 'redeem', 'complete', 'locked'].find((name) => classList.contains(name)) ?? '',
  );

test('shows for each level how far the user is', () => {
  const levels = [
    createLevel(1, 100, { isClaimed: true }),
    createLevel(2, 250),
    createLevel(3, 500),
    createLevel(4, 900),
  ];
  view.setCampaign(createCampaign(300, ...levels), true);
  // A bar that has no height set yields '' here, which parseFloat turns into NaN. toEqual takes
  // NaN as equal to NaN.
  const heights = findAll('.qv-tier-progress-bar--fill').map(({ style }) =>
    Math.round(Number.parseFloat(style.height)),
  );
  // The third bar spans 250 to 500 XP. With 300 XP, 50 of its 250 are done, which makes 20
  // percent; the fourth isn't begun.
  expect(heights).toEqual([100, 100, 20, Number.NaN]);
  expect(getStates()).toEqual(['complete', 'redeem', 'in-progress', '']);
  // Reached levels have no text. For the others it is 500 - 300 = 200 and 900 - 300 = 600.
  expect(findAll('.jw-campaign-tier-view--label').map(({ textContent }) => textContent)).toEqual([
    '',
    '',
    'scmp.campaign.xpNeeded 200',
    'scmp.campaign.xpNeeded 600',
  ]);
  expect(findAll('.jw-objective-season-view--footer')[0]!.hidden).toBe(true);
  // 500 XP is exactly what level 3 asks for, and that is enough. Two levels can now be claimed
  // instead of one, and the footer appears.
  view.setCampaign(createCampaign(500, ...levels), true);
  expect(getStates()).toEqual(['complete', 'redeem', 'redeem', '']);
  expect(findAll('.jw-objective-season-view--footer')[0]!.hidden).toBe(false);
});

test('the premium track is there when the pass is offered, and open with the pass', () => {
  const onEvent = vi.fn();
  const campaign = createCampaign(150, createLevel(1, 100), createLevel(1, 100, { isPremium: true }));
  const { CLAIM_REWARD, UPGRADE } = JWObjectiveSeasonView.Event;
  // The wrapper passes on the event's name alone, so the calls can be compared as a plain list in
  // their order.
  for (const name of [CLAIM_REWARD, UPGRADE]) view.addTarget(view, (_, event) => onEvent(event), name);
  view.setCampaign(campaign, false);
  expect(getStates()).toEqual(['redeem']);
  view.setCampaign(campaign, true);
  expect(getStates()).toEqual(['redeem', 'locked']);
  // The level's XP is reached, but without the pass its button asks for the upgrade. Once
  // hasPremium is set, the button in the same place claims.
  tap(findAll('.premium .btn-standard')[0]!);
  campaign.hasPremium = true;
  view.setCampaign(campaign, true);
  expect(getStates()).toEqual(['redeem', 'redeem']);
  tap(findAll('.premium .btn-standard')[0]!);
  expect(onEvent.mock.calls).toEqual([[UPGRADE], [CLAIM_REWARD]]);
});

test('shows a bundle as one, a choice as several, and of a claimed choice what was chosen', () => {
  const choice = [createSet(1, coins), createSet(2, token), createSet(3, coins)];
  const levels = [
    createLevel(1, 100, { flow: CHOICE, sets: choice, isClaimed: true }),
    createLevel(2, 200, { flow: CHOICE, sets: choice }),
    createLevel(3, 300, { flow: BUNDLE, sets: [createSet(1, coins, coins, coins)] }),
  ];
  view.setCampaign(createCampaign(150, ...levels), true);
  const count = (selector: string) =>
    findAll('.jw-campaign-tier-view').map((tile) => tile.querySelectorAll(selector).length);
  // The claimed choice shows one reward, the open choice its three sets, and the bundle of three
  // coins a single view.
  expect(count('.jw-meta-reward-view')).toEqual([1, 3, 1]);
  // The info button is off for the claimed choice and on for the open choice and the bundle.
  expect(count('.info-btn:not([disabled])')).toEqual([0, 1, 1]);
});

test('who can hold no more tokens is warned where a token is all there is', () => {
  const levels = [
    createLevel(1, 100, { sets: [createSet(1, token)], isClaimed: true }),
    createLevel(2, 200, { sets: [createSet(1, token)] }),
    createLevel(3, 300, { flow: BUNDLE, sets: [createSet(1, token, coins)] }),
  ];
  view.setCampaign(createCampaign(250, ...levels), true, true);
  const hasWarning = findAll('.jw-campaign-tier-view').map((tile) => !!tile.querySelector('.qv-warning-card-view'));
  // The first level is claimed already, the second offers nothing but a token, and the third has
  // coins beside its token.
  expect(hasWarning).toEqual([false, true, false]);
});

test('what is left to claim is in sight, be it of the premium pass alone', () => {
  // The free levels ask for 0, 100 and so on up to 1100 XP and are claimed, so only the premium
  // level added below can still be open.
  const levels = Array.from({ length: 12 }, (_, index) => createLevel(index + 1, index * 100, { isClaimed: true }));
  const campaign = createCampaign(1050, ...levels, createLevel(3, 200, { isPremium: true }));
  const track = findAll('.jw-objective-season-view--details')[0]!;
  // A fixed height makes the twelve levels overflow, without which the track couldn't scroll.
  view.getRootElement().style.height = '500px';
  view.setCampaign(campaign, true);
  // The premium level is still locked here, so the track follows the progress at 1050 XP, far
  // down.
  expect(track.scrollTop).toBeGreaterThan(500);
  campaign.hasPremium = true;
  // Now premium level 3 can be claimed, and the track goes back up until its button is in view.
  view.setCampaign(campaign, true);
  const button = findAll('.premium .btn-standard')[0]!.getBoundingClientRect();
  const area = track.getBoundingClientRect();
  expect([button.top > area.top, button.bottom < area.bottom]).toEqual([true, true]);
  track.scrollTop = 700;
  view.setCampaign(campaign, true);
  expect(track.scrollTop).toBe(700); // the user has looked on
  view.setCampaign(createCampaign(1100, ...levels), true);
  // Allows 2 pixels, since scrollTop can be a fraction while clientHeight and scrollHeight are
  // rounded.
  expect(track.scrollTop + track.clientHeight).toBeGreaterThan(track.scrollHeight - 2); // all is done
});
