import { DOMKit } from '../../core/utils/DOMKit.ts';
import { keepLinksOnly } from '../../core/utils/markup.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './BaseNoResultsView.css';

/** Line breaks stay, as characters. */
function setMarkup(element: HTMLElement, markup: string): void {
  element.innerHTML = keepLinksOnly(markup.replace(/<br\s*\/?>/gi, '\n'));
}

/** What a list shows when there is nothing in it. The texts may carry links and line breaks. */
export class BaseNoResultsView extends KXView {
  protected __contents!: HTMLElement;
  private __icon!: HTMLElement;
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private iconClass = '';

  protected override _generate(): HTMLElement {
    this.__contents = el(
      'div.contents.k-empty',
      (this.__icon = el('i.base-no-results-icon.k-icon')),
      (this.__title = el('h2.base-no-results-title')),
      (this.__description = el('p.base-no-results-description')),
    );
    return el('div.base-no-results-view', this.__contents);
  }

  setHeading(markup: string): void {
    setMarkup(this.__title, markup);
  }

  setDescription(markup: string): void {
    setMarkup(this.__description, markup);
  }

  /** Without an icon it shows the app's own sign for nothing. */
  setIconClass(name: string): void {
    DOMKit.removeClass(this.__icon, this.iconClass);
    this.iconClass = `icon_${name}`;
    DOMKit.addClass(this.__icon, this.iconClass);
    DOMKit.addClass(this.__contents, 'has-icon');
  }
}
