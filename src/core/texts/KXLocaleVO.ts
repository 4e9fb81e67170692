import { KXObject } from '../base/KXObject.ts';
import { LanguageDirectionEnum, LanguageEnum, LanguageVariantEnum, RegionEnum } from './localeEnums.ts';

const languagesInOtherScripts: readonly LanguageEnum[] = [
  LanguageEnum.JAPANESE,
  LanguageEnum.KOREAN,
  LanguageEnum.CHINESE,
  LanguageEnum.ARABIC,
  LanguageEnum.RUSSIAN,
];
const languagesWithRegionInStore: readonly LanguageEnum[] = [
  LanguageEnum.CZECH,
  LanguageEnum.DANISH,
  LanguageEnum.DUTCH,
  LanguageEnum.NORWEGIAN_BOKMAL,
  LanguageEnum.PORTUGUESE,
  LanguageEnum.SWEDISH,
];

function join(separator: string, ...parts: string[]): string {
  return parts.filter((part) => part !== '').join(separator);
}

/** One locale and its text forms; `KXLocaleFactory` makes them. */
export class KXLocaleVO extends KXObject {
  constructor(
    readonly region: RegionEnum,
    readonly language: LanguageEnum,
    readonly variant: LanguageVariantEnum,
    /** The language's name in that language. */
    readonly name: string,
    readonly direction: LanguageDirectionEnum,
  ) {
    super();
  }

  /** The form that is stored, `zh_Hant_HK`. */
  override toString(): string {
    return this.variant === LanguageVariantEnum.NONE
      ? `${this.language}_${this.region}`
      : `${this.language}_${this.variant}_${this.region}`;
  }

  value(): string {
    return this.toString();
  }

  equals(other: unknown): boolean {
    return other instanceof KXLocaleVO && other.value() === this.value();
  }

  /** The BCP 47 form, which also names the locale's string table. */
  toBCPString({ variant = false, region = true } = {}): string {
    return join('-', this.language, variant ? this.variant : '', region ? this.region : '');
  }

  /** The form of the game-mode back end's sign-in and of the store's texts. */
  toKXMIRVString(): string {
    const region = this.region === RegionEnum.TAIWAN ? RegionEnum.HONGKONG : this.region;
    return `${this.getPlainLanguage()}-${region}`;
  }

  /** The form of the identity platform. */
  toKXNetworkString(): string {
    return `${this.getPlainLanguage()}_${this.region}`;
  }

  /** The form of the web store. */
  toKXXStoreString(): string {
    if (this.language === LanguageEnum.CHINESE) return join('-', this.language, this.variant);
    const withRegion =
      languagesWithRegionInStore.includes(this.language) ||
      (this.language === LanguageEnum.SPANISH && this.region === RegionEnum.MEXICO);
    return withRegion ? join('-', this.language, this.region) : this.language;
  }

  isValid(): boolean {
    return this.language !== LanguageEnum.UNKNOWN && this.region !== RegionEnum.UNKNOWN;
  }

  isRTL(): boolean {
    return this.direction === LanguageDirectionEnum.RTL;
  }

  usesLatinAlphabet(): boolean {
    return !languagesInOtherScripts.includes(this.language);
  }

  /** Back ends know Norwegian by one code. */
  private getPlainLanguage(): LanguageEnum {
    return this.language === LanguageEnum.NORWEGIAN_BOKMAL ? LanguageEnum.NORWEGIAN : this.language;
  }
}
