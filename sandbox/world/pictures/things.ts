/*
 * Draws stadiums, balls and stadium dressing as SVG text, on a grid of 120 by 120 units shown 480
 * pixels wide. An id picks the colours, the shapes are joined into one string, and svg wraps the
 * result. Later shapes paint over earlier ones, so the order within each sum is part of the
 * drawing. Nothing is stored: the same arguments give the same picture.
 */
import { clubs } from '../football/clubs.ts';
import { coloursOfTeam } from './clubColours.ts';
import { clipped, leaf, path, svg } from './svg.ts';

/** A stadium, front on, in its club's colours. */
export function stadium(id: number): string {
  // An id that belongs to no club takes the colours of team 0.
  const { main, second } = coloursOfTeam(clubs.some((club) => club.id === id) ? id : 0);
  const [ink, light, mid] = ['#20302A', '#FBF7EA', '#5F7A6D'];
  const towers =
    path('M12 44h3v38h-3zM105 44h3v38h-3zM6 32h15v13H6zM99 32h15v13H99z', ink) +
    path(
      'M8 34.5h4v3H8zM15 34.5h4v3h-4zM8 40h4v3H8zM15 40h4v3h-4zM101 34.5h4v3h-4zM108 34.5h4v3h-4zM101 40h4v3h-4zM108 40h4v3h-4z',
      light,
    );
  // Built from the back to the front: the curved roof, the tier, a band of seats in each club
  // colour, the wall, and last the gate and windows that lie on the wall.
  const stands =
    path('M22 58A60 30 0 0 1 98 58V66H22Z', ink) +
    path('M18 66h84l8 18H10Z', mid) +
    path('M24 70h72l1.5 3.4H22.5z', main) +
    path('M21 77h78l1.5 3.4H19.5z', second) +
    path('M10 84h100v16H10z', ink) +
    path('M52 100V92a8 8 0 0 1 16 0v8z', light) +
    path('M18 89h20v5H18zM82 89h20v5H82z', light, 'opacity=".4"');
  return svg('0 0 120 120', towers + stands, 480);
}

/**
 * Each entry holds the ground and the two leaf colours. The length sets the cycle, so adding an
 * entry recolours existing balls: with eight, asset 9 takes entry 1.
 */
const ballColours: readonly (readonly [string, string, string])[] = [
  ['#F4F1E8', '#20302A', '#20302A'],
  ['#F4F1E8', '#1F7A55', '#2E8A6D'],
  ['#FFA9BC', '#33081A', '#F2849E'],
  ['#F4F1E8', '#C8352F', '#F2C14E'],
  ['#14213D', '#F2C14E', '#7FB7E8'],
  ['#E58A2E', '#191919', '#F4F1E8'],
  ['#F4F1E8', '#1D4E89', '#7FB7E8'],
  ['#EABD52', '#3A2806', '#F8E2A6'],
];

/** A ball of leaves. */
export function ball(assetId: number): string {
  // The remainder keeps the sign in JavaScript, so without Math.abs asset -3 would look up index
  // -3 and find nothing; with it, -3 takes entry 3.
  const [ground, first, second] = ballColours[Math.abs(assetId) % ballColours.length]!;
  // Two half circles of radius 46 around the centre, because a single arc cannot end where it
  // starts.
  const circle = 'M60 14A46 46 0 1 1 60 106 46 46 0 1 1 60 14Z';
  // Neighbouring leaves swap their two tones, so that they stay distinct where they meet at the
  // centre.
  const leaves =
    leaf(60, 60, 34, -34, first, second) +
    leaf(60, 60, 34, 34, second, first) +
    leaf(60, 60, -34, 34, first, second) +
    leaf(60, 60, -34, -34, second, first);
  // The dark crescent on the left comes after the leaves and outside their rotation, so the
  // shading stays upright while the pattern turns.
  const content =
    path('M0 0h120v120H0z', ground) +
    `<g transform="rotate(18 60 60)">${leaves}</g>` +
    path('M60 10A50 50 0 0 0 60 110C30 100 26 84 26 60S30 20 60 10Z', '#000', 'opacity=".16"');
  // The clip cuts the square ground to the circle. The outline is drawn after it and unclipped, or
  // the outer half of its stroke would be lost.
  return svg(
    '0 0 120 120',
    clipped('ball', circle, content) + path(circle, 'none', 'stroke="#000" stroke-opacity=".3"'),
    480,
  );
}

/**
 * Gives the shapes only; dressing adds the frame. A drawing may ignore colours it does not need.
 */
type Drawing = (first: string, second: string) => string;

/** One sign for each way to dress a stadium, by the folder of its pictures. */
const dressings: Record<string, Drawing> = {
  // The sound waves are open curves, so they have a stroke and no fill; a fill would close them
  // into solid shapes.
  audio: (first, second) =>
    path('M22 46h18l26-20v68L40 74H22z', first) +
    path('M76 44q12 16 0 32M88 34q20 26 0 52', 'none', `stroke="${second}" stroke-width="7" stroke-linecap="round"`),
  celebration: (first, second) =>
    `<circle cx="60" cy="30" r="12" fill="${second}"/>` +
    path('M22 28l8-4 18 24h24l18-24 8 4-20 32v12l12 32h-11L64 80h-8L41 104H30l12-32V60z', first),
  pyrotechnic: (first, second) =>
    path('M44 108l6-40h20l6 40z', first) +
    path('M60 8c16 18 18 30 10 52H50C42 38 44 26 60 8z', second) +
    path('M60 30c6 10 6 18 3 30h-6c-3-12-3-20 3-30z', '#FBF7EA'),
  // The net is one path of four horizontal and five vertical lines, stroked over the posts.
  goalpackage: (first, second) =>
    path('M16 32h88v64h-7V39H23v57h-7z', first) +
    path(
      'M23 50h74M23 61h74M23 72h74M23 83h74M36 39v57M48 39v57M60 39v57M72 39v57M84 39v57',
      'none',
      `stroke="${second}" stroke-width="1.5"`,
    ),
  // The field takes the second colour so that the lines, which are the subject here, stand out in
  // the first.
  linecolor: (first, second) =>
    path('M12 22h96v76H12z', second) +
    path('M20 30h80v60H20zM60 30v60', 'none', `stroke="${first}" stroke-width="5"`) +
    `<circle cx="60" cy="60" r="13" fill="none" stroke="${first}" stroke-width="5"/>`,
  // Takes no scheme colours: mown grass is green whatever the asset id.
  mowpattern: () =>
    path('M12 22h96v76H12z', '#1B4836') + path('M12 22h16v76H12zM44 22h16v76H44zM76 22h16v76H76z', '#2E8A6D'),
  pitchprop: (first, second) =>
    path('M44 34h32l8 18v36H36V52z', first) +
    path('M60 44c12 10 12 22 6 34H54c-6-12-6-24 6-34z', second) +
    path('M48 20h24v8H48z', first),
  seatcolor: (first, second) =>
    path('M34 22h52v38H34z', first) + path('M28 62h64v14H28z', second) + path('M36 76h8v26h-8zM76 76h8v26h-8z', first),
  stadiumcolor: (first, second) => path('M14 60A70 40 0 0 1 106 60V74H14Z', first) + path('M14 74h92v22H14z', second),
  theme: (first, second) =>
    path('M14 26h92v68H14z', first) + leaf(60, 60, 30, -30, second) + leaf(60, 60, -30, 30, second),
  tifo: (first, second) =>
    path('M10 36q25-14 50 0t50 0v50q-25 14-50 0t-50 0z', first) +
    leaf(60, 61, 21, -21, second) +
    leaf(60, 61, 21, 21, second) +
    leaf(60, 61, -21, 21, second) +
    leaf(60, 61, -21, -21, second),
  // Six columns by four rows, with every third card in the second colour. Adding the row to the
  // index moves the accents one column left per row: index 8 is column 2 of row 1, at 46 and 45,
  // and (8 + 1) % 3 is 0, so it gets the second colour.
  crowdcard: (first, second) =>
    Array.from({ length: 24 }, (_, index) =>
      path(
        `M${14 + (index % 6) * 16} ${28 + Math.floor(index / 6) * 17}h13v14h-13z`,
        (index + Math.floor(index / 6)) % 3 ? first : second,
      ),
    ).join(''),
  polebanner: (first, second) =>
    path('M30 12h6v98h-6z', '#20302A') + path('M36 18h52v48L62 80 36 66z', first) + path('M36 34h52v12H36z', second),
  tintedbanner: (first, second) => path('M10 40h100v40H10z', first) + path('M10 54h100v12H10z', second),
  viparea: (first, second) =>
    path('M20 30h80v60H20z', first) + path('M30 44h60v24H30z', second) + path('M16 90h88v8H16z', '#20302A'),
};

const schemes: readonly (readonly [string, string])[] = [
  ['#1F7A55', '#F2C14E'],
  ['#C8352F', '#F2C14E'],
  ['#FFA9BC', '#33081A'],
  ['#1D4E89', '#7FB7E8'],
  ['#E58A2E', '#20302A'],
];

/** A piece of stadium dressing. */
export function dressing(folder: string, assetId: number): string | undefined {
  const [first, second] = schemes[Math.abs(assetId) % schemes.length]!;
  // A folder without a drawing gives undefined, which the caller receives in place of a picture.
  const drawing = dressings[folder];
  return drawing && svg('0 0 120 120', drawing(first, second), 480);
}
