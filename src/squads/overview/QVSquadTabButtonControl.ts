/*
 * Adds a text element, a side, an arrow direction and a type to the base button, nearly all of it
 * expressed as classes on the root. Each setter takes away the classes of the other choices, so
 * calls can follow one another in any order without leaving two choices set.
 */
import { UISquadTabTypes, type UISquadTabTypes as TabType } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { QVButtonControl } from '../../ui/controls/QVButtonControl.ts';
import './QVSquadTabButtonControl.css';

const directions = ['up', 'down', 'left', 'right'] as const;
type Direction = (typeof directions)[number];

/** A tab at the lower edge of a squad's pitch: it opens a dock, or stands for something to do. */
export class QVSquadTabButtonControl extends QVButtonControl {
  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('qv-squad-tab-button-control');
    root.append((this.__text = el('span')));
    return root;
  }

  /**
   * The text goes into its own span, so the rest of the button's content is left alone.
   */
  override setText(text: string): void {
    this.__text.textContent = text;
  }

  assignLeft(): void {
    this.removeClass('right');
    this.addClass('left');
  }

  assignRight(): void {
    this.removeClass('left');
    this.addClass('right');
  }

  setArrowDirection(direction: Direction): void {
    for (const one of directions) this.toggleClass(`ui-direction-${one}`, one === direction);
    // Assistive technology hears "expanded" for an arrow that points down, and "collapsed" for the
    // other three directions.
    this.getRootElement().ariaExpanded = String(direction === 'down');
  }

  setType(type: TabType): void {
    // The known type classes go in one call, as a list separated by spaces, before the new one is
    // added.
    this.removeClass(Object.values(UISquadTabTypes).join(' '));
    this.addClass(type);
  }
}
