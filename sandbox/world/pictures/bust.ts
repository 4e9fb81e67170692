/*
 * Draws a bust as SVG markup from a description of skin, hair, beard and shirt. The colours are
 * worked out first, each with a darker partner for the shaded left side, and pass through the tint
 * if there is one. Then the parts are painted from back to front, since later shapes cover earlier
 * ones. Neck and shirt use the picture's own coordinates, while head and hair sit in a group that
 * is scaled and moved.
 */
import { beards, FACE, hairs, PROFILE, TORSO, type BeardName, type Hair, type HairName } from './bustShapes.ts';
import { clipped, lightness, mix, path } from './svg.ts';

const SKIN = ['#F2CDB0', '#E3B28C', '#C98F63', '#A06A44', '#7A4B30', '#573322'] as const;

const HAIR = {
  black: '#1B1715',
  brown: '#3E2A1E',
  chestnut: '#6B4126',
  ginger: '#B3562B',
  blond: '#D3A763',
  grey: '#A9A59C',
  bleach: '#E9D9AE',
} as const;

type HairColour = keyof typeof HAIR;

export interface Shirt {
  readonly main: string;
  readonly second: string;
  readonly pattern: string;
  readonly collar?: string;
}

export interface Bust {
  /** From 0, the lightest, to 5. */
  readonly skin: number;
  readonly hair: HairName;
  readonly hairColour: HairColour;
  readonly beard?: BeardName;
  readonly shirt: Shirt;
  /** Prints the whole bust in one ink. */
  readonly tint?: { readonly light: string; readonly dark: string };
}

function bars(xs: readonly number[], width: number, colour: string): string {
  return xs.map((x) => path(`M${x} 80h${width}v50h-${width}z`, colour)).join('');
}

/** What lies on the main colour of a shirt. */
const patterns: Record<string, (shirt: Shirt) => string> = {
  plain: () => '',
  // Bars 12 wide start 24 apart, so the gaps are as wide as the stripes.
  stripes: ({ second }) => bars([17, 41, 65, 89], 12, second),
  pin: ({ second }) => bars([16, 28, 40, 52, 64, 76, 88, 100], 2.4, second),
  hoops: ({ second }) => path('M0 99h120v9H0zM0 117h120v9H0z', second),
  sash: ({ second }) => path('M22 84L40 84 104 130H74Z', second),
  halves: ({ second }) => path('M60 80h60v50H60z', second),
  sleeves: ({ second }) => path('M0 80H36C30 96 27 110 27 130H0zM120 80H84C90 96 93 110 93 130h27z', second),
  chest: ({ second }) => path('M0 103h120v11H0z', second),
  yoke: ({ second }) => path('M0 80h120v18C92 101 74 104 60 112 46 104 28 101 0 98Z', second),
  // Three layers in a fixed order: shirt front, tie in the second colour, then lapels in a lighter
  // main colour that cover the edges.
  suit: ({ main, second }) =>
    path('M45 88L60 126 75 88Z', '#F4F1E8') +
    path('M57 99h6l1.6 27h-9.2z', second) +
    path('M45 86L36 95 57 126H60ZM75 86L84 95 63 126H60Z', mix(main, '#FFFFFF', 0.12)),
};

/**
 * Works from right to left: the point (60, 71) moves to the origin, everything grows by 1.14, and
 * the point lands at (60, 77). It opens a group that whoever uses it has to close.
 */
const HEAD = '<g transform="translate(60 77) scale(1.14) translate(-60 -71)">';

function drawShirt(shirt: Shirt): string {
  // An unknown pattern name falls back to plain, which leaves the main colour alone.
  const pattern = patterns[shirt.pattern] ?? patterns.plain!;
  const cloth =
    path('M0 80h120v50H0z', shirt.main) +
    pattern(shirt) +
    path('M0 80H48C52 96 46 112 50 130H0Z', '#000', 'opacity=".2"') +
    path(
      'M31 94C27 104 25.6 114 25.6 126M89 94C93 104 94.4 114 94.4 126',
      'none',
      'stroke="#000" stroke-opacity=".22"',
    );
  const collar = path(
    'M48 87.6C52 94.4 68 94.4 72 87.6L75.4 88.9C71 99 49 99 44.6 88.9Z',
    shirt.collar ?? shirt.second,
  );
  // The cloth is painted as a full rectangle and cut to the torso. The collar comes after the
  // clip, so it lies on top uncut.
  return clipped('torso', TORSO, cloth) + collar;
}

function drawBeard(name: BeardName, colour: string, shade: string, lip: string): string {
  const { shape, opacity } = beards[name];
  const hair = path(shape, colour) + clipped('beard', shape, path('M36 40H59V80H36Z', shade));
  // The lip line stands outside the group, so a beard's opacity doesn't fade it.
  return `<g opacity="${opacity}">${hair}</g>${path('M60.6 61.4h5.6', 'none', `stroke="${lip}" stroke-width="1.5" opacity=".75"`)}`;
}

/** A faceless bust, 120 by 124, light from the right. */
export function drawBust({ skin, hair, hairColour, beard, shirt, tint }: Bust): string {
  // With a tint, lightness becomes a share from 0 to 1 between its dark and light ends: 0.06 and
  // below give 0, about 0.84 and above give 1, and 0.45 gives about a half.
  const ink = (colour: string) =>
    tint ? mix(tint.dark, tint.light, Math.min(1, Math.max(0, (lightness(colour) - 0.06) * 1.28))) : colour;
  const isDark = skin > 3;
  // Needs a whole number from 0 to 5; other values have no tone.
  const tone = SKIN[skin]!;
  const light = ink(tone);
  const shadow = ink(mix(tone, isDark ? '#1A0C0A' : '#5B2A2A', isDark ? 0.42 : 0.34));
  const strand = HAIR[hairColour];
  const hairLight = ink(mix(strand, '#FFE7C8', hairColour === 'black' ? 0.1 : 0.04));
  const hairShade = ink(mix(strand, '#0A0808', 0.42));
  const { behind, front, band }: Hair = hairs[hair];
  // Colours are inked before the patterns see them. The collar is filled in here, because the hair
  // band uses it too.
  const cloth: Shirt = {
    ...shirt,
    main: ink(shirt.main),
    second: ink(shirt.second),
    collar: ink(shirt.collar ?? shirt.second),
  };

  const neck =
    path('M48.6 60V82C48.6 88 46 90 43 91L60 99 77 91C74 90 71.4 88 71.4 82V60Z', light) +
    path('M48.6 60V82C48.6 88 46 90 43 91L58 98C55 91 62 85 71.4 79.6V60Z', shadow);
  const head =
    `<ellipse cx="42.8" cy="47.4" rx="3" ry="5.6" fill="${shadow}"/><ellipse cx="77.2" cy="47.4" rx="3" ry="5.6" fill="${light}"/>` +
    path(FACE, light) +
    clipped('face', FACE, path(PROFILE, shadow)) +
    path('M62.6 39.8L71.6 38.6C73.2 38.8 74.2 39.8 74.6 41.2 71.4 40.2 66.4 40.6 62.8 41.6Z', hairShade) +
    (beard ? drawBeard(beard, hairLight, hairShade, beard === 'full' ? light : shadow) : '') +
    (front
      ? path(front, hairLight) + clipped('hair', front, path('M30 0H60C56 12 57 22 58 40V70H30Z', hairShade))
      : '') +
    (band ? path(band, cloth.collar!) : '');
  // Hair behind the head comes first and needs a group of its own, because neck and shirt must
  // cover it before the head is drawn.
  return `${behind ? `${HEAD}${path(behind, hairShade)}</g>` : ''}${neck}${drawShirt(cloth)}${HEAD}${head}</g>`;
}
