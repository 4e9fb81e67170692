/*
 * Opens the tactics in a real browser at a phone size and a landscape size, taps through the
 * screens and saves a picture at each stop. It compares nothing: the pictures are there to be
 * looked at, and a case fails when a step throws or the time runs out.
 */
import { test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { tap } from '../../test/Finger.ts';
import { openClub } from '../../test/openClub.ts';
import { openScreen } from '../../test/openScreen.ts';
import texts1 from '../../loc/en-US/tactics.json';
import { resultOf } from '../core/base/resultOf.ts';
import { services } from '../registries.ts';
import { KXViewController } from '../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../ui/layers/shields.ts';
import { openTactics } from './openTactics.ts';

const all = import.meta.glob('../../loc/en-US/*.json', { eager: true, import: 'default' });
/**
 * The tactics texts come last, so they win over the same key from another file.
 */
const texts = Object.assign({}, ...Object.values(all), texts1) as Record<string, string>;
const wait = (ms: number) => new Promise((r) => setTimeout(r, ms));

test.each([
  ['phone', 390, 844],
  ['landscape', 1180, 820],
])(
  '%s',
  async (layout, w, h) => {
    await page.viewport(w, h);
    await openClub();
    gPopupClickShield.init();
    // Replaces all classes of the body, so the layout of the case before is gone.
    document.body.className = layout;
    // Texts come straight from the JSON files. The first argument replaces %1, the second %2, and
    // a key without a text shows up in the picture with a star in front.
    vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) =>
      args.reduce<string>((t, a, i) => t.replace(`%${i + 1}`, String(a)), texts[key] ?? `*${key}`),
    );
    const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
    const stack = openScreen(new KXViewController());
    openTactics(squad, stack);
    // Whatever a tap sets moving has 700 ms to come to rest. Nine pictures make 6.3 s of waiting
    // for each layout, which is why the test has a limit of 60000 ms.
    const shot = async (name: string) => {
      await wait(700);
      await page.screenshot({ path: `/work/main/node_modules/.look/tactics-${layout}-${name}.png` });
    };
    const rows = () => document.querySelectorAll('.qv-tactics-profile-menu-view .qv-button-group > button');
    await shot('menu');
    // On the phone each part is pushed over the menu and has to be popped. In landscape this does
    // nothing, so the same steps serve both layouts.
    const back = () => (layout === 'phone' ? stack.popViewController() : undefined);
    tap(rows()[0]!);
    await shot('roles');
    tap(document.querySelector('.qv-squad-slot-view[index="6"]')!);
    await shot('role');
    tap(document.querySelector('.qv-tactics-role-menu-view .role-cell')!);
    await shot('picker');
    tap(document.querySelectorAll('.tactics-select-view .role-cell')[2]!);
    await shot('picked');
    back();
    back();
    tap(rows()[1]!);
    await shot('formation');
    tap(document.querySelector('.qv-tactics-formation-select-view .qv-button-group > button')!);
    await shot('positions');
    back();
    back();
    tap(rows()[2]!);
    await shot('buildup');
    back();
    tap(rows()[3]!);
    await shot('defensive');
  },
  60000,
);
