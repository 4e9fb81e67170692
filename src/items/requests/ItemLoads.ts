import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import { factories } from '../../registries.ts';
import { ItemPile, LimitedUseType } from '../enums/itemEnums.ts';
import { QVDiscardedRepository } from '../piles/QVDiscardedRepository.ts';
import type { QVItemDomainRepository } from '../piles/QVItemDomainRepository.ts';
import type { ItemRecord } from '../records/ItemRecord.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import type { DiscardedItemRecord } from '../records/QVItemEntityFactory.ts';
import { QVRewardFactory } from '../rewards/QVRewardFactory.ts';
import type { QVSearchCriteriaDTO } from '../search/QVSearchCriteriaDTO.ts';
import { readAuctions, readItems, type AuctionsAnswer, type Items, type ItemsAnswer } from './itemAnswers.ts';
import { QVGameDAO, type GameRequest } from '../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';
import { getNearestSecond } from '../../core/utils/seconds.ts';
import { toConceptQuery, toMarketQuery } from './searchQueries.ts';

interface FoundItems extends Items {
  /** Whether there are no further items that fit. */
  readonly endOfList: boolean;
}

export interface PlayerPicks extends Items {
  /** How many of the players the user may keep. */
  readonly availablePicks: number;
}

interface DiscardedItems extends Items {
  /** When the number of restores starts anew, in seconds. */
  readonly endTimestamp: number;
  readonly hasMore: boolean;
  readonly restoresLeft: number;
}

/** A reward of the season that is an item of the game mode. */
export interface SeasonItemReward {
  /** The item's definition id. */
  readonly value: number;
  readonly loan: number;
  readonly loanType: LimitedUseType;
  qvItem: QVItemEntity | null;
}

/** How a pile is loaded, and what of it the caller wants. */
interface PileLoad<Body> {
  readonly pile: ItemPile;
  readonly request: GameRequest;
  readonly store: (body: Body) => void;
  readonly list: () => readonly QVItemEntity[];
}

interface StorageAnswer extends ItemsAnswer {
  readonly maxSize?: number;
}

export interface PlayerPicksAnswer extends ItemsAnswer {
  readonly availablePicks?: number;
}

interface DiscardedAnswer {
  readonly discardedPlayers?: readonly DiscardedItemRecord[];
  /** In seconds. */
  readonly timeLeft?: number;
  readonly restoresLeft?: number;
}

const { KEY } = QVServerSettingsRepository;

const noDiscardedItems: DiscardedItems = { endTimestamp: 0, hasMore: false, items: [], restoresLeft: 0 };

const toItems = (items: readonly QVItemEntity[]): Items => ({ items });

/** In universal time, to the second. */
function toDateText(time: number): string {
  return new Date(time).toISOString().replace(/\.\d+/, '');
}

/** The half of the item requests that only reads. What belongs to one of the user's piles stays in its cache. */
export abstract class ItemLoads extends QVGameDAO {
  protected readonly discardedRepo = new QVDiscardedRepository();
  protected readonly rewardFactory = new QVRewardFactory(factories.Item);

  constructor(
    authDelegate: JWAuthenticationService,
    protected readonly itemRepo: QVItemDomainRepository,
  ) {
    super(authDelegate);
  }

  /** Forgets the user's items. */
  clearCache(): void {
    this.discardedRepo.reset();
    this.itemRepo.reset();
  }

  /** Players can have been discarded on a console. */
  outdateDiscardedItems(): void {
    this.discardedRepo.forgetPages();
  }

  getTransferPile(): Load<Items> {
    const load: PileLoad<AuctionsAnswer> = {
      pile: ItemPile.TRANSFER,
      request: { path: '/tradepile', isLive: true },
      store: (body) => {
        const items = readAuctions(body);
        for (const item of items) item.pile = ItemPile.TRANSFER;
        this.itemRepo.setTransferItems(items);
      },
      list: () => this.itemRepo.getTransferItems(),
    };
    return this.loadPile(load, toItems);
  }

  getUnassignedPile(): Load<Items> {
    const load: PileLoad<ItemsAnswer> = {
      pile: ItemPile.PURCHASED,
      request: { path: '/purchased/items' },
      store: (body) => this.itemRepo.setUnassignedItems(readItems(body)),
      list: () => this.itemRepo.getUnassignedItems(),
    };
    return this.loadPile(load, toItems);
  }

  /** All that the user watches, or only what was won. */
  getWatchPile(wantsAll = true): Load<Items> {
    const load: PileLoad<AuctionsAnswer> = {
      pile: ItemPile.INBOX,
      request: { path: '/watchlist', isLive: true },
      store: (body) => this.itemRepo.setWatchedItems(readAuctions(body)),
      list: () => this.itemRepo.getWatchedItems().filter((item) => wantsAll || item.getAuctionData().isWon()),
    };
    return this.loadPile(load, toItems);
  }

  /** The back end lists the whole storage; the app searches it. */
  searchStorageItems(criteria: QVSearchCriteriaDTO): Load<FoundItems> {
    const load: PileLoad<StorageAnswer> = {
      pile: ItemPile.STORAGE,
      request: {
        path: '/storagepile',
        query: { skuMode: 'VOQ' },
        isLive: true,
        feature: KEY.STORAGE_PILE_ENABLED,
      },
      store: (body) => {
        if (body.maxSize) this.itemRepo.setPileSize(ItemPile.STORAGE, body.maxSize);
        this.itemRepo.setStorageItems(readItems(body));
      },
      list: () => this.itemRepo.searchStorage(criteria),
    };
    return this.loadPile(load, (items): FoundItems => ({ endOfList: true, items }));
  }

  getItemDataById(ids: readonly number[]): Load<Items> {
    return this._ask<ItemsAnswer, Items>({ path: '/item', query: { idList: ids } }, (body) => toItems(readItems(body)));
  }

  /** The item that all copies are like. */
  getItemDataByDefId(definitionId: number): Load<{ readonly item: QVItemEntity | undefined }> {
    const request = { path: '/defid', query: { defId: definitionId } };
    return this._ask<{ itemData?: readonly ItemRecord[] }, { item: QVItemEntity | undefined }>(request, (body) => ({
      item: body && factories.Item.createItem(body.itemData?.[0]),
    }));
  }

  /** The players of whom the user has still to choose. */
  getItemsPendingSelection(): Load<PlayerPicks> {
    return this._ask<PlayerPicksAnswer, PlayerPicks>({ path: '/playerpicks/pending' }, (body) => ({
      availablePicks: body ? (body.availablePicks ?? 1) : 0,
      items: readItems(body),
    }));
  }

  /** Gives rewards of the season their items; one that the back end doesn't know keeps what it had. */
  getMetaRewardItemData<Reward extends SeasonItemReward>(
    rewards: readonly Reward[],
  ): Load<{ readonly rewards: readonly Reward[] }> {
    const itemIds = [...new Set(rewards.map(({ value }) => value))];
    const request = { path: '/metaRewards/items/attributes', query: { itemIds } };
    return this._askForList<ItemRecord, { rewards: readonly Reward[] }>(request, (entries = []) => {
      for (const reward of rewards) {
        const entry = entries.find(({ resourceId }) => resourceId === reward.value);
        if (entry) reward.qvItem = this.createSeasonItem(entry, reward);
      }
      return { rewards };
    });
  }

  /** The players that were discarded on the day that ends at the given time, as far as they have been listed. */
  getDiscardedItems(pageSize: number, end: number, continuation = ''): Load<DiscardedItems> {
    const start = this.discardedRepo.getDayBefore(end);
    const describe = (): DiscardedItems => ({
      endTimestamp: this.discardedRepo.endTimestamp,
      hasMore: this.discardedRepo.getPageCacheHasMore(start, continuation),
      items: this.discardedRepo.getAllPagesItemsForDay(start),
      restoresLeft: this.discardedRepo.restoresLeft,
    });
    if (!this.discardedRepo.isDiscardedCacheExpired(start, continuation)) return answerFromCache(describe());

    const request = {
      path: '/discarded/players',
      query: { endDate: toDateText(end), startDate: toDateText(start), continuation: continuation || undefined },
      feature: KEY.UNDO_DISCARD_ENABLED,
    };
    return this._ask<DiscardedAnswer, DiscardedItems>(request, (body) => {
      if (!body) return noDiscardedItems;
      const { discardedPlayers = [], timeLeft = 0, restoresLeft = 0 } = body;
      const now = getNearestSecond();
      const items = factories.Item.generateItemsFromDiscardData(discardedPlayers);
      this.discardedRepo.setPageCache(start, continuation, items, now, items.length === pageSize);
      Object.assign(this.discardedRepo, { endTimestamp: now + timeLeft, restoresLeft });
      return describe();
    });
  }

  getRemainingRestores(): number {
    return this.discardedRepo.restoresLeft;
  }

  /** In seconds; 0 before the discarded players have been listed. */
  getRestoreCycleRefreshTime(): number {
    return this.discardedRepo.endTimestamp;
  }

  /** Finds players whether or not the user has them. */
  searchConceptItems(criteria: QVSearchCriteriaDTO): Load<FoundItems> {
    const request = { path: '/defid', query: toConceptQuery(criteria) };
    return this._ask<ItemsAnswer, FoundItems>(request, (body) => {
      const items = readItems({ itemData: body?.itemData });
      return { endOfList: body !== undefined && items.length < criteria.count, items };
    });
  }

  searchTransferMarket(criteria: QVSearchCriteriaDTO): Load<Items> {
    const request = {
      path: '/transfermarket',
      query: toMarketQuery(criteria),
      isLive: true,
      feature: KEY.TRADING_ENABLED,
    };
    return this._ask<AuctionsAnswer, Items>(request, (body) => toItems(readAuctions(body)));
  }

  private loadPile<Body extends object, Records>(
    { pile, request, store, list }: PileLoad<Body>,
    describe: (items: readonly QVItemEntity[]) => Records,
  ): Load<Records> {
    if (!this.itemRepo.isDirty(pile)) return answerFromCache(describe(list()));
    return this._ask<Body, Records>(request, (body, { maxAge }) => {
      if (!body) return describe([]);
      store(body);
      this.itemRepo.setCacheTimestamp(pile, Date.now(), maxAge || undefined);
      return describe(list());
    });
  }

  private createSeasonItem(entry: ItemRecord, { loan, loanType }: SeasonItemReward): QVItemEntity {
    const loanName = LimitedUseType[loanType];
    return loanType === LimitedUseType.NONE || loanName === undefined
      ? this.rewardFactory.createRewardItem(entry)
      : this.rewardFactory.createRewardItem(entry, loan, loanName);
  }
}
