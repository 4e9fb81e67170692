/*
 * Builds a titled list with an exit button and turns taps into the two events that a subclass
 * names in `_events`. Subclasses fill the list through `_setCells`, which ties an id to each cell,
 * and the id travels with the event as a `RoleChoice`. Taps on the cells and on the exit button
 * pass through `tell`, which drops them while the view's interaction is off.
 */
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import './QVTacticsBaseSelectView.css';
import type { RoleCell } from './RoleCell.ts';

/** What a picker's view tells when the user chooses. */
export interface RoleChoice<Id extends number = number> {
  readonly id: Id;
}

/** A list of which the user picks one, with a way out. */
export abstract class QVTacticsBaseSelectView<Cell extends RoleCell> extends KXTargetActionView {
  private __title!: HTMLElement;
  private __outOfPosition!: HTMLElement;
  private __list!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;
  /**
   * The cells change during the life of the view, so they are not handed to `_own` but deallocated
   * by `_clearCells`.
   */
  private cells: readonly Cell[] = [];

  /**
   * Read only when a tap arrives, so a field that the subclass sets during construction is early
   * enough.
   */
  protected abstract readonly _events: { readonly DISMISS: string; readonly SELECTED: string };

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    return el(
      'section.tactics-select-view',
      el('header', (this.__title = el('h1')), (this.__outOfPosition = el('i.icon-oop.hidden')), this._exitBtn),
      (this.__list = el('div.k-rows')),
    );
  }

  override init(): void {
    super.init();
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(services.Localization.localize('common.dialog.close'));
    this._exitBtn.addTarget(this, () => this.tell(this._events.DISMISS), EventType.TAP);
    this.setInteractionState(true);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  toggleOutOfPositionIcon(on: boolean): void {
    DOMKit.toggleClass(this.__outOfPosition, 'hidden', !on);
  }

  override dealloc(): void {
    this._clearCells();
    super.dealloc();
  }

  protected _clearCells(): void {
    for (const cell of this.cells) cell.dealloc();
    this.cells = [];
  }

  /**
   * Deallocates the former cells, then makes one for each id in the order given. `create` runs
   * before `init`, so what it fills in must not need an initialised cell.
   */
  protected _setCells<Id extends number>(ids: readonly Id[], create: (id: Id) => Cell): void {
    this._clearCells();
    this.cells = ids.map((id) => {
      const cell = create(id);
      // Each cell keeps its own choice: with ids 4 and 7, a tap on the second cell tells SELECTED
      // with `{ id: 7 }`.
      const choice: RoleChoice<Id> = { id };
      cell.init();
      cell.addTarget(this, () => this.tell(this._events.SELECTED, choice), EventType.TAP);
      this.__list.append(cell.getRootElement());
      return cell;
    });
  }

  private tell(event: string, choice?: RoleChoice): void {
    if (this.isInteractionEnabled()) this._triggerActions(event, choice);
  }
}
