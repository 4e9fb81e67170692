/*
 * Checks the cycle of faces and the reading of the stored state, with the settings service that
 * the cards use too.
 */
import { expect, test } from 'vitest';
import { showApp } from '../../test/showApp.ts';
import { UIItemInfoState } from '../core/constants/interfaceEnums.ts';
import { KXUserSettingsService } from '../core/storage/KXUserSettingsService.ts';
import { QVItemInfoStateViewModel } from './QVItemInfoStateViewModel.ts';

const { MAIN, BIO, STYLE, STRENGTH, TRAITS, STATS } = UIItemInfoState;

test('goes round all faces; one that it doesn’t know counts as the first', () => {
  showApp();
  const settings = new KXUserSettingsService();
  const state = new QVItemInfoStateViewModel(settings);
  expect([1, 2, 3, 4, 5, 6].map(() => state.nextState())).toEqual([BIO, STYLE, STRENGTH, TRAITS, STATS, MAIN]);
  state.setState(77 as UIItemInfoState);
  // A new view model on the same settings has to read 77 back from the session, so this tests the
  // check in `getState`.
  expect(new QVItemInfoStateViewModel(settings).getState()).toBe(MAIN);
});
