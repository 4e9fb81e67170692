/*
 * Checks that the reward popups leave out event tokens that no longer fit under the limit, first
 * for the challenge and then for its set. Each case runs with room for 6 tokens or for none, and
 * takes the awards either from the entities or from separate arguments. The test closes one popup
 * after the other and compares the values each was given.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { tap } from '../../test/Finger.ts';
import { openClub } from '../../test/openClub.ts';
import { RewardType } from '../backend/wire/rewards.ts';
import { confirmSubmissionTokens } from '../items/rewards/confirmTokens.ts';
import { QVRewardVO } from '../items/rewards/QVRewardVO.ts';
import { plugins } from '../platform/plugins.ts';
import { services } from '../registries.ts';
import { QVGameRewardsView } from '../store/rewards/QVGameRewardsView.ts';
import { gPopupClickShield } from '../ui/layers/shields.ts';
import type { QVZDCChallengeEntity } from './data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from './data/QVZDCSetEntity.ts';
import { showChallengeRewards } from './showChallengeRewards.ts';

const grant = (type: string, value: number) => new QVRewardVO({ type, value, count: 1, assetId: 1, tradable: true });
const challenge = { name: 'Morning', awards: [grant('event_token_2', 4)] } as unknown as QVZDCChallengeEntity;
const awards = [grant('event_token_2', 4), grant(RewardType.COIN, 500)];
const set = { name: 'Daily', awards } as unknown as QVZDCSetEntity;

const showAll = {
  'a squad': () => void showChallengeRewards(challenge, set, true),
  players: () => {
    // The copies inherit the name but have empty awards of their own, so the rewards shown can
    // only come from the last two arguments.
    const [bareChallenge, bareSet] = [challenge, set].map((one) => Object.assign(Object.create(one), { awards: [] }));
    void showChallengeRewards(bareChallenge, bareSet, true, challenge.awards, awards); // the answer tells what was granted
  },
};

// The shield is shared by all cases, so a popup left by one must not reach the next.
afterEach(() => gPopupClickShield.reset());

// With room for 6 the challenge brings its 4 and the set 2 of its 4, beside 500 coins. With no
// room the challenge has nothing left to show, so the only popup is the set's, with the coins.
test.each([
  ['a squad', 6, [[4], [2, 500]]],
  ['a squad', 0, [[500]]],
  ['players', 6, [[4], [2, 500]]],
  ['players', 0, [[500]]],
] as const)('%s handed in with room for %i event tokens brings no more of them', async (kind, room, expected) => {
  const { app } = await openClub();
  document.body.append(app.getRootViewController().getView().getRootElement());
  // Room for 6 means a balance of 93: 93 + 4 = 97, then 97 + 2 = 99.
  services.EventToken.setBalance('EVENT_TOKEN_2', 99 - room); // there may be no more than 99
  plugins.dialogs.confirm = async () => 2;
  await confirmSubmissionTokens([...challenge.awards, ...awards]);
  const popups = vi.spyOn(QVGameRewardsView.prototype, 'setupRewardsCarousel');
  showAll[kind]();
  for (const count of expected.keys()) {
    // The second popup opens only after the first is closed, so each tap waits until its popup has
    // been set up.
    await vi.waitFor(() => expect(popups).toHaveBeenCalledTimes(count + 1));
    tap(document.querySelector('.game-rewards-view .primary')!);
  }
  expect(popups.mock.calls.map(([rewards]) => rewards.map(({ value }) => value))).toEqual(expected);
});
