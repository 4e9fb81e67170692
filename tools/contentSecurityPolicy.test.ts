/*
 * Builds a policy from sample settings, splits it into its directives and compares the web origins
 * that each one lists.
 */
import { expect, test } from 'vitest';
import { contentSecurityPolicy } from './contentSecurityPolicy.ts';

test('the hosts of the settings may be asked and shown, and only some of them bring scripts', () => {
  const policy = contentSecurityPolicy('', {
    brixAuthProtocol: 'https',
    brixAuthHost: 'game.example.com:8443',
    dwenAuthProtocol: 'https',
    resourceRoot: 'https://content.example.com',
    qorURL: 'https://content.example.com/events',
    captchaApiHost: 'https://captcha.example.com/widget',
    jwWebstoreJS: 'https://store.example.com/checkout.js',
    parnClientId: 'KVARO',
    requestTimeout: 30000,
  });
  // A directive without any web address gives null, since a global match finds nothing; the last
  // check relies on that.
  const directives = Object.fromEntries(
    policy.split('; ').map((text) => [text.split(' ')[0], text.match(/https?:\S+/g)]),
  );
  const scripts = ['https://captcha.example.com', 'https://store.example.com'];
  // Two settings share the content origin, which appears once. The game host comes last because it
  // is joined from protocol and host after the plain values.
  const all = ['https://content.example.com', ...scripts, 'https://game.example.com:8443'];
  expect(directives).toMatchObject({ 'script-src': scripts, 'connect-src': all, 'img-src': all, 'frame-src': all });
  expect(directives).toMatchObject({ 'default-src': null, 'style-src': null });
});
