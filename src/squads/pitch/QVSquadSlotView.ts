import { QVSquadSlotChemistryPointsView } from '../../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { QVSmallTacticsPlayerItemView } from '../../cards/players/QVSmallTacticsPlayerItemView.ts';
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { QVSquadSlotPedestalView } from './QVSquadSlotPedestalView.ts';
import './QVSquadSlotView.css';

const NOWHERE = -1;

/** A slot of a squad: the small card of its item, and under it the position and the chemistry. */
export class QVSquadSlotView extends KXTargetActionView {
  private _pedestal!: QVSquadSlotPedestalView;
  private _chemistryPoints!: QVSquadSlotChemistryPointsView;
  private itemView: QVItemView | undefined;
  private index = NOWHERE;
  private uniquePosition = NOWHERE;

  protected override _generate(): HTMLElement {
    this._pedestal = this._own(new QVSquadSlotPedestalView());
    this._chemistryPoints = this._own(new QVSquadSlotChemistryPointsView());
    return el(
      'button.qv-squad-slot-view',
      { type: 'button' },
      el('span.qv-squad-slot-view--foot', this._pedestal, this._chemistryPoints),
    );
  }

  override init(): void {
    super.init();
    this._pedestal.init();
    this._chemistryPoints.init();
    this._chemistryPoints.setDisplay(false);
    this.setInteractionState(true);
  }

  render(slot: QVSquadSlotEntity, renderConcept = true, renderChemistry = true, renderRestrictions = true): void {
    this.takePlaceOf(slot);
    const card = this.findCard(slot.item, QVItemViewFactory.createSmallItem);
    card.renderConcept = renderConcept;
    card.renderRestrictions = renderRestrictions;
    card.render(slot.item, slot);
    this.renderPedestal(slot, renderChemistry);
    if (!renderChemistry) return;
    this.renderChemistryBreakdown(slot);
    this.renderChemistryPoints(slot);
  }

  /** Shows what the player is to do there. */
  renderTactical(slot: QVSquadSlotEntity, role: QVPlayerRoleVO): void {
    this.takePlaceOf(slot);
    const { item, generalPosition } = slot;
    const card = this.findCard(item, QVItemViewFactory.createTacticalItem);
    card.render(item, slot);
    if (!(card instanceof QVSmallTacticsPlayerItemView)) return;
    const hasPlus = item.hasPlusRolesForPositionRole(role.type, generalPosition);
    const hasPlusPlus = item.hasPlusPlusRolesForPositionRole(role.type, generalPosition);
    card.setRole(role.type, hasPlus, hasPlusPlus, item.gender);
    card.setVariation(role.variation, item.gender);
    card.setOutOfPosition(item.isValid() && !slot.inPossiblePosition);
  }

  renderPedestal(slot: QVSquadSlotEntity, showsPositioning: boolean): void {
    this._pedestal.render(slot, showsPositioning);
  }

  /** Only players bring chemistry, and the requirements of a challenge, which stand for some. */
  renderChemistryPoints(slot: QVSquadSlotEntity): void {
    const { item, chemistry, inPossiblePosition } = slot;
    this._chemistryPoints.reset(); // the dots of a player out of position would keep those of the one before
    if (slot.isCustomBrick() || (item.isValid() && item.isPlayer())) {
      this._chemistryPoints.render(chemistry, 0, inPossiblePosition);
    } else {
      this._chemistryPoints.setDisplay(false);
    }
  }

  /** Has the card tell where its chemistry comes from. */
  renderChemistryBreakdown(slot: QVSquadSlotEntity): void {
    const { chemistry, nationChemistryPoints, leagueChemistryPoints, clubChemistryPoints } = slot;
    this.itemView?.renderChemistryBreakdown(
      chemistry,
      nationChemistryPoints,
      leagueChemistryPoints,
      clubChemistryPoints,
    );
  }

  /** A challenge can keep a slot closed. */
  setLockedState(on: boolean): void {
    this.toggleClass('locked', on);
  }

  getIndex(): number {
    return this.index;
  }

  getUniquePosition(): number {
    return this.uniquePosition;
  }

  getItemView(): QVItemView | undefined {
    return this.itemView;
  }

  /** For whoever has put another card into the slot. */
  setItemView(view: QVItemView | undefined): void {
    this.itemView = view;
  }

  override dealloc(): void {
    this.itemView?.dealloc();
    super.dealloc();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }

  private takePlaceOf({ index, uniquePosition }: QVSquadSlotEntity): void {
    this.index = index;
    this.uniquePosition = uniquePosition;
    this.getRootElement().setAttribute('index', String(index));
  }

  /** The card that is there, as long as it can show the item. */
  private findCard(item: QVItemEntity, create: (item: QVItemEntity) => QVItemView): QVItemView {
    if (this.itemView?.canRender(item)) return this.itemView;
    this.itemView?.dealloc();
    this.itemView = create.call(QVItemViewFactory, item);
    this.itemView.init();
    this.getRootElement().prepend(this.itemView.getRootElement()); // screen readers begin with the player
    return this.itemView;
  }
}
