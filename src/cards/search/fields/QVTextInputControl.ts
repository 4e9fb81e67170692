import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVControl } from '../../../ui/controls/QVControl.ts';
import './QVTextInputControl.css';

/** Gives the keyboard and the web view's own caret time to settle before the text is selected, in ms. */
const SELECTION_DELAY = 50;

/** What a text field tells with `EventType.INPUT` at each edit, and with `EventType.CHANGE` when the edit is done. */
export interface TextChange {
  readonly value: string;
  /** Whether the keyboard is still putting a word together: it writes anew what is changed meanwhile. */
  readonly isComposing: boolean;
}

/** A field for one line of text. */
export class QVTextInputControl extends QVControl {
  private __input!: HTMLInputElement;
  private selectionTimeout = 0;

  protected override _generate(): HTMLElement {
    this.__input = el('input.qv-text-input-control', { type: 'text', autocomplete: 'off' });
    return this.__input;
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  override dealloc(): void {
    window.clearTimeout(this.selectionTimeout);
    super.dealloc();
  }

  get value(): string {
    return this.__input.value;
  }

  set value(text: string) {
    this.__input.value = text;
  }

  getValue(): string {
    return this.value;
  }

  setValue(text: string): void {
    this.value = text;
  }

  clear(): void {
    this.value = '';
  }

  getType(): string {
    return this.__input.type;
  }

  setType(type: string): void {
    this.__input.type = type;
  }

  setPlaceholder(text: string): void {
    this.__input.placeholder = text;
  }

  setMaxLength(length: number): void {
    this.__input.maxLength = length;
  }

  toggleReadOnly(readOnly: boolean): void {
    this.__input.readOnly = readOnly;
  }

  override setInteractionState(on: boolean): void {
    if (on === this.isInteractionEnabled()) return;
    if (!on) this.blur(); // while the field still hears of it
    super.setInteractionState(on);
    this.__input.disabled = !on;
    this.toggleClass(UIState.DISABLED, !on);
    if (!on) return;
    this._addListener(EventType.CHANGE, this.__input, () => this.tellText(EventType.CHANGE));
    this._addListener(EventType.INPUT, this.__input, (event) => {
      window.clearTimeout(this.selectionTimeout); // on a slow phone it would come in the middle of the typing
      this.tellText(EventType.INPUT, event instanceof InputEvent && event.isComposing);
    });
    this._addListener(EventType.COMPOSITIONEND, this.__input, () => this.tellText(EventType.INPUT));
    this._addListener(EventType.FOCUS, this.__input, this._onFocus);
    this._addListener(EventType.BLUR, this.__input, this._onBlur);
  }

  private tellText(eventName: EventType, isComposing = false): void {
    const change: TextChange = { value: this.value, isComposing };
    this._triggerActions(eventName, change);
  }

  private _onFocus(): void {
    this.selectionTimeout = window.setTimeout(() => this.__input.select(), SELECTION_DELAY);
    this._triggerActions(EventType.FOCUS);
  }

  private _onBlur(): void {
    window.clearTimeout(this.selectionTimeout);
    this._triggerActions(EventType.BLUR);
  }
}
