import { readdirSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { build, type Plugin, type Rolldown } from 'vite';

const setup = 'test/setup.ts';
const folders = ['src', 'sandbox'];

/** Puts a style sheet into the page when a module that imports it runs, as the dev server does. */
const styles: Plugin = {
  name: 'styles-of-tests',
  enforce: 'pre',
  async resolveId(source, importer) {
    if (!source.endsWith('.css')) return null;
    const sheet = await this.resolve(source, importer);
    return sheet && `\0${sheet.id}.js`;
  },
  load(id) {
    if (!id.endsWith('.css.js')) return null;
    const sheet = `${id.slice(1, -'.js'.length)}?inline`;
    return `import text from ${JSON.stringify(sheet)};
      document.head.append(Object.assign(document.createElement('style'), { textContent: text }));`;
  },
};

function listTests(root: string): string[] {
  return folders
    .flatMap((folder) =>
      readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' }).map((file) => join(folder, file)),
    )
    .filter((file) => file.endsWith('.test.ts') && isAskedFor(file));
}

/** Whether the command line names the file or a part of its path; all of them are asked for when it names none. */
function isAskedFor(file: string): boolean {
  const names = process.argv.filter((word) => folders.some((folder) => word.startsWith(`${folder}/`)));
  return names.length === 0 || names.some((name) => file.includes(name));
}

/** The tests, each in a module named as its file, and what they share in one. */
async function bundle(root: string): Promise<Map<string, Rolldown.OutputChunk>> {
  const entries = [setup, ...listTests(root)];
  const { output } = (await build({
    root,
    configFile: false,
    mode: 'test',
    logLevel: 'silent',
    publicDir: false,
    plugins: [styles],
    build: {
      write: false,
      outDir: root, // from where the source maps lead back to the files
      minify: false,
      modulePreload: false,
      sourcemap: 'hidden',
      target: 'esnext',
      rolldownOptions: {
        input: Object.fromEntries(entries.map((file) => [file, join(root, file)])),
        external: /^vitest\b/,
        output: {
          keepNames: true,
          entryFileNames: '[name]',
          chunkFileNames: '[name].js',
          codeSplitting: {
            groups: [
              { name: 'app', test: (id: string) => !id.endsWith('?raw') && !entries.includes(relative(root, id)) },
            ],
          },
        },
      },
    },
  })) as Rolldown.RolldownOutput;
  return new Map(output.flatMap((file) => (file.type === 'chunk' ? [[file.fileName, file]] : [])));
}

/** Serves the unit tests from a bundle: every page that runs some would else fetch two thousand modules. */
export function bundleTests(): Plugin {
  let root = '';
  let chunks: ReturnType<typeof bundle> | undefined;
  return {
    name: 'bundle-tests',
    enforce: 'pre',
    configResolved: (config) => void (root = config.root),
    buildStart() {
      chunks ??= bundle(root).catch(() => new Map()); // a file with a fault then fails alone, not with all others
    },
    async resolveId(source, importer) {
      if (!source.startsWith('.') || !importer) return null;
      const id = resolve(importer, '..', source);
      return (await chunks)?.has(relative(root, id)) ? id : null;
    },
    load: async (id) => (await chunks)?.get(relative(root, id.replace(/\?.*/, ''))),
  };
}
