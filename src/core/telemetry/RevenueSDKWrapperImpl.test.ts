import { beforeEach, expect, test, vi } from 'vitest';
import { KVAROApp } from '../../app/KVAROApp.ts';
import { plugins, type RevenueSDK } from '../../platform/plugins.ts';
import { services } from '../../registries.ts';
import { setAppMain } from '../appMain.ts';
import { RevenueSDKWrapperImpl } from './RevenueSDKWrapperImpl.ts';

/**
 * The three numbers differ and are not in the order of the arguments, so a mix-up would show. The
 * flag is a text here and a boolean further down, and both must count as switched on.
 */
const configuration = {
  revenueSdkEnabled: 'true',
  revenueSDKConfig: { VexAnalyticsConfig: 2, VexCentralServicesConfig: 1, VexAppTrackingConfig: 3 },
};
const catalog = { getQuarnMTXItems: () => [{ sku: 'p500', currency: 'EUR', price: 4.99 }] };

let wrapper: RevenueSDKWrapperImpl;
let calls: unknown[][];
let reports: string[];

/** Starts the app with the given configuration and answers how the wrapper's initialisation ended. */
async function start(entries: Record<string, unknown>, isWorking = true): Promise<string> {
  const app = new KVAROApp();
  app.getConfigRepository().setDataObject(entries);
  setAppMain(app);
  const note =
    (name: string) =>
    async (...args: unknown[]): Promise<void> => {
      calls.push([name, ...args]);
      if (!isWorking) throw new Error('out of order');
    };
  // Whatever property is asked for, the proxy answers a function that records its name and
  // arguments at once, and only then resolves or rejects.
  plugins.revenueSDK = new Proxy({} as RevenueSDK, { get: (_, name) => note(String(name)) });
  wrapper = new RevenueSDKWrapperImpl(catalog);
  return new Promise((resolve) => {
    wrapper.initialize(
      () => (calls.push(['success']), resolve('success')),
      () => resolve('failure'),
    );
  });
}

beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  calls = [];
  reports = [];
  plugins.parnSDK = {
    reportAssertion: (message: string) => reports.push(message),
  } as unknown as typeof plugins.parnSDK;
  services.UserSettings = { getUsageSharingEnabled: () => false } as typeof services.UserSettings;
});

test('reports revenue of known products once initialised, and the user’s consent first', async () => {
  expect(await start(configuration)).toBe('success');
  wrapper.trackRevenue('p500');
  wrapper.trackRevenue('unknown');
  wrapper.logEvent('PACK', { id: 1 });
  // The consent comes right after the success callback, before the awaiting test goes on to its
  // own calls. The unknown product leaves no entry.
  expect(calls).toEqual([
    ['initialize', 1, 2, 3],
    ['success'],
    ['setUsageSharingConsent', false],
    ['trackRevenue', 'EUR', 4.99, { sku: 'p500' }],
    ['logEvent', 'PACK', { id: 1 }],
  ]);
});

test('never touches the SDK while it is switched off', async () => {
  expect(await start({ revenueSDKConfig: {} })).toBe('success');
  wrapper.logEvent('PACK', {});
  // No report is expected either: being switched off is a normal state, not a mistake of the
  // caller.
  expect([calls, reports]).toEqual([[['success']], []]);
});

test.each([
  ['without its configuration', { revenueSdkEnabled: true }, true],
  ['with an SDK that fails', configuration, false],
])('reports calls after a start %s', async (_, entries, isWorking) => {
  expect(await start(entries, isWorking)).toBe('failure');
  // A failing SDK has already recorded its initialize call, which must not count below.
  calls = [];
  wrapper.trackRevenue('p500');
  expect(calls).toEqual([]);
  expect(reports).toEqual(['[RevenueSDK] Inititlaize the SDK first']);
});
