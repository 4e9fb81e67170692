import { expect, test, vi } from 'vitest';
import { connect } from '../../../../test/backEnds.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { GettingStartedTypes } from '../../../core/constants/GettingStartedTypes.ts';
import { KXURLService } from '../../../core/links/KXURLService.ts';
import { plugins } from '../../../platform/plugins.ts';
import { services } from '../../../registries.ts';
import { QVGettingStartedViewController } from './QVGettingStartedViewController.ts';

const { MIRV, VOQ, WEBSTART_OVER } = GettingStartedTypes;

function open(type: GettingStartedTypes): QVGettingStartedViewController {
  const screen = new QVGettingStartedViewController();
  screen.init();
  screen.setType(type);
  document.body.append(screen.getView().getRootElement());
  screen.viewDidAppear();
  return screen;
}

test.each([
  [MIRV, 'regular', { steps: 2, card: '' }],
  [VOQ, 'regular', { steps: 2, card: 'TouchlineTess' }],
  [VOQ, 'returning', { steps: 2, card: '' }],
  [WEBSTART_OVER, 'expired', { steps: 0, card: '' }],
])('the page “%s” for the account “%s”', async (type, accountKey, { steps, card }) => {
  await connect(accountKey);
  services.Localization.addLocalizationStrings({ 'gettingstarted.learnmore': 'More about %1' });
  open(type);
  expect(document.querySelectorAll('.steps > li')).toHaveLength(steps);
  expect(document.querySelector('.persona h2')?.textContent ?? '').toBe(card);
  expect(document.querySelector('.qv-getting-started--button')!.textContent).toBe('More about 27');
});

test('leads to a page that tells more', async () => {
  await connect();
  services.Localization.addLocalizationStrings({ 'link.gettingstartedvoq': 'https://example.com/start' });
  services.URL = new KXURLService();
  plugins.inAppBrowser = { open: vi.fn() };
  open(VOQ);
  tap(document.querySelector('.qv-getting-started--button')!);
  expect(plugins.inAppBrowser.open).toHaveBeenCalledWith('https://example.com/start', '_system');
});

test('leaves nothing behind', async () => {
  await connect();
  const leftovers = await countLeftovers(() => {
    const screen = open(VOQ);
    screen.viewWillDisappear();
    screen.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
