/*
 * Turns one club record into an object whose platform is worked out from its SKU once, at
 * construction. The four platform getters compare against that stored value, and only the badge's
 * asset id changes afterwards.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { GamePlatform } from '../../core/constants/GameSku.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';

interface PersonaClubRecord {
  readonly clubAbbr: string;
  readonly clubName: string;
  readonly established: number;
  readonly lastAccessTime: number;
  readonly assetId: number;
  readonly sku: string;
  /**
   * Must be a number, because QVPersonaEntity compares it with APP_YEAR by strict equality; it
   * parses a year such as '2026' before it constructs the club.
   */
  readonly year: number;
}

/** A club that a persona founded in one year's game, on one platform. */
export class QVPersonaClubDTO extends KXObject {
  readonly abbr: string;
  readonly name: string;
  readonly established: number;
  readonly lastAccessTime: number;
  readonly sku: string;
  readonly platform: GamePlatform;
  readonly year: number;
  /** The asset id of the club's badge. */
  assetId: number;

  constructor(record: PersonaClubRecord) {
    super();
    this.abbr = record.clubAbbr;
    this.name = record.clubName;
    this.established = record.established;
    this.lastAccessTime = record.lastAccessTime;
    this.assetId = record.assetId;
    this.sku = record.sku;
    // SKU and platform are both readonly, so they cannot drift apart; a club on another SKU needs
    // a new object.
    this.platform = VOQDataUtils.mapSkuToPlatform(record.sku);
    this.year = record.year;
  }

  setAssetId(id: number): void {
    this.assetId = id;
  }

  get isXbox(): boolean {
    return this.platform === GamePlatform.XBL;
  }

  get isPlaystation(): boolean {
    return this.platform === GamePlatform.PSN;
  }

  get isPC(): boolean {
    return this.platform === GamePlatform.PC;
  }

  get isSwitch(): boolean {
    return this.platform === GamePlatform.SWI;
  }
}
