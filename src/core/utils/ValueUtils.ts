import type { EnumValue } from '../base/enums.ts';
import { KXHashTable } from '../base/KXHashTable.ts';
import { getDecimalSeparator } from '../texts/localeFormats.ts';

declare const blank: unique symbol;
/** Blank text. The brand is for the compiler alone: where `isEmpty` answers false, a `string` stays a `string`. */
type Blank = string & { readonly [blank]: true };

type Leaf<T> = T extends readonly (infer Element)[] ? Leaf<Element> : T;

interface Debounced<Args extends unknown[]> {
  (...args: Args): void;
  /** Drops the run that waits, for whoever goes away before it. */
  cancel(): void;
  /** Runs now what waits, if anything does. */
  flush(): void;
}

/** Small, exact decisions about values, lists and records. */
export class ValueUtils {
  static isValid<T>(value: T): value is NonNullable<T> {
    return value !== undefined && value !== null;
  }

  /** Absent, or text of blanks alone; 0, false and an empty list are values. */
  static isEmpty(value: unknown): value is null | undefined | Blank {
    return typeof value === 'string' ? value.trim() === '' : !this.isValid(value);
  }

  static isString(value: unknown): value is string {
    return typeof value === 'string';
  }

  static isBoolean(value: unknown): value is boolean {
    return typeof value === 'boolean';
  }

  static isFunction(value: unknown): value is (...args: never[]) => unknown {
    return typeof value === 'function';
  }

  /** A finite number. */
  static isNumber(value: unknown): value is number {
    return Number.isFinite(value);
  }

  /** A record or an object, but not a list. */
  static isObject(value: unknown): value is Record<string, unknown> {
    return typeof value === 'object' && value !== null && !Array.isArray(value);
  }

  static valToArray<T>(value: T | readonly T[] | null | undefined): T[] {
    if (!this.isValid(value)) return [];
    return Array.isArray(value) ? (value as T[]) : [value as T];
  }

  static flattenArray<T>(list: readonly T[]): Leaf<T>[] {
    return list.flat(Infinity) as Leaf<T>[];
  }

  /**
   * Reads a number as it is written in a locale; its group separators don't matter. 0 for the empty text, not-a-number
   * when the text begins with no number.
   */
  static parseNumber(text: string, localeTag: string): number {
    if (text === '') return 0;
    const separator = getDecimalSeparator(localeTag);
    const signs = text
      .replace(/[٠-٩]/g, (digit) => String(digit.charCodeAt(0) & 0xf)) // an Arabic keyboard's digits
      .replaceAll('\u2212', '-'); // the minus sign that some locales write
    const kept = Array.from(signs).filter((sign) => /[\d+$-]/.test(sign) || sign === separator);
    return Number.parseFloat(kept.join('').replace(separator, '.'));
  }

  /** Writes a whole number, or its text in the first base, in the second base. */
  static baseToBase(fromBase: number, toBase: number, value: string | number): string {
    const number = typeof value === 'number' ? value : Number.parseInt(value || '0', fromBase);
    return number.toString(toBase).toUpperCase();
  }

  static groupBy<T>(
    list: readonly T[],
    getKey: (element: T, index: number, list: readonly T[]) => string | number,
  ): KXHashTable<T[]> {
    const groups = new KXHashTable<T[]>();
    list.forEach((element, index) => {
      const key = getKey(element, index, list);
      const group = groups.get(key);
      if (group) group.push(element);
      else groups.set(key, [element]);
    });
    return groups;
  }

  static find<T>(
    list: readonly T[],
    accepts: (element: T, index: number, list: readonly T[]) => boolean,
  ): T | undefined {
    return list.find(accepts);
  }

  static getObjectValues<T>(record: Readonly<Record<string, T>>): T[] {
    return Object.values(record);
  }

  /** For `sort`: ascending unless told otherwise. */
  static sortCompare<T extends string | number | bigint | boolean | Date>(a: T, b: T, descending = false): number {
    const order = a < b ? -1 : a > b ? 1 : 0;
    return descending && order !== 0 ? -order : order;
  }

  /** A page event that neither bubbles nor can be cancelled. */
  static createEvent(name: string): Event {
    return new Event(name);
  }

  /** Copies those of the source's own values for which the target has a field; give the target's fields initial values. */
  static assignPropertyValues(source: object, target: object): void {
    for (const field of Object.keys(target)) {
      if (Object.hasOwn(source, field)) Reflect.set(target, field, Reflect.get(source, field));
    }
  }

  /** Runs the operation at once, and drops the calls that follow within the given time. */
  static throttle<Args extends unknown[]>(
    operation: (...args: Args) => void,
    milliseconds: number,
  ): (...args: Args) => void {
    let lastRun = -Infinity;
    return (...args) => {
      const now = performance.now();
      if (now - lastRun < milliseconds) return;
      lastRun = now;
      operation(...args);
    };
  }

  /**
   * Runs the operation once the calls have paused for the given time, with the last call's arguments; when `immediate`,
   * at the first call after a pause instead.
   */
  static debounce<Args extends unknown[]>(
    operation: (...args: Args) => void,
    milliseconds: number,
    immediate = false,
  ): Debounced<Args> {
    let timer = 0;
    const cancel = () => {
      clearTimeout(timer);
      timer = 0;
    };
    let end = () => {};
    const debounced = (...args: Args) => {
      const isFirst = timer === 0;
      cancel();
      end = () => {
        timer = 0;
        if (!immediate) operation(...args);
      };
      timer = window.setTimeout(end, milliseconds);
      if (immediate && isFirst) operation(...args);
    };
    const flush = () => {
      if (timer === 0) return;
      cancel();
      end();
    };
    return Object.assign(debounced, { cancel, flush });
  }

  /** The value as a member of the table, when it is one. */
  static enumFromStringValue<Table extends Readonly<Record<string, string>>>(
    table: Table,
    value: unknown,
  ): EnumValue<Table> | undefined {
    return Object.values(table).find((member) => member === value) as EnumValue<Table> | undefined;
  }

  static areArraysShallowEqual(a: unknown, b: unknown): boolean {
    if (!Array.isArray(a) || !Array.isArray(b) || a.length !== b.length) return false;
    return a.every((element, index) => element === b[index]);
  }

  static areMapsEqual<K, V>(a: ReadonlyMap<K, V>, b: ReadonlyMap<K, V>): boolean {
    return a.size === b.size && Array.from(a).every(([key, value]) => b.has(key) && b.get(key) === value);
  }
}
