/*
 * Maps loose language, region and script texts to a KXLocaleVO that the app has texts for. Both
 * public ways of creating one settle the language first, then the region and the variant, and end
 * in the private create, which adds the name and the direction. Unknown input does not fail: it
 * falls back to the language's home region, and in the end to English and the USA. The table of
 * languages holds these home regions and names, while the second forms of Chinese, Spanish and
 * Portuguese are handled in the methods.
 */
import { KXObject } from '../base/KXObject.ts';
import { ValueUtils } from '../utils/ValueUtils.ts';
import { KXLocaleVO } from './KXLocaleVO.ts';
import { LanguageDirectionEnum, LanguageEnum, LanguageVariantEnum, RegionEnum } from './localeEnums.ts';
import { supportedLocaleTags } from './supportedLocaleTags.ts';

/** Each language's home region and its name for itself; Chinese, Spanish and Portuguese have a second of both. */
const languages: Readonly<Partial<Record<LanguageEnum, readonly [home: RegionEnum, name: string]>>> = {
  en: [RegionEnum.USA, 'English'],
  fr: [RegionEnum.FRANCE, 'Français'],
  it: [RegionEnum.ITALY, 'Italiano'],
  de: [RegionEnum.GERMANY, 'Deutsch'],
  es: [RegionEnum.SPAIN, 'Español'],
  nl: [RegionEnum.NETHERLANDS, 'Nederlands'],
  pt: [RegionEnum.PORTUGAL, 'Português do Brasil'],
  pl: [RegionEnum.POLAND, 'Polski'],
  ar: [RegionEnum.SAUDI_ARABIA, 'العَرَبِيَّة'],
  ru: [RegionEnum.RUSSIA, 'Русский'],
  tr: [RegionEnum.TURKEY, 'Türkçe'],
  ja: [RegionEnum.JAPAN, '日本語'],
  ko: [RegionEnum.KOREA, '한국어'],
  zh: [RegionEnum.CHINA, '简体中文'],
  sv: [RegionEnum.SWEDEN, 'Svenska'],
  no: [RegionEnum.NORWAY, ''],
  nb: [RegionEnum.NORWAY, 'Norsk'],
  nn: [RegionEnum.NORWAY, ''],
  da: [RegionEnum.DENMARK, 'Dansk'],
  cs: [RegionEnum.CZECH, 'Čeština'],
};

/** Turns what the device, a setting or a back end calls a locale into one that the app knows. */
export class KXLocaleFactory extends KXObject {
  createLocale(languageText: string, regionText: string, variantText = ''): KXLocaleVO {
    const language = this.stringToLanguage(languageText.toLowerCase());
    // Undefined means that no script was asked for, so the region may decide it below. An unknown
    // script becomes NONE instead, which counts as chosen.
    const chosenVariant = variantText ? this.stringToLanguageVariant(variantText) : undefined;
    // The region needs the language already settled, as support is checked for the pair. An
    // undefined variant makes stringToRegion use the language's home variant.
    const region = this.stringToRegion(regionText.toUpperCase(), language, chosenVariant);
    // For "zh TW" the region is Hong Kong by now, which gives Traditional Chinese; for "zh SG" it
    // is China, which gives Simplified.
    const variant = chosenVariant ?? this.getVariantFromRegion(region);
    return this.create(region, language, variant);
  }

  /** The locale of the language's home region. */
  createLocaleFromLanguage(languageText: string, variantText?: string): KXLocaleVO {
    const language = this.stringToLanguage(languageText.toLowerCase());
    const variant =
      variantText === undefined ? this.getHomeVariant(language) : this.stringToLanguageVariant(variantText);
    // The variant matters for Chinese alone: "zh" with "Hant" leads to Hong Kong, and "zh" by
    // itself to China.
    return this.create(this.getRegionFromLanguage(language, variant), language, variant);
  }

  /** All Norwegian codes are Bokmål, all unknown languages English. */
  stringToLanguage(text: string): LanguageEnum {
    // This must precede the lookup, which would find both codes in the enum and answer them
    // unchanged.
    if (text === LanguageEnum.NORWEGIAN || text === LanguageEnum.NORWEGIAN_NYNORSK) {
      return LanguageEnum.NORWEGIAN_BOKMAL;
    }
    return ValueUtils.enumFromStringValue(LanguageEnum, text) || LanguageEnum.ENGLISH;
  }

  stringToLanguageVariant(text: string): LanguageVariantEnum {
    return ValueUtils.enumFromStringValue(LanguageVariantEnum, text) ?? LanguageVariantEnum.NONE;
  }

  /** An unknown region, and any that has no texts in the language, leads to the language's home region. */
  stringToRegion(text: string, language: LanguageEnum, variant = this.getHomeVariant(language)): RegionEnum {
    const named = ValueUtils.enumFromStringValue(RegionEnum, text);
    // Hong Kong stands in for Taiwan before the check for texts, so "TW" is looked up as "zh-HK".
    const region = named === RegionEnum.TAIWAN ? RegionEnum.HONGKONG : named;
    // The tag is built from the enum values and must match the list's spelling exactly, with a
    // lower-case language and an upper-case region. "fr-CA" isn't listed, so French in Canada
    // becomes French in France.
    const hasTexts = region !== undefined && supportedLocaleTags.includes(`${language}-${region}`);
    return hasTexts ? region : this.getRegionFromLanguage(language, variant);
  }

  getVariantFromRegion(region: RegionEnum): LanguageVariantEnum {
    if (region === RegionEnum.CHINA) return LanguageVariantEnum.CHINESE_SIMPLIFIED;
    const isTraditional = region === RegionEnum.HONGKONG || region === RegionEnum.TAIWAN;
    // Hong Kong and Taiwan both write Traditional; regions outside the Chinese ones have no
    // variant.
    return isTraditional ? LanguageVariantEnum.CHINESE_TRADITIONAL : LanguageVariantEnum.NONE;
  }

  getRegionFromLanguage(language: LanguageEnum, variant: LanguageVariantEnum): RegionEnum {
    if (language === LanguageEnum.CHINESE && variant === LanguageVariantEnum.CHINESE_TRADITIONAL) {
      return RegionEnum.HONGKONG;
    }
    // A language that is missing from the table gets the USA.
    return languages[language]?.[0] ?? RegionEnum.USA;
  }

  getLanguageName(region: RegionEnum, language: LanguageEnum, variant: LanguageVariantEnum): string {
    // These exceptions must come before the table, which has one name for each language. For
    // Portuguese the table holds the Brazilian name, so here Portugal is the exception; for
    // Spanish it holds Spain's, and Mexico is.
    if (language === LanguageEnum.SPANISH && region === RegionEnum.MEXICO) return 'Español (América Latina)';
    if (language === LanguageEnum.PORTUGUESE && region === RegionEnum.PORTUGAL) return 'Português';
    if (language === LanguageEnum.CHINESE && variant === LanguageVariantEnum.CHINESE_TRADITIONAL) return '繁體中文';
    // The table's names for "no" and "nn" are empty. stringToLanguage turns both into "nb", so
    // locales created here carry "Norsk".
    return languages[language]?.[1] ?? '';
  }

  getLanguageDirection(language: LanguageEnum): LanguageDirectionEnum {
    // Arabic is the one language laid out from right to left; a further one would have to be added
    // here.
    return language === LanguageEnum.ARABIC ? LanguageDirectionEnum.RTL : LanguageDirectionEnum.LTR;
  }

  private getHomeVariant(language: LanguageEnum): LanguageVariantEnum {
    // Simplified goes with China, the home region that the table gives for Chinese; the two must
    // stay in step.
    return language === LanguageEnum.CHINESE ? LanguageVariantEnum.CHINESE_SIMPLIFIED : LanguageVariantEnum.NONE;
  }

  private create(region: RegionEnum, language: LanguageEnum, variant: LanguageVariantEnum): KXLocaleVO {
    // The name is worked out from the final region, not the requested one: "es AR" has become
    // Spain by now and is called "Español".
    const name = this.getLanguageName(region, language, variant);
    return new KXLocaleVO(region, language, variant, name, this.getLanguageDirection(language));
  }
}
