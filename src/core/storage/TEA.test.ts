/*
 * Checks that a text survives the way there and back, that equal input gives equal output, and
 * that whatever can't be deciphered reads as empty.
 */
import { expect, test } from 'vitest';
import { TEA } from './TEA.ts';

const KEY = 'a key of the deployment';

// The lone surrogate shows that 16-bit units are kept as they are, with no conversion that would
// replace it.
test.each(['x', 'true', '1.50', 'A longer text, of some words.', 'Żółć, ملعب, 球場 ⚽', '\ud83d', 'n'.repeat(100_000)])(
  'gives back the text (%#)',
  (text) => {
    const enciphered = TEA.encrypt(text, KEY);
    expect(enciphered).toMatch(/^~[\w+/=]+$/);
    expect(TEA.encrypt(text, KEY)).toBe(enciphered);
    expect(TEA.decrypt(enciphered, KEY)).toBe(text);
  },
);

test('keeps the empty text, and enciphers nothing without a key', () => {
  expect(TEA.encrypt('', KEY)).toBe('');
  expect(TEA.decrypt('', KEY)).toBe('');
  expect(TEA.encrypt('in the clear', '')).toBe('');
});

test('reads a text that is damaged, foreign or of another key as empty', () => {
  const enciphered = TEA.encrypt('1000027', KEY);
  expect(TEA.decrypt(enciphered, 'b key of the deployment')).toBe('');
  for (const text of ['true', '~', '~true', '~AAAA', '{"a":1}', enciphered.slice(0, -4), enciphered.slice(1)]) {
    expect(TEA.decrypt(text, KEY)).toBe('');
  }
  // Index 0 is the mark. Seven characters make five words, or 20 bytes, so the last character is
  // base64 padding and is left alone.
  for (let index = 1; index < enciphered.length - 1; index += 1) {
    const other = enciphered[index] === 'Q' ? 'R' : 'Q';
    expect(TEA.decrypt(enciphered.slice(0, index) + other + enciphered.slice(index + 1), KEY)).toBe('');
  }
});
