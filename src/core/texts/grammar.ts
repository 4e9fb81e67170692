import { numericEnum, type EnumValue } from '../base/enums.ts';
import { getPluralRules } from './localeFormats.ts';

/** The forms of a text that depends on a count; the plural catalogue uses the members' names. */
export const GrammaticalNumber = numericEnum({
  ZERO: 0,
  SINGULAR: 1,
  PLURAL: 2,
  PLURAL_TWO: 3,
  PLURAL_FEW: 4,
  PLURAL_MANY: 5,
});
export type GrammaticalNumber = EnumValue<typeof GrammaticalNumber>;

export const GrammaticalGender = numericEnum({ MASCULINE: 0, FEMININE: 1, NEUTER: 2 });
export type GrammaticalGender = EnumValue<typeof GrammaticalGender>;

/** By the name under which a text's form stands beside it. */
export const numberOfCategory: Readonly<Record<Intl.LDMLPluralRule, GrammaticalNumber>> = {
  zero: GrammaticalNumber.PLURAL, // only Arabic tells it apart, and writes it like its general plural
  one: GrammaticalNumber.SINGULAR,
  two: GrammaticalNumber.PLURAL_TWO,
  few: GrammaticalNumber.PLURAL_FEW,
  many: GrammaticalNumber.PLURAL_MANY,
  other: GrammaticalNumber.PLURAL,
};

/** The form that a language uses with a count: Russian has one for 1, 21, 31 …, one for 2 to 4, 22 to 24 …, and so on. */
export function getGrammaticalNumber(count: number, localeTag: string): GrammaticalNumber {
  if (count === 0 && localeTag === 'pt-BR') return GrammaticalNumber.PLURAL; // "0 itens", whatever the rules say
  return numberOfCategory[getPluralRules(localeTag).select(count)];
}
