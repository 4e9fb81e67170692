import { JWRewardItemAssetType } from '../../../backend/wire/objectives.ts';
import { KXObject } from '../../../core/base/KXObject.ts';

/** What the season's back end tells of an item of another of the game's modes. */
export interface CatalogueAttributes {
  readonly assettype: JWRewardItemAssetType;
  readonly catalogid: number;
  /** A `JWConsumableItemAssetType` for consumables. */
  readonly clientattributename: string;
  /** The modes that can use it, with bars between them. */
  readonly mode: string;
  /** Only tokens for the premium pass have one: -1 when they are good for any season. */
  readonly effectvalue?: number;
  /** The season of a token. */
  readonly texturevariationid?: number;
}

/** An item of another of the game's modes, such as boots or a celebration. */
export class JWItemEntity extends KXObject {
  readonly assetName: string;
  readonly assetType: JWRewardItemAssetType;
  readonly categoryId: number;
  readonly gameModes: string;

  constructor({ assettype, catalogid, clientattributename, mode }: CatalogueAttributes) {
    super();
    this.assetName = clientattributename;
    this.assetType = assettype;
    this.categoryId = catalogid;
    this.gameModes = mode;
  }

  get isConsumable(): boolean {
    return this.assetType === JWRewardItemAssetType.ASSET_TYPE_CONSUMABLE;
  }
}
