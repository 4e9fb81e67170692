/*
 * Takes a purchase through the store while playing both the user and the back end. The dialogs
 * answer at once with a fixed button, and the global functions the store reports to are mocks. A
 * test reads the transaction id from such a report and passes it back with its verdict, as the app
 * would.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { BrowserQuarnPlugin } from './BrowserQuarnPlugin.ts';
import { pointsProducts } from './pointsProducts.ts';

const [{ sku }] = pointsProducts as [(typeof pointsProducts)[0]];
const entryPoints = {
  onMTXCatalog: vi.fn(),
  onMTXTransaction: vi.fn(),
  onMTXItemGranted: vi.fn(),
  onMTXError: vi.fn(),
};

beforeEach(() => {
  // Reset for each test, because `received` takes the last call and would otherwise find one from
  // an earlier test.
  for (const [name, entryPoint] of Object.entries(entryPoints)) vi.stubGlobal(name, entryPoint.mockReset());
});

/** A store whose dialog is answered with the given button. */
function openStore(button: number): BrowserQuarnPlugin {
  const dialogs = { alert: async () => {}, confirm: async () => button };
  // Texts are their own keys here, so no translations are needed.
  return new BrowserQuarnPlugin('device', dialogs, (key) => key);
}

/**
 * The store reports after its methods have settled, so the call has to be waited for. Its one
 * argument is JSON text.
 */
const received = async (entryPoint: typeof entryPoints.onMTXError) =>
  JSON.parse((await vi.waitUntil(() => entryPoint.mock.lastCall))[0]);

test('grants a purchase once the back end has verified it', async () => {
  const store = openStore(2);
  await store.setupMTX();
  expect(await received(entryPoints.onMTXCatalog)).toContainEqual(expect.objectContaining({ sku, currency: 'EUR' }));

  await store.startMTXPurchase(sku);
  const transaction = await received(entryPoints.onMTXTransaction);
  expect(transaction).toMatchObject({ state: 'WAITING_FOR_VERIFICATION', receipt: { productId: sku } });
  expect(entryPoints.onMTXItemGranted).not.toHaveBeenCalled();

  await store.finalizeMTXPurchase(true, transaction.id);
  expect(entryPoints.onMTXItemGranted).toHaveBeenCalledExactlyOnceWith(sku);
  // The first call has closed the transaction, so the same purchase can't be granted twice.
  await expect(store.finalizeMTXPurchase(true, transaction.id)).rejects.toThrow();
});

test('grants nothing that was cancelled, turned down or is not for sale', async () => {
  // Button 1 is cancel, button 2 buys.
  await openStore(1).startMTXPurchase(sku);
  expect(await received(entryPoints.onMTXError)).toMatchObject({ code: 20003 });

  const store = openStore(2);
  await store.startMTXPurchase(sku);
  await store.finalizeMTXPurchase(false, (await received(entryPoints.onMTXTransaction)).id);
  await expect(store.startMTXPurchase('moon')).rejects.toThrow();
  expect(entryPoints.onMTXItemGranted).not.toHaveBeenCalled();
});
