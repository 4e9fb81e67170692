/*
 * Checks that the page opens under its title and that its content security policy refuses injected
 * scripts, with the title as the witness: a script that ran would have changed it.
 */
import { expect } from 'vitest';
import { test } from './phone.ts';

test('the start page opens', async ({ page }) => {
  await page.goto('/');
  expect(await page.title()).toBe('Kvaro');
});

test('scripts that get into the page do not run', async ({ page }) => {
  await page.goto('/');
  const refused = page.evaluate(() => {
    const directives: string[] = [];
    const theft = 'document.title = "stolen"';
    const picture = document.createElement('div');
    picture.innerHTML = `<img src="data:," onerror='${theft}'>`;
    // Scripts inserted through `innerHTML` never run anyway, so these two are made with
    // `createElement`, which leaves the policy as the thing that stops them.
    const inline = Object.assign(document.createElement('script'), { textContent: theft });
    const loaded = Object.assign(document.createElement('script'), { src: `data:text/javascript,${theft}` });
    return new Promise<string[]>((resolve) => {
      const onRefused = (event: SecurityPolicyViolationEvent): void => {
        event.stopImmediatePropagation(); // it is what this journey wants
        directives.push(event.effectiveDirective);
        // Three attempts, three reports. They are sorted because their order of arrival is not
        // fixed; with fewer than three the promise stays open and the test times out.
        if (directives.length === 3) resolve(directives.toSorted());
      };
      window.addEventListener('securitypolicyviolation', onRefused, true);
      document.body.append(picture, inline, loaded);
    });
  });
  expect(await refused).toEqual(['script-src-attr', 'script-src-elem', 'script-src-elem']);
  expect(await page.title()).toBe('Kvaro');
});
