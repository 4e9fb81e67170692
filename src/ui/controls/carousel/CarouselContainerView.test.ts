/*
 * Runs the container together with the real carousel in the document: moves by call, swipe, tap,
 * dots, arrows and timer, and what is left after it is destroyed. `beforeEach` adds three slides
 * but starts nothing; a test calls `start` once its locale, slides and buttons are ready. Tests
 * that look at the screen wait for `settled`, while the index from `getCurrentSlide` changes as
 * soon as a move begins.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { NOTHING_LEFT, countLeftovers } from '../../../../test/countLeftovers.ts';
import { Finger, tap } from '../../../../test/Finger.ts';
import { useLocale } from '../../../../test/useLocale.ts';
import { nextFrame } from '../../../../test/watchFrames.ts';
import { el } from '../../base/el.ts';
import { QVButtonControl } from '../QVButtonControl.ts';
import { CarouselContainerView } from './CarouselContainerView.ts';
import { CarouselPropertiesDTO } from './CarouselPropertiesDTO.ts';

let carousel: CarouselContainerView;
let root: HTMLElement;

beforeEach(() => {
  useLocale();
  carousel = new CarouselContainerView();
  root = carousel.getRootElement();
  document.body.append(root);
  for (const text of ['one', 'two', 'three']) carousel.appendElem(el('p', text), 'wide');
});

// Also destroys a carousel that a test left running, and with it the autoplay timer.
afterEach(() => carousel.dealloc());

function start(options: Partial<CarouselPropertiesDTO> = {}): void {
  // Passes the element itself, because the default selector `.slider` would take the first match
  // in the document.
  carousel.setup(Object.assign(new CarouselPropertiesDTO(), { container: root }, options));
}

/** The text of the slide in the middle of the carousel, once it has stood still for some frames, however long they take. */
async function settled(): Promise<string | null | undefined> {
  const track = root.querySelector('.slider--track')!;
  // Equals no number, so the first frame counts as a movement.
  let position = Number.NaN;
  for (let still = 0; still < 4; still += 1) {
    await nextFrame();
    const { left } = track.getBoundingClientRect();
    // After a movement the loop raises the 0 to 1, so three more frames at the same whole pixel
    // end the wait.
    if (Math.round(left) !== position) still = 0;
    position = Math.round(left);
  }
  const middle = root.getBoundingClientRect();
  return document.elementFromPoint(middle.left + middle.width / 2, middle.top + 5)?.textContent;
}

test('without a carousel there are only slides', () => {
  carousel.goTo(1);
  expect([carousel.isOn(), carousel.getCurrentSlide(), carousel.getNumOfSlides()]).toEqual([false, -1, 0]);
  carousel.teardown();
  expect(root.childElementCount).toBe(0);
});

test('goes to a slide and tells the last callback where it is', async () => {
  const [forgotten, onChange] = [vi.fn(), vi.fn()];
  start({ startIndex: 1 });
  carousel.afterChange(forgotten);
  carousel.afterChange(onChange);
  expect([carousel.getCurrentSlide(), carousel.getNumOfSlides()]).toEqual([1, 3]);
  // Slide 1 is current already, so the container doesn't pass the call on to the carousel.
  carousel.goTo(1);
  expect(onChange).not.toHaveBeenCalled();
  carousel.goTo(2);
  expect(await settled()).toBe('three');
  // Only the second callback is left, and it hears the index counted from 0: position 3 arrives as
  // 2.
  expect([onChange.mock.calls, forgotten.mock.calls]).toEqual([[[2]], []]);
  carousel.dynamicSlideChange(2, el('p', 'other'));
  // There is no slide 9, so nothing is replaced.
  carousel.dynamicSlideChange(9, el('p', 'none'));
  expect(await settled()).toBe('other');
});

test('a swipe begins on a button of a slide, and does not press it', async () => {
  const button = new QVButtonControl();
  const onTap = vi.fn();
  button.init();
  button.addTarget(button, onTap, 'tap');
  carousel.dynamicSlideChange(0, button.getRootElement());
  button.setText('Open');
  start();
  const finger = new Finger(button.getRootElement());
  finger.press();
  // Twelve steps of 20 px make a swipe of 240 px to the left.
  for (let step = 0; step < 12; step += 1) finger.moveBy(-20, 0);
  finger.lift();
  expect(await settled()).toBe('two');
  expect(onTap).not.toHaveBeenCalled();
});

test('goes to a slide that is tapped, where that is asked for', async () => {
  start({ slidesRespond: true });
  tap(root.querySelectorAll('p')[1]!);
  expect(await settled()).toBe('two');
});

test('is moved by dots and by the elements given for it, also from right to left', async () => {
  // Has to come before `start`, because the properties read the text direction when they are
  // created.
  useLocale('ar-SA');
  const [prevButton, nextButton] = [el('a', '<'), el('a', '>')];
  document.body.append(prevButton, nextButton);
  start({ nav: true, prevButton, nextButton });
  const dots = root.querySelectorAll('.slider--dot');
  tap(nextButton);
  expect(await settled()).toBe('two');
  expect(Array.from(dots, (dot) => dot.classList.contains('selected'))).toEqual([false, true, false]);
  tap(dots[2]!);
  expect(await settled()).toBe('three');
  tap(prevButton);
  expect(await settled()).toBe('two');
});

test('who has come to the last slide by keys goes on from the other arrow', () => {
  const [prevButton, nextButton] = [el('button', '<'), el('button', '>')];
  document.body.append(prevButton, nextButton);
  start({ startIndex: 1, prevButton, nextButton });
  // On the last slide this hides the arrow that has the focus. The carousel calls back first and
  // looks after the focus next, so it finds the arrow gone.
  carousel.afterChange((index) => (nextButton.style.display = index === 2 ? 'none' : ''));
  nextButton.focus();
  nextButton.click();
  expect(document.activeElement).toBe(prevButton);
});

test('plays by itself, and from the last slide on to the first', () => {
  // Fakes the interval alone; frames and `performance.now` go on in real time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  start({ autoplay: true, autoplaySpeed: 4000 });
  // Each step lasts one full interval: 0 goes to 1, 1 to 2, and from 2, where no next slide is
  // left, the carousel returns to 0.
  const seen = [4000, 4000, 4000].map((time) => {
    vi.advanceTimersByTime(time);
    return carousel.getCurrentSlide();
  });
  expect(seen).toEqual([1, 2, 0]);
});

test('torn down it leaves the element as it was, ready for the next slides', async () => {
  const before = root.innerHTML;
  const left = await countLeftovers(async () => {
    start({ nav: true, autoplay: true, controlsText: ['Back', 'On'] });
    await settled();
    carousel.destroySlider();
  });
  // Equal markup means that dots, arrows, track and the `aria-hidden` marks of the slides are gone
  // again.
  expect([root.innerHTML, left]).toEqual([before, NOTHING_LEFT]);
  carousel.teardown();
  // Two nodes in one call share a single slide, hence the count of 1 below.
  carousel.appendElem([el('i'), el('b')]);
  start();
  expect([carousel.getNumOfSlides(), carousel.getCurrentSlide()]).toEqual([1, 0]);
});
