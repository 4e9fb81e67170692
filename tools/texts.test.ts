/*
 * Writes small text tables into a temporary folder and checks how they are merged, catalogued and
 * searched for faults. The last test reads the project's own tables instead.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, expect, test } from 'vitest';
import { findFaults, findUntranslated, makeCatalogue, mergeTexts } from './texts.ts';

let root = '';
// With force, a folder that is already gone raises no error, as after a test that writes none.
afterEach(() => rmSync(root, { recursive: true, force: true }));

function write(tables: Record<string, Record<string, string>>): void {
  root = mkdtempSync(join(tmpdir(), 'texts-'));
  for (const [name, table] of Object.entries(tables)) {
    const path = join(root, 'loc', `${name}.json`);
    mkdirSync(dirname(path), { recursive: true });
    writeFileSync(path, JSON.stringify(table));
  }
}

test('a table takes what it lacks from the main one of its language, then from English, with the forms that belong to it', () => {
  write({
    'en-US/home': { games: '%1 games', 'games.one': '%1 game', price: 'for %1', only: 'English' },
    'es-ES/home': { games: '%1 partidos', 'games.one': '%1 partido', price: 'por %1' },
    'es-MX/home': { price: 'a %1' },
    'ja-JP/home': { games: '%1 試合', price: '%1' },
  });
  // Spanish replaces the English "games" along with its form, Mexico then changes only the price,
  // and "only" remains from English.
  expect(mergeTexts(root, 'es-MX')).toEqual({
    games: '%1 partidos',
    'games.one': '%1 partido',
    price: 'a %1',
    only: 'English',
  });
  // The English "games.one" must go, as Japanese brings its own "games" without forms; the
  // catalogue below therefore has no entry for Japanese.
  expect(mergeTexts(root, 'ja-JP')).toEqual({ games: '%1 試合', price: '%1', only: 'English' });
  expect(mergeTexts(root, 'fr-FR')).toEqual(mergeTexts(root, 'en-US'));
  expect(makeCatalogue(root)).toEqual({
    defaultLanguage: 'en',
    strings: {
      games: {
        pluralization: {
          en: { SINGULAR: 'games.one' },
          'es-ES': { SINGULAR: 'games.one' },
          'es-MX': { SINGULAR: 'games.one' },
        },
      },
    },
  });
});

test('names what a table lacks or has too much', () => {
  const english = { games: '%1 of %2 games', 'games.one': 'One of %2 games', player: 'Player %1' };
  write({
    'en-US/home': english,
    'de-DE/home': { games: '%2 Spiele, davon %1', 'games.one': 'Ein Spiel von %2', player: 'Spieler %1' },
    'de-DE/more': { IWL_player: 'Spielerin %1', old: 'alt' },
    'ru-RU/home': { games: '%1 из %2 игр', 'games.one': 'Одна из %2 игр', 'games.few': '%1 из %2 игры' },
    'pt-BR/home': { player: 'Jogador %1 %3' },
    'cs-CZ/home': { games: '%1 %2', player: '' },
  });
  // German passes: the order of placeholders is free, and its "one" means just 1, so the number
  // may be left out. Russian "one" also serves 21 and 31 and needs it. Lines follow the order of
  // the supported locales, not the alphabet.
  expect(findFaults(root)).toEqual([
    'loc/de-DE/more.json: "old" is no text of en-US',
    'loc/pt-BR/home.json: "player" has the placeholders "%1 %3" in place of "%1"',
    'loc/ru-RU/home.json: "games.one" has the placeholders "%2" in place of "%1 %2"',
    'loc/cs-CZ/home.json: "player" is empty',
  ]);
  // Czech has "player", if empty, and forms such as "games.one" aren't demanded. Brazilian
  // Portuguese is passed over because it has a main table to lean on.
  expect(findUntranslated(root)).toEqual(['loc/ru-RU/home.json: "player" is missing']);
});

test('every text is translated', () => {
  // Needs the project's root as working directory. A new English text fails here until translated,
  // while the build only warns.
  expect(findUntranslated(process.cwd())).toEqual([]);
});
