import { KitType } from '../../../src/backend/wire/items.ts';
import type { ItemColor } from '../../../src/backend/wire/search.ts';
import { ItemCardAssetId, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { ItemSubType } from '../../../src/items/enums/ItemSubType.ts';
import { allCards, type Card } from './cards.ts';
import { balls, vanityDesigns } from './clubItems.ts';
import { clubs, searchColours, type Club } from './clubs.ts';
import { managers, type Manager } from './managers.ts';
import { nationByCode } from './nations.ts';
import { packRole } from './positions.ts';
import { usualPrice } from './prices.ts';
import { styles, type Style } from './styles.ts';
import { rolesOfPreset } from './tactics.ts';

/** What all copies of an item have in common. */
export interface Definition {
  readonly id: number;
  readonly type: ItemType;
  readonly subtype: number;
  readonly cardAssetId: number;
  readonly rating: number;
  readonly rarity: number;
  readonly teamId: number;
  readonly leagueId: number;
  readonly nationId: number;
  /** A player's positions, the preferred one first. */
  readonly positions: readonly string[];
  /** The colours by which searches find it, the main one first. */
  readonly colours?: readonly ItemColor[];
  /** What people usually pay for it. */
  readonly price: number;
  /** The fields of its data that no other kind has. */
  readonly fields: Readonly<Record<string, unknown>>;
}

const nothing = {
  subtype: 0,
  cardAssetId: ItemCardAssetId.NONE,
  rating: 0,
  rarity: 0,
  teamId: 0,
  leagueId: 0,
  nationId: 0,
  positions: [],
};

const SPECIAL = 2;

function fromCard({ definitionId, player, rating, face, rarity, guid, iconTraits }: Card): Definition {
  const { position, otherPositions, teamId, leagueId, nation, baseTraits, plusRoles, plusPlusRoles } = player;
  const positions = [position, ...otherPositions];
  return {
    id: definitionId,
    type: ItemType.PLAYER,
    subtype: 2,
    cardAssetId: ItemCardAssetId.NONE,
    rating,
    rarity,
    teamId,
    leagueId,
    nationId: nation.id,
    positions,
    price: usualPrice(rating, rarity > SPECIAL),
    fields: {
      preferredPosition: position,
      possiblePositions: positions,
      attributeArray: face,
      skillmoves: player.skillMoves - 1,
      weakfootabilitytypecode: player.weakFoot,
      preferredfoot: player.isLeftFooted ? 2 : 1,
      baseTraits,
      iconTraits,
      plusRoles,
      plusPlusRoles,
      gender: player.isWoman ? 1 : 0,
      ...(guid && { guidAssetId: guid }),
    },
  };
}

function fromManager({ id, first, last, isWoman, nation, leagueId, rating, rarity, preset }: Manager): Definition {
  const formation = preset.formations[0]!;
  return {
    ...nothing,
    id,
    type: ItemType.MANAGER,
    subtype: 4,
    rating,
    rarity,
    leagueId,
    nationId: nation.id,
    price: usualPrice(rating, false),
    fields: {
      firstName: first,
      lastName: last,
      gender: isWoman ? 1 : 0,
      negotiation: 0,
      formation,
      presets: [
        {
          formation,
          name: preset.name,
          styles: [
            { index: 0, value: preset.buildUp },
            { index: 5, value: preset.lineHeight },
          ],
          instructions: rolesOfPreset(preset, formation).map((role, index) => ({ index, value: packRole(role) })),
        },
      ],
    },
  };
}

/** The category numbers with which the back end names the shirts. */
const kitCategories: readonly (readonly [type: number, category: number])[] = [
  [KitType.HOME, 2],
  [KitType.AWAY, 3],
  [KitType.THIRD, 5],
];

function fromClub(club: Club): Definition[] {
  const common = {
    ...nothing,
    teamId: club.id,
    leagueId: club.league.id,
    colours: [searchColours[club.colours.main]!, searchColours[club.colours.second]!],
    nationId: nationByCode(club.league.nation).id,
    rating: club.rank < 4 ? 80 : club.rank < 7 ? 70 : 60,
    price: 500,
  };
  return [
    ...kitCategories.map(([type, category]) => ({
      ...common,
      id: 5000000 + club.id * 10 + type,
      type: ItemType.KIT,
      subtype: 9,
      fields: { category, year: 0 },
    })),
    { ...common, id: 5100000 + club.id, type: ItemType.BADGE, subtype: 11, fields: { assetId: club.id } },
    {
      ...common,
      id: 5200000 + club.id,
      type: ItemType.STADIUM,
      subtype: 10,
      fields: {
        stadiumid: club.id,
        assetId: club.id,
        ballRestricted: false,
        bannerRestricted: club.rank > 6,
        tifoRestricted: club.rank > 6,
        tifoSupportType: club.rank > 6 ? 0 : 3,
      },
    },
  ];
}

function consumable(id: number, type: ItemType, subtype: number, cardAssetId: number, fields = {}): Definition {
  return { ...nothing, id, type, subtype, cardAssetId, rating: 80, price: 300, fields };
}

function fromStyle({ id, isForGoalkeepers }: Style): Definition {
  const cardAssetId = isForGoalkeepers ? ItemCardAssetId.RORODEZOV_GK : ItemCardAssetId.RORODEZOV_PLAYER;
  return consumable(5501000 + id, ItemType.TRAINING, id, cardAssetId);
}

export const HEALING_ID = 5500001;

/** Items that turn into something else have this number and their sub-type for an id. */
export const FIRST_TOKEN_ID = 5600000;

function token(subtype: number, name: string, amount: number, details = {}): Definition {
  const fields = { name, description: name, amount, undiscardable: true, ...details };
  return { ...nothing, id: FIRST_TOKEN_ID + subtype, type: ItemType.MISC, subtype, rating: 80, price: 0, fields };
}

function makeDefinitions(): Definition[] {
  const managerLeagues = [...new Set(clubs.map(({ league }) => league.id))];
  return [
    ...Array.from(allCards(), fromCard),
    ...managers().map(fromManager),
    ...clubs.flatMap(fromClub),
    ...balls.map(({ id }) => ({
      ...nothing,
      id: 5300000 + id,
      type: ItemType.BALL,
      subtype: 30,
      cardAssetId: id,
      rating: 75,
      price: 400,
      fields: { assetId: id, name: `BallName_${id}` },
    })),
    ...vanityDesigns.map(({ subtype, assetId, name, colours }, index) => ({
      ...nothing,
      colours,
      id: 5400001 + index,
      type: ItemType.VANITY,
      subtype,
      rating: 75,
      rarity: 40,
      price: 600,
      fields: { assetId, cardassetid: assetId, name, description: '', authenticity: false },
    })),
    token(ItemSubType.FREE_COINS, 'Lucky coins', 5000),
    token(ItemSubType.FREE_PACK, 'Gold pack', 301),
    token(ItemSubType.PLAYER_PICK_ITEM, 'One of four', 1),
    token(ItemSubType.DRAFT_TOKEN, 'Draft ticket', 1),
    token(ItemSubType.EVENT_TOKEN_CURRENCY, 'Event tokens', 25, { eventTokenCurrency: 'EVENT_TOKEN_1' }),
    token(ItemSubType.FREE_XP, 'Season points', 500),
    token(ItemSubType.PREMIUM_PASS_TOKEN, 'Season pass', 1),
    token(ItemSubType.ACADEMY_UNLOCK_TOKEN, 'Evolution', 1),
    consumable(HEALING_ID, ItemType.HEALTH, 218, ItemCardAssetId.HEALING, { amount: 99 }),
    ...styles.map(fromStyle),
    ...managerLeagues.map((league) =>
      consumable(5502000 + league, ItemType.TRAINING, 300, ItemCardAssetId.MANAGER_LEAGUE, { amount: league }),
    ),
  ];
}

let all: ReadonlyMap<number, Definition> | undefined;

/** Every kind of item that there is, by its id: the same in every world. */
export function definitions(): ReadonlyMap<number, Definition> {
  all ??= new Map(makeDefinitions().map((definition) => [definition.id, definition]));
  return all;
}

export function definitionById(id: number): Definition | undefined {
  return definitions().get(id);
}

export function isConsumable({ type }: Definition): boolean {
  return type === ItemType.TRAINING || type === ItemType.HEALTH;
}
