/*
 * Turns a dialog record into a view, and the user's answer into a result on `onExit`. A tap comes
 * back through `OPTION_SELECTED` and a key through `handleKeyUpEvent`; both end in the same
 * notification. The target for taps and the handling of links are added when the view has appeared
 * and taken off before it disappears.
 */
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { utils } from '../../registries.ts';
import { BasePopupViewController, isEscape } from './BasePopupViewController.ts';
import { KXDialogView, type DialogButton, type DialogTexts } from './KXDialogView.ts';
import { KeyboardKey } from './KXKeyboardEventController.ts';

type DialogOption = Pick<DialogButton, 'labelEnum' | 'mini'>;

export interface DialogRecord extends DialogTexts {
  readonly continueOption?: DialogOption;
  readonly cancelOption?: DialogOption;
}

/** The standard dialog. Its result is the chosen option's `labelEnum`. */
export class KXDialogViewController extends BasePopupViewController<KXDialogView> {
  constructor(private readonly dialog: DialogRecord) {
    super();
  }

  protected override _getViewInstanceFromData(): KXDialogView {
    const { continueOption, cancelOption, ...texts } = this.dialog;
    const toButton = (role: DialogButton['role'], option?: DialogOption): DialogButton[] =>
      option ? [{ ...option, role, label: utils.PopupManager.getLocalizedDialogOption(option.labelEnum) }] : [];
    // A missing option gives an empty array, so there are zero to two buttons, with the continue
    // button first.
    const buttons = [...toButton('continue', continueOption), ...toButton('cancel', cancelOption)];
    // The default type stands before the spread, so that a type in the record wins.
    return new KXDialogView({ type: KXDialogView.Type.STANDARD, ...texts, buttons });
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().addTarget(this, this.onOptionSelected, KXDialogView.Event.OPTION_SELECTED);
    this.decorateLinks(this.getView().getRootElement());
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.getView().removeTarget(this, this.onOptionSelected, KXDialogView.Event.OPTION_SELECTED);
    this.stripLinks(this.getView().getRootElement());
  }

  /** A dialog without options can't be answered by a key either. */
  override handleKeyUpEvent(event: KeyboardEvent): void {
    const { continueOption, cancelOption } = this.dialog;
    if (!continueOption && !cancelOption) return;
    // A dialog with only one option still answers both keys; the missing one is replaced by
    // `CANCEL` or `OK`.
    if (isEscape(event)) this.onExit.notify(cancelOption?.labelEnum ?? UIDialogOptions.CANCEL);
    if (event.key === KeyboardKey.ENTER) this.onExit.notify(continueOption?.labelEnum ?? UIDialogOptions.OK);
  }

  private onOptionSelected(_view: KXDialogView, _event: string, { labelEnum }: DialogOption): void {
    this.onExit.notify(labelEnum);
  }
}
