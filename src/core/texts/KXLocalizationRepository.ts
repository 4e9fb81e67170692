import { KXHashTable } from '../base/KXHashTable.ts';
import { ValueUtils } from '../utils/ValueUtils.ts';
import type { KXLocaleVO } from './KXLocaleVO.ts';
import { LanguageEnum } from './localeEnums.ts';

/** The keys of a text's forms, by the names of `GrammaticalNumber`. */
type PluralForms = Readonly<Record<string, unknown>>;

/** The texts by their keys, with the catalogue of those that have plural forms. */
export class KXLocalizationRepository extends KXHashTable<string> {
  /** Each text's forms by BCP 47 tag or language. */
  readonly catalog = new KXHashTable<Readonly<Record<string, unknown>>>();
  defaultLanguage: LanguageEnum = LanguageEnum.UNKNOWN;

  /** Takes over what is sound in a catalogue file. */
  setCatalog({ defaultLanguage, strings }: Readonly<Record<string, unknown>>): void {
    this.defaultLanguage = ValueUtils.enumFromStringValue(LanguageEnum, defaultLanguage) ?? LanguageEnum.UNKNOWN;
    if (!ValueUtils.isObject(strings)) return;
    for (const [key, entry] of Object.entries(strings)) {
      if (ValueUtils.isObject(entry) && ValueUtils.isObject(entry.pluralization)) {
        this.catalog.set(key, entry.pluralization);
      }
    }
  }

  /** The forms of a text in the locale, else in its language, else in the catalogue's default language. */
  getCatalogEntry(key: string, locale: KXLocaleVO): PluralForms | undefined {
    const languages = this.catalog.get(key);
    const forms =
      languages?.[locale.toBCPString()] ?? languages?.[locale.language] ?? languages?.[this.defaultLanguage];
    return ValueUtils.isObject(forms) ? forms : undefined;
  }
}
