/*
 * Builds the row of a pack that changes between a plain and a previewed look, with isPreviewed as
 * the switch. renderPreviewed puts the item before the pack, and each timed update then either
 * renews the countdown or, at its end, resets the row and tells REVEAL_EXPIRED. resetPack is the
 * way back to the plain look for the end of the preview, the end of the sale and renderDefault
 * alike.
 */
import { textEnum } from '../../core/base/enums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import { getSecondsUntil } from './QVStoreArticleDetailsView.ts';
import { QVStoreArticlePackGraphicView } from './QVStoreArticlePackGraphicView.ts';
import { QVStorePackDetailsView } from './QVStorePackDetailsView.ts';

const Event = textEnum({
  ...QVStorePackDetailsView.Event,
  /** The user wants to see what is in the pack. */
  REVEAL: 'QVStoreXrayPackDetailsView.Event.REVEAL',
  /** What the pack has shown holds no longer. */
  REVEAL_EXPIRED: 'QVStoreXrayPackDetailsView.Event.REVEAL_EXPIRED',
});

/** A pack whose items can be seen before it is bought. Once they have been, the best of them stands before the pack. */
export class QVStoreXrayPackDetailsView extends QVStorePackDetailsView {
  static override readonly Event = Event;

  /**
   * Within this class, set by renderPreviewed and cleared by resetPack.
   */
  isPreviewed = false;
  private __picture!: QVStoreArticlePackGraphicView;
  private __warning!: HTMLElement;
  private __coins!: HTMLElement;
  private __points!: HTMLElement;
  private previewLabel!: QVLabelView;
  private previewButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this.__picture = this._own(new QVStoreArticlePackGraphicView());
    // Points at the graphic inside the picture, so the parent's methods for background, label and
    // shine act on what is shown. It relies on the picture having built its elements by now.
    this._packGraphic = this.__picture.getPackGraphic();
    return el(
      'li.qv-store-xray-pack-details-view.store-article',
      (this.__title = el(
        'div.qv-store-xray-pack-details-view--heading',
        (this.__name = el('h2.qv-store-xray-pack-details-view--title')),
        (this.__warning = el('p.qv-store-xray-pack-details-view--warning')),
      )),
      el(
        'div.qv-store-xray-pack-details-view--prices',
        (this.__coins = el('span.qv-store-xray-pack-details-view--prices-coins.currency-coins')),
        (this.__points = el('span.qv-store-xray-pack-details-view--prices-points.currency-points')),
      ),
      el(
        'div.qv-store-xray-pack-details-view--body',
        this.__picture,
        el(
          'div.qv-store-xray-pack-details-view--content',
          this._createCounts(),
          ...this._createFacts('qv-store-xray-pack-details-view'),
        ),
      ),
      (this.__footer = el('div.qv-store-xray-pack-details-view--footer', this.createPreviewContainer())),
    );
  }

  override init(): void {
    super.init();
    this.previewLabel.addClass(QVLabelView.Style.TRANSPARENT);
    this.togglePreviewLabel(false);
    this.previewButton.init();
    this.previewButton.addTarget(this, () => this._tell(Event.REVEAL), EventType.TAP);
    // The same state as after resetPack, set by hand because resetPack returns at once for a row
    // that isn't previewed.
    this.setPreviewButtonText('store.x.p');
  }

  /** Whether the back end has put other items in the place of those that the user has seen. */
  toggleReplacementWarning(on: boolean): void {
    this.__warning.textContent = on ? services.Localization.localize('store.x.p.m') : '';
  }

  setCoinsAmount(price: number): void {
    // A price of 0 writes nothing, so a pack without a price in coins shows no 0.
    if (price > 0) this.__coins.textContent = services.Localization.localizeNumber(price);
  }

  setPointsAmount(price: number): void {
    if (price > 0) this.__points.textContent = services.Localization.localizeNumber(price);
  }

  override renderDefault(assetId: number): void {
    this.resetPack();
    super.renderDefault(assetId);
  }

  /** Shows the item that stands for the others. Times are in seconds since the epoch. */
  renderPreviewed(item: QVItemEntity, previewEnd: number, saleEnd = 0): void {
    // Has to come before the label is set: if the preview is already over, that call resets the
    // row, and resetPack would leave the card standing if the flag were still false.
    this.isPreviewed = true;
    this.__picture.renderRevealed(item);
    this.setPreviewButtonText('store.x.v');
    this.setPreviewTimeRemainingLabel(previewEnd, saleEnd);
  }

  /** Counts down to the end of the preview, unless the pack is gone before. */
  setPreviewTimeRemainingLabel(previewEnd: number, saleEnd = 0): void {
    // Without an end there is nothing to count, and the label stays as it was.
    if (previewEnd <= 0) return;
    const { Localization } = services;
    // With a sale that ends at 1000 and a preview that ends at 1500, the pack is gone first, so a
    // fixed text takes the place of the countdown. With the sale at 2000 the countdown runs. A
    // sale end of 0 stands for none and never gets here. This branch tells no expiry;
    // setTimeRemaining resets the row when the sale ends.
    if (saleEnd > 0 && saleEnd <= previewEnd) {
      this.previewLabel.setLabel(Localization.localize('store.expiry.na'));
      this.togglePreviewLabel(true);
      return;
    }
    const seconds = getSecondsUntil(previewEnd);
    if (seconds > 0) {
      const time = Localization.localizePromoTimeRemaining(seconds);
      this.previewLabel.setLabel(Localization.localize('store.x.ref.in', [time]));
      this.togglePreviewLabel(true);
      this.setPreviewButtonText('store.x.v');
    } else {
      // The row is reset before the event goes out, because a listener may remove it. The event is
      // told at each update that gets here, whether or not the row was previewed, so listeners
      // have to bear repeats.
      this.resetPack();
      this._tell(Event.REVEAL_EXPIRED);
    }
  }

  override setTimeRemaining(end: number): void {
    // The end of the sale ends the preview too. An end of 0 is left out, since it would otherwise
    // count as long past and reset the row at every update.
    if (end !== 0 && getSecondsUntil(end) <= 0) this.resetPack();
    super.setTimeRemaining(end);
  }

  /** Shows the pack as one that nobody has looked into. */
  resetPack(): void {
    // Lets renderDefault and repeated updates after the end call this without touching a plain
    // row.
    if (!this.isPreviewed) return;
    this.isPreviewed = false;
    this.__picture.clearRevealed();
    this.toggleReplacementWarning(false);
    this.togglePreviewLabel(false);
    this.setPreviewButtonText('store.x.p');
  }

  /**
   * The parent initialises what this returns, and the picture in turn initialises the pack
   * graphic.
   */
  protected override _getPicture(): KXView {
    return this.__picture;
  }

  /**
   * Called while _generate builds the footer, so that the label and the button exist when init
   * sets them up.
   */
  private createPreviewContainer(): HTMLElement {
    this.previewLabel = this._own(new QVLabelView());
    this.previewButton = this._own(new QVStandardButtonControl());
    this.previewButton.addClass('primary');
    return el('div.qv-store-xray-pack-details-view--preview-container', this.previewLabel, this.previewButton);
  }

  private togglePreviewLabel(on: boolean): void {
    this.previewLabel.setDisplay(on);
  }

  private setPreviewButtonText(key: string): void {
    this.previewButton.setText(services.Localization.localize(key));
  }
}
