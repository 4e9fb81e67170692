import { leaf, path, svg } from './svg.ts';

const INK = '#2B1E04';

/** The signs of consumables, by their card asset. */
const consumables: Record<string, string> = {
  // healing
  9:
    path('M24 6h0c10 8 14 14 14 22a14 14 0 0 1-28 0c0-8 4-14 14-22z', INK) +
    path('M21.5 20h5v6h6v5h-6v6h-5v-6h-6v-5h6z', '#F8E2A6'),
  // another league for a manager
  32:
    path('M12 8h24v14c0 8-6 12-12 14-6-2-12-6-12-14z', INK) +
    path('M18 20h9v-4l7 6-7 6v-4h-9z', '#F8E2A6') +
    path('M16 39h16v3H16z', INK),
  // another position
  34: path('M30 8l10 8-10 8v-5.5H8v-5h22zM18 24L8 32l10 8v-5.5h22v-5H18z', INK),
};

export function consumable(cardAssetId: string): string | undefined {
  const sign = consumables[cardAssetId];
  return sign && svg('0 0 48 48', sign, 480);
}

/** Tokens that a reward or a card grants, by the folder of their pictures. */
const tokens: Record<string, string> = {
  'draft/token':
    path('M6 12h36v8a4 4 0 0 0 0 8v8H6v-8a4 4 0 0 0 0-8z', '#FFA9BC') + leaf(16, 32, 16, -16, '#33081A', '#F2849E'),
  coin:
    '<circle cx="24" cy="24" r="20" fill="#F0BE4A"/><circle cx="24" cy="24" r="16" fill="none" stroke="#7A5410" stroke-width="1.5"/>' +
    leaf(14, 34, 20, -20, '#7A5410', '#B7862B'),
  pack:
    path('M12 4h24v40H12z', '#EABD52') +
    path('M12 4h24v4H12zM12 40h24v4H12z', '#D39B2D') +
    leaf(15, 35, 18, -18, '#3A2806', '#D39B2D'),
};

export function token(folder: string): string | undefined {
  const sign = tokens[folder];
  return sign && svg('0 0 48 48', sign, 480);
}

const eventColours = ['#FFA9BC', '#84D9A4', '#7FB7E8', '#F2C14E', '#E58A2E'];

/** Four leaves on one stem. */
function sprig(colour: string): string {
  const leaves = [46, 24].flatMap((y) => [-22, 22].map((dx) => leaf(24, y, dx, -22, colour)));
  return leaves.join('');
}

/** An event's token: rendered as a coin, or flat for use beside a number, where it is as large as the marks of money. */
export function eventToken(assetId: number, isRendered: boolean): string {
  const colour = eventColours[assetId % eventColours.length]!;
  const isWhistle = assetId % 2 === 0;
  const ink = isRendered ? '#12271F' : colour;
  const sign = isWhistle ? path('M2 17h44v10a15 15 0 1 1-29-3H2zM32 6h7v8h-7z', ink) : sprig(ink);
  if (!isRendered) return svg('0 0 48 48', sign);
  const coin = `<circle cx="24" cy="24" r="22" fill="${colour}"/><g transform="translate(24 24) scale(.55) translate(-24 -24)">${sign}</g>`;
  return svg('0 0 48 48', coin, 480);
}

/** The mark of a ranked card: a chevron for each rank. */
export function rankMark(rankId: number): string {
  const chevrons = Array.from(
    { length: Math.min(4, rankId + 1) },
    (_, index) => `M10 ${40 - index * 9}l14-8 14 8v-6l-14-8-14 8z`,
  );
  return svg('0 0 48 48', path(chevrons.join(''), '#FFA9BC'));
}

/** A kind of item in the search: four leaves, of which the value lights one. */
export function kindMark(value: string): string {
  const lit = Number(value) % 4;
  const corners = [
    [1, -1],
    [1, 1],
    [-1, 1],
    [-1, -1],
  ] as const;
  const leaves = corners.map(([x, y], index) =>
    leaf(24 + x, 24 + y, x * 17, y * 17, index === lit ? '#FFA9BC' : '#8FA398'),
  );
  return svg('0 0 48 48', leaves.join(''));
}
