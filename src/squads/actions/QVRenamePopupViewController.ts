/*
 * Runs the popup that asks for a name. Each change of the text is filtered and decides whether the
 * confirm button is on; a tap or Enter then leads to confirmName, which cleans the text and checks
 * its length once more. An accepted name goes out through onConfirm, followed by OK on onExit,
 * while cancelling sends only the exit. Listeners are added on appearing and removed on
 * disappearing, so the two lists must match.
 */
import { KXObservable } from '../../core/base/KXObservable.ts';
import { MAX_SQUAD_NAME_LENGTH, MIN_SQUAD_NAME_LENGTH } from '../../core/constants/appConstants.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { services } from '../../registries.ts';
import { isCorrectionUnseen, noteCorrection } from '../../ui/base/corrections.ts';
import { BasePopupViewController, isEscape } from '../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../ui/popups/KXKeyboardEventController.ts';
import { QVRenamePopupView, type NameEntry } from './QVRenamePopupView.ts';

export interface NamePopupOptions {
  readonly defaultName?: string;
  readonly title?: string;
  readonly buttonLabel?: string;
}

const { CANCEL, CHANGE, CONFIRM } = QVRenamePopupView.Event;

/** Asks the user for a name, of a squad or of one of its tactics. */
export class QVRenamePopupViewController extends BasePopupViewController<QVRenamePopupView> {
  readonly onConfirm = new KXObservable<[name: string]>();
  private readonly title: string;
  private readonly buttonLabel: string;
  protected readonly defaultName: string;

  constructor({ defaultName = '', title, buttonLabel }: NamePopupOptions = {}) {
    super();
    // Only a title that was left out is replaced; an empty one stays empty.
    this.title = title ?? services.Localization.localize('manage.squadlist.createsquad');
    this.buttonLabel = buttonLabel ?? services.Localization.localize('infopanel.button.create');
    this.defaultName = defaultName;
  }

  protected override _getViewInstanceFromData(): QVRenamePopupView {
    return new QVRenamePopupView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    const { Localization } = services;
    this.updateConfirmButtonState(this.defaultName);
    view.render(this.title, this.buttonLabel);
    // Comes after the check of the button, which may write a filtered text to the field. The
    // default name is thus shown as given, while the button is judged by its filtered form.
    view.setInputValue(this.defaultName);
    view.setHintText(Localization.localize('renamesquad.hint', [MIN_SQUAD_NAME_LENGTH, MAX_SQUAD_NAME_LENGTH]));
    view.setDisclaimerText(Localization.localize('renamesquad.disclaimer'));
    view.addTarget(this, this.handleCancel, CANCEL);
    view.addTarget(this, this.handleInput, CHANGE);
    view.addTarget(this, this.handleConfirm, CONFIRM);
    this.decorateLinks(view.getRootElement());
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    view.removeTarget(this, this.handleCancel, CANCEL);
    view.removeTarget(this, this.handleInput, CHANGE);
    view.removeTarget(this, this.handleConfirm, CONFIRM);
    this.stripLinks(view.getRootElement());
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.handleCancel();
    // Enter doesn't pass through the button, so confirmName can't rely on the button being
    // enabled.
    if (event.key === KeyboardKey.ENTER) this.confirmName(this.getView().getInputValue());
  }

  override dealloc(): void {
    this.onConfirm.dealloc();
    super.dealloc();
  }

  /** A name of blanks and the like is no name. */
  protected confirmName(text: string): void {
    // Filtering comes first, since a removed character can leave two blanks side by side: "ab '
    // cd" becomes "ab  cd" and then "ab cd".
    const name = TextUtils.cleanString(TextUtils.restrictSpecialCharacters(text));
    if (name.length < MIN_SQUAD_NAME_LENGTH) return;
    // Keeps further taps from confirming the accepted name again.
    this.getView().setInteractionState(false);
    this._finish(name);
  }

  protected _finish(name: string): void {
    // The name is told before the exit, so observers have it by the time the popup ends.
    this.onConfirm.notify(name);
    this.onExit.notify(UIDialogOptions.OK);
  }

  private updateConfirmButtonState(text: string, isComposing = false): void {
    const allowed = TextUtils.restrictSpecialCharacters(text);
    // While a word is being composed the field is left alone, as writing to it would disturb the
    // input method. "München" stays until composing ends and then becomes "Mnchen". The button
    // follows the filtered text in both cases.
    if (allowed !== text && !isComposing) {
      this.getView().setInputValue(allowed);
      noteCorrection(); // the tap on the button may be what has ended the word
    }
    this.getView().setConfirmButtonEnabled(TextUtils.isValidNameSquad(allowed));
  }

  private handleInput(_view: object, _event: string, { name, isComposing }: NameEntry): void {
    this.updateConfirmButtonState(name, isComposing);
  }

  private handleConfirm(_view: object, _event: string, { name }: NameEntry): void {
    // A tap right after a correction is ignored, so that the user sees the changed name before
    // confirming it.
    if (!isCorrectionUnseen()) this.confirmName(name);
  }

  private handleCancel(): void {
    this.onExit.notify(UIDialogOptions.CANCEL);
  }
}
