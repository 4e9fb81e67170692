/*
 * Tries the pack's picture, its marking and its light in a real page, since the light depends on
 * layout and on frames of the display. Every test gets a new pack that is attached to the
 * document. The tests of the light count canvases, because a running light owns exactly one and a
 * stopped one has removed it.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect } from '../../../test/backEnds.ts';
import { PurchaseDealType } from '../../backend/wire/store.ts';
import { QVPackGraphicView } from './QVPackGraphicView.ts';

let pack: QVPackGraphicView;

beforeEach(async () => {
  await connect();
  pack = new QVPackGraphicView();
  pack.init();
  // The light starts only in a view that has a width.
  pack.getRootElement().style.width = '104px';
  document.body.append(pack.getRootElement());
});

const find = (part: string) => pack.getRootElement().querySelector<HTMLElement>(`.qv-pack-graphic-view--${part}`)!;
const getCanvases = () => pack.getRootElement().querySelectorAll('canvas').length;
/**
 * The timeout is set inside a frame callback, so it fires after the other callbacks of that frame,
 * the drawing of the light among them.
 */
const untilFrame = () => new Promise((resolve) => requestAnimationFrame(() => window.setTimeout(resolve)));

test('a pack without artwork of its own looks like any other', async () => {
  const image = pack.getBackgroundImageView();
  pack.setPackBackground(3);
  expect(image.src).toMatch(/packs_backgrounds_3\.png$/);
  const picture = image.getRootElement() as HTMLImageElement;
  picture.dispatchEvent(new Event('error'));
  expect(image.src).toMatch(/packs_backgrounds_0\.png$/);
  // The fallback has used up its handler by now, so a second failure must change nothing.
  picture.dispatchEvent(new Event('error'));
  expect(image.src).toMatch(/packs_backgrounds_0\.png$/);
});

test.each([
  [PurchaseDealType.REGULAR, false, ''],
  [PurchaseDealType.BESTDEAL, false, '*store.sale.bestdeal'],
  [PurchaseDealType.DEAL, true, '*store.sale.limited'],
])('a %s offer, limited: %s, is marked "%s"', (dealType, limited, text) => {
  // Starts from a limited promotion, so that each case also has to clear the text and the class of
  // an earlier offer.
  pack.setPromo(PurchaseDealType.PROMO, true);
  pack.setPromo(dealType, limited);
  const promo = find('promo');
  expect([promo.textContent, promo.offsetWidth > 0, promo.classList.contains('limited')]).toEqual([
    text,
    text !== '',
    limited,
  ]);
});

test('the light sweeps over packs on screen alone', async () => {
  const shine = pack.getPackShine();
  shine.startAnimation();
  // A second start must not add a second canvas.
  shine.startAnimation();
  expect([getCanvases(), shine.isAnimating]).toEqual([1, true]);
  // Pushes the pack below the window; the next frame of the sweep notices that and stops the
  // light.
  pack.getRootElement().style.marginTop = '2000px';
  await vi.waitFor(() => expect([getCanvases(), shine.isAnimating]).toEqual([0, false])); // by itself
  shine.updateAnimationRunState();
  expect(getCanvases()).toBe(0);
  pack.getRootElement().style.marginTop = '';
  shine.updateAnimationRunState();
  expect(getCanvases()).toBe(1);
  // A hidden pack measures 0 px wide, which counts as off screen.
  pack.hide();
  await vi.waitFor(() => expect(getCanvases()).toBe(0));
  pack.show();
  shine.updateAnimationRunState();
  pack.dealloc();
  expect(getCanvases()).toBe(0);
});

test('the light crosses the pack, once when it is not to loop', async () => {
  const shine = pack.getPackShine();
  // `startAnimation` asks for the speed once, so it has to be replaced before the start. The fixed
  // 20 px per sixtieth of a second takes the place of a random pace between 2 and 3.
  Object.assign(shine, { loop: false, shineAlpha: 1, getAnimationSpeed: () => 20 });
  shine.startAnimation();
  const canvas = pack.getRootElement().querySelector('canvas')!;
  const isLit = () => {
    const { width, height } = canvas;
    // `getImageData` throws for a width of 0, which the canvas has until the first frame gives it
    // a size.
    if (width === 0) return false;
    return canvas
      .getContext('2d')!
      .getImageData(0, 0, width, height)
      .data.some((value) => value > 0);
  };
  const seen: boolean[] = [];
  // A second sweep would be seen after 19 dark frames.
  for (let darkFrames = 0; darkFrames < 25;) {
    await untilFrame();
    const lit = isLit();
    darkFrames = lit ? 0 : darkFrames + 1;
    // Keeps changes only, so one sweep reads dark, lit, dark however many frames each part takes.
    if (lit !== seen.at(-1)) seen.push(lit);
  }
  expect(seen).toEqual([false, true, false]);
});

test('with reduced motion there is no light', () => {
  vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList);
  pack.getPackShine().startAnimation();
  expect(getCanvases()).toBe(0);
});
