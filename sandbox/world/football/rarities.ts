/** The colours of a card: its stock, the print on it, and its ink. */
export interface CardColours {
  readonly stock: string;
  readonly tone: string;
  readonly ink: string;
  /** The band with the name, unless it is in the ink. */
  readonly band?: string;
  /** The name on the band, unless it is in the colour of the stock. */
  readonly name?: string;
  /** The foot with the figures and what is printed on it, unless they are as the rest of the card. */
  readonly foot?: string;
  readonly footInk?: string;
}

export type Print = 'disc' | 'rings' | 'growth' | 'dots' | 'lines' | 'rays' | 'waves';

export interface Rarity {
  readonly id: number;
  readonly name: string;
  /** The folder of the shell's picture; none for the shared one. */
  readonly guid: string;
  readonly print: Print;
  /** One set of colours, or one each for bronze, silver and gold. */
  readonly colours: readonly CardColours[];
  readonly isTradeable: boolean;
  readonly isVanityOnly?: boolean;
  /** What lies over every card of the kind, as the app reads it: layer, folder and asset. */
  readonly cosmetics?: string;
}

const tiers: readonly CardColours[] = [
  { stock: '#C98A5E', tone: '#B87749', ink: '#2A1409' },
  { stock: '#CBD2CF', tone: '#B5BEBA', ink: '#1A2421' },
  { stock: '#EABD52', tone: '#DAA63A', ink: '#2B1E04' },
];

export const rarities: readonly Rarity[] = [
  { id: 0, name: 'Common', guid: '', print: 'disc', colours: tiers, isTradeable: true },
  { id: 1, name: 'Rare', guid: '', print: 'rings', colours: tiers, isTradeable: true },
  {
    id: 3,
    name: 'Back page',
    guid: 'back-page',
    print: 'lines',
    colours: [{ stock: '#BFD8EA', tone: '#9FC3DC', ink: '#12283A' }],
    isTradeable: true,
  },
  {
    id: 5,
    name: 'Late edition',
    guid: 'late-edition',
    print: 'dots',
    colours: [{ stock: '#FFA9BC', tone: '#F2849E', ink: '#33081A' }],
    isTradeable: true,
    cosmetics: '3:late-edition:4',
  },
  {
    id: 8,
    name: 'Floodlight',
    guid: 'floodlight',
    print: 'rays',
    colours: [{ stock: '#CDE36B', tone: '#B4CC4C', ink: '#1F2A06' }],
    isTradeable: true,
  },
  {
    id: 9,
    name: 'Season reward',
    guid: 'season-reward',
    print: 'waves',
    colours: [{ stock: '#8ED3C4', tone: '#6BBDAC', ink: '#08302A' }],
    isTradeable: false,
  },
  {
    id: 12,
    name: 'Legend',
    guid: 'legend',
    print: 'lines',
    colours: [{ stock: '#F1E8D3', tone: '#D9C9A4', ink: '#2A251C', name: '#E3C277' }],
    isTradeable: true,
  },
  {
    id: 15,
    name: 'League hero',
    guid: 'league-hero',
    print: 'rays',
    colours: [{ stock: '#F0A25E', tone: '#DF8A40', ink: '#331606' }],
    isTradeable: true,
  },
  {
    id: 20,
    name: 'Evolved',
    guid: 'evolved',
    print: 'growth',
    colours: [
      {
        stock: '#1C6650',
        tone: '#2E8A6D',
        ink: '#DDF5E4',
        band: '#0E3A2D',
        name: '#BFF0D2',
        foot: '#EABD52',
        footInk: '#2B1E04',
      },
    ],
    isTradeable: false,
  },
  {
    id: 40,
    name: 'Club shop',
    guid: 'club-shop',
    print: 'disc',
    colours: [{ stock: '#E9E4D6', tone: '#D3CDBB', ink: '#20302A' }],
    isTradeable: true,
    isVanityOnly: true,
  },
];

/** The kinds of shine that a single copy can have. */
export const FOIL_SUBTYPES = [1, 2, 3];

export function rarityById(id: number): Rarity | undefined {
  return rarities.find((rarity) => rarity.id === id);
}

/** The quality tier that a rating belongs to. */
export function tierOfRating(rating: number): number {
  if (rating < 65) return 1;
  return rating < 75 ? 2 : 3;
}

/** The colours of a rarity's card in a quality tier from 1 to 3; a tier of 0 is gold. */
export function coloursOf(rarity: Rarity, tier: number): CardColours {
  return rarity.colours[tier === 0 ? rarity.colours.length - 1 : tier - 1] ?? rarity.colours[0]!;
}
