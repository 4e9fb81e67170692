/*
 * Checks the social events from the service down to the entities. The first two tests go through
 * the service and count the requests in `sent`, which tells answers that came from the back end
 * from those given without it. The other two need only the factory: one for the grouping of
 * requirements, one for the times of an event. A newly entered game before each test keeps their
 * caches and settings apart.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { World } from '../../../../sandbox/world/World.ts';
import { enterGame } from '../../../../test/enterGame.ts';
import {
  RushEligibilityAttribute as Attribute,
  RushEligibilityScope as Scope,
  RushEligibilityType as Type,
} from '../../../backend/wire/modes.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { services } from '../../../registries.ts';
import { QVSocialEventEntityFactory } from './QVSocialEventEntityFactory.ts';

let world: World;
let sent: string[];

beforeEach(async () => {
  ({ world, sent } = await enterGame());
});

const load = () => resultOf(services.Social.requestSocialHub());

test('keeps the events for a while, also when there are none', async () => {
  expect((await load()).data!.eventList!.length).toBeGreaterThan(1);
  // Without this the next load would be answered from the cache and never get the empty list.
  services.Social.reset();
  world.faults.add({ path: '/social/hub', status: 200, body: '{"eventList":[]}' });
  await load();
  // Status 304 marks an answer from the cache. The two requests counted below are the first load
  // and the one after the reset.
  expect(await load()).toMatchObject({ success: true, status: 304, data: { eventList: [] } });
  expect(sent).toHaveLength(2);
});

test('a back end that has switched the mode off isn’t asked again', async () => {
  world.settings.set('enableSocialMode', 0);
  // The first request still goes out and comes back with 503. From then on the service takes the
  // mode for disabled and answers 480 by itself, so one request is all that is sent.
  expect(await load()).toMatchObject({ success: false, status: 503, data: undefined });
  expect(await load()).toMatchObject({ success: false, status: 480, data: { eventList: undefined } });
  expect(sent).toHaveLength(1);
});

test('puts the entries of a requirement together', () => {
  const entry = (eligibilitySlot: number, type: number, eligibilityValue: number) => ({
    eligibilitySlot,
    type,
    eligibilityValue,
  });
  // The slots arrive as 3, 1, 2 and must come out as 1, 2, 3. Slot 1 has two attributes, of which
  // the later counts, and slot 2 has an entry of an unknown type that must not become a target.
  const requirements = new QVSocialEventEntityFactory().createRequirements([
    entry(3, Type.SCOPE, Scope.LOWER),
    entry(3, Type.ACADEMY_PLAYER_SLOTTING, 4),
    entry(1, Type.PLAYER_ATTRIBUTE, Attribute.PACE),
    entry(2, Type.ACADEMY_PLAYER_SLOTTING, 21),
    entry(1, Type.PLAYER_ATTRIBUTE, Attribute.SKILL_MOVES),
    entry(1, Type.ACADEMY_PLAYER_SLOTTING, 2),
    entry(2, Type.PLAYER_ATTRIBUTE, Attribute.NATION),
    entry(2, Type.ADDITIONAL_TARGET_VALUE, 45),
    entry(2, 999, 1),
  ]);
  expect(requirements.map((requirement) => requirement.value())).toEqual([
    { attribute: Attribute.SKILL_MOVES, scope: Scope.EXACT, targets: [2] },
    { attribute: Attribute.NATION, scope: Scope.EXACT, targets: [21, 45] },
    { attribute: Attribute.NONE, scope: Scope.LOWER, targets: [4] },
  ]);
  expect(requirements.map(({ isCombinedRequirement }) => isCombinedRequirement)).toEqual([false, true, false]);
});

test('an event ends with its last second', () => {
  const record = { eventId: 1, eventName: '', description: '', priority: 1, startTime: 0, endTime: 1000 };
  const event = new QVSocialEventEntityFactory().createSocialEvent(record);
  const look = (now: number) => {
    vi.useFakeTimers({ now, toFake: ['Date'] });
    return [event.getTimeRemaining(), event.hasEnded()];
  };
  // Half a second before the end, the time left is taken from the nearest second, 1000, and is
  // already 0. The event itself hasn't ended, since the current second is still 999.
  expect([look(990_000), look(999_500), look(1000_000)]).toEqual([
    [10, false],
    [0, false],
    [0, true],
  ]);
});
