import { KXObject } from '../../core/base/KXObject.ts';

/** The picture for each number of points, the largest first: it stands for that many points and more. */
const IMAGES: readonly (readonly [points: number, image: number])[] = [
  [18500, 7],
  [12000, 6],
  [5900, 5],
  [2800, 4],
  [1600, 3],
  [1050, 2],
  [500, 1],
  [71, 0],
  [1, 8],
];

/** A points pack of the mobile store. What it credits, and its labels, come from the store's own article. */
export class QVQuarnMTXItemEntity extends KXObject {
  points = 0;
  isBestValue = false;
  isMostPopular = false;

  constructor(
    readonly id: string | number,
    readonly sku: string,
    readonly price: number,
    readonly currency: string,
    /** The price as the platform writes it. */
    readonly priceFormatted = '',
    readonly title = '',
  ) {
    super();
  }

  getLocalImageAssetId(): number {
    return IMAGES.find(([points]) => this.points >= points)?.[1] ?? 0;
  }
}
