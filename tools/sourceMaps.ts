import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { Plugin } from 'vite';

/** Puts the source maps, which hold the whole code, into a folder of their own beside the build. */
export function sourceMaps(folder: string): Plugin {
  let target = '';
  return {
    name: 'source-maps',
    apply: 'build',
    configResolved: ({ root }) => void (target = join(root, folder)),
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        const maps = Object.values(bundle).filter(({ fileName }) => fileName.endsWith('.map'));
        if (maps.length > 0) rmSync(target, { recursive: true, force: true });
        for (const map of maps) {
          const file = join(target, map.fileName);
          mkdirSync(dirname(file), { recursive: true });
          writeFileSync(file, map.type === 'asset' ? map.source : map.code);
          delete bundle[map.fileName];
        }
      },
    },
  };
}
