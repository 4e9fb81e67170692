/*
 * Sends key and pointer events to a real page and reads the outline that the style sheet then
 * gives a focused button.
 */
import { expect, test } from 'vitest';
import { el } from '../base/el.ts';
import './style.ts';

test('the ring round the focus shows for keys and not for fingers', () => {
  const button = el('button', 'Buy');
  document.body.append(button);
  const focusAfter = (event: string): string => {
    document.dispatchEvent(new Event(event));
    // Focusing what already has the focus does nothing, so the button loses it first.
    button.blur();
    button.focus({ focusVisible: true } as FocusOptions);
    return getComputedStyle(button).outlineStyle;
  };
  expect(['keydown', 'pointerdown', 'keydown'].map(focusAfter)).toEqual(['solid', 'none', 'solid']);
});
