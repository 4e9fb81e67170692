import type { QVConfigurationDAO } from '../../backend/configuration/QVConfigurationDAO.ts';
import type { Load } from '../../backend/requests/results.ts';
import { KXObject } from '../base/KXObject.ts';
import {
  MONTH_NAMES,
  MS_PER_SECOND,
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_MINUTE,
} from '../constants/appConstants.ts';
import { TextUtils } from '../utils/TextUtils.ts';
import { ValueUtils } from '../utils/ValueUtils.ts';
import { getGrammaticalNumber, GrammaticalGender, GrammaticalNumber } from './grammar.ts';
import { isolate } from './isolate.ts';
import { KXLocaleFactory } from './KXLocaleFactory.ts';
import type { KXLocaleVO } from './KXLocaleVO.ts';
import { KXLocalizationRepository } from './KXLocalizationRepository.ts';
import { LanguageEnum, RegionEnum } from './localeEnums.ts';
import { getChoiceFormat, getDecimalSeparator, getNumberFormat, getSeparator } from './localeFormats.ts';
import { supportedLocaleTags } from './supportedLocaleTags.ts';

/** What a text's form depends on. */
export interface Morphology {
  number?: GrammaticalNumber;
  gender?: GrammaticalGender;
  /** What the text counts; it stands for the number that the language uses with it. */
  count?: number;
}

type TextSource = Pick<QVConfigurationDAO, 'getLocalization' | 'getStringCatalog' | 'getStoreLocalization'>;
type JsonLoad = Load<Readonly<Record<string, unknown>>>;
/** A load answers whatever the file holds, so each answer is looked at before it is used. */
type Answer = Readonly<{ success: boolean; response?: unknown }>;

const STORE_PAUSE = SECONDS_PER_HOUR * MS_PER_SECOND;
/** Clubs that are older belong to the game's founders. */
const FIRST_ESTABLISHED = Date.UTC(2009, 4, 1, 7);

function toSpan(seconds: number): { days: number; hours: number; minutes: number } {
  return {
    days: Math.floor(seconds / SECONDS_PER_DAY),
    hours: Math.floor(seconds / SECONDS_PER_HOUR),
    minutes: Math.floor(seconds / SECONDS_PER_MINUTE),
  };
}

/** Every text that the user sees, and the user's way of writing numbers, dates and spans of time. */
export class KXLocalizationService extends KXObject {
  readonly factory = new KXLocaleFactory();
  readonly repository = new KXLocalizationRepository();
  readonly supportedLanguages = [...new Set(this.getSupportedLocales().map(({ language }) => language))];
  locale: KXLocaleVO = this.factory.createLocale(LanguageEnum.ENGLISH, RegionEnum.USA);
  private storeLocRetrieved = false;
  private latestStoreLoad = 0;

  constructor(private readonly configDAO: TextSource) {
    super();
  }

  /** Whether the texts of the store's packs have loaded. */
  get storeLocLoaded(): boolean {
    return this.storeLocRetrieved;
  }

  setLocale(language: string, region: string, variant?: string): void {
    this.locale = this.factory.createLocale(language, region, variant);
  }

  setLocaleFromLanguage(language: string, variant?: string): void {
    this.locale = this.factory.createLocaleFromLanguage(language, variant);
  }

  /** Takes `language`, `language-region` or `language-variant-region`, joined by "-" or "_". */
  setLocaleFromString(text: string): void {
    const [language = '', second, third] = text.split(text.indexOf('_') > 0 ? '_' : '-');
    if (second === undefined) this.setLocaleFromLanguage(language);
    else if (third === undefined) this.setLocale(language, second);
    else this.setLocale(language, third, second);
  }

  getSupportedLocales(): KXLocaleVO[] {
    return supportedLocaleTags.map((tag) => {
      const [language = '', region = ''] = tag.split('-');
      return this.factory.createLocale(language, region);
    });
  }

  isLanguageSupported(language: string): boolean {
    return this.supportedLanguages.some((supported) => supported === language.toLowerCase());
  }

  /** Adds the texts of a table; those of the same keys are replaced. */
  addLocalizationStrings(texts: Readonly<Record<string, unknown>>): void {
    for (const [key, text] of Object.entries(texts)) {
      if (ValueUtils.isString(text)) this.repository.set(key, text);
    }
  }

  /**
   * The text of a key, with "%1", "%2" … replaced by the arguments. Where it has no text of its own for the grammatical
   * number or gender, the plain one serves; a missing text shows as "*" and the key.
   */
  localize(key: string, args: readonly (string | number)[] = [], { number, gender, count }: Morphology = {}): string {
    const counted = count === undefined ? undefined : getGrammaticalNumber(count, this.locale.toBCPString());
    const formKey = this.getFormKey(key, number ?? counted);
    const lookupKey = gender === GrammaticalGender.FEMININE ? `IWL_${formKey}` : formKey;
    const text = this.repository.get(lookupKey) || this.repository.get(formKey) || this.repository.get(key);
    if (!text) return this.storeLocRetrieved ? this.replaceStoreText(lookupKey) : `*${lookupKey}`;
    return this.keepOrder(
      args.reduce<string>(
        (filled, argument, index) => filled.replace(`%${index + 1}`, () => this.keepOrder(String(argument))),
        text,
      ),
    );
  }

  /** The text for a count, in the form that the language has for it; "%1" is the count, the arguments follow. */
  localizeCount(key: string, count: number, args: readonly (string | number)[] = []): string {
    return this.localize(key, [this.localizeNumber(count), ...args], { count });
  }

  localizeNumber(number: number): string {
    const text = getNumberFormat(this.locale.toBCPString()).format(number);
    return text.replaceAll('\u202F', '\u00A0'); // the narrow blank can't be seen in bold figures
  }

  localizeList(facts: readonly string[]): string {
    return facts.map((fact) => this.keepOrder(fact)).join(getSeparator(this.locale.toBCPString()));
  }

  /** Lists names of which any will do. */
  localizeChoice(names: readonly string[]): string {
    return getChoiceFormat(this.locale.toBCPString()).format(names.map((name) => this.keepOrder(name)));
  }

  /** Thousands, millions and billions abbreviated, with that many decimals. */
  localizeNumberShort(number: number, decimals = 2): string {
    const magnitude = Math.abs(number);
    const separator = getDecimalSeparator(this.locale.toBCPString());
    const write = (quotient: number) =>
      (decimals > 0 ? quotient.toFixed(decimals) : String(quotient)).replace('.', separator);
    if (magnitude >= 1e9) return this.localize('number.abbreviation.billion', [write(number / 1e9)]);
    if (magnitude >= 1e6) return this.localize('number.abbreviation.million', [write(number / 1e6)]);
    if (magnitude >= 1e3) return this.localize('number.abbreviation.thousand', [write(number / 1e3)]);
    return this.localizeNumber(number);
  }

  /** The date in universal time. */
  localizeDate(date: Date): string {
    return this.localize('date.mmddyyyy', [
      TextUtils.formatToTwoDigits(date.getUTCMonth() + 1),
      TextUtils.formatToTwoDigits(date.getUTCDate()),
      date.getUTCFullYear(),
    ]);
  }

  /** The line that tells since when a club exists. */
  localizeEstablishedDate(date: Date): string {
    if (date.getTime() < FIRST_ESTABLISHED) return this.localize('controlbar.VOQFounder');
    const month = this.localize(MONTH_NAMES[date.getMonth()] ?? '');
    return this.localize('controlbar.clubinfo.established', [this.localize('date.mmyy', [month, date.getFullYear()])]);
  }

  /** The two largest units of a countdown. */
  localizeTimeRemaining(seconds: number): string {
    const { days, hours, minutes } = toSpan(seconds);
    if (days > 0) return this.localize('timespan.dayshours', [this.localizeNumber(days), hours % 24]);
    if (hours > 0) return this.localize('timespan.hoursminutes', [hours, minutes % 60]);
    if (minutes > 0) return this.localize('timespan.minutesseconds', [minutes, Math.floor(seconds) % 60]);
    return this.localizeCount('timespan.seconds', Math.floor(seconds));
  }

  localizePromoTimeRemaining(seconds: number): string {
    const { days, hours, minutes } = toSpan(seconds);
    if (days > 0) return this.localize('timespan.dayshours', [days, hours % 24]);
    if (hours > 0) return this.localize('timespan.hoursminutes', [hours, minutes % 60]);
    if (minutes > 0) return this.localizeCount('timespan.minutes', minutes);
    return this.localize('timespan.listview.seconds');
  }

  /** The largest unit of an auction's countdown; its last half minute in steps. */
  localizeAuctionTimeRemaining(seconds: number): string {
    const { days, hours, minutes } = toSpan(seconds);
    if (days > 0) return this.localizeCount('timespan.days', days);
    if (hours > 0) return this.localizeCount('timespan.hours', hours);
    if (minutes > 0) return this.localizeCount('timespan.minutes', minutes);
    if (seconds > 30) return this.localize('timespan.listview.seconds');
    const bound = seconds > 15 ? 30 : seconds > 5 ? 15 : 5;
    return this.localize('timespan.listview.underseconds', [bound]);
  }

  /** Loads the texts of the locale; they are in place when the caller's observer hears of it. */
  requestLocalization(): JsonLoad {
    const load = this.configDAO.getLocalization(this.locale);
    load.observe(this, this._onStringTable);
    this.configDAO.getStringCatalog().observe(this, this._onStringCatalog);
    return load;
  }

  requestStoreLocalization(): Load<Document> {
    this.latestStoreLoad = Date.now();
    const load = this.configDAO.getStoreLocalization();
    load.observe(this, this._onStoreTexts);
    return load;
  }

  private _onStringTable(load: JsonLoad, { success, response }: Answer): void {
    load.unobserve(this);
    if (success && ValueUtils.isObject(response)) this.addLocalizationStrings(response);
  }

  private _onStringCatalog(load: JsonLoad, { success, response }: Answer): void {
    load.unobserve(this);
    if (success && ValueUtils.isObject(response)) this.repository.setCatalog(response);
  }

  /** The texts come as an XLIFF document. */
  private _onStoreTexts(load: Load<Document>, { success, response }: Answer): void {
    load.unobserve(this);
    if (!success || !(response instanceof Document)) return;
    for (const unit of response.querySelectorAll('trans-unit[resname]:not([resname=""])')) {
      const source = unit.querySelector(':scope > source');
      this.repository.set(unit.getAttribute('resname') ?? '', source?.textContent ?? '');
    }
    this.storeLocRetrieved = true;
  }

  /** The store may have packs that are newer than its texts: these are loaded again for them, once an hour at most. */
  private replaceStoreText(key: string): string {
    if (!key.startsWith('VOQ_STORE_PACK_')) return `*${key}`;
    if (Date.now() - this.latestStoreLoad > STORE_PAUSE) this.requestStoreLocalization();
    return key.endsWith('_DESC') ? '' : this.localize('store.pack.nameless');
  }

  /** From right to left, "< 1%" would turn round. */
  keepOrder(text: string): string {
    return this.locale.isRTL() ? isolate(text) : text;
  }

  private getFormKey(key: string, number: GrammaticalNumber = GrammaticalNumber.ZERO): string {
    if (number === GrammaticalNumber.ZERO) return key;
    const forms = this.repository.getCatalogEntry(key, this.locale);
    const general = number === GrammaticalNumber.SINGULAR ? undefined : forms?.PLURAL;
    const formKey = forms?.[GrammaticalNumber[number] ?? ''] ?? general;
    return ValueUtils.isString(formKey) ? formKey : key;
  }
}
