/*
 * Checks that a picture that fails to load gives way to the common one of its variant, and that a
 * missing token leads straight there.
 */
import { expect, test } from 'vitest';
import { showApp } from '../../test/showApp.ts';
import { QVEventTokenIconView } from './QVEventTokenIconView.ts';

test.each([
  ['flat', /eventtokens\/7_s\.png$/, /eventTokenFallbackFlat\.png$/],
  ['rendered', /eventtokens\/7_l\.png$/, /eventTokenFallbackRendered\.png$/],
] as const)('a %s picture that is missing gives way to the common one', (variant, picture, fallback) => {
  showApp();
  const icon = new QVEventTokenIconView();
  icon.setDefinition({ assetId: '7' }, variant);
  expect(icon.src).toMatch(picture);
  // Sets off the `onerror` handler by hand, so no download has to fail.
  icon.getRootElement().dispatchEvent(new Event('error'));
  expect(icon.src).toMatch(fallback);
  icon.setDefinition(undefined, variant);
  expect(icon.src).toMatch(fallback);
});
