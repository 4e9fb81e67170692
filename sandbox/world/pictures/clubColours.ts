/*
 * Gives a team id the colours, badge parts and shirt that its pictures are drawn with. Known ids
 * come from a map filled once from the club list and a few fixed entries; for others the parts are
 * drawn from a generator seeded with the id. The names in the lists are keys of the path tables
 * for crests and shirts, so a new one needs its path there.
 */
import { clubs, type Colours } from '../football/clubs.ts';
import { HEROES_CLUB_ID, LEGENDS_CLUB_ID, SECOND_HEROES_CLUB_ID } from '../football/legends.ts';
import { Random } from '../Random.ts';

const palette = ['#C8352F', '#F4F1E8', '#14213D', '#1D4E89', '#7FB7E8', '#F2C14E', '#1F7A55', '#191919', '#E58A2E'];
const shapes = ['shield', 'disc', 'arch', 'diamond', 'quarter', 'pennant'];
const fields = ['plain', 'halves', 'stripes', 'hoops', 'sash', 'chief', 'chevron', 'arc'];
const charges = ['none', 'star', 'ring', 'dot', 'tower', 'wave', 'leaf'];
const shirts = ['plain', 'stripes', 'pin', 'hoops', 'sash', 'halves', 'sleeves', 'chest', 'yoke'];

function plain(main: string, second: string, charge: string): Colours {
  return { main, second, third: second, shape: 'disc', field: 'plain', charge, shirt: 'plain' };
}

const known = new Map<number, Colours>([
  ...clubs.map(({ id, colours }) => [id, colours] as const),
  [LEGENDS_CLUB_ID, plain('#2A251C', '#E3C277', 'star')],
  [HEROES_CLUB_ID, plain('#DF8A40', '#331606', 'star')],
  [SECOND_HEROES_CLUB_ID, plain('#331606', '#F0A25E', 'tower')],
  [0, plain('#5F7A6D', '#F5F2E9', 'ring')],
]);

/** The colours of a team; one that the world doesn't know gets its own too, always the same. */
export function coloursOfTeam(id: number): Colours {
  const colours = known.get(id);
  if (colours) return colours;
  const random = new Random(id);
  const [main, second] = random.shuffled(palette) as [string, string];
  // The draws share one generator, so changing their order or a list's length gives unknown teams
  // another look.
  const field = random.pick(fields);
  const charge = field === 'plain' ? random.pick(charges.slice(1)) : 'none';
  return { main, second, third: second, shape: random.pick(shapes), field, charge, shirt: random.pick(shirts) };
}
