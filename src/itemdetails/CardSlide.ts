import { QVSquadSlotChemistryPointsView } from '../cards/lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { describeItem } from '../cards/describeItem.ts';
import { QVItemViewFactory } from '../cards/QVItemViewFactory.ts';
import type { QVItemView } from '../cards/QVItemView.ts';
import { KXObject } from '../core/base/KXObject.ts';
import type { ItemId, QVItemEntity } from '../items/records/QVItemEntity.ts';
import { services } from '../registries.ts';
import type { QVSquadSlotEntity } from '../squads/data/records/QVSquadSlotEntity.ts';
import { el } from '../ui/base/el.ts';

interface CardContent {
  readonly item: QVItemEntity;
  /** The place in a squad that the item has. */
  readonly slot?: QVSquadSlotEntity | undefined;
  /** Whether the card tells of injuries and suspensions. */
  readonly renderRestrictions: boolean;
}

/** A card's place in a carousel. The card is there only while it can be seen, so that a long list costs no more than a short one. */
export class CardSlide extends KXObject {
  readonly element = el('div.detail-card');
  private card: QVItemView | undefined;
  private chemistrySlot: QVSquadSlotEntity | undefined;

  constructor(private content: CardContent) {
    super();
  }

  getItemId(): ItemId {
    return this.content.item.id;
  }

  /** Whose card it is, in words. */
  describe(): string {
    return services.Localization.localizeList(describeItem(this.content.item, this.content.slot));
  }

  /** Shows something else, or the same as it is now. */
  setContent(content: CardContent): void {
    const isVisible = this.card !== undefined;
    if (this.chemistrySlot) this.removeCard(); // a card never loses its dots
    this.chemistrySlot = undefined;
    this.content = content;
    if (isVisible) this.renderCard();
  }

  /** Has the card tell what its player brings to a squad. */
  setChemistry(slot: QVSquadSlotEntity): void {
    this.chemistrySlot = slot;
    this.renderChemistry();
  }

  setVisible(on: boolean): void {
    if (on && !this.card) this.renderCard();
    if (!on) this.removeCard();
  }

  override dealloc(): void {
    this.removeCard();
    super.dealloc();
  }

  private renderCard(): void {
    const { item, slot, renderRestrictions } = this.content;
    if (!this.card?.canRender(item)) this.replaceCard(item);
    const card = this.card!;
    card.renderRestrictions = renderRestrictions;
    card.render(item, slot);
    this.renderChemistry();
  }

  private replaceCard(item: QVItemEntity): void {
    this.removeCard();
    this.card = QVItemViewFactory.createLargeItem(item);
    this.card.init();
    this.element.append(this.card.getRootElement());
  }

  private removeCard(): void {
    this.card?.dealloc();
    this.card = undefined;
  }

  private renderChemistry(): void {
    const { card, chemistrySlot: slot } = this;
    if (!card || !slot) return;
    const { chemistry, nationChemistryPoints, leagueChemistryPoints, clubChemistryPoints } = slot;
    const points = new QVSquadSlotChemistryPointsView();
    points.isItemView();
    points.render(chemistry, 0, slot.inPossiblePosition);
    points.setState(QVSquadSlotChemistryPointsView.State.NEUTRAL);
    card.renderChemistryBreakdown(chemistry, nationChemistryPoints, leagueChemistryPoints, clubChemistryPoints);
    card.renderChemistryPoints(points);
  }
}
