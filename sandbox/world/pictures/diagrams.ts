import { PlayerPosition } from '../../../src/items/enums/itemEnums.ts';
import { formations } from '../football/formations.ts';
import { styles } from '../football/styles.ts';
import { leaf, path, svg } from './svg.ts';

/** How far up the pitch a line stands, in a picture of 48 by 48. */
const lines: readonly (readonly [places: string, y: number])[] = [
  ['GK SW', 42],
  ['RCB CB LCB', 34],
  ['RB LB', 32],
  ['RWB LWB', 29],
  ['RDM CDM LDM', 27],
  ['RCM CM LCM', 21],
  ['RM LM', 20],
  ['RAM CAM LAM', 15],
  ['RF CF LF', 11],
  ['RW LW', 10],
  ['RS ST LS', 7],
];

/** Search values that stand for a whole part of the pitch, with its upper and lower edge. */
const zones: Record<string, readonly [number, number]> = { 130: [26, 38], 131: [14, 26], 132: [2, 14], 133: [2, 38] };

function spot(place: number): { x: number; y: number } {
  const name = PlayerPosition[place] ?? '';
  const y = lines.find(([places]) => places.split(' ').includes(name))?.[1] ?? 24;
  const side = name.startsWith('R') ? 1 : name.startsWith('L') ? -1 : 0;
  const isWide = /^[RL](B|WB|M|W)$/.test(name);
  return { x: 24 + side * (isWide ? 16 : 8), y };
}

const pitch =
  path('M5 1H35A8 8 0 0 1 43 9V47H5Z', '#1B4836') +
  path('M5 24h38M17 1v6h14V1M17 47v-6h14v6', 'none', 'stroke="#F5F2E9" stroke-opacity=".45"') +
  '<circle cx="24" cy="24" r="5.5" fill="none" stroke="#F5F2E9" stroke-opacity=".45"/>';

function dots(places: readonly number[], radius: number): string {
  return places
    .map(spot)
    .map(({ x, y }) => `<circle cx="${x}" cy="${y}" r="${radius}" fill="#FFA9BC"/>`)
    .join('');
}

/** Where a position is on the pitch. */
export function positionDiagram(value: string): string {
  const zone = zones[value];
  if (zone)
    return svg('0 0 48 48', pitch + path(`M5 ${zone[0]}h38v${zone[1] - zone[0]}H5z`, '#FFA9BC', 'opacity=".75"'));
  return svg('0 0 48 48', pitch + (value === 'default' ? '' : dots([Number(value)], 5)));
}

/** A formation's eleven on the pitch, by its name or its id. */
export function formationDiagram(value: string): string {
  const formation = formations.find(({ id, name }) => name === value || String(id) === value);
  return svg('0 0 48 48', pitch + dots(formation?.places ?? [], 2.6));
}

/** A chemistry style as a flower: one petal for each figure of the card, as long as its bonus. */
export function styleDiagram(value: string, isForList: boolean): string {
  const style = styles.find(({ id }) => String(id) === value);
  const [strong, weak] = isForList ? ['#F5F2E9', '#8FA398'] : ['#2B1E04', '#B7862B'];
  const petals = (style?.bonuses ?? [1, 1, 1, 1, 1, 1]).map((bonus, index) => {
    const size = bonus === 0 ? 8 : 12 + bonus * 4;
    const petal = leaf(1, -1, size * 0.72, -size * 0.72, bonus === 0 ? weak : strong);
    return `<g transform="translate(24 24) rotate(${index * 60 - 45})">${petal}</g>`;
  });
  return svg('0 0 48 48', petals.join(''));
}
