import { KXObject } from '../../core/base/KXObject.ts';
import { CosmeticType } from '../enums/itemEnums.ts';

interface AssetFile {
  readonly file?: string;
  readonly guid?: string;
}

/** An entry of the cosmetics file. */
export interface HyperCosmeticRecord {
  readonly type?: CosmeticType;
  readonly subtype?: number;
  readonly assetFiles?: readonly AssetFile[];
}

/** The names of the files of a still foil and of its moving frames hold these. */
const STILL = '_e_si_';
const ANIMATED = '_e_ss_';

/** Something special about single copies of a card: a foil, or a signature in place of the figures. */
export class QVHyperCosmeticDTO extends KXObject {
  readonly type: CosmeticType;
  readonly subtype: number;
  // The pictures of a foil, as folder and number: there are both or neither.
  readonly staticAssetGuid: string | undefined;
  readonly staticAssetId: string | undefined;
  readonly animatedAssetGuid: string | undefined;
  readonly animatedAssetId: string | undefined;

  constructor(record: HyperCosmeticRecord = {}) {
    super();
    this.type = record.type || CosmeticType.None;
    this.subtype = record.subtype ?? 0;
    const files = this.isFoilCosmetic ? (record.assetFiles ?? []) : [];
    const still = files.find(({ file }) => file?.includes(STILL));
    const animated = files.find(({ file }) => file?.includes(ANIMATED));
    if (still?.guid && still.file) {
      this.staticAssetGuid = still.guid;
      this.staticAssetId = /_([^._]+)\.png$/.exec(still.file)?.[1] ?? String(this.subtype);
    }
    if (animated?.guid && animated.file) {
      this.animatedAssetGuid = animated.guid;
      this.animatedAssetId = /_(\d+)\.png$/.exec(animated.file)?.[1] ?? String(this.subtype);
    }
  }

  get isFoilCosmetic(): boolean {
    return this.type === CosmeticType.Foil;
  }

  get isHiddenStatCosmetic(): boolean {
    return this.type === CosmeticType.HiddenStats;
  }
}
