import { el } from '../../../ui/base/el.ts';
import { QVGraphicalInfoTileContentView } from '../../tiles/QVGraphicalInfoTileContentView.ts';

/** What a tile is about in a few words, a figure and a picture. */
export class QVFigureTileContentView extends QVGraphicalInfoTileContentView {
  private __figure!: HTMLElement;
  private __picture!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-figure-tile-content-view');
    root.append((this.__figure = el('p.figure')), (this.__picture = el('div.picture')));
    return root;
  }

  /** A number, and what it is out of, if anything. */
  setFigure(value?: number, total?: number): void {
    this.__figure.textContent = value === undefined ? '' : String(value);
    if (total !== undefined) this.__figure.append(el('small', `/${total}`));
  }

  /** Without one the tile's own style fills the place. */
  setPicture(picture?: HTMLElement): void {
    this.__picture.replaceChildren(...(picture ? [picture] : []));
  }
}
