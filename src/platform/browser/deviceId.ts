import { LastingTable } from './LastingTable.ts';

/** The id of this browser, made at its first visit. */
export function readDeviceId(): Promise<string> {
  return new LastingTable<string>('kvaro-device').getOrMake('id', () => crypto.randomUUID());
}
