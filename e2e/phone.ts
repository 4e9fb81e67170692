import { chromium, devices, type Browser, type Page } from 'playwright-core';
import { inject, test as base } from 'vitest';

let shared: Promise<Browser> | undefined;
const { defaultBrowserType: _, ...phone } = devices['Pixel 7']!;

/** A test with a page of its own in a phone's browser; an error that the page does not catch fails it. */
export const test = base.extend<{ page: Page }>({
  // oxlint-disable-next-line no-empty-pattern -- the runner reads the parameter's names
  page: async ({}, use) => {
    shared ??= chromium.connect(inject('browserEndpoint'));
    const context = await (
      await shared
    ).newContext({ ...phone, baseURL: inject('appUrl'), locale: 'en-GB', timezoneId: 'UTC' });
    const page = await context.newPage();
    const errors: Error[] = [];
    page.on('pageerror', (error) => errors.push(error));
    await use(page);
    await context.close();
    if (errors[0]) throw errors[0];
  },
});
