import { coloursOf, rarityById, type CardColours, type Print, type Rarity } from '../football/rarities.ts';
import { clipped, path, svg } from './svg.ts';

/** Cards are 144 by 200, with the app's corner arc at the top right. */
export const CARD = 'M7 0H84A60 60 0 0 1 144 60V193A7 7 0 0 1 137 200H7A7 7 0 0 1 0 193V7A7 7 0 0 1 7 0Z';
/** A card from top to bottom: the window with its print, the band for the name, the foot for the figures. */
const BAND = 134;
const FOOT = 158.7;

interface Disc {
  readonly x: number;
  readonly y: number;
  readonly radius: number;
}

/** Behind a person it stands aside of the figures; a thing lies in the middle. */
const behindPerson: Disc = { x: 83.5, y: 60.5, radius: 50.4 };
const behindThing: Disc = { x: 72, y: 67, radius: 51.8 };

function disc({ x, y, radius }: Disc, attributes: string): string {
  return `<circle cx="${x}" cy="${y}" r="${radius}" ${attributes}/>`;
}

function rings(step: number, tone: string): string {
  const widths = Array.from({ length: Math.ceil(110 / step) }, (_, ring) => 50 + step * (ring + 0.9));
  return widths
    .map((radius) => disc({ ...behindPerson, radius }, `fill="none" stroke="${tone}" stroke-width="1.6"`))
    .join('');
}

function pattern(width: number, height: number, content: string): string {
  const tile = `<pattern id="print" width="${width}" height="${height}" patternUnits="userSpaceOnUse">${content}</pattern>`;
  return tile + path(`M0 0h144v${BAND}H0z`, 'url(#print)');
}

/** What is printed round the disc, or over it where it is drawn in the colour of the stock. */
const prints: Record<Print, (colours: CardColours) => string> = {
  disc: () => '',
  rings: ({ tone }) => rings(10, tone),
  growth: ({ tone }) => rings(7.2, tone),
  dots: ({ tone }) => pattern(6, 6, `<circle cx="3" cy="3" r="1.7" fill="${tone}"/>`),
  lines: ({ stock }) => pattern(144, 4.3, path('M0 2.4h144v1.5H0z', stock)),
  rays: ({ tone }) => {
    const { x, y } = behindPerson;
    const ray = (index: number) => {
      const point = (part: number) => {
        const angle = ((index + part) * Math.PI) / 12;
        return `${(x + 180 * Math.cos(angle)).toFixed(1)} ${(y + 180 * Math.sin(angle)).toFixed(1)}`;
      };
      return `M${x} ${y}L${point(0)} ${point(0.5)}Z`;
    };
    return path(Array.from({ length: 24 }, (_, index) => ray(index)).join(''), tone, 'opacity=".6"');
  },
  waves: ({ tone }) => pattern(20, 10, path('M-5 5q5-5 10 0t10 0 10 0', 'none', `stroke="${tone}" stroke-width="1.8"`)),
};

/** The face of a card without what it shows. */
function drawShell(colours: CardColours, place: Disc, print: string, isPrintOnTop = false): string {
  const { stock, tone, ink, band = ink, foot = stock } = colours;
  const ground = disc(place, `fill="${tone}"`);
  return clipped(
    'card',
    CARD,
    path('M0 0h144v200H0z', stock) +
      (isPrintOnTop ? ground + print : print + ground) +
      path(`M0 ${BAND}h144v${200 - BAND}H0z`, band) +
      path(`M0 ${FOOT}h144v${200 - FOOT}H0z`, foot),
  );
}

const plainItem: CardColours = { stock: '#E9E4D6', tone: '#D3CDBB', ink: '#20302A' };

/** The face of a person's card. */
export function drawFace(rarity: Rarity, tier: number): string {
  const colours = coloursOf(rarity, tier);
  return drawShell(colours, behindPerson, prints[rarity.print](colours), rarity.print === 'lines');
}

/** The shell of a rarity; the level digit is 1 for people and special club items, and 0 for the rest. */
export function cardShell(level: number, rarityId: number, tier: number): string {
  const rarity = rarityById(rarityId);
  if (level === 0 || !rarity) {
    const colours = rarity && tier > 0 ? coloursOf(rarity, tier) : plainItem;
    return svg('0 0 144 200', drawShell(colours, behindThing, ''), 516);
  }
  return svg('0 0 144 200', drawFace(rarity, tier), 516);
}
