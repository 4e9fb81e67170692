/** What an answer names as a list; without one it counts as empty. */
export function readList<T>(value: readonly T[] | null | undefined): readonly T[] {
  return Array.isArray(value) ? value : [];
}
