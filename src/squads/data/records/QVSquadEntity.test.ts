/*
 * Checks how a squad behaves as its players, formation and tactics change, what it reports to its
 * observers, and how it takes over a fresher record without losing unsaved work. Most tests build
 * a squad from made-up players, do one thing to it and compare the slots or the reported changes.
 * Reports arrive with a delay, so the tests that look at them let the squad settle before and
 * after the work. Slots 0 to 10 are the starting eleven, further players follow up to 22, and 23
 * is the manager's.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { formation, layPitch, player, squadOf } from '../../../../test/layPitch.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { SquadType } from '../../../backend/wire/squads.ts';
import { ItemType, LimitedUseType, PlayerPosition } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import { services } from '../../../registries.ts';
import { QVSquadTacticsEntityFactory } from '../tactics/QVSquadTacticsEntityFactory.ts';
import { TACTICS_SLOTS, TacticsProfileSlot, TacticState } from '../tactics/tacticEnums.ts';
import type { QVSquadEntity, SquadChange } from './QVSquadEntity.ts';

const { REGULAR, CONCEPT } = SquadType;
const { TACTICS_SLOT_1, TACTICS_SLOT_2 } = TacticsProfileSlot;

beforeEach(layPitch);

/**
 * The ratings run from 80 to 84 and then start over, so that a squad has players of different
 * strength.
 */
function players(count: number): QVItemEntity[] {
  return Array.from({ length: count }, (_, index) => player({ rating: 80 + (index % 5) }));
}

/**
 * Gives the squad a default tactic for every tactic slot and makes the first one active.
 */
function addTactics(squad: QVSquadEntity): QVSquadEntity {
  const factory = new QVSquadTacticsEntityFactory();
  for (const slot of TACTICS_SLOTS) {
    squad.setTacticMentality(factory.createDefaultMentality(slot, squad, slot === TACTICS_SLOT_1));
  }
  squad.activeTacticSlot = TACTICS_SLOT_1;
  return squad;
}

/** Lets everyone hear of what has changed, and of what follows from it. */
async function settle(): Promise<void> {
  // A single round would miss reports that an observer only sets off while it handles an earlier
  // one.
  for (let round = 0; round < 4; round += 1) await new Promise((resolve) => setTimeout(resolve));
}

/** What the squad reports of the work. */
async function changesOf(squad: QVSquadEntity, work: () => unknown): Promise<SquadChange[]> {
  const changes: SquadChange[] = [];
  // Reports of the preparation have to be out before the observer is added, or they would be
  // counted as results of the work.
  await settle();
  // The list serves both as the place for the changes and as the key under which the observer is
  // removed again.
  squad.onDataUpdated.observe(changes, (_, change) => changes.push(change));
  work();
  await settle();
  squad.onDataUpdated.unobserve(changes);
  return changes;
}

/**
 * An empty slot shows up as 0, so the place in the list remains the index of the slot.
 */
function idsOf(squad: QVSquadEntity): (string | number)[] {
  return squad.getPlayers().map(({ item }) => item.id);
}

describe('changes', () => {
  test('shows the chemistry that it came with until something changes it', () => {
    const squad = squadOf(players(14), { chemistry: 30 });
    // Slot 15 is outside the starting eleven, so a player put there leaves the chemistry of 30
    // alone. The swap of two starters below has it worked out anew, which gives 0 for these
    // players.
    squad.addItemToSlot(15, player());
    expect(squad.getChemistry()).toBe(30);
    squad.swapPlayersByIndex(0, 1);
    expect(squad.getChemistry()).toBe(0);
  });

  test('lets two players change places', async () => {
    const items = players(13);
    const squad = squadOf(items);
    // The kit number belongs to the player and has to move with him, from slot 12 to slot 3.
    squad.getSlot(12).kitNumber = 7;
    const changes = await changesOf(squad, () => squad.swapPlayersByIndex(3, 12));
    // Both slots come in a single report, together with the chemistry and rating after the swap.
    expect(changes).toEqual([
      { slots: [squad.getSlot(3), squad.getSlot(12)], chemistry: 0, rating: squad.getRating(), type: REGULAR },
    ]);
    expect([squad.getSlot(3).item, squad.getSlot(3).kitNumber, squad.getSlot(12).item]).toEqual([
      items[12],
      7,
      items[3],
    ]);
    expect(squad.isModified()).toBe(true);

    const before = idsOf(squad);
    // The manager's slot and indices outside the squad can't take part in a swap, which then does
    // nothing.
    for (const outside of [-1, 23, 24]) squad.swapPlayersByIndex(0, outside);
    expect(idsOf(squad)).toEqual(before);
  });

  test.each([
    ['a squad of the club', false, REGULAR],
    ['a challenge', true, CONCEPT],
  ])('counts a planned player who comes from the bench: %s', (_, isZDC, type) => {
    // The planned player is the thirteenth, at index 12, and the swap brings him into the starting
    // eleven.
    const squad = squadOf([...players(12), player({ concept: true })]);
    squad.setZDC(isZDC);
    squad.swapPlayersByIndex(3, 12);
    expect(squad.getType()).toBe(type);
  });

  test.each([
    ['a squad of the club', false, false, 84],
    ['the same with exact averages', false, true, 83],
    ['a challenge, in which the bench does not count', true, false, 84],
  ])('rates %s', (_, isZDC, isExact, rating) => {
    const { SQUAD_RATING_FLOAT_CALCULATION_ENABLED } = QVServerSettingsRepository.KEY;
    services.Configuration.setFeatureEnabled(SQUAD_RATING_FLOAT_CALCULATION_ENABLED, isExact);
    // The first eleven add up to 915, which is 83.18 on average. The 84 expected of the challenge
    // is therefore more than a plain mean.
    const ratings = [88, 86, 85, 84, 84, 83, 83, 82, 81, 80, 79, 87, 85, 84, 83, 80, 78, 77, 99, 99];
    const squad = squadOf(ratings.map((one) => player({ rating: one })));
    squad.setZDC(isZDC);
    // Swapping two starters leaves the same eleven in place, so it only serves to have the rating
    // worked out from the players.
    squad.swapPlayersByIndex(0, 1);
    expect(squad.getRating()).toBe(rating);
  });

  test('takes a list, other than those whom it has already', async () => {
    const [first, second, ...others] = players(30) as [QVItemEntity, QVItemEntity, ...QVItemEntity[]];
    const squad = squadOf([first, second]);
    // Has another definition id than the second player but counts as the same person, so the squad
    // must refuse it while he is there.
    const otherCard = player({ definitionId: second.definitionId + 2 ** 24 });
    const manager = player({ type: ItemType.MANAGER });
    const [change] = await changesOf(squad, () =>
      squad.setPlayers([others[0], undefined, otherCard, manager, ...others]),
    );
    // Slot 0 takes the new player, and undefined leaves slot 1 as it was. The other card of the
    // second player, the manager and the repeated first entry are refused, which leaves slots 2 to
    // 4 empty. Slot 5 takes the next player.
    expect(idsOf(squad).slice(0, 6)).toEqual([others[0]!.id, second.id, 0, 0, 0, others[1]!.id]);
    // The list is longer than the squad. Slot 0 and the 18 slots from 5 to 22 have changed, and
    // what goes beyond them is dropped.
    expect(change!.slots).toHaveLength(19);

    // Emptied first, the slots take those who stood there too.
    squad.setPlayers([second, first], true);
    expect(idsOf(squad).slice(0, 2)).toEqual([second.id, first.id]);
  });

  test('empties all slots that belong to the user', async () => {
    const squad = squadOf(players(20), { simpleBrickIndices: [2], customBrickIndices: [4] });
    squad.addItemToSlot(23, player({ type: ItemType.MANAGER }));
    // The argument spares the manager. The bricks in slots 2 and 4 stay because they are part of
    // the challenge.
    expect(squad.removeAllItems(true)).toBe(true);
    expect([
      squad.hasManager(),
      squad.getSlot(2).isValid(),
      squad.getSlot(4).isValid(),
      squad.getSlot(5).isValid(),
    ]).toEqual([true, true, true, false]);
    squad.removeItem(23);
    // An emptied manager's slot doesn't become an ordinary empty one: its item is still of the
    // manager type.
    expect(squad.getManager().item).toMatchObject({ type: ItemType.MANAGER, roroDezov: 250 });
    // With nothing left to remove the squad says so by returning false, and reports no change.
    expect(await changesOf(squad, () => expect(squad.removeAllItems()).toBe(false))).toEqual([]);
  });

  test('follows an item that changes', async () => {
    const [item] = players(1) as [QVItemEntity];
    const squad = squadOf([item, ...players(10)]);
    const changes = await changesOf(squad, () => item.onDataUpdated.notify(item));
    expect(changes).toMatchObject([{ slots: [squad.getSlot(0)] }]);
    squad.removeItemFromSlot(0);
    // Once a player has left, the squad must no longer listen to his item.
    expect(await changesOf(squad, () => item.onDataUpdated.notify(item))).toEqual([]);
  });

  test('takes another formation, with its usual roles', async () => {
    const squad = addTactics(squadOf(players(11)));
    // Setting the formation that the squad has already is no change and isn't reported.
    expect(await changesOf(squad, () => squad.setFormation(formation()))).toEqual([]);
    // The squad reports first, with all field slots and the new chemistry, and the active tactic
    // follows with a report of its own.
    const [change, ofTactic] = await changesOf(squad, () => squad.setFormation(formation('f532')));
    expect(change).toEqual({ slots: squad.getFieldPlayers(), chemistry: 0, formation: formation('f532') });
    expect(ofTactic!.tactics).toMatchObject({ mentality: squad.getActiveTactic(), formation: formation('f532') });
    expect(squad.getSlot(10)).toMatchObject({
      generalPosition: PlayerPosition.ST,
      playerRole: TacticPlayerRole.ADVANCE_FORWARD,
    });
  });
});

describe('tactics', () => {
  test('plays as the tactic that becomes active', async () => {
    const squad = addTactics(squadOf(players(11)));
    const tactic = squad.getTacticMentalityById(TACTICS_SLOT_2)!;
    // The second tactic isn't active yet, so its formation and role must not reach the squad
    // before the state changes.
    tactic.setFormation(formation('f532'));
    tactic.setInstructionsBySlotIndex(10, new QVPlayerRoleVO(PlayerPosition.ST, TacticPlayerRole.POACHER));
    await changesOf(squad, () => {});
    expect(squad.getFormation()).toBe(formation());

    const [change] = await changesOf(squad, () => tactic.setState(TacticState.ACTIVE));
    // Activating the tactic brings formation, chemistry and tactic in one report, and the role set
    // for slot 10 now applies to the squad's own slot.
    expect(change).toMatchObject({
      formation: formation('f532'),
      chemistry: squad.getChemistry(),
      tactics: { mentality: tactic, state: TacticState.ACTIVE },
    });
    expect(squad.getActiveTactic()).toBe(tactic);
    expect(squad.getSlot(10).playerRole).toBe(TacticPlayerRole.POACHER);
  });

  test.each([
    ['the active tactic, whose players change places', TACTICS_SLOT_1, true],
    ['another one, in which they only stand elsewhere', TACTICS_SLOT_2, false],
  ])('shows a swap in %s', async (_, slot, swapsPlayers) => {
    const items = players(11);
    const squad = addTactics(squadOf(items));
    const tactic = squad.getTacticMentalityById(slot)!;
    await changesOf(squad, () => tactic.swapPositionsByIndex(1, 9));
    const places = squad.getTacticSlotsByMentalityId(slot);
    // Seen through the tactic, the two players have changed places in both cases.
    expect([places[1]!.item, places[9]!.item]).toEqual([items[9], items[1]]);
    // Only a swap in the active tactic moves the items in the squad's own slots.
    expect(squad.getSlot(1).item === items[9]).toBe(swapsPlayers);
  });

  test('has the players stand as the tactic says that becomes active, and back again', async () => {
    const items = players(11);
    const squad = addTactics(squadOf(items));
    const [first, second] = [TACTICS_SLOT_1, TACTICS_SLOT_2].map((slot) => squad.getTacticMentalityById(slot)!);
    for (const tactic of [first!, second!]) tactic.setCustomized(true);
    // The two swaps overlap in slot 9, so three players move in a circle: slot 1 has player 9,
    // slot 9 has player 5, and slot 5 has player 1. Unlike a single swap, this isn't undone by
    // doing it again, so a mix-up of the directions would show.
    second!.swapPositionsByIndex(1, 9);
    second!.swapPositionsByIndex(9, 5);
    const planned = squad.getTacticSlotsByMentalityId(TACTICS_SLOT_2).map(({ item }) => item);
    const getItems = () => squad.getFieldPlayers().map(({ item }) => item);
    await changesOf(squad, () => second!.setState(TacticState.ACTIVE));
    // The squad now stands as planned, while the first tactic still shows the order that it had
    // when it was active.
    expect([getItems(), squad.getTacticSlotsByMentalityId(TACTICS_SLOT_1).map(({ item }) => item)]).toEqual([
      planned,
      items,
    ]);
    await changesOf(squad, () => first!.setState(TacticState.ACTIVE));
    // Going back must restore both orders exactly, so changing between tactics may not add up any
    // shifts.
    expect([getItems(), squad.getTacticSlotsByMentalityId(TACTICS_SLOT_2).map(({ item }) => item)]).toEqual([
      items,
      planned,
    ]);
  });

  test('keeps out the tactics of other squads', () => {
    const squad = addTactics(squadOf([]));
    const own = squad.getActiveTactic();
    // The tactic is made for a squad with id 2, so it must not replace the one in the same slot
    // here.
    squad.setTacticMentality(
      new QVSquadTacticsEntityFactory().createDefaultMentality(TACTICS_SLOT_1, squadOf([], { id: 2 })),
    );
    expect(squad.getActiveTactic()).toBe(own);
  });
});

describe('a fresher record', () => {
  test('replaces everything but what is still to be saved', async () => {
    const squad = addTactics(squadOf(players(11), { name: 'Old' }));
    squad.swapPlayersByIndex(0, 1);
    // The swap hasn't been saved yet, so neither the name nor the rating of 1 may come through
    // from the record.
    squad.update(addTactics(squadOf(players(11), { name: 'Listed', rating: 1, chemistry: 1 })));
    expect([squad.getName(), squad.getRating() > 1]).toEqual(['Old', true]);
    // With nothing left to save, the next record may replace everything.
    squad.forgetChanges();
    const fresher = addTactics(squadOf(players(11), { name: 'New', formation: formation('f532') }));
    // Slots and tactic are read before the update, so that the comparison doesn't depend on what
    // the record holds afterwards.
    const slots = fresher.getPlayers();
    const tactic = fresher.getActiveTactic();
    const [change] = await changesOf(squad, () => squad.update(fresher));
    expect(change).toMatchObject({ name: 'New', formation: formation('f532'), slots: [...slots, squad.getManager()] });
    expect([squad.isModified(), squad.getActiveTactic()]).toEqual([false, tactic]);

    // It is the squad now that hears of the slots.
    expect(await changesOf(fresher, () => slots[0]!.item.onDataUpdated.notify(slots[0]!.item))).toEqual([]);
    // The item's report went to the squad that took over the slots, where it counts as a change to
    // save.
    expect(squad.isModified()).toBe(true);
  });

  test('without players leaves those that are there', async () => {
    const items = players(11);
    const squad = squadOf(items);
    // A record like those in a list has a name and a rating but no players. Taking its empty slots
    // for the truth would clear the squad.
    squad.update(squadOf([], { name: 'Listed', rating: 70, players: [], manager: undefined }));
    expect([squad.getName(), squad.getRating(), squad.getSlot(0).item]).toEqual(['Listed', 70, items[0]]);
  });

  test('does not replace tactics that are still to be saved', () => {
    const squad = addTactics(squadOf(players(1)));
    // The new name makes this tactic one with unsaved work, which has to outlast the update.
    squad.getActiveTactic()!.setCustomName('Storm');
    squad.update(addTactics(squadOf(players(1))));
    expect(squad.getActiveTactic()!.name).toBe('Storm');
  });
});

describe('questions', () => {
  test('finds slots by index and by item', () => {
    const items = players(3);
    const squad = squadOf(items);
    const manager = player({ type: ItemType.MANAGER });
    squad.addItemToSlot(23, manager);
    // An item is looked up by itself, so even the placeholder of empty slot 5 is found there. A
    // player who isn't in the squad leads to the slot with index -1.
    expect([items[2]!, manager, player(), squad.getSlot(5).item].map((item) => squad.getSlot(item).index)).toEqual([
      2, 23, -1, 5,
    ]);
    expect([22, 23, 24, -1].map((index) => squad.getSlot(index).index)).toEqual([22, 23, -1, -1]);
    const nowhere = squad.getSlot(24);
    // The slot that stands for none accepts these assignments without an error and ignores them,
    // so callers needn't check the index first.
    nowhere.item = player();
    nowhere.chemistry = 3;
    expect([nowhere.isValid(), nowhere.chemistry]).toEqual([false, 0]);
  });

  test('knows a player by whatever card', () => {
    const [owned, planned] = [player(), player({ concept: true })];
    const squad = squadOf([owned, planned]);
    const special = player({ definitionId: owned.definitionId + 2 ** 24 });
    const loan = player({ definitionId: owned.definitionId, loansInfo: { type: LimitedUseType.MATCH_LOAN, value: 3 } });
    // The special card and the loan are other cards of the same player, so they count as
    // variations. The strict question is only true of the very item in the squad.
    expect(
      [special, loan, owned].map((item) => [squad.containsVariationOfCard(item), squad.containsItem(item, true)]),
    ).toEqual([
      [true, false],
      [true, false],
      [true, true],
    ]);
    // The answer is the index of the planned player, found through another card with his
    // definition id. An owned player isn't a planned one and gives -1.
    expect([
      squad.containsDreamItem(player({ definitionId: planned.definitionId })),
      squad.containsDreamItem(owned),
    ]).toEqual([1, -1]);
  });

  test.each([
    [0, 0],
    [59, 0.5],
    [60, 1],
    [82, 4.5],
    [83, 5],
  ])('has for a rating of %i %f stars', (rating, stars) => {
    // The values lie on both sides of a limit: 59 and 60 are half a star apart, as are 82 and 83.
    expect(squadOf([], { rating }).getStarRating()).toBe(stars);
  });

  test('knows which slots of a challenge are the user’s', () => {
    const squad = squadOf(players(11), { simpleBrickIndices: [9], customBrickIndices: [4] });
    squad.setZDC(true);
    // The indices come in ascending order, whatever the kind of brick. Two bricks leave 9 of the
    // 11 places to the user, and these are filled.
    expect([squad.getAllBrickIndices(), squad.getNumOfRequiredPlayers(), squad.isSquadFull()]).toEqual([
      [4, 9],
      9,
      true,
    ]);
    // Without the two bricks, 9 of the 11 starting slots remain, or 21 of all 23 player slots.
    expect(
      [squad.getNonBrickSlots(), squad.getNonBrickSlots(true), squad.getZDCSlots(), squad.getSlots()].map(
        ({ length }) => length,
      ),
    ).toEqual([9, 21, 22, 21]);
    // A single planned player is enough to keep the squad from being handed in.
    squad.addItemToSlot(0, player({ concept: true }));
    expect(squad.isZDCSquadEligible()).toBe(false);
  });
});
