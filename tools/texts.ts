import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { GrammaticalNumber, numberOfCategory } from '../src/core/texts/grammar.ts';
import { supportedLocaleTags } from '../src/core/texts/supportedLocaleTags.ts';

type Texts = Record<string, string>;
interface Source {
  texts: Texts;
  /** The file of each text. */
  files: Record<string, string>;
}

const fallback = 'en-US';
const catalogueFile = 'config/string-catalog.json';
/** Hold only what differs from the language's main table. */
const mainTables: Readonly<Record<string, string>> = { 'es-MX': 'es-ES', 'pt-BR': 'pt-PT' };

function readLocale(root: string, locale: string): Source {
  const folder = join(root, 'loc', locale);
  const source: Source = { texts: {}, files: {} };
  if (!existsSync(folder)) return source;
  for (const file of readdirSync(folder).toSorted()) {
    if (!file.endsWith('.json')) continue;
    const path = `loc/${locale}/${file}`;
    const feature = JSON.parse(readFileSync(join(root, path), 'utf8')) as Texts;
    for (const [key, text] of Object.entries(feature)) {
      if (key in source.texts) throw new Error(`${path}: the text "${key}" stands in ${source.files[key]} too`);
      source.texts[key] = text;
      source.files[key] = path;
    }
  }
  return source;
}

/** A text may have forms beside it: `key.few` for counts, `IWL_key` for women, `IWL_key.few`. */
const formPattern = /^(IWL_)?(.+?)(?:\.(one|two|few|many))?$/;

function readKey(key: string): { plain: string; category: Intl.LDMLPluralRule | undefined } {
  const [, , plain = key, category] = formPattern.exec(key) ?? [];
  return { plain, category: category as Intl.LDMLPluralRule | undefined };
}

/** The table of one locale: all of its features' texts, then those of its language's main table, then of en-US. */
export function mergeTexts(root: string, locale: string): Texts {
  const merged: Texts = {};
  for (const tag of new Set([fallback, mainTables[locale] ?? locale, locale])) {
    const { texts: own } = readLocale(root, tag);
    // Another table's forms don't go with this one's text.
    for (const key of Object.keys(merged)) if (readKey(key).plain in own) delete merged[key];
    Object.assign(merged, own);
  }
  return merged;
}

/** Which texts have forms for counts in which language, as `KXLocalizationRepository` takes it. */
export function makeCatalogue(root: string): object {
  const strings: Record<string, { pluralization: Record<string, Texts> }> = {};
  for (const locale of supportedLocaleTags.filter((tag) => existsSync(join(root, 'loc', tag)))) {
    const language = locale === fallback ? 'en' : locale;
    for (const key of Object.keys(mergeTexts(root, locale))) {
      const { plain, category } = readKey(key);
      if (!category || key.startsWith('IWL_')) continue;
      const { pluralization } = (strings[plain] ??= { pluralization: {} });
      (pluralization[language] ??= {})[GrammaticalNumber[numberOfCategory[category]] ?? ''] = key;
    }
  }
  return { defaultLanguage: 'en', strings };
}

const getPlaceholders = (text = ''): string => (text.match(/%\d+/g) ?? []).toSorted().join(' ');

/** "One item" needs no number. */
const lacksOne = (has: string, needs: string): boolean =>
  needs.split(' ').some((_, index, all) => all.toSpliced(index, 1).join(' ') === has);

/** Whether a form serves one count only, as the English "one" does and the Russian (1, 21, 31 …) doesn't. */
function isForOneCount(locale: string, category: Intl.LDMLPluralRule | undefined): boolean {
  const rules = new Intl.PluralRules(locale);
  return (
    Array.from({ length: 200 }, (_, count) => rules.select(count)).filter((other) => other === category).length === 1
  );
}

/** The translations that languages lack, a line each; one without a table lacks none. English stands in for them. */
export function findUntranslated(root: string): string[] {
  const english = readLocale(root, fallback);
  return supportedLocaleTags.flatMap((locale) => {
    const { texts: own } = readLocale(root, locale);
    if (Object.keys(own).length === 0 || locale in mainTables) return [];
    return Object.keys(english.texts)
      .filter((key) => !(key in own) && readKey(key).plain === key)
      .map((key) => `${english.files[key]?.replace(fallback, locale)}: "${key}" is missing`);
  });
}

/** What the tables have wrong or too much, a line each. */
export function findFaults(root: string): string[] {
  const english = readLocale(root, fallback);
  return supportedLocaleTags.flatMap((locale) => {
    const { texts: own, files } = readLocale(root, locale);
    const faults: string[] = [];
    for (const [key, text] of Object.entries(own)) {
      const { plain, category } = readKey(key);
      const original = english.texts[plain];
      const [has, needs] = [getPlaceholders(text), getPlaceholders(original)];
      if (original === undefined) faults.push(`${files[key]}: "${key}" is no text of ${fallback}`);
      else if (text === '') faults.push(`${files[key]}: "${key}" is empty`);
      else if (has !== needs && !(lacksOne(has, needs) && isForOneCount(locale, category))) {
        faults.push(`${files[key]}: "${key}" has the placeholders "${has}" in place of "${needs}"`);
      }
    }
    return faults;
  });
}

/** Texts that arrive at sign-in with the back end's own table, and dotted names that are no text keys. */
const elsewhere =
  /^kvaro\.|^notification\.[A-Z]|^(extended|global|playstyles|onboarding\.league\.\w+|search\.nation\w*)\.|^(KX|QV|JW)[A-Z]|^Xboxlive\./;
const fileName = /\.(ts|css|json|png|svg|xml|js|html|com|net|org)$/;
/** Of a class and its event. */
const eventName = /^[A-Z]\w*\.[A-Z_]+$/;
/** Of an element and its class, as `el` takes it. */
const selector = /^\w+\.(k|kx|qv|jw)-|^span\./;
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

/** Serves the tables and the catalogue, writes them into the build, and fails the build when they have faults; a missing translation is only named. */
export function texts(): Plugin {
  let root = '';
  return {
    name: 'texts',
    configResolved: (config) => void (root = config.root),
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const { pathname } = new URL(request.url ?? '', 'http://localhost');
        const locale = /\/loc\/([a-z]{2}-[A-Z]{2})\.json$/.exec(pathname)?.[1];
        const isCatalogue = pathname.endsWith(`/${catalogueFile}`);
        const isKnown = isCatalogue || (locale !== undefined && supportedLocaleTags.includes(locale));
        if (!isKnown || pathname.startsWith('/jw/')) return next();
        response.setHeader('Content-Type', 'application/json');
        response.end(JSON.stringify(isCatalogue ? makeCatalogue(root) : mergeTexts(root, locale ?? fallback)));
      });
    },
    generateBundle() {
      const missing = missingTexts(root);
      if (missing.length > 0) this.error(`loc/${fallback} lacks texts that the code uses:\n  ${missing.join('\n  ')}`);
      const faults = findFaults(root);
      if (faults.length > 0) this.error(`Texts with faults:\n  ${faults.join('\n  ')}`);
      const untranslated = findUntranslated(root);
      if (untranslated.length > 0) this.warn(`Shown in English until translated:\n  ${untranslated.join('\n  ')}`);
      const emit = (fileName: string, content: object) =>
        this.emitFile({ type: 'asset', fileName, source: JSON.stringify(content) });
      emit(catalogueFile, makeCatalogue(root));
      for (const locale of supportedLocaleTags) emit(`loc/${locale}.json`, mergeTexts(root, locale));
    },
  };
}
