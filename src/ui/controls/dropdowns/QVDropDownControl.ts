import { isPhone } from '../../../core/appMain.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import type { PressEvent } from '../../base/KXResponder.ts';
import { QVControl } from '../QVControl.ts';
import { OptionList } from './OptionList.ts';
import type { QVDataProviderEntryDTO } from './QVDataProviderEntryDTO.ts';
import './QVDropDownControl.css';

/** What a dropdown tells with `EventType.CHANGE`. */
export interface DropDownChange {
  readonly index: number;
  readonly id: number | string;
  readonly value: string;
}

const OPEN = 'is-open';
const ABOVE = 'ui-flip-vertical';
const WINDOW = 'window';
const NONE = -1;
/** Between the control and its list, in px, and as much again beyond the list. */
const GAP = 8;
const openingKeys: readonly string[] = ['ArrowDown', 'ArrowUp', 'Enter', ' '];

/** The heights that a list finds above and below its control. What lies beyond the edges of a page that scrolls isn't seen. */
function measureRoom(control: HTMLElement): { above: number; below: number } {
  const { top, bottom } = control.getBoundingClientRect();
  let above = top;
  let below = window.innerHeight - bottom;
  for (let around = control.parentElement; around && around !== document.body; around = around.parentElement) {
    if (getComputedStyle(around).overflowY === 'visible') continue;
    const edges = around.getBoundingClientRect();
    above = Math.min(above, top - edges.top);
    below = Math.min(below, edges.bottom - bottom);
  }
  return { above: above - GAP, below: below - GAP };
}

/**
 * Lets the user choose one of several options. On phones the platform's own picker lies invisibly over the control; tablets
 * get a list of rows below it, or above it when there is more room. Each change of the choice is told, whoever makes it.
 */
export class QVDropDownControl extends QVControl {
  protected options: readonly QVDataProviderEntryDTO[] = [];
  protected defaultIndex = 0;
  protected __container!: HTMLElement;
  protected __field!: HTMLElement;
  protected __label!: HTMLElement;
  /** Only phones have it. */
  private __picker: HTMLSelectElement | undefined;
  /** Only tablets have it. */
  private list: OptionList | undefined;
  private index = NONE;
  private openFrame = 0;

  protected override _generate(): HTMLElement {
    this.__label = el('span.label.k-cut');
    this.__field = el('div.k-field', this.__label, el('i.qv-drop-down-control--arrow'));
    return el('div.qv-drop-down-control', (this.__container = el('div.inline-container', this.__field)));
  }

  override init(): void {
    super.init();
    if (isPhone()) this.addPicker();
    else this.addList();
    this.setInteractionState(true);
  }

  override dealloc(): void {
    this.close();
    this.list?.dealloc();
    super.dealloc();
  }

  /** What the chosen option shows; empty when nothing is chosen. */
  get label(): string {
    return this.selected?.label ?? '';
  }

  get id(): number | string {
    return this.selected?.id ?? NONE;
  }

  get value(): string {
    return String(this.selected?.value ?? '');
  }

  get length(): number {
    return this.options.length;
  }

  /** What screen readers call the control. */
  setAccessibleName(name: string): void {
    this.focusElement.ariaLabel = name;
  }

  /** Replaces the options. The one at the default index is chosen. */
  setOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this.close();
    this.options = options;
    this.fillPicker();
    this.list?.setOptions(options);
    this.select(0);
    this.setIndex(this.defaultIndex);
    this.showLabel();
  }

  getOptions(): QVDataProviderEntryDTO[] {
    return [...this.options];
  }

  getIndex(): number {
    return this.index;
  }

  setIndex(index: number): void {
    if (index === this.index) return;
    this.select(index);
    this.onChangeEvent();
  }

  setIndexById(id: number | string): void {
    const index = this.findIndex((option) => option.id === id);
    if (index !== NONE) this.setIndex(index);
  }

  /** The value is compared with its type. Answers whether there is such an option. */
  setIndexByValue(value: number | string): boolean {
    const index = this.findIndex((option) => option.value === value);
    if (index !== NONE) this.setIndex(index);
    return index !== NONE;
  }

  getDefaultIndex(): number {
    return this.defaultIndex;
  }

  setDefaultIndexById(id: number | string, select: boolean): boolean {
    return this.setDefaultIndex(
      this.findIndex((option) => option.id === id),
      select,
    );
  }

  setDefaultIndexByValue(value: number | string, select: boolean): void {
    this.setDefaultIndex(
      this.findIndex((option) => option.value === value),
      select,
    );
  }

  override setInteractionState(on: boolean): void {
    if (!this._setInteractionStateFlag(on)) return;
    this.toggleClass(UIState.DISABLED, !on);
    if (!on) {
      this.blur();
      this.close();
    }
    if (this.__picker) this.__picker.disabled = !on;
    else this.setListState(on);
  }

  open(): void {
    if (!this.list || this.hasClass(OPEN)) return;
    const { element } = this.list;
    this.__container.append(element);
    this.list.show(this.index);
    const { above, below } = measureRoom(this.getRootElement());
    const isAbove = element.offsetHeight > below && above > below;
    this.toggleClass(ABOVE, isAbove);
    element.style.setProperty('--room', `${isAbove ? above : below}px`);
    this.addClass(OPEN);
    this.__label.ariaExpanded = 'true';
    this.__label.focus({ preventScroll: true }); // the keys go there
    // The tap that opens the list has not reached the window yet.
    this.openFrame = requestAnimationFrame(() => {
      this._addListener(EventType.CLICK, window, this.handleWindowEvent, WINDOW);
      this._addListener(EventType.TOUCHEND, window, this.handleWindowEvent, WINDOW);
    });
  }

  close(): void {
    if (!this.hasClass(OPEN)) return;
    cancelAnimationFrame(this.openFrame);
    this._removeListenersByNS(WINDOW);
    this.list?.element.remove();
    this.list?.element.style.removeProperty('--room');
    this.removeClass(`${OPEN} ${ABOVE}`);
    this.__label.ariaExpanded = 'false';
    this.__label.removeAttribute('aria-activedescendant');
  }

  override focus(): void {
    this.focusElement.focus();
  }

  override blur(): void {
    this.focusElement.blur();
  }

  /** While the control is off, the choice can change, but nobody is told. */
  protected onChangeEvent(): void {
    this.showLabel();
    if (!this.isInteractionEnabled()) return;
    const change: DropDownChange = { index: this.index, id: this.id, value: this.value };
    this._triggerActions(EventType.CHANGE, change);
  }

  protected showLabel(): void {
    this.__label.textContent = this.label;
  }

  protected createRow({ label }: QVDataProviderEntryDTO): HTMLElement {
    return el('div.k-row', label);
  }

  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    if (event.target === this.list?.element) return;
    const index = this.list?.getIndexOf(event.target) ?? NONE;
    if (index !== NONE) this.choose(index);
    else if (this.hasClass(OPEN)) this.close();
    else this.open();
  }

  /** Screen readers tap what they have come to, the label or a row, without a finger. */
  protected override _handleClickEvent(event: MouseEvent): void {
    if (event.detail === 0) this._tapDetected(event);
  }

  private get selected(): QVDataProviderEntryDTO | undefined {
    return this.options[this.index];
  }

  private get focusElement(): HTMLElement {
    return this.__picker ?? this.__label;
  }

  private addPicker(): void {
    this.__picker = el('select');
    this.__container.append(this.__picker);
    this.__label.ariaHidden = 'true'; // the picker says the same
    this._addListener(EventType.CHANGE, this.__picker, ({ target }) => {
      this.index = (target as HTMLSelectElement).selectedIndex;
      this.onChangeEvent();
    });
  }

  private addList(): void {
    this.list = new OptionList((option) => this.createRow(option));
    Object.assign(this.__label, { role: 'combobox', ariaHasPopup: 'listbox', ariaExpanded: 'false' });
    this.__label.setAttribute('aria-controls', this.list.element.id);
  }

  private setListState(on: boolean): void {
    this.__label.tabIndex = on ? 0 : NONE;
    this.__label.ariaDisabled = String(!on);
    if (on) this._startHandlingEvents(this.__container);
    else this._stopHandlingEvents();
    if (on) this._addListener(EventType.KEYDOWN, this.__container, this.handleKey);
  }

  /** A form sets its options anew at each change, and most lists are the same then. */
  private fillPicker(): void {
    const shown = this.__picker?.options;
    const isSame =
      shown?.length === this.options.length && this.options.every(({ label }, index) => shown[index]?.text === label);
    if (!isSame) this.__picker?.replaceChildren(...this.options.map(({ label }) => el('option', label)));
  }

  /** Lists may name an option twice: the later one counts. */
  private findIndex(matches: (option: QVDataProviderEntryDTO) => boolean): number {
    return this.options.findLastIndex(matches);
  }

  private setDefaultIndex(index: number, select: boolean): boolean {
    if (index === NONE) return false;
    this.defaultIndex = index;
    if (select) this.setIndex(index);
    return true;
  }

  private select(index: number): void {
    this.index = this.options[index] ? index : NONE;
    if (this.__picker) this.__picker.selectedIndex = this.index;
  }

  private choose(index: number): void {
    this.setIndex(index);
    this.close();
  }

  private handleWindowEvent(event: Event): void {
    if (this.list?.getIndexOf(event.target) === NONE) this.close();
  }

  private handleKey(event: KeyboardEvent): void {
    const isShortcut = event.ctrlKey || event.altKey || event.metaKey;
    if (isShortcut || event.target !== this.__label || !this.press(event.key)) return;
    event.preventDefault();
    event.stopPropagation(); // the screen around it has keys of its own
  }

  /** Answers whether the key is used up. */
  private press(key: string): boolean {
    const list = this.hasClass(OPEN) ? this.list : undefined;
    if (!list) {
      if (openingKeys.includes(key)) this.open();
      return openingKeys.includes(key);
    }
    if (list.press(key)) this.__label.setAttribute('aria-activedescendant', list.getCurrentRow()?.id ?? '');
    else if (key === 'Enter' || key === ' ') this.choose(list.getCurrentIndex());
    else if (key === 'Escape' || key === 'Tab') this.close();
    else return false;
    return key !== 'Tab';
  }
}
