/*
 * Checks how a challenge judges a squad and its own expiry. The first test goes through the app's
 * services with an opened club and compares each verdict with the sandbox's own rules. The others
 * build challenges directly from partial data and stub only what the judgement reads, so that
 * single cases can be traced by hand.
 */
import { expect, test, vi } from 'vitest';
import { challengeSets } from '../../../sandbox/world/football/challenges.ts';
import { distanceFrom } from '../../../sandbox/world/state/challengeRules.ts';
import { toItemData, type Item } from '../../../sandbox/world/state/Item.ts';
import { openClub } from '../../../test/openClub.ts';
import { solveChallenge } from '../../../test/solveChallenge.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVConfigurationService } from '../../backend/configuration/QVConfigurationService.ts';
import { ZDCChallengeStatus, ZDCEligibilityKey, ZDCEligibilityOperation } from '../../backend/wire/challenges.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { QVTeamConfigRepository } from '../../items/reference/QVTeamConfigRepository.ts';
import { factories, repositories, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { QVZDCEligibilityDTO } from './QVZDCEligibilityDTO.ts';
import { QVZDCChallengeEntity, type ChallengeData } from './QVZDCChallengeEntity.ts';

const { IN_PROGRESS, NOT_STARTED } = ZDCChallengeStatus;
const { CLUB_COUNT } = ZDCEligibilityKey;

/**
 * The position in the list is the slot number; an undefined starter leaves its slot untouched.
 */
function putIn(squad: QVSquadEntity, starters: readonly (Item | undefined)[]): void {
  for (const [slot, item] of starters.entries()) {
    if (item) squad.addItemToSlot(slot, factories.Item.createItem(toItemData(item)));
  }
}

test('judges squads as the back end does, for every challenge there is', async () => {
  const { club } = await openClub();
  const asked = new Map(challengeSets().flatMap(({ challenges }) => challenges.map((one) => [one.id, one])));
  const strangers = [...club.items.values()].filter(({ definition, loan }) => definition.type === 'player' && !loan);
  const { sets } = (await resultOf(services.ZDC.requestSets())).data!;
  const lists = await Promise.all(sets.map((set) => resultOf(services.ZDC.requestChallengesForSet(set))));
  const challenges = lists.flatMap(({ data }) => data!.challenges);
  // Keeps the loop below from passing merely because hardly any challenges were loaded.
  expect(challenges.length).toBeGreaterThan(50);

  for (const challenge of challenges.filter((one) => !one.isOneClickChallenge && !one.isCompleted())) {
    // Brings the squad that putIn fills; without it challenge.squad could still be undefined.
    await resultOf(services.ZDC.loadChallenge(challenge));
    const wanted = asked.get(challenge.id)!;
    const solution = solveChallenge(club, wanted);
    // The solution, and what comes of it when someone else takes one of the places
    const squads = solution.map((starter, slot) => {
      // The multipliers spread the picks while keeping them repeatable: challenge 10, slot 2 gives
      // 96, which among 40 strangers is index 16.
      const stranger = strangers[(challenge.id * 7 + slot * 13) % strangers.length];
      // An empty place stays empty, and a stranger who is already in the solution isn't put in
      // twice; the plain solution is tried instead.
      return starter && !solution.includes(stranger) ? solution.with(slot, stranger) : solution;
    });
    // The untouched solution goes last, because canSubmit below judges whatever the squad holds
    // after the loop.
    for (const starters of [...squads, solution]) {
      putIn(challenge.squad!, starters);
      const isGood = distanceFrom(wanted, starters) === 0;
      // The name stands on both sides so that a failure tells which challenge it was.
      expect([challenge.name, challenge.meetsRequirements()]).toEqual([challenge.name, isGood]);
    }
    expect([challenge.name, challenge.canSubmit()]).toEqual([challenge.name, true]);
  }
});

/**
 * Fields that neither the defaults nor the data give stay undefined, which the cast hides from the
 * type checker.
 */
function createChallenge(data: Partial<ChallengeData>): QVZDCChallengeEntity {
  const usual = { status: NOT_STARTED, endTime: 0, eligibilityOperation: ZDCEligibilityOperation.AND, awards: [] };
  return new QVZDCChallengeEntity({ ...usual, eligibilityRequirements: [], ...data } as ChallengeData);
}

test.each<[ZDCChallengeStatus, number, number, boolean]>([
  [NOT_STARTED, 1000, 999, false],
  [NOT_STARTED, 1000, 1000, true],
  [IN_PROGRESS, 1000, 1299, false],
  [IN_PROGRESS, 1000, 1300, true],
  [IN_PROGRESS, 0, 5000, false],
])('%s with the end at %i has expired at %i: %s', (status, endTime, now, hasExpired) => {
  // Five minutes of grace are 300 seconds, so a challenge in progress that ends at 1000 expires at
  // 1300, and one not started at 1000.
  const getFeatureSetting = (name: string) =>
    name === QVServerSettingsRepository.KEY.ZDC_GRACE_PERIOD_MINUTES ? 5 : 0;
  services.Configuration = { getFeatureSetting } as QVConfigurationService;
  // The extra 900 ms catch rounding up: 999.9 taken as 1000 would leave 0 seconds and expire the
  // first case too early.
  vi.spyOn(Date, 'now').mockReturnValue(now * 1000 + 900);
  const challenge = createChallenge({ status, endTime });
  expect([challenge.hasExpired(), challenge.expirable]).toEqual([hasExpired, endTime !== 0]);
});

test('what only the back end can judge holds no squad back, and of alternatives one is enough', () => {
  const unknown = new QVZDCEligibilityDTO([{ eligibilitySlot: 1, eligibilityKey: 99, eligibilityValue: 1 }]);
  const [met, missed] = [1, 5].map(
    (count) => new QVZDCEligibilityDTO([{ eligibilitySlot: 2, eligibilityKey: CLUB_COUNT, eligibilityValue: count }]),
  ) as [QVZDCEligibilityDTO, QVZDCEligibilityDTO];
  // One player of one team makes a club count of 1, which meets the first requirement and misses
  // the one for 5.
  const slots = [{ item: { teamId: 1 }, isValid: () => true }];
  const squad = { isSquadFull: () => true, getNonBrickSlots: () => slots } as unknown as QVSquadEntity;
  repositories.TeamConfig = new QVTeamConfigRepository();
  const judge = (eligibilityOperation: ZDCEligibilityOperation, ...eligibilityRequirements: QVZDCEligibilityDTO[]) => {
    const challenge = createChallenge({ eligibilityOperation, eligibilityRequirements });
    challenge.squad = squad;
    const numbers = [challenge.getNumberOfRequirementsMet(), challenge.getNumberOfRequirements()];
    return [challenge.meetsRequirements(), ...numbers];
  };
  const { AND, OR } = ZDCEligibilityOperation;
  // The unknown requirement is left out of the count, so one judged requirement and the full squad
  // make 2. When the judged one is missed, only the full squad counts as met.
  expect([judge(AND, unknown, met), judge(AND, unknown, missed)]).toEqual([
    [true, 2, 2],
    [false, 1, 2],
  ]);
  // Alternatives fold into a single verdict, hence 2 and not 3. With an unknown one among them
  // nothing can be ruled out, so no verdict is left, and the full squad alone gives 1 of 1.
  expect([judge(OR, missed, met), judge(OR, missed, missed), judge(OR, missed, unknown)]).toEqual([
    [true, 2, 2],
    [false, 1, 2],
    [true, 1, 1],
  ]);
});

test('without a squad there is nothing to judge', () => {
  const challenge = createChallenge({ status: IN_PROGRESS });
  // With no requirements there is no verdict to fail, so they count as met; handing in still needs
  // a squad.
  expect([challenge.meetsRequirements(), challenge.canSubmit(), challenge.getNumberOfRequirementsMet()]).toEqual([
    true,
    false,
    0,
  ]);
  // Here the empty list folds into one verdict, and some() on an empty list is false.
  expect(createChallenge({ eligibilityOperation: ZDCEligibilityOperation.OR }).meetsRequirements()).toBe(false);
});
