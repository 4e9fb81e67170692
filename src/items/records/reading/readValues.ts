export { readList } from '../../../core/utils/readList.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';

// The back end's word is taken only where it is of the kind that was agreed: one odd field costs an item that field,
// and not a whole list its items.

export function readNumber(value: unknown): number | undefined {
  return ValueUtils.isNumber(value) ? value : undefined;
}

export function readText(value: unknown): string | undefined {
  return ValueUtils.isString(value) ? value : undefined;
}

export function readFlag(value: unknown): boolean | undefined {
  return ValueUtils.isBoolean(value) ? value : undefined;
}

export function readNumbers(value: unknown): readonly number[] | undefined {
  return Array.isArray(value) && value.every(ValueUtils.isNumber) ? value : undefined;
}

export function isRecord<T extends object>(value: T | null | undefined): value is T {
  return ValueUtils.isObject(value);
}
