import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { el } from '../../base/el.ts';
import type { QVDataProviderEntryDTO } from './QVDataProviderEntryDTO.ts';

const NONE = -1;
/** After such a pause, in ms, typing begins a new word. */
const TYPING_PAUSE = 1000;

let lastListId = 0;

/**
 * The rows that a dropdown shows on tablets. They are made when they are first shown: a form of filters has a dozen lists,
 * some with hundreds of options, and sets all of them anew at each change.
 */
export class OptionList {
  readonly element = el('div.inline-list.k-menu', { role: 'listbox', id: `options-${(lastListId += 1)}` });
  private options: readonly QVDataProviderEntryDTO[] = [];
  private rows: HTMLElement[] = [];
  /** Where the keys are. */
  private currentIndex = NONE;
  private typedText = '';
  private readonly forgetTypedText = ValueUtils.debounce(() => void (this.typedText = ''), TYPING_PAUSE);

  constructor(private readonly createRow: (option: QVDataProviderEntryDTO) => HTMLElement) {}

  dealloc(): void {
    this.forgetTypedText.cancel();
    this.element.remove();
  }

  setOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this.options = options;
    this.rows = [];
    this.element.replaceChildren();
  }

  /** Fills the list, which is in the page by now, and puts the chosen row at its top. */
  show(selectedIndex: number): void {
    if (this.rows.length === 0) this.fill();
    this.rows.forEach((row, index) => {
      row.classList.toggle(UIState.SELECTED, index === selectedIndex);
      row.ariaSelected = String(index === selectedIndex);
    });
    this.getCurrentRow()?.classList.remove(UIState.ACTIVE);
    this.currentIndex = selectedIndex;
    this.scrollToCurrentRow();
  }

  /** The option whose row holds the element; -1 for none. */
  getIndexOf(target: EventTarget | null): number {
    return this.rows.findIndex((row) => row.contains(target as Node));
  }

  getCurrentIndex(): number {
    return this.currentIndex;
  }

  getCurrentRow(): HTMLElement | undefined {
    return this.rows[this.currentIndex];
  }

  /** Arrows move through the rows, typing goes to the first that begins so. Answers whether the key did anything. */
  press(key: string): boolean {
    if (key === 'ArrowDown') this.moveBy(1);
    else if (key === 'ArrowUp') this.moveBy(-1);
    else if (key.length === 1 && (key !== ' ' || this.typedText !== '')) this.type(key);
    else return false;
    return true;
  }

  private fill(): void {
    this.rows = this.options.map((option, index) => {
      const row = this.createRow(option);
      row.id = `${this.element.id}-${index}`;
      row.role = 'option';
      return row;
    });
    this.element.append(...this.rows);
  }

  private moveBy(step: number): void {
    let index = this.currentIndex + step;
    while (this.rows[index]?.checkVisibility() === false) index += step;
    if (this.rows[index]) this.moveTo(index);
  }

  private type(key: string): void {
    this.forgetTypedText();
    this.typedText += key.toLowerCase();
    const index = this.options.findIndex(
      ({ label }, row) => label.trim().toLowerCase().startsWith(this.typedText) && this.rows[row]?.checkVisibility(),
    );
    if (index === NONE) return;
    this.moveTo(index);
    this.scrollToCurrentRow();
  }

  private moveTo(index: number): void {
    this.getCurrentRow()?.classList.remove(UIState.ACTIVE);
    this.currentIndex = index;
    this.getCurrentRow()?.classList.add(UIState.ACTIVE);
    this.getCurrentRow()?.scrollIntoView({ block: 'nearest' });
  }

  private scrollToCurrentRow(): void {
    this.element.scrollTop = this.getCurrentRow()?.offsetTop ?? 0;
  }
}
