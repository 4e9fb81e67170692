const DELTA = 0x9e3779b9;
const FNV_PRIME = 0x01000193;
/** With it in front an enciphered text never reads as JSON, whose writing native storage changes. */
const MARK = '~';

/** The cipher's four words from a key text of any length. */
function toKeyWords(key: string): Uint32Array {
  const words = new Uint32Array(4);
  Array.from(key).forEach((character, index) => {
    words[index % 4] = Math.imul(words[index % 4]! ^ character.charCodeAt(0), FNV_PRIME);
  });
  return words;
}

function mix(words: Uint32Array, index: number, sum: number, key: Uint32Array): number {
  const before = words.at(index - 1)!;
  const after = words[(index + 1) % words.length]!;
  const keyWord = key[(index & 3) ^ ((sum >>> 2) & 3)]!;
  return (((before >>> 5) ^ (after << 2)) + ((after >>> 3) ^ (before << 4))) ^ ((sum ^ after) + (keyWord ^ before));
}

function countRounds(words: Uint32Array): number {
  return 6 + Math.floor(52 / words.length);
}

function encipher(words: Uint32Array, key: Uint32Array): void {
  const rounds = countRounds(words);
  for (let round = 1; round <= rounds; round += 1) {
    const sum = Math.imul(round, DELTA);
    for (let index = 0; index < words.length; index += 1) words[index]! += mix(words, index, sum, key);
  }
}

function decipher(words: Uint32Array, key: Uint32Array): void {
  for (let round = countRounds(words); round > 0; round -= 1) {
    const sum = Math.imul(round, DELTA);
    for (let index = words.length - 1; index >= 0; index -= 1) words[index]! -= mix(words, index, sum, key);
  }
}

function toBase64(words: Uint32Array): string {
  const bytes = new Uint8Array(words.buffer);
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}

/** Answers nothing for a text that is not made of whole words. */
function fromBase64(text: string): Uint32Array | undefined {
  try {
    const bytes = Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
    return new Uint32Array(bytes.buffer);
  } catch {
    return undefined;
  }
}

/**
 * The Tiny Encryption Algorithm in its corrected block form, with a whole text as one block: a single changed character
 * spoils all of it, and that shows in the length, the block's last word. Equal texts give equal results, so that an
 * enciphered text can be looked up.
 */
export class TEA {
  /** Answers the empty text for the empty text, and without a key. */
  static encrypt(text: string, key: string): string {
    if (text === '' || key === '') return '';
    const words = new Uint32Array(Math.ceil(text.length / 2) + 1);
    const characters = new Uint16Array(words.buffer);
    for (let index = 0; index < text.length; index += 1) characters[index] = text.charCodeAt(index);
    words[words.length - 1] = text.length;
    encipher(words, toKeyWords(key));
    return MARK + toBase64(words);
  }

  /** Answers the empty text for a text that was not enciphered with this key, or was damaged since. */
  static decrypt(text: string, key: string): string {
    const words = text.startsWith(MARK) ? fromBase64(text.slice(MARK.length)) : undefined;
    if (!words || words.length < 2) return '';
    decipher(words, toKeyWords(key));
    const length = words.at(-1)!;
    if (Math.ceil(length / 2) !== words.length - 1) return '';
    const characters = new Uint16Array(words.buffer, 0, length);
    return Array.from(characters, (character) => String.fromCharCode(character)).join('');
  }
}
