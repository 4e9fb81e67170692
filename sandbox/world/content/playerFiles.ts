/*
 * Shapes players into the short-keyed rows that the app reads: names, figures by player id, and
 * the attributes that count in a position. Ordinary players, heroes and the caller's others share
 * one path; legends have a list of their own among the names and add their career to the figures.
 * Both files need the same others, or a player has a name without figures.
 */
import { attributesOf, bodyOf } from '../football/details.ts';
import { legends, heroes, type Legend, type Stint } from '../football/legends.ts';
import { allPlayers, type Player } from '../football/players.ts';

function toNameRow({ id, first, last, knownAs, rating, nation }: Player): object {
  return { id, f: first, l: last, c: knownAs, r: rating, n: nation.id };
}

/** The names by which players are shown and found. */
export function playersFile(others: readonly Player[]): object {
  return {
    Players: [...allPlayers(), ...heroes(), ...others].map(toNameRow),
    LegendsPlayers: legends().map(toNameRow),
  };
}

function toStintRow({ start, end, teamId, matches, goals }: Stint): object {
  return { s: start, e: end, t: teamId, m: matches, g: goals };
}

/** The body is one of today; a legend was young when the career began. */
function birthdayOf({ career }: Legend, birthday: number): number {
  // Birthdays are in seconds and Date counts milliseconds, hence the factor both ways. Only the
  // year is replaced: a career that starts in 1990 gives a birth in 1972 with the same month and
  // day. The career needs at least one stint.
  return new Date(birthday * 1000).setUTCFullYear(career[0]!.start - 18) / 1000;
}

/**
 * A legend is passed twice, as the player and as the legend; the second turns on the career and
 * the earlier birthday.
 */
function toMetaEntry(player: Player, legend?: Legend): [number, object] {
  const { birthday, height } = bodyOf(player);
  const entry = {
    a: attributesOf({ definitionId: player.id, player, face: player.face }),
    b: legend ? birthdayOf(legend, birthday) : birthday,
    h: height,
    f: player.isLeftFooted ? 2 : 1,
    w: player.weakFoot,
    s: player.skillMoves,
    ...(legend && { l: { c: legend.career.map(toStintRow), n: legend.national.map(toStintRow) } }),
  };
  return [player.id, entry];
}

/** The attributes, age, height and feet behind every player's first card. */
export function playersMetaFile(others: readonly Player[]): object {
  // The arrow around toMetaEntry matters: a bare map would hand it the index as the legend. Should
  // an id occur twice, the later entry wins.
  const players = Object.fromEntries([
    ...[...allPlayers(), ...heroes(), ...others].map((player) => toMetaEntry(player)),
    ...legends().map((legend) => toMetaEntry(legend, legend)),
  ]);
  return { attrKeys: Array.from({ length: 34 }, (_, key) => key), players };
}

/** Which legends are the same person. */
export function playerIconsFile(): object {
  return legends().map(({ id, iconId }) => ({ playerId: id, iconId }));
}

/** The attributes that matter most in each position. */
export function keyAttributesFile(): object {
  // The numbers stay within 0 to 33, the range of attrKeys in the figures file.
  const positions: Record<string, readonly number[]> = {
    GK: [29, 32, 30, 33, 31],
    RB: [1, 5, 14, 24, 10],
    LB: [1, 5, 14, 24, 10],
    CB: [24, 21, 18, 6, 10],
    CDM: [10, 24, 20, 5, 19],
    CM: [20, 12, 5, 19, 13],
    CAM: [12, 15, 20, 13, 23],
    RM: [0, 14, 15, 5, 2],
    LM: [0, 14, 15, 5, 2],
    RW: [15, 0, 16, 2, 14],
    LW: [15, 0, 16, 2, 14],
    ST: [16, 11, 22, 0, 18],
  };
  return {
    playerList: [{ guid: 'late-edition', keyAttributes: [7, 9, 102, 101] }],
    positionList: Object.entries(positions).map(([position, keyAttributes]) => ({ position, keyAttributes })),
  };
}
