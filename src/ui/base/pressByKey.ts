const pressingKeys: readonly string[] = ['Enter', ' '];

function press(event: KeyboardEvent): void {
  const { target, key, repeat, defaultPrevented } = event;
  if (defaultPrevented || !pressingKeys.includes(key) || !(target instanceof HTMLElement)) return;
  if (target.role !== 'button' || target instanceof HTMLButtonElement) return;
  event.preventDefault(); // the blank would scroll the page
  if (!repeat && target.ariaDisabled !== 'true') target.click();
}

/** Has keys press what is a button by its role alone, as the browser does for its own buttons. */
export function pressByKey(): void {
  window.addEventListener('keydown', press); // last: whoever keeps keys away does it on the document
}
