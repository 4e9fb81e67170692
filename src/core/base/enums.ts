/** The values of a table made with `textEnum` or `numericEnum`; a table's type bears the table's name. */
export type EnumValue<Table> = Table[keyof Table & string];

type Reverse<Members> = { readonly [value: number]: (keyof Members & string) | undefined };

/** A table of texts that cannot be changed. */
export function textEnum<const Members extends Record<string, string>>(members: Members): Readonly<Members> {
  return Object.freeze(members);
}

/**
 * A table of numbers that cannot be changed and that also answers a value's name: `Kind[Kind.FULL] === 'FULL'`.
 * The names' entries are hidden from enumeration, so `Object.values` lists the values alone.
 */
export function numericEnum<const Members extends Record<string, number>>(
  members: Members,
): Readonly<Members> & Reverse<Members> {
  const table = { ...members };
  for (const [name, value] of Object.entries(members)) {
    if (!(value in table)) Object.defineProperty(table, value, { value: name });
  }
  return Object.freeze(table) as Readonly<Members> & Reverse<Members>;
}
