/*
 * Tests the search for players in two parts: the engine alone, with lists of names made on the
 * spot, and the field on a page, with six players in the repository. The field's tests type, tap
 * and move a fake clock, since a search waits for a pause of 500 ms. They then look at the
 * results, the text in the input and the choices collected from the change event.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { Finger, tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { QVStaticPlayerDataDTO } from '../../../items/players/QVStaticPlayerDataDTO.ts';
import { repositories } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVPlayerSearchControl } from './QVPlayerSearchControl.ts';
import { QVPlayerSearchEngine } from './QVPlayerSearchEngine.ts';

const record = (name: string, id = 1, r = 70) => {
  // Takes the first two words of the name; a missing one becomes empty.
  const [f = '', l = ''] = name.split(' ');
  return { id, f, l, r, n: 1 };
};
const player = (...facts: Parameters<typeof record>) => new QVStaticPlayerDataDTO(record(...facts));

describe('a search', () => {
  const find = (query: string, ...names: string[]) =>
    new QVPlayerSearchEngine(names.map((name) => player(name))).getEntriesForString(query).map(({ name }) => name);

  // Accents and case don't count, but a word has to match from its beginning. Each word of the
  // query uses up a word of the name, taken in order: in "ab a" the first takes "Ab" and leaves
  // "A" for the second. The name is found for "jo  x" although no word of it begins with x.
  test.each([
    ['étoile', 'Jan Etoile', true],
    ['ETOILE', 'Jan Étoile', true],
    ['oile', 'Jan Etoile', false],
    ['ab a', 'Ab A', true],
    ['a ab', 'Ab A', false], // the first word has taken "Ab"
    ['jo jo', 'Jo Adams', false],
    ['jo jo', 'Jo Johns', true],
    ['jo  x', 'Jo Adams', true],
    ['', 'Jo Adams', false],
  ])('for "%s" among "%s": %s', (query, name, isFound) => {
    expect(find(query, name)).toEqual(isFound ? [name] : []);
  });

  test('brings the best players first, and no special versions', () => {
    // The player rated 90 leads, and of the two rated 70 the higher id comes first. The last, with
    // the best rating of all, is left out for its id, 0x1000001.
    const players = [player('Jo A', 1), player('Jo B', 2, 90), player('Jo C', 3), player('Jo D', 0x1000001, 99)];
    const engine = new QVPlayerSearchEngine(players);
    expect(engine.getEntriesForString('jo').map(({ id }) => id)).toEqual([2, 3, 1]);
    expect(engine.getEntriesForString('jo', 1)).toHaveLength(1);
  });
});

describe('the field', () => {
  let control: QVPlayerSearchControl;
  let input: HTMLInputElement;
  let chosen: (string | undefined)[];

  beforeEach(() => {
    vi.useFakeTimers();
    useLocale();
    createReferenceTables();
    // Six players of equal rating, one more than the list offers.
    repositories.Item.setStaticData([1, 2, 3, 4, 5, 6].map((id) => record(`Jo Vanter${id}`, id)));
    control = new QVPlayerSearchControl();
    document.body.append(control.getRootElement());
    control.init();
    input = control.getRootElement().querySelector('input')!;
    chosen = [];
    // Notes the name at each change, or undefined when the choice was given up.
    control.addTarget(chosen, () => void chosen.push(control.getSelected()?.name), EventType.CHANGE);
  });

  const results = () =>
    Array.from(control.getRootElement().querySelectorAll<HTMLButtonElement>('.playerResultsList button'));

  // Sends one input event for the whole text. The usual pause is just long enough for the search
  // to begin.
  function type(text: string, pause = 500): void {
    input.value = text;
    input.dispatchEvent(new Event('input'));
    vi.advanceTimersByTime(pause);
  }

  test('brings the players into sight where there is no room below it', () => {
    const form = document.createElement('div');
    // The padding counts towards the 400 px, so 60 px are left for the field and the results fit
    // only if the form scrolls. The check allows a pixel for rounding.
    form.style = 'box-sizing: border-box; height: 400px; padding-top: 340px; overflow: auto';
    document.body.append(form);
    form.append(control.getRootElement());
    type('vant');
    expect(results().at(-1)!.getBoundingClientRect().bottom).toBeLessThan(form.getBoundingClientRect().bottom + 1);
  });

  test('offers five players once the user stops typing, and takes the one that is tapped', () => {
    type('van', 499);
    expect(results()).toEqual([]);
    vi.advanceTimersByTime(1);
    expect(results()).toHaveLength(5);
    // The first result is the player with id 6, as equal ratings put the higher id in front.
    tap(results()[0]!);
    expect([input.value, chosen, results(), control.hasClass('is-open')]).toEqual([
      'Jo Vanter6',
      ['Jo Vanter6'],
      [],
      false,
    ]);
  });

  test('keeps a name that has led to no choice, and asks for one before a search', () => {
    control.setPlayerData(player('Hexley Moor'));
    expect(control.asksForChoice()).toBe(false);
    type('van');
    // A tap on a heading inside the list chooses nothing and must not close it.
    tap(control.getRootElement().querySelector('.sectionHeader')!);
    const other = document.body.appendChild(document.createElement('div'));
    other.addEventListener('touchstart', (event) => event.stopImmediatePropagation()); // as each control does
    // A finger that moves 40 px before it lifts is scrolling, so the list stays open; the tap on
    // the page after it closes the list.
    const finger = new Finger(other);
    finger.press();
    finger.moveBy(0, 40);
    finger.lift();
    expect(results()).toHaveLength(5);
    tap(document.body);
    expect([results(), input.value, chosen]).toEqual([[], 'van', []]);
    // The typed text stands for no player now, so a choice is asked for, and the results are back
    // once the timers due at once have run.
    expect(control.asksForChoice()).toBe(true);
    vi.advanceTimersByTime(0);
    expect(results()).toHaveLength(5);
  });

  test('forgets the player when the text goes', () => {
    control.setPlayerData(player('Hexley Moor'));
    // Blanks count as no text. The player is dropped at once, without the pause that a search
    // waits for; the note that nothing was found comes after it.
    type('  ', 0);
    expect([chosen, control.hasClass('has-selection')]).toEqual([[undefined], false]);
    vi.advanceTimersByTime(500);
    const empty = control.getRootElement().querySelector<HTMLElement>('.playerResultsEmpty');
    expect([control.hasClass('is-open'), empty?.hidden]).toEqual([true, false]);
    control.dealloc();
    expect(vi.getTimerCount()).toBe(0);
  });

  test('the clear button also ends a search that has not begun', () => {
    // Stops well before the 500 ms, so the search is still waiting when the button is tapped. The
    // long wait after it proves that the search never opens the list.
    type('van', 100);
    tap(control.getRootElement().querySelector('.exit-btn')!);
    vi.advanceTimersByTime(1000);
    expect([input.value, chosen, control.hasClass('is-open')]).toEqual(['', [undefined], false]);
  });
});
