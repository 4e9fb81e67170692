/*
 * Shows two item cards in one container, the primary one first and the other one last, and draws
 * chemistry onto them on request. An item passes from render through a setter to showItem, which
 * keeps or replaces the card, and the setter then puts the card's root element in its place.
 * Chemistry goes onto cards that already exist, so the items have to be set before it.
 */
import { ChemistryParamId } from '../../backend/wire/chemistry.ts';
import { QVSquadSlotChemistryPointsView } from '../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { factories } from '../../registries.ts';
import type { QVSquadSlotChemistryVO } from '../../squads/data/chemistry/QVSquadSlotChemistryVO.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVCompareDetailsView.css';

/** Two items side by side as large cards, with room for a panel below them. */
export class QVCompareDetailsView extends KXView {
  private __cards!: HTMLElement;
  private _item: QVItemView | undefined;
  private _otherItem: QVItemView | undefined;

  protected override _generate(): HTMLElement {
    return el('div.CompareDetails', (this.__cards = el('div.item-container')));
  }

  /** Without a second item there is a blank card for it. */
  render(item: QVItemEntity, otherItem: QVItemEntity = factories.Item.createItem()): void {
    this.setPrimaryItem(item);
    this.setComparisonItem(otherItem);
  }

  setPrimaryItem(item: QVItemEntity): void {
    this._item = this.showItem(this._item, item);
    // Prepending an element that is already in the container moves it, so the primary card stays
    // first whichever of the two was replaced.
    this.__cards.prepend(this._item.getRootElement());
  }

  setComparisonItem(item: QVItemEntity): void {
    this._otherItem = this.showItem(this._otherItem, item);
    this.__cards.append(this._otherItem.getRootElement());
  }

  /** The chemistry that a slot has now, and what it would have with the other item in it. */
  renderChemistryComparison(after: QVSquadSlotChemistryVO, now: QVSquadSlotChemistryVO, isInPosition: boolean): void {
    // A card that has not been set yet is skipped. The position is passed on for the present item
    // alone; for the other one it stays undefined.
    if (this._item) this.showChemistry(this._item, now, isInPosition);
    if (this._otherItem) this.showChemistry(this._otherItem, after);
  }

  appendPanel(panel: KXView): void {
    this.addSubview(panel);
  }

  setAsZDC(on: boolean): void {
    this.toggleClass('zdc', on);
  }

  override dealloc(): void {
    // The cards were put into the container as bare elements, not through addSubview, so they are
    // released here by hand.
    this._item?.dealloc();
    this._otherItem?.dealloc();
    super.dealloc();
  }

  /** A card stays as long as it can show the next item. */
  private showItem(former: QVItemView | undefined, item: QVItemEntity): QVItemView {
    // With no former card this is undefined, which leads to a new card just as a refusal does.
    const isUsable = former?.canRender(item);
    if (!isUsable) former?.dealloc();
    const card = former && isUsable ? former : QVItemViewFactory.createLargeItem(item);
    // A reused card has had its init and its class already, so both are for a new one.
    if (card !== former) {
      card.init();
      card.addClass('sm');
    }
    card.render(item);
    return card;
  }

  private showChemistry(card: QVItemView, chemistry: QVSquadSlotChemistryVO, isInPosition?: boolean): void {
    const { NATION, LEAGUE, CLUB } = ChemistryParamId;
    // The order of the ids has to match the names on the left, since the points are taken apart by
    // position.
    const [nation, league, club] = [NATION, LEAGUE, CLUB].map((id) => chemistry.getPointsByParameter(id));
    const points = new QVSquadSlotChemistryPointsView();
    points.init();
    points.isItemView();
    points.render(chemistry.points, 0, isInPosition);
    points.setState(QVSquadSlotChemistryPointsView.State.NEUTRAL);
    card.renderChemistryPoints(points);
    card.renderChemistryBreakdown(chemistry.points, nation!, league!, club!);
  }
}
