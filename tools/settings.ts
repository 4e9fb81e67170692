import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import type { Plugin } from 'vite';
import { contentSecurityPolicy } from './contentSecurityPolicy.ts';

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
  const merge = () => mergeSettings(root, process.env.KVARO_SETTINGS);
  return {
    name: 'settings',
    apply: 'build',
    configResolved: (config) => void (root = config.root),
    transformIndexHtml: {
      order: 'post', // the checksums are those of the finished page
      handler: (page) => [
        {
          tag: 'meta',
          attrs: { 'http-equiv': 'Content-Security-Policy', content: contentSecurityPolicy(page, merge()) },
          injectTo: 'head-prepend',
        },
      ],
    },
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: 'config/config.json', source: JSON.stringify(merge()) });
    },
  };
}
