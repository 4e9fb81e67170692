import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import { QVToggleCellView } from './QVToggleCellView.ts';

/** What a group of switches tells with `EventType.CHANGE`. */
export interface ToggleChange {
  /** Which switch the user has flipped. */
  readonly id: string;
  readonly checked: boolean;
}

/** A column of switches, each known by an id. It tells only what the user changes, not what the code does. */
export class QVToggleControlGroupView extends KXTargetActionView {
  private readonly toggles = new KXHashTable<QVToggleCellView>();

  protected override _generate(): HTMLElement {
    return el('div.qv-toggle-control-group-view');
  }

  /** A second switch under the same id is not added. */
  addToggleCell(id: string, label: string, on = false): void {
    if (this.toggles.has(id)) return;
    const cell = new QVToggleCellView();
    cell.init();
    cell.setLabel(label);
    cell.addTarget(this, this._eCellTapped, EventType.TAP);
    if (on) cell.toggle(true);
    this.toggles.set(id, cell);
    this.addSubview(cell);
    this.layoutSubviews();
  }

  /** Without a state the switch flips. */
  toggleById(id: string, on?: boolean): void {
    this.toggles.get(id)?.toggle(on);
  }

  setCellInteractionState(id: string, on: boolean): void {
    this.toggles.get(id)?.setInteractionState(on);
  }

  /** Switches everything off. */
  reset(): void {
    this.toggles.forEach((cell) => cell.toggle(false));
  }

  removeToggleCells(): void {
    this.toggles.forEach((cell) => cell.dealloc());
    this.toggles.clear();
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.toggles.forEach((cell) => cell.setInteractionState(on));
  }

  override dealloc(): void {
    this.removeToggleCells();
    super.dealloc();
  }

  private _eCellTapped(sender: KXTargetActionView, _event: string, { toggleState }: { toggleState: boolean }): void {
    const id = this.toggles.keys().find((key) => this.toggles.get(key) === sender) ?? '';
    const change: ToggleChange = { id, checked: toggleState };
    this._triggerActions(EventType.CHANGE, change);
  }
}
