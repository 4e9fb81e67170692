/*
 * Plays through claims of event tokens against a daily limit and a maximum balance, counting the
 * questions that the dialog is asked. The steps build on each other: balances, remembered room and
 * the number of questions carry over from one to the next.
 */
import { expect, test } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { plugins } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { confirmRewardTokens, leaveOutLostTokens } from './confirmTokens.ts';

const leaves = (value: number) => ({ type: 'event_token_1', value });
const whistles = (value: number) => ({ type: 'event_token_2', value });

test('asks before event tokens are lost, and only then', async () => {
  const { world } = await openClub();
  const { EventToken } = services;
  // Of the leaves 50 may come in a day; of the whistles there may be 99.
  EventToken.setPeriodEarnedBaseline('EVENT_TOKEN_1', EventToken.getBalance('EVENT_TOKEN_1') - 30, 1e11);
  EventToken.setBalance('EVENT_TOKEN_2', 90);
  const questions: string[] = [];
  plugins.dialogs.confirm = async (message) => {
    questions.push(message);
    return questions.length === 2 ? 2 : 1; // "claim" the second time, else "cancel"
  };
  const ask = async (...rewards: Parameters<typeof confirmRewardTokens>[0]) => confirmRewardTokens(rewards);
  // Both amounts just fit: 50 - 30 leaves room for 20, and 99 - 90 for 9. Coins have no limit.
  expect(await ask({ type: 'coin', value: 5000 }, leaves(20), whistles(9))).toBe(true);
  expect(questions).toEqual([]);
  // Rewards of one kind are added up, so 15 + 6 = 21 exceeds 20.
  expect([await ask(leaves(15), leaves(6)), await ask(whistles(10))]).toEqual([false, true]);
  EventToken.setBalance('EVENT_TOKEN_2', 99); // as after a claim whose answer got lost
  // The room of 9 from before the claim counts, not the present 0: 4 leaves 5, the 6 shrinks to 5,
  // and the last finds none.
  const received = leaveOutLostTokens([whistles(4), { type: 'coin', value: 5000 }, whistles(6), whistles(1)]);
  expect(received.map(({ type, value }) => [type, value])).toEqual([
    ['event_token_2', 4],
    ['coin', 5000],
    ['event_token_2', 5],
  ]);
  const passDay = () => EventToken.setPeriodEarnedBaseline('EVENT_TOKEN_1', 0, 1);
  passDay(); // on the next one, 20 have come in
  expect([await ask(leaves(30)), questions.length]).toEqual([true, 2]);
  expect([await ask(leaves(31)), questions.length]).toEqual([false, 3]);
  passDay();
  world.faults.add({ path: '/usermassinfo', status: 500, times: 1 });
  // When the new day's earnings fail to load, the claim goes on unasked.
  expect([await ask(leaves(31)), questions.length]).toEqual([true, 3]);
});
