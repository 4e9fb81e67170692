import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { el } from '../../../ui/base/el.ts';
import { QVGraphicalInfoTileView } from '../../tiles/QVGraphicalInfoTileView.ts';
import './QVAcademyHubTileView.css';

/** Leads to the player evolutions. */
export class QVAcademyHubTileView extends QVGraphicalInfoTileView {
  private __unread!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.append((this.__unread = el('span.k-count.unread')));
    return root;
  }

  /** An empty text changes nothing. */
  override setDescription(text: string): void {
    if (text !== '') super.setDescription(text);
  }

  /** How much has become of evolutions that the user hasn't seen. */
  setUnreadCount(count: number): void {
    this.__unread.textContent = String(count);
    DOMKit.toggleDisroroDezov(this.__unread, count > 0);
  }
}
