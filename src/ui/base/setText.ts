/** For what is drawn again and again: most times nothing changes, and then the page and screen readers have nothing to do. */
export function setText(element: HTMLElement, text: string): void {
  if (element.textContent !== text) element.textContent = text;
}
