/*
 * Builds the DOM of a dialog and turns taps on its buttons into one event. The constructor creates
 * the buttons first and then fills in only the texts that it was given. Each button is kept in a
 * map with its option; a tap looks the option up there and triggers `OPTION_SELECTED` with it. The
 * title goes in as plain text, while both messages have their markup reduced before they reach
 * `innerHTML`.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import type { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { keepLinksOnly } from '../../core/utils/markup.ts';
import { el } from '../base/el.ts';
import { EventType } from '../base/EventType.ts';
import { KXTargetActionView } from '../base/KXTargetActionView.ts';
import { QVGroupButtonControl } from '../controls/QVGroupButtonControl.ts';
import './KXDialogView.css';

const Type = textEnum({
  ALERT: 'kx-dialog-view-type--alert',
  MESSAGE: 'kx-dialog-view-type--message',
  ROTATE: 'kx-dialog-view-type--rotate',
  SAVE_FAILED: 'kx-dialog-view-type--save-failed',
  STANDARD: 'kx-dialog-view-type--standard',
});
type DialogType = EnumValue<typeof Type>;

export interface DialogTexts {
  readonly title?: string;
  /** Markup, of which links and line breaks take effect. */
  readonly message?: string;
  readonly secondaryMessage?: string;
  readonly type?: DialogType;
}

export interface DialogButton {
  readonly label: string;
  readonly role: 'continue' | 'cancel';
  readonly labelEnum: UIDialogOptions;
  readonly mini?: boolean;
}

/**
 * The line breaks have to become newlines before `keepLinksOnly` runs, as it leaves no other tags
 * than links: `One<br/>two` would otherwise lose its break.
 */
function toContent(markup: string): string {
  return keepLinksOnly(markup.replace(/<br\s*\/?>/gi, '\n'));
}

/** A title, a message, a marked second message and the buttons that answer them. */
export class KXDialogView extends KXTargetActionView {
  static readonly Type = Type;
  static readonly Event = textEnum({
    /** Comes with the button's `labelEnum`. */
    OPTION_SELECTED: 'KXDialogView.OPTION_SELECTED',
  });

  private __title!: HTMLElement;
  private __message!: HTMLElement;
  private __secondaryMessage!: HTMLElement;
  private __options!: HTMLElement;
  /**
   * Keyed by the button itself, because a tap hands back the button and not its option.
   */
  private readonly dialogOptionEnums = new Map<object, UIDialogOptions>();

  constructor({ title, message, secondaryMessage, type, buttons }: DialogTexts & { buttons: readonly DialogButton[] }) {
    super();
    // Appends to `__options` at once, so the elements that `_generate` assigns must exist when
    // `super()` returns.
    for (const button of buttons) this.createOption(button);
    if (type) this.setType(type);
    // An empty text counts as none: its element stays empty, and the second message stays hidden.
    if (title) this.setTitle(title);
    if (message) this.setMessage(message);
    if (secondaryMessage) this.setSecondaryMessage(secondaryMessage);
  }

  protected override _generate(): HTMLElement {
    return el(
      'section.kx-dialog-view',
      el('header', (this.__title = el('h1.kx-dialog-view--title'))),
      el(
        'div.kx-dialog-view--body',
        (this.__message = el('p.kx-dialog-view--msg')),
        (this.__secondaryMessage = el('p.kx-dialog-view--sec-msg--hide')),
        (this.__options = el('div.qv-st-button-group')),
      ),
    );
  }

  setType(type: DialogType): void {
    this.addClass(type);
  }

  setTitle(title: string): void {
    this.__title.textContent = title;
  }

  setMessage(markup: string): void {
    this.__message.innerHTML = toContent(markup);
  }

  /** Once shown it stays: an empty text changes nothing. */
  setSecondaryMessage(markup: string): void {
    if (!markup) return;
    this.__secondaryMessage.innerHTML = toContent(markup);
    // Replaces the whole class instead of adding one, so that the hiding class goes away.
    this.__secondaryMessage.className = 'kx-dialog-view--sec-msg';
  }

  private createOption({ label, role, labelEnum, mini = false }: DialogButton): void {
    const button = this._own(new QVGroupButtonControl());
    button.init();
    button.setText(label);
    button.addClass(role === 'continue' ? 'btn-standard primary' : 'btn-standard text');
    button.toggleClass('mini', mini);
    button.addTarget(this, this.handleButtonEvent, EventType.TAP);
    this.dialogOptionEnums.set(button, labelEnum);
    this.__options.append(button.getRootElement());
  }

  private handleButtonEvent(button: object): void {
    this._triggerActions(KXDialogView.Event.OPTION_SELECTED, { labelEnum: this.dialogOptionEnums.get(button) });
  }
}
