import { clubs } from '../football/clubs.ts';
import { allPlayers } from '../football/players.ts';
import { Random } from '../Random.ts';
import { drawBust, type Bust } from './bust.ts';
import { drawCrest } from './crests.ts';
import { drawPersonById } from './portraits.ts';
import { leaf, path, svg } from './svg.ts';

interface Scheme {
  readonly ground: string;
  readonly tone: string;
}

const schemes: readonly Scheme[] = [
  { ground: '#FFA9BC', tone: '#F2849E' },
  { ground: '#EABD52', tone: '#DAA63A' },
  { ground: '#2E8A6D', tone: '#1C6650' },
  { ground: '#BFD8EA', tone: '#9FC3DC' },
  { ground: '#F1E8D3', tone: '#D9C9A4' },
  { ground: '#C98A5E', tone: '#B87749' },
];

/** The same number for the same text. */
function seedOf(text: string): number {
  return [...text].reduce((sum, character) => (Math.imul(sum, 31) + character.charCodeAt(0)) | 0, 7);
}

/** The picture of a challenge or a set: a badge on a disc, always the same for the same id. */
export function challengePicture(id: string): string {
  const random = new Random(seedOf(id));
  const { ground, tone } = random.pick(schemes);
  const { colours } = random.pick(clubs);
  const card =
    path('M4 4H84A32 32 0 0 1 116 36V116H4Z', ground) +
    `<circle cx="60" cy="62" r="42" fill="${tone}"/><g transform="translate(28 30) scale(1.34)">${drawCrest(colours, false)}</g>`;
  return svg('0 0 120 120', card, 480);
}

/** A wide picture: someone on the colours of an event. */
export function banner(id: string, width: number, height: number): string {
  const random = new Random(seedOf(id));
  const { ground, tone } = random.pick(schemes);
  const player = random.pick(allPlayers());
  const size = height * 1.06;
  const x = width - size * 1.05;
  const content =
    path(`M0 0h${width}v${height}H0z`, ground) +
    leaf(0, height, height, -height, tone, ground) +
    `<circle cx="${x + size / 2}" cy="${height * 0.5}" r="${height * 0.46}" fill="${tone}"/>` +
    `<svg x="${x}" y="${height - size * 0.96}" width="${size}" height="${size}" viewBox="0 0 120 124">${drawPersonById(player.id)}</svg>`;
  return svg(`0 0 ${width} ${height}`, content, width * 2);
}

const stripes = { main: '#F5F2E9', second: '#C8352B', pattern: 'stripes' };
const white = { main: '#F5F2E9', second: '#F5F2E9', pattern: 'plain', collar: '#14213D' };
const sash = { main: '#1D4E9E', second: '#F2C14E', pattern: 'sash' };

/** Those who bring the news, each with the colours of a card. */
const heralds: readonly (Scheme & { readonly bust: Bust })[] = [
  { ground: '#FFA9BC', tone: '#F2849E', bust: { skin: 0, hair: 'long', hairColour: 'blond', shirt: white } },
  {
    ground: '#EABD52',
    tone: '#DAA63A',
    bust: { skin: 4, hair: 'tight', hairColour: 'black', beard: 'full', shirt: stripes },
  },
  { ground: '#BFD8EA', tone: '#9FC3DC', bust: { skin: 2, hair: 'curls', hairColour: 'chestnut', shirt: sash } },
];

/** The picture of a message, with room for its words on the left. */
export function messagePicture(id: number): string {
  const { ground, tone, bust } = heralds[id % heralds.length]!;
  const content =
    path('M0 0h358v192H0z', ground) +
    `<circle cx="280" cy="92" r="74" fill="${tone}"/>` +
    `<svg x="168" y="-9" width="224" height="231" viewBox="0 0 120 124">${drawBust(bust)}</svg>`;
  return svg('0 0 358 192', content, 716);
}
