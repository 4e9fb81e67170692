/*
 * Wraps one large item card for a carousel, with a button that withdraws the choice. `createItem`
 * fills it after `init`, and `setSelected` and `setActive` then follow the selection and the
 * scroll position. A tap on the button goes out as `CANCEL_SELECTION` with the item, so that the
 * listener can update its own selection.
 */
import { describeItem } from '../../cards/describeItem.ts';
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { UIState } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import { PlayerPicksEvent } from './PlayerPicksEvent.ts';

/** A large card in a carousel. Once it is chosen it has a tick, which takes the choice back. */
export class QVSarvelCarouselItemView extends KXTargetActionView {
  private __card!: HTMLElement;
  private _cancelButton!: QVImageButtonControl;
  private item: QVItemEntity | null = null;
  /**
   * Undefined until `createItem` has run.
   */
  private itemView: QVItemView | undefined;

  protected override _generate(): HTMLElement {
    this._cancelButton = this._own(new QVImageButtonControl());
    this._cancelButton.addClass('tick-btn');
    return el('div.qv-sarvel-carousel-item-view', (this.__card = el('div.card')), this._cancelButton);
  }

  override init(): void {
    super.init();
    this._cancelButton.init();
    this._cancelButton.setAccessibleName(services.Localization.localize('playerpicks.modal.option.cancel'));
    this._cancelButton.addTarget(this, this.onCancel, EventType.TAP);
    this.toggleCancelButton(false);
  }

  createItem(item: QVItemEntity): void {
    // A second call replaces the card, so the former item view is released first.
    this.itemView?.dealloc();
    this.item = item;
    this.itemView = QVItemViewFactory.createLargeItem(item);
    this.itemView.init();
    this.itemView.render(item);
    this.addSubview(this.itemView, this.__card);
    this.layoutSubviews();
  }

  setDataIndex(index: number): void {
    // The carousel container reads this attribute to learn which card crossed its middle line. A
    // card without it is passed over there.
    this.getRootElement().dataset.index = String(index);
  }

  getCard(): HTMLElement {
    return this.__card;
  }

  /** Whose card it is, in words. */
  describe(): string {
    return this.item ? services.Localization.localizeList(describeItem(this.item)) : '';
  }

  override setSelected(on: boolean): void {
    super.setSelected(on);
    this.toggleCancelButton(on);
  }

  /** The active card is the one in front. */
  setActive(on: boolean): void {
    this.toggleClass(UIState.ACTIVE, on);
    // Null removes the attribute, so screen readers meet the card in front and skip its
    // neighbours.
    this.getRootElement().ariaHidden = on ? null : 'true';
  }

  override dealloc(): void {
    this.itemView?.dealloc();
    super.dealloc();
  }

  private toggleCancelButton(on: boolean): void {
    // Both are set together, so that a hidden button takes no taps either.
    this._cancelButton.setInteractionState(on);
    this._cancelButton.setVisibility(on);
  }

  private onCancel(): void {
    if (!this.isInteractionEnabled()) return;
    // Listeners are told first. The call below then takes the tick away even if none of them did.
    this._triggerActions(PlayerPicksEvent.CANCEL_SELECTION, { item: this.item });
    this.setSelected(false);
  }
}
