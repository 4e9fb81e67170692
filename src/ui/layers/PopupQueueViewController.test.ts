/*
 * Drives the shared popup queue behind `gPopupClickShield` with three small popups and reads the
 * outcome from the page. Each popup reports its end through `onExit`, which the queue observes, so
 * a test can end a popup from within or close it through the queue. Fake timers let a test stop
 * between the going of one popup and the frame that brings the next.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { showApp } from '../../../test/showApp.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { PopupQueueViewController } from './PopupQueueViewController.ts';
import { gPopupClickShield } from './shields.ts';

class QuestionView extends KXView {
  protected override _generate(): HTMLElement {
    return el('section.question');
  }
}

class Question extends KXViewController<QuestionView> {
  readonly onExit = new KXObservable<[answer?: string]>();

  constructor(private readonly text: string) {
    super();
  }

  protected override _getViewInstanceFromData(): QuestionView {
    return new QuestionView();
  }

  override viewDidLoad(): void {
    this.getView().getRootElement().textContent = this.text;
  }

  /**
   * Only reports the end and leaves the removal to the queue, which observes `onExit`. False tells
   * the caller that the press has been used.
   */
  override onBackButton(): boolean {
    this.onExit.notify();
    return false;
  }

  override dealloc(): void {
    super.dealloc();
    this.onExit.dealloc();
  }
}

const getShown = (): string[] => Array.from(document.querySelectorAll('.question'), ({ textContent }) => textContent);
const isUp = (): boolean => document.querySelector('.view-modal-container') !== null;

let questions: [Question, Question, Question];

beforeEach(() => {
  vi.useFakeTimers();
  showApp();
  questions = [new Question('first'), new Question('second'), new Question('third')];
});

test('shows one popup at a time, first in, first out, over the screens', () => {
  for (const question of questions) gPopupClickShield.setActivePopup(question);
  expect(getShown()).toEqual(['first']);
  expect(document.querySelector('.qv-root-view + .view-modal-container.form-modal > .question')).not.toBeNull();
  questions[0].onExit.notify('yes');
  // One millisecond is too short for the next animation frame, so the page is caught empty between
  // two popups.
  vi.advanceTimersByTime(1);
  expect(getShown()).toEqual([]);
  vi.advanceTimersToNextFrame();
  expect(getShown()).toEqual(['second']);
  // The first call removes 'second' and books a frame for 'third'. The second call removes 'third'
  // before that frame comes, which empties the queue and cancels the frame.
  gPopupClickShield.closeActivePopup();
  gPopupClickShield.closeActivePopup();
  vi.runAllTimers();
  expect([getShown(), isUp()]).toEqual([[], false]);
});

test('a popup that ends while it waits leaves the one on screen alone', () => {
  for (const question of questions) gPopupClickShield.setActivePopup(question);
  // This popup isn't at the head of the queue, so its end books no frame, and 'third' moves up
  // behind 'first'.
  questions[1].onExit.notify();
  vi.runAllTimers();
  expect(getShown()).toEqual(['first']);
  questions[0].onExit.notify();
  vi.runAllTimers();
  expect(getShown()).toEqual(['third']);
});

test('gives a popup its layout and its dimensions', () => {
  // Has to be set before the popup is queued, because the queue copies the dimensions to the
  // element's style while displaying it.
  questions[0].modalDisplayDimensions = { width: '380px' };
  gPopupClickShield.setActivePopup(questions[0], PopupQueueViewController.ModalType.PAGE);
  // Asks for the default form layout. The container's class changes only when a popup is
  // displayed, so the page layout must survive this call.
  gPopupClickShield.setActivePopup(questions[1]); // has to wait
  const { classList } = gPopupClickShield.getView().getRootElement();
  expect([classList.contains('page-modal'), classList.contains('form-modal')]).toEqual([true, false]);
  expect(questions[0].getView().getRootElement().style.width).toBe('380px');
});

test('the back key closes the popup on screen', () => {
  // With an empty queue the answer is true: the key is free for others.
  expect(gPopupClickShield.onRequestBack()).toBe(true);
  gPopupClickShield.setActivePopup(questions[0]);
  expect(gPopupClickShield.onRequestBack()).toBe(false);
  vi.runAllTimers();
  expect(isUp()).toBe(false);
});

test('a reset ends all popups, also the one that is about to come', () => {
  for (const question of questions) gPopupClickShield.setActivePopup(question);
  // Leaves 'second' at the head of the queue but not yet displayed, with its frame still pending.
  // The reset has to cancel that frame as well as empty the queue.
  gPopupClickShield.closeActivePopup();
  gPopupClickShield.reset();
  vi.runAllTimers();
  expect([getShown(), isUp()]).toEqual([[], false]);
  // Appears without any timer running, since a popup that enters an empty queue is displayed at
  // once.
  gPopupClickShield.setActivePopup(new Question('next'));
  expect(getShown()).toEqual(['next']);
});

test('a hundred popups leave nothing behind', async () => {
  vi.useRealTimers();
  // Creates the queue's view ahead of the measurement: it outlives the single popups and would
  // otherwise first arise within the counted rounds.
  gPopupClickShield.getView();
  const leftovers = await countLeftovers(() => {
    for (let round = 0; round < 100; round += 1) {
      gPopupClickShield.setActivePopup(new Question('round'));
      gPopupClickShield.closeActivePopup();
    }
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
