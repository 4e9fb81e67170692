/*
 * Builds the football cards of the sandbox: a plain one for each player, legend and hero, and
 * stronger versions for weekly squads and other campaigns. Campaigns choose players, toSpecialCard
 * raises them, and the first lookup gathers everything in one map by definition id, which later
 * calls share. Random numbers come from fixed seeds, so the same players give the same cards
 * again.
 */
import { Random } from '../Random.ts';
import { heroes, legends } from './legends.ts';
import { allPlayers, makeFace, type Player } from './players.ts';

/** One version of a player. */
export interface Card {
  /**
   * The player's own id on a plain card; a special card adds a multiple of REVISION to it.
   */
  readonly definitionId: number;
  readonly player: Player;
  readonly rating: number;
  readonly face: readonly number[];
  readonly rarity: number;
  /** The folder of the card's own picture, if it has one. */
  readonly guid: string;
  readonly iconTraits: readonly number[];
}

interface Campaign {
  readonly revision: number;
  readonly rarity: number;
  readonly guid: string;
  readonly boost: number;
  /**
   * Called when the map of cards is built, not when the module loads.
   */
  readonly players: () => readonly Player[];
}

/**
 * Leaves room for player ids below 16777216. Player 500 in week 0 has revision 1, so the card is
 * 16777216 + 500 = 16777716.
 */
const REVISION = 0x1000000;

/** The best of one week: a whole squad in slot order, one of them at each place. */
export function playersOfTheWeek(week: number): readonly Player[] {
  const random = new Random(1000 + week);
  const starters = ['GK', 'RB', 'CB', 'CB', 'LB', 'CM', 'CM', 'CM', 'RW', 'ST', 'LW'];
  const others = ['GK', 'CB', 'LB', 'CM', 'LM', 'RM', 'ST', 'RB', 'CB', 'CM', 'CAM', 'ST'];
  const chosen: Player[] = [];
  for (const [slot, position] of [...starters, ...others].entries()) {
    const least = slot < starters.length ? 80 : 70;
    const fitting = allPlayers().filter((one) => one.position === position && one.rating >= least);
    // Drops whoever was chosen before, so the two CB slots, or a starter and a substitute, go to
    // different players. This compares objects, so allPlayers has to hand out the same ones on
    // each call.
    chosen.push(random.pick(fitting.filter((one) => !chosen.includes(one))));
  }
  return chosen;
}

function best(count: number, choose: (player: Player) => boolean): readonly Player[] {
  return allPlayers()
    .filter(choose)
    .toSorted((one, other) => other.rating - one.rating || one.id - other.id)
    .slice(0, count);
}

export const WEEKS = 4;

const campaigns: readonly Campaign[] = [
  ...Array.from({ length: WEEKS }, (_, week) => ({
    revision: week + 1,
    rarity: 3,
    guid: '',
    boost: 3,
    players: () => playersOfTheWeek(week),
  })),
  {
    revision: 20,
    rarity: 5,
    guid: 'late-edition',
    boost: 4,
    players: () => best(26, ({ id }) => id % 3 === 1),
  },
  {
    revision: 21,
    rarity: 8,
    guid: '',
    boost: 3,
    players: () => best(22, ({ id, isWoman }) => isWoman && id % 3 === 2),
  },
  {
    revision: 22,
    rarity: 9,
    guid: '',
    boost: 5,
    players: () => best(16, ({ id, rating }) => rating < 82 && id % 5 === 0),
  },
];

function toCard(player: Player): Card {
  const { id, rating, face, rarity, iconTraits } = player;
  return { definitionId: id, player, rating, face, rarity, guid: '', iconTraits };
}

function toSpecialCard({ revision, rarity, guid, boost }: Campaign, player: Player): Card {
  const random = new Random(player.id + revision);
  // Drawn before makeFace uses the same generator; swapping the two would change the cards. A
  // player rated 96 who draws 3 stops at 97.
  const rating = Math.min(97, player.rating + random.whole(boost - 1, boost + 1));
  // Takes the higher of the new value and the player's own, so nothing on the face falls below the
  // plain card.
  const face = makeFace(random, player.position, rating).map((value, index) => Math.max(value, player.face[index]!));
  const iconTraits = player.iconTraits.length > 0 ? player.iconTraits : player.baseTraits.slice(0, 1);
  return { definitionId: revision * REVISION + player.id, player, rating, face, rarity, guid, iconTraits };
}

let byDefinition: ReadonlyMap<number, Card> | undefined;

function cards(): ReadonlyMap<number, Card> {
  if (!byDefinition) {
    const plain = [...allPlayers(), ...legends(), ...heroes()].map(toCard);
    const special = campaigns.flatMap((campaign) => campaign.players().map((one) => toSpecialCard(campaign, one)));
    byDefinition = new Map([...plain, ...special].map((card) => [card.definitionId, card]));
  }
  return byDefinition;
}

/** Every version of every player: the same in every world. */
export function allCards(): Iterable<Card> {
  return cards().values();
}

export function cardByDefinition(definitionId: number): Card | undefined {
  return cards().get(definitionId);
}

/** The card of a week's best for one of them. */
export function weeklyCard(week: number, player: Player): Card {
  // Week 0 has revision 1. The week has to be 0 to 3 and the player one of playersOfTheWeek for
  // it, or there is no card to find.
  return cardByDefinition((week + 1) * REVISION + player.id)!;
}
