/*
 * Builds the picture of a nation's flag from small helpers that each return SVG markup as a
 * string. An entry in the table joins such strings, and what comes later in the sum covers what
 * came before, so the ground of stripes stands first and the signs follow. The table and its
 * shared pieces are built once, when the module loads. A request then only looks up the nation's
 * code, clips the drawing to rounded corners and adds an edge if the theme needs one.
 */
import { nationById } from '../football/nations.ts';
import { clipped, path, svg } from './svg.ts';

/** Flags are 60 by 45. */
const WIDTH = 60;
const HEIGHT = 45;

/** Stripes one above the other; each colour may carry its share, as in `#fff*2`. */
function rows(...colours: string[]): string {
  // Each stripe is a box over the full width, so only its start and its height vary.
  return stripes(colours, HEIGHT, (start, size) => `M0 ${start}h${WIDTH}v${size}H0z`);
}

function columns(...colours: string[]): string {
  return stripes(colours, WIDTH, (start, size) => `M${start} 0h${size}v${HEIGHT}h-${size}z`);
}

/**
 * Shared by rows and columns: it works out where each stripe starts and how long it is, and the
 * callback turns that into a path in its own direction.
 */
function stripes(colours: string[], length: number, shape: (start: number, size: number) => string): string {
  const parts = colours.map((text) => text.split('*'));
  // A colour without a share counts as 1. With '#FCD116*2', '#003893' and '#CE1126' over a height
  // of 45 there are 4 shares of 11.25, so the stripes are 22.5, 11.25 and 11.25 high.
  const unit = length / parts.reduce((sum, [, share = 1]) => sum + Number(share), 0);
  let start = 0;
  return parts
    .map(([colour, share = 1]) => {
      const size = Number(share) * unit;
      const stripe = path(shape(start, size), colour!);
      // Moves on only after the stripe is drawn, so the next one begins exactly where this one
      // ends; the colours must therefore be handled in order.
      start += size;
      return stripe;
    })
    .join('');
}

/** A cross that stands nearer to the mast. */
function cross(field: string, edge: string, line = ''): string {
  // Both arms have the same width; x is the left side of the upright one and y the top of the
  // level one.
  const arms = (x: number, y: number, width: number, colour: string) =>
    path(`M${x} 0h${width}v${HEIGHT}h-${width}zM0 ${y}h${WIDTH}v${width}H0z`, colour);
  // The wide arms come first and the narrow ones lie on them. The level arms run from 17 to 28 and
  // from 20 to 25, both centred on 22.5, half the height; the upright ones centre on 21.5, left of
  // the middle at 30. Without a line colour the cross has one colour.
  return rows(field) + arms(16, 17, 11, edge) + (line ? arms(19, 20, 5, line) : '');
}

/**
 * A five-pointed star, traced through ten points that alternate between tip and notch; turn is in
 * radians and tilts the whole star.
 */
function star(x: number, y: number, radius: number, colour: string, turn = 0): string {
  const points = Array.from({ length: 10 }, (_, index) => {
    // Points are 36 degrees apart, and the quarter turn back puts the first tip straight up, since
    // y grows downwards.
    const angle = (index * Math.PI) / 5 - Math.PI / 2 + turn;
    // Even points are tips, odd ones notches; 0.382 is the ratio at which the sides of a regular
    // star line up. A radius of 6 puts the notches about 2.3 from the centre.
    const reach = index % 2 ? radius * 0.382 : radius;
    return `${(x + reach * Math.cos(angle)).toFixed(1)} ${(y + reach * Math.sin(angle)).toFixed(1)}`;
  });
  return path(`M${points.join('L')}Z`, colour);
}

function disc(x: number, y: number, radius: number, colour: string): string {
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colour}"/>`;
}

function crescent(x: number, y: number, radius: number, colour: string, field: string): string {
  // Nothing is cut out: a smaller disc in the field colour is painted over the first, moved to the
  // right. With x 22 and radius 11 the cover reaches from 16.28 to 33.88, past the first disc's
  // edge at 33, which leaves the horns open. A star between the horns has to be drawn afterwards,
  // or the cover would hide part of it.
  return disc(x, y, radius, colour) + disc(x + radius * 0.28, y, radius * 0.8, field);
}

function sun(x: number, y: number, radius: number, colour: string): string {
  const rays = Array.from({ length: 16 }, (_, index) => {
    const angle = (index * Math.PI) / 8;
    // The tips reach 1.7 times the radius from the centre, so a sun of radius 4.6 needs 7.82 of
    // room on every side.
    const tip = [x + radius * 1.7 * Math.cos(angle), y + radius * 1.7 * Math.sin(angle)];
    // A ray's base spans 0.28 radians while rays stand about 0.39 apart, which keeps a gap between
    // neighbours.
    const side = (turn: number) => [x + radius * Math.cos(angle + turn), y + radius * Math.sin(angle + turn)];
    return `M${[side(-0.14), tip, side(0.14)].map((point) => point.map((value) => value.toFixed(1)).join(' ')).join('L')}Z`;
  });
  // The disc comes last to cover the straight bases of the rays.
  return path(rays.join(''), colour) + disc(x, y, radius, colour);
}

/** A small coat of arms, as a plain shield. */
function shield(x: number, y: number, size: number, colour: string, inner = ''): string {
  const outline = (scale: number) => {
    // The point x, y is the middle of the upper, square part, not of the whole shield. With size 8
    // at 24, 21.5 the half is 4: the sides are at 20 and 28, the top at 17.5 and the lower tip at
    // 27.5, one and a half halves below y.
    const half = (size * scale) / 2;
    // The minus signs between the values also separate the numbers, so the size has to be
    // positive.
    return `M${x - half} ${y - half}h${half * 2}v${half}c0 ${half * 0.9}-${half * 0.6} ${half * 1.3}-${half} ${half * 1.5}c-${half * 0.4}-${half * 0.2}-${half}-${half * 0.6}-${half}-${half * 1.5}z`;
  };
  // The inner shield is the same outline at 0.62 of the size round the same point; without an
  // inner colour nothing is added.
  return path(outline(1), colour) + (inner && path(outline(0.62), inner));
}

/** The union flag in the corner of others. */
const union = `<svg width="30" height="22.5" viewBox="0 0 60 45">${
  rows('#012169') +
  path('M0 0L60 45M60 0L0 45', 'none', 'stroke="#fff" stroke-width="9"') +
  path('M0 0L60 45M60 0L0 45', 'none', 'stroke="#C8102E" stroke-width="3.5"') +
  path('M30 0v45M0 22.5h60', 'none', 'stroke="#fff" stroke-width="14"') +
  path('M30 0v45M0 22.5h60', 'none', 'stroke="#C8102E" stroke-width="8"')
}</svg>`;

/**
 * All four stars stay right of x 30, where the union in the corner ends.
 */
const southernCross = (colour: string) =>
  star(45, 9, 3, colour) + star(52, 18, 3, colour) + star(45, 36, 3.6, colour) + star(38, 20, 3, colour);

/**
 * A chequer of five by five cells, 2 wide and 2.4 high, from 25, 16 to 35, 28. Painting the even
 * cells alternates from row to row only because a row has an odd number of them: cell 0 is
 * painted, and cell 5, right below it, is not.
 */
const blocks = Array.from({ length: 25 }, (_, index) =>
  index % 2 ? '' : path(`M${25 + (index % 5) * 2} ${16 + Math.floor(index / 5) * 2.4}h2v2.4h-2z`, '#D8252F'),
).join('');

/**
 * Position and turn of the bars in each corner. They are drawn round the origin, turned there and
 * then moved, so each group turns about its own middle; opposite corners share a turn.
 */
const koreanBars = [
  [11, 9, -34],
  [49, 9, 34],
  [11, 36, 34],
  [49, 36, -34],
]
  .map(
    ([x, y, turn]) =>
      `<g transform="translate(${x} ${y}) rotate(${turn})">${path('M-5-4h10v2H-5zM-5-1h10v2H-5zM-5 2h10v2H-5z', '#1A1A1A')}</g>`,
  )
  .join('');

/** Every flag flat, right in colours and layout, its signs simplified. */
const flags: Record<string, string> = {
  ar: rows('#74ACDF', '#fff', '#74ACDF') + sun(30, 22.5, 3.4, '#F6B40E'),
  at: rows('#ED2939', '#fff', '#ED2939'),
  au: rows('#012169') + union + star(15, 34, 6, '#fff') + southernCross('#fff'),
  be: columns('#1A1A1A', '#FDDA24', '#EF3340'),
  br:
    rows('#009B3A') +
    path('M30 5L55 22.5 30 40 5 22.5Z', '#FEDF00') +
    disc(30, 22.5, 9.5, '#002776') +
    path('M21 20q10-3 18 5', 'none', 'stroke="#fff" stroke-width="2"'),
  ca:
    columns('#D52B1E', '#fff*2', '#D52B1E') +
    path(
      'M30 9l2.6 5 3-1.6-1 7.6 4-3.6.8 2.4 4-.6-1.6 4.6 1.8 1.2-7.6 6 .6 2.6-5.6-.8V36h-2v-4.2l-5.6.8.6-2.6-7.6-6 1.8-1.2L16.6 18l4 .6.8-2.4 4 3.6-1-7.6 3 1.6z',
      '#D52B1E',
    ),
  ch: rows('#DA291C') + path('M26.5 12h7v7h7v7h-7v7h-7v-7h-7v-7h7z', '#fff'),
  ci: columns('#F77F00', '#fff', '#009E60'),
  cl: rows('#fff', '#D52B1E') + path('M0 0h22.5v22.5H0z', '#0039A6') + star(11.2, 11.2, 6, '#fff'),
  cm: columns('#007A5E', '#CE1126', '#FCD116') + star(30, 22.5, 6, '#FCD116'),
  cn:
    rows('#EE1C25') +
    star(12, 12, 7, '#FF0') +
    star(24, 5, 2.4, '#FF0') +
    star(28, 10, 2.4, '#FF0') +
    star(28, 17, 2.4, '#FF0') +
    star(24, 22, 2.4, '#FF0'),
  co: rows('#FCD116*2', '#003893', '#CE1126'),
  cz: rows('#fff', '#D7141A') + path('M0 0L30 22.5 0 45Z', '#11457E'),
  de: rows('#1A1A1A', '#DD0000', '#FFCC00'),
  dk: cross('#C8102E', '#C8102E', '#fff'),
  dz: columns('#006233', '#fff') + crescent(29, 22.5, 9, '#D21034', '#fff') + star(35, 22.5, 4.4, '#D21034', -0.3),
  ec: rows('#FFDD00*2', '#034EA2', '#ED1C24') + disc(30, 22.5, 6, '#8C6A3F') + disc(30, 22.5, 4, '#9BD3EF'),
  eg: rows('#CE1126', '#fff', '#1A1A1A') + shield(30, 21.5, 7, '#C09300'),
  es: rows('#AA151B', '#F1BF00*2', '#AA151B') + shield(18, 21, 8, '#AA151B', '#F5E6C0'),
  fi: cross('#fff', '#003580'),
  fr: columns('#0055A4', '#fff', '#EF4135'),
  'gb-eng': rows('#fff') + path('M25.5 0h9v45h-9zM0 18h60v9H0z', '#CE1124'),
  'gb-sct': rows('#0065BD') + path('M0 0L60 45M60 0L0 45', 'none', 'stroke="#fff" stroke-width="8"'),
  gh: rows('#CE1126', '#FCD116', '#006B3F') + star(30, 22.5, 7, '#1A1A1A'),
  gr:
    rows('#0D5EAF', '#fff', '#0D5EAF', '#fff', '#0D5EAF', '#fff', '#0D5EAF', '#fff', '#0D5EAF') +
    path('M0 0h25v25H0z', '#0D5EAF') +
    path('M10 0h5v25h-5zM0 10h25v5H0z', '#fff'),
  hr: rows('#FF0000', '#fff', '#171796') + path('M25 15h10v14c-3 2-7 2-10 0z', '#fff') + blocks,
  hu: rows('#CE2939', '#fff', '#477050'),
  ie: columns('#169B62', '#fff', '#FF883E'),
  is: cross('#02529C', '#fff', '#DC1E35'),
  it: columns('#009246', '#fff', '#CE2B37'),
  jm:
    rows('#009B3A') +
    path('M0 0L30 22.5 0 45ZM60 0L30 22.5 60 45Z', '#1A1A1A') +
    path('M0 0L60 45M60 0L0 45', 'none', 'stroke="#FED100" stroke-width="7"'),
  jp: rows('#fff') + disc(30, 22.5, 13, '#BC002D'),
  kr:
    rows('#fff') +
    path('M19 22.5a11 11 0 0 1 22 0a5.5 5.5 0 0 1-11 0a5.5 5.5 0 0 0-11 0z', '#CD2E3A') +
    path('M41 22.5a11 11 0 0 1-22 0a5.5 5.5 0 0 1 11 0a5.5 5.5 0 0 0 11 0z', '#0047A0') +
    koreanBars,
  ma:
    rows('#C1272D') +
    `<g fill="none" stroke="#006233" stroke-width="2">${path('M30 13L35.7 31 20.5 20H39.5L24.3 31Z', 'none')}</g>`,
  ml: columns('#14B53A', '#FCD116', '#CE1126'),
  mx:
    columns('#006847', '#fff', '#CE1126') +
    disc(30, 22, 5, '#8C6A3F') +
    path('M25 26q5 4 10 0', 'none', 'stroke="#006847" stroke-width="2"'),
  ng: columns('#008751', '#fff', '#008751'),
  nl: rows('#AE1C28', '#fff', '#21468B'),
  no: cross('#BA0C2F', '#fff', '#00205B'),
  nz:
    rows('#012169') +
    union +
    star(45, 9, 3.6, '#CC142B') +
    star(52, 18, 3.6, '#CC142B') +
    star(45, 36, 4, '#CC142B') +
    star(38, 20, 3.6, '#CC142B'),
  pe: columns('#D91023', '#fff', '#D91023'),
  pl: rows('#fff', '#DC143C'),
  pt: columns('#006600*2', '#FF0000*3') + disc(24, 22.5, 8, '#FFCC00') + shield(24, 21.5, 8, '#FF0000', '#fff'),
  py:
    rows('#D52B1E', '#fff', '#0038A8') +
    disc(30, 22.5, 5, '#4C7A3D') +
    disc(30, 22.5, 3.4, '#fff') +
    star(30, 22.5, 2.4, '#F5C400'),
  ro: columns('#002B7F', '#FCD116', '#CE1126'),
  rs: rows('#C6363C', '#0C4076', '#fff') + shield(22, 19, 11, '#C6363C', '#fff'),
  se: cross('#006AA7', '#FECC00'),
  si:
    rows('#fff', '#005DA4', '#ED1C24') +
    shield(16, 13, 10, '#005DA4') +
    path('M11.5 17l3-4 1.5 1.5L17.5 12l3 5z', '#fff'),
  sn: columns('#00853F', '#FDEF42', '#E31B23') + star(30, 22.5, 6, '#00853F'),
  tn:
    rows('#E70013') +
    disc(30, 22.5, 12, '#fff') +
    crescent(29, 22.5, 8, '#E70013', '#fff') +
    star(33, 22.5, 4.2, '#E70013', -0.3),
  tr: rows('#E30A17') + crescent(22, 22.5, 11, '#fff', '#E30A17') + star(36, 22.5, 5.4, '#fff', -0.3),
  ua: rows('#0057B7', '#FFD700'),
  us:
    rows(...Array.from({ length: 13 }, (_, index) => (index % 2 ? '#fff' : '#B22234'))) +
    path('M0 0h27v24.2H0z', '#3C3B6E') +
    Array.from({ length: 20 }, (_, index) =>
      star(3.6 + (index % 5) * 5, 4 + Math.floor(index / 5) * 5.4, 1.7, '#fff'),
    ).join(''),
  uy:
    rows(...Array.from({ length: 9 }, (_, index) => (index % 2 ? '#0038A8' : '#fff'))) +
    path('M0 0h25v25H0z', '#fff') +
    sun(12.5, 12.5, 4.6, '#FCD116'),
  za:
    rows('#E03C31', '#001489') +
    path('M0 15H60v15H0zM0-5L27 15v15L0 50z', '#fff') +
    path('M0 0L32 22.5 0 45M25 22.5h35', 'none', 'stroke="#007749" stroke-width="9"') +
    path('M0 7.5L20 22.5 0 37.5Z', '#FFB81C') +
    path('M0 12L14 22.5 0 33Z', '#1A1A1A'),
};

/** For everything that belongs to no nation. */
const everywhere =
  rows('#2B4D40') +
  disc(30, 22.5, 13, '#8FA398') +
  path(
    'M17 22.5h26M30 9.5v26M30 9.5c-9 8-9 18 0 26M30 9.5c9 8 9 18 0 26',
    'none',
    'stroke="#2B4D40" stroke-width="1.5"',
  );

/** A nation's flag; on a dark background it needs no edge. */
export function flag(nationId: number, theme: string): string {
  const nation = nationById(nationId);
  // The same outline serves as the clip and as the edge, so the two have to stay one path.
  const frame = `M3 0H57A3 3 0 0 1 60 3V42A3 3 0 0 1 57 45H3A3 3 0 0 1 0 42V3A3 3 0 0 1 3 0Z`;
  const edge = theme === 'dark' ? '' : path(frame, 'none', 'stroke="#000" stroke-opacity=".2"');
  // An unknown nation, or one whose code has no entry in the table, gets the neutral globe.
  return svg(
    `0 0 ${WIDTH} ${HEIGHT}`,
    clipped('flag', frame, (nation && flags[nation.code]) || everywhere) + edge,
    240,
  );
}
