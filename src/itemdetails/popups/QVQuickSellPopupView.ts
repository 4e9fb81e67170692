/*
 * Lays out the popup for selling part of a stack and gives its controller the means to fill and
 * read it. The view computes no prices and doesn't react to its own buttons: the controller gets
 * them through the getters and passes results back through the setters. The elements and controls
 * are created in _generate, so the other methods need that to have run. The chosen count lives
 * only in the number input.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVNumberInputControl } from '../../ui/controls/numbers/QVNumberInputControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { icon } from '../../ui/style/icon.ts';
import '../../ui/popups/answers.css';
import './QVQuickSellPopupView.css';

/** Asks how many copies of a stack to sell, and shows what they bring. */
export class QVQuickSellPopupView extends KXTargetActionView {
  private __picture!: HTMLElement;
  private __title!: HTMLElement;
  private __message!: HTMLElement;
  private __label!: HTMLElement;
  private __coins!: HTMLElement;
  private __total!: HTMLElement;
  private __hint!: HTMLElement;
  private _decrementBtn!: QVStandardButtonControl;
  /**
   * The only place where the chosen count is kept; getSellCount reads it from here.
   */
  private _countInput!: QVNumberInputControl;
  private _incrementBtn!: QVStandardButtonControl;
  private _confirmBtn!: QVStandardButtonControl;
  private _cancelBtn!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    const createButton = (styleClass: string) => {
      // Hands the button to this view as its own; init() still has to be called on it separately.
      const button = this._own(new QVStandardButtonControl());
      button.addClass(styleClass);
      return button;
    };
    this._decrementBtn = createButton('text');
    this._decrementBtn.getRootElement().append(icon('minus-bold'));
    this._incrementBtn = createButton('text');
    this._incrementBtn.getRootElement().append(icon('plus-bold'));
    // The fields are assigned while the tree is built, so that each element is created in its
    // place and can be reached later.
    return el(
      'section.qv-quick-sell',
      (this.__picture = el('div.k-subject', { ariaHidden: 'true' })),
      el('header', (this.__title = el('h1'))),
      (this.__message = el('p.qv-quick-sell--msg')),
      el(
        'div.bodySection',
        el(
          'div.qv-quick-sell--input-container',
          (this.__label = el('div.qv-sell-quick--label')),
          el(
            'div.qv-quick-sell--input',
            this._decrementBtn,
            (this._countInput = this._own(new QVNumberInputControl())),
            this._incrementBtn,
            (this.__coins = el('output.qv-quick-sell--total-coins.currency-coins')),
          ),
          el(
            'div.qv-quick-sell--stack',
            (this.__total = el('span.qv-quick-sell--total')),
            (this.__hint = el('span.qv-quick-sell--hint')),
          ),
        ),
      ),
      el(
        'div.qv-st-button-group',
        (this._cancelBtn = createButton('text')),
        (this._confirmBtn = createButton('negative k-line')),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    // Creating the controls doesn't initialize them, so it is done here, before they get names and
    // texts.
    for (const button of [this._decrementBtn, this._incrementBtn, this._confirmBtn, this._cancelBtn]) button.init();
    this._countInput.init();
    this._countInput.digitOnly = true;
    this._decrementBtn.setAccessibleName(Localization.localize('spinner.decrease'));
    this._incrementBtn.setAccessibleName(Localization.localize('spinner.increase'));
    this._cancelBtn.setText(Localization.localize('common.dialog.cancel'));
    // Confirming is blocked until the controller allows it with setConfirmButtonEnabled.
    this.setConfirmButtonEnabled(false);
  }

  /**
   * Sets the texts and limits that stay the same while the popup is open. The count, the coins and
   * the state of the buttons are set by other methods.
   */
  render(title: string, confirmText: string, totalCount: number, untradeableCount: number): void {
    const { Localization } = services;
    this.__title.textContent = title;
    this._confirmBtn.setText(confirmText);
    this.__message.textContent = Localization.localize('club.quicksell.intro');
    this.__label.textContent = Localization.localize('club.quicksell.label');
    // The visible label is a plain div without a link to the input, so the input gets the same
    // text as its accessible name.
    this._countInput.getRootElement().ariaLabel = this.__label.textContent;
    this.__total.textContent = Localization.localize('club.quicksell.total', [totalCount]);
    this.__hint.textContent = Localization.localize('club.quicksell.hint', [untradeableCount]);
    // At least one copy and at most the whole stack: in a stack of five, a typed 0 becomes 1 and a
    // typed 9 becomes 5.
    this._countInput.setMinValue(1);
    this._countInput.setMaxValue(totalCount);
  }

  /** It takes the picture of what is sold over. */
  setPicture(picture: KXView): void {
    // Appends without removing an earlier picture, so it is meant to be called once.
    this.__picture.append(this._own(picture).getRootElement());
  }

  getSellCount(): number {
    return this._countInput.getValue();
  }

  setSellCount(count: number): void {
    this._countInput.setValue(count);
  }

  setDiscardValue(coins: number): void {
    this.__coins.textContent = services.Localization.localizeNumber(coins);
  }

  /** A button works while there is a count in its direction. */
  enableDisableIncrements(highestCount: number): void {
    // In a stack of five, a count of 1 blocks the minus button and a count of 5 the plus button.
    // It reads the current count, so it has to be called again after each change.
    this._decrementBtn.setInteractionState(this.getSellCount() > 1);
    this._incrementBtn.setInteractionState(this.getSellCount() < highestCount);
  }

  setConfirmButtonEnabled(on: boolean): void {
    this._confirmBtn.setInteractionState(on);
  }

  getConfirmBtn(): QVStandardButtonControl {
    return this._confirmBtn;
  }

  getCancelBtn(): QVStandardButtonControl {
    return this._cancelBtn;
  }

  getIncrementBtn(): QVStandardButtonControl {
    return this._incrementBtn;
  }

  getDecrementBtn(): QVStandardButtonControl {
    return this._decrementBtn;
  }

  getSellCountInput(): QVNumberInputControl {
    return this._countInput;
  }
}
