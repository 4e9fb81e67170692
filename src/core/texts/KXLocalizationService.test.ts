/*
 * Checks how texts, numbers, dates and spans of time come out in the supported locales, and how
 * the service copes with damaged tables. Up to the locale tests, each test gets a new service and
 * fills its repository directly, so nothing is requested through it. The last three tests call
 * `connect` first and use the shared `services.Localization`, because they follow a real load from
 * the request to the stored texts. There `serveFiles` puts chosen contents in place of the app's
 * own files.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { services } from '../../registries.ts';
import { GrammaticalGender, GrammaticalNumber } from './grammar.ts';
import { KXLocalizationService } from './KXLocalizationService.ts';
import { supportedLocaleTags } from './supportedLocaleTags.ts';

let texts: KXLocalizationService;

beforeEach(() => {
  // The constructor only keeps its source, and only the request methods read it, so an empty
  // object will do while a test calls none of them. The locale starts as en-US.
  texts = new KXLocalizationService({} as ConstructorParameters<typeof KXLocalizationService>[0]);
});

async function load(path: string): Promise<Record<string, unknown>> {
  return (await fetch(path)).json() as Promise<Record<string, unknown>>;
}

/**
 * Fills the service through the same two methods that its load handlers use, but without a
 * request, so the texts are in place once this resolves.
 */
async function loadEnglish(): Promise<void> {
  texts.addLocalizationStrings(await load('/loc/en-US.json'));
  texts.repository.setCatalog(await load('/config/string-catalog.json'));
}

test('fills in the arguments in their order', () => {
  texts.addLocalizationStrings({ score: '%1 of %2', price: 'for %1' });
  expect(texts.localize('score', [3, 10])).toBe('3 of 10');
  // Arguments go in one after the other, each at the first match: "%1 of %2" becomes "%2 of %2",
  // and then "x" takes the first "%2".
  expect(texts.localize('score', ['%2', 'x'])).toBe('x of %2');
  // "$&" and "$'" are patterns in a replacement string; they stay as written because the service
  // passes a function to `replace`.
  expect(texts.localize('price', ["$& $' coins"])).toBe("for $& $' coins");
  expect(texts.localize('absent', [3])).toBe('*absent');
});

test('chooses the form for a number and a gender, else the plain text', () => {
  const forms = { SINGULAR: 'star', PLURAL: 'stars' };
  texts.repository.setCatalog({ defaultLanguage: 'en', strings: { star: { pluralization: { en: forms } } } });
  texts.addLocalizationStrings({ star: 'one', stars: 'many', IWL_stars: 'many (f)' });
  const localize = (number?: GrammaticalNumber, gender?: GrammaticalGender) =>
    texts.localize('star', [], { number, gender });
  const { ZERO, SINGULAR, PLURAL, PLURAL_FEW } = GrammaticalNumber;
  // ZERO takes the plain key without asking the catalogue. PLURAL_FEW has no form of its own here
  // and falls back on PLURAL, thus on the key "stars".
  expect([ZERO, SINGULAR, PLURAL, PLURAL_FEW].map((number) => localize(number))).toEqual([
    'one',
    'one',
    'many',
    'many',
  ]);
  expect(localize(PLURAL, GrammaticalGender.FEMININE)).toBe('many (f)');
  // There is no "IWL_star", so the text of the form without the prefix serves; a text that is
  // missing altogether is shown with the prefix.
  expect(localize(SINGULAR, GrammaticalGender.FEMININE)).toBe('one');
  expect(texts.localize('absent', [], { gender: GrammaticalGender.FEMININE })).toBe('*IWL_absent');
});

test('keeps latin texts and figures in their order where the language runs from right to left', () => {
  texts.addLocalizationStrings({ formation: 'التشكيلة %1', left: '%1 left', name: 'Home' });
  expect(texts.localize('formation', ['4-3-3'])).toBe('التشكيلة 4-3-3');
  texts.setLocaleFromString('ar-SA');
  // Only the argument gets the isolating marks, as the whole text contains Arabic letters. In the
  // next case it is the other way round: "3" is all digits and stays bare, while "3 left" is
  // wrapped as a whole.
  expect(texts.localize('formation', ['4-3-3'])).toBe('التشكيلة \u20684-3-3\u2069');
  expect(texts.localize('left', [3])).toBe('\u20683 left\u2069');
  expect(texts.localize('name')).toBe('Home');
});

test('takes what is sound in a damaged table or catalogue', () => {
  texts.addLocalizationStrings({ good: 'text', number: 1, nothing: null, list: ['x'] });
  expect(texts.repository.keys()).toEqual(['good']);
  // Each catalogue is damaged at another level. In the last one the entry for "en-US" is found
  // before the one for "en" and is no object, so the plain key serves.
  for (const catalogue of [
    {},
    { defaultLanguage: 7, strings: 'x' },
    { strings: { good: null, a: { pluralization: 'x' } } },
    { defaultLanguage: 'en', strings: { good: { pluralization: { en: { PLURAL: 5 }, 'en-US': 'x' } } } },
  ]) {
    texts.repository.setCatalog(catalogue);
    expect(texts.localize('good', [], { number: GrammaticalNumber.PLURAL })).toBe('text');
  }
});

test('writes numbers as each of its locales does', () => {
  const written = texts.getSupportedLocales().map((locale) => {
    texts.locale = locale;
    // Turns each kind of blank between the digits into a plain one, so that the table below can be
    // read and typed.
    const numbers = [9999.5, 1234567.891].map((number) => texts.localizeNumber(number).replace(/\s/g, ' '));
    return [locale.toBCPString(), ...numbers];
  });
  // Some locales group only from five digits on, hence "9999,5" beside "1.234.567,891" in Italian.
  // Arabic is written with the en-US format.
  expect(written).toEqual([
    ['en-US', '9,999.5', '1,234,567.891'],
    ['fr-FR', '9 999,5', '1 234 567,891'],
    ['it-IT', '9999,5', '1.234.567,891'],
    ['de-DE', '9.999,5', '1.234.567,891'],
    ['es-ES', '9999,5', '1.234.567,891'],
    ['nl-NL', '9.999,5', '1.234.567,891'],
    ['pt-PT', '9999,5', '1 234 567,891'],
    ['pt-BR', '9.999,5', '1.234.567,891'],
    ['pl-PL', '9999,5', '1 234 567,891'],
    ['ar-SA', '9,999.5', '1,234,567.891'],
    ['ru-RU', '9999,5', '1 234 567,891'],
    ['tr-TR', '9.999,5', '1.234.567,891'],
    ['es-MX', '9,999.5', '1,234,567.891'],
    ['ja-JP', '9,999.5', '1,234,567.891'],
    ['ko-KR', '9,999.5', '1,234,567.891'],
    ['zh-CN', '9,999.5', '1,234,567.891'],
    ['zh-HK', '9,999.5', '1,234,567.891'],
    ['sv-SE', '9 999,5', '1 234 567,891'],
    ['nb-NO', '9 999,5', '1 234 567,891'],
    ['da-DK', '9.999,5', '1.234.567,891'],
    ['cs-CZ', '9 999,5', '1 234 567,891'],
  ]);
  expect(written.map(([tag]) => tag)).toEqual(supportedLocaleTags);
});

// The limits belong to the larger unit, so 1000 is already "1,00K". With 0 decimals the quotient
// isn't rounded: 1500 gives "1,5K". Below a thousand the decimals play no part.
test.each([
  [999, undefined, '999'],
  [1000, undefined, '1,00K'],
  [1234567, 1, '1,2M'],
  [1e9, undefined, '1,00B'],
  [1500, 0, '1,5K'],
  [-1500, 1, '-1,5K'],
  [-5, 1, '-5'],
])('shortens %d with %s decimals', async (number, decimals, text) => {
  await loadEnglish();
  // The locale decides only the separator here; the abbreviations still come from the English
  // table.
  texts.setLocaleFromString('de-DE');
  expect(texts.localizeNumberShort(number, decimals)).toBe(text);
});

const [MINUTE, HOUR, DAY] = [60, 3600, 86400];

// The columns are the seconds, then the plain, the promotion's and the auction's text. One second
// short of a day gives 23 hours and 1439 minutes, of which 1439 % 60 = 59 are shown. The rows 31,
// 30, 15 and 5 sit on the auction's limits, where each bound includes its own value.
test.each([
  [DAY + HOUR + 1, '1 d 1 h', '1 d 1 h', '1 day'],
  [2 * DAY, '2 d 0 h', '2 d 0 h', '2 days'],
  [HOUR + MINUTE + 1, '1 h 1 min', '1 h 1 min', '1 h'],
  [DAY - 1, '23 h 59 min', '23 h 59 min', '23 h'],
  [121.17, '2 min 1 s', '2 min', '2 min'],
  [MINUTE, '1 min 0 s', '1 min', '1 min'],
  [31, '31 s', 'under 1 min', 'under 1 min'],
  [30, '30 s', 'under 1 min', 'under 30 s'],
  [15, '15 s', 'under 1 min', 'under 15 s'],
  [5, '5 s', 'under 1 min', 'under 5 s'],
])('counts down %d seconds', async (seconds, plain, promotion, auction) => {
  await loadEnglish();
  const written = [
    texts.localizeTimeRemaining(seconds),
    texts.localizePromoTimeRemaining(seconds),
    texts.localizeAuctionTimeRemaining(seconds),
  ];
  expect(written.map((text) => text.replaceAll('\u00A0', ' '))).toEqual([plain, promotion, auction]);
});

test.each([
  ['en-US', ['0 many', '1 one', '2 many', '5 many', '21 many']],
  ['ru-RU', ['0 many', '1 one', '2 few', '5 many', '21 one']],
  ['pl-PL', ['0 many', '1 one', '2 few', '5 many', '21 many']],
  ['ar-SA', ['0 many', '1 one', '2 two', '5 few', '21 many']],
  ['ja-JP', ['0 many', '1 many', '2 many', '5 many', '21 many']],
])('in %s each count has its form', (locale, written) => {
  // There is no PLURAL form, so a count without a form of its own ends at the plain key, "many".
  // Arabic 21 is such a case: its category has no entry here.
  const forms = { SINGULAR: 'goals.one', PLURAL_TWO: 'goals.two', PLURAL_FEW: 'goals.few' };
  // The forms stand under "en" alone; the other languages reach them through the default language.
  texts.repository.setCatalog({ defaultLanguage: 'en', strings: { goals: { pluralization: { en: forms } } } });
  texts.addLocalizationStrings({
    goals: '%1 many%2',
    'goals.one': '%1 one%2',
    'goals.two': '%1 two%2',
    'goals.few': '%1 few%2',
  });
  texts.setLocaleFromString(locale);
  // Arabic wraps the text in isolating marks; without them one kind of expected text fits every
  // locale.
  const write = (count: number) => texts.localizeCount('goals', count, ['']).replace(/[\u2068\u2069]/g, '');
  expect([0, 1, 2, 5, 21].map(write)).toEqual(written);
});

test('writes dates', async () => {
  await loadEnglish();
  // 23:30 at five hours behind UTC is 04:30 on the next day in UTC, hence the 5th.
  expect(texts.localizeDate(new Date('2026-03-04T23:30:00-05:00'))).toBe('03/05/2026');
  // Months count from 0, so 4 is May. This instant itself no longer counts as a founder's, only
  // what lies before it.
  const founders = Date.UTC(2009, 4, 1, 7);
  expect(texts.localizeEstablishedDate(new Date(founders - 1000))).toBe('Founding club');
  expect(texts.localizeEstablishedDate(new Date(founders))).toBe('Since May 2009');
});

// "zh_Hant_HK" is split into language, script and region; the tag leaves the script out unless
// asked for it. "pt" has no region, so the factory supplies one.
test.each([
  ['zh_Hant_HK', 'zh-HK'],
  ['zh-Hant-HK', 'zh-HK'],
  ['pt', 'pt-PT'],
  ['pt_BR', 'pt-BR'],
  ['', 'en-US'],
])('reads the locale "%s"', (text, tag) => {
  texts.setLocaleFromString(text);
  expect(texts.locale.toBCPString()).toBe(tag);
});

test('offers its languages whatever their case', () => {
  // The supported languages come from the locale tags, which have Norwegian as "nb" and not as
  // "no".
  expect(['NB', 'cs', 'no', 'fi'].map((language) => texts.isLanguageSupported(language))).toEqual([
    true,
    true,
    false,
    false,
  ]);
});

/** Answers the app's own files; the sandbox answers everything else. */
function serveFiles(files: Record<string, string>): void {
  // Must be read before the stub is set, or the stub would call itself for the URLs it passes on.
  const passOn = fetch;
  vi.stubGlobal('fetch', (url: string, init?: RequestInit) => {
    const name = Object.keys(files).find((file) => url.startsWith(file));
    return name === undefined ? passOn(url, init) : Promise.resolve(new Response(files[name]));
  });
}

test('the texts of the locale are in place when the caller hears of them', async () => {
  await connect();
  const { Localization } = services;
  const catalogue = { defaultLanguage: 'en', strings: { goal: { pluralization: { fr: { PLURAL: 'goals' } } } } };
  const table = { goal: 'but', goals: 'buts' };
  serveFiles({ 'loc/fr-FR.json': JSON.stringify(table), 'config/string-catalog.json': JSON.stringify(catalogue) });
  // Has to come before the request, which passes on the locale of that moment.
  Localization.setLocaleFromString('fr-FR');
  expect((await resultOf(Localization.requestLocalization())).success).toBe(true);
  expect(Localization.localize('goal')).toBe('but');
  // The returned load covers the table only. The catalogue is a load of its own and may arrive
  // later, so its plural form is waited for.
  await vi.waitFor(() => expect(Localization.localize('goal', [], { number: GrammaticalNumber.PLURAL })).toBe('buts'));
});

// The contents are JSON that is cut off, a list, null and a page of markup; none of them yields a
// text for "goal".
test.each(['{"goal": "bu', '[]', 'null', '<html></html>'])('the start survives the files "%s"', async (content) => {
  await connect();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { Localization } = services;
  serveFiles({ 'loc/en-US.json': content, 'config/string-catalog.json': content });
  await resultOf(Localization.requestLocalization());
  expect(Localization.localize('goal', [], { number: GrammaticalNumber.PLURAL })).toBe('*goal');
});

test('takes the names of the packs from the content host', async () => {
  await connect();
  const { Localization } = services;
  expect(Localization.storeLocLoaded).toBe(false);
  await resultOf(Localization.requestStoreLocalization());
  // The handler sets this after storing the texts, and only if the answer was a `Document`.
  expect(Localization.storeLocLoaded).toBe(true);
  expect(Localization.repository.length).toBeGreaterThan(0);
});
