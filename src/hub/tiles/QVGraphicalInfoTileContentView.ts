import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVGraphicalInfoTileContentView.css';

/** A picture, which comes from the style of the tile around it, and a few words. */
export class QVGraphicalInfoTileContentView extends KXView {
  private __description!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.qv-tile-content-graphic-info', (this.__description = el('p.description')), el('div.image'));
  }

  setDescription(text: string | number): void {
    this.__description.textContent = String(text);
  }
}
