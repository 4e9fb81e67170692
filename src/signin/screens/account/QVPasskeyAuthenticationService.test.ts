import { expect, test } from 'vitest';
import { startApp } from '../../../../test/startApp.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { QVPasskeyAuthenticationService } from './QVPasskeyAuthenticationService.ts';

const REQUEST = 'POST /connect/passkey/login/options';

test('asks the platform once whether it offers passkeys', async () => {
  const { sent, world } = await startApp();
  world.hasPasskeys = true;
  const service = new QVPasskeyAuthenticationService();
  const check = () => resultOf(service.checkPasskeySupport(location.origin, 'app'));
  expect([await check(), await check()]).toEqual([true, true]);
  expect(sent).toEqual([REQUEST]);
});

test.each([
  ['no challenge', 200, '{"rpId":"kvaro.example"}'],
  ['a blank challenge', 200, '{"rpId":"kvaro.example","challenge":{"value":" "}}'],
  ['no JSON', 200, 'rpId'],
  ['an error', 500, '{"rpId":"kvaro.example","challenge":{"value":"abc"}}'],
])('an answer with %s offers none', async (_, status, body) => {
  const { world } = await startApp();
  world.faults.add({ path: '/passkey/login/options', status, body });
  const service = new QVPasskeyAuthenticationService();
  expect(await resultOf(service.checkPasskeySupport(location.origin, 'app'))).toBe(false);
});
