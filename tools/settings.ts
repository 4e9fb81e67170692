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

/** Lets the page load from the app itself and from the hosts that the settings name, and from nowhere else. */
export function contentSecurityPolicy(merged: Settings): string {
  const { brixAuthProtocol, brixAuthHost, dwenAuthProtocol, dwenAuthHost } = merged;
  const backEnds = [
    [brixAuthProtocol, brixAuthHost],
    [dwenAuthProtocol, dwenAuthHost],
  ].map(([protocol, host]) => (host ? `${String(protocol)}://${String(host)}` : ''));
  const addresses = [...Object.values(merged), ...backEnds].filter((value) => typeof value === 'string');
  const origins = addresses.filter((address) => /^https?:/.test(address)).map((address) => new URL(address).origin);
  const sources = ["'self'", "'unsafe-inline'", 'data:', 'blob:', ...new Set(origins)].join(' ');
  return `default-src ${sources}; object-src 'none'; base-uri 'none'`;
}

/** Writes the app's configuration file into the build. The environment variable KVARO_SETTINGS names the deployment's. */
export function settings(): Plugin {
  let root = '';
  return {
    name: 'settings',
    apply: 'build',
    configResolved: (config) => void (root = config.root),
    transformIndexHtml: () => [
      {
        tag: 'meta',
        attrs: {
          'http-equiv': 'Content-Security-Policy',
          content: contentSecurityPolicy(mergeSettings(root, process.env.KVARO_SETTINGS)),
        },
        injectTo: 'head-prepend',
      },
    ],
    generateBundle() {
      const merged = mergeSettings(root, process.env.KVARO_SETTINGS);
      this.emitFile({ type: 'asset', fileName: 'config/config.json', source: JSON.stringify(merged) });
    },
  };
}
