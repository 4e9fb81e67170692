import { leagues } from '../football/clubs.ts';
import { LEGENDS_LEAGUE_ID } from '../football/legends.ts';
import { leaf, path, svg } from './svg.ts';

/** The signs of the leagues, made of quarter arcs as everything is; one colour, as they are printed small. */
const signs: Record<string, (ink: string, hole: string) => string> = {
  // a lantern
  LAN: (ink, hole) =>
    path('M17 14h14l4 8v14a4 4 0 0 1-4 4H17a4 4 0 0 1-4-4V22z', ink) +
    path('M24 19c6 5 6 9 3 14h-6c-3-5-3-9 3-14z', hole) +
    path('M24 4a7 7 0 0 1 7 7h-3.5a3.5 3.5 0 0 0-7 0H17a7 7 0 0 1 7-7z', ink),
  // the sun at noon
  MER: (ink) =>
    path('M12 32a12 12 0 0 1 24 0z', ink) +
    path('M6 36h36v4H6zM22.5 8h3v9h-3zM7 15l2.2-2.2 6 6L13 21zM41 15l-2.2-2.2-6 6L35 21z', ink),
  // an oak leaf
  EIC: (ink, hole) =>
    leaf(8, 40, 32, -32, ink) +
    path('M8 40L30 18M18 30v-9M24 24h9M14 34h10', 'none', `stroke="${hole}" stroke-width="2.5"`),
  // northern lights
  BOR: (ink) =>
    path('M6 34c8-14 12 4 18-8s10-6 18-12v6c-8 6-12 2-18 12s-10-2-18 8z', ink) +
    path('M6 22c8-12 12 2 18-8s10-4 18-8v5c-8 4-12 0-18 9s-10-1-18 8z', ink, 'opacity=".6"'),
  // the west wind
  PNT: (ink) =>
    path('M6 16h22a5 5 0 1 0-5-5', 'none', `stroke="${ink}" stroke-width="4"`) +
    path('M6 25h30a5 5 0 1 1-5 5M6 34h14a4 4 0 1 1-4 4', 'none', `stroke="${ink}" stroke-width="4"`),
  // the pole star
  NOR: (ink) => path('M24 3L28 20 45 24 28 28 24 45 20 28 3 24 20 20Z', ink),
  // for the legends
  LEG: (ink) => path('M24 6l5.5 12 13 1.5-9.7 8.8 2.7 12.9L24 34.8l-11.5 6.4 2.7-12.9L5.5 19.5l13-1.5z', ink),
};

function drawUnknown(id: number, ink: string): string {
  const turn = (id * 90) % 360;
  return `<g transform="rotate(${turn} 24 24)">${leaf(23, 23, -17, -17, ink)}${leaf(25, 25, 17, 17, ink)}</g>`;
}

/** A league's mark; the one of a women's league stands on a disc. */
export function leagueMark(leagueId: number, theme: string): string {
  const [ink, ground] = theme === 'dark' ? ['#F5F2E9', '#12271F'] : ['#20302A', '#F5F2E9'];
  const league = leagues.find(({ id }) => id === leagueId);
  const sign = signs[leagueId === LEGENDS_LEAGUE_ID ? 'LEG' : (league?.abbr.slice(0, 3) ?? '')];
  const mark = (colour: string, hole: string) => sign?.(colour, hole) ?? drawUnknown(leagueId, colour);
  if (!league?.isWomens) return svg('0 0 48 48', mark(ink, ground));
  const disc = `<circle cx="24" cy="24" r="23" fill="${ink}"/>`;
  return svg(
    '0 0 48 48',
    `${disc}<g transform="translate(24 24) scale(.72) translate(-24 -24)">${mark(ground, ink)}</g>`,
  );
}
