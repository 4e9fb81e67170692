/*
 * Takes away from the browser the members an old web view lacks, loads the module that adds them,
 * and checks that the replacements answer as the built-in ones would. The deletions hit shared
 * objects and prototypes, so the original descriptors are kept from the start and put back after
 * the test.
 */
import { afterEach, expect, test } from 'vitest';

const missing: readonly (readonly [object, readonly string[]])[] = [
  [URL, ['canParse']],
  [Array.prototype, ['with', 'toSorted', 'toReversed']],
  [window, ['requestIdleCallback']],
  [Element.prototype, ['ariaLabelledByElements', 'ariaDescribedByElements']],
];
/**
 * Read before anything is deleted; the index ties each set of descriptors to its row in the table.
 */
const own = missing.map(([target]) => Object.getOwnPropertyDescriptors(target));

afterEach(() => {
  for (const [index, [target, names]] of missing.entries()) {
    for (const name of names) Object.defineProperty(target, name, (own[index] as PropertyDescriptorMap)[name]!);
  }
});

function toModule(code: string): string {
  return URL.createObjectURL(new Blob([code], { type: 'text/javascript' }));
}

test('an older web view gets what it lacks', async () => {
  const takeAway = () => {
    for (const [target, names] of missing) for (const name of names) Reflect.deleteProperty(target, name);
  };
  Object.assign(globalThis, { takeAway });
  // Both run in one go: what other tests have left under way misses nothing in between.
  const address = `${import.meta.url.split('.test.ts')[0]}.ts?older`;
  // Imports are evaluated in the order they stand, so the members are gone before the module looks
  // for them with `in`. The query makes the address a new one, so the module runs again even if it
  // was loaded before.
  const start = toModule(`import '${toModule('takeAway()')}'; import '${address}';`);
  await import(/* @vite-ignore */ start);

  expect([URL.canParse('https://kvaro.example'), URL.canParse('kvaro')]).toEqual([true, false]);
  const numbers = [3, 1, 2];
  expect([numbers.with(1, 9), numbers.toSorted((a, b) => a - b), numbers.toReversed()]).toEqual([
    [3, 9, 2],
    [1, 2, 3],
    [2, 1, 3],
  ]);
  expect(numbers).toEqual([3, 1, 2]);
  for (const name in numbers) expect(name).toMatch(/^\d$/); // nothing more to count through
  await new Promise((resolve) => requestIdleCallback(resolve));

  const dialog = document.createElement('div');
  const [title, text] = [document.createElement('h1'), document.createElement('p')];
  text.id = 'text';
  document.body.append(title, text);
  // The title has no id and is given one; the text keeps its own.
  dialog.ariaLabelledByElements = [title, text];
  dialog.ariaDescribedByElements = [text];
  const ids = dialog.getAttribute('aria-labelledby')!.split(' ');
  expect(ids.map((id) => document.getElementById(id))).toEqual([title, text]);
  expect(dialog.getAttribute('aria-describedby')).toBe('text');
});
