import { expect, vi } from 'vitest';
import { remoteConfig } from '../sandbox/world/content/remoteConfig.ts';
import type { CardSlot } from '../src/cards/CardSlot.ts';
import { QVItemView } from '../src/cards/QVItemView.ts';
import { getAppMain } from '../src/core/appMain.ts';
import { resultOf } from '../src/core/base/resultOf.ts';
import { ItemPile, ItemType } from '../src/items/enums/itemEnums.ts';
import type { ItemRecord } from '../src/items/records/ItemRecord.ts';
import type { QVItemEntity } from '../src/items/records/QVItemEntity.ts';
import { factories, services } from '../src/registries.ts';
import { connect } from './backEnds.ts';
import { createReferenceTables } from './createReferenceTables.ts';

/** What cards need of the app: rarities, positions and styles, and pictures, which the sandbox draws. Texts show as keys. */
export async function prepareCards(): Promise<void> {
  createReferenceTables();
  await connect();
  getAppMain().getConfigRepository().setDataObject(remoteConfig);
  await resultOf(services.Configuration.loadRarityData());
  await resultOf(services.Configuration.requestSquadData());
}

const player: ItemRecord = {
  id: 7,
  resourceId: 7,
  itemType: ItemType.PLAYER,
  rating: 80,
  rareflag: 0,
  preferredPosition: 'ST',
  attributeArray: [81, 82, 83, 84, 85, 86],
  owners: 2,
  pile: ItemPile.CLUB,
};

/** A player of the club, as the back end would send it with the changes. */
export function createPlayer(changes: object = {}): QVItemEntity {
  return factories.Item.createItem({ ...player, ...changes });
}

/** Puts a card with the item into the page, as its owner would. */
export function showCard<V extends QVItemView>(card: V, item: QVItemEntity, slot?: CardSlot): V {
  card.init();
  document.body.append(card.getRootElement());
  card.render(item, slot);
  return card;
}

/** Waits until a card has drawn its pictures. */
export async function untilLoaded(card: QVItemView): Promise<void> {
  await vi.waitFor(() => expect(card.hasClass(QVItemView.CLASS.LOADED)).toBe(true), { interval: 5 });
  // It draws once it has heard that it is on screen, which whoever asks only now hears no earlier.
  await new Promise((resolve) => {
    const observer = new IntersectionObserver(() => {
      observer.disconnect();
      setTimeout(resolve);
    });
    observer.observe(card.getRootElement());
  });
}

/** The colours of a card's picture at places in px of the card, as `#rrggbb`; empty where there is nothing. */
export function readColours(
  card: Pick<QVItemView, 'getRootElement'>,
  ...places: (readonly [x: number, y: number])[]
): string[] {
  const canvas = card.getRootElement().querySelector('canvas')!;
  const copy = new OffscreenCanvas(canvas.width, canvas.height).getContext('2d')!;
  copy.drawImage(canvas, 0, 0);
  const scale = canvas.width / canvas.offsetWidth;
  return places.map(([x, y]) => {
    const [red, green, blue, alpha] = copy.getImageData(x * scale, y * scale, 1, 1).data;
    return alpha ? `#${[red, green, blue].map((value) => value!.toString(16).padStart(2, '0')).join('')}` : '';
  });
}
