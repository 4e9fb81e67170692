/*
 * Runs once around the whole test run: the build goes to a temporary folder, a preview server
 * offers it, and the two addresses go to the tests as provided values.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { build, preview } from 'vite';
import type { TestProject } from 'vitest/node';
import { findChromium } from '../tools/chromium.ts';

declare module 'vitest' {
  export interface ProvidedContext {
    appUrl: string;
    browserEndpoint: string;
  }
}

/** Builds the app, serves it with its sandbox and starts a browser, for all journeys together. */
export default async function setup(project: TestProject) {
  const outDir = mkdtempSync(join(tmpdir(), 'kvaro-'));
  await build({
    configFile: 'vite.config.ts',
    logLevel: 'error',
    build: { outDir, emptyOutDir: true, sourcemap: false },
  });
  // Port 0 lets the system choose a free port, so the address is known only from `resolvedUrls`
  // afterwards.
  const server = await preview({
    configFile: 'vite.config.ts',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
  });
  // Chromium does not start sandboxed as root, hence the check for user id 0; where `getuid` does
  // not exist, the sandbox stays on.
  const browser = await chromium.launchServer({
    executablePath: findChromium(),
    chromiumSandbox: process.getuid?.() !== 0,
  });
  project.provide('appUrl', server.resolvedUrls!.local[0]!);
  project.provide('browserEndpoint', browser.wsEndpoint());
  return async () => {
    await browser.close();
    await server.close();
    rmSync(outDir, { recursive: true });
  };
}
