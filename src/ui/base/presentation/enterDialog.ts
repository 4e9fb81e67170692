import { rememberFocus } from './lostFocus.ts';

/** What the topmost dialog of a layer covers is out of reach of the keyboard and of screen readers. */
function coverBehindDialogs(layer: Element): void {
  const children = Array.from(layer.children) as HTMLElement[];
  const topmost = children.findLastIndex((child) => child.ariaModal === 'true');
  for (const [index, child] of children.entries()) child.inert = index < topmost;
}

/** Screen readers say a dialog's name when the focus enters it: the heading, with the first sentence that isn't in a list. */
export function nameDialog(dialog: HTMLElement): void {
  dialog.ariaLabelledByElements = Array.from(dialog.querySelectorAll('h1')).slice(0, 1);
  dialog.ariaDescribedByElements = Array.from(dialog.querySelectorAll('p:not(li p)')).slice(0, 1);
}

/** Holds the focus inside a dialog that has entered the page. Answers what gives it back once the dialog has left. */
export function enterDialog(dialog: HTMLElement): () => void {
  const layer = dialog.parentElement;
  const returnFocus = rememberFocus(document.activeElement ?? document.body);
  dialog.role = 'dialog';
  dialog.ariaModal = 'true';
  dialog.tabIndex = -1;
  nameDialog(dialog);
  if (layer) coverBehindDialogs(layer);
  dialog.focus({ preventScroll: true });
  return () => {
    if (layer) coverBehindDialogs(layer);
    returnFocus();
  };
}
