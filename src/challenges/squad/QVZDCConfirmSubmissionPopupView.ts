/*
 * Shows a title, a warning, one line for each player concerned, and three buttons: submit, submit
 * and ignore from now on, and cancel. `init` sets up the buttons and calls `render`, which writes
 * the texts and the list from `_players`. The view doesn't act on the buttons itself but gives
 * them out through getters.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import './QVZDCConfirmSubmissionPopupView.css';

/** Warns that players would leave other squads, names them, and offers three answers. */
export class QVZDCConfirmSubmissionPopupView extends KXView {
  private __title!: HTMLElement;
  private __message!: HTMLElement;
  private __players!: HTMLElement;
  private _submitBtn!: QVGroupButtonControl;
  private _submitIgnoreBtn!: QVGroupButtonControl;
  private _cancelBtn!: QVGroupButtonControl;

  constructor(private _players: readonly string[]) {
    super();
  }

  protected override _generate(): HTMLElement {
    this._submitBtn = this._own(new QVGroupButtonControl());
    this._submitIgnoreBtn = this._own(new QVGroupButtonControl());
    this._cancelBtn = this._own(new QVGroupButtonControl());
    // Marks the two answers that hand the squad in; cancel keeps the plain look.
    for (const button of [this._submitBtn, this._submitIgnoreBtn]) button.addClass('negative');
    return el(
      'div.qv-zdc-submit',
      el('header', (this.__title = el('h1'))),
      el('div.bodySection', (this.__message = el('p')), (this.__players = el('ul'))),
      el('div.qv-button-group', this._submitBtn, this._submitIgnoreBtn, this._cancelBtn),
    );
  }

  override init(): void {
    super.init();
    for (const button of [this._submitBtn, this._submitIgnoreBtn, this._cancelBtn]) button.init();
    // Shows the lines given to the constructor, so a caller needs `render` again only after
    // `setPlayers`.
    this.render();
  }

  render(): void {
    const { Localization } = services;
    this.__title.textContent = Localization.localize('zdc.popup.submitchallenge.title');
    this.__message.textContent = Localization.localize('zdc.popup.submitChallenge.message');
    this._submitBtn.setText(Localization.localize('zdc.popup.submitchallenge.submit'));
    this._submitIgnoreBtn.setText(Localization.localize('zdc.popup.submitchallenge.submitignore'));
    this._cancelBtn.setText(Localization.localize('common.dialog.cancel'));
    // Empties the list first, so that rendering again replaces the lines: 2 old and 3 new ones
    // leave 3, not 5.
    this.__players.replaceChildren();
    for (const line of this._players) this.addPlayer(line);
  }

  addPlayer(line: string): void {
    // Adds to the shown list but not to `_players`, so a line added from outside is gone after the
    // next `render`.
    this.__players.append(el('li', line));
  }

  /** They show with the next `render`. */
  setPlayers(lines: readonly string[]): void {
    this._players = lines;
  }

  getSubmitBtn(): QVGroupButtonControl {
    // The buttons are created in `_generate`, so this getter and the two below have nothing to
    // give before the view has been built.
    return this._submitBtn;
  }

  getSubmitIgnoreBtn(): QVGroupButtonControl {
    return this._submitIgnoreBtn;
  }

  getCancelBtn(): QVGroupButtonControl {
    return this._cancelBtn;
  }
}
