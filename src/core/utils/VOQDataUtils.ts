/*
 * Reads a SKU such as QLM26PS5 as a prefix, two digits of the year and a platform suffix of three
 * characters. The suffix picks a row of one table, and the platform lookups answer from that row.
 * Each lookup has its own fallback for a code without a row, so callers get a value and no
 * exception.
 */
import { APP_YEAR } from '../constants/appConstants.ts';
import { GameGroup, GamePlatform, GameSku, PlatformSuffix, QORPlatform } from '../constants/GameSku.ts';
import type { KXLocalizationService } from '../texts/KXLocalizationService.ts';
import { ValueUtils } from './ValueUtils.ts';

/** The SKUs of the console and PC editions; those of the phone and web editions look different. */
const JW_SKU_PATTERN = /^QLM(\d{2})([A-Z0-9]{3})$/;

/**
 * What one platform suffix stands for in each of the vocabularies that the lookups translate to.
 */
interface Edition {
  sku: GameSku;
  platform: GamePlatform;
  telemetry: QORPlatform;
  group: GameGroup;
  nameKey: string;
}

/**
 * The record type demands a row for every suffix, so a new suffix without one doesn't compile. PCC
 * and STM differ in their SKU alone, SWI and SPR in SKU and name.
 */
const editions: Readonly<Record<PlatformSuffix, Edition>> = {
  PCC: {
    sku: GameSku.PC,
    platform: GamePlatform.PC,
    telemetry: QORPlatform.PC,
    group: GameGroup.PC,
    nameKey: 'platform.pc',
  },
  STM: {
    sku: GameSku.STEAM,
    platform: GamePlatform.PC,
    telemetry: QORPlatform.PC,
    group: GameGroup.PC,
    nameKey: 'platform.pc',
  },
  PS4: {
    sku: GameSku.PS4,
    platform: GamePlatform.PSN,
    telemetry: QORPlatform.PS4,
    group: GameGroup.PS4,
    nameKey: 'platform.console.ps4',
  },
  PS5: {
    sku: GameSku.PS5,
    platform: GamePlatform.PSN,
    telemetry: QORPlatform.PS5,
    group: GameGroup.PS5,
    nameKey: 'platform.console.ps5',
  },
  XBO: {
    sku: GameSku.XBO,
    platform: GamePlatform.XBL,
    telemetry: QORPlatform.XBO,
    group: GameGroup.XONE,
    nameKey: 'platform.console.xboxOne',
  },
  XSX: {
    sku: GameSku.XBX,
    platform: GamePlatform.XBL,
    telemetry: QORPlatform.XBSX,
    group: GameGroup.XBSX,
    nameKey: 'platform.console.xboxX',
  },
  SWI: {
    sku: GameSku.SWI,
    platform: GamePlatform.SWI,
    telemetry: QORPlatform.SWITCH,
    group: GameGroup.NX,
    nameKey: 'platform.console.switch',
  },
  SPR: {
    sku: GameSku.SPR,
    platform: GamePlatform.SWI,
    telemetry: QORPlatform.SWITCH,
    group: GameGroup.NX,
    nameKey: 'platform.console.sprout',
  },
};

/**
 * Keyed by the whole SKU, as these codes don't fit the pattern with a suffix; only an exact match
 * is found.
 */
const telemetryOfOtherEditions = new Map<string, QORPlatform>([
  [GameSku.ANDROID, QORPlatform.ANDROID],
  [GameSku.IOS, QORPlatform.IOS],
  [GameSku.WEB, QORPlatform.WEB],
]);

/** What the game's SKU codes say: year and platform. */
export class VOQDataUtils {
  static isValidJWSku(sku: string): boolean {
    return JW_SKU_PATTERN.test(sku);
  }

  /**
   * A code that doesn't fit the pattern and a suffix that isn't in the enum both give undefined.
   */
  static getSkuPlatformSuffix(sku: string): PlatformSuffix | undefined {
    return ValueUtils.enumFromStringValue(PlatformSuffix, JW_SKU_PATTERN.exec(sku)?.[2]);
  }

  /**
   * Looks at the beginning alone, so a code with an unknown suffix still has a year: 26 becomes
   * 2026.
   */
  static getSkuYear(sku: string): number | undefined {
    const year = /^QLM(\d{2})/.exec(sku)?.[1];
    return year === undefined ? undefined : 2000 + Number(year);
  }

  /**
   * A code without a year is taken as this year's, which makes the answer false.
   */
  static isPreviousYearSku(sku: string): boolean {
    return (this.getSkuYear(sku) ?? APP_YEAR) < APP_YEAR;
  }

  /** This year's SKU of the same console or PC platform. */
  static mapSkuToCurrentYear(sku: string): GameSku {
    // The year in the code plays no part; the row's SKU is returned for any year.
    return this.getEdition(sku)?.sku ?? GameSku.UNKNOWN;
  }

  static mapSkuToPlatform(sku: string): GamePlatform {
    return this.getEdition(sku)?.platform ?? GamePlatform.NONE;
  }

  /**
   * The suffix table goes first, then the whole code is looked up among the other editions.
   */
  static mapSkuToQorPlatform(sku: string): QORPlatform {
    return this.getEdition(sku)?.telemetry ?? telemetryOfOtherEditions.get(sku) ?? QORPlatform.UNKNOWN;
  }

  /**
   * PC is also the answer for phone, web and unknown codes, so it doesn't prove a PC edition.
   */
  static mapSkuToGameGroup(sku: string): GameGroup {
    return this.getEdition(sku)?.group ?? GameGroup.PC;
  }

  /** The platform's name for the user; empty for the phone and web editions. */
  static getLocalizedConsoleName(sku: string, localizer: Pick<KXLocalizationService, 'localize'>): string {
    const edition = this.getEdition(sku);
    return edition ? localizer.localize(edition.nameKey) : '';
  }

  /**
   * The one way from a code to its row; the lookups above rely on undefined for a code that has
   * none.
   */
  private static getEdition(sku: string): Edition | undefined {
    const suffix = this.getSkuPlatformSuffix(sku);
    return suffix && editions[suffix];
  }
}
