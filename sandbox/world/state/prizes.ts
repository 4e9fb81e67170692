import { JWRewardType } from '../../../src/backend/wire/objectives.ts';
import { RewardType } from '../../../src/backend/wire/rewards.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import { packTier, type Award } from '../football/awards.ts';
import { definitionById } from '../football/definitions.ts';
import type { Club } from './Club.ts';
import { makeItem, toItemData, type Item } from './Item.ts';
import type { Mint } from './Mint.ts';

/** An award as the game-mode back end writes it, with the item that it is. */
function describe({ type, value }: Award, item: Item | undefined): object {
  return {
    assetId: type === RewardType.PACK ? packTier(value) : 0,
    halId: 0,
    count: 1,
    awardType: type === JWRewardType.SEASON_XP ? RewardType.XP : type,
    value: item ? 0 : value,
    untradeable: item !== undefined || type === RewardType.PACK,
    ...(item && { itemData: toItemData(item) }),
  };
}

/** Awards to look at. */
export function showAwards(awards: readonly Award[]): object[] {
  return awards.map((award) => {
    const definition = award.type === RewardType.ITEM ? definitionById(award.value) : undefined;
    const { loan } = award;
    return describe(award, definition && makeItem(definition.id, definition, 0, { isUntradeable: true, loan }));
  });
}

function put(club: Club, { type, value, loan }: Award, mint: Mint): Item | undefined {
  if (type === RewardType.ITEM) return club.add(mint.make(value, { isUntradeable: true, loan }), ItemPile.PURCHASED);
  if (type === RewardType.COIN) club.coins += value;
  if (type === RewardType.PACK) club.store.addPacks(value);
  if (type.startsWith('event_token_')) club.addEventTokens(type.toUpperCase(), value);
  return undefined;
}

/** Puts coins, packs, items and tokens where a club keeps them. Season points came when they were earned. */
export function giveAwards(club: Club, awards: readonly Award[], mint: Mint): object[] {
  return awards.map((award) => describe(award, put(club, award, mint)));
}
