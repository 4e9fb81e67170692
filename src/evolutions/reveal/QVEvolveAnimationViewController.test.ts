/*
 * Runs the whole reveal, from loading the cards to the callback at its end, with a real view in
 * the document and faked timeouts. Each test starts from a reveal that has just appeared, with a
 * default player and a better version of the same one. The tests then move the clock, tap or send
 * events, and count how often the callback ran.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createPlayer, prepareCards } from '../../../test/cards.ts';
import { tap } from '../../../test/Finger.ts';
import { getAppMain } from '../../core/appMain.ts';
import { QVEvolveAnimationViewController } from './QVEvolveAnimationViewController.ts';

let reveal: QVEvolveAnimationViewController;
let callback: () => void;

beforeEach(async () => {
  await prepareCards();
  Object.assign(getAppMain(), { getBackButtonEventController: () => undefined });
  // Only timeouts are faked, so that loading the pictures can still go on in real time between the
  // checks.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  callback = vi.fn<() => void>();
  reveal = new QVEvolveAnimationViewController();
  // Must come before the view is used, since this fills both cards.
  reveal.initWithEvolution(createPlayer(), createPlayer({ rating: 84, attributeArray: [81, 85, 83, 80, 85, 90] }));
  reveal.setAnimationCallback(callback);
  document.body.append(reveal.getView().getRootElement());
  reveal.viewDidAppear();
});

const skip = (): void => tap(document.querySelector('.skip-button')!);

test('begins when the pictures of both cards are there, and ends by itself', async () => {
  const view = reveal.getView();
  expect(view.hasClass('running')).toBe(false);
  await vi.waitFor(() => {
    // One step is as long as the pause between two looks at whether the pictures are loaded.
    vi.advanceTimersByTime(10);
    expect(view.hasClass('running')).toBe(true);
  });
  expect(callback).not.toHaveBeenCalled();
  // As long as the scene's full duration.
  vi.advanceTimersByTime(10500);
  expect(callback).toHaveBeenCalledTimes(1);
});

test('screen readers say which player it is, as good as he or she is now', () => {
  expect(reveal.getView().getRootElement().ariaLabel).toMatch(/^---, 84,/);
});

test('once the new card has come, its rating counts up and each figure that has risen flashes', async () => {
  const card = document.querySelector('.animated-upgraded-item-shell')!;
  const getRating = () => card.querySelector('.rating')!.textContent;
  expect([getRating(), card.querySelector('.risen')]).toEqual(['80', null]);
  // Stands in for the end of the style sheet's animation. It is sent to the shell itself, because
  // the view ignores events that come from elements inside it.
  card.dispatchEvent(new Event('animationend'));
  await vi.waitFor(() => expect(getRating()).toBe('84'));
  // Only two of the six figures are higher than the default player's, so the others must stay
  // unmarked.
  expect(Array.from(card.querySelectorAll('.risen .statValue'), (value) => value.textContent)).toEqual(['85', '90']);
  reveal.dealloc();
});

test.each<[string, () => void]>([
  ['the user taps twice', () => [skip(), skip()]],
  ['the user goes back', () => reveal.handleBackButtonEvent()],
  ['the app comes back after a while', () => [reveal.onPause(), vi.advanceTimersByTime(60000), reveal.onResume()]],
])('ends once when %s', (_, end) => {
  end();
  // Lets the normal end pass as well, which must not call back a second time.
  vi.advanceTimersByTime(10500);
  expect(callback).toHaveBeenCalledTimes(1);
});

// Time spent paused doesn't count, even when it is far longer than the scene, and deallocating
// drops what was left.
test('in the background nothing ends, nor after it has gone', () => {
  reveal.onPause();
  vi.advanceTimersByTime(60000);
  reveal.dealloc();
  vi.advanceTimersByTime(60000);
  expect(callback).not.toHaveBeenCalled();
});
