/*
 * Checks in a running app which clubs the selector lists, what a tap and its answer set off, and
 * when the card offers the way there. Each test enters the game afresh, then adds personas to the
 * user or takes their clubs away. The screens are opened by hand and read through the document, so
 * the personas must be in place before open() runs: viewDidAppear is what reads them.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { enterGame } from '../../../test/enterGame.ts';
import { tap } from '../../../test/Finger.ts';
import type { StartedApp } from '../../../test/startApp.ts';
import { QVPersonaEntity, type PersonaRecord } from '../../backend/user/QVPersonaEntity.ts';
import type { QVUserEntity } from '../../backend/user/QVUserEntity.ts';
import { PersonaUserState } from '../../backend/wire/personas.ts';
import { GameSku } from '../../core/constants/GameSku.ts';
import { services } from '../../registries.ts';
import { QVLoginController } from '../login/QVLoginController.ts';
import { QVPersonaSelectorViewController } from './QVPersonaSelectorViewController.ts';
import { QVPersonaViewController } from './QVPersonaViewController.ts';

let started: StartedApp;
let user: QVUserEntity;

beforeEach(async () => {
  started = await enterGame('platforms');
  user = services.User.getUser()!;
});

/**
 * `more` is spread last and so wins over the defaults, as with `returningUser`, which is 0 unless
 * a test passes 1.
 */
function addPersona(personaId: number, clubs: [year: number, sku: string, clubName: string][], more = {}): void {
  const userClubList = clubs.map(([year, sku, clubName], index) => {
    // Later clubs count as used later: the first gets 100, the second 101.
    const lastAccessTime = 100 + index;
    const skuAccessList = { [sku]: lastAccessTime };
    return { year, clubName, clubAbbr: 'ABC', established: 1, lastAccessTime, assetId: 1, skuAccessList };
  });
  const record: PersonaRecord = {
    personaId,
    personaName: `P${personaId}`,
    onlineAccess: true,
    returningUser: 0,
    userClubList,
  };
  user.addPersona(new QVPersonaEntity({ ...record, ...more }));
}

/**
 * viewDidAppear fills the screen. The root has to be in the document, since getRows searches there
 * and checkVisibility is false for a detached element.
 */
function open<S extends QVPersonaSelectorViewController | QVPersonaViewController>(screen: S): S {
  screen.init();
  document.body.append(screen.getView().getRootElement());
  screen.viewDidAppear();
  return screen;
}

const getRows = (): HTMLElement[] => [...document.querySelectorAll<HTMLElement>('.qv-persona-selector-item')];
const getNames = (row: Element): string[] => Array.from(row.querySelectorAll('.k-cut'), (name) => name.textContent!);

test('offers every club that the other personas can go on with', () => {
  const returning = { returningUser: 1 };
  addPersona(9, [[2026, 'QLM26PS5', 'Last Year']], {
    ...returning,
    userState: PersonaUserState.RETURNING_USER_EXPIRED,
  });
  addPersona(
    8,
    [
      [2023, 'QLM23PS5', 'Long Ago'],
      [2025, 'QLM25PS5', 'Years Ago'],
    ],
    returning,
  );
  addPersona(7, [
    [2027, GameSku.PS5, ''],
    [2027, GameSku.XBX, 'Both Here'],
  ]);
  open(new QVPersonaSelectorViewController());
  const [selected, ...others] = getRows();
  expect(getNames(selected!)).toEqual(['Late Tackle', 'LateTackle']);
  // Persona 9 is left out with its expired state, and so is the 2023 club of persona 8, while its
  // 2025 club stays. The last two rows belong to personas that the user had before the test added
  // any.
  expect(others.map(getNames)).toEqual([
    ['---', 'P7'],
    ['Both Here', 'P7'],
    ['Years Ago', 'P8'],
    ['Second Ball', 'LateTackleX'],
    ['Keyboard Athletic', 'late_tackle'],
  ]);
});

test('switches to the club that is tapped and confirmed', async () => {
  addPersona(7, [
    [2027, GameSku.PS5, 'First'],
    [2027, GameSku.XBX, 'Second'],
  ]);
  const persona = user.getUnselectedPersonas()[0]!;
  const login = new QVLoginController();
  const switchPersona = vi.spyOn(login, 'switchPersona').mockReturnValue();
  const logout = vi.spyOn(login, 'logout').mockReturnValue();
  started.app.setLoginController(login);
  open(new QVPersonaSelectorViewController());

  // Row 0 is the selected persona, so row 1 is First and row 2 is Second. The dialog must be gone
  // before the next call, which would otherwise find its buttons.
  const answer = async (option: 'ok' | 'cancel'): Promise<void> => {
    tap(getRows()[1]!);
    tap(getRows()[2]!); // the list takes no more taps until there is an answer
    const buttons = document.querySelectorAll('.kx-dialog-view button');
    expect(buttons).toHaveLength(2);
    tap(buttons[option === 'ok' ? 0 : 1]!);
    await vi.waitFor(() => expect(document.querySelector('.kx-dialog-view')).toBeNull(), { interval: 1 });
  };
  await answer('cancel');
  // Offline, the confirmed choice ends at the connection check in changePersona, before
  // switchPersona.
  const online = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  await answer('ok');
  await vi.waitFor(() => expect(logout).toHaveBeenCalledOnce(), { interval: 1 });
  expect(switchPersona).not.toHaveBeenCalled();
  online.mockRestore();
  await answer('ok');
  // These are the calls of the whole test: neither the cancelled nor the offline try added one.
  expect(switchPersona.mock.calls).toEqual([[persona, GameSku.PS5]]);
});

test('the card leads to other clubs only where there are some', () => {
  const isOffered = (showPersonaChanger = true): boolean => {
    // showPersonaChanger must be set before open(), since viewDidAppear reads it to decide on the
    // button.
    const card = open(Object.assign(new QVPersonaViewController(), { showPersonaChanger }));
    return card.getView().getActionButton().getRootElement().checkVisibility();
  };
  expect([isOffered(), isOffered(false)]).toEqual([true, false]);
  // The personas stay, but without clubs none of them counts, so the button hides even with
  // showPersonaChanger left at true.
  for (const { clubs } of user.getUnselectedPersonas()) clubs.clear();
  expect(isOffered()).toBe(false);
});
