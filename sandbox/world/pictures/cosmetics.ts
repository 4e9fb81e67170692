import { coloursOf, rarities, rarityById } from '../football/rarities.ts';
import { CARD, drawFace } from './cardShells.ts';
import { clipped, leaf, mix, path, svg } from './svg.ts';

const WIDTH = 144;
const HEIGHT = 200;
const FRAMES = 10;
/** The height at which the app finds frames of 288 pixels side by side in a sheet. */
const SHEET_HEIGHT = 400;

const inks = ['#FFA9BC', '#F2C14E', '#84D9A4', '#7FB7E8'];

/** One moment of a layer; `time` runs from 0 to 1 and ends where it began. */
type Layer = (ink: string, time: number) => string;

/** A light that sweeps over the card. */
const sweep: Layer = (ink, time) => {
  const x = -120 + time * 320;
  return clipped(`card${Math.round(time * 100)}`, CARD, path(`M${x} 0h34L${x + 114} 200h-34z`, ink, 'opacity=".26"'));
};

/** Leaves that rise and fade. */
const leaves: Layer = (ink, time) =>
  Array.from({ length: 6 }, (_, index) => {
    const part = (time + index / 6) % 1;
    const fade = (Math.sin(part * Math.PI) * 0.8).toFixed(2);
    return `<g opacity="${fade}">${leaf(6 + ((index * 53) % 116), 140 - part * 120, 20, -20, ink)}</g>`;
  }).join('');

/**
 * A card's face with an edge in a light shade of its stock. It takes the place of the card's own, so its folder says in
 * which rarity and tier it is printed, as `frames-20-3` does.
 */
function frame(folder: string): string {
  const [, id = 0, tier = 0] = folder.split('-').map(Number);
  const rarity = rarityById(id) ?? rarities[0]!;
  const edge = mix(coloursOf(rarity, tier).stock, '#FFFFFF', 0.65);
  return clipped('frame', CARD, drawFace(rarity, tier) + path(CARD, 'none', `stroke="${edge}" stroke-width="9"`));
}

const corner: Layer = (ink) => clipped('corner', CARD, leaf(144, 0, -44, 44, ink) + leaf(0, 200, 30, -30, ink));

const layers: Record<string, Layer> = {
  cards_bg_emb: corner,
  itemAnimLayer_e: leaves,
  itemVFXLayer_e: sweep,
  itemStaticVFXLayer_e: corner,
  foilAnimLayer_e: (_, time) => sweep('#FFFFFF', time),
};

/** A still layer over a card, or the sheet of its frames. */
export function cosmeticLayer(name: string, folder: string, isSheet: boolean, assetId: number): string | undefined {
  if (name === 'cards_bg_ef') return svg(`0 0 ${WIDTH} ${HEIGHT}`, frame(folder), 516);
  const layer = layers[name];
  if (!layer) return undefined;
  const ink = inks[assetId % inks.length]!;
  if (!isSheet) return svg(`0 0 ${WIDTH} ${HEIGHT}`, layer(ink, 0.5), 516);
  const moments = Array.from(
    { length: FRAMES },
    (_, index) => `<svg x="${index * WIDTH}" width="${WIDTH}" height="${HEIGHT}">${layer(ink, index / FRAMES)}</svg>`,
  );
  const scale = SHEET_HEIGHT / HEIGHT;
  return svg(`0 0 ${WIDTH * FRAMES} ${HEIGHT}`, moments.join(''), WIDTH * FRAMES * scale);
}
