import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { el, type Child } from '../../../ui/base/el.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { ItemAssetType } from '../../canvas/ItemAssetType.ts';
import { QVItemCanvasDTO } from '../../canvas/QVItemCanvasDTO.ts';
import { QVItemView } from '../../QVItemView.ts';
import { countLetters } from '../countLetters.ts';
import { showPicture } from './showPicture.ts';
import './ThingItemView.css';

/**
 * A card that shows a thing and not a person: a picture with a sign for its kind and, on the large card, its name and some
 * lines about it. It has one face and no canvas.
 */
export abstract class ThingItemView extends QVItemView {
  protected _mainImage!: KXImageView;
  protected __icon!: HTMLElement;
  private __name!: HTMLElement;
  private __lines!: HTMLElement;

  protected abstract get _size(): ItemViewSize;
  /** The style class of the kind. */
  protected abstract get _kind(): string;

  protected override _generate(): HTMLElement {
    const isLarge = this._size === ItemViewSize.LARGE;
    this._mainImage = this._own(new KXImageView());
    this._mainImage.addClass('photo');
    this.__icon = el('i.iconKind');
    this.__name = el('div.name');
    this.__lines = el('div.infoView');
    return el(
      'div',
      { className: `${isLarge ? 'large' : 'small'} ${this._kind} thing item` },
      this._mainImage,
      this.__name,
      ...(isLarge ? [this.__lines] : []),
      ...this._createParts(),
      this.__icon,
    );
  }

  /** What a kind shows beyond the rest. */
  protected _createParts(): Child[] {
    return [];
  }

  /** The name and the lines below it, for the large card. */
  protected abstract _getTexts(item: QVItemEntity): readonly string[];

  protected abstract _renderPicture(item: QVItemEntity): void;

  /** Whether it is printed on the card of its rarity. */
  protected _hasShell(_item: QVItemEntity): boolean {
    return true;
  }

  /** The folder of the card's own artwork, for kinds that have some. */
  protected _getShellGuid(_item: QVItemEntity, _rarity: QVItemRarityDTO): string {
    return '';
  }

  override resetRender(): void {
    this.clearRenderClasses();
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    const hasShell = this._hasShell(item);
    this.applyColors(hasShell ? rarity.getLargeColorMap(item.getTier()) : undefined);
    if (hasShell) this.setShell(item, this._size, this._getShellGuid(item, rarity));
    this._renderPicture(item);
    if (this._size === ItemViewSize.SMALL) return;
    const [name = '', ...lines] = this._getTexts(item);
    this.__name.textContent = name;
    this.__name.style.setProperty('--letters', String(countLetters(name)));
    this.__lines.replaceChildren(...lines.filter((line) => line !== '').map((line) => el('p.infoRow', line)));
  }

  /** There are no layers to place. */
  override getAssetDimensions(_type: ItemAssetType, dynamic = false): QVItemCanvasDTO {
    return new QVItemCanvasDTO({ dynamic, xPos: 0, yPos: 0, width: 0, height: 0 });
  }

  protected _showPicture(address: string, fallback?: string): void {
    showPicture(this._mainImage, address, fallback);
  }
}
