/*
 * Reads all style sheets and the code as text and compares the custom properties used with those
 * defined in either.
 */
import { expect, test } from 'vitest';
import { drawnIcons, filledIcons } from './iconShapes.ts';

const sheets: Record<string, string> = import.meta.glob('/src/**/*.css', {
  query: '?raw',
  import: 'default',
  eager: true,
});
const code: Record<string, string> = import.meta.glob(['/src/**/*.ts', '!/src/**/*.test.ts'], {
  query: '?raw',
  import: 'default',
  eager: true,
});

// A misspelt property is no error to the browser: the declaration just has no effect.
test('every property that a style sheet uses exists', () => {
  // The code puts these names together from a template, so the search for quoted names below can't
  // find them.
  const known = new Set([...Object.keys(filledIcons), ...Object.keys(drawnIcons)].map((name) => `--icon-${name}`));
  for (const sheet of Object.values(sheets)) {
    for (const [, name = ''] of sheet.matchAll(/(--[\w-]+)\s*:/g)) known.add(name);
  }
  for (const file of Object.values(code)) {
    for (const [, name = ''] of file.matchAll(/['"](--[\w-]+)['"]/g)) known.add(name);
  }
  // Matches only uses without a fallback: `var(--a)` is checked, `var(--a, 0px)` is not.
  const unknown = Object.entries(sheets).flatMap(([path, sheet]) =>
    Array.from(sheet.matchAll(/var\((--[\w-]+)\)/g), ([, name = '']) => name)
      .filter((name) => !known.has(name))
      .map((name) => `${path}: ${name}`),
  );
  expect(unknown).toEqual([]);
});
