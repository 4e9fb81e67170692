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
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  callback = vi.fn<() => void>();
  reveal = new QVEvolveAnimationViewController();
  reveal.initWithEvolution(createPlayer(), createPlayer({ rating: 84 }));
  reveal.setAnimationCallback(callback);
  document.body.append(reveal.getView().getRootElement());
  reveal.viewDidAppear();
});

const skip = (): void => tap(document.querySelector('.skip-button')!);

test('begins when the pictures of both cards are there, and ends by itself', async () => {
  const view = reveal.getView();
  expect(view.hasClass('running')).toBe(false);
  await vi.waitFor(() => {
    vi.advanceTimersByTime(10);
    expect(view.hasClass('running')).toBe(true);
  });
  expect(callback).not.toHaveBeenCalled();
  vi.advanceTimersByTime(10500);
  expect(callback).toHaveBeenCalledTimes(1);
});

test.each<[string, () => void]>([
  ['the user taps twice', () => [skip(), skip()]],
  ['the user goes back', () => reveal.handleBackButtonEvent()],
  ['the app comes back after a while', () => [reveal.onPause(), vi.advanceTimersByTime(60000), reveal.onResume()]],
])('ends once when %s', (_, end) => {
  end();
  vi.advanceTimersByTime(10500);
  expect(callback).toHaveBeenCalledTimes(1);
});

test('in the background nothing ends, nor after it has gone', () => {
  reveal.onPause();
  vi.advanceTimersByTime(60000);
  reveal.dealloc();
  vi.advanceTimersByTime(60000);
  expect(callback).not.toHaveBeenCalled();
});
