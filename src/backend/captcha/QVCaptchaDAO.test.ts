/*
 * Runs the captcha requests against a simulated back end, whose `world` has one switch for the
 * demand and one for the vendor. A wrong solution is refused with 400 and leaves the demand
 * standing.
 */
import { expect, test } from 'vitest';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { services } from '../../registries.ts';
import { QVCaptchaDAO } from './QVCaptchaDAO.ts';

test('gets the captcha that is demanded and hands in its solution, or word that the vendor is down', async () => {
  const { world } = await connect();
  const captcha = new QVCaptchaDAO(services.Authentication);
  world.isCaptchaDemanded = true;
  expect((await resultOf(captcha.getCaptchaData())).response).toEqual({ pk: expect.any(String), blob: 'sandbox' });
  expect(await resultOf(captcha.validateToken('a guess'))).toMatchObject({ success: false, status: 400 });
  expect((await resultOf(captcha.checkHealth())).response?.status.indicator).toBe('none');
  expect(world.isCaptchaDemanded).toBe(true);

  // The health answer changes with this switch, and the next hand-in then succeeds and lifts the
  // demand.
  world.isCaptchaVendorUp = false;
  expect((await resultOf(captcha.checkHealth())).response?.status.indicator).not.toBe('none');
  expect(await resultOf(captcha.validateToken(''))).toMatchObject({ success: true });
  expect(world.isCaptchaDemanded).toBe(false);
});
