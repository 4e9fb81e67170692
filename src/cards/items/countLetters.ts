const FULL_WIDTH = /[\u3040-\u30ff\u3400-\u9fff\uac00-\ud7af]/g;

/** How much room a name needs, in Latin letters. */
export function countLetters(name: string): number {
  return name.length + 1.7 * (name.match(FULL_WIDTH)?.length ?? 0);
}
