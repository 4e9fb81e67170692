/** A pack of the shop, by the texts that the app shows. */
export interface PackText {
  readonly id: number;
  readonly name: string;
  readonly description: string;
}

export const packTexts: readonly PackText[] = [
  { id: 101, name: 'Bronze packet', description: 'Five bronze players' },
  { id: 201, name: 'Silver packet', description: 'Five silver players, one of them rare' },
  { id: 301, name: 'Gold packet', description: 'Five gold players, one of them rare' },
  { id: 302, name: 'Two-player packet', description: 'Two rare gold players' },
  { id: 303, name: 'Saturday special', description: 'Eleven gold players for a whole team' },
  { id: 401, name: 'Late edition packet', description: 'One Late edition player and four rare gold players' },
];

function escape(text: string): string {
  return text.replace(/[&<>]/g, (character) => `&#${character.charCodeAt(0)};`);
}

/** The table of texts that the store reads. */
export function packTextsFile(): string {
  const units = packTexts.flatMap(({ id, name, description }) => [
    [`VOQ_STORE_PACK_${id}_NAME_MOBILE`, name],
    [`VOQ_STORE_PACK_${id}_DESC`, description],
  ]);
  const rows = units.map(
    ([key, text], index) =>
      `<trans-unit id="${index + 1}" resname="${key}"><source>${escape(text!)}</source></trans-unit>`,
  );
  return `<?xml version="1.0" encoding="UTF-8"?>
<xliff version="1.2"><file original="store" source-language="en-US" datatype="plaintext"><body>
${rows.join('\n')}
</body></file></xliff>`;
}
