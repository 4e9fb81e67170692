import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { mergeSettings } from './settings.ts';

test('lays the deployment’s settings over the shipped ones', () => {
  const folder = mkdtempSync(join(tmpdir(), 'kvaro-settings-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = join(folder, 'production.json');
  writeFileSync(file, JSON.stringify({ brixAuthHost: 'game.example', requestTimeout: 10000 }));

  const root = process.cwd();
  expect(mergeSettings(root, undefined)).toMatchObject({ requestTimeout: 30000, msSandboxId: 'RETAIL' });
  expect(mergeSettings(root, file)).toMatchObject({
    brixAuthHost: 'game.example',
    requestTimeout: 10000,
    msSandboxId: 'RETAIL',
  });
  expect(() => mergeSettings(root, join(folder, 'missing.json'))).toThrow('missing.json');
});
