/*
 * Lays out a dialog with a heading, a close button, a picture, a name and a description. The
 * setters fill the elements that _generate makes, and none depends on another, so their order is
 * free. A tap on the close button does not close anything here: it goes out as the EXIT event, and
 * the owner decides what follows.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { TextUtils } from '../../../core/utils/TextUtils.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import './QVStoreBundleDetailsModalView.css';

/**
 * The value carries the name of the view, which keeps it apart from the EXIT of other views.
 */
const Event = textEnum({ EXIT: 'QVStoreBundleDetailsModalView.Event.EXIT' });

/** A bundle's picture with its story. */
export class QVStoreBundleDetailsModalView extends KXTargetActionView {
  static readonly Event = Event;

  private __title!: HTMLElement;
  private __image!: KXImageView;
  private __name!: HTMLElement;
  private __description!: HTMLElement;
  private exitButton!: QVImageButtonControl;

  /**
   * The assignments inside the calls of el keep each element while the tree is built, so the
   * setters need not search for it.
   */
  protected override _generate(): HTMLElement {
    this.exitButton = this._own(new QVImageButtonControl());
    this.exitButton.addClass('exit-btn');
    this.__image = this._own(new KXImageView());
    this.__image.addClass('qv-store-bundle-details-modal-view--asset');
    return el(
      'div.qv-store-bundle-details-modal-view.store-modal',
      el('header', (this.__title = el('h1')), this.exitButton),
      el(
        'div.qv-store-bundle-details-modal-view--body',
        el('div.qv-store-bundle-details-modal-view--image-container', this.__image),
        (this.__name = el('h2.qv-store-bundle-details-modal-view--name')),
        (this.__description = el('p.qv-store-bundle-details-modal-view--description')),
      ),
    );
  }

  override init(): void {
    super.init();
    this.exitButton.setAccessibleName(services.Localization.localize('common.dialog.close'));
    this.exitButton.init();
    // Turns the tap into an event of the view, since the button is private and owners can listen
    // only to the view itself.
    this.exitButton.addTarget(this, () => this._triggerActions(Event.EXIT), EventType.TAP);
  }

  setModalHeader(text: string): void {
    this.__title.textContent = text;
  }

  setName(text: string): void {
    this.__name.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.innerHTML = TextUtils.nltobr(text);
  }

  /**
   * Takes the id of the picture, from which the address is worked out here.
   */
  setArtAsset(id: number | string): void {
    this.__image.src = AssetLocationUtils.getBundleBackgroundImageUri(id);
  }
}
