/*
 * Draws a slot as a button with a picture and two lines of text. Its owner sets the fields and
 * then calls `render`; until then a changed text or picture isn't seen, whereas
 * `setInteractionState` works at once. A picture that fails gives way to a placeholder, either the
 * owner's or one built from the item type. Detected taps are passed on as TAP to whoever has
 * registered for it.
 */
import { KitType } from '../../../backend/wire/items.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemType, UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import './QVImageListView.css';

const { DEFAULT_ASSET_ID, DEFAULT_BALL_ASSET_ID } = QVItemEntity;

/** A slot as a row: what it is for, what is in it, and a picture of that. */
export class QVImageListView extends KXTargetActionView {
  imageUri = '';
  itemType: ItemType = ItemType.NONE;
  primaryText = '';
  secondaryText = '';
  /**
   * Empty until an address is set; `setImage` then builds one when the picture fails.
   */
  private placeholder = '';
  private _image!: KXImageView;
  private __content!: HTMLElement;
  private __primaryText!: HTMLElement;
  private __secondaryText!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'button.qv-image-list-view.k-row',
      {
        type: 'button',
        onmouseenter: (event) => this._handleMouseEnterEvent(event),
        onmouseleave: (event) => this._handleMouseLeaveEvent(event),
      },
      el('div.image-container', (this._image = this._own(new KXImageView()))),
      (this.__content = el(
        'div.rowContent',
        (this.__primaryText = el('span.primary-text.k-cut')),
        (this.__secondaryText = el('span.secondary-text.k-cut')),
      )),
    );
  }

  /** What is shown when the picture doesn't load. */
  get placeholderUrl(): string {
    return this.placeholder;
  }

  /**
   * An empty address is resolved right here, from the item type of this moment. Setting the type
   * later doesn't change it.
   */
  set placeholderUrl(address: string) {
    this.placeholder = address || this.buildPlaceholderUrl();
  }

  render(): void {
    this.updateText();
    this.setImage(this.imageUri);
  }

  updateText(): void {
    this.__primaryText.textContent = this.primaryText;
    this.__secondaryText.textContent = this.secondaryText;
  }

  setImage(address: string): void {
    // Set before the address, so that no failure is missed. The placeholder is looked up only when
    // the picture fails, so one that is set after `render` still counts.
    this._image.onerror = () => {
      this._image.onerror = null; // the placeholder may be missing too
      this._image.src = this.placeholderUrl || this.buildPlaceholderUrl();
    };
    this._image.src = address;
  }

  /**
   * Balls have a default id of their own; the other kinds share one. Anything without a case, an
   * empty slot's type included, gets the general cosmetic picture.
   */
  buildPlaceholderUrl(): string {
    switch (this.itemType) {
      case ItemType.BADGE:
        return AssetLocationUtils.getBadgeImageUri(DEFAULT_ASSET_ID, UIThemeVariation.DARK);
      case ItemType.BALL:
        return AssetLocationUtils.getBallImageUri(DEFAULT_BALL_ASSET_ID);
      case ItemType.KIT:
        return AssetLocationUtils.getKitImageUri(KitType.HOME, DEFAULT_ASSET_ID);
      case ItemType.STADIUM:
        return AssetLocationUtils.getStadiumImageUri(DEFAULT_ASSET_ID);
      default:
        return AssetLocationUtils.getVanityImageUri(ItemSubType.NONE, DEFAULT_ASSET_ID);
    }
  }

  override setInteractionState(enabled: boolean): void {
    super.setInteractionState(enabled);
    // The attribute keeps the browser from focusing or clicking the button, while the classes
    // below change just its look.
    this.getRootElement().toggleAttribute('disabled', !enabled);
    this.toggleClass(UIState.DISABLED, !enabled);
    this.toggleClass('more', enabled);
    this.__content.classList.toggle('has-tap-callback', enabled);
    // A disabled button may not hear that the pointer has left or been released, so the marks
    // would otherwise stick.
    if (!enabled) this.removeClass(`${UIState.ACTIVE} ${UIState.HOVER}`);
  }

  /**
   * Without an element there is nothing to mark as pressed, so a locked row doesn't react to a
   * finger.
   */
  protected override _getPressElement(): HTMLElement | undefined {
    return this.isInteractionEnabled() ? this.getRootElement() : undefined;
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
