import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './QVTileDimOverlayView.css';

/** Why a tile cannot be used. */
export const TileDimOverlayType = textEnum({ LOCKED: 'locked', MAINTENANCE: 'maintenance' });
export type TileDimOverlayType = EnumValue<typeof TileDimOverlayType>;

/** Covers a tile and tells why it cannot be used. */
export class QVTileDimOverlayView extends KXView {
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.qv-tile-dim-overlay-view', (this.__text = el('span.qv-tile-dim-text')));
  }

  setText(text: string): void {
    this.__text.textContent = text;
  }

  setType(type: TileDimOverlayType): void {
    this.removeClass(Object.values(TileDimOverlayType).join(' '));
    this.addClass(type);
  }
}
