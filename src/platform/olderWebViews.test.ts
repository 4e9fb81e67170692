import { afterEach, expect, test } from 'vitest';

const missing: readonly (readonly [object, readonly string[]])[] = [
  [URL, ['canParse']],
  [Array.prototype, ['with', 'toSorted', 'toReversed']],
  [window, ['requestIdleCallback']],
  [Element.prototype, ['ariaLabelledByElements', 'ariaDescribedByElements']],
];
const own = missing.map(([target]) => Object.getOwnPropertyDescriptors(target));

afterEach(() => {
  for (const [index, [target, names]] of missing.entries()) {
    for (const name of names) Object.defineProperty(target, name, (own[index] as PropertyDescriptorMap)[name]!);
  }
});

test('an older web view gets what it lacks', async () => {
  for (const [target, names] of missing) for (const name of names) Reflect.deleteProperty(target, name);
  const address = './olderWebViews.ts?older';
  await import(/* @vite-ignore */ address);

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
  dialog.ariaLabelledByElements = [title, text];
  dialog.ariaDescribedByElements = [text];
  const ids = dialog.getAttribute('aria-labelledby')!.split(' ');
  expect(ids.map((id) => document.getElementById(id))).toEqual([title, text]);
  expect(dialog.getAttribute('aria-describedby')).toBe('text');
});
