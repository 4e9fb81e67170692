/*
 * Pins down the text and the order of the rows that sum up an evolution, and of the rows for
 * single awards. One list of awards goes through both ways to build a summary, with localization
 * replaced so that the snapshots show keys and arguments instead of real texts. The helpers turn a
 * row into one string, or tell whether it carries the mark for a reached limit. The last two tests
 * call the row factory directly, since a row for one level follows other rules than the summary.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { useLocale } from '../../../test/useLocale.ts';
import { AcademyStatEnum as Stat, AcademyTacticRoleBonusValue } from '../../items/enums/AcademyStatEnum.ts';
import { services } from '../../registries.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVAcademyAwardEntity } from '../data/records/QVAcademyAwardEntity.ts';
import { QVAcademyUpgradeViewFactory } from './QVAcademyUpgradeViewFactory.ts';
import { UpgradeSummary } from './UpgradeSummary.ts';

const { NORMAL, PLUS, PLUS_PLUS } = AcademyTacticRoleBonusValue;

beforeEach(() => {
  createReferenceTables();
  useLocale();
  // Keeps the key and its arguments visible: a gain of 2 reads "+2", and a limit of 5 reads
  // "academy.slot.stat.max 5".
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) =>
    key === 'common.plus.value' ? `+${args[0]}` : [key, ...args].join(' '),
  );
});

const award = (id: number, delta: number, maxValue?: number, count = 1): QVAcademyAwardEntity =>
  new QVAcademyAwardEntity({ id, delta, maxValue, count, level: 1 });

/**
 * Joins the texts of the direct children with "|", so that an empty column still shows as a
 * trailing "|". Without a row the answer is undefined.
 */
const read = (row: KXView | undefined): string | undefined =>
  row && Array.from(row.getRootElement().children, ({ textContent }) => textContent).join('|');

/**
 * A missing row counts as not being at the limit.
 */
const isAtLimit = (row: KXView | undefined): boolean => Boolean(row?.getRootElement().querySelector('.at-cap'));

/**
 * Out of order on purpose for the checks below: some stats come twice, with different limits or
 * values, and some awards have a value of 0.
 */
const awards = [
  award(Stat.CM_BOX_TO_BOX, PLUS_PLUS),
  award(Stat.CB_STOPPER, PLUS),
  award(Stat.CB_DEFENDER, NORMAL),
  award(Stat.SPRINT_SPEED, 2, 80),
  award(Stat.ACCELERATION, 1),
  award(Stat.SPRINT_SPEED, 1, 90),
  award(Stat.PACE, 4),
  award(Stat.OVR, 2),
  award(Stat.PASSING_INVENTIVE, 1, undefined, 2),
  award(Stat.FINISHING_LOW_DRIVEN_SHOT, 1),
  award(Stat.RM, 1, 3),
  award(Stat.LM, 1, 3),
  award(Stat.SKILL_MOVES, 1, 5),
  award(Stat.SKILL_MOVES, 1, 5),
  award(Stat.WEAK_FOOT, 0),
  award(Stat.COSMETIC_UPGRADE, 0),
  award(Stat.RARITY, 7),
  award(Stat.RARITY, 8),
];

test('puts together what the levels of an evolution give', () => {
  // Sprint speed comes as 2 up to 80 and 1 up to 90, which makes one row with +3 and the later
  // limit of 90. Of the rarities 7 and 8 the last one stays. The weak foot adds 0 and the defender
  // role has the level NORMAL, so neither gets a row.
  expect(new UpgradeSummary(awards).createRows().map(read)).toMatchInlineSnapshot(`
    [
      "extendedPlayerInfo.general.rarity|item.raretype8|",
      "item.customisation.reward||",
      "item.subattribute.skillmove|+2|academy.slot.stat.max 5",
      "extendedPlayerInfo.positions|extendedPlayerInfo.positions.position12, extendedPlayerInfo.positions.position16|academy.slot.stat.max 3",
      "extendedPlayerInfo.signatureAbility.baseTrait|extendedPlayerInfo.signatureAbility.name.6|",
      "extendedPlayerInfo.signatureAbility.iconTrait|extendedPlayerInfo.signatureAbility.name.13|",
      "extendedPlayerInfo.general.overall|+2|",
      "extendedPlayerInfo.stats.pace|+4|",
      "item.subattribute.acceleration|+1|",
      "item.subattribute.sprintspeed|+3|academy.slot.stat.max 90",
      "extendedPlayerInfo.positions.position5|tactics.roles.role8|+",
      "extendedPlayerInfo.positions.position14|tactics.roles.role13|++",
    ]
  `);
});

test('begins with what matters most when there is little room', () => {
  // Only the first column is read here, as the values are checked above.
  const getTitles = (count: number) =>
    new UpgradeSummary(awards).createTopRows(count).map((row) => read(row)!.split('|')[0]);
  // With room for 1 there are still three rows, because the rating and both looks always stay.
  // With room for 5 two more fit and the roles are left out. With room for 99 everything comes,
  // the roles last.
  expect([getTitles(1), getTitles(5), getTitles(99)]).toMatchInlineSnapshot(`
    [
      [
        "extendedPlayerInfo.general.overall",
        "extendedPlayerInfo.general.rarity",
        "item.customisation.reward",
      ],
      [
        "extendedPlayerInfo.general.overall",
        "extendedPlayerInfo.general.rarity",
        "item.customisation.reward",
        "item.subattribute.skillmove",
        "extendedPlayerInfo.stats.pace",
      ],
      [
        "extendedPlayerInfo.general.overall",
        "extendedPlayerInfo.general.rarity",
        "item.customisation.reward",
        "item.subattribute.skillmove",
        "extendedPlayerInfo.stats.pace",
        "item.subattribute.acceleration",
        "item.subattribute.sprintspeed",
        "extendedPlayerInfo.positions",
        "search.filters.traits.icontraits",
        "extendedPlayerInfo.tab.traits",
        "extendedPlayerInfo.positions.position5",
        "extendedPlayerInfo.positions.position14",
      ],
    ]
  `);
});

// Each case gives the final value just below the limit and the one that equals it, such as 89 and
// 90 for a limit of 90.
test.each([
  ['a figure', award(Stat.STAMINA, 3, 90), [89, 90]],
  ['stars', award(Stat.WEAK_FOOT, 1, 4), [3, 4]],
  ['positions', award(Stat.RM, 1, 3), [2, 3]],
])('marks %s once the player is at the limit', (_, one, [before, after]) => {
  const rows = [before, after].map((value) => QVAcademyUpgradeViewFactory.createLevelStatRow(one, value));
  // The third row has no final value, and without one it is never marked here, whatever its limit.
  expect([...rows, QVAcademyUpgradeViewFactory.createLevelStatRow(one)].map(isAtLimit)).toEqual([false, true, false]);
  // The summary gets the final value through its callback, and has to reach the same mark by that
  // way.
  const summary = new UpgradeSummary([one], () => after!);
  expect(summary.createRows().map(isAtLimit)).toEqual([true]);
});

test('says what a level gives, without what it does not know', () => {
  // A NORMAL role does get a row here, with an empty last column, though the summary skips it. A
  // limit of 0 shows no limit text, and the factory has no row for the unknown id 99999.
  const rows = [
    award(Stat.CB_DEFENDER, NORMAL),
    award(Stat.CM_BOX_TO_BOX, PLUS),
    award(Stat.COSMETIC_UPGRADE, 0),
    award(Stat.STAMINA, 3, 0),
    award(99999, 1),
  ].map((one) => read(QVAcademyUpgradeViewFactory.createLevelStatRow(one)));
  expect(rows).toMatchInlineSnapshot(`
    [
      "extendedPlayerInfo.positions.position5|tactics.roles.role7|",
      "extendedPlayerInfo.positions.position14|tactics.roles.role13|+",
      "item.customisation.reward||",
      "item.subattribute.stamina|+3|",
      undefined,
    ]
  `);
});
