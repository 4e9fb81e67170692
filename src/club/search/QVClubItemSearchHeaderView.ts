/*
 * Builds a header from a title and a search button, and leaves it to its owner what a tap does:
 * the owner gets the button through getButton and listens there. The elements are created in
 * _generate, so the title and the button can be used only after that.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import './QVClubItemSearchHeaderView.css';

/** Stands above a list of the club's items: what they are, and the way to another search. */
export class QVClubItemSearchHeaderView extends KXView {
  private __title!: HTMLElement;
  private __search!: HTMLElement;
  private _btnSearch!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this._btnSearch = this._own(new QVStandardButtonControl());
    this._btnSearch.addClass('mini k-icon-before');
    return el(
      'div.qv-club-item-search-header-view',
      (this.__title = el('h2.qv-club-item-search-header-view--title.k-cut')),
      (this.__search = el('div.qv-club-item-search-header-view--search', this._btnSearch)),
    );
  }

  override init(): void {
    super.init();
    this._btnSearch.init();
    this._btnSearch.setText(services.Localization.localize('button.search'));
  }

  getButton(): QVStandardButtonControl {
    return this._btnSearch;
  }

  getTitle(): string {
    // The element itself holds the title; there is no separate copy to keep in step.
    return this.__title.textContent;
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  toggleSearch(on: boolean): void {
    // Hides the box around the button, so the button keeps its own state and its listeners.
    this.__search.hidden = !on;
  }
}
