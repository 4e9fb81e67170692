/*
 * Checks the odds view through the page it renders: how rows are sorted into sections, how a
 * section opens and closes, and how the time in the footer reads. Texts come back as their keys,
 * so the expectations don't depend on translations. Each test makes rows with createOdds and hands
 * them to show, which puts a view on the page and returns its sections.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { showApp } from '../../../../test/showApp.ts';
import { PurchasePackTier } from '../../../backend/wire/rewards.ts';
import { PackOddsType } from '../../../backend/wire/store.ts';
import { LanguageEnum, RegionEnum } from '../../../core/texts/localeEnums.ts';
import { services } from '../../../registries.ts';
import { QVPackOddsDTO } from '../../data/QVPackOddsDTO.ts';
import { QVPackOddsView } from './QVPackOddsView.ts';

const PACK = 7;

beforeEach(() => {
  showApp();
  // Joins the key and its arguments with spaces, so an empty last argument leaves a space at the
  // end, as in the German times below.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

function createOdds(description: string, packId = PACK, type?: PackOddsType): QVPackOddsDTO {
  const packOddsRules = type ? [{ ruleType: type }] : [];
  const packOddsCategory = { qualityId: PurchasePackTier.SILVER, description, order: 1, packOddsRules };
  return new QVPackOddsDTO({ packId, oddsFormatted: '5%', startTimeSec: 0, packOddsCategory });
}

function show(rows: readonly QVPackOddsDTO[]): Element[] {
  const view = new QVPackOddsView();
  view.init();
  view.setOdds(rows, PACK);
  document.body.append(view.getRootElement());
  return [...document.querySelectorAll('section')];
}

test('has a section for each kind of odds, closed until it is tapped', () => {
  const { MANAGERS, PLAYER_LEVEL } = PackOddsType;
  // The rows come unsorted: those of packs 70 and 71 belong to picks inside pack 7, and the two
  // rows of pack 70 stand apart but have to end up in one group.
  const rows = [
    createOdds('pick A', 70),
    createOdds('player', PACK, PLAYER_LEVEL),
    createOdds('manager', PACK, MANAGERS),
    createOdds('other manager', PACK, MANAGERS),
    createOdds('pick B', 71),
    createOdds('other pick A', 70),
  ];
  const sections = show(rows);
  const read = (section: Element, selector: string) =>
    Array.from(section.querySelectorAll(selector), ({ textContent }) => textContent);
  // The first section is the disclaimer, which has no table. Icons add no text, so a row reads as
  // its description and odds run together.
  expect(sections.map((section) => read(section, '.table-row'))).toEqual([
    [],
    ['player5%'],
    ['manager5%', 'other manager5%'],
    ['pick A5%', 'other pick A5%', 'pick B5%'],
  ]);
  // Players have no headings, club items one for each row, and picks one for each pack: 70 and 71
  // give two.
  expect(sections.map((section) => read(section, '.table-header-group').length)).toEqual([0, 0, 2, 2]);
  const content = sections[1]!.querySelector('[class$="--content"]')!;
  const states = [0, 1].map(() => {
    tap(sections[1]!.querySelector('button')!);
    return content.classList.contains('open');
  });
  expect(states).toEqual([true, false]);
});

// Midnight and 13:00 are where the clocks differ: 0 % 12 is 0 and becomes 12 am, and 13 % 12 is 1
// pm, while German keeps 0 and 13. The region is the same in all cases, so the language alone
// decides.
test.each([
  [LanguageEnum.ENGLISH, '00:05', '12 05 am'],
  [LanguageEnum.ENGLISH, '13:00', '1 00 pm'],
  [LanguageEnum.GERMAN, '00:05', '0 05 '],
  [LanguageEnum.GERMAN, '13:00', '13 00 '],
])('in %s odds since %s are valid since %s', (language, time, text) => {
  services.Localization.setLocale(language, RegionEnum.GERMANY);
  const row = Object.assign(createOdds('player'), { startTime: Date.parse(`2027-03-01T${time}Z`) });
  show([row]);
  const expected = `packodds.modal.timestamp date.ddmmmyyyyhhmm 1 date.march 2027 ${text}`;
  expect(document.querySelector('.footer-info')!.textContent).toBe(expected);
});
