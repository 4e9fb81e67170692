/*
 * Puts the two cards and the action panel on one screen and passes the items and the squad on to
 * both. The panel is a child controller whose view is appended below the cards, and its swap event
 * is handed out as the screen's own. Whoever opens the screen calls init, then setItemData, then
 * setChemistryData, since chemistry is drawn onto cards that the items have created.
 */
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { foreseeChemistry } from '../../squads/slot/foreseeChemistry.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVCompareActionPanelViewController } from './QVCompareActionPanelViewController.ts';
import { QVCompareDetailsView } from './QVCompareDetailsView.ts';

/** Sets an item against the one whose place it could take. */
export class QVSwapComparePlayersViewController extends KXViewController<QVCompareDetailsView> {
  private readonly panel = new QVCompareActionPanelViewController();
  /** The user wants the swap, which is up to whoever has opened the screen. */
  readonly onSwap = this.panel.onSwap;

  override init(): void {
    // A second init would add the panel and its view once more.
    if (this.initialized) return;
    this.panel.initWithSwapButton();
    this.addChildViewController(this.panel);
    super.init();
    this.getView().appendPanel(this.panel.getView());
    this.getView().layoutSubviews();
  }

  protected override _getViewInstanceFromData(): QVCompareDetailsView {
    return new QVCompareDetailsView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('leaderboard.compare.Title');
  }

  setItemData(item: QVItemEntity, otherItem: QVItemEntity, squad?: QVSquadEntity): void {
    this.getView().render(item, otherItem);
    this.panel.setItems(item, otherItem, squad);
  }

  /** What the squad, and the place itself, would gain or lose. */
  setChemistryData(squad: QVSquadEntity, item: QVItemEntity, otherItem: QVItemEntity): void {
    this.panel.setChemistryComparison(squad, item, otherItem);
    // The search is by identity and among the field players, so an item on the bench or a manager
    // finds no slot.
    const slot = squad.getFieldPlayers().find((starter) => starter.item === item);
    const now = squad.chemistryVO;
    const after = slot && foreseeChemistry(squad, item, otherItem);
    // The panel has been given its comparison by now. Without a slot or a forecast it is just the
    // chemistry on the cards that is left out.
    if (!after || !now) return;
    this.getView().renderChemistryComparison(
      after.getSlotChemistry(slot.index),
      now.getSlotChemistry(slot.index),
      slot.inPossiblePosition,
    );
  }

  override dealloc(): void {
    this.panel.dealloc();
    super.dealloc();
  }
}
