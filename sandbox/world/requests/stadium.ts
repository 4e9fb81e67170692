/*
 * Answers two requests about a club's stadium: one lists the slots tier by tier with the item in
 * each, the other puts items into slots or takes them out. Both work from the fixed list in
 * stadiumSlots. What a slot holds is kept in one of two places, either as the state of the item
 * itself or in the club's map from slot id to item id, and reading and writing must agree on which
 * of them a slot uses.
 */
import { MyStadiumSlotCategory } from '../../../src/backend/wire/stadium.ts';
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { APP_YEAR } from '../../../src/core/constants/appConstants.ts';
import { ItemState } from '../../../src/items/enums/itemEnums.ts';
import { REACHED_TIER, stadiumSlots, type StadiumSlot } from '../football/stadiumSlots.ts';
import { Refusal } from '../Refusal.ts';
import type { Persona } from '../state/accounts.ts';
import type { Club } from '../state/Club.ts';
import { toItemData, type Item } from '../state/Item.ts';
import type { World } from '../World.ts';

const tiers = [...new Set(stadiumSlots.map(({ tier }) => tier))];

/**
 * A slot with a state holds the first item of the club that carries this state. The other slots
 * look up their item's id in club.stadium.
 */
function itemIn(club: Club, { id, state }: StadiumSlot): Item | undefined {
  const items = [...club.items.values()];
  return state ? items.find((item) => item.state === state) : club.items.get(club.stadium.get(id) ?? 0);
}

function describe(club: Club, slot: StadiumSlot): object {
  const item = itemIn(club, slot);
  // The client's number joins tier and slot, so slot 7 of tier 2 becomes 207.
  return {
    slotId: slot.id,
    clientSlotId: slot.tier * 100 + slot.id,
    slotName: `extended.stadium.slot${slot.id}`,
    sortOrder: slot.id,
    stadiumArea: slot.area,
    vanityTypes: slot.subtypes,
    home: slot.state === ItemState.ACTIVE_HOME_KIT,
    emptiable: slot.area === MyStadiumSlotCategory.COSMETICS,
    activeSlot: true,
    locked: slot.tier > REACHED_TIER,
    itemData: item ? { ...toItemData(item), cardSubTypeId: item.definition.subtype } : null,
  };
}

/** Puts one of the club's own items into a slot, or empties it. */
function fill(club: Club, persona: Persona, slot: StadiumSlot, itemId: number | null): void {
  const item = itemId === null ? undefined : club.items.get(Number(itemId));
  // An id that the club does not own leaves item undefined while itemId is not null, so it is
  // refused just like an item of the wrong subtype. Only null empties a slot.
  const fits = item ? slot.subtypes.includes(item.definition.subtype) : itemId === null;
  if (!fits || slot.tier > REACHED_TIER) throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'That does not go there');
  if (!slot.state) {
    if (item) club.stadium.set(slot.id, item.id);
    else club.stadium.delete(slot.id);
    return;
  }
  // The former holder has to be found before the new item takes the state, or the search could
  // return the new item instead.
  const former = itemIn(club, slot);
  if (former) former.state = ItemState.FREE;
  if (item) item.state = slot.state;
  const record = persona.clubs.find(({ year }) => year === APP_YEAR);
  if (item && record && slot.state === ItemState.ACTIVE_BADGE) record.badgeId = item.definition.teamId;
}

/** The club's colours and its stadium. */
export function stadium(world: World): void {
  world.game('GET', '/stadium', ({ club }) => ({
    stadiumId: 1,
    name: 'The Meadow',
    lastUsedTierLevel: REACHED_TIER,
    tiers: tiers.map((tier) => ({
      tier,
      stadiumDefinitionId: tier,
      slots: stadiumSlots.filter((slot) => slot.tier === tier).map((slot) => describe(club, slot)),
    })),
  }));

  world.game('POST', '/stadium', ({ club, persona, body }) => {
    const changes = body as { tiers: { tier: number; slots: { slotId: number; itemId: number | null }[] }[] };
    for (const { slotId, itemId } of changes.tiers.flatMap(({ slots }) => slots)) {
      // The slot is found by its id alone; the tier number sent with it is not read.
      const slot = stadiumSlots.find(({ id }) => id === slotId);
      if (!slot) throw new Refusal(404, 'There is no such slot');
      fill(club, persona, slot, itemId);
    }
    return {};
  });
}
