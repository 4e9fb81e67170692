/*
 * Draws a team's badge: a shape filled with the main colour, a field in the second and a sign on
 * top. The team id is turned into colours first; drawCrest then looks up the three paths by name
 * and returns bare markup, which crest wraps in a 48 by 48 picture.
 */
import type { Colours } from '../football/clubs.ts';
import { coloursOfTeam } from './clubColours.ts';
import { clipped, lightness, path, svg } from './svg.ts';

const shapes: Record<string, string> = {
  shield: 'M6 5H42V25C42 36 33 42 24 46 15 42 6 36 6 25Z',
  disc: 'M24 3A21 21 0 1 1 24 45 21 21 0 1 1 24 3Z',
  arch: 'M6 45V22A18 18 0 0 1 42 22V45Z',
  diamond: 'M24 2L45 24 24 46 3 24Z',
  quarter: 'M5 5H24A19 19 0 0 1 43 24V43H5Z',
  pennant: 'M6 4H42V34L24 46 6 34Z',
};

const fields: Record<string, string> = {
  plain: '',
  halves: 'M24 0h24v48H24z',
  stripes: 'M12 0h8v48h-8zM28 0h8v48h-8z',
  hoops: 'M0 12h48v8H0zM0 28h48v8H0z',
  sash: 'M0 4L10 0 48 38V50H40Z',
  chief: 'M0 0h48v17H0z',
  chevron: 'M0 38L24 18 48 38V50L24 30 0 50Z',
  arc: 'M0 48V20A28 28 0 0 1 28 48Z',
};

const signs: Record<string, string> = {
  none: '',
  star: 'M24 13l3 6.6 7.2.8-5.4 4.9 1.5 7.1L24 28.8l-6.3 3.6 1.5-7.1-5.4-4.9 7.2-.8z',
  ring: 'M24 14.5a9.5 9.5 0 1 0 0 19 9.5 9.5 0 1 0 0-19zm0 4a5.5 5.5 0 1 1 0 11 5.5 5.5 0 1 1 0-11z',
  dot: 'M24 17a7 7 0 1 0 0 14 7 7 0 1 0 0-14z',
  tower: 'M15 35V17h4v3h3v-3h4v3h3v-3h4v18h-6v-6a3 3 0 0 0-6 0v6z',
  wave: 'M10 22q7-6 14 0t14 0v5q-7 6-14 0t-14 0z',
  leaf: 'M14 34C14 20 22 13 34 13 34 27 27 34 14 34Z',
};

export function drawCrest({ main, second, third, shape, field, charge }: Colours, isOnDark: boolean): string {
  const outline = shapes[shape]!;
  // Painted from bottom to top; an empty third colour falls back to the second.
  const content = path('M0 0h48v48H0z', main) + path(fields[field]!, second) + path(signs[charge]!, third || second);
  // On a dark background one dark colour of the two is enough to call for the pale edge.
  const isDim = isOnDark && (lightness(main) < 0.2 || lightness(second) < 0.15);
  const edge = isDim ? 'stroke="#F5F2E9" stroke-opacity=".8"' : 'stroke="#000" stroke-opacity=".28"';
  // The edge is drawn outside the clip, which would cut off the outer half of its stroke.
  return clipped('crest', outline, content) + path(outline, 'none', `${edge} stroke-width="1.8"`);
}

/** A team's badge, for a dark or a light background. */
export function crest(teamId: number, theme: string): string {
  return svg('0 0 48 48', drawCrest(coloursOfTeam(teamId), theme === 'dark'));
}
