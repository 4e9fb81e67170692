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

export default async function setup(project: TestProject) {
  const outDir = 'node_modules/.cache/e2e-dist';
  await build({ configFile: 'vite.config.ts', logLevel: 'error', build: { outDir, emptyOutDir: true, minify: false } });
  const server = await preview({
    configFile: 'vite.config.ts',
    build: { outDir },
    preview: { port: 0, host: '127.0.0.1' },
  });
  const browser = await chromium.launchServer({
    executablePath: findChromium(),
    chromiumSandbox: process.getuid?.() !== 0,
  });
  project.provide('appUrl', server.resolvedUrls!.local[0]!);
  project.provide('browserEndpoint', browser.wsEndpoint());
  return async () => {
    await browser.close();
    await server.close();
  };
}
