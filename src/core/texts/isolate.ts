const RIGHT_TO_LEFT = /[\p{Script=Arabic}\p{Script=Hebrew}]/u;
/** Such a text reads the same wherever it stands. */
const plain = /^(\p{L}[\p{L}\p{N} ]*|\d*)$/u;

/**
 * Keeps a latin text, a countdown or a signed number in its own order within a language that runs from right to left: there
 * "4-3-3" would turn round, and a full stop would come before its sentence.
 */
export function isolate(text: string): string {
  return plain.test(text) || RIGHT_TO_LEFT.test(text) ? text : `\u2068${text}\u2069`;
}
