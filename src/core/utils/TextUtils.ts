import { services } from '../../registries.ts';
import { MAX_SQUAD_NAME_LENGTH, MIN_SQUAD_NAME_LENGTH, STRING_EQUALITY_LOOKUP } from '../constants/appConstants.ts';
import { escapeMarkup, keepLinksOnly, linkAddresses } from './markup.ts';

type Named = Readonly<{ name: string }>;

const plainLetters = new Map(
  STRING_EQUALITY_LOOKUP.flatMap(({ equivalent, characters }) =>
    Array.from(characters, (character) => [character, equivalent] as const),
  ),
);

const INCHES_PER_CENTIMETRE = 0.393700787;

/** The first of the candidates 0, 1, 2 … that no squad bears. */
function findFreeName(squads: readonly Named[], getCandidate: (attempt: number) => string): string {
  const taken = new Set(squads.map(({ name }) => name));
  for (let attempt = 0; ; attempt += 1) {
    const candidate = getCandidate(attempt);
    if (!taken.has(candidate)) return candidate;
  }
}

export class TextUtils {
  /** Every run of white space becomes one blank; none stays at the ends. */
  static cleanString(text: string): string {
    return text.replace(/\s+/g, ' ').trim();
  }

  /** The text as markup with its line breaks, written in any of the ways that the back ends use. */
  static nltobr(text: string): string {
    return escapeMarkup(text).replace(/\r\n|\r|\n|\\n|↵/g, '<br />');
  }

  static formatToTwoDigits(number: number): string {
    return String(number).padStart(2, '0');
  }

  static addSignToNum(number: number): string {
    return number > 0 ? `+${number}` : String(number);
  }

  /** Feet and inches, as in 5' 11". */
  static centimetersToFeet(centimeters: number): string {
    const inches = Math.round(centimeters * INCHES_PER_CENTIMETRE);
    return `${Math.floor(inches / 12)}' ${inches % 12}"`;
  }

  /** Keeps what a squad name may hold: Latin and Russian letters, digits and blanks. */
  static restrictSpecialCharacters(text: string): string {
    return text.replace(/[^A-Za-z0-9 \u0410-\u044F]/g, '');
  }

  /** Folds accented letters to plain lower-case ones, for searching and sorting names. */
  static stripSpecialCharacters(text: string): string {
    return text.replace(/[\u0080-\uFFFF]/g, (character) => {
      const letter = character.toLowerCase().charAt(0); // the small form of the Turkish İ has its dot as a second character
      return plainLetters.get(letter) ?? (letter < '\u0080' ? letter : character);
    });
  }

  static isValidNameSquad(text: string): boolean {
    const { length } = this.cleanString(text);
    return length >= MIN_SQUAD_NAME_LENGTH && length <= MAX_SQUAD_NAME_LENGTH;
  }

  static squadNameExists(name: string, squads: readonly Named[]): boolean {
    return squads.some((squad) => squad.name === name);
  }

  /** The name, with a number behind it when a squad bears it already. */
  static createSquadName(name: string, squads: readonly Named[]): string {
    const base = this.cleanString(name);
    return findFreeName(squads, (attempt) => {
      const counter = attempt === 0 ? '' : ` ${attempt}`;
      const fittingBase = base.slice(0, MAX_SQUAD_NAME_LENGTH - counter.length); // a long name makes room for the number
      return (fittingBase + counter).padEnd(MIN_SQUAD_NAME_LENGTH, '-');
    });
  }

  /** The name behind the word for a copy, which is numbered when a squad bears that name already. */
  static createSquadNameCopy(name: string, squads: readonly Named[]): string {
    const prefix = services.Localization.localize('squad.name.copy');
    const cleanName = this.cleanString(name);
    return findFreeName(squads, (attempt) => {
      const counter = attempt === 0 ? '' : String(attempt);
      const numbered = prefix.slice(0, MAX_SQUAD_NAME_LENGTH - counter.length) + counter;
      return `${numbered} ${cleanName}`.slice(0, MAX_SQUAD_NAME_LENGTH);
    });
  }

  /**
   * The text as markup with live links: to the web addresses in it or, when it comes with link elements, those. No other
   * markup in it takes effect.
   */
  static convertTextWithLink(text: string): string {
    return text.includes('<a href=') ? keepLinksOnly(text) : linkAddresses(text);
  }
}
