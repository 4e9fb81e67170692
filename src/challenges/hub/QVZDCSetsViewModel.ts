/*
 * Holds the sets and categories of the hub and decides which sets are listed, and in what order.
 * Data comes in through the constructor or requestSets, and both end in resetCollections. Readers
 * ask areTutorialSetsComplete first: while a tutorial set is unfinished, they get the tutorial
 * sets and no categories. Nothing of this is cached, so changes to an entity show in the next
 * call. A tick each second resets the counts of sets whose period has ended.
 */
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import { ZDCRepeatabilityMode } from '../../backend/wire/challenges.ts';
import { ObjectiveSortOption } from '../../cards/search/options/optionEnums.ts';
import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVZDCCategoryDTO } from '../data/QVZDCCategoryDTO.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCService } from '../data/QVZDCService.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';

/** The orders of the sets, as the list of options for them has them. */
export const ZDCSortOption = ObjectiveSortOption;
export type ZDCSortOption = ObjectiveSortOption;

type Comparison = (a: QVZDCSetEntity, b: QVZDCSetEntity) => number;

/**
 * Sets that expire come first, because false counts as 0 and true as 1; among equals the earlier
 * end wins.
 */
const compareEnds: Comparison = (a, b) => Number(a.notExpirable) - Number(b.notExpirable) || a.endTime - b.endTime;

/**
 * A comparison that yields 0 is falsy, so || passes a tie on to the next criterion.
 */
const comparisons: Readonly<Record<ZDCSortOption, Comparison>> = {
  [ZDCSortOption.EXPIRY]: (a, b) => compareEnds(a, b) || a.priority - b.priority,
  [ZDCSortOption.RECENT]: (a, b) => b.startTime - a.startTime || a.priority - b.priority,
  [ZDCSortOption.NONE]: (a, b) =>
    Number(a.isComplete()) - Number(b.isComplete()) ||
    Number(b.isFeatured) - Number(a.isFeatured) ||
    a.priority - b.priority ||
    compareEnds(a, b),
};

/** The sets that the hub lists. As long as there is something to learn from the first ones, there are no others. */
export class QVZDCSetsViewModel extends QVViewModel {
  sortBy: ZDCSortOption = ZDCSortOption.NONE;
  private readonly sets = new KXHashTable<QVZDCSetEntity>();
  private readonly categories = new KXIterator<QVZDCCategoryDTO>();
  /** When the periods end that run now, by the sets that start over with each; in seconds. */
  private readonly periodEnds = new Map<QVZDCSetEntity, number>();

  constructor(sets: readonly QVZDCSetEntity[] = [], categories: readonly QVZDCCategoryDTO[] = []) {
    super();
    this.resetCollections(sets, categories);
  }

  /** The first category becomes the current one. */
  resetCollections(sets: readonly QVZDCSetEntity[], categories: readonly QVZDCCategoryDTO[]): void {
    this.sets.clear();
    for (const set of sets) this.sets.set(set.id, set);
    // The iterator gets a copy, so the caller's readonly array stays out of its hands.
    this.categories.resetCollection([...categories]);
    // The ends are keyed by entity, and the entities of the former list would otherwise be kept
    // alive here.
    this.periodEnds.clear();
  }

  getTutorialSets(): QVZDCSetEntity[] {
    return this.sets.values().filter(({ tutorial }) => tutorial);
  }

  areTutorialSetsComplete(): boolean {
    // With no tutorial sets, every() is true for the empty list and the categories are open.
    return this.getTutorialSets().every((set) => set.isComplete());
  }

  getCategories(): QVZDCCategoryDTO[] {
    return this.areTutorialSetsComplete() ? this.categories.values() : [];
  }

  getCurrentCategory(): QVZDCCategoryDTO | undefined {
    return this.areTutorialSetsComplete() ? this.categories.current() : undefined;
  }

  /**
   * Unlike getCurrentCategory, this answers with the iterator's index even while tutorial sets are
   * unfinished.
   */
  getCurrentCategoryIndex(): number {
    return this.categories.getIndex();
  }

  getCategoryByIndex(index: number): QVZDCCategoryDTO | undefined {
    return this.getCategories()[index];
  }

  setCurrentCategoryIndex(index: number): void {
    // An index without a category is ignored and the current one stays. As the lookup goes through
    // getCategories, nothing can be chosen during the tutorial either.
    if (this.getCategoryByIndex(index)) this.categories.setIndex(index);
  }

  setCategoryById(id: number): void {
    this.setCurrentCategoryIndex(this.categories.indexOf((category) => category.id === id));
  }

  getSetsByCurrentCategory(): QVZDCSetEntity[] {
    // Ids in a category for which there is no set are dropped, since flatMap flattens the empty
    // array away.
    const sets = this.areTutorialSetsComplete()
      ? (this.getCurrentCategory()?.setIds ?? []).flatMap((id) => this.sets.get(id) ?? [])
      : this.getTutorialSets();
    return sets.toSorted(comparisons[this.sortBy]);
  }

  /** To be called every second. Only the back end counts how often a set was completed, and it isn't asked for this. */
  updateSetRepeatability(): void {
    const now = getCurrentSecond();
    for (const set of this.sets.values()) {
      if (set.repeatabilityMode !== ZDCRepeatabilityMode.REFRESH) continue;
      const end = this.periodEnds.get(set);
      // A period still runs in the second in which it ends. With an end of 100, nothing happens at
      // 100; at 101 the count is reset and the next end noted.
      if (end !== undefined && end >= now) continue;
      // Without a noted end this is the first look at the set, and its count still stands.
      if (end !== undefined) set.timesCompleted = 0;
      this.periodEnds.set(set, now + set.getRefreshTimeRemaining());
    }
  }

  /** Whoever observes the answer finds the new sets here. */
  requestSets(): ReturnType<QVZDCService['requestSets']> {
    const request = services.ZDC.requestSets();
    this._trackRequest(request, true, ({ success, data }) => {
      // A failed request leaves the former sets and categories in place.
      if (success && data) this.resetCollections(data.sets, data.categories);
    });
    return request;
  }

  requestChallengesForSet(set: QVZDCSetEntity): ReturnType<QVZDCService['requestChallengesForSet']> {
    const request = services.ZDC.requestChallengesForSet(set);
    this._trackRequest(request);
    return request;
  }

  loadChallenge(challenge: QVZDCChallengeEntity): ReturnType<QVZDCService['loadChallenge']> {
    const request = services.ZDC.loadChallenge(challenge);
    this._trackRequest(request);
    return request;
  }

  cancelRequests(): void {
    this.stopTrackingRequests();
  }
}
