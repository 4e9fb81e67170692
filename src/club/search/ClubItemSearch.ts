import { QVClubViewModel } from '../../cards/search/lists/QVClubViewModel.ts';
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { MAX_ITEMS_REQUEST } from '../../core/constants/appConstants.ts';
import { waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { ItemId, QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchType } from '../../items/search/searchEnums.ts';
import { repositories, services } from '../../registries.ts';

export type SearchAnswer = Outcome & { readonly success: boolean };

/** Fills a list with what a search of the club or the storage finds, some hundred items at a time. */
export class ClubItemSearch {
  readonly list = new QVClubViewModel();
  criteria = new QVSearchCriteriaDTO();
  /** The club or the storage. */
  feature: ItemSearchFeature = ItemSearchFeature.CLUB;
  /** The only one that is wanted now, where the search is for several. */
  subtype: ItemSubType | undefined;
  /** How many items the back end has gone through, and how long the list was then. */
  private loaded = { count: 0, length: 0 };
  private continuation: Promise<SearchAnswer> | undefined;

  /** Only players lie there. */
  isInStorage(): boolean {
    return this.feature === ItemSearchFeature.STORAGE && this.criteria.type === SearchType.PLAYER;
  }

  /** Whether the list can be shown as it is. */
  isUpToDate(): boolean {
    const isStale = this.isInStorage() && repositories.Item.isDirty(ItemPile.STORAGE);
    return !isStale && this.list.canShowPage();
  }

  /** Whether the user has been away since the list was loaded. */
  isOutdated(): boolean {
    return !this.isInStorage() && this.list.isOutdated();
  }

  start(): Promise<SearchAnswer> {
    this.list.resetCollection([]);
    return this.load(0);
  }

  /** For who comes back from a console, to the same place of the list. */
  renew(): Promise<boolean> {
    return this.list.renew((isFirst) => (isFirst ? this.start() : this.continue()));
  }

  /** Goes on where the last answer ended. For what has left the club since, the others have moved up. */
  continue(): Promise<SearchAnswer> {
    const { count, length } = this.loaded;
    this.continuation ??= this.load(count - (length - this.list.length)).finally(() => (this.continuation = undefined));
    return this.continuation;
  }

  /** The list stays with its current item when others go, unless that has come to lie on the page before. */
  removeItems(ids: readonly ItemId[]): void {
    const { list } = this;
    const { isFull } = list;
    const [item, page] = [list.current(), list.getCurrentPage()];
    list.removeItemsById(ids);
    list.isFull = isFull;
    const index = list.indexOf((one) => one === item);
    if (index >= list.getPageStartIndex(page)) list.setIndex(index);
  }

  /** Takes out what was moved, sold or used up elsewhere. */
  removeGoneItems(): void {
    const gone = this.list.values().filter((item) => !this.isHeld(item));
    if (gone.length > 0) this.removeItems(gone.map(({ id }) => id));
    this.list.removeEmptyConsumables();
  }

  private isHeld(item: QVItemEntity): boolean {
    const { Item } = repositories;
    if (this.isInStorage()) return Item.getStorage().has(item.id);
    const key = item.isConsumable() ? item.definitionId : item.id;
    return Item.getClub().getItem(item.type, item.subtype, key) !== undefined;
  }

  private async load(offset: number): Promise<SearchAnswer> {
    const count = MAX_ITEMS_REQUEST + 1;
    Object.assign(this.criteria, { offset, count });
    const query = this.createQuery();
    const answer = this.isInStorage()
      ? await waitUnderShield(services.Item.searchStorageItems(query))
      : await waitUnderShield(services.Club.search(query));
    const { success, response } = answer;
    if (success && response) {
      const isFull = 'retrievedAll' in response ? response.retrievedAll : response.endOfList;
      this.list.addFound(response.items, this.criteria, isFull);
      this.loaded = { count: offset + count, length: this.list.length };
    }
    return answer;
  }

  private createQuery(): QVSearchCriteriaDTO {
    if (this.subtype === undefined) return this.criteria;
    const query = new QVSearchCriteriaDTO();
    query.update(this.criteria);
    query.subtypes = [this.subtype];
    return query;
  }
}
