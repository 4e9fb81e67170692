import type { EnumValue } from '../../../core/base/enums.ts';

/** The member of a table of numbers that a back end names; a name that there is none of gives nothing. */
export function findMember<Table extends object>(table: Table, name: unknown): EnumValue<Table> | undefined {
  const member: unknown = typeof name === 'string' ? Reflect.get(table, name) : undefined;
  return typeof member === 'number' ? (member as EnumValue<Table>) : undefined;
}
