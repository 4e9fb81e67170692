import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { QVPaginatedItemListViewModel } from '../../cards/search/lists/QVPaginatedItemListViewModel.ts';
import { waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';

const USUAL_PAGE_SIZE = 14;

/** The back end sends one player more than a page holds, by whom one knows that there is another page. */
function getPageSize(): number {
  const { DISCARD_RETRIEVAL_LIMIT } = QVServerSettingsRepository.KEY;
  const limit = services.Configuration.getFeatureSetting(DISCARD_RETRIEVAL_LIMIT);
  return limit > 1 ? limit - 1 : USUAL_PAGE_SIZE;
}

/** The players that the user has quickly sold on one day, the last one first, as far as the back end has listed them. */
export class QVDiscardedItemsViewModel extends QVPaginatedItemListViewModel {
  constructor() {
    super([], getPageSize());
  }

  /** Takes the day's end in ms. Answers how the request went. */
  async requestDay(end: number): Promise<Outcome & { readonly success: boolean }> {
    return this.request(end);
  }

  /** Does so again for the day that is listed, as far as the user has come. */
  async refreshDay(end: number): Promise<Outcome & { readonly success: boolean }> {
    const { collection: held, index, isFull } = this;
    const [item, page] = [this.current(), this.getCurrentPage()];
    const answer = await this.request(end);
    this.isFull ||= isFull && this.collection.every((one) => held.includes(one)); // the answer speaks of the first page
    let hasGrown = answer.success;
    while (hasGrown && !this.canShowPage(page)) {
      const { length } = this;
      await this.request(end, this.get(this.getLastIndex())?.continuationId);
      hasGrown = this.length > length;
    }
    this.stayAt(index, item);
    return answer;
  }

  /** Adds those that were sold before the last one in the list, and turns the page. */
  async requestMore(end: number): Promise<Outcome & { readonly success: boolean }> {
    const { index } = this;
    const answer = await this.request(end, this.get(this.getLastIndex())?.continuationId);
    this.setIndex(index);
    this.nextPage();
    return answer;
  }

  private async request(end: number, continuationId?: string): Promise<Outcome & { readonly success: boolean }> {
    const answer = await waitUnderShield(services.Item.getDiscardedItems(end, continuationId));
    const { success, response } = answer;
    if (success && response) {
      this.resetCollection(response.items.toSorted((one, other) => other.discardDate - one.discardDate));
      this.isFull = !response.hasMore;
    }
    return answer;
  }
}
