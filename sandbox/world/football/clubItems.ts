/*
 * Lists what a club can use to dress its matches: balls, and designs for the stadium with the
 * colours they can be searched by. It is plain data, without any logic of its own.
 */
import { ItemColor } from '../../../src/backend/wire/search.ts';

const { BLUE, GREEN, PINK, RED, WHITE, YELLOW } = ItemColor;

/** The balls of the club shop; the number names the picture. */
export const balls: readonly { readonly id: number; readonly name: string }[] = [
  { id: 1000, name: 'Plain leather' },
  { id: 1001, name: 'Corner arc' },
  { id: 1002, name: 'Pink paper' },
  { id: 1003, name: 'Four leaves' },
  { id: 1004, name: 'Floodlight' },
  { id: 1005, name: 'Winter orange' },
  { id: 1006, name: 'Checkerboard' },
  { id: 1007, name: 'Saturday gold' },
];

/** What dresses a stadium. The app names the kind beside the name. */
export interface VanityDesign {
  /**
   * The kind of design. Several designs can share one, as the two with 504 do.
   */
  readonly subtype: number;
  /**
   * Not unique beyond its own kind of item: 1001 is a design here and also the id of a ball.
   */
  readonly assetId: number;
  readonly name: string;
  /**
   * Left out where no colour describes the design; a design can have more than one.
   */
  readonly colours?: readonly ItemColor[];
}

/**
 * Sorted by subtype. Many asset ids are a 6, the subtype and a running number, so 6510002 is the
 * second of 510. Those of 505 and of 516 to 519 differ, so an id can't be worked out from the
 * subtype.
 */
export const vanityDesigns: readonly VanityDesign[] = [
  { subtype: 500, assetId: 6500001, name: 'Four leaves' },
  { subtype: 500, assetId: 6500002, name: 'Pink wall', colours: [PINK] },
  { subtype: 503, assetId: 6503001, name: 'Rising sun' },
  { subtype: 504, assetId: 6504001, name: 'Felt and chalk', colours: [GREEN, WHITE] },
  { subtype: 504, assetId: 6504002, name: 'Harbour blue', colours: [BLUE] },
  { subtype: 505, assetId: 1001, name: 'Wide stripes' },
  { subtype: 505, assetId: 1002, name: 'Checkerboard' },
  { subtype: 506, assetId: 6506001, name: 'White chalk', colours: [WHITE] },
  { subtype: 506, assetId: 6506002, name: 'Pink chalk', colours: [PINK] },
  { subtype: 507, assetId: 6507001, name: 'Square frame' },
  { subtype: 508, assetId: 6508001, name: 'Giant lantern' },
  { subtype: 509, assetId: 6509001, name: 'Brick red', colours: [RED] },
  { subtype: 510, assetId: 6510001, name: 'Felt green', colours: [GREEN] },
  { subtype: 510, assetId: 6510002, name: 'Cup gold', colours: [YELLOW] },
  { subtype: 511, assetId: 6511001, name: 'Corner cannon' },
  { subtype: 512, assetId: 6512001, name: 'Paper storm' },
  { subtype: 513, assetId: 6513001, name: 'Silver rain' },
  { subtype: 514, assetId: 6514001, name: 'Last minute' },
  { subtype: 516, assetId: 6871000, name: 'Brass band' },
  { subtype: 517, assetId: 6872000, name: 'Ship’s horn' },
  { subtype: 518, assetId: 6873000, name: 'The Rovers' },
  { subtype: 519, assetId: 6874000, name: 'Rolling drums' },
  { subtype: 520, assetId: 6520001, name: 'The scarecrow' },
  { subtype: 521, assetId: 6521001, name: 'Long cloth' },
  { subtype: 522, assetId: 6522001, name: 'Four corners' },
  { subtype: 523, assetId: 6523001, name: 'Mosaic' },
  { subtype: 524, assetId: 6524001, name: 'Velvet box' },
  { subtype: 525, assetId: 6525001, name: 'Rolling wave' },
];
