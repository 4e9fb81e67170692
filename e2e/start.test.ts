import { expect } from 'vitest';
import { test } from './phone.ts';

test('the start page opens', async ({ page }) => {
  await page.goto('/');
  expect(await page.title()).toBe('Kvaro');
});
