import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './QVLabelView.css';

const Style = textEnum({
  ACTIVE: 'active',
  HIGHLIGHT: 'highlight',
  LIGHT: 'light',
  DISABLED: 'disabled',
  TRANSPARENT: 'transparent',
  WARNING: 'warning',
  NONE: '',
});

const Rounded = textEnum({
  BOTTOM_LEFT: 'rounded-bottom-left',
  BOTTOM_RIGHT: 'rounded-bottom-right',
  TOP_LEFT: 'rounded-top-left',
  TOP_RIGHT: 'rounded-top-right',
  ROUND: 'round',
});

/** A small tag with a few words, gone while it has none. */
export class QVLabelView extends KXView {
  static readonly Style = Style;
  static readonly Rounded = Rounded;
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.qv-label-view', (this.__text = el('span')));
  }

  setLabel(text: string): void {
    this.__text.textContent = text;
  }

  setStyle(style: EnumValue<typeof Style>): void {
    this.removeClass(Object.values(Style).join(' '));
    this.addClass(style);
  }

  /** Left and right change places in right-to-left pages. */
  setRoundedCorner(corner: EnumValue<typeof Rounded>): void {
    this.removeClass(Object.values(Rounded).join(' '));
    this.addClass(corner);
  }
}
