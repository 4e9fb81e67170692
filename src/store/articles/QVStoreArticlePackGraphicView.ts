/*
 * Draws the picture of one store article from a pack graphic and a slot in which an item card can
 * stand. Style classes on the root tell the states apart, and the render methods set them while
 * they fill the slot or change the pack's background. At most one card is held at a time:
 * renderItem drops the old one before it makes the next, and dealloc drops the last.
 */
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import type { QVItemView } from '../../cards/QVItemView.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVPackGraphicView } from '../effects/QVPackGraphicView.ts';
import './QVStoreArticlePackGraphicView.css';

const Styles = textEnum({
  DEFAULT: 'qv-store-article-pack-graphic-view--default',
  BUNDLE: 'qv-store-article-pack-graphic-view--bundle',
  /** The pack steps back behind an item that it holds. */
  REVEALED: 'qv-store-article-pack-graphic-view--revealed',
  /** The item alone. */
  SINGLE: 'qv-store-article-pack-graphic-view--single',
});

/** The picture of an article: a pack or a bundle, or an item out of it. */
export class QVStoreArticlePackGraphicView extends KXView {
  static readonly Styles = Styles;

  private __pack!: QVPackGraphicView;
  private __option!: HTMLElement;
  private card: QVItemView | undefined;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-store-article-pack-graphic-view',
      (this.__pack = this._own(new QVPackGraphicView())),
      (this.__option = el('div.qv-store-article-pack-graphic-view--option')),
    );
  }

  override init(): void {
    this.setStyle(Styles.DEFAULT);
    super.init();
    this.__pack.init();
  }

  /**
   * Takes all four classes off before it adds one, so it also undoes a REVEALED or SINGLE that was
   * put on top of another style.
   */
  setStyle(style: EnumValue<typeof Styles>): void {
    this.removeClass(Object.values(Styles).join(' '));
    this.addClass(style);
  }

  getPackGraphic(): QVPackGraphicView {
    return this.__pack;
  }

  renderBundle(assetId: number | string): void {
    this.setStyle(Styles.BUNDLE);
    this.__pack.getBackgroundImageView().src = AssetLocationUtils.getBundleBackgroundImageUri(assetId);
  }

  /**
   * SINGLE is added beside the current style, not in its place: after init the root carries both
   * DEFAULT and SINGLE.
   */
  renderSingle(item: QVItemEntity): void {
    this.renderItem(item);
    this.addClass(Styles.SINGLE);
  }

  renderRevealed(item: QVItemEntity): void {
    this.renderItem(item);
    this.addClass(Styles.REVEALED);
  }

  /**
   * Leaves the style underneath alone, so a pack that was DEFAULT before the reveal is DEFAULT
   * again.
   */
  clearRevealed(): void {
    this.clearItem();
    this.removeClass(Styles.REVEALED);
  }

  renderItem(item: QVItemEntity): void {
    this.clearItem();
    this.card = QVItemViewFactory.createLargeItem(item);
    this.card.init();
    this.card.supportSecondaryViews = false;
    this.addSubview(this.card, this.__option);
    this.layoutSubviews();
    this.card.render(item);
  }

  clearItem(): void {
    this.card?.dealloc();
    this.card = undefined;
  }

  /**
   * The card was made outside _own, unlike the pack graphic, so it is released here by hand.
   */
  override dealloc(): void {
    this.clearItem();
    super.dealloc();
  }
}
