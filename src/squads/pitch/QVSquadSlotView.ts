import { QVSquadSlotChemistryPointsView } from '../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import './QVSquadSlotView.css';

/** A squad's slot, with the small card of its item and, for a starter, the chemistry below. */
export class QVSquadSlotView extends KXTargetActionView {
  private _chemistryPoints!: QVSquadSlotChemistryPointsView;
  private itemView: QVItemView | undefined;
  private index = -1;

  protected override _generate(): HTMLElement {
    this._chemistryPoints = this._own(new QVSquadSlotChemistryPointsView());
    return el('div.qv-squad-slot-view', this._chemistryPoints);
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  render(slot: QVSquadSlotEntity): void {
    this.index = slot.index;
    this.getRootElement().setAttribute('index', String(slot.index));
    this.getRootElement().dataset.place = slot.uniquePositionName;
    this.getItemViewFor(slot).render(slot.item, slot);
    this._chemistryPoints.render(slot.chemistry, 0, slot.inPossiblePosition);
    this._chemistryPoints.setDisplay(slot.position !== undefined && slot.isValid());
  }

  getIndex(): number {
    return this.index;
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }

  private getItemViewFor({ item }: QVSquadSlotEntity): QVItemView {
    if (this.itemView?.canRender(item)) return this.itemView;
    this.itemView?.dealloc();
    this.itemView = QVItemViewFactory.createSmallItem(item);
    this.itemView.init();
    this.addSubview(this.itemView);
    this.layoutSubviews();
    return this.itemView;
  }

  override dealloc(): void {
    this.itemView?.dealloc();
    super.dealloc();
  }
}
