/** Some desktop browsers have no `TouchEvent` class to test against. */
export function isTouchEvent(event: Event): event is TouchEvent {
  return 'changedTouches' in event;
}
