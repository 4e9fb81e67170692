/*
 * Checks the text and the class of the tag for a loss, no change and a gain, with one tag reused
 * for all three.
 */
import { expect, test } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { services } from '../../../registries.ts';
import { QVListChemistryTagView } from './QVListChemistryTagView.ts';

test('tells the sum and what the item changes about it', () => {
  useLocale();
  services.Localization.addLocalizationStrings({ 'common.fraction': '%1/%2' });
  const tag = new QVListChemistryTagView();
  const show = (change: number): string[] => {
    tag.setChemistryImpactString(30, change);
    tag.render();
    // The first two classes belong to the tag itself, so the state is the third.
    return [tag.getRootElement().textContent, tag.getRootElement().classList[2]!];
  };
  expect([-3, 0, 2].map(show)).toEqual([
    ['30/33 -3', 'negative'],
    ['30/33', 'neutral'],
    ['30/33 +2', 'positive'],
  ]);
});
