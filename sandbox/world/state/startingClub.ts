/*
 * Fills an empty club with items, squads, packs and money, either as a small starter club or as
 * one that has been played for two months. Both ways pick definitions at random, let the mint make
 * items of them and choose squads from those items. The big club is built in a fixed order,
 * because later steps search what earlier ones have put on the piles: squads need players and a
 * manager, auctions need the transfer pile, and evolutions need to know who is in a squad.
 */
import { OnboardingLeagueTypes } from '../../../src/backend/wire/onboarding.ts';
import { PlayerPosition, ItemPile, ItemState, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { ItemSubType } from '../../../src/items/enums/ItemSubType.ts';
import { getOffensiveStyleFromDBOffensiveStyle } from '../../../src/items/squads/tacticStyles.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { definitions, FIRST_TOKEN_ID, HEALING_ID, type Definition } from '../football/definitions.ts';
import { formationByName, typeOfPlace } from '../football/formations.ts';
import { packRole } from '../football/positions.ts';
import { nextPrice, toPrice } from '../football/prices.ts';
import { presets, rolesOfPreset } from '../football/tactics.ts';
import { Random } from '../Random.ts';
import type { Club } from './Club.ts';
import type { Item } from './Item.ts';
import type { Market } from './Market.ts';
import type { Mint } from './Mint.ts';
import { beginEvolutions } from './startingEvolutions.ts';
import type { Squad, SquadItem } from './SquadBook.ts';

/** What a club is filled from. */
interface Sources {
  readonly mint: Mint;
  /**
   * Only the played club lists and watches auctions; a new one gets by with the mint.
   */
  readonly market: Market;
}

const { ENGLAND_MENS, ENGLAND_WOMENS, FRANCE_MENS, FRANCE_WOMENS } = OnboardingLeagueTypes;
const { GERMANY_MENS, GERMANY_WOMENS, SPAIN_MENS, SPAIN_WOMENS } = OnboardingLeagueTypes;

/** From which leagues a new club's first players come, by the number of the user's choice. */
export const leaguesOfPacks: Readonly<Record<number, readonly number[]>> = {
  1: [ENGLAND_MENS, ENGLAND_WOMENS],
  2: [SPAIN_MENS, SPAIN_WOMENS],
  4: [GERMANY_MENS, GERMANY_WOMENS],
  5: [FRANCE_MENS, FRANCE_WOMENS],
};

const CLUB_PLAYERS = 200;
const DAY = 86400;
const HOUR = 3600;
/**
 * Eleven starters, a second goalkeeper and six others on the bench.
 */
const SQUAD_SIZE = 18;

/**
 * Keeps the order of the definitions, on which addClubThings relies when it takes the first of a
 * type as the active one.
 */
const byType = (type: ItemType): Definition[] => [...definitions().values()].filter((one) => one.type === type);

function toSquadItem({ id }: Item): SquadItem {
  return { id, dream: false };
}

/** The best item for every place of a formation, then the best of the rest for the bench. */
function pickSquad(players: readonly Item[], formation: string): SquadItem[] {
  // Loaned and injured players are left out. Sorting by rating, best first, is what lets take find
  // the best fit by stopping at the first. The caller's list stays as it was.
  const rest = players
    .filter(({ loan, injury }) => !loan && !injury)
    .toSorted((one, other) => other.definition.rating - one.definition.rating);
  // Removes what it returns, so nobody is picked twice. When nobody fits, findIndex gives -1 and
  // Math.max turns it into 0: the best player left fills the place out of position. The list must
  // therefore hold at least SQUAD_SIZE usable players.
  const take = (fits: (item: Item) => boolean): Item => {
    const index = Math.max(0, rest.findIndex(fits));
    return rest.splice(index, 1)[0]!;
  };
  const starters = formationByName(formation).places.map((place) => {
    const position = PlayerPosition[typeOfPlace(place)];
    return take(({ definition }) => definition.positions[0] === position);
  });
  // The bench keeper is taken before the other six, whose test passes over goalkeepers.
  const keeper = take(({ definition }) => definition.positions[0] === 'GK');
  const bench = Array.from({ length: SQUAD_SIZE - starters.length - 1 }, () =>
    take(({ definition }) => definition.positions[0] !== 'GK'),
  );
  return [...starters, keeper, ...bench].map(toSquadItem);
}

function addTactics(club: Club, squad: Squad): void {
  const tactics = presets.slice(0, 2).map((preset, index) => {
    // The first tactic follows the squad's own formation, the second the first one its preset
    // names. The roles below are looked up for this same formation, so the two have to change
    // together.
    const formation = index === 0 ? squad.formation : preset.formations[0]!;
    return {
      squadId: squad.id,
      tacticName: preset.name,
      state: index === 0 ? 1 : 0,
      tactic: 6 + index,
      formation,
      positions: Array.from({ length: 11 }, (_, place) => ({ index: place, value: place })),
      instructions: rolesOfPreset(preset, formation).map((role, place) => ({ index: place, value: packRole(role) })),
      styles: [
        { index: 0, value: getOffensiveStyleFromDBOffensiveStyle(preset.buildUp) },
        { index: 5, value: preset.lineHeight },
      ],
    };
  });
  club.squads.saveTactics(squad, tactics);
}

/** Players of all qualities, no two of a kind. */
function pickPlayers(
  random: Random,
  count: number,
  [lowest, highest]: readonly [number, number],
  leagues?: readonly number[],
): Definition[] {
  // Both ends of the rating range count. Without a list of leagues every league fits.
  const fitting = byType(ItemType.PLAYER).filter(
    ({ rating, leagueId }) => rating >= lowest && rating <= highest && (leagues?.includes(leagueId) ?? true),
  );
  // Cutting a shuffled list can't repeat a definition, but it returns fewer than asked for when
  // too few fit.
  return random.shuffled(fitting).slice(0, count);
}

function addClubThings(club: Club, { mint }: Sources): void {
  // Whatever is in active use is untradeable; the spare things can be sold.
  const add = (definition: Definition, state: ItemState = ItemState.FREE) =>
    club.add(mint.make(definition, { state, isUntradeable: state !== ItemState.FREE }), ItemPile.CLUB);
  const [home, away, ...kits] = byType(ItemType.KIT);
  const [badge, ...badges] = byType(ItemType.BADGE);
  const [ball, ...balls] = byType(ItemType.BALL);
  const [stadium, ...stadiums] = byType(ItemType.STADIUM);
  add(home!, ItemState.ACTIVE_HOME_KIT);
  add(away!, ItemState.ACTIVE_AWAY_KIT);
  add(badge!, ItemState.ACTIVE_BADGE);
  add(ball!, ItemState.ACTIVE_BALL);
  add(stadium!, ItemState.ACTIVE_STADIUM);
  // Index 0 is always among them: a step of 29 takes the kits at 0, 29, 58 and so on.
  const every = (list: readonly Definition[], step: number) => list.filter((_, index) => index % step === 0);
  for (const one of [...every(kits, 29), ...every(badges, 13), ...every(balls, 2), ...every(stadiums, 25)]) add(one);
  for (const one of every(byType(ItemType.VANITY), 2)) add(one);
  // Includes the first manager, so fillWholeClub finds one for its squad as long as any is
  // defined.
  for (const one of every(byType(ItemType.MANAGER), 9)) add(one);
}

function addConsumables(club: Club, { mint }: Sources, random: Random): void {
  const add = (definition: Definition | number, count: number) => {
    for (let copy = 0; copy < count; copy += 1) {
      // Every third copy is untradeable: the third and sixth of six healing items, and for
      // training items only the last of three.
      club.add(mint.make(definition, { isUntradeable: copy % 3 === 2 }), ItemPile.CLUB);
    }
  };
  add(HEALING_ID, 6);
  for (const one of byType(ItemType.TRAINING)) if (random.chance(0.5)) add(one, random.whole(1, 3));
}

/** A club two months into the year: players, things, squads, auctions, and something on every pile. */
function fillWholeClub(club: Club, sources: Sources, now: number): void {
  const { mint, market } = sources;
  // The same generator goes on to addConsumables and fillPiles, so a draw added or moved here also
  // changes what they pick.
  const random = new Random(club.personaId);
  Object.assign(club.balances, {
    [GameCurrency.COINS]: 1284300,
    [GameCurrency.POINTS]: 4150,
    [GameCurrency.DRAFT_TOKEN]: 1,
    EVENT_TOKEN_1: 100,
    EVENT_TOKEN_2: 3,
  });
  club.addEventTokens('EVENT_TOKEN_1', 20);
  club.store.addPacks(301);
  club.store.addPacks(303);

  // The shares add up to one: 56, 52, 56 and 36 players. The rating bands don't overlap, which
  // keeps a definition from being picked twice.
  const wanted = [
    ...pickPlayers(random, CLUB_PLAYERS * 0.28, [82, 99]),
    ...pickPlayers(random, CLUB_PLAYERS * 0.26, [75, 81]),
    ...pickPlayers(random, CLUB_PLAYERS * 0.28, [65, 74]),
    ...pickPlayers(random, CLUB_PLAYERS * 0.18, [45, 64]),
  ];
  // The remainders spread the special cases over the list: with all 200 players, loans fall on 17,
  // 70, 123 and 176, injuries on 23, 84 and 145.
  const players = wanted.map((definition, index) =>
    club.add(
      mint.make(definition, {
        isUntradeable: index % 4 === 1,
        timestamp: now - random.whole(0, 60 * DAY),
        owners: random.whole(1, 4),
        isFavorite: index % 37 === 0,
        loan: index % 53 === 17 ? 5 : undefined,
        injury: index % 61 === 23 ? { type: 'leg', games: 3 } : undefined,
      }),
      ItemPile.CLUB,
    ),
  );
  // Has to run before the squads are made, as the manager is looked up on the pile that it fills.
  addClubThings(club, sources);
  addConsumables(club, sources, random);

  const { squads } = club;
  const manager = club.inPile(ItemPile.CLUB).find(({ definition }) => definition.type === ItemType.MANAGER)!;
  const night = squads.create('Night shift', 'f433a', pickSquad(players, 'f433a'), toSquadItem(manager));
  addTactics(club, night);
  const silver = players.filter(({ definition }) => definition.rating < 75);
  squads.create('Cup mornings', 'f442a', pickSquad(silver, 'f442a'));
  squads.create('Just an idea', 'f532');
  squads.activeId = night.id;

  fillPiles(club, sources, random, players, now);
  listForSale(club, market);
  watchSome(club, market);
  beginEvolutions(club, now);
}

function fillPiles(club: Club, { mint }: Sources, random: Random, players: readonly Item[], now: number): void {
  const copies = players.filter(({ isUntradeable, loan }) => !isUntradeable && !loan);
  // Kinds the club doesn't own yet. The filter may drop some of the 16; the piles below use up to
  // eleven.
  const fresh = pickPlayers(random, 16, [70, 84]).filter(
    (one) => !players.some(({ definition }) => definition === one),
  );
  // One duplicate of a club player, two new players and a player pick.
  for (const definition of [
    copies[3]!.definition,
    fresh[0]!,
    fresh[1]!,
    FIRST_TOKEN_ID + ItemSubType.PLAYER_PICK_ITEM,
  ]) {
    club.add(mint.make(definition), ItemPile.PURCHASED);
  }
  // Six second copies of players that the club already has in tradeable form.
  for (const { definition } of copies.slice(20, 26)) {
    club.add(mint.make(definition, { isUntradeable: true }), ItemPile.STORAGE);
  }
  // At most nine, of which listForSale leaves the first two unlisted.
  for (const definition of fresh.slice(2, 11)) club.add(mint.make(definition), ItemPile.TRANSFER);
  club.discarded = pickPlayers(random, 4, [60, 80]).map((definition, index) => ({
    item: mint.make(definition),
    date: now - (index + 2) * HOUR,
  }));
}

/** Auctions of every outcome, and two items that wait. */
function listForSale(club: Club, market: Market): void {
  // The index counts auctions, not places on the pile. The first four last one to four hours with
  // five already gone; from the fifth on, none of the time has passed.
  for (const [index, item] of club.inPile(ItemPile.TRANSFER).slice(2).entries()) {
    const isDear = index % 2 === 1;
    // At a price of 1000, a cheap item starts around 800 and a dear one around 3000, before
    // rounding.
    const startingBid = toPrice(item.definition.price * (isDear ? 3 : 0.8));
    const buyNowPrice = nextPrice(toPrice(startingBid * 1.2));
    // The first four have ended: the dear ones without a buyer.
    market.offer(item, club, {
      startingBid,
      buyNowPrice,
      duration: HOUR * (index + 1),
      elapsed: index < 4 ? HOUR * 5 : 0,
    });
  }
}

function watchSome(club: Club, market: Market): void {
  // Leaves out the club's own auctions, so this can run after listForSale without the club
  // watching itself.
  const ending = market.all().filter(({ seller }) => seller !== club.personaId);
  for (const auction of ending.filter(({ item }) => item.definition.rating > 79).slice(0, 7)) {
    auction.watchers.add(club.personaId);
  }
}

/** A club of today: a starter squad and a few coins. */
function fillNewClub(club: Club, { mint }: Sources): void {
  club.coins = 5000;
  club.store.addPacks(301, 3);
  const random = new Random(club.personaId);
  // Without a choice the key is 0, which the table lacks, so players of all leagues are picked.
  const leagues = leaguesOfPacks[club.chosenPack ?? 0];
  const players = [...pickPlayers(random, 60, [66, 76], leagues), ...pickPlayers(random, 4, [77, 80], leagues)];
  const items = players.map((definition) => mint.make(definition, { isUntradeable: true }));
  const squad = pickSquad(items, 'f433a');
  // Up to 64 players are made for pickSquad to choose from, but only the 18 chosen join the club.
  // They are added before the squad that refers to their ids.
  for (const item of items) if (squad.some(({ id }) => id === item.id)) club.add(item, ItemPile.CLUB);
  club.squads.create('Starters', 'f433a', squad);
}

export function fillClub(club: Club, isNew: boolean, sources: Sources, now: number): void {
  if (isNew) fillNewClub(club, sources);
  else fillWholeClub(club, sources, now);
}
