import { vi } from 'vitest';
import { QVItemViewFactory } from '../src/cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../src/items/records/QVItemEntity.ts';
import { showCard, untilLoaded } from './cards.ts';

const { set: load } = Object.getOwnPropertyDescriptor(HTMLImageElement.prototype, 'src')!;

async function toBitmap(address: string): Promise<string> {
  const drawing = new Image();
  load!.call(drawing, address);
  await drawing.decode();
  const canvas = new OffscreenCanvas(drawing.naturalWidth, drawing.naturalHeight);
  canvas.getContext('2d')!.drawImage(drawing, 0, 0);
  return URL.createObjectURL(await canvas.convertToBlob());
}

/**
 * Loads the pictures of the items' small cards as bitmaps, which is what the content host sends. The sandbox's drawings take
 * the browser far longer to load and to scale.
 */
export async function loadBitmaps(items: readonly QVItemEntity[]): Promise<void> {
  const setSource = vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (
    this: HTMLImageElement,
    address,
  ) {
    toBitmap(address).then(
      (bitmap) => load!.call(this, bitmap),
      () => load!.call(this, address),
    );
  });
  for (const item of items) {
    const card = showCard(QVItemViewFactory.createSmallItem(item), item);
    await untilLoaded(card);
    card.dealloc();
  }
  setSource.mockRestore();
}
