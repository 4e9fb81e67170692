/*
 * Turns the store articles into an XLIFF document with two rows for each, a name and a
 * description. The keys depend on whether the article is a bundle, and the rows are numbered from
 * 1 across the table.
 */
import { PurchasePackType } from '../../../src/backend/wire/store.ts';
import { storeArticles, type StoreArticle } from '../football/storeArticles.ts';

function escape(text: string): string {
  // One pass, so the ampersand of a new reference is not escaped again: "A & B" becomes A,
  // reference 38, B.
  return text.replace(/[&<>]/g, (character) => `&#${character.charCodeAt(0)};`);
}

function textsOf({ id, type, name, description }: StoreArticle): readonly (readonly [key: string, text: string])[] {
  const isBundle = type === PurchasePackType.VANITYBUNDLE;
  const prefix = isBundle ? `VOQ_STORE_BUNDLE_${id}` : `VOQ_STORE_PACK_${id}`;
  return [
    [`${prefix}_NAME${isBundle ? '' : '_MOBILE'}`, name],
    [`${prefix}_DESC`, description],
  ];
}

/** The table of texts that the store reads. */
export function packTextsFile(): string {
  const rows = storeArticles
    .flatMap(textsOf)
    .map(
      ([key, text], index) =>
        `<trans-unit id="${index + 1}" resname="${key}"><source>${escape(text)}</source></trans-unit>`,
    );
  return `<?xml version="1.0" encoding="UTF-8"?>
<xliff version="1.2"><file original="store" source-language="en-US" datatype="plaintext"><body>
${rows.join('\n')}
</body></file></xliff>`;
}
