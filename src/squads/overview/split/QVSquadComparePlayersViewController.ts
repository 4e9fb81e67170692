/*
 * Shows one item or two side by side, with an action panel and, given a squad, the chemistry of
 * the dragged item's slot now and after the change. setPrimaryItem comes first, as it renders the
 * item that setComparisonItem then sets another against. The action panel is a child controller
 * that this one initializes, shows and releases.
 */
import { QVCompareDetailsView } from '../../../club/compare/QVCompareDetailsView.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../../items/records/QVNullItemEntity.ts';
import { controllers } from '../../../registries.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import type { QVSquadEntity } from '../../data/records/QVSquadEntity.ts';
import { foreseeChemistry } from '../../slot/foreseeChemistry.ts';

/** Compares the item that is dragged with the one under it, and what chemistry the slot would have. */
export class QVSquadComparePlayersViewController extends KXViewController<QVCompareDetailsView> {
  private readonly panel = new controllers.QVCompareActionPanelViewController();

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.panel.init();
    this.addChildViewController(this.panel);
  }

  setPrimaryItem(item: QVItemEntity, squad?: QVSquadEntity): void {
    this.getView().render(item);
    this.panel.setItems(item, undefined, squad);
    // With nothing under the card yet, the null item takes the place of the other one in the
    // forecast.
    if (squad) this.setChemistryData(squad, item, new QVNullItemEntity());
  }

  setComparisonItem(item: QVItemEntity, otherItem: QVItemEntity, squad?: QVSquadEntity): void {
    // The view gets just the other item here; the dragged one is there from setPrimaryItem.
    this.getView().setComparisonItem(otherItem);
    this.panel.setItems(item, otherItem, squad);
    if (squad) this.setChemistryData(squad, item, otherItem);
  }

  /** Whether it looks like a part of a challenge. */
  setViewAsZDC(on: boolean): void {
    this.getView().setAsZDC(on);
  }

  protected override _getViewInstanceFromData(): QVCompareDetailsView {
    return new QVCompareDetailsView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // The screen can appear several times, but the panel is to be appended once.
    if (this.panel.isViewDisplayed()) return;
    this.getView().appendPanel(this.panel.getView());
    this.getView().layoutSubviews();
    this.panel.viewDidAppear();
  }

  override dealloc(): void {
    this.panel.dealloc();
    super.dealloc();
  }

  /** Only starters have chemistry to compare. */
  private setChemistryData(squad: QVSquadEntity, item: QVItemEntity, otherItem: QVItemEntity): void {
    // The search is for the very same object. An item that isn't among the field players gives no
    // slot, so there is no forecast and nothing is rendered.
    const slot = squad.getFieldPlayers().find((starter) => starter.item === item);
    const now = squad.chemistryVO;
    const after = slot && foreseeChemistry(squad, item, otherItem);
    if (!after || !now) return;
    // Both figures are for the slot where the dragged item stands now, first as foreseen and then
    // as it is.
    this.getView().renderChemistryComparison(
      after.getSlotChemistry(slot.index),
      now.getSlotChemistry(slot.index),
      slot.inPossiblePosition,
    );
  }
}
