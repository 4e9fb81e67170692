/*
 * Draws one row of the store with picture, title, description, tag and purchase button. The owner
 * fills it through the setters and listens for `START_TRANSACTION`. A tap sends that event with
 * the product's sku, and the purchase itself is left to the listener.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import './QVQuarnMTXDetailsView.css';

/** What a tap on a row's button says. */
export interface ProductSelection {
  /**
   * Exactly what `setMTXsku` was given, so the listener can tell which row was tapped.
   */
  readonly quarnMTXsku: string;
}

/** Points for money, as the mobile store sells them. */
export class QVQuarnMTXDetailsView extends KXTargetActionView {
  static readonly START_TRANSACTION = 'startTransaction';

  private quarnMTXsku = '';
  /**
   * The elements below are assigned in `_generate`; the setters rely on that and do not check.
   */
  private __image!: KXImageView;
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private __tag!: QVLabelView;
  private __button!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this.__button = this._own(new QVStandardButtonControl());
    this.__button.addClass('primary');
    return el(
      'li.col-1-1.qv-quarn-mtx-details',
      el('div.image', (this.__image = this._own(new KXImageView()))),
      el(
        'div.content',
        (this.__title = el('h2.title')),
        (this.__description = el('p.description')),
        (this.__tag = this._own(new QVLabelView())),
        el('div.purchasing', this.__button),
      ),
    );
  }

  override init(): void {
    super.init();
    this.__button.addTarget(this, this.onStartQuarnTransaction, EventType.TAP);
    this.__button.init();
    // Rows start without a tag; `addTag` makes it visible.
    this.toggleTag(false);
  }

  setHeader(text: string): void {
    // Set as plain text, here and in the description, so any markup in it is shown literally.
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setButtonText(text: string): void {
    this.__button.setText(text);
  }

  /** Takes one of the app's pictures, from 0 to 8. */
  setLocalImageTQUrl(image: number): void {
    // The number goes into the file name as it is: 3 gives `images/store/IconJWPoint_pack3.png`.
    this.__image.src = `images/store/IconJWPoint_pack${image}.png`;
  }

  setMTXsku(sku: string): void {
    // Read at the moment of the tap, so the last value set is the one that is sent.
    this.quarnMTXsku = sku;
  }

  /**
   * There is one label for both kinds, so a second call replaces the first tag. `popular` takes
   * the ACTIVE style and `value` the HIGHLIGHT one, each with its own text.
   */
  addTag(kind: 'popular' | 'value'): void {
    const { ACTIVE, HIGHLIGHT } = QVLabelView.Style;
    const isPopular = kind === 'popular';
    this.__tag.setLabel(services.Localization.localize(isPopular ? 'store.mtx.most-popular' : 'store.mtx.best-value'));
    this.__tag.setRoundedCorner(QVLabelView.Rounded.ROUND);
    this.__tag.setStyle(isPopular ? ACTIVE : HIGHLIGHT);
    this.toggleTag(true);
  }

  toggleTag(on: boolean): void {
    // Only the display changes: text and style stay, and the tag can be shown again as it was.
    this.__tag.setDisplay(on);
  }

  private onStartQuarnTransaction(): void {
    const selection: ProductSelection = { quarnMTXsku: this.quarnMTXsku };
    this._triggerActions(QVQuarnMTXDetailsView.START_TRANSACTION, selection);
  }
}
