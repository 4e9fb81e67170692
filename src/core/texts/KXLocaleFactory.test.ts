/*
 * Checks which supported locale comes out of a language, region and script, and how that locale is
 * written in each form. The helper create turns a short text such as "zh DE Hant" into a call of
 * the factory, so that the tables stay readable.
 */
import { expect, test } from 'vitest';
import { KXLocaleFactory } from './KXLocaleFactory.ts';
import { KXLocaleVO } from './KXLocaleVO.ts';

const factory = new KXLocaleFactory();

function create(text: string): KXLocaleVO {
  // A single word leaves the region empty and so takes the way through createLocaleFromLanguage; a
  // third word is the script.
  const [language = '', region = '', variant] = text.split(' ');
  return region ? factory.createLocale(language, region, variant) : factory.createLocaleFromLanguage(language, variant);
}

// In "zh DE Hant" the region has no Chinese texts, so the script picks the home region, Hong Kong.
// Without a script, as in "zh SG", it is China.
test.each([
  ['en GB', 'en_US', 'English'],
  ['EN de', 'en_US', 'English'],
  ['de IT', 'de_DE', 'Deutsch'],
  ['tr DE', 'tr_TR', 'Türkçe'],
  ['xx XX', 'en_US', 'English'],
  ['fr CA', 'fr_FR', 'Français'],
  ['es AR', 'es_ES', 'Español'],
  ['es MX', 'es_MX', 'Español (América Latina)'],
  ['pt', 'pt_PT', 'Português'],
  ['pt BR', 'pt_BR', 'Português do Brasil'],
  ['zh', 'zh_Hans_CN', '简体中文'],
  ['zh TW', 'zh_Hant_HK', '繁體中文'],
  ['zh SG', 'zh_Hans_CN', '简体中文'],
  ['zh DE Hant', 'zh_Hant_HK', '繁體中文'],
  ['no NO', 'nb_NO', 'Norsk'],
  ['nn', 'nb_NO', 'Norsk'],
])('makes of "%s" the locale %s', (text, result, name) => {
  const locale = create(text);
  expect([locale.value(), locale.name]).toEqual([result, name]);
});

test('Chinese without a region follows its script', () => {
  // The helper would take the second word for a region, so the factory is called directly.
  expect(factory.createLocaleFromLanguage('zh', 'Hant').value()).toBe('zh_Hant_HK');
});

test.each([
  ['zh HK', 'zh-HK', 'zh-HK', 'zh_HK', 'zh-Hant'],
  ['nb NO', 'nb-NO', 'no-NO', 'no_NO', 'nb-NO'],
  ['es ES', 'es-ES', 'es-ES', 'es_ES', 'es'],
  ['es MX', 'es-MX', 'es-MX', 'es_MX', 'es-MX'],
  ['pt BR', 'pt-BR', 'pt-BR', 'pt_BR', 'pt-BR'],
  ['fr FR', 'fr-FR', 'fr-FR', 'fr_FR', 'fr'],
])('writes "%s" as each partner wants it', (text, ...forms) => {
  // The forms follow the order of the calls below: BCP, MIRV, network, store.
  const locale = create(text);
  expect([
    locale.toBCPString(),
    locale.toKXMIRVString(),
    locale.toKXNetworkString(),
    locale.toKXXStoreString(),
  ]).toEqual(forms);
});

test('the BCP form names the script or leaves the region out when asked', () => {
  const locale = create('zh HK');
  expect([locale.toBCPString({ variant: true }), locale.toBCPString({ variant: true, region: false })]).toEqual([
    'zh-Hant-HK',
    'zh-Hant',
  ]);
});

test('locales are equal whatever their names', () => {
  const { region, language, variant, direction } = create('de DE');
  // Only the name differs here, "German" instead of "Deutsch"; the Spanish pair below differs in
  // its region.
  expect(create('de DE').equals(new KXLocaleVO(region, language, variant, 'German', direction))).toBe(true);
  expect(create('es ES').equals(create('es MX'))).toBe(false);
});
