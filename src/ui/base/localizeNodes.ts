import type { Morphology } from '../../core/texts/KXLocalizationService.ts';
import { services } from '../../registries.ts';

/** Keeps an element's place in a text; no text has such a character. */
const MARK = '\uFFFC';

/** The text of a key with elements where other texts have arguments. */
export function localizeNodes(key: string, elements: readonly Node[], form?: Morphology): (string | Node)[] {
  const marks = elements.map((_, index) => `${MARK}${index}${MARK}`);
  const pieces = services.Localization.localize(key, marks, form).split(MARK);
  return pieces.map((piece, index) => (index % 2 === 1 ? (elements[Number(piece)] ?? '') : piece));
}
