/*
 * Steps through an iterator of three squad places, the middle one a requirement, and compares what
 * shows after each tap: the rating, the chemistry and the two arrows.
 */
import { expect, test, vi } from 'vitest';
import { createPlayer, prepareCards } from '../../../test/cards.ts';
import { tap } from '../../../test/Finger.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import { QVCustomBrickItemEntity } from '../../items/records/QVCustomBrickItemEntity.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { QVPinnedItemViewController } from './QVPinnedItemViewController.ts';

/**
 * The starting eleven have the indexes 0 to 10, so this is the first place without chemistry.
 */
const SUBSTITUTE = 11;

function createSlot(index: number, item: QVItemEntity): QVSquadSlotEntity {
  return Object.assign(new QVSquadSlotEntity(index), { item, chemistry: 2 });
}

test('steps through a squad past what a challenge asks for, with the chemistry of the starting eleven', async () => {
  await prepareCards();
  const slots = [
    createSlot(9, createPlayer({ id: 1, rating: 71 })),
    createSlot(10, new QVCustomBrickItemEntity({ teamId: 1 })),
    createSlot(SUBSTITUTE, createPlayer({ id: 2, rating: 72 })),
  ];
  const squad = new KXIterator(slots);
  const pinned = new QVPinnedItemViewController();
  const steps: unknown[] = [];
  pinned.onItemChange.observe(steps, (_, slot) => void steps.push('index' in slot && slot.index));
  pinned.initWithIterator(squad);
  const root = pinned.getView().getRootElement();
  document.body.append(root);
  const find = (selector: string): HTMLElement | null => root.querySelector(selector);
  const look = () => [
    find('.rating')?.textContent,
    find('.qv-squad-slot-chemistry-points-view') !== null,
    ...['.btn-left', '.btn-right'].map((button) => find(button)!.checkVisibility()),
  ];

  expect(look()).toEqual(['71', true, false, true]);
  tap(find('.btn-right')!);
  // The iterator goes from position 0 to 2 because the brick is at 1. The 2 is the position in the
  // list, while the slot's own index is 11.
  expect([look(), squad.getIndex(), pinned.getItem()?.id]).toEqual([['72', false, true, false], 2, 2]);
  tap(find('.btn-left')!);
  expect(look()).toEqual(['71', true, false, true]);
  // Observers may hear of a step after the tap has returned. The first entry isn't among the
  // steps, as only stepping is told and not the first pinning.
  await vi.waitFor(() => expect(steps).toEqual([SUBSTITUTE, 9]));
  pinned.dealloc();
});
