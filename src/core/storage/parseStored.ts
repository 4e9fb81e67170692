/** Reads a record that was stored as text. Where it was damaged there is nothing left to save. */
export function parseStored<Stored extends object>(text: string | null | undefined): Partial<Stored> {
  try {
    return (JSON.parse(text || '{}') ?? {}) as Partial<Stored>;
  } catch (error) {
    console.warn('What was stored can’t be read', error);
    return {};
  }
}
