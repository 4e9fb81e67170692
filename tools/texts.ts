import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { supportedLocaleTags } from '../src/core/texts/supportedLocaleTags.ts';

type Texts = Record<string, string>;

const fallback = 'en-US';

function readLocale(root: string, locale: string): Texts {
  const folder = join(root, 'loc', locale);
  const texts: Texts = {};
  if (!existsSync(folder)) return texts;
  for (const file of readdirSync(folder).toSorted()) {
    if (!file.endsWith('.json')) continue;
    const feature = JSON.parse(readFileSync(join(folder, file), 'utf8')) as Texts;
    for (const [key, text] of Object.entries(feature)) {
      if (key in texts) throw new Error(`loc/${locale}/${file}: the text "${key}" stands in another file too`);
      texts[key] = text;
    }
  }
  return texts;
}

/** The table of one locale: all of its features' texts, and those of en-US where it has none. */
export function mergeTexts(root: string, locale: string): Texts {
  return { ...readLocale(root, fallback), ...readLocale(root, locale) };
}

/** Texts that arrive at sign-in with the back end's own table, and dotted names that are no text keys. */
const elsewhere =
  /^kvaro\.|^notification\.[A-Z]|^(extended|global|playstyles|onboarding\.league\.\w+|search\.nation\w*)\.|^(KX|QV|JW)[A-Z]|^Xboxlive\./;
const fileName = /\.(ts|css|json|png|svg|xml|js|html|com|net|org)$/;
/** Of a class and its event. */
const eventName = /^[A-Z]\w*\.[A-Z_]+$/;
/** Of an element and its class, as `el` takes it. */
const selector = /^\w+\.(k|kx|qv|jw)-/;
/** The selectors that `el` takes look like keys. */
const quoted = /(?<!\bel\(\s*)(?:'([a-zA-Z][\w-]*(?:\.[\w-]+)+)'|`([a-zA-Z][\w-]*\.(?:[\w-]+\.)*)[\w-]*\$\{)/g;

/** The text keys that the code names and en-US lacks; a key made from parts needs one text that begins like it. */
export function missingTexts(root: string): string[] {
  const known = Object.keys(mergeTexts(root, fallback));
  const keys = new Set(known);
  const missing = new Set<string>();
  for (const file of readdirSync(join(root, 'src'), { recursive: true, encoding: 'utf8' })) {
    if (!file.endsWith('.ts') || /\.(test|bench)\.ts$/.test(file)) continue;
    const code = readFileSync(join(root, 'src', file), 'utf8');
    for (const [, key, prefix] of code.matchAll(quoted)) {
      if (key && !keys.has(key) && ![elsewhere, fileName, eventName, selector].some((other) => other.test(key)))
        missing.add(`${key} (${file})`);
      if (prefix && !elsewhere.test(prefix) && !known.some((text) => text.startsWith(prefix))) {
        missing.add(`${prefix}… (${file})`);
      }
    }
  }
  return [...missing].toSorted();
}

/** Serves the tables as `loc/<locale>.json`, writes them into the build, and fails the build when a text is missing. */
export function texts(): Plugin {
  let root = '';
  return {
    name: 'texts',
    configResolved: (config) => void (root = config.root),
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const locale = /\/loc\/([a-z]{2}-[A-Z]{2})\.json/.exec(request.url ?? '')?.[1];
        if (!locale || !supportedLocaleTags.includes(locale) || request.url?.startsWith('/jw/')) return next();
        response.setHeader('Content-Type', 'application/json');
        response.end(JSON.stringify(mergeTexts(root, locale)));
      });
    },
    generateBundle() {
      const missing = missingTexts(root);
      if (missing.length > 0) this.error(`loc/${fallback} lacks texts that the code uses:\n  ${missing.join('\n  ')}`);
      for (const locale of supportedLocaleTags) {
        this.emitFile({
          type: 'asset',
          fileName: `loc/${locale}.json`,
          source: JSON.stringify(mergeTexts(root, locale)),
        });
      }
    },
  };
}
