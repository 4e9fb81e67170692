import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The event names of views: those of the page, and those that only controls send. */
export const EventType = textEnum({
  ANIMATIONEND: 'animationend',
  BLUR: 'blur',
  CHANGE: 'change',
  CLICK: 'click',
  /** A keyboard that puts words together has finished one. */
  COMPOSITIONEND: 'compositionend',
  ERROR: 'error',
  FOCUS: 'focus',
  INPUT: 'input',
  KEYDOWN: 'keydown',
  KEYUP: 'keyup',
  LOAD: 'load',
  /** The browser drags a picture or a link along instead; no "mouseup" follows. */
  MOUSECANCEL: 'dragstart',
  MOUSEDOWN: 'mousedown',
  MOUSEMOVE: 'mousemove',
  MOUSEUP: 'mouseup',
  SCROLL: 'scroll',
  TAP: 'tap',
  TOUCHCANCEL: 'touchcancel',
  TOUCHEND: 'touchend',
  TOUCHMOVE: 'touchmove',
  TOUCHSTART: 'touchstart',
  TRANSITIONEND: 'transitionend',
});
export type EventType = EnumValue<typeof EventType>;
