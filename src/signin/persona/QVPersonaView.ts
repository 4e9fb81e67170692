/*
 * Builds the persona card: a club badge, then name, platform and the date the club was
 * established, then an action button. The view keeps no data of its own; its setters write what
 * they are given straight into the elements that _generate made, so that has to run before them.
 * What the button does is left to whoever takes it from getActionButton.
 */
import { showClubBadge } from '../../cards/items/things/showPicture.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import './QVPersonaView.css';
import { showPlatform } from './showPlatform.ts';

/** Who plays, for which club and on which platform, with the way to another one. */
export class QVPersonaView extends KXView {
  private __clubBadge!: KXImageView;
  private __username!: HTMLElement;
  private __established!: HTMLElement;
  private __platform!: HTMLElement;
  private _btnAction!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this.__clubBadge = this._own(new KXImageView());
    this._btnAction = this._own(new QVStandardButtonControl());
    this._btnAction.addClass('mini');
    return el(
      'section.persona',
      this.__clubBadge,
      el(
        'div.user-data-container',
        (this.__username = el('h2.user-info.k-cut')),
        (this.__platform = el('p')),
        (this.__established = el('p.user-info--established')),
      ),
      this._btnAction,
    );
  }

  override init(): void {
    super.init();
    this._btnAction.init();
    this.setBtnText(services.Localization.localize('more.persona'));
    // Hidden until the owner has found out that there is something to lead to.
    this.setBtnVisibility(false);
  }

  setClubBadge(assetId: number): void {
    this.__clubBadge.addClass('iconActive');
    showClubBadge(this.__clubBadge, assetId);
  }

  setUsername(name: string): void {
    this.__username.textContent = name;
  }

  /** In seconds since the epoch. */
  setEstablishedDate(established: number): void {
    // Date counts in milliseconds: an `established` of 1 becomes 1000, one second after the epoch.
    const date = new Date(established * MS_PER_SECOND);
    this.__established.textContent = services.Localization.localizeEstablishedDate(date);
  }

  setPlatform(sku: string): void {
    // showPlatform replaces the element's whole class name, so a class given to it in _generate
    // would be lost here.
    showPlatform(this.__platform, sku);
  }

  getActionButton(): QVStandardButtonControl {
    return this._btnAction;
  }

  setBtnText(text: string): void {
    this._btnAction.setText(text);
  }

  setBtnVisibility(on: boolean): void {
    this._btnAction.setDisplay(on);
  }
}
