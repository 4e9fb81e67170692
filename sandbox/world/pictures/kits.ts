/*
 * Draws a team's shirt in the cut of the asked type. The team's colours are first turned into a
 * cloth of two colours and a pattern name, a classic shirt then has both colours faded, and
 * drawShirt lays the cloth, pattern, shading and collar over each other.
 */
import { KitType } from '../../../src/backend/wire/items.ts';
import type { Colours } from '../football/clubs.ts';
import { coloursOfTeam } from './clubColours.ts';
import { clipped, lightness, mix, path, svg } from './svg.ts';

const SHIRT =
  'M42 18C48 25 72 25 78 18L94 24C100 27 104 31 107 38L114 56 95 64 92 56V106C78 111 42 111 28 106V56L25 64 6 56 13 38C16 31 20 27 26 24Z';

const patterns: Record<string, string> = {
  plain: '',
  stripes: 'M34 0h11v120H34zM55 0h11v120H55zM76 0h11v120H76z',
  pin: 'M32 0h2.5v120H32zM43 0h2.5v120H43zM54 0h2.5v120H54zM65 0h2.5v120H65zM76 0h2.5v120H76zM87 0h2.5v120H87z',
  hoops: 'M0 46h120v13H0zM0 74h120v13H0z',
  sash: 'M18 16L40 10 106 104 84 116Z',
  halves: 'M60 0h60v120H60z',
  sleeves: 'M0 0H30C28 30 28 45 28 66L0 70zM120 0H90C92 30 92 45 92 66L120 70z',
  chest: 'M0 52h120v16H0z',
  yoke: 'M0 0h120v42C92 46 74 50 60 60 46 50 28 46 0 42Z',
};

interface Cloth {
  readonly main: string;
  readonly second: string;
  readonly shirt: string;
}

/** A club's other shirts take its colours in another order. */
function clothOf({ main, second, shirt }: Colours, type: number): Cloth {
  switch (type) {
    case KitType.HOME:
      return { main, second, shirt };
    case KitType.AWAY:
      // A very light home shirt gets a darkened second colour away, any other the cream one, so
      // the two differ in lightness. The home colour returns as the chest band.
      return { main: lightness(main) > 0.75 ? mix(second, '#0A0A0A', 0.25) : '#F4F1E8', second: main, shirt: 'chest' };
    case KitType.GOALKEEPER:
      // The same for every team, whatever its colours.
      return { main: '#CDE04B', second: '#23391C', shirt: 'sleeves' };
    case KitType.THIRD:
      return { main: '#20302A', second, shirt: 'pin' };
    default:
      // Any type not named above ends here.
      return { main: mix(main, '#F5F2E9', 0.5), second: main, shirt: 'sash' };
  }
}

/**
 * Pattern, shadow and sleeve seams may run past the shirt, as the clip trims them; an unknown
 * pattern name leaves the cloth plain.
 */
export function drawShirt({ main, second, shirt }: Cloth): string {
  const cloth =
    path('M0 0h120v120H0z', main) +
    path(patterns[shirt] ?? '', second) +
    path('M0 0H58C52 40 56 80 50 120H0Z', '#000', 'opacity=".16"') +
    path(
      'M28 56C27 44 28 36 31 28M92 56C93 44 92 36 89 28',
      'none',
      'stroke="#000" stroke-opacity=".3" stroke-width="1.5"',
    );
  const collar = path('M42 18C48 25 72 25 78 18L81.6 19.4C74 30 46 30 38.4 19.4Z', mix(main, '#000000', 0.5));
  return clipped('shirt', SHIRT, cloth) + collar;
}

/** A team's shirt. Classic ones have a year above 0 and are a little faded. */
export function kit(type: number, teamId: number, year: number): string {
  const cloth = clothOf(coloursOfTeam(teamId), type);
  // Fading comes after the choice of cloth, so it reaches the fixed colours too; how old the year
  // is makes no difference.
  const aged =
    year > 0 ? { ...cloth, main: mix(cloth.main, '#D9C9A4', 0.3), second: mix(cloth.second, '#D9C9A4', 0.3) } : cloth;
  return svg('0 0 120 120', drawShirt(aged));
}
