/*
 * Answers calls for evolutions from the repository while its cache will do, and otherwise asks the
 * back end and stores the answer before listing it. Both ways end in listSlots, so callers get
 * entities from the repository, not raw records. The repository is the shared state: its expiry,
 * known searches, isFull and requiresHubCall decide whether a call goes out. A new answer has to
 * pass through renewCache before its slots are stored.
 */
import type { UrlValue } from '../../../backend/requests/HttpUtils.ts';
import type { QVBrixRequestQueueService } from '../../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../../backend/session/JWAuthenticationService.ts';
import { AcademySlotState } from '../../../core/constants/academyEnums.ts';
import type { QVItemDomainRepository } from '../../../items/piles/QVItemDomainRepository.ts';
import { QVItemEntityFactory } from '../../../items/records/QVItemEntityFactory.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import { QVGameDAO } from '../../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../../backend/requests/results.ts';
import { QVAcademyFactory, type SlotRecord } from '../QVAcademyFactory.ts';
import type { QVAcademyRepository } from '../QVAcademyRepository.ts';
import { QVAcademySlotSearchCriteriaDTO } from '../QVAcademySlotSearchCriteriaDTO.ts';
import type { QVAcademyCategoryDTO } from '../records/QVAcademyCategoryDTO.ts';
import type { AcademyHub, HubAnswer, NoticesAnswer, SlotIds, SlotList, SlotsAnswer } from './academyAnswers.ts';

const { NOT_STARTED, STARTED, UNKNOWN } = AcademySlotState;

/**
 * Fills up a hub that is answered from the cache, where only slots and isFull are read from the
 * repository. A zero or an empty list here means that nothing is reported, not that the user has
 * none.
 */
const nothingNew: Omit<AcademyHub, keyof SlotList> = {
  activeSlotsCount: 0,
  activeSlotIds: [],
  activeTimedSlotIds: [],
  availableSlotsCount: 0,
  categories: [],
  disabledSlotIds: [],
  disabledWithProgressSlotIds: [],
  expiredSlotIds: [],
  inactiveSlotsCount: 0,
  inactiveSlotIds: [],
  strippedSlotIds: [],
  temporarySlots: [],
};

/** Reads which evolutions there are, and keeps them for a while. */
export abstract class AcademyLoads extends QVGameDAO {
  protected readonly _itemFactory = new QVItemEntityFactory();
  /**
   * Takes _itemFactory, so that field has to stay above this one: fields are initialised from top
   * to bottom.
   */
  protected readonly _factory = new QVAcademyFactory(this._itemFactory);

  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    protected readonly academyRepo: QVAcademyRepository,
    protected readonly _itemRepo: QVItemDomainRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  /** With the evolutions that the user has begun or, when there are none, some of the others. */
  getHub(criteria: QVAcademySlotSearchCriteriaDTO): Load<AcademyHub | undefined> {
    const search = this.createSearch(criteria, { slotStatus: criteria.slotStatus });
    if (this.isAtHand(criteria)) {
      return answerFromCache<AcademyHub | undefined>({ ...nothingNew, ...this.listSlots(search) });
    }
    const request = { path: '/academy/hub/v2', query: this.getUrlParams(criteria) };
    // An empty answer is passed on as it is and leaves the repository untouched.
    return this._ask<HubAnswer, AcademyHub | undefined>(request, (body) => body && this.takeHub(body, search));
  }

  getSlottedSlots(criteria: QVAcademySlotSearchCriteriaDTO): Load<SlotList | undefined> {
    const search = this.createSearch(criteria, { slotStatus: criteria.slotStatus });
    if (this.isAtHand(criteria)) return answerFromCache<SlotList | undefined>(this.listSlots(search));
    const request = { path: '/academy/active', query: this.getUrlParams(criteria) };
    return this._ask<SlotsAnswer & NoticesAnswer, SlotList | undefined>(request, (body) => {
      if (!body) return undefined;
      this.renewCache();
      this.takeNotices(body);
      this.takeSlots(body.slots, search);
      return this.listSlots(search);
    });
  }

  /**
   * Stricter than isAtHand: the search has to be known and the repository full, where there one of
   * the two is enough. An empty answer gives an empty list that isn't full, so callers needn't
   * handle undefined.
   */
  getSlotsByCategory(criteria: QVAcademySlotSearchCriteriaDTO): Load<SlotList> {
    const { academyRepo } = this;
    const { categoryId } = criteria;
    const search = this.createSearch(criteria, { categoryId });
    if (!academyRepo.isCacheExpired() && academyRepo.isCachedSearch(criteria) && academyRepo.isFull) {
      return answerFromCache(this.listSlots(search));
    }
    const request = { path: `/academy/category/${categoryId}`, query: this.getUrlParams(criteria) };
    return this._ask<SlotsAnswer, SlotList>(request, (body) => {
      if (!body) return { slots: [], isFull: false };
      this.renewCache();
      this.takeSlots(body.slots, search);
      // The category may be gone.
      if (readList(body.slots).length === 0 && categoryId !== undefined) academyRepo.requiresHubCall = true;
      return this.listSlots(search);
    });
  }

  getActiveSlotIds(): SlotIds {
    return this.academyRepo.activeSlotIds;
  }

  getActiveTimedSlotIds(): SlotIds {
    return this.academyRepo.activeTimedSlotIds;
  }

  getInactiveSlotIds(): SlotIds {
    return this.academyRepo.inactiveSlotIds;
  }

  getCategories(): QVAcademyCategoryDTO[] {
    return this.academyRepo.getCategories();
  }

  /**
   * The category isn't among these, as getSlotsByCategory puts it in the path. UNKNOWN becomes
   * undefined instead of being passed on as a status.
   */
  getUrlParams({ offset, count, sort, slotStatus }: QVAcademySlotSearchCriteriaDTO): Record<string, UrlValue> {
    return { offset, count, sortOrder: sort, slotStatus: slotStatus === UNKNOWN ? undefined : slotStatus };
  }

  /**
   * Makes a copy, so the caller's criteria stay as they were when takeHub sets another slotStatus.
   */
  private createSearch(
    { count, offset, sort }: QVAcademySlotSearchCriteriaDTO,
    details: Partial<QVAcademySlotSearchCriteriaDTO>,
  ): QVAcademySlotSearchCriteriaDTO {
    return Object.assign(new QVAcademySlotSearchCriteriaDTO(), { count, offset, sort, ...details });
  }

  /**
   * requiresHubCall outweighs a cache that is still fresh: getSlotsByCategory sets it after an
   * answer without slots, and takeHub clears it.
   */
  private isAtHand(criteria: QVAcademySlotSearchCriteriaDTO): boolean {
    const { academyRepo } = this;
    if (academyRepo.requiresHubCall || academyRepo.isCacheExpired()) return false;
    return academyRepo.isCachedSearch(criteria) || academyRepo.isFull;
  }

  private listSlots(search: QVAcademySlotSearchCriteriaDTO): SlotList {
    return { slots: this.academyRepo.getSlots(search), isFull: this.academyRepo.isFull };
  }

  /** What was looked for before the cache expired has to be looked for again. */
  private renewCache(): void {
    // Checked before the timestamp is set, since with the new one the cache would no longer count
    // as expired and the old searches would stay.
    if (this.academyRepo.isCacheExpired()) this.academyRepo.cachedSearches = [];
    this.academyRepo.setCacheTimestamp(Date.now());
  }

  private takeHub(body: HubAnswer, search: QVAcademySlotSearchCriteriaDTO): AcademyHub {
    const { academyRepo } = this;
    const { availableSlotsCount = 0 } = body;
    const activeSlotIds = readList(body.activeSlotIds);
    const activeTimedSlotIds = readList(body.activeTimedSlotIds);
    const inactiveSlotIds = readList(body.inactiveSlotIds);
    // Two active ids and one inactive make 3; with 10 available, totalSlotCount becomes 13. The
    // timed ids aren't added here, but activeSlotsCount below takes them in, each id once: [1, 2]
    // and [2, 5] make 3.
    const startedSlotsCount = activeSlotIds.length + inactiveSlotIds.length;
    academyRepo.requiresHubCall = false;
    this.renewCache();
    academyRepo.totalSlotCount = startedSlotsCount + availableSlotsCount;
    Object.assign(academyRepo, { activeSlotIds, activeTimedSlotIds, inactiveSlotIds });
    this.takeNotices(body);
    this.takeSlots(body.slots, search);
    academyRepo.setCategories(this._factory.createCategories(body.categories));
    // Set only now, because takeSlots has to compare and store under the status that was asked
    // for. The list below then holds begun evolutions, even if the only one is inactive, or those
    // not begun when there is none.
    search.slotStatus = startedSlotsCount > 0 ? STARTED : NOT_STARTED;
    return {
      ...this.listSlots(search),
      activeSlotsCount: new Set([...activeSlotIds, ...activeTimedSlotIds]).size,
      activeSlotIds,
      activeTimedSlotIds,
      availableSlotsCount,
      categories: academyRepo.getCategories(),
      disabledSlotIds: readList(body.disabledSlotIds),
      disabledWithProgressSlotIds: readList(body.disabledWithProgressSlotIds),
      expiredSlotIds: readList(body.expiredSlotIds),
      inactiveSlotsCount: inactiveSlotIds.length,
      inactiveSlotIds,
      strippedSlotIds: readList(body.strippedSlotIds),
      temporarySlots: this._factory.createSlots(body.extraNotificationSlots),
    };
  }

  /**
   * Replaces the lists instead of adding to them, so an id that is no longer named drops out. The
   * spread gives the repository arrays of its own, apart from the answer.
   */
  private takeNotices(body: NoticesAnswer): void {
    const { academyRepo } = this;
    academyRepo.disabledSlotIds = [...readList(body.disabledSlotIds)];
    academyRepo.disabledWithProgressSlotIds = [...readList(body.disabledWithProgressSlotIds)];
    academyRepo.expiredSlotIds = [...readList(body.expiredSlotIds)];
    academyRepo.strippedSlotIds = [...readList(body.strippedSlotIds)];
    academyRepo.rewardReadySlotIds = [...readList(body.rewardReadySlotIds)];
  }

  /** An answer that is less than a page names all that there is: what the app knew besides is gone. */
  private takeSlots(records: readonly SlotRecord[] | undefined, search: QVAcademySlotSearchCriteriaDTO): void {
    const named = new Set(readList(records).map(({ id }) => id));
    // With a count of 20, an answer from offset 0 that names 3 evolutions is complete, and the
    // others listed for this search are removed. With 20 named there may be a further page, and
    // from offset 20 the first page isn't in the answer, so nothing is removed.
    if (search.offset === 0 && named.size < search.count) {
      for (const { id } of this.academyRepo.getSlots(search)) if (!named.has(id)) this.academyRepo.removeSlotById(id);
    }
    this.academyRepo.addSlots(this._factory.createSlots(records), search);
  }
}
