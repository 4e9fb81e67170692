/*
 * Drives the popup through real taps in a page set up by enterGame, and reads the outcome from the
 * DOM and from the list of requests sent. Each test builds message entities with show, which also
 * makes the popup active. Since the buttons unlock by a timer, the steps wait with vi.waitFor
 * before they tap or compare.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { enterGame } from '../../../../test/enterGame.ts';
import { tap } from '../../../../test/Finger.ts';
import { TamsaPlaceholderEnum } from '../../../backend/wire/messages.ts';
import { QVGoToLinkController } from '../../../club/links/QVGoToLinkController.ts';
import { RedirectId } from '../../../core/links/RedirectId.ts';
import { plugins } from '../../../platform/plugins.ts';
import { services } from '../../../registries.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVTamsaMessageEntity, type MessageRecord } from '../../messages/QVTamsaMessageEntity.ts';
import { QVLiveMessagePopupViewController } from './QVLiveMessagePopupViewController.ts';

const links = new QVGoToLinkController();

let sent: string[];

beforeEach(async () => {
  ({ sent } = await enterGame());
  // Texts come back as their key followed by the arguments, so "common.fraction 1 2" proves both
  // the key and the numbers without depending on a translation.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
});

function show(...records: readonly Partial<MessageRecord>[]): QVLiveMessagePopupViewController {
  const persona = services.User.getUser()!.getSelectedPersona()!;
  const messages = records.map((record, index) => {
    const common = { messageId: index, priority: 0, screen: '', trackingTag: '' };
    // The record is spread last, so a test overrides just the fields it cares about; otherwise the
    // id is the position in the list.
    return new QVTamsaMessageEntity({ ...common, ...record }, persona);
  });
  const popup = new QVLiveMessagePopupViewController(messages, links);
  gPopupClickShield.setActivePopup(popup);
  return popup;
}

const text = (name: string, value: string, countdownTime?: string) => ({
  type: 'TEXT',
  name,
  value,
  attributes: { countdownTime },
});
/**
 * Despite the cast this gives null once the popup is gone, which the tests use to see that it has
 * closed.
 */
const find = (selector: string): HTMLElement => document.querySelector<HTMLElement>(`.qv-livemessage ${selector}`)!;
const getButtons = (): HTMLButtonElement[] =>
  Array.from(document.querySelectorAll<HTMLButtonElement>('.qv-livemessage button')).filter((one) =>
    one.checkVisibility(),
  );
/**
 * Counts afresh on each call; beforeEach replaces the list, so no reads carry over between tests.
 */
const getReads = (): number =>
  sent.filter((request) => request.startsWith('PUT') && request.endsWith('/livemessage')).length;

test('shows one message after another, each for its time at least, and marks them as read', async () => {
  const popup = show(
    {
      displayTime: 0.1,
      renders: [
        text('title', `Ends in ${TamsaPlaceholderEnum.COUNTDOWN}`, '20260101 000000'),
        text('subtitle', 'one <b>\\ntwo'),
        text(
          'body',
          '<b>Now</b>\n<img src="x" onerror="fail()"><a href="javascript:fail()">here</a><script>fail()</script>',
        ),
      ],
    },
    { renders: text('title', 'The last') },
  );
  expect(find('.qv-livemessage-header--counter').textContent).toBe('common.fraction 1 2');
  expect(find('h1').textContent).toBe('Ends in timespan.seconds 0');
  expect(find('h2').innerHTML).toBe('one &lt;b&gt;<br>two');
  // Bold text and the line break are kept, the image and the script vanish, and the link leaves
  // only its words.
  expect(find('p').innerHTML).toBe('<b>Now</b><br>here');
  const [button] = getButtons();
  expect([button!.disabled, button!.textContent]).toEqual([true, 'common.dialog.continue']);
  expect(popup.onBackButton()).toBe(false);
  // This tap falls in the locked time. That no read was sent by the time the button unlocks shows
  // that it had no effect.
  tap(button!);
  await vi.waitFor(() => expect(button!.disabled).toBe(false));
  expect(getReads()).toBe(0);

  tap(button!);
  await vi.waitFor(() => expect(find('h1').textContent).toBe('The last'));
  // The second message locks the same button anew, so it has to be waited for again.
  await vi.waitFor(() => expect(button!.disabled).toBe(false));
  tap(button!);
  await vi.waitFor(() => expect(find('h1')).toBe(null));
  expect(getReads()).toBe(2);
});

test('a link out of the app leaves the next message, one within it does not', async () => {
  const openPage = vi.fn();
  plugins.inAppBrowser = { open: openPage } as unknown as typeof plugins.inAppBrowser;
  const navigate = vi.spyOn(links, 'attemptNavigation').mockReturnValue(true);
  show({ tmtLink: 'https://kvaro.example/News' }, { tmtLink: RedirectId.STORE }, {});
  // The expectation throws while the button is locked, which makes waitFor try again; the tap is
  // reached only once it is enabled.
  const press = (): Promise<void> =>
    vi.waitFor(() => {
      expect(getButtons()[0]!.disabled).toBe(false);
      tap(getButtons()[0]!);
    });
  expect(getButtons().map(({ textContent }) => textContent)).toEqual([
    'popup.liveMessages.navigate',
    'popup.liveMessages.next',
  ]);
  await press();
  expect(openPage).toHaveBeenCalledWith('https://kvaro.example/News', '_system');
  await vi.waitFor(() => expect(find('span').textContent).toBe('common.fraction 2 3'));
  await press();
  await vi.waitFor(() => expect(find('h1')).toBe(null));
  // The outside link and the redirect each mark their own message, which makes 2 reads; the third
  // message is never shown and stays unread.
  expect([navigate.mock.calls, getReads()]).toEqual([[[RedirectId.STORE]], 2]);
});
