/*
 * Checks the texts and figures that QVAcademyUtils gives for evolutions against real card records
 * and the English texts. Before each test the cards are prepared and four text files loaded, so
 * the expectations are the words a user reads, not localization keys. The tests cover the names of
 * upgrades, a player's resulting figures and the line about repeats.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import cardTexts from '../../../loc/en-US/cards.json';
import coreTexts from '../../../loc/en-US/core.json';
import evolutionTexts from '../../../loc/en-US/evolutions.json';
import referenceTexts from '../../../loc/en-US/reference.json';
import { createPlayer, prepareCards } from '../../../test/cards.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';
import { AcademyStatEnum as Stat } from '../../items/enums/AcademyStatEnum.ts';
import { services } from '../../registries.ts';
import { QVAcademyUtils } from './QVAcademyUtils.ts';
import { QVAcademyAwardEntity } from './records/QVAcademyAwardEntity.ts';
import { QVAcademySlotEntity, type AcademySlotOptions } from './records/QVAcademySlotEntity.ts';

beforeEach(async () => {
  await prepareCards();
  for (const texts of [cardTexts, coreTexts, evolutionTexts, referenceTexts]) {
    services.Localization.addLocalizationStrings(texts);
  }
});

test('names every upgrade', () => {
  // These stats have no text of their own and fall in none of the groups the lookup knows, so they
  // come out as the blank '---'.
  const nameless: number[] = [
    Stat.ENROLLED_IN_ACADEMY,
    Stat.ACTIVE_IN_ACADEMY,
    Stat.NICKNAME,
    Stat.LOCKED_IN_ACADEMY,
    Stat.ATTACK_WORK_RATE,
    Stat.DEFENSIVE_WORK_RATE,
  ];
  for (const id of Object.values(Stat) as Stat[]) {
    const name = QVAcademyUtils.mapAttributeIdToLocString(id);
    // The stat's name stands on both sides so that a failure shows which one it was.
    expect([Stat[id], name]).toEqual([Stat[id], nameless.includes(id) ? '---' : expect.stringMatching(/^[A-Z]/)]);
  }
  // One sample for each way to a name: fixed texts, a detailed attribute, a role that yields its
  // position, and a trait.
  const ids = [Stat.PHYSICALITY, Stat.DEF_AWARENESS, Stat.GK_SPEED, Stat.GK_SWEEPER_KEEPER, Stat.DEFENDING_INTERCEPTOR];
  expect(ids.map((id) => QVAcademyUtils.mapAttributeIdToLocString(id))).toEqual([
    'Strength',
    'Marking',
    'Speed',
    'GK',
    'Interceptor',
  ]);
});

test('tells what an upgrade has come to', () => {
  const item = createPlayer({
    possiblePositions: ['ST', 'CF'],
    skillmoves: 3,
    weakfootabilitytypecode: 2,
    baseTraits: [0, 1],
    iconTraits: [5],
    academyAttributes: [{ id: Stat.STAMINA, totalBonus: 90 }],
  });
  const read = (id: Stat, delta?: number) =>
    QVAcademyUtils.getPlayerFinalStatValue(item, new QVAcademyAwardEntity({ id, delta, level: 1 }));
  expect([read(Stat.OVR), read(Stat.DEFENSE), read(Stat.STAMINA), read(Stat.AGILITY)]).toEqual([80, 85, 90, -1]);
  // Skill moves are stored one lower than they are shown, so 3 reads as 4. A position upgrade
  // yields the number of positions, here ST and CF, even though CAM isn't among them.
  expect([read(Stat.WEAK_FOOT), read(Stat.SKILL_MOVES), read(Stat.CAM)]).toEqual([2, 4, 2]);
  // A delta of 2 counts the one icon trait, no delta the two base traits.
  expect([read(Stat.FINISHING_ACROBATIC, 2), read(Stat.FINISHING_ACROBATIC)]).toEqual([1, 2]);
  expect([read(Stat.RARITY), read(Stat.ST_POACHER)]).toEqual([-1, -1]);
  expect(QVAcademyUtils.getPlayerFinalStatValue(undefined, new QVAcademyAwardEntity({ id: Stat.OVR, level: 1 }))).toBe(
    -1,
  );
});

test('tells how often an evolution can be done again, and when', () => {
  // With the clock at 0, an unlock time of 7200 is exactly two hours away.
  vi.useFakeTimers({ now: 0 });
  const describe = (options: Partial<AcademySlotOptions>) => {
    const usual = { levels: [], status: AcademySlotState.NOT_STARTED, repetitionIndex: 1, refreshPeriod: -1 };
    const record = { additionalRepetitionsCount: 0, ...usual, ...options } as unknown as AcademySlotOptions;
    // Makes the non-breaking spaces visible in the expectations.
    return QVAcademyUtils.formatRepeatabilityInfo(new QVAcademySlotEntity(record)).replaceAll('\u00a0', '~');
  };
  const status = AcademySlotState.ON_COOLDOWN;
  // In order: no refresh period; 90000 seconds, which is 25 hours; a running cooldown that counts
  // instead of the period; visibility that ends at 3600, before the unlock at 7200; and the last
  // repeat, after which no waiting time is named.
  expect([
    describe({ numberOfRepetitions: 3 }),
    describe({ numberOfRepetitions: 3, additionalRepetitionsCount: 1, refreshPeriod: 90000 }),
    describe({ numberOfRepetitions: -1, status, unlockTime: 7200, refreshPeriod: 90000 }),
    describe({ numberOfRepetitions: 3, status, unlockTime: 7200, endTimePurchaseVisibility: 3600 }),
    describe({ numberOfRepetitions: 3, repetitionIndex: 3, status: AcademySlotState.ACTIVE, refreshPeriod: 90000 }),
  ]).toEqual([
    'Repeats left: 3',
    'Repeats~left:~3~+~1~extra | Repeat~after~1~d~1~h', // a line breaks between the two
    'Unlimited~repeats | Repeat~after~2~h~0~min',
    'Ends before you can repeat it',
    'Repeats left: 0',
  ]);
});
