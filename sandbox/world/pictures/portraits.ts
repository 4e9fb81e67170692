/*
 * Draws people as SVG busts from an id alone. The id leads to a manager, a player's card or,
 * failing both, an invented person; that person's own id seeds the random choice of features,
 * while a club, a keeper's list or a suit gives the clothes. Nothing is kept between calls, so a
 * face stays the same only as long as the seed, the tables and the order of the draws do.
 */
import { cardByDefinition } from '../football/cards.ts';
import { LEGENDS_CLUB_ID } from '../football/legends.ts';
import { managerById } from '../football/managers.ts';
import { looks, nations, type Nation } from '../football/nations.ts';
import { Random } from '../Random.ts';
import { drawBust, type Bust, type Shirt } from './bust.ts';
import type { BeardName, HairName } from './bustShapes.ts';
import { coloursOfTeam } from './clubColours.ts';
import { svg } from './svg.ts';

/**
 * Ids are reduced modulo this, which keeps the lower 24 bits: 3 * 0x1000000 + 158 becomes 158.
 */
const DATABASE_ID = 0x1000000;
/** The pictures for a portrait that is missing, by the card's tier. */
const FIRST_FALLBACK_ID = 20000001;

const keeperShirts: readonly Shirt[] = [
  { main: '#CDE04B', second: '#23391C', pattern: 'sleeves' },
  { main: '#F08A4B', second: '#3A1D10', pattern: 'yoke' },
  { main: '#8E6BC9', second: '#20143A', pattern: 'chest' },
];

/**
 * Relative weights, not percentages; a style left out of a table is not offered there.
 */
type Styles = Partial<Record<HairName, number>>;

const mensHair: Styles = { crop: 5, buzz: 4, part: 4, quiff: 4, curls: 2, band: 1, long: 1, bald: 1 };
const womensHair: Styles = { tail: 6, bun: 4, long: 3, band: 2, crop: 1, part: 1 };
const africanMensHair: Styles = { tight: 5, high: 4, buzz: 4, locs: 2, afro: 1, curls: 1, bald: 1 };
const africanWomensHair: Styles = { bun: 4, locs: 4, afro: 3, tight: 2, tail: 1 };
const beardStyles: Partial<Record<BeardName | 'none', number>> = { none: 5, stubble: 4, full: 3, goatee: 1 };

interface Person {
  readonly id: number;
  readonly nation: Nation;
  readonly isWoman: boolean;
}

/** How a person looks: from the id, so always the same. */
function makeLook(random: Random, { nation, isWoman }: Person): Omit<Bust, 'shirt'> {
  // All draws share one generator, so adding or reordering one changes existing faces. The skin
  // weights become an object keyed by index because the draw returns a key, which Number turns
  // back into a tone. Tones from 4 up use the second pair of hair tables and skip the draw for
  // hair colour.
  const { skin, hair } = looks[nation.people];
  const tone = Number(random.weighted(Object.fromEntries(skin.map((weight, index) => [index, weight]))));
  const isDark = tone > 3;
  const men = isDark ? africanMensHair : mensHair;
  const women = isDark ? africanWomensHair : womensHair;
  const beard = isWoman ? 'none' : random.weighted(beardStyles);
  return {
    skin: tone,
    hair: random.weighted(isWoman ? women : men),
    hairColour: isDark ? 'black' : random.weighted<keyof typeof hair>(hair),
    beard: beard === 'none' ? undefined : beard,
  };
}

function find(definitionId: number): { person: Person; shirt: Shirt; isLegend: boolean } {
  const id = definitionId % DATABASE_ID;
  const manager = managerById(id);
  if (manager) {
    const suit = { main: '#24364A', second: coloursOfTeam(id).main, pattern: 'suit', collar: '#F4F1E8' };
    return { person: manager, shirt: suit, isLegend: false };
  }
  // The full id is tried first, so that a special card finds its own entry before the plain one.
  const player = cardByDefinition(definitionId)?.player ?? cardByDefinition(id)?.player;
  // Without a player the id itself stands in for a team id, which still gives a fixed shirt.
  const { main, second, shirt: pattern } = coloursOfTeam(player?.teamId ?? id);
  // An unknown id makes up a person: 9 gives a woman, since 9 % 3 is 0, and 10 a man.
  return {
    person: player ?? { id, nation: nations[id % nations.length]!, isWoman: id % 3 === 0 },
    shirt: player?.position === 'GK' ? keeperShirts[id % keeperShirts.length]! : { main, second, pattern },
    isLegend: player?.teamId === LEGENDS_CLUB_ID,
  };
}

/**
 * Returns bare shapes without an outer svg element, so callers must place them in a frame of 120
 * units.
 */
export function drawPersonById(definitionId: number): string {
  const { person, shirt, isLegend } = find(definitionId);
  const tint = isLegend ? { light: '#FFF8E6', dark: '#2A251C' } : undefined;
  return drawBust({ ...makeLook(new Random(person.id * 31), person), shirt, tint });
}

/** Someone of whom there is no picture, in the colours of the tier. */
function drawNobody(tier: number): string {
  const dark = ['#6B3F22', '#7C8884', '#8A6213'][tier] ?? '#5F7A6D';
  const shirt = { main: '#777777', second: '#555555', pattern: 'plain' };
  return drawBust({ skin: 2, hair: 'crop', hairColour: 'brown', shirt, tint: { light: '#F5F2E9', dark } });
}

/** Head and shoulders, for the window of a card. */
export function portrait(id: number): string {
  // Ids 20000001 to 20000003 give tiers 0 to 2. They are caught here because find would take them
  // for people.
  const tier = id - FIRST_FALLBACK_ID;
  return svg('0 0 120 120', tier >= 0 && tier < 3 ? drawNobody(tier) : drawPersonById(id), 380);
}

/** The picture of a card of its own: the same person where the card's window is, over the whole card. */
export function actionShot(definitionId: number): string {
  // Scales the bust from 120 to 140 units; it spans 16 to 156 across, past the right edge at 144.
  const bust = `<svg x="16" y="-6" width="140" height="140" viewBox="0 0 120 120">${drawPersonById(definitionId)}</svg>`;
  return svg('0 0 144 200', bust, 516);
}
