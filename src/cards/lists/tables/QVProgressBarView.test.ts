/*
 * Drives a bare progress bar through its setters and reads the outcome back from the fill's width
 * and the root's classes.
 */
import { expect, test } from 'vitest';
import { UIFeedbackState } from '../../../core/constants/interfaceEnums.ts';
import { QVProgressBarView } from './QVProgressBarView.ts';

test('stays between nothing and all, and says when it is complete', () => {
  const bar = new QVProgressBarView();
  const fill = bar.getRootElement().querySelector<HTMLElement>('.qv-progress-bar--fill')!;
  // The base class is cut off. The first 0 equals the starting value, so nothing is written,
  // whereas -5 after 40 is clamped and writes "0%".
  const steps = [0, 50, 150, 40, -5].map((progress) => {
    bar.setProgress(progress);
    return [fill.style.width, ...Array.from(bar.getRootElement().classList).slice(1)].join(' ');
  });
  expect(steps).toEqual(['', '50% in-progress', '100% in-progress completed', '40% in-progress', '0% in-progress']);
});

test('takes one colour for how well it goes, and no other class', () => {
  const bar = new QVProgressBarView();
  bar.setFeedbackState(UIFeedbackState.LOW);
  bar.setFeedbackState(UIFeedbackState.HIGH);
  // The cast lets in a value outside the enum, which must leave the green state alone.
  bar.setFeedbackState('hidden' as UIFeedbackState);
  expect(bar.getRootElement().className).toBe('qv-progress-bar feedback-green');
});
