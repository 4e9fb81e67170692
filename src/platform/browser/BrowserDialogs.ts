/*
 * Asks the user through a modal dialog element and answers with the number of the pressed button,
 * counted from 1. The number travels as the button's value: the form's method closes the dialog
 * and leaves that value in `returnValue`, so the buttons need no handlers. An alert takes the same
 * path with one button and drops the answer.
 */
import type { DialogsPlugin } from '../plugins.ts';
import './BrowserDialogs.css';

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, text: string): HTMLElementTagNameMap[Tag] {
  const made = document.createElement(tag);
  made.textContent = text;
  return made;
}

/** The number of a button is its value, which the browser hands over when the button closes the dialog. */
function makeButtons(labels: readonly string[], primary: number | undefined): HTMLButtonElement[] {
  const buttons = labels.map((label, index) => {
    const button = element('button', label);
    button.value = String(index + 1);
    return button;
  });
  // Without a primary number the index is -1, which finds nothing, and the labels keep their
  // order. With `['Delete', 'Keep']` and 1 the buttons stand as Keep, Delete, but keep the values
  // 2 and 1.
  const main = buttons[(primary ?? 0) - 1];
  if (!main) return buttons;
  main.className = 'native-dialog--main';
  main.autofocus = true;
  return [...buttons.filter((button) => button !== main), main];
}

/** Dialogs on the page that behave as the phone's own: over everything, one answer, Escape dismisses. */
export class BrowserDialogs implements DialogsPlugin {
  async alert(message: string, title: string, buttonLabel: string): Promise<void> {
    await this.confirm(message, title, [buttonLabel], 1);
  }

  confirm(message: string, title: string, buttonLabels: readonly string[], primaryButton?: number): Promise<number> {
    const dialog = document.createElement('dialog');
    dialog.className = 'native-dialog';
    dialog.role = 'alertdialog';
    dialog.ariaLabel = title;
    const form = document.createElement('form');
    form.method = 'dialog';
    const buttons = element('div', '');
    buttons.append(...makeButtons(buttonLabels, primaryButton));
    form.append(element('h2', title), element('p', message), buttons);
    dialog.append(form);
    document.body.append(dialog);
    dialog.showModal();
    return new Promise((resolve) => {
      dialog.addEventListener('close', () => {
        dialog.remove();
        // Escape sets no value, which reads as 0, a number no button has.
        resolve(Number(dialog.returnValue));
      });
    });
  }
}
