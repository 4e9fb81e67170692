/*
 * Holds the codes from which a locale is put together: language, script, direction and region.
 * Each constant shares its name with the type of its values, so one import serves for both.
 * `KXLocaleVO` joins the codes into its text forms, so a changed value also changes the tags by
 * which formats and plural forms are looked up.
 */
import { textEnum, type EnumValue } from '../base/enums.ts';

/**
 * Locales can carry `NORWEGIAN_BOKMAL`, which `KXLocaleVO` writes as `NORWEGIAN` for the back
 * ends.
 */
export const LanguageEnum = textEnum({
  ARABIC: 'ar',
  CHINESE: 'zh',
  CZECH: 'cs',
  DANISH: 'da',
  DUTCH: 'nl',
  ENGLISH: 'en',
  FRENCH: 'fr',
  GERMAN: 'de',
  ITALIAN: 'it',
  JAPANESE: 'ja',
  KOREAN: 'ko',
  NORWEGIAN: 'no',
  NORWEGIAN_BOKMAL: 'nb',
  NORWEGIAN_NYNORSK: 'nn',
  POLISH: 'pl',
  PORTUGUESE: 'pt',
  RUSSIAN: 'ru',
  SPANISH: 'es',
  SWEDISH: 'sv',
  TURKISH: 'tr',
  UNKNOWN: '',
});
export type LanguageEnum = EnumValue<typeof LanguageEnum>;

/** The script, where a language has two. */
export const LanguageVariantEnum = textEnum({ NONE: '', CHINESE_SIMPLIFIED: 'Hans', CHINESE_TRADITIONAL: 'Hant' });
export type LanguageVariantEnum = EnumValue<typeof LanguageVariantEnum>;

export const LanguageDirectionEnum = textEnum({ LTR: 'ltr', RTL: 'rtl' });
export type LanguageDirectionEnum = EnumValue<typeof LanguageDirectionEnum>;

export const RegionEnum = textEnum({
  AUSTRALIA: 'AU',
  BRAZIL: 'BR',
  CANADA: 'CA',
  CHINA: 'CN',
  CZECH: 'CZ',
  DENMARK: 'DK',
  FRANCE: 'FR',
  GERMANY: 'DE',
  GREAT_BRITAIN: 'GB',
  HONGKONG: 'HK',
  ITALY: 'IT',
  JAPAN: 'JP',
  KOREA: 'KR',
  MEXICO: 'MX',
  NETHERLANDS: 'NL',
  NORWAY: 'NO',
  POLAND: 'PL',
  PORTUGAL: 'PT',
  RUSSIA: 'RU',
  SAUDI_ARABIA: 'SA',
  SPAIN: 'ES',
  SWEDEN: 'SE',
  TAIWAN: 'TW',
  TURKEY: 'TR',
  UK: 'UK',
  UNKNOWN: '',
  USA: 'US',
});
export type RegionEnum = EnumValue<typeof RegionEnum>;
