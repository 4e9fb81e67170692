/*
 * Drives the player page through a navigation stack and the document, with players made up in
 * createStriker. The tests show a screen with open, pick a tab with choose or a tap, and read the
 * page back through findAll, readAll and read. A text without a translation shows as its key after
 * a star, so expected strings name keys unless a test adds texts of its own. The tests share the
 * variable stack, which close frees and clears after each of them.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { createPlayer } from '../../../test/cards.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { openClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { MeasurementSystem } from '../../core/constants/MeasurementSystem.ts';
import type { QVAcademySlotEntity } from '../../evolutions/data/records/QVAcademySlotEntity.ts';
import { LimitedUseType, PlayerPosition } from '../../items/enums/itemEnums.ts';
import { QVPlayerMetaDataDTO, type PlayerMetaEntry } from '../../items/players/QVPlayerMetaDataDTO.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVTraitVO } from '../../items/records/values/QVTraitVO.ts';
import { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { PlayerBioDisplayGroup } from './PlayerBioDisplayGroup.ts';
import { QVPlayerBioViewController } from './QVPlayerBioViewController.ts';

const { ATTRIBUTES, TRAITS, ROLES } = PlayerBioDisplayGroup;
const { ST, CF, LW } = PlayerPosition;
const INFO = 'extendedPlayerInfo.general';
/**
 * In seconds, like the end times of the loans below; Date.now needs it times 1000.
 */
const NOW = 1_800_000_000;

let stack: QVNavigationController | undefined;
let toasts: string[];

beforeEach(async () => {
  await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(close);

/**
 * Also called in the middle of a test that opens a second screen. Clearing the variable makes the
 * later call from afterEach do nothing.
 */
function close(): void {
  stack?.dealloc();
  stack = undefined;
}

interface Person extends Partial<PlayerMetaEntry> {
  readonly traits?: readonly QVTraitVO[];
  readonly plusRoles?: readonly QVPlayerRoleVO[];
  readonly plusPlusRoles?: readonly QVPlayerRoleVO[];
}

/** A striker whom the data files don't know, so that he stays as he is made here. */
function createStriker(
  changes: object = {},
  { traits, plusRoles, plusPlusRoles, ...entry }: Person = {},
): QVItemEntity {
  // The changes are spread last, so that a test can replace any of these defaults, such as the
  // positions.
  const item = createPlayer({
    possiblePositions: ['ST', 'CF', 'LW'],
    weakfootabilitytypecode: 3,
    skillmoves: 3,
    ...changes,
  });
  // Each of the 34 values is 50 plus its index, so a figure on the page tells which entry it came
  // from: 50 is entry 0 and 51 is entry 1. Fields in entry win over these defaults.
  const person = { b: 0, h: 180, w: 3, s: 4, a: Array.from({ length: 34 }, (_, id) => 50 + id), ...entry };
  // The 7 is what ties this player to the story texts further down, whose keys end in _7.
  item.setMetaData(new QVPlayerMetaDataDTO(7, person, [], traits, [], plusRoles, plusPlusRoles));
  return item;
}

/**
 * The controller starts loading when the screen appears and does not wait for it, so the tabs are
 * there only once the app is idle.
 */
async function open(item: QVItemEntity): Promise<void> {
  const screen = new QVPlayerBioViewController();
  screen.initWithItem(item);
  stack = openScreen(screen);
  await untilIdle();
}

const findAll = (selector: string): HTMLElement[] =>
  Array.from(document.querySelectorAll<HTMLElement>(`.qv-bio-view ${selector}`));
const readAll = (selector: string): string[] => findAll(selector).map(({ textContent }) => textContent);
/**
 * Uses the tab's id as its place in the strip. That holds for the ids 0 to 4; PROFILE is 5 but
 * would stand at index 4.
 */
const choose = (tab: PlayerBioDisplayGroup): void => tap(findAll('.k-tab')[tab]!);

/** What stands beside a label; nothing without such a row. */
function read(label: string): string | undefined {
  // The labels have no translation here, so a row is found by the star and key in its first child.
  const row = findAll('.qv-item-bio-row-view').find(({ firstChild }) => firstChild?.textContent === `*${label}`);
  return row?.querySelector('.value')?.textContent;
}

/**
 * Makes each text repeat its key and up to three arguments, so that a test can see which values
 * were passed and in which order.
 */
function addTexts(...keys: readonly string[]): void {
  services.Localization.addLocalizationStrings(Object.fromEntries(keys.map((key) => [key, `${key}: %1 %2 %3`])));
}

// An empty choice leaves the units to the country. 180 cm is 70.9 inches, which rounds to 71, or 5
// feet 11.
test.each([
  ['en-US', '', `5' 11"`],
  ['en-US', MeasurementSystem.METRIC, '180'],
  ['de-DE', '', '180'],
  ['de-DE', MeasurementSystem.IMPERIAL, `5' 11"`],
])('shows heights as people in %s read them, or as the user wants: %s', async (locale, choice, height) => {
  services.Localization.setLocaleFromString(locale);
  services.Localization.addLocalizationStrings({ [`${INFO}.height.cm`]: '%1' });
  if (choice) services.UserSettings.setMeasurementSystem(choice);
  await open(createStriker());
  expect(read(`${INFO}.height`)).toBe(height);
});

test('tells what is true of the player, and leaves out what there is nothing to tell of', async () => {
  addTexts('extendedPlayerInfo.details.cards');
  await open(createStriker({ lifetimeStatsArray: [9, 4, 7, 0, 0], statsArray: [2, 1, 9, 0, 0] }));
  // ST is left out here, and a player whose one position is ST has no such row at all.
  expect(read(`${INFO}.alternatePositions`)).toBe(
    `*extendedPlayerInfo.positions.position${CF}, *extendedPlayerInfo.positions.position${LW}`,
  );
  // The 7 is the third of the lifetime figures and the 9 the third of statsArray.
  expect(read(`${INFO}.totalYellowCards`)).toBe('extendedPlayerInfo.details.cards: 7 0 9');
  // Three of five stars fill 60 percent of the width, and four of five fill 80.
  expect(findAll('.qv-star-rating--fill').map(({ style }) => style.width)).toEqual(['60%', '80%']);
  expect([read(`${INFO}.loan`), read(`${INFO}.zdcScore`)]).toEqual([undefined, undefined]);
  // Without this the first page would stay in the document, where findAll would still meet its
  // rows, and its stack would be lost when open sets the next one.
  close();
  await open(createStriker({ possiblePositions: ['ST'] }));
  expect(read(`${INFO}.alternatePositions`)).toBeUndefined();
});

// For a limit that is the same for all, the end time is a moment: NOW + 50 leaves 50 seconds, and
// NOW - 50 leaves 0, not a negative number. For a limit of the user's own it depends on owners:
// with 1 it is a moment too, so NOW + 40 leaves 40, while with 0 the 30 is itself the length.
test.each([
  ['matches', { limitedUseType: LimitedUseType.MATCH_LOAN, loans: 5 }, 'playerInfo.matchesRemaining: 5'],
  ['a time for all', { limitedUseType: LimitedUseType.GLOBAL_TIME_LIMIT_LOAN, endTime: NOW + 50 }, '50'],
  ['a time that is over', { limitedUseType: LimitedUseType.GLOBAL_TIME_LIMIT_LOAN, endTime: NOW - 50 }, '0'],
  ['a time that runs', { limitedUseType: LimitedUseType.USER_TIME_LIMIT_LOAN, endTime: NOW + 40, owners: 1 }, '40'],
  ['a time to come', { limitedUseType: LimitedUseType.USER_TIME_LIMIT_LOAN, endTime: 30, owners: 0 }, '30'],
])('tells how long a loan still lasts: %s', async (_, loan, text) => {
  addTexts('playerInfo.matchesRemaining', 'playerInfo.timeRemaining');
  // Reduces the time to its bare number, so that the seconds can be looked for in the row.
  services.Localization.addLocalizationStrings({ 'timespan.seconds': '%1' });
  const item = Object.assign(createStriker(), loan);
  // The clock stands still from here on, or the seconds left could change while the page opens.
  vi.spyOn(Date, 'now').mockReturnValue(NOW * 1000);
  await open(item);
  expect(read(`${INFO}.loan`)).toContain(text);
});

test('shows each attribute with those behind it, and in colour how good it is', async () => {
  await open(createStriker({ rating: 70, attributeArray: [50, 51, 70, 71, 99, 1] }));
  choose(ATTRIBUTES);
  const colours = findAll('.is-header > .value').map(({ className }) => className.replace('value ', ''));
  // The first colour is for the rating of 70 and the other six are for the attributes. The values
  // sit on the edges of the bands: 50 is negative, 51 and 70 are warning, 71 is positive.
  expect(colours).toEqual(['warning', 'negative', 'warning', 'warning', 'positive', 'positive', 'negative']);
  // The count includes the header of the group, so the 3 is one attribute with two figures behind
  // it.
  expect(findAll('.attribute-group').map(({ childElementCount }) => childElementCount)).toEqual([3, 7, 7, 7, 6, 5]);
  expect(readAll('.attribute-group')[0]).toContain('*item.subattribute.acceleration50*item.subattribute.sprintspeed51');

  close();
  await open(createStriker({ preferredPosition: 'GK', attributeArray: [80, 80, 80, 80, 80, 80] }));
  choose(ATTRIBUTES);
  // A goalkeeper has the acceleration and sprint speed in the fifth group instead of the first,
  // under a header that shows the 80 from attributeArray.
  expect(readAll('.attribute-group')[4]).toBe(
    '*extendedPlayerInfo.stats.acceleration80*item.subattribute.acceleration50*item.subattribute.sprintspeed51',
  );
});

describe('play styles', () => {
  test('stand by what they are for, and tell what they do', async () => {
    const traits = [
      new QVTraitVO(30, false),
      new QVTraitVO(9, true),
      new QVTraitVO(8, false),
      new QVTraitVO(99, false),
    ];
    await open(createStriker({}, { traits }));
    choose(TRAITS);
    // Neither the order given nor the number of traits decides the headings: 30 comes first in the
    // list but its heading last, and 99 adds none.
    expect(readAll('.qv-header-view')).toEqual([
      '*extendedplayerInfo.traits.passing',
      '*extendedplayerInfo.traits.goalkeeper',
    ]);
    // A relative address would count from the style sheet's folder.
    expect(findAll('.qv-trait-icon')[0]!.style.getPropertyValue('--icon')).toContain(location.host);
    // Joins the name of the form and that of the trait, so that the popup's title shows both.
    services.Localization.addLocalizationStrings({ 'common.pair': '%1: %2' });
    const getPopup = () => document.querySelector<HTMLElement>('.qv-trait-detail-popup-view');
    // Trait 9 was made with true and reads as iconTrait, trait 30 with false and reads as
    // baseTrait. Trait 9 also comes before 8, although both stand under the first heading.
    for (const [index, id, form] of [
      [0, 9, 'iconTrait'],
      [2, 30, 'baseTrait'],
    ] as const) {
      tap(findAll('.qv-trait-table-cell-view')[index]!);
      await vi.waitFor(() => expect(getPopup()).not.toBeNull());
      expect(getPopup()!.textContent).toBe(
        `*extendedPlayerInfo.signatureAbility.${form}: *extendedPlayerInfo.signatureAbility.name.${id}` +
          `*extendedPlayerInfo.signatureAbility.desc.${id}.${form}`,
      );
      tap(getPopup()!.querySelector('.exit-btn')!);
      // The popup has to be gone before the next round, or getPopup would find the old one and the
      // wait for the new one would end at once.
      await vi.waitFor(() => expect(getPopup()).toBeNull());
    }
  });

  test('may be missing', async () => {
    await open(createStriker());
    choose(TRAITS);
    expect(readAll('.base-no-results-title')).toEqual(['*item.view.traits.empty-traits']);
  });
});

test('names for each position the roles that the player can take, the best first and each once', async () => {
  const { POACHER, FALSE9 } = TacticPlayerRole;
  // POACHER is in both lists for the same position, so it must show once, with the higher mark.
  const plusRoles = [new QVPlayerRoleVO(ST, FALSE9), new QVPlayerRoleVO(ST, POACHER)];
  await open(createStriker({}, { plusRoles, plusPlusRoles: [new QVPlayerRoleVO(ST, POACHER)] }));
  choose(ROLES);
  // The plus signs are in a b element inside the span, so each span gives the name and its mark as
  // one text.
  const roles = Array.from(
    findAll('.qv-player-bio-role-row-view')[0]!.querySelectorAll('span'),
    (cell) => cell.textContent,
  );
  expect(roles.slice(0, 2)).toEqual([`*tactics.roles.role${POACHER}++`, `*tactics.roles.role${FALSE9}+`]);
  // Roles without a plus are listed too. With POACHER shown twice the count would be one too high.
  expect(roles.length).toBe(services.Squad.getRoleIdsForPosition(ST).length);
  // One row for each of the positions ST, CF and LW.
  expect(findAll('.qv-player-bio-role-row-view').length).toBe(3);
});

test('has a tab for the story of a legend, with clubs that are gone, and no markup from outside', async () => {
  services.Localization.addLocalizationStrings({
    VOQ_LEGEND_DESCR_7: 'One <b>day</b>\\nlater',
    VOQ_PROFILE_DESCR_7: 'Another story',
    'global.teamabbr15.2012.team3': 'Old boys',
  });
  const stint = { s: 1990, e: 1994, m: 100, g: 9 };
  await open(
    createStriker(
      {},
      {
        l: {
          c: [
            { ...stint, t: 3 },
            { ...stint, t: 4 },
          ],
          n: [],
        },
      },
    ),
  );
  // Both stories have a text, yet there are five tabs and not six, as the legend's takes the place
  // of the profile's.
  expect(findAll('.k-tab').length).toBe(5);
  tap(findAll('.k-tab')[4]!);
  // The backslash and n in the text are two characters that become one line break, while the tags
  // show as plain characters.
  expect(findAll('.qv-player-bio-story-view')[0]!.innerText).toBe('One <b>day</b>\nlater');
  // Each row reads years, club, matches and goals: 1994 - 1990 gives 4, then Old boys, 100 and 9.
  // Team 4 has no text, so its name is empty and its row reads 41009. The empty list n gives the
  // empty second table.
  expect(readAll('.qv-auto-fit-table-row-group')).toEqual(['4Old boys10094' + '1009', '']);
});

test('goes back when there is nothing to tell', async () => {
  // This player is given no metadata, which is what makes the page give up.
  await open(createPlayer());
  expect(toasts).toEqual(['*playerbio.unavailable']);
  expect(stack!.getCurrentController()).toBe(stack!.getRootController());
});

test('follows the choice of a player for an evolution', async () => {
  await open(createStriker());
  // Leaves the first tab on purpose, since the height read at the end shows that the new player
  // brings the page back to it.
  choose(ROLES);
  const boostedPlayer = createStriker({ rating: 91 });
  const updatedSlot = {
    levels: [{ boostedPlayer: createStriker() }, { boostedPlayer }],
  } as unknown as QVAcademySlotEntity;
  getDefaultDispatcher().notify(AppNotification.ACADEMY_ITEM_SELECTED, {}, { updatedSlot });
  await vi.waitFor(() => expect(readAll('.qv-pinned-item .rating')).toEqual(['91']));
  expect(read(`${INFO}.height`)).toBeDefined();
});

test('leaves nothing behind', async () => {
  const item = createStriker({}, { traits: [new QVTraitVO(3, true)] });
  const look = async (): Promise<void> => {
    await open(item);
    for (const tab of [ATTRIBUTES, TRAITS, ROLES]) choose(tab);
    close();
    document.body.replaceChildren();
    await new Promise((resolve) => setTimeout(resolve, 350));
  };
  // This first round is not counted, so that what is made once and then kept does not pass for a
  // leftover.
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
