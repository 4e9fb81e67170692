/*
 * Pins one item in a table cell and moves it along an optional iterator. The initWith methods set
 * the entry first, then init wires up the buttons. Slots pass through setSlot, so that the place
 * in the squad is known when the item is drawn. The iterator is shared with the caller and its
 * index moves with each step, while the observer on the auction data moves from item to item.
 */
import { QVSquadSlotChemistryPointsView } from '../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { QVPinnedItemTableCellView } from '../../cards/lists/rows/QVPinnedItemTableCellView.ts';
import type { KXIterator } from '../../core/base/KXIterator.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { QVSquadSlotEntity } from '../../squads/data/records/QVSquadSlotEntity.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';

/** An item, or a place in a squad with the item that it holds. */
type Entry = QVItemEntity | QVSquadSlotEntity;

/**
 * Means that there is no neighbour. Callers rely on the iterator having no entry at this index.
 */
const NONE = -1;

function getItemOf(entry: Entry): QVItemEntity {
  return entry instanceof QVSquadSlotEntity ? entry.item : entry;
}

/**
 * Shows above a list the item that the list is for. When there are several, the user can step through them; the requirements
 * of a challenge that stand among them are left out.
 */
export class QVPinnedItemViewController extends KXViewController<QVPinnedItemTableCellView> {
  /** Tells which entry the user has stepped to. */
  readonly onItemChange = new KXObservable<[entry: Entry]>();
  private collection: KXIterator<Entry> | undefined;
  private item: QVItemEntity | undefined;
  private slot: QVSquadSlotEntity | undefined;

  override init(): void {
    // A second pass would add the tap handlers again, and one tap could then step twice.
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.toggleIteratorButtons(this.collection !== undefined);
    view.getBtnRight().addTarget(this, () => this.step(1), EventType.TAP);
    view.getBtnLeft().addTarget(this, () => this.step(-1), EventType.TAP);
    this.updateButtons();
  }

  initWithItem(item: QVItemEntity): void {
    this.setItem(item);
    this.init();
  }

  initWithSlot(slot: QVSquadSlotEntity): void {
    this.setSlot(slot);
    this.init();
  }

  initWithIterator(iterator: KXIterator<Entry>): void {
    this.collection = iterator;
    const entry = iterator.current();
    if (entry) this.pin(entry);
    this.init();
  }

  protected override _getViewInstanceFromData(): QVPinnedItemTableCellView {
    return new QVPinnedItemTableCellView();
  }

  /** The list may have changed while another screen was there. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    this.updateButtons();
  }

  getItem(): QVItemEntity | undefined {
    return this.item;
  }

  setItem(item: QVItemEntity): void {
    // Has to happen while the former item is still known, or its auction would go on updating the
    // view for an item that no longer shows.
    this.item?.getAuctionData().onDataUpdated.unobserve(this);
    this.item = item;
    const { slot } = this;
    // The slot that was set last still counts, so a new item set alone takes over its place. Index
    // 9 shows chemistry; a substitute at 11 gets the plain row.
    if (slot && slot.index < QVSquadEntity.FIELD_PLAYERS) this.showInSquad(item, slot);
    else this.getView().pinListItem(item);
    const auction = item.getAuctionData();
    if (auction.isValid()) auction.onDataUpdated.observe(this, this.onTimedUpdate);
  }

  setSlot(slot: QVSquadSlotEntity): void {
    // Must be set before setItem, which reads it to decide whether chemistry shows.
    this.slot = slot;
    this.setItem(slot.item);
  }

  /** Shows an item that has changed. */
  refresh(): void {
    this.getView().refreshItem();
  }

  onTimedUpdate(): void {
    this.getView().onTimedUpdate();
  }

  override dealloc(): void {
    // The auction data belongs to the item, which may live on, so the observer has to be taken off
    // here.
    this.item?.getAuctionData().onDataUpdated.unobserve(this);
    this.onItemChange.dealloc();
    super.dealloc();
  }

  private pin(entry: Entry): void {
    if (entry instanceof QVSquadSlotEntity) this.setSlot(entry);
    else this.setItem(entry);
  }

  private showInSquad(item: QVItemEntity, slot: QVSquadSlotEntity): void {
    const view = this.getView();
    const { chemistry, nationChemistryPoints, leagueChemistryPoints, clubChemistryPoints } = slot;
    const points = new QVSquadSlotChemistryPointsView();
    points.isItemView();
    points.render(chemistry, 0, slot.inPossiblePosition);
    points.setState(QVSquadSlotChemistryPointsView.State.NEUTRAL);
    view.pinListItem(item, slot);
    view.setChemistryPointsComponent(points);
    view.renderChemistryBreakdown(chemistry, nationChemistryPoints, leagueChemistryPoints, clubChemistryPoints);
  }

  private step(direction: 1 | -1): void {
    const { collection } = this;
    const index = this.findNeighbour(direction);
    const entry = collection?.get(index);
    // At either end of the list there is no entry, and the step stops before anything has changed.
    if (!collection || !entry) return;
    // Comes before updateButtons, which looks for neighbours from the iterator's own index.
    // Observers are told last, when the iterator, the item and the buttons already agree.
    collection.setIndex(index);
    this.pin(entry);
    this.updateButtons();
    this.onItemChange.notify(entry);
  }

  private updateButtons(): void {
    if (!this.collection) return;
    this.getView().setHasNext(this.findNeighbour(1) !== NONE);
    this.getView().setHasPrev(this.findNeighbour(-1) !== NONE);
  }

  /**
   * Looks past custom bricks without moving the iterator, so that updateButtons can ask in both
   * directions. With three entries and a brick at 1, going right from 0 gives 2, going left from 2
   * gives 0, and going left from 0 runs off the list and gives NONE.
   */
  private findNeighbour(direction: 1 | -1): number {
    const { collection } = this;
    let index = (collection?.getIndex() ?? 0) + direction;
    for (let entry = collection?.get(index); entry; entry = collection?.get(index)) {
      if (!getItemOf(entry).isCustomBrick()) return index;
      index += direction;
    }
    return NONE;
  }
}
