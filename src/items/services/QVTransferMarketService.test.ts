/*
 * Checks that each of four changes is enough by itself to close the transfer market to a user.
 */
import { beforeEach, expect, test } from 'vitest';
import { openClub, type OpenClub } from '../../../test/openClub.ts';
import { TradeAccessLevel } from '../../backend/wire/personas.ts';
import { services } from '../../registries.ts';

let open: OpenClub;

beforeEach(async () => {
  open = await openClub();
});

test.each<[reason: string, close: () => void]>([
  ['the configuration hides it', () => open.app.getConfigRepository().setDataObject({ hideTransferMarket: true })],
  ['trading is switched off', () => services.Configuration.setFeatureEnabled('tradingEnabled', false)],
  ['the user may not trade', () => (services.User.getUser()!.tradeAccess = TradeAccessLevel.BANNED)],
  ['nobody is signed in', () => services.User.reset()],
])('the market is open until %s', (_, close) => {
  // Each case has to start from an open market, or the second answer would not show that the
  // change made by close has shut it.
  expect(services.TransferMarket.isFeatureEnabledForUser()).toBe(true);
  close();
  expect(services.TransferMarket.isFeatureEnabledForUser()).toBe(false);
});
