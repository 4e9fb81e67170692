/*
 * Expects each origin once, though two settings lead to the content host, and the game host with
 * its port.
 */
import { expect, test } from 'vitest';
import { contentSecurityPolicy } from './settings.ts';

test('the page loads from the hosts of the settings and from no others', () => {
  const policy = contentSecurityPolicy({
    brixAuthProtocol: 'https',
    brixAuthHost: 'game.example.com:8443',
    dwenAuthProtocol: 'https',
    resourceRoot: 'https://content.example.com',
    qorURL: 'https://content.example.com/events',
    parnClientId: 'KVARO',
    requestTimeout: 30000,
  });
  // The pattern runs up to the next space, so a directive's closing semicolon sticks to its last
  // host.
  expect(policy.match(/https?:\S+/g)).toEqual(['https://content.example.com', 'https://game.example.com:8443;']);
});
