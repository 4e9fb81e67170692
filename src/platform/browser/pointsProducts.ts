export interface PointsProduct {
  readonly sku: string;
  readonly points: number;
  readonly price: number;
}

/** What the mobile store of a browser sells. The sandbox credits the points and lists the products under the same SKUs. */
export const pointsProducts: readonly PointsProduct[] = [
  { sku: 'kvaro.points.500', points: 500, price: 4.99 },
  { sku: 'kvaro.points.1050', points: 1050, price: 9.99 },
  { sku: 'kvaro.points.1600', points: 1600, price: 14.99 },
  { sku: 'kvaro.points.2800', points: 2800, price: 24.99 },
  { sku: 'kvaro.points.5900', points: 5900, price: 49.99 },
  { sku: 'kvaro.points.12000', points: 12000, price: 99.99 },
];

export const POINTS_CURRENCY = 'EUR';
