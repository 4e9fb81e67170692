/*
 * Turns the outcome of a search into list rows or a message, in a fixed order: rows are made from
 * the items, tagged where the squad has the player, and only then rendered and given their action.
 */
import { QVPaginatedItemListView } from '../../../cards/lists/QVPaginatedItemListView.ts';
import { QVListActiveTagView } from '../../../cards/lists/rowParts/QVListActiveTagView.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import type { QVAcademySlotEntity } from '../../data/records/QVAcademySlotEntity.ts';

/** The players who were found for an evolution. Their rows offer them, or say why they can't take part. */
export class QVAcademyClubSearchResultsView extends QVPaginatedItemListView {
  /** Those in the squad are marked. */
  renderAcademyItems(
    items: readonly QVItemEntity[],
    slot: QVAcademySlotEntity,
    slottedItemIds: readonly ItemId[],
    squad?: QVSquadEntity,
    isNarrowed = false,
  ): void {
    if (items.length === 0) {
      const { Localization } = services;
      // The second text depends on whether filters were set, as these may be why nobody was found.
      this.appendEmptyListMessage(
        Localization.localize('academy.search.notfound'),
        Localization.localize(isNarrowed ? 'academy.search.notfound.filters' : 'academy.search.notfound.desc'),
      );
      return;
    }
    // Makes the rows that the loop below goes through.
    this.setItemsForAcademy(items, slot, slottedItemIds);
    for (const row of this.getRows()) {
      // Without a squad the optional call gives undefined, so every row is skipped and none gets a
      // tag.
      if (!squad?.containsItem(row.getData()!, true)) continue;
      const tag = new QVListActiveTagView();
      tag.setIconClass('squad');
      row.setActiveTagComponent(tag);
    }
    this.renderItems();
    this.setRowActionCallback();
    this.disableRowTap();
  }
}
