/*
 * Tests the pitch view in a real layout, since overlaps and visibility can only be measured on
 * elements that are rendered. Each test gets a fresh pitch of fixed size in the document, and it
 * is deallocated afterwards. The tests cover the places of the formations, the moment a formation
 * change is reported, the two kinds of tap, and what shows below a card.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../test/Finger.ts';
import { layPitch, player, squadOf } from '../../../test/layPitch.ts';
import { showApp } from '../../../test/showApp.ts';
import { UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import { PlayerPosition } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { repositories } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import '../../ui/style/style.ts';
import { QVSquadPitchView, type SlotSelection } from './QVSquadPitchView.ts';

let pitch: QVSquadPitchView;

beforeEach(() => {
  showApp();
  layPitch();
  pitch = new QVSquadPitchView();
  pitch.init();
  pitch.getRootElement().style.cssText = '--card-width: 66px; width: 390px; height: 560px';
  document.body.append(pitch.getRootElement());
});

afterEach(() => pitch.dealloc());

test('in no formation does a card cover another, or what stands below it', () => {
  const formations = repositories.Squad.getFormations();
  const cramped = formations.filter((formation) => {
    pitch.setFormation(formation.name);
    // Slots are set after the formation: `setSlots` ends any glide and builds new views, so the
    // areas measured are final places and not points on the way.
    pitch.setSlots(squadOf([], { formation }).getFieldPlayers());
    const areas = pitch.getSlotViews().map((slot) => slot.getBoundingClientRect());
    // Two cards collide only when they are too close on both axes. With areas 66 wide, lefts of
    // 100 and 150 are too close, but that counts only if the tops are also nearer than the lower
    // of the two heights.
    return areas.some((a, index) =>
      areas
        .slice(index + 1)
        .some((b) => Math.abs(a.left - b.left) < a.width && Math.abs(a.top - b.top) < Math.min(a.height, b.height)),
    );
  });
  // Without this, an empty list of formations would pass the test.
  expect(formations.length).toBeGreaterThan(20);
  expect(cramped.map(({ name }) => name)).toEqual([]);
});

test('tells once when everyone has taken the places of a new formation', () => {
  vi.useFakeTimers();
  const done = vi.fn<() => void>();
  pitch.setFormation('f433a', done);
  // Same name while the timer still runs: this callback is dropped, so only the first one is
  // called, at 400 ms. The call further down comes after the timer has ended and is answered at
  // once.
  pitch.setFormation('f433a', done);
  vi.advanceTimersByTime(399);
  expect(done).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(done).toHaveBeenCalledOnce();
  pitch.setFormation('f433a', done);
  expect(done).toHaveBeenCalledTimes(2);
});

test('tells a tap on a slot from one on the grass', () => {
  const told: unknown[] = [];
  pitch.addTarget(told, () => told.push('grass'), EventType.TAP);
  pitch.addTarget(told, (_, __, { slotIndex }: SlotSelection) => told.push(slotIndex), UISquadPitchEvent.SLOT_SELECT);
  pitch.setSlots(squadOf([]).getFieldPlayers());
  // The tap lands on the card inside the slot, yet must be told as slot 4 and not as grass too.
  tap(pitch.getSlotViews()[4]!.getItemView()!.getRootElement());
  tap(pitch.getRootElement().firstElementChild!);
  expect(told).toEqual([4, 'grass']);
});

test.each<[string, QVItemEntity, boolean, number]>([
  ['an empty place', new QVItemEntity(), true, 0],
  ['someone who can play there', player(), false, 2],
  ['someone who cannot', player({ possiblePositions: [PlayerPosition.ST] }), true, 0],
])('below %s, the position stands only where the card does not say it', (_, item, showsPosition, points) => {
  const [slot] = squadOf([item]).getFieldPlayers();
  // Every case gets the same chemistry, so a count of 0 comes from the view and not from the
  // slot's data.
  slot!.chemistry = 2;
  pitch.setSlots([slot!]);
  // The elements can be in the document without being shown, hence the check of visibility.
  const countShown = (selector: string): number =>
    Array.from(pitch.getRootElement().querySelectorAll(selector)).filter((element) => element.checkVisibility()).length;
  expect(countShown('.pedestal-position')).toBe(showsPosition ? 1 : 0);
  expect(countShown('.qv-squad-chemistry-point-view.state-obtained')).toBe(points);
});
