/*
 * Runs the benchmarks in two projects, one in headless Chromium and one in Node, and prints their
 * figures instead of the usual report. A benchmark passes its figure on as the first annotation of
 * its test, where the reporter picks it up.
 */
import { playwright } from '@vitest/browser-playwright';
import { defineConfig } from 'vitest/config';
import type { Reporter } from 'vitest/node';
import { findChromium } from './tools/chromium.ts';
import { sandbox } from './tools/sandbox.ts';
import { texts } from './tools/texts.ts';

/** One line for each figure. */
const figures: Reporter = {
  // Without an annotation the line reads "failed", padded to 12 columns like a figure so that the
  // names stay aligned.
  onTestCaseResult(test) {
    const [figure] = test.annotations();
    console.log(`${(figure?.message ?? 'failed').padStart(12)}  ${test.module.relativeModuleId}: ${test.name}`);
    for (const error of test.result().errors ?? []) console.error(error.stack ?? error.message);
  },
};

/**
 * Chromium won't start sandboxed as root, uid 0. Windows has no getuid, so undefined !== 0 keeps
 * the sandbox on.
 */
const launchOptions = { executablePath: findChromium(), chromiumSandbox: process.getuid?.() !== 0 };

/**
 * Group 1 waits for "classes", which has the default group 0, so the projects never compete for
 * the processor.
 */
export default defineConfig({
  test: {
    reporters: [figures],
    projects: [
      {
        plugins: [texts(), sandbox()],
        test: {
          name: 'classes',
          include: ['src/**/*.bench.ts'],
          setupFiles: ['test/setup.ts'],
          fileParallelism: false, // a neighbour at work would spoil the figures
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        test: {
          name: 'app',
          include: ['e2e/**/*.bench.ts'],
          globalSetup: ['e2e/setup.ts'],
          fileParallelism: false,
          environment: 'node',
          testTimeout: 60_000,
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
});
