/*
 * Renders single tiles and compares the texts that a user could read on them, in the order of the
 * document. `read` opens an evolution by name, draws its tile and collects the visible texts, so
 * the snapshots show what appears for each state and what is left out. The frozen date and the
 * shortened translations set up before each test keep these snapshots stable.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { openClub } from '../../../test/openClub.ts';
import { openEvolution } from '../../../test/openEvolution.ts';
import { services } from '../../registries.ts';
import { QVAcademySlotTileView } from './QVAcademySlotTileView.ts';

beforeEach(async () => {
  // Whole seconds keep the remaining times even, such as `5 0` for five hours. Timers stay real,
  // so that code waiting for them still goes on.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date().setMilliseconds(0) });
  await openClub();
  document.body.className = 'phone';
  // Shows the last part of a key and its arguments: `academy.itemdetails.header.currentlevel` with
  // 1 and 2 reads `currentlevel 1 2`.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) =>
    [key.split('.').at(-1), ...args].join(' '),
  );
});

/** The texts that a tile shows, without those of its card. */
async function read(name: string, coinsEnabled = true): Promise<string[]> {
  const { slot } = await openEvolution(name);
  const tile = new QVAcademySlotTileView();
  tile.init();
  // `checkVisibility` is false for whatever is outside the document, so an unattached tile would
  // yield no texts.
  document.body.append(tile.getRootElement());
  tile.render(slot, { coinsEnabled, pointsEnabled: true });
  const texts = document.createTreeWalker(tile.getRootElement(), NodeFilter.SHOW_TEXT);
  const shown: string[] = [];
  while (texts.nextNode()) {
    const { parentElement, textContent } = texts.currentNode;
    if (parentElement!.checkVisibility() && !parentElement!.closest('.item'))
      shown.push(textContent!.replaceAll('\u00a0', ' '));
  }
  return shown;
}

test('shows what an evolution offers, and what that costs now', async () => {
  expect(await read('Late arrival')).toMatchInlineSnapshot(`
    [
      "Late arrival",
      "20,000",
      "150",
      "A midfielder who turns up in the box",
      "upgrades",
      "overall",
      "value 2",
      "max 84",
      "rarity",
      "raretype20",
      "shooting",
      "value 8",
      "max 86",
      "key-stat-limit 4",
      "enrollment days 6",
      "evolutions days 20",
    ]
  `);
  // With coins switched off, the price in coins has to go.
  expect(await read('Late arrival', false)).not.toContain('20,000');
  expect(await read('Strength room')).toMatchInlineSnapshot(`
    [
      "Strength room",
      "5,000",
      "Heavy things, up and down",
      "upgrades",
      "heading",
      "value 4",
      "max 88",
      "timedevo",
      "hoursminutes 12 0",
      "enrollment days 18",
      "evolutions days 18",
    ]
  `);
});

test('shows how far the user is', async () => {
  // In turn: in training, begun but idle, claimable although expired, and repeatable after a wait.
  const names = ['Sprint week', 'School of the north', 'Last minute', 'One more lap'];
  const tiles: string[][] = [];
  for (const name of names) tiles.push(await read(name));
  expect(tiles).toMatchInlineSnapshot(`
    [
      [
        "activeslot",
        "Sprint week",
        "Two days on the track",
        "currentlevel 1 2",
        "trainingTime hoursminutes 5 0",
        "evolutions days 18",
      ],
      [
        "inactiveslot",
        "School of the north",
        "Cold hands, warm feet",
        "currentlevel 1 1",
        "evolutions days 36",
      ],
      [
        "Last minute",
        "Somebody has to score",
        "claim 1 1",
        "expired",
      ],
      [
        "One more lap",
        "A little every time",
        "upgrades",
        "overall",
        "value 1",
        "max 75",
        "stamina",
        "value 2",
        "max 90",
        "repeatable 2 0 | refreshTime dayshours 1 0",
      ],
    ]
  `);
});
