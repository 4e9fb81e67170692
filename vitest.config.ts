import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import { bundleTests } from './tools/bundleTests.ts';
import { findChromium } from './tools/chromium.ts';
import { sandbox } from './tools/sandbox.ts';
import type {} from './test/patience.ts'; // declares what it is provided with
import { texts } from './tools/texts.ts';

/** Projects with the same number run side by side. */
const maxWorkers = '100%';

/** Only ends what hangs: a busy machine takes its time. */
const testTimeout = 240_000;

/** The watch mode runs the files as they are, to load only what has changed. */
const isSingleRun = process.argv.includes('run');

/** Who runs one file by its name waits for what it says. */
const isOnlyFile = process.argv.filter((word) => word.endsWith('.test.ts')).length === 1;

export default defineConfig({
  test: {
    reporters: ['minimal', './tools/reporter.ts'],
    browser: { connectTimeout: 300_000 }, // as with tests, only for what hangs
    projects: [
      {
        plugins: [isSingleRun && bundleTests(), texts(), sandbox()],
        test: {
          name: 'unit',
          include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts'],
          setupFiles: ['test/setup.ts'],
          isolate: false,
          provide: { isOnlyFile },
          testTimeout,
          maxWorkers,
          browser: {
            enabled: true,
            headless: true,
            connectTimeout: 5 * 60_000,
            screenshotFailures: false,
            viewport: { width: 390, height: 844 },
            provider: playwright({
              launchOptions: { executablePath: findChromium(), chromiumSandbox: process.getuid?.() !== 0 },
              contextOptions: {
                hasTouch: true,
                isMobile: true,
                deviceScaleFactor: 2,
                locale: 'en-GB',
                timezoneId: 'UTC',
              },
            }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        test: {
          name: 'node',
          include: ['tools/**/*.test.ts'],
          environment: 'node',
          maxWorkers,
        },
      },
      {
        test: {
          name: 'e2e',
          include: ['e2e/**/*.test.ts'],
          globalSetup: ['e2e/setup.ts'],
          environment: 'node',
          testTimeout,
          expect: { poll: { timeout: 30_000 } },
          maxWorkers,
          sequence: { concurrent: true }, // each journey has its own page and its own sandbox
        },
      },
    ],
  },
});
