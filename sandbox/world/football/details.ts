import { Random } from '../Random.ts';
import type { Player } from './players.ts';

/** What the attributes of one version of a player follow from. */
interface Version {
  readonly definitionId: number;
  readonly player: Player;
  readonly face: readonly number[];
}

/** For each of the 34 attributes behind a card, the figure of the card that it belongs to. */
const outfieldFigures = [
  0, 0, 3, 3, 5, 5, 5, 3, 5, 3, 4, 1, 2, 3, 2, 3, 1, 2, 4, 2, 2, 4, 1, 1, 4, 4, 1, 2, 1,
] as const;
const KEEPING = 29;
/** The same for a goalkeeper's own five, and for speed. */
const goalkeeperFigures = [0, 1, 2, 3, 5] as const;

/** The attributes behind one figure of a card. */
export function partsOf(figure: number, isGoalkeeper: boolean): number[] {
  if (isGoalkeeper && figure === 4) return [0, 1]; // speed
  const figures: readonly number[] = isGoalkeeper ? goalkeeperFigures : outfieldFigures;
  return figures.flatMap((one, part) => (one === figure ? (isGoalkeeper ? KEEPING : 0) + part : []));
}

function limit(value: number): number {
  return Math.min(99, Math.max(5, value));
}

/** The 34 attributes behind the six figures of a card. */
export function attributesOf({ definitionId, player, face }: Version): number[] {
  const random = new Random(definitionId);
  const isGoalkeeper = player.position === 'GK';
  const outfield = outfieldFigures.map((figure, attribute) => {
    if (!isGoalkeeper) return limit(random.around(face[figure]!, 5));
    return limit(attribute < 2 ? random.around(face[4]!, 3) : random.around(attribute === 7 ? face[3]! : 28, 12));
  });
  const keeping = goalkeeperFigures.map((figure) =>
    isGoalkeeper ? limit(random.around(face[figure]!, 2)) : limit(random.around(11, 4)),
  );
  return [...outfield.slice(0, KEEPING), ...keeping];
}

const YEAR = 31557600;
const SEASON_START = 1785542400;

/** Date of birth in whole seconds since the epoch, and height in centimetres. */
export function bodyOf({ id, position, isWoman }: Player): { birthday: number; height: number } {
  const random = new Random(id * 3 + 1);
  const tall = position === 'GK' ? 191 : position === 'CB' ? 187 : position === 'ST' ? 183 : 178;
  const day = 86400;
  const birthday = SEASON_START - Math.round((17 + random.next() * random.next() * 12 + random.next() * 8) * YEAR);
  return { birthday: birthday - (birthday % day), height: random.around(tall - (isWoman ? 12 : 0), 8) };
}
