/*
 * Redeems items for what they are worth: currency, packs, tokens, season points, or a choice among
 * strong players. `tokenOf` takes the item out of the club, `offer` parks the options in
 * `club.picks`, and `select` moves the chosen ones to the purchased pile and clears the field.
 * That field has room for one offer, so `demandNoPicks` holds back the next until the last is
 * settled.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { ItemPile, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { ItemSubType } from '../../../src/items/enums/ItemSubType.ts';
import { definitions } from '../football/definitions.ts';
import { Random } from '../Random.ts';
import { Refusal } from '../Refusal.ts';
import type { Club } from '../state/Club.ts';
import { toItemData, type Item } from '../state/Item.ts';
import type { World } from '../World.ts';

const OPTIONS = 4;

/** New players are only offered once the choice among the last ones is made. */
export function demandNoPicks({ picks }: Club): void {
  if (picks) throw new Refusal(BrixErrorCode.STATE_INVALID, 'Other players wait to be picked');
}

/** Items that turn into something else: coins, a pack, or a choice of players. */
export function playerPicks(world: World): void {
  const offer = (club: Club, token: Item): void => {
    // The seed depends on the token alone, so one token leads to the same shuffle of the same
    // players: id 1234567 gives seed 34567.
    const random = new Random(token.id % 100000);
    const good = [...definitions().values()].filter(({ type, rating }) => type === ItemType.PLAYER && rating >= 82);
    const options = random.shuffled(good).slice(0, OPTIONS);
    club.picks = {
      available: 1,
      options: options.map((definition) => world.mint.make(definition, { isUntradeable: true })),
    };
  };

  const pending = ({ picks }: Club) => ({
    availablePicks: picks?.available ?? 0,
    itemData: (picks?.options ?? []).map(toItemData),
  });

  const tokenOf = (club: Club, id: string | null | undefined): Item => {
    const token = club.items.get(Number(id));
    // An id the club does not have yields undefined here and is refused like an item of another
    // type.
    if (token?.definition.type !== ItemType.MISC) {
      throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'There is no such item');
    }
    // This has to come before the removal, or a refusal would cost the player the token.
    if (token.definition.subtype === ItemSubType.PLAYER_PICK_ITEM) demandNoPicks(club);
    club.remove(token);
    return token;
  };

  const select = (club: Club, definitionIds: readonly number[]): object[] => {
    const { options = [], available = 0 } = club.picks ?? {};
    // The order is that of the offer, not of the request: with one pick available and two offered
    // ids sent, the one offered first is taken.
    const chosen = options.filter(({ definition }) => definitionIds.includes(definition.id)).slice(0, available);
    if (chosen.length === 0) throw new Refusal(BrixErrorCode.STATE_INVALID, 'There is nothing to choose');
    // Cleared only after the check, so a wrong id leaves the offer open for another try. Options
    // that were not chosen are gone with it.
    club.picks = undefined;
    return chosen.map((item) => toItemData(club.add(item, ItemPile.PURCHASED)));
  };

  const withDuplicates = (club: Club) => ({
    ...pending(club),
    duplicateItemIdList: club.duplicates(club.picks?.options ?? []),
  });

  world.game('GET', '/playerpicks/pending', ({ club }) => withDuplicates(club));

  world.game('POST', '/playerpicks/open/v2', ({ club, query }) => {
    world.settings.demand('enableMultiplePicksForPlayerPicks');
    offer(club, tokenOf(club, query.get('itemId')));
    return withDuplicates(club);
  });

  world.game('POST', '/playerpicks/item/select/v2', ({ club, body }) =>
    select(club, (body as { itemIds: number[] }).itemIds),
  );
  // Unlike the route for several ids, this one answers with the bare item instead of a list.
  world.game(
    'POST',
    '/playerpicks/item/{definitionId}/select',
    ({ club, path }) => select(club, [Number(path.definitionId)])[0],
  );

  world.game('POST', '/item/{itemId}', ({ club, path }) => {
    // From here on the token is already out of the club; the branches below only book its worth.
    const token = tokenOf(club, path.itemId);
    const { subtype, fields } = token.definition;
    if (subtype === ItemSubType.FREE_COINS) club.balances[GameCurrency.COINS]! += Number(fields.amount);
    if (subtype === ItemSubType.FREE_PACK) club.store.addPacks(Number(fields.amount));
    if (subtype === ItemSubType.DRAFT_TOKEN) club.balances[GameCurrency.DRAFT_TOKEN]! += Number(fields.amount);
    if (subtype === ItemSubType.EVENT_TOKEN_CURRENCY) {
      club.addEventTokens(String(fields.eventTokenCurrency), Number(fields.amount));
    }
    if (subtype === ItemSubType.ACADEMY_UNLOCK_TOKEN) club.evolutions.at(world.clock.seconds()).unlock();
    const { season } = world.progressOf(club.personaId);
    if (subtype === ItemSubType.FREE_XP) season.catchUp().points += Number(fields.amount);
    if (subtype === ItemSubType.PREMIUM_PASS_TOKEN) season.redeemedPasses += 1;
    // Only a pick has players to show; everything else has been booked by now and answers with
    // empty lists.
    if (subtype !== ItemSubType.PLAYER_PICK_ITEM) return { itemData: [], duplicateItemIdList: [] };
    offer(club, token);
    return withDuplicates(club);
  });
}
