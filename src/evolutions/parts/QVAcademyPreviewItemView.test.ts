/*
 * Draws real preview cards and compares the colours at two spots, one inside the card and one at
 * its edge, where a frame shows. It also checks that a preview may be torn down while it is still
 * loading.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { prepareCards, readColours } from '../../../test/cards.ts';
import { ItemLayerType, QVItemCosmeticLayerVO } from '../../items/reference/QVItemCosmeticLayerVO.ts';
import { repositories } from '../../registries.ts';
import { QVLargeAcademyPreviewView } from './QVLargeAcademyPreviewView.ts';

const frame = new QVItemCosmeticLayerVO({ type: ItemLayerType.BG_FRAME, guid: 'frames', assetId: '1' });
const lost = new QVItemCosmeticLayerVO({ type: ItemLayerType.SFX, guid: 'nowhere', assetId: '1' });
const FACE = [120, 55] as const; // beside the head
const EDGE = [2, 150] as const;

beforeEach(prepareCards);

function showPreview(): QVLargeAcademyPreviewView {
  const preview = new QVLargeAcademyPreviewView();
  preview.init();
  document.body.append(preview.getRootElement());
  return preview;
}

async function draw(...details: Parameters<QVLargeAcademyPreviewView['render']>): Promise<string[]> {
  const preview = showPreview();
  await preview.render(...details);
  await vi.waitFor(() => expect(readColours(preview, EDGE)).not.toEqual([''])); // it is drawn once it is on screen
  return readColours(preview, FACE, EDGE);
}

test('draws the card that an evolution leads to, in the frame that it brings', async () => {
  const rarity = repositories.Rarity.getRarity(1);
  const plain = await draw([], undefined);
  const own = await draw([lost], rarity);
  const framed = await draw([frame], rarity);
  // Each drawing gives two colours, so none of the six may be blank, not even with the `lost`
  // layer.
  expect([...plain, ...own, ...framed]).not.toContain('');
  expect(framed[1]).not.toBe(own[1]); // the edge
});

test('stops when it is not needed any more', async () => {
  const preview = showPreview();
  const drawn = preview.render([frame], undefined);
  // By now `render` has set its layers and is waiting for the pictures. Tearing down empties its
  // table, which it notices afterwards, so the promise resolves instead of failing.
  preview.dealloc();
  await expect(drawn).resolves.toBeUndefined();
  expect(document.querySelector('.academy-preview')).toBeNull();
});
