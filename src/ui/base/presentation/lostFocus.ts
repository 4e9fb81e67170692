/** How often to look whether the focus can go back, in ms. */
const INTERVAL = 100;
/** What still can't have it after so many looks is given up, unless the app is at work. */
const PATIENCE = 10;

interface FocusPlace {
  readonly element: Element;
  /** What it lies in, from the inside out. */
  readonly surroundings: readonly Element[];
}

/** What is to have the focus back as soon as it can: only the latest one gets it. */
let awaited: Element | undefined;
/** What had the focus last, while nothing has it. */
let last: FocusPlace | undefined;

/** Covered, hidden and disabled elements don't take it. */
function takesFocus(element: Element): boolean {
  if (element instanceof HTMLElement) element.focus({ preventScroll: true });
  return element === document.activeElement;
}

/** The shield stands on the views whose focus this looks after, so they know only its element. */
function isAppAtWork(): boolean {
  return document.querySelector('.qv-click-shield.showing') !== null;
}

function canHaveFocus(element: Element): boolean {
  return element.checkVisibility({ visibilityProperty: true }) && !element.matches(':disabled, [inert], [inert] *');
}

/** Answers the element and all that it lies in, from the inside out. */
function getSurroundings(element: Element | null): Element[] {
  return element ? [element, ...getSurroundings(element.parentElement)] : [];
}

/** A dialog says its own name, a screen has a title that does. */
function focusNearestTitle(surroundings: readonly Element[]): void {
  for (const element of surroundings) {
    const titles = element.ariaModal === 'true' ? [element] : Array.from(element.querySelectorAll('h1[tabindex]'));
    if (titles.some(takesFocus)) return;
  }
}

function recoverFocus(lost: Element, surroundings: readonly Element[]): void {
  awaited = lost;
  let patience = PATIENCE;
  const look = (): void => {
    if (lost !== awaited) return;
    awaited = undefined;
    if (document.activeElement !== document.body) return; // the user has moved on, or a screen has
    if (lost !== document.body && takesFocus(lost)) return;
    if (isAppAtWork()) patience = PATIENCE;
    else if (patience === 0 || !lost.isConnected || lost === document.body) return focusNearestTitle(surroundings);
    awaited = lost;
    patience -= 1;
    window.setTimeout(look, INTERVAL);
  };
  look();
}

/**
 * Answers what gives the focus back to an element that has lost it, at the latest when the app is no longer at work: a button
 * is disabled while its request runs, or before it asks. Where the element has gone by then, the title nearest to its place
 * takes the focus.
 */
export function rememberFocus(focused: Element): () => void {
  const lost = focused === document.body ? last : undefined;
  const place = lost ?? { element: focused, surroundings: getSurroundings(focused) }; // it may leave them
  return () => recoverFocus(place.element, place.surroundings);
}

/** Whatever takes its own button out of the page, or disables it, doesn't leave keys and screen readers without a place. */
export function followLostFocus(): void {
  document.addEventListener('focusout', ({ target, relatedTarget }) => {
    if (relatedTarget || !(target instanceof Element)) return;
    const place = { element: target, surroundings: getSurroundings(target) };
    const wasDisabled = target.matches(':disabled'); // for a moment only, perhaps
    const awaitedBefore = awaited;
    last = place;
    window.setTimeout(() => {
      if (document.activeElement !== document.body) return;
      if (awaited !== awaitedBefore) return; // a dialog that has left gives it back to what opened it
      if (wasDisabled || !canHaveFocus(target)) recoverFocus(target, place.surroundings);
      else if (last === place) last = undefined; // it was let go on purpose
    });
  });
}
