/*
 * Builds a button that carries a title and a caret and shows whether the part it heads is open.
 * The open state goes both to a style class and to aria-expanded, so that the look and what screen
 * readers tell agree; flipping it on a tap is left to the owner.
 */
import { el } from '../../../ui/base/el.ts';
import { QVButtonControl } from '../../../ui/controls/QVButtonControl.ts';
import { icon } from '../../../ui/style/icon.ts';

/** The heading of something that opens and closes. */
export class QVAccordionHeaderButton extends QVButtonControl {
  private __title!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-accordion-header-button');
    root.append((this.__title = el('span.title')), icon('caret-down-bold'));
    return root;
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setOpenState(isOpen: boolean): void {
    this.toggleClass('open', isOpen);
    this.getRootElement().ariaExpanded = String(isOpen);
  }
}
