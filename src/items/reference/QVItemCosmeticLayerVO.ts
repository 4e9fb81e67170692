import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXObject } from '../../core/base/KXObject.ts';

/** The layers of a card's artwork. The negative ones stand in for the animated ones while nothing may move. */
export const ItemLayerType = numericEnum({
  FOIL_FALLBACK: -4,
  FOIL_DYNAMIC: -3,
  ANIMATION_FALLBACK: -2,
  VFX_FALLBACK: -1,
  EMBELLISHMENT: 1,
  BG_FRAME: 2,
  ANIMATION_DYNAMIC: 3,
  VFX_DYNAMIC: 4,
  SFX: 5,
  VFX_STATIC: 6,
});
export type ItemLayerType = EnumValue<typeof ItemLayerType>;

export interface CosmeticLayer {
  readonly type: ItemLayerType;
  /** The folder of the layer's files. */
  readonly guid: string;
  readonly assetId: string;
}

/** One file of a card's artwork. */
export class QVItemCosmeticLayerVO extends KXObject implements CosmeticLayer {
  readonly type: ItemLayerType;
  readonly guid: string;
  readonly assetId: string;

  constructor({ type, guid, assetId }: CosmeticLayer) {
    super();
    this.type = type;
    this.guid = guid;
    this.assetId = assetId;
  }

  value(): CosmeticLayer {
    return { type: this.type, guid: this.guid, assetId: this.assetId };
  }

  equals(other: unknown): boolean {
    return (
      other instanceof QVItemCosmeticLayerVO &&
      other.type === this.type &&
      other.guid === this.guid &&
      other.assetId === this.assetId
    );
  }
}

/**
 * Reads layers written as "type:folder:asset", with "|" between them. A layer that lacks a part is left out, and so are
 * the marks of rarities, which can stand among them.
 */
export function parseCosmeticLayers(text: string): QVItemCosmeticLayerVO[] {
  if (text === '') return [];
  return text.split('|').flatMap((part) => {
    const [type, guid, assetId] = part.split(':');
    if (type === 'gr' || type === 'er') return [];
    if (guid === undefined || assetId === undefined) {
      console.warn(`Missing ${guid === undefined ? 'GUID' : 'asset ID'} in string: ${part}`);
      return [];
    }
    return [new QVItemCosmeticLayerVO({ type: Number(type) as ItemLayerType, guid, assetId })];
  });
}
