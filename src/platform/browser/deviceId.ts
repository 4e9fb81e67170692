import { LastingTable } from './LastingTable.ts';

const DEVICE_ID = 'id';

/** The id of this browser, made at its first visit. */
export async function readDeviceId(): Promise<string> {
  const device = new LastingTable<string>('kvaro-device');
  const known = await device.get(DEVICE_ID);
  if (known) return known;
  const id = crypto.randomUUID();
  await device.set(DEVICE_ID, id);
  return id;
}
