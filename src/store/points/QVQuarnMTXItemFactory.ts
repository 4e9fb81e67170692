import { isAndroid } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { QVQuarnMTXItemEntity } from './QVQuarnMTXItemEntity.ts';

/** One product as the maker's mobile SDK lists it. */
export interface MTXCatalogEntry {
  readonly id: string | number;
  readonly sku: string | number;
  readonly price: number;
  readonly currency: string;
  readonly title?: string;
  readonly priceFormatted?: string;
}

/** Android's store puts the app's name in brackets behind a product's title. */
const bracketedPart = /\s*\([^)]*\)\s*/g;

export class QVQuarnMTXItemFactory extends KXObject {
  generateMTXItemArray(entries: readonly MTXCatalogEntry[]): QVQuarnMTXItemEntity[] {
    return entries.map((entry) => this.generateMTXItem(entry));
  }

  generateMTXItem({ id, sku, price, currency, priceFormatted, title = '' }: MTXCatalogEntry): QVQuarnMTXItemEntity {
    const plainTitle = isAndroid() ? title.replace(bracketedPart, ' ').trim() : title;
    return new QVQuarnMTXItemEntity(id, String(sku), price, currency, priceFormatted, plainTitle);
  }
}
