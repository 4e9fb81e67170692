/*
 * Checks the short and full chemistry rows by themselves, then the popup that switches between
 * them. The helpers turn a row into something easy to compare: a string with one sign per icon and
 * one group per threshold, and the number of obtained dots in each points view. Rows need init
 * before they render, and a popup gets its squad after init.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { tap } from '../../../../test/Finger.ts';
import { layPitch, squadOf } from '../../../../test/layPitch.ts';
import { showApp } from '../../../../test/showApp.ts';
import { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { QVChemistryThresholdVO } from '../../../items/chemistry/QVChemistryThresholdVO.ts';
import { services } from '../../../registries.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';
import { QVSquadChemistryCondensedEntryView } from './QVSquadChemistryCondensedEntryView.ts';
import { QVSquadChemistryFullEntryView } from './QVSquadChemistryFullEntryView.ts';
import { QVSquadChemistryPopupViewController } from './QVSquadChemistryPopupViewController.ts';

beforeEach(() => {
  showApp();
  layPitch();
  // Each text comes out as its key followed by its arguments, so the tests can look for figures
  // without depending on a language.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

/** A club that earns a point each with 2, 5 and 8 players. */
function club(contributions: number, missed = 0): QVSquadParameterChemistryVO {
  const thresholds = [2, 5, 8].map((requirement) => new QVChemistryThresholdVO(requirement, 1));
  return new QVSquadParameterChemistryVO({
    metaId: 1,
    typeId: ChemistryParamId.CLUB,
    contributions,
    missed,
    thresholds,
  });
}

/** The icons of a row: c(ounted), p(otential), + and - for what a change brings and costs, and . for what is missing. */
function readIcons(row: QVSquadChemistryCondensedEntryView | QVSquadChemistryFullEntryView): string {
  const signs = new Map([
    ['counted', 'c'],
    ['potential', 'p'],
    ['positive', '+'],
    ['negative', '-'],
  ]);
  // The first column of a full row is left out, so that three thresholds give three groups.
  const groups = row
    .getRootElement()
    .querySelectorAll('[class$="--threshold"], .qv-squad-chemistry-full-entry--column:not(:first-child)');
  // createContributionIcon puts the state third, after the two classes that its icons share.
  // Without a third class the lookup ends in a dot.
  return Array.from(groups, ({ children }) =>
    Array.from(children, (icon) => signs.get(icon.classList.item(2) ?? '') ?? '.').join(''),
  ).join(' ');
}

const countDots = (row: QVSquadChemistryCondensedEntryView | QVSquadChemistryFullEntryView): number[] =>
  Array.from(
    row.getRootElement().querySelectorAll('.qv-squad-slot-chemistry-points-view'),
    (points) => points.querySelectorAll('.state-obtained').length,
  );

describe('a club with two points still to earn', () => {
  test('shows in short how far the next one is', () => {
    const row = new QVSquadChemistryCondensedEntryView();
    row.init();
    row.render(club(3, 1));
    // The icons lead from the threshold at 2 to the one at 5: the third player counts, the fourth
    // is the missed one, the fifth isn't there.
    expect([readIcons(row), countDots(row)]).toEqual(['cp.', [1, 2]]);
    // From 3 players to 5 there are 2 to go; the missed one isn't taken off.
    expect(row.getRootElement().querySelector('[class$="--progress"]')!.textContent).toContain('2');
  });

  test('shows in full every step', () => {
    const row = new QVSquadChemistryFullEntryView();
    row.init();
    row.render(club(3, 1));
    expect([readIcons(row), countDots(row)]).toEqual(['cc cp. ...', [1]]);
  });
});

// Each case holds the count after, the count before, and the icons in full and in short. From 4
// down to 2 the first two stay c, the third and fourth become - and the fifth is a dot. With
// undefined the club is gone after the change, so its 3 players all show as lost.
test.each<[number | undefined, number, string, string]>([
  [2, 4, 'cc --. ...', '--.'],
  [4, 2, 'cc ++. ...', '++.'],
  [undefined, 3, '-- -.. ...', '-..'],
])('compares %s players after a change with %i before', (after, before, full, condensed) => {
  const rows = [new QVSquadChemistryFullEntryView(), new QVSquadChemistryCondensedEntryView()];
  for (const row of rows) {
    row.init();
    row.renderWithDiff(after === undefined ? undefined : club(after), club(before));
  }
  expect(rows.map(readIcons)).toEqual([full, condensed]);
});

test('shows the rows in short, in full, and in short again', async () => {
  const popup = new QVSquadChemistryPopupViewController();
  const squad = squadOf([], { chemistry: 27 });
  vi.spyOn(squad, 'getSortedParameterChemistry').mockReturnValue([club(3), club(1)]);
  gPopupClickShield.init();
  popup.init();
  popup.setChemistry(squad);
  // The toggle and the exit button answer once viewDidAppear has added their targets, so building
  // the popup isn't enough here.
  gPopupClickShield.setActivePopup(popup);
  const root = popup.getView().getRootElement();
  const getRows = (): string[] => Array.from(root.querySelectorAll('[class$="-entry"]'), ({ className }) => className);
  expect(root.querySelector('h1')!.textContent).toMatch(/27.*33/);
  const short = getRows();
  expect(short).toHaveLength(2);
  const toggle = root.querySelector('.qv-toggle-cell-view')!;
  tap(toggle);
  expect(getRows()).toEqual(short.map((name) => name.replace('condensed', 'full')));
  tap(toggle);
  expect(getRows()).toEqual(short);
  tap(root.querySelector('.exit-btn')!);
  await vi.waitFor(() => expect(root.isConnected).toBe(false));
});

test('has nothing to switch where there is no chemistry', () => {
  const popup = new QVSquadChemistryPopupViewController();
  popup.init();
  popup.setChemistry(squadOf([]));
  // Outside the document checkVisibility is false for every element, so the root has to be
  // attached first.
  document.body.append(popup.getView().getRootElement());
  const buttons = Array.from(document.querySelectorAll('button')).filter((button) => button.checkVisibility());
  expect(buttons.map(({ className }) => className)).toEqual([expect.stringContaining('exit-btn')]);
});
