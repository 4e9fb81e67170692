import { isPhone } from '../../../core/appMain.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import type { PressEvent } from '../../base/KXResponder.ts';
import { QVControl } from '../QVControl.ts';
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

/**
 * Lets the user choose one of several options. On phones the platform's own picker lies invisibly over the control; tablets
 * get a list of rows below it, or above it when there is no room. Each change of the choice is told, whoever makes it.
 */
export class QVDropDownControl extends QVControl {
  protected options: readonly QVDataProviderEntryDTO[] = [];
  protected defaultIndex = 0;
  protected __container!: HTMLElement;
  protected __label!: HTMLElement;
  /** Holds the choice; only phones show it. */
  protected __picker!: HTMLSelectElement;
  /** Only tablets have it. */
  protected __list: HTMLElement | undefined;
  private openFrame = 0;

  protected override _generate(): HTMLElement {
    this.__picker = el('select');
    return el(
      'div.qv-drop-down-control',
      (this.__container = el(
        'div.inline-container',
        el('div.k-field', (this.__label = el('span.label.k-cut')), el('i.qv-drop-down-control--arrow')),
      )),
    );
  }

  override init(): void {
    super.init();
    if (isPhone()) this.__container.append(this.__picker);
    else this.__list = el('div.inline-list.k-menu', { role: 'listbox' });
    this._addListener(EventType.CHANGE, this.__picker, this.onChangeEvent);
    this.setInteractionState(true);
  }

  override dealloc(): void {
    this.close();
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

  /** Replaces the options. The one at the default index is chosen. */
  setOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this.options = options;
    this.__picker.replaceChildren(...options.map(({ value, label }) => el('option', { value: String(value) }, label)));
    this.setIndex(this.defaultIndex);
    this.__label.textContent = this.label;
    this.__list?.replaceChildren(...options.map((option) => this.createRow(option)));
    this.removeClass(`${OPEN} ${ABOVE}`);
  }

  getOptions(): QVDataProviderEntryDTO[] {
    return [...this.options];
  }

  getIndex(): number {
    return this.__picker.selectedIndex;
  }

  setIndex(index: number): void {
    if (index === this.getIndex()) return;
    this.__picker.selectedIndex = index;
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
    this.__picker.disabled = !on;
    if (this.__list && on) this._startHandlingEvents(this.__container);
    else this._stopHandlingEvents();
  }

  open(): void {
    const list = this.__list;
    if (!list || list.isConnected) return;
    this.__container.append(list);
    const { bottom } = this.getBoundingClientRect();
    this.toggleClass(ABOVE, bottom + list.offsetHeight > window.innerHeight);
    const row = this.markSelectedRow();
    if (row) list.scrollTop = row.offsetTop;
    this.addClass(OPEN);
    // The tap that opens the list has not reached the window yet.
    this.openFrame = requestAnimationFrame(() => {
      this._addListener(EventType.CLICK, window, this.handleWindowEvent, WINDOW);
      this._addListener(EventType.TOUCHEND, window, this.handleWindowEvent, WINDOW);
    });
  }

  close(): void {
    cancelAnimationFrame(this.openFrame);
    this._removeListenersByNS(WINDOW);
    this.__list?.remove();
    this.removeClass(`${OPEN} ${ABOVE}`);
  }

  override focus(): void {
    this.__picker.focus();
  }

  override blur(): void {
    this.__picker.blur();
  }

  /** While the control is off, the choice can change, but nobody is told. */
  protected onChangeEvent(): void {
    this.markSelectedRow();
    if (!this.isInteractionEnabled()) return;
    this.__label.textContent = this.label;
    const change: DropDownChange = { index: this.getIndex(), id: this.id, value: this.value };
    this._triggerActions(EventType.CHANGE, change);
  }

  protected createRow({ label }: QVDataProviderEntryDTO): HTMLElement {
    return el('div.k-row', { role: 'option' }, label);
  }

  protected override _touchStarted(event: PressEvent): void {
    super._touchStarted(event);
    this.addClass(UIState.ACTIVE);
  }

  protected override _touchMoved(event: PressEvent): void {
    super._touchMoved(event);
    this.removeClass(UIState.ACTIVE);
  }

  protected override _touchEnded(event: PressEvent): void {
    super._touchEnded(event);
    this.removeClass(UIState.ACTIVE);
  }

  protected override _touchCancelled(event?: PressEvent): void {
    super._touchCancelled(event);
    this.removeClass(UIState.ACTIVE);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    if (event.target === this.__list) return;
    const index = this.findRow(event);
    if (index !== NONE) this.setIndex(index);
    if (this.hasClass(OPEN)) this.close();
    else this.open();
  }

  private get selected(): QVDataProviderEntryDTO | undefined {
    return this.options[this.getIndex()];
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

  private markSelectedRow(): HTMLElement | undefined {
    const rows = this.getRows();
    for (const [index, row] of rows.entries()) {
      const isSelected = index === this.getIndex();
      DOMKit.toggleClass(row, UIState.SELECTED, isSelected);
      row.ariaSelected = String(isSelected);
    }
    return rows[this.getIndex()];
  }

  private getRows(): HTMLElement[] {
    return Array.from(this.__list?.children ?? []) as HTMLElement[];
  }

  private findRow({ target }: Event): number {
    return this.getRows().findIndex((row) => row.contains(target as Node));
  }

  private handleWindowEvent(event: Event): void {
    if (this.findRow(event) === NONE) this.close();
  }
}
