/*
 * Checks two things together: whether a requirement lets a player in, and the text that tells the
 * user about it. One candidate is built with values that differ as far as possible, so that
 * reading the wrong attribute shows up as a wrong answer. Figures are tested in a loop over scopes
 * and nearby targets, with `getFigure` as an independent table of what the candidate should have.
 * Requirements about names and ids have a table of cases, and the last test covers those that
 * can't be measured. Cards, texts and club links are prepared anew before each test.
 */
import { beforeEach, expect, test } from 'vitest';
import cardTexts from '../../../loc/en-US/cards.json';
import challengeTexts from '../../../loc/en-US/challenges.json';
import coreTexts from '../../../loc/en-US/core.json';
import evolutionTexts from '../../../loc/en-US/evolutions.json';
import referenceTexts from '../../../loc/en-US/reference.json';
import requirementTexts from '../../../loc/en-US/requirements.json';
import { createPlayer, prepareCards } from '../../../test/cards.ts';
import {
  AcademyEligibilityAttribute as Attribute,
  AcademyEligibilityScope as Scope,
} from '../../backend/wire/evolutions.ts';
import { AcademyStatEnum } from '../../items/enums/AcademyStatEnum.ts';
import { ItemType, PlayerPosition, PlayerTrait } from '../../items/enums/itemEnums.ts';
import { QVPlayerMetaDataDTO } from '../../items/players/QVPlayerMetaDataDTO.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { BrixTacticPlayerRole } from '../../items/roles/BrixTacticPlayerRole.ts';
import { repositories, services } from '../../registries.ts';
import { QVEligibilityUtils } from './QVEligibilityUtils.ts';
import { QVEvolutionEligibilityVO } from './QVEvolutionEligibilityVO.ts';

const { MIN, MAX, EXACT, BETWEEN } = Scope;

type AttributeName = keyof typeof Attribute & string;

/** The attributes behind the card, each with a value of its own. */
const details = Array.from({ length: 34 }, (_, place) => 30 + place);
/**
 * In seconds, as the back end's dates are: 946684800.
 */
const birthday = Date.UTC(2000, 0, 1) / 1000;

beforeEach(async () => {
  await prepareCards();
  for (const texts of [cardTexts, challengeTexts, coreTexts, evolutionTexts, referenceTexts, requirementTexts]) {
    services.Localization.addLocalizationStrings(texts);
  }
  // Names for the ids used below, added after the regular texts. Player_Group_1 is left without
  // one, and a case further down relies on that.
  services.Localization.addLocalizationStrings({
    'search.nationName.nation14': 'Brazil',
    'search.nationName.nation45': 'Spain',
    'global.leagueabbr15.2027.league13': 'Lantern League',
    'global.teamabbr15.2027.team9': 'Kestrel',
    'global.teamabbr15.2027.team90': 'Kestrel Women',
    'item.raretype3': 'Back page',
    'item.raretype20': 'Evolved',
    Player_Group_2: 'Legend',
  });
  // Makes 90 count as 9, which the cases for clubs need: the candidate plays for 90 and must also
  // fit a requirement for 9.
  repositories.TeamConfig.addTeamLinks([{ id: 9, linkedTeams: [90] }] as never);
});

/** A player with a value of his own for everything that can be asked of him, some of it from an evolution. */
function createCandidate(): QVItemEntity {
  // The evolution's bonuses matter as much as the card's own data: they bring the rating to 82,
  // the rarity to 20 and CAM as a third position beside ST and CF. The id is deliberately not
  // plain 231, so that a card and its player can be told apart.
  const player = createPlayer({
    resourceId: 0x1000000 + 231,
    untradeable: true,
    nation: 14,
    leagueId: 13,
    teamId: 90,
    groups: [2],
    possiblePositions: ['ST', 'CF'],
    skillmoves: 3,
    weakfootabilitytypecode: 2,
    baseTraits: [PlayerTrait.FINESSE_SHOT, PlayerTrait.CHIP_SHOT, PlayerTrait.RELENTLESS],
    iconTraits: [PlayerTrait.RELENTLESS],
    plusRoles: [BrixTacticPlayerRole.POACHER_ST_PLUS],
    plusPlusRoles: [BrixTacticPlayerRole.FALSE9_ST_PLUS_PLUS],
    academyAttributes: [
      { id: AcademyStatEnum.OVR, totalBonus: 82 },
      { id: AcademyStatEnum.RARITY, totalBonus: 20 },
      { id: AcademyStatEnum.CAM, totalBonus: 1 },
    ],
  });
  player.setMetaData(new QVPlayerMetaDataDTO(231, { a: details, b: birthday, h: 180, w: 2, s: 4 }));
  return player;
}

/**
 * A new candidate is built unless one is passed in; the loop over the figures passes its own to
 * save that work.
 */
function isMet(attribute: number, scope: number, targets: readonly number[], item = createCandidate()): boolean {
  return new QVEvolutionEligibilityVO({ attribute, scope, targets }).meetsRequirements(item);
}

/**
 * Both ends count. Used on ranges of attributes, it relies on their numbers being consecutive in
 * the enum.
 */
const isBetween = (attribute: number, first: number, last: number) => first <= attribute && attribute <= last;

/** What the player has of each attribute that is measured. */
function getFigure(attribute: number): number | undefined {
  const goalkeeping = [29, 30, 31, 33, 32]; // of a goalkeeper's attributes the last two change places
  // The same six values as from PACE to PHYSICALITY, but in another order: the fourth attribute
  // here takes the sixth value, 86, and the last two take 84 and 85.
  const faces = [81, 82, 83, 86, 84, 85];
  // PACE is 81, the next one 82, and so on up to 86 for PHYSICALITY.
  if (isBetween(attribute, Attribute.PACE, Attribute.PHYSICALITY)) return 81 + attribute - Attribute.PACE;
  // These 29 attributes take the details from the first on, 30 to 58. The remaining five, 59 to
  // 63, are a goalkeeper's.
  if (isBetween(attribute, Attribute.ACCELERATION, Attribute.PENALTIES))
    return details[attribute - Attribute.ACCELERATION];
  if (isBetween(attribute, Attribute.DIVING, Attribute.SPEED)) return faces[attribute - Attribute.DIVING];
  if (isBetween(attribute, Attribute.GK_DIVING, Attribute.GK_REFLEXES)) {
    // The first is details[29], which is 59. The fourth is 63 and the fifth 62, because of the
    // change of places.
    return details[goalkeeping[attribute - Attribute.GK_DIVING]!];
  }
  // Relentless is both a base and an icon trait but counts once in the total, which is therefore 3
  // and not 4. Skill moves are 4 although the card is created with 3, so the metadata must win.
  const others: Record<number, number> = {
    [Attribute.OVR]: 82,
    [Attribute.WEAK_FOOT]: 2,
    [Attribute.SKILL_MOVES]: 4,
    [Attribute.BIRTHDATE]: birthday,
    [Attribute.POSSIBLE_POSITIONS_COUNT]: 3,
    [Attribute.BASE_TRAITS_COUNT]: 3,
    [Attribute.ICON_TRAITS_COUNT]: 1,
    [Attribute.TOTAL_TRAITS_COUNT]: 3,
    [Attribute.PLAYER_ROLE_PLUS_COUNT]: 1,
    [Attribute.PLAYER_ROLE_PLUSPLUS_COUNT]: 1,
    [Attribute.PLAYER_ROLE_PLUS_OR_PLUSPLUS_TOTAL_COUNT]: 2,
  };
  // Undefined marks an attribute that isn't a figure, and the test below leaves it out.
  return others[attribute];
}

test('measures every figure of a player by every scope, and has a text for it', () => {
  const player = createCandidate();
  const measured = (Object.values(Attribute) as Attribute[]).filter((attribute) => getFigure(attribute) !== undefined);
  // 57 in total, one term for each range and the last for the table. A fixed number keeps the
  // filter from quietly dropping attributes and the loop from testing too few.
  expect(measured).toHaveLength(6 + 29 + 6 + 5 + 11);
  for (const attribute of measured) {
    const figure = getFigure(attribute)!;
    // For a rating of 82, a minimum of 82 lets the player in and 83 doesn't. Both ends of BETWEEN
    // are included, so 82 to 83 and 81 to 82 fit while 83 to 84 and 80 to 81 don't. BETWEEN with a
    // single target is never met.
    const answers: [scope: number, targets: number[], isMet: boolean][] = [
      [MIN, [figure], true],
      [MIN, [figure + 1], false],
      [MAX, [figure], true],
      [MAX, [figure - 1], false],
      [EXACT, [figure], true],
      [EXACT, [figure + 1], false],
      [BETWEEN, [figure, figure + 1], true],
      [BETWEEN, [figure - 1, figure], true],
      [BETWEEN, [figure + 1, figure + 2], false],
      [BETWEEN, [figure - 2, figure - 1], false],
      [BETWEEN, [figure], false],
    ];
    for (const [scope, targets, answer] of answers) {
      // Compared along with the answer so that a failure names the case.
      const name = `${Attribute[attribute]} ${Scope[scope]} ${targets.join()}`;
      expect([name, isMet(attribute, scope, targets, player)]).toEqual([name, answer]);
      const text = QVEligibilityUtils.buildEligibilityRequirementString(attribute, scope, targets);
      // Targets a second or two before the birthday fall in 1999, and so may the birthday itself
      // in time zones west of UTC, so either year will do. Other texts must show the targets in
      // order after the colon.
      const shown =
        attribute === Attribute.BIRTHDATE ? /^Born: .*(1999|2000)/ : new RegExp(`^[A-Z].*: .*${targets.join('.*')}`);
      // With one target a second placeholder can be left over. Its digit would pass for a target
      // of 2 if it stayed.
      expect(text.replace('%2', '')).toMatch(shown);
    }
  }
});

const other = PlayerPosition.GK;

// `fits` are targets the candidate meets, `others` targets that keep him out, and the text is that
// of `fits`. One match among several is enough, while a negated requirement fails as soon as one
// matches, as with GK and CAM. Ids of cards are compared whole: 231 isn't the candidate's card,
// though both would be named after the same player. 90 and 9 together read as Kestrel alone. A key
// without a text shows up with a star in front.
test.each<[name: AttributeName, fits: number[], others: number[], text: string]>([
  ['DEFINITION_ID', [0x1000000 + 231], [231], 'Player: ---'],
  ['DEFINITION_ID', [5, 0x1000000 + 231], [5, 6], 'Player: --- or ---'],
  ['DEFINITION_ID_NEGATED', [231], [0x1000000 + 231], 'Player: not ---'],
  ['NATION', [45, 14], [45], 'Nation: Spain or Brazil'],
  ['LEAGUE', [13], [14], 'League: Lantern League'],
  ['CLUB', [9], [8], 'Club: Kestrel'],
  ['CLUB', [90, 9], [8], 'Club: Kestrel'],
  ['CLUB', [90], [8], 'Club: Kestrel Women'],
  ['RARITY', [3, 20], [0], 'Rarity: Back page or Evolved'],
  ['RARITY_NEGATED', [3], [20], 'Rarity: not Back page'],
  ['RARITY_GROUP', [2], [1], 'Card: Legend'],
  ['RARITY_GROUP_NEGATED', [1], [2], 'Card: not *Player_Group_1'],
  ['POSITION', [PlayerPosition.CAM], [other], 'Position: CAM'],
  ['POSITION_NEGATED', [other], [other, PlayerPosition.CAM], 'Position: not GK'],
  ['UNTRADEABLE', [1], [0], 'Untradeable'],
  ['BASE_TRAIT_PRESENT', [9, 0], [9], 'Play style: Bullet pass or Finesse shot'],
  ['ICON_TRAIT_PRESENT', [26], [0], 'Play style+: Relentless'],
  [
    'PLAYER_ROLE_PLUS_PRESENT',
    [BrixTacticPlayerRole.POACHER_ST_PLUS],
    [BrixTacticPlayerRole.FALSE9_ST_PLUS],
    'Role+: Poacher',
  ],
  [
    'PLAYER_ROLE_PLUSPLUS_PRESENT',
    [BrixTacticPlayerRole.FALSE9_ST_PLUS_PLUS],
    [BrixTacticPlayerRole.POACHER_ST_PLUS_PLUS],
    'Role++: False nine',
  ],
])('%s %o: %s', (name, fits, others, text) => {
  const attribute = Attribute[name];
  // The scope is EXACT throughout, even for lists and negated attributes, where the attribute
  // itself decides how the targets are compared.
  expect([isMet(attribute, EXACT, fits), isMet(attribute, EXACT, others)]).toEqual([true, false]);
  expect(QVEligibilityUtils.buildEligibilityRequirementString(attribute, EXACT, fits)).toBe(text);
});

test('keeps out who is no player, and whom it can’t measure', () => {
  const manager = createPlayer({ itemType: ItemType.MANAGER });
  // Has no metadata, unlike the candidate, so birthday and stamina are unknown. Even a minimum of
  // 1 must then fail instead of letting the player in.
  const stranger = createPlayer();
  expect(isMet(Attribute.OVR, MIN, [1], manager)).toBe(false);
  expect(isMet(Attribute.NONE, MIN, [1])).toBe(false);
  // Without a target there is nothing to compare with, and the answer is no.
  expect(isMet(Attribute.OVR, MIN, [])).toBe(false);
  expect([Attribute.BIRTHDATE, Attribute.STAMINA].map((one) => isMet(one, MIN, [1], stranger))).toEqual([false, false]);
  expect(isMet(Attribute.ATTACK_WORK_RATE, EXACT, [3])).toBe(true); // no player has one any more
  // The requirement is met and has no text, so it neither keeps a player out nor tells the user of
  // something that can't be checked.
  expect(QVEligibilityUtils.buildEligibilityRequirementString(Attribute.ATTACK_WORK_RATE, EXACT, [3])).toBe('');
});
