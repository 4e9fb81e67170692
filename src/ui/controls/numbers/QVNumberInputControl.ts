import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { services } from '../../../registries.ts';
import { el } from '../../base/el.ts';
import { noteCorrection } from '../../base/corrections.ts';
import { EventType } from '../../base/EventType.ts';
import { QVControl } from '../QVControl.ts';
import './QVNumberInputControl.css';

/** Gives the keyboard and the web view's own caret time to settle before the text is selected, in ms. */
const SELECTION_DELAY = 50;

/** Digits of any script: an Arabic keyboard types its own. */
const nonDigits = /\P{Nd}/gu;

const toExactInteger = (number: number) => Math.min(Math.max(number, Number.MIN_SAFE_INTEGER), Number.MAX_SAFE_INTEGER);

/** The field whose text is taken over right now. */
let taken: HTMLInputElement | undefined;

/** A field for whole numbers, written as in the user's locale. The text is the value: nothing else holds it. */
export class QVNumberInputControl extends QVControl {
  /** Lets nothing but digits in while the user types. */
  digitOnly = false;
  /** What an empty field stands for. One that stands for other than 0 stays empty. */
  emptyValue = 0;
  /** What stands out once the number was corrected. */
  frame!: HTMLElement;
  protected minValue: number = Number.MIN_SAFE_INTEGER;
  protected maxValue: number = Number.MAX_SAFE_INTEGER;
  protected __input!: HTMLInputElement;
  private selectionTimer = 0;

  protected override _generate(): HTMLElement {
    this.__input = el('input.qv-number-input-control', { type: 'text', inputMode: 'numeric', autocomplete: 'off' });
    return (this.frame = this.__input);
  }

  override init(): void {
    super.init();
    this.setPlaceholder(services.Localization.localize('field.any'));
    this.setInteractionState(true);
  }

  override dealloc(): void {
    window.clearTimeout(this.selectionTimer);
    super.dealloc();
  }

  get value(): number {
    return this.getInputValue();
  }

  set value(number: number) {
    this.setInputValue(number);
  }

  getValue(): number {
    return this.value;
  }

  setValue(number: number): void {
    this.value = number;
  }

  getInputValue(): number {
    return this.parseText() ?? 0;
  }

  setInputValue(number: number): void {
    this.showNumber(this.clamp(number));
  }

  set placeholder(text: string) {
    this.setInputPlaceholder(text);
  }

  setPlaceholder(text: string): void {
    this.placeholder = text;
  }

  setInputPlaceholder(text: string): void {
    this.__input.placeholder = text;
  }

  reset(): void {
    this.value = 0;
  }

  getMinValue(): number {
    return this.minValue;
  }

  getMaxValue(): number {
    return this.maxValue;
  }

  /** Raises the maximum and the value where they are lower. */
  setMinValue(number: number): void {
    this.minValue = toExactInteger(number);
    this.maxValue = Math.max(this.maxValue, this.minValue);
    if (this.value < this.minValue && !this._isBeingTyped()) this.value = this.minValue;
  }

  /** Lowers the minimum and the value where they are higher. */
  setMaxValue(number: number): void {
    this.maxValue = toExactInteger(number);
    this.minValue = Math.min(this.minValue, this.maxValue);
    if (this.value > this.maxValue && !this._isBeingTyped()) this.value = this.maxValue;
  }

  /** Turns what the user typed into a number within the limits; text that is no number into 0. */
  sanitizeValue(): number {
    if (this.emptyValue !== 0 && this.__input.value === '') return this.emptyValue;
    const typed = this.parseText();
    const number = typed === undefined ? 0 : this.clamp(typed);
    this.showNumber(number);
    return number;
  }

  override setInteractionState(on: boolean): void {
    if (on === this.isInteractionEnabled()) return;
    if (!on) this.blur(); // while the field still hears of it
    super.setInteractionState(on);
    this.__input.disabled = !on;
    this.toggleClass(UIState.DISABLED, !on);
    if (!on) return;
    this._addListener(EventType.CHANGE, this.__input, this._onChange);
    this._addListener(EventType.FOCUS, this.__input, this._onFocus);
    this._addListener(EventType.BLUR, this.__input, this._onBlur);
    this._addListener(EventType.INPUT, this.__input, this._onInput);
  }

  protected _onChange(): void {
    this.takeText(() => this._triggerActions(EventType.CHANGE, this.sanitizeValue()));
  }

  /** Separators would be in the way of editing. */
  protected _onFocus(): void {
    this.__input.value = this.__input.value.replace(nonDigits, '');
    this.selectionTimer = window.setTimeout(() => this.__input.select(), SELECTION_DELAY);
    this._triggerActions(EventType.FOCUS);
  }

  protected _onBlur(): void {
    window.clearTimeout(this.selectionTimer);
    this.takeText(() => this.sanitizeValue());
    this._triggerActions(EventType.BLUR);
  }

  protected _onInput(): void {
    window.clearTimeout(this.selectionTimer); // on a slow phone it would come in the middle of the typing
    this.dropOtherCharacters();
    this.fitLetters();
    this._triggerActions(EventType.INPUT);
  }

  private dropOtherCharacters(): void {
    if (!this.digitOnly) return;
    const { value: text, selectionStart } = this.__input;
    const digits = text.replace(nonDigits, '');
    if (digits === text) return;
    this.__input.value = digits;
    const caret = Math.max(0, (selectionStart ?? text.length) - (text.length - digits.length));
    this.__input.setSelectionRange(caret, caret);
  }

  /** Then new limits leave the text alone: they hold once the field is left. */
  protected _isBeingTyped(): boolean {
    return document.activeElement === this.__input;
  }

  /** What comes of the text may be another number than the one that stands there. */
  private takeText(take: () => void): void {
    const typed = this.__input.value === '' ? 0 : this.parseText();
    const former = taken;
    taken = this.__input;
    take();
    taken = former;
    if (this.value !== this._toStep(typed)) noteCorrection(this.frame);
  }

  /** To be called when the number has changed: what another field's text has brought about, the user hasn't seen either. */
  protected _noteSideEffect(): void {
    if (taken && taken !== this.__input) noteCorrection(this.frame);
  }

  /** What is merely rounded counts as what was typed. */
  protected _toStep(number: number | undefined): number | undefined {
    return number;
  }

  private parseText(): number | undefined {
    const number = ValueUtils.parseNumber(this.__input.value, services.Localization.locale.toBCPString());
    return Number.isFinite(number) ? number : undefined;
  }

  private showNumber(number: number): void {
    this._showText(services.Localization.localizeNumber(number));
  }

  protected _showText(text: string): void {
    this.__input.value = text;
    this.fitLetters();
  }

  /** A number that is cut looks like another: the longer it is, the smaller its letters. */
  private fitLetters(): void {
    this.__input.style.setProperty('--length', String(this.__input.value.length));
  }

  private clamp(number: number): number {
    return Math.min(Math.max(number, this.minValue), this.maxValue);
  }
}
