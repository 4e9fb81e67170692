/** How wide the parts of a share code are, in bits, and by how much its characters are shifted. */
export const shareCodeTable = Object.freeze({
  buildUpWidth: 2,
  lineHeightWidth: 7,
  defensiveStyleWidth: 2,
  roleWidth: 4,
  formationWidth: 10,
  checkWidth: 9,
  legacyCheckWidth: 8,
  characterWidth: 6,
  /** The first characters, which hold the check value. All others are shifted by it too. */
  checkCharacters: 2,
  sCharacterOffset: Object.freeze([45, 35, 24, 39, 58, 43, 15, 0, 63, 37, 19, 1]) as readonly number[],
});

const ALPHABET = 'qJ6Wp0Hkrh+cUeY8oP2yBwDKnCN13lsdTAMf4Lgbjv9QmtuaEVXIOGiFS=5zx7RZ';
/** What is written in place of characters that look like others. */
const disguises = Object.entries({ '0': '!', O: '@', I: '#', l: '?' });

const { characterWidth, checkCharacters, sCharacterOffset } = shareCodeTable;

/** One character of a code. */
export function getCharCode(value: number, position: number, check: number): string {
  const symbol = ALPHABET[(value + (sCharacterOffset[position] ?? 0) + check) % ALPHABET.length]!;
  return disguises.find(([lookalike]) => lookalike === symbol)?.[1] ?? symbol;
}

/** What a character of a code stands for. One that no code has counts as the first: the check will tell. */
export function getNumberFromCode(character: string, position: number, check: number): number {
  const symbol = disguises.find(([, disguise]) => disguise === character)?.[0] ?? character;
  const shifted = Math.max(0, ALPHABET.indexOf(symbol)) - (sCharacterOffset[position] ?? 0) - check;
  return ((shifted % ALPHABET.length) + ALPHABET.length) % ALPHABET.length;
}

function toBits(number: number, width: number): string {
  return number.toString(2).padStart(width, '0').slice(-width);
}

/** Cuts bits into numbers of the given widths. */
function toNumbers(bits: string, widths: readonly number[]): number[] {
  let end = 0;
  return widths.map((width) => Number.parseInt(bits.slice(end, (end += width)), 2));
}

/** Writes numbers of the given widths, of which the last one is the check value. The first bits come last. */
export function toCode(numbers: readonly number[], widths: readonly number[]): string {
  const bits = numbers.map((number, index) => toBits(number, widths[index]!)).join('');
  const values = toNumbers(
    bits,
    Array.from({ length: bits.length / characterWidth }, () => characterWidth),
  );
  const check = numbers.at(-1)!;
  return values
    .toReversed()
    .map((value, position) => getCharCode(value, position, position < checkCharacters ? 0 : check))
    .join('');
}

/** Reads the numbers back that a code was written from. */
export function fromCode(code: string, widths: readonly number[]): number[] {
  const readBits = (length: number, check: number) =>
    code
      .slice(0, length)
      .split('')
      .map((character, position) => getNumberFromCode(character, position, position < checkCharacters ? 0 : check))
      .toReversed()
      .map((value) => toBits(value, characterWidth))
      .join('');
  const check = Number.parseInt(readBits(checkCharacters, 0).slice(-widths.at(-1)!), 2);
  return toNumbers(readBits(code.length, check), widths);
}
