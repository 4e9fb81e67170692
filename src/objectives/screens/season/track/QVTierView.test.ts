/*
 * Checks the building blocks of a reward track against the started app: which class a tile carries
 * for a state, how a bar fills, and when the reward carousel can be swiped. Each test builds its
 * own view after startApp() has run again.
 */
import { beforeEach, expect, test } from 'vitest';
import { startApp } from '../../../../../test/startApp.ts';
import { RewardType } from '../../../../backend/wire/rewards.ts';
import { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { QVGameModesRewardsCarouselView } from './QVGameModesRewardsCarouselView.ts';
import { QVTierProgressBarView, TierProgressBarDirection } from './QVTierProgressBarView.ts';
import { QVTierView } from './QVTierView.ts';
import { TierViewState } from './TierViewState.ts';

beforeEach(async () => void (await startApp()));

test('a tile shows one state at a time', () => {
  const tile = new QVTierView();
  tile.init();
  const { COMPLETE, LOCKED, NONE, OBTAINED, REDEEM_REWARDS } = TierViewState;
  const classes = [REDEEM_REWARDS, OBTAINED, LOCKED, COMPLETE, NONE].map((state) => {
    tile.setState(state);
    // The base class is cut away, so what remains is the state alone; a class left over from the
    // former state would show up in the next entry. LOCKED and NONE have no class of their own and
    // give an empty string.
    return tile.getRootElement().className.replace('qv-tier-view', '').trim();
  });
  expect(classes).toEqual(['redeem', 'obtained', '', 'complete', '']);
  tile.dealloc();
});

test.each([
  [TierProgressBarDirection.VERTICAL, ['', '100%']],
  [TierProgressBarDirection.HORIZONTAL, ['100%', '']],
])('a piece of the track fills in its own direction, and no further than its end', (direction, size) => {
  const bar = new QVTierProgressBarView();
  bar.direction = direction;
  bar.setProgress(150);
  // Two states in a row show that the second replaces the first.
  bar.setTierState('inprogress');
  bar.setTierState('complete');
  const { className, firstElementChild } = bar.getRootElement();
  const { height, width } = (firstElementChild as HTMLElement).style;
  expect([[width, height], className]).toEqual([size, 'qv-tier-progress-bar--section complete']);
});

test('only several rewards can be swiped, from the one that is wanted first', () => {
  const coins = new QVRewardVO({ type: RewardType.COIN, value: 500, assetId: '', count: 1, tradable: true });
  const carousel = new QVGameModesRewardsCarouselView();
  document.body.append(carousel.getRootElement());
  carousel.setupRewards([coins]);
  expect([carousel.isOn(), carousel.getRootElement().querySelectorAll('.coin-reward').length]).toEqual([false, 1]);
  // Comes before setupRewards(), so that the second of the two slides is the one in view at the
  // start.
  carousel.setDefaultIndex(1);
  carousel.setupRewards([coins, coins]);
  expect([carousel.isOn(), carousel.getCurrentSlide()]).toEqual([true, 1]);
  carousel.dealloc();
});
