import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { el } from '../../../ui/base/el.ts';
import { QVListTagView } from './QVListTagView.ts';

/** Marks an item that is in use, with an icon for where. */
export class QVListActiveTagView extends QVListTagView {
  private __icon!: HTMLElement;
  private iconClass = '';

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-list-active-tag-view');
    this.__icon = el('i.voq_icon.k-icon');
    this.__labelContainer.prepend(this.__icon);
    return root;
  }

  /** "club" or "squad". */
  setIconClass(name: string): void {
    DOMKit.removeClass(this.__icon, this.iconClass);
    this.iconClass = `icon_${name}`;
    DOMKit.addClass(this.__icon, this.iconClass);
  }
}
