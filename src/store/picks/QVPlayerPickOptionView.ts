/*
 * Shows one chosen player as a card that can be ticked and tapped. The owner initialises the view
 * and calls createItem, which puts a small or large card into the inner shell; the tick is a class
 * on that shell, so it doesn't depend on which card lies inside. Taps go out to the targets as
 * EventType.TAP.
 */
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { UIState } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';

/** The card of a chosen player, with a check mark. */
export class QVPlayerPickOptionView extends KXTargetActionView {
  private __option!: HTMLElement;
  private itemView: QVItemView | undefined;

  protected override _generate(): HTMLElement {
    return el('div.qv-player-pick-option-view', (this.__option = el('div.option')));
  }

  /**
   * May be called again: the former card is freed before its successor takes the field, as nothing
   * else here would free it later.
   */
  createItem(item: QVItemEntity, small: boolean): void {
    this.itemView?.dealloc();
    this.itemView = small ? QVItemViewFactory.createSmallItem(item) : QVItemViewFactory.createLargeItem(item);
    this.itemView.init();
    this.itemView.render(item);
    this.addSubview(this.itemView, this.__option);
    this.layoutSubviews();
    this.__option.classList.add('item-selected-checkmark');
  }

  /**
   * Undefined until createItem has run.
   */
  getItemView(): QVItemView | undefined {
    return this.itemView;
  }

  /**
   * Marks the shell rather than the card, so the state outlasts a new createItem.
   */
  override setSelected(on: boolean): void {
    this.__option.classList.toggle(UIState.SELECTED, on);
  }

  override dealloc(): void {
    this.itemView?.dealloc();
    super.dealloc();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
