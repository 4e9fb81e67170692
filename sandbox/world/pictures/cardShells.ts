import { coloursOf, rarityById, type CardColours, type Print } from '../football/rarities.ts';
import { clipped, mix, path, svg } from './svg.ts';

/** Cards are 144 by 200, with the app's corner arc at the top right. */
export const CARD = 'M7 0H84A60 60 0 0 1 144 60V193A7 7 0 0 1 137 200H7A7 7 0 0 1 0 193V7A7 7 0 0 1 7 0Z';
/** Where the portrait ends and the card's texts begin. */
const BAND = 127;
const CENTRE_X = 84;
const CENTRE_Y = 76;
const DISC = 50;

function circle(radius: number, attributes: string): string {
  return `<circle cx="${CENTRE_X}" cy="${CENTRE_Y}" r="${radius}" ${attributes}/>`;
}

const prints: Record<Print, (colours: CardColours) => string> = {
  disc: () => '',
  rings: ({ tone }) =>
    Array.from({ length: 9 }, (_, ring) =>
      circle(DISC + 8 + ring * 8, `fill="none" stroke="${tone}" stroke-width="1.4"`),
    ).join(''),
  dots: ({ tone }) => {
    const dots = Array.from({ length: 21 * 18 }, (_, index) => {
      const [column, row] = [index % 21, Math.floor(index / 21)];
      return `M${column * 7 + (row % 2) * 3.5} ${row * 7}h.01`;
    });
    return path(dots.join(''), 'none', `stroke="${tone}" stroke-width="2.8" stroke-linecap="round"`);
  },
  lines: ({ tone }) => path(Array.from({ length: 32 }, (_, row) => `M0 ${row * 4}h144v1.3H0z`).join(''), tone),
  rays: ({ tone }) => {
    const ray = (index: number) => {
      const point = (part: number) => {
        const angle = ((index + part) * Math.PI) / 12;
        return `${(CENTRE_X + 180 * Math.cos(angle)).toFixed(1)} ${(CENTRE_Y + 180 * Math.sin(angle)).toFixed(1)}`;
      };
      return `M${CENTRE_X} ${CENTRE_Y}L${point(0)} ${point(0.5)}Z`;
    };
    return path(Array.from({ length: 24 }, (_, index) => ray(index)).join(''), tone, 'opacity=".75"');
  },
  waves: ({ tone }) =>
    path(
      Array.from({ length: 14 }, (_, row) => `M-8 ${row * 10}q10-8 20 0t20 0 20 0 20 0 20 0 20 0 20 0 20 0`).join(''),
      'none',
      `stroke="${tone}" stroke-width="1.8"`,
    ),
};

/** The face of a card without its player: stock, print and the ink field for its texts. */
export function drawShell(colours: CardColours, print: Print): string {
  const { stock, tone, ink } = colours;
  return clipped(
    'card',
    CARD,
    path('M0 0h144v200H0z', stock) +
      prints[print](colours) +
      circle(DISC, `fill="${tone}"`) +
      path(`M0 ${BAND}h144v${200 - BAND}H0z`, ink) +
      path(`M0 ${BAND}h144v1.2H0z`, mix(ink, stock, 0.45)),
  );
}

/** Cards of things and not of people: the disc in the middle of the window. */
function drawItemShell({ stock, tone, ink }: CardColours): string {
  const content =
    path('M0 0h144v200H0z', stock) +
    `<circle cx="72" cy="66" r="52" fill="${tone}"/>` +
    path(`M0 ${BAND}h144v${200 - BAND}H0z`, ink);
  return clipped('card', CARD, content);
}

const plainItem: CardColours = { stock: '#E9E4D6', tone: '#D3CDBB', ink: '#20302A', light: '#FBF7EA' };

/** The shell of a rarity; the level digit is 1 for people and special club items, and 0 for the rest. */
export function cardShell(level: number, rarityId: number, tier: number): string {
  const rarity = rarityById(rarityId);
  const colours = rarity ? coloursOf(rarity, tier) : plainItem;
  const isThing = level === 0 || !rarity;
  return svg(
    '0 0 144 200',
    isThing ? drawItemShell(tier === 0 ? plainItem : colours) : drawShell(colours, rarity.print),
    516,
  );
}
