import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import type { Plugin } from 'vite';

type Settings = Record<string, unknown>;

function read(file: string): Settings {
  return JSON.parse(readFileSync(file, 'utf8')) as Settings;
}

/** What the app ships with, and the deployment's own settings over it: hosts, client ids and secrets. */
export function mergeSettings(root: string, deploymentFile: string | undefined): Settings {
  const deployment = deploymentFile ? read(resolve(root, deploymentFile)) : {};
  return { ...read(resolve(root, 'config/config.json')), ...deployment };
}

/** Writes the app's configuration file into the build. The environment variable KVARO_SETTINGS names the deployment's. */
export function settings(): Plugin {
  let root = '';
  return {
    name: 'settings',
    apply: 'build',
    configResolved: (config) => void (root = config.root),
    generateBundle() {
      const merged = mergeSettings(root, process.env.KVARO_SETTINGS);
      this.emitFile({ type: 'asset', fileName: 'config/config.json', source: JSON.stringify(merged) });
    },
  };
}
