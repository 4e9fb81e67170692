/*
 * Assembles what the app must know to build a squad: formations, the places on the pitch,
 * chemistry and tactics. The parts that depend on no argument are built once when the module
 * loads, from the football tables, and squadDataFile puts them together with the formations and
 * styles. Places, roles and formations refer to each other by id, so the ids here have to come
 * from the same tables as those of the cards and squads.
 */
import {
  ChemistryParamId,
  ChemistryProfileId,
  ChemistryProfileRuleCalculationType,
} from '../../../src/backend/wire/chemistry.ts';
import { PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import { formationByName, formations, typeOfPlace } from '../football/formations.ts';
import { packRole, tacticRoles } from '../football/positions.ts';
import { styles } from '../football/styles.ts';
import { presets, rolesOfPreset } from '../football/tactics.ts';

const { NATION, LEAGUE, CLUB } = ChemistryParamId;
const { NORMAL, UNIVERSAL_WITH_PLAYER_COUNT } = ChemistryProfileRuleCalculationType;

/**
 * Ids run from 0 to LW, which is taken as the last place on the pitch; a place with a higher id
 * would be left out of positionData.
 */
const PLACES = PlayerPosition.LW + 1;

const positionData = Array.from({ length: PLACES }, (_, id) => {
  // Several places can share one general type. The names come from the enum's reverse mapping,
  // which works only while PlayerPosition is an ordinary enum with numbers.
  const typeId = typeOfPlace(id);
  return { uniqueId: id, typeId, uniqueName: PlayerPosition[id], typeName: PlayerPosition[typeId] };
});

/** How many players of one nation, league or club earn a point each. */
const steps = [
  { id: NATION, name: 'nation', abbr: 'NAT', counts: [2, 5, 8] },
  { id: LEAGUE, name: 'league', abbr: 'LGE', counts: [3, 6, 9] },
  { id: CLUB, name: 'club', abbr: 'CLB', counts: [2, 4, 6] },
];

interface Rule {
  readonly parameterId: number;
  readonly value: number;
  /**
   * Left out for the usual way of counting; toProfile then fills in NORMAL, so each rule that goes
   * out has a type.
   */
  readonly type?: number;
}

function toProfile(id: number, maxChem: boolean, rules: readonly Rule[]): object {
  return {
    id,
    baseOverride: false,
    iconOverride: false,
    heroOverride: false,
    maxChem,
    rules: rules.map(({ type = NORMAL, ...rule }) => ({ ...rule, type })),
  };
}

/**
 * Parameters and thresholds come from the same steps, so their ids agree. Each threshold adds one
 * point: five players of one nation reach the counts 2 and 5 and earn two, and eight earn three.
 * The profiles then say how much a player adds to each count: a hero counts twice for the league,
 * an icon twice for the nation.
 */
const chemistry = {
  params: steps.map(({ id, name, abbr }) => ({ id, abbr, guid: name, name })),
  thresholds: steps.map(({ id, counts }) => ({ id, data: counts.map((value) => ({ value, points: 1 })) })),
  profiles: [
    toProfile(ChemistryProfileId.BASE, false, [
      { parameterId: CLUB, value: 1 },
      { parameterId: LEAGUE, value: 1 },
      { parameterId: NATION, value: 1 },
    ]),
    toProfile(ChemistryProfileId.ICON, true, [
      { parameterId: LEAGUE, value: 1, type: UNIVERSAL_WITH_PLAYER_COUNT },
      { parameterId: NATION, value: 2 },
    ]),
    toProfile(ChemistryProfileId.HERO, true, [
      { parameterId: LEAGUE, value: 2 },
      { parameterId: NATION, value: 1 },
    ]),
  ],
};

/**
 * One array shared by all six tables of the summary, in ascending order; a change here moves them
 * all.
 */
const quantiles = [0.1, 0.25, 0.4, 0.6, 0.8];

/**
 * Each preset is written out once for each of its formations, as the roles depend on both. A
 * formation is named in the preset but goes out by its id.
 */
const tactics = {
  presets: presets.map((preset) => ({
    id: preset.id,
    name: preset.key,
    offStyle: { id: preset.buildUp, value: 50 },
    defStyle: { id: 0, value: preset.lineHeight },
    formations: preset.formations.map((name) => ({
      id: formationByName(name).id,
      roles: rolesOfPreset(preset, name).map(({ place, role, variation }) => ({
        positionId: place,
        id: role,
        variation,
      })),
    })),
  })),
  summary: {
    attackingScoresPerLine: [0, 1, 2, 4, 6],
    defendingScoresPerLine: [6, 4, 2, 1, 0],
    widthScoresPerColumn: [4, 2, 1, 2, 4],
    tacticSummaryQuantileTblForAttacking: quantiles,
    tacticSummaryQuantileTblForDefending: quantiles,
    tacticSummaryQuantileTblForWidth: quantiles,
    tacticSummaryQuantileTblForLength: quantiles,
    tacticSummaryQuantileTblForBuildUp: quantiles,
    tacticSummaryQuantileTblForEndurance: quantiles,
  },
  roles: tacticRoles.map((role) => ({
    // With the group in it, as two groups may share a role.
    id: packRole(role),
    line: role.group,
    lineMoveRate: 1,
    formWidthLevel: 1,
    columnMoveRate: 1,
    instructions: [],
    defaultAttackingWorkRateRange: [40, 60],
    defaultDefensiveWorkRateRange: [40, 60],
    defensiveRoleType: 0,
    offensiveRoleType: 0,
    position: role.group,
  })),
};

/** Formations, positions, chemistry and tactics. */
export function squadDataFile(): object {
  return {
    formationData: formations.map(({ id, name, places }, index) => ({
      id,
      name,
      index: index + 1,
      generalPositionSlots: places.map(typeOfPlace),
      uniquePositionSlots: places,
    })),
    positionData,
    styleAttribMods: styles.map(({ id, name, isForGoalkeepers, bonuses }) => {
      // Every style has one row for both kinds of player: the outfield figures first, then the
      // goalkeeper's. Zeros fill the half that does not apply, so a goalkeeper's bonuses begin at
      // index 6 and an outfield player's at 0. Bonuses must hold six figures, or the rows differ
      // in length.
      const nothing = [0, 0, 0, 0, 0, 0];
      const statBonus = isForGoalkeepers ? [...nothing, ...bonuses] : [...bonuses, ...nothing];
      return { statBonus, style: name, styleId: id, styleType: isForGoalkeepers ? 1 : 0 };
    }),
    chemistry,
    tactics,
  };
}
