/*
 * Shows a picture under a title, with a close button and a message that takes the picture's place
 * if it can't be loaded. `setImage` starts the load, and its outcome decides through `showImage`
 * which of the two is seen. Texts and image id are handed in from outside, and a tap on the close
 * button is left to whoever gets it from `getExitBtn`.
 */
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import './QVZDCRewardPreviewView.css';

/** A picture of what a set pays, or a word that there is none. */
export class QVZDCRewardPreviewView extends KXView {
  private __title!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;
  private _image!: KXImageView;
  private __errorMessage!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._image = this._own(new KXImageView());
    this._image.addClass('preview-image');
    return el(
      'div.qv-zdc-reward-preview-modal',
      el('header', (this.__title = el('h1')), this._exitBtn),
      el('div.content-container', this._image, (this.__errorMessage = el('p.error-message', { hidden: true }))),
    );
  }

  override init(): void {
    super.init();
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(services.Localization.localize('button.close'));
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setErrorMessage(text: string): void {
    this.__errorMessage.textContent = text;
  }

  getExitBtn(): QVImageButtonControl {
    return this._exitBtn;
  }

  setImage(id: string): void {
    // Both handlers are in place before `src` is set, so that no outcome is missed, however soon
    // it comes.
    this._image.onload = () => this.showImage(true);
    this._image.onerror = () => this.showImage(false);
    this._image.src = AssetLocationUtils.getSquadBuildingRewardImageUri(id);
  }

  private showImage(on: boolean): void {
    // Picture and message swap places, so a later image that loads also removes the message of one
    // that failed.
    this._image.setDisplay(on);
    this.__errorMessage.hidden = on;
  }
}
