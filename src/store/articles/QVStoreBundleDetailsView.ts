/*
 * Builds the store row for a bundle, or for one item that is sold directly, on top of the shared
 * article row. The two render methods choose the case: each sets the row's style and hands the
 * picture over to the graphic view that the row owns. The style is kept in a field as well as in a
 * class, because the shine update reads it later.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVStoreArticleDetailsView } from './QVStoreArticleDetailsView.ts';
import { QVStoreArticlePackGraphicView } from './QVStoreArticlePackGraphicView.ts';

/**
 * The purchase events carry this view's own prefix and differ from those of the pack rows, so a
 * listener has to subscribe to both sets.
 */
const Event = textEnum({
  BUY_COINS: 'QVStoreBundleDetailsView.Event.BUY_COINS',
  BUY_POINTS: 'QVStoreBundleDetailsView.Event.BUY_POINTS',
  VIEW_REVEAL: 'QVStoreBundleDetailsView.Event.VIEW_REVEAL',
  VIEW_STORY: 'QVStoreBundleDetailsView.Event.VIEW_STORY',
});

const Styles = textEnum({
  UNSET: '',
  BUNDLE: 'qv-store-bundle-details-view--bundle',
  SINGLE: 'qv-store-bundle-details-view--single',
});

/** Things for club and stadium that are sold together, or one of them. */
export class QVStoreBundleDetailsView extends QVStoreArticleDetailsView {
  static readonly Event = Event;
  static readonly Styles = Styles;

  /**
   * Stays UNSET until a render method runs, and until then updateShineAnimationState does nothing.
   */
  style: EnumValue<typeof Styles> = Styles.UNSET;
  protected override readonly _purchaseEvents = Event;
  private __picture!: QVStoreArticlePackGraphicView;

  protected override _generate(): HTMLElement {
    return el(
      'li.qv-store-bundle-details-view.store-article',
      (this.__title = el('div.qv-store-bundle-details-view--title', (this.__name = el('h2')))),
      el(
        'div.qv-store-bundle-details-view--body',
        (this.__picture = this._own(new QVStoreArticlePackGraphicView())),
        el('div.qv-store-bundle-details-view--content', ...this._createFacts('qv-store-bundle-details-view')),
      ),
      (this.__footer = el('div.qv-store-bundle-details-view--footer')),
    );
  }

  override init(): void {
    super.init();
    this.__picture.init();
  }

  /** For what is in the bundle. */
  setupRevealButton(): void {
    const name = services.Localization.localize('store.vanity.bundle.content.modal.title');
    this._setIconButton(Event.VIEW_REVEAL, 'reveal-btn', name);
  }

  /**
   * Hands over the title element, as a pack row does for its odds button; the reveal button leaves
   * that argument out.
   */
  setupStoryButton(): void {
    const name = services.Localization.localize('store.bundle.story.title');
    this._setIconButton(Event.VIEW_STORY, 'story-btn', name, this.__title);
  }

  renderBundle(assetId: number | string): void {
    this.setStyle(Styles.BUNDLE);
    this.__picture.renderBundle(assetId);
  }

  renderDirectPurchase(item: QVItemEntity): void {
    this.setStyle(Styles.SINGLE);
    this.__picture.renderSingle(item);
  }

  /** A single item has no light on it. */
  override updateShineAnimationState(): void {
    if (this.style === Styles.BUNDLE) this.__picture.getPackGraphic().getPackShine().updateAnimationRunState();
  }

  /**
   * Keeps the class and the field in step. The old class comes off first, so a row rendered as a
   * bundle and then as a single item doesn't carry both.
   */
  private setStyle(style: EnumValue<typeof Styles>): void {
    this.removeClass(Object.values(Styles).join(' '));
    this.addClass(style);
    this.style = style;
  }
}
