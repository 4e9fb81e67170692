/*
 * Tests a choice of language from the tap to the follow-up, and that the screen cleans up after
 * itself. `open` also lets the screen appear, because the rows are only built then.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { startApp, type StartedApp } from '../../../../test/startApp.ts';
import { getStorage } from '../../../core/appMain.ts';
import { STORAGE_LOCALE_KEY } from '../../../core/constants/appConstants.ts';
import { services } from '../../../registries.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import { QVLanguageSelectViewController } from './QVLanguageSelectViewController.ts';

let started: StartedApp;

beforeEach(async () => {
  started = await startApp();
});

function open(): QVLanguageSelectViewController {
  const screen = new QVLanguageSelectViewController();
  screen.init();
  document.body.append(screen.getView().getRootElement());
  screen.viewDidAppear();
  return screen;
}

test.each([
  ['繁體中文', 'zh-HK'],
  ['Norsk', 'nb-NO'],
])('%s holds from the tap on, also when its texts don’t load', async (name, tag) => {
  const screen = open();
  const followUp = vi.fn();
  screen.setLanguageSelectCallback(followUp);
  const rows = [...document.querySelectorAll<HTMLElement>('.qv-language-table-cell-view')];
  // The number of supported locales; it has to change along with them.
  expect(rows).toHaveLength(21);
  tap(rows.find(({ textContent }) => textContent === name)!);
  // Checked without waiting: the shield, the stored tag and the current locale are all set before
  // `selectLocale` first awaits something.
  expect(gClickShield.isShowing()).toBe(true);
  expect(getStorage().getItem(STORAGE_LOCALE_KEY)).toBe(tag);
  expect(services.Localization.locale.toBCPString()).toBe(tag);
  // The shield is hidden last, so once it is gone the follow-up has run.
  await vi.waitFor(() => expect(gClickShield.isShowing()).toBe(false), { interval: 1 });
  expect(followUp).toHaveBeenCalledOnce();
  expect(started.sent).toContain(`GET /loc/${tag}.json`);
});

test('leaves nothing behind', async () => {
  expect(
    await countLeftovers(() => {
      const screen = open();
      // The second appearance builds the rows anew, so the first set has to be given up as well.
      screen.viewDidAppear(); // back from another screen
      screen.viewWillDisappear();
      screen.dealloc();
    }),
  ).toEqual(NOTHING_LEFT);
});
