/*
 * Draws reward packets, either alone or lying on a wide tile. A tier is turned into a design,
 * which pairs a set of colours with the index of a print, and drawPacket builds the paper from
 * them. It returns markup without an outer picture, so both exported functions can place the same
 * packet in their own frame.
 */
import { clipped, leaf, MARK, path, svg } from './svg.ts';

interface PackColours {
  readonly stock: string;
  readonly tone: string;
  readonly ink: string;
  readonly light: string;
}

const bronze: PackColours = { stock: '#C98A5E', tone: '#B87749', ink: '#4A2715', light: '#E8B48D' };
const silver: PackColours = { stock: '#CBD2CF', tone: '#AAB5B0', ink: '#24332E', light: '#F5F2E9' };
const gold: PackColours = { stock: '#EABD52', tone: '#D39B2D', ink: '#3A2806', light: '#FFA9BC' };
const rosa: PackColours = { stock: '#FFA9BC', tone: '#F2849E', ink: '#33081A', light: '#FFE1E7' };
const felt: PackColours = { stock: '#2E8A6D', tone: '#1C6650', ink: '#0B2B21', light: '#DDF5E4' };

/** What is printed on a packet, 200 by 264: one big leaf, the K, or two or four leaves. */
const prints: readonly ((colours: PackColours) => string)[] = [
  ({ ink, tone }) => leaf(4, 242, 192, -192, ink, tone),
  ({ ink, tone }) =>
    path('M34 46h28v192H34z', ink) + leaf(68, 142, 96, -96, ink, tone) + leaf(68, 142, 96, 96, tone, ink),
  ({ ink, tone, light }) =>
    leaf(100, 146, 88, -88, ink, tone) +
    leaf(100, 146, 88, 88, light, ink) +
    leaf(100, 146, -88, 88, ink, tone) +
    leaf(100, 146, -88, -88, light, ink),
  ({ ink, tone, light }) =>
    leaf(100, 236, 84, -84, ink, tone) + leaf(100, 236, -84, -84, tone, ink) + leaf(58, 152, 84, -84, light, ink),
];

const legend: PackColours = { stock: '#F1E8D3', tone: '#D9C9A4', ink: '#2A251C', light: '#E3C277' };

/**
 * The number is an index into prints, so the order of that list matters.
 */
type Design = readonly [colours: PackColours, print: number];

/** By the tier that the store and the rewards name. */
const designs: Record<number, Design> = {
  0: [felt, 1],
  1: [bronze, 0],
  2: [silver, 1],
  3: [gold, 2],
  4: [rosa, 3],
  6: [felt, 2],
  8: [legend, 2],
  11: [gold, 3],
  90: [rosa, 0],
};
const otherDesigns: readonly Design[] = [
  [rosa, 2],
  [gold, 0],
  [felt, 3],
  [silver, 2],
];

function designOf(tier: number): Design {
  // Tiers without an entry go round the other designs: 5 gives 5 % 4 = 1, gold with print 0, and 7
  // gives the last one. The tier has to be a whole number and not negative.
  return designs[tier] ?? otherDesigns[tier % otherDesigns.length]!;
}

function drawPacket(tier: number): string {
  const [colours, print] = designOf(tier);
  const { stock, tone, ink } = colours;
  // 32 short strokes, 6 apart, from x 7 to 193.
  const crimp = (y: number) => Array.from({ length: 32 }, (_, index) => `M${7 + index * 6} ${y}v14`).join('');
  // The bands cover the print's ends, the crimps lie on the bands, and light and shade come last.
  const paper =
    path('M4 2h192v260H4z', stock) +
    prints[print]!(colours) +
    path('M4 2h192v20H4zM4 242h192v20H4z', tone) +
    path(crimp(5) + crimp(245), 'none', `stroke="${ink}" stroke-opacity=".3" stroke-width="2"`) +
    path('M4 22h10v220H4z', '#fff', 'opacity=".18"') +
    path('M182 22h14v220h-14z', '#000', 'opacity=".1"');
  // Print 1 already shows the large K, so it goes without the small mark.
  const mark = print === 1 ? '' : path(MARK, ink, 'transform="translate(22 31) scale(1.25)"');
  return clipped('packet', 'M4 2H196V262H4Z', paper) + mark;
}

/** A sealed packet. */
export function packet(tier: number): string {
  return svg('0 0 200 264', drawPacket(tier), 600);
}

/** A packet lying on its colours, for a wide tile. */
export function widePack(tier: number): string {
  const [{ stock, tone }] = designOf(tier);
  const ground = path('M0 0h480v240H0z', stock) + leaf(0, 240, 240, -240, tone) + leaf(480, 0, -240, 240, tone);
  // 150 by 198 is three quarters of the packet's own size on both sides, so nothing is stretched.
  const one = `<svg x="310" y="18" width="150" height="198" viewBox="0 0 200 264">${drawPacket(tier)}</svg>`;
  // The turn is about 385, 120, close to the packet's middle at 385, 117, so it tilts almost in
  // place.
  return svg('0 0 480 240', `${ground}<g transform="rotate(8 385 120)">${one}</g>`, 960);
}
