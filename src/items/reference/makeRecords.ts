import { readList } from '../records/reading/readValues.ts';

/**
 * A record for each entry of a data file's list. An entry of another shape than agreed costs only itself, and what is no
 * list counts as empty: a faulty file must not keep a screen from showing.
 */
export function makeRecords<Entry, Made>(list: readonly Entry[] | undefined, make: (entry: Entry) => Made): Made[] {
  const made: Made[] = [];
  const faults: unknown[] = [];
  for (const entry of readList(list)) {
    try {
      made.push(make(entry));
    } catch (fault) {
      faults.push(fault);
    }
  }
  if (faults.length > 0) console.warn(`${faults.length} entries of a data file can't be read`, faults[0]);
  return made;
}
