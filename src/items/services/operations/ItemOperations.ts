import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import {
  changedElsewhere,
  takeOver,
  type Announcement,
  type Load,
  type ServiceResult,
} from '../../../backend/requests/results.ts';
import { ClubItemTypeEnum } from '../../../backend/wire/items.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import type { QVObjectivesUpdateVO } from '../../../objectives/data/QVObjectivesUpdateVO.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemPile, ItemType } from '../../enums/itemEnums.ts';
import type { ItemId, QVItemEntity } from '../../records/QVItemEntity.ts';
import type { QVItemDAO } from '../../requests/QVItemDAO.ts';
import type { QVTransfersDAO } from '../../requests/QVTransfersDAO.ts';
import { ItemOperationLine, type Work } from './ItemOperationLine.ts';
import { findOut, tell } from '../../../ui/popups/messages.ts';

/** One item or several. */
export type ItemArgument = QVItemEntity | readonly QVItemEntity[];

const clubTypes: Partial<Record<ItemType, ClubItemTypeEnum>> = {
  [ItemType.PLAYER]: ClubItemTypeEnum.PLAYERS,
  [ItemType.MANAGER]: ClubItemTypeEnum.STAFF,
  [ItemType.KIT]: ClubItemTypeEnum.KITS,
  [ItemType.BADGE]: ClubItemTypeEnum.BADGES,
  [ItemType.BALL]: ClubItemTypeEnum.BALLS,
  [ItemType.STADIUM]: ClubItemTypeEnum.STADIA,
  [ItemType.VANITY]: ClubItemTypeEnum.VANITY,
};

/**
 * Who refuses something for what the items are now knows more of them than the app, and who never answered may have done it:
 * the piles have to be loaded anew.
 */
const surprises: readonly number[] = [
  HttpStatusCode.UNKNOWN,
  HttpStatusCode.FORBIDDEN,
  HttpStatusCode.NOT_FOUND,
  HttpStatusCode.CONFLICT,
];

/** For so long the app goes by what it knows of an item, in ms. */
const CERTAIN_TIME = 60_000;

/** Nothing when there is nothing to announce. */
function joinAnnouncements(announcements: readonly Announcement[]): Announcement | undefined {
  if (announcements.length === 0) return undefined;
  return () => {
    for (const announce of announcements) announce();
  };
}

/** Whether evolutions have made the same of both. Which of them goes on, the app notes by itself. */
function isSameState(one: QVItemEntity, other: QVItemEntity): boolean {
  const flags = { activeInEvolution: false, activeTrainingCamp: false };
  const [state, otherState] = [one, other].map(({ upgrades }) => JSON.stringify({ ...upgrades, ...flags }));
  return state === otherState;
}

/** How operations run, and how the user's piles follow what the back end says of them. */
export abstract class ItemOperations extends KXObject {
  private readonly line = new ItemOperationLine();
  /** What nobody could say of the last try, by name, with how it was before. */
  private readonly doubts = new Map<string, unknown>();

  constructor(
    protected readonly itemDao: QVItemDAO,
    protected readonly transfersDao: QVTransfersDAO,
  ) {
    super();
  }

  /** Forgets the user's items. */
  reset(): void {
    this.itemDao.clearCache();
    this.transfersDao.clearCache();
    this.doubts.clear();
  }

  /** Takes items out of their piles, of a stack that many. */
  removeItems(items: ItemArgument, count = 1): void {
    for (const item of ValueUtils.valToArray(items)) {
      if (item.isClubConsumable()) this.takeFromStack(item, count);
      else this.countInClub(item, -1);
      repositories.Item.removeItem(item);
    }
  }

  /** For what other services take from an item: fails where it isn't what the app shows, which the user is then told. */
  checkState(item: QVItemEntity): ServiceResult<undefined> {
    return this._run('check', [item], async (result) => {
      result.success = true;
      return this._findNews([item], result);
    });
  }

  /** Whether none of them is left to the user; nothing when that can't be known now. */
  areGone(ids: readonly ItemId[]): Promise<boolean | undefined> {
    return this._areGone(ids);
  }

  protected _run<Data>(name: string, items: readonly QVItemEntity[], work: Work<Data>): ServiceResult<Data> {
    return this.line.run(name, items, async (result) => {
      const announce = await work(result);
      const isRefused = !result.success && (result.status === HttpStatusCode.OK || surprises.includes(result.status));
      if (announce || !isRefused) return announce;
      const lost = await this.forgetLost(items);
      if (lost && !result.isExplained) {
        result.isExplained = true;
        tell(UINotificationType.NEUTRAL, 'notification.item.changedElsewhere');
      }
      return lost;
    });
  }

  protected _read<Data>(work: Work<Data>): ServiceResult<Data> {
    return this.line.read(work);
  }

  /** Takes over into the result how a request has gone. Answers what it brought; after a failure nothing. */
  protected async _ask<Content>(request: Load<Content>, result: QVServiceResponseDTO): Promise<Content | undefined> {
    const answer = await resultOf(request);
    ValueUtils.assignPropertyValues(answer, result);
    if (surprises.includes(answer.status)) {
      repositories.Item.setDirty();
      repositories.Item.getClub().setConsumableCacheStatus(false);
    }
    // Some were spent on a console.
    if (answer.error?.code === BrixErrorCode.NOT_ENOUGH_CREDIT) services.User.requestCurrencies();
    return answer.success ? answer.response : undefined;
  }

  /**
   * Carries out what would happen again if it was sent again, as when a copy out of a stack is sold. Where nobody could say what
   * came of the last try, that is found out first. `look` compares with how it was before the first one.
   */
  protected async _sendOnce<State>(
    name: string,
    result: QVServiceResponseDTO,
    before: State,
    send: () => Promise<unknown>,
    look: (before: State) => Promise<boolean | undefined>,
  ): Promise<boolean> {
    if (this.doubts.has(name)) {
      const earlier = this.doubts.get(name) as State;
      Object.assign(result, { success: false, status: HttpStatusCode.UNKNOWN });
      if ((await findOut(result, () => look(earlier))) || result.isExplained) {
        if (result.success) this.doubts.delete(name);
        return result.success;
      }
      this.doubts.delete(name);
    }
    await send();
    const isDone = await findOut(result, () => look(before));
    if (result.isExplained) this.doubts.set(name, before);
    return isDone;
  }

  /** Whether the club has them no longer; nothing when that can't be known now. */
  protected async _areGone(ids: readonly ItemId[]): Promise<boolean | undefined> {
    const found = await this._findItems(ids);
    return found && !found.some(({ id }) => ids.includes(id));
  }

  /** What the back end has of them now; nothing when that can't be known. */
  protected async _findItems(ids: readonly ItemId[]): Promise<readonly QVItemEntity[] | undefined> {
    const { success, response } = await resultOf(this.itemDao.getItemDataById(ids.map(Number)));
    return success ? (response?.items ?? []) : undefined;
  }

  /** Puts items into their piles. One that has no room for them, as far as the app knows, is loaded anew. */
  protected _addItems(items: readonly QVItemEntity[]): void {
    for (const item of items) {
      if (repositories.Item.addItem(item)) this.countInClub(item, 1);
      else repositories.Item.setDirty(item.pile);
      // How many of a grown stack can be traded, the back end knows.
      if (item.isClubConsumable()) repositories.Item.getClub().setConsumableCacheStatus(false);
    }
  }

  /** Takes over what has become of an item, wherever it is shown. */
  protected _renew(target: QVItemEntity, fresh: QVItemEntity): void {
    fresh.duplicateId = target.duplicateId; // items that are asked for by their ids don't tell of copies
    target.update(fresh);
    repositories.Item.update(target);
    target.onDataUpdated.notify(target);
    services.Squad.updateItemInSquads(target);
  }

  /**
   * The console plays on: what the app has known for a while is looked up before it leaves the club. Where something has changed
   * its place or its state, that shows from now on, the user is told, and nothing else is to be done: then this answers how to
   * announce it. Without an answer nothing is to be done either.
   */
  protected async _findNews(
    items: readonly QVItemEntity[],
    result: QVServiceResponseDTO,
  ): Promise<Announcement | undefined> {
    const old = items.filter((item) => !item.isClubConsumable() && Date.now() - item.asOf > CERTAIN_TIME);
    if (old.length === 0) return undefined;
    const answer = await this._ask(this.itemDao.getItemDataById(old.map(({ id }) => Number(id))), result);
    const findFresh = (item: QVItemEntity) => answer?.items.find(({ id }) => id === item.id);
    // Before the squad is asked for, whose answer renews the very records.
    const changed = old.filter((item) => {
      const fresh = findFresh(item);
      return fresh?.pile !== item.pile || !isSameState(item, fresh);
    });
    const newcomers = answer && (await services.Squad.findNewInActiveSquad(old));
    if (!newcomers) {
      result.success = false;
      return () => {};
    }
    const changes = old.flatMap((item) => {
      const fresh = findFresh(item);
      const isAsShown = fresh && !changed.includes(item) && !newcomers.includes(item);
      if (isAsShown) item.asOf = fresh.asOf;
      return isAsShown ? [] : this.takeNews(item, fresh);
    });
    const news = joinAnnouncements(changes);
    if (!news) return undefined;
    takeOver(result, changedElsewhere);
    result.isExplained = true;
    tell(UINotificationType.NEUTRAL, 'notification.item.changedElsewhere');
    return news;
  }

  protected _tellObjectives(updates: QVObjectivesUpdateVO | undefined): void {
    if (updates) getDefaultDispatcher().notify(AppNotification.OBJECTIVE_UPDATE, this, updates);
  }

  protected _showFailure(textKey: string, result: QVServiceResponseDTO): void {
    result.isExplained = true;
    tell(UINotificationType.NEGATIVE, textKey);
  }

  /** What is loaded of the club stays, so a refusal can be the first sign that something has left it on a console. */
  private async forgetLost(items: readonly QVItemEntity[]): Promise<Announcement | undefined> {
    const owned = items.filter((item) => item.pile === ItemPile.CLUB && !item.isClubConsumable());
    if (owned.length === 0) return undefined;
    const found = await this._findItems(owned.map(({ id }) => id));
    if (!found) return undefined;
    const changes = owned.flatMap((item) => {
      const fresh = found.find(({ id }) => id === item.id);
      return fresh?.pile === item.pile ? [] : this.takeNews(item, fresh);
    });
    return joinAnnouncements(changes);
  }

  private takeNews(item: QVItemEntity, fresh: QVItemEntity | undefined): Announcement {
    const { id, pile: sourcePile } = item;
    const dispatcher = getDefaultDispatcher();
    if (fresh?.pile === sourcePile) {
      this._renew(item, fresh);
      return () => {};
    }
    this.removeItems(item);
    services.Squad.resetSquadsCache();
    if (sourcePile === ItemPile.CLUB) services.Squad.removeItemsFromSquads(item);
    if (!fresh) {
      services.User.requestCurrencies(); // it may have been sold
      return () => dispatcher.notify(AppNotification.ITEM_DISCARD, this, { itemIds: [id] });
    }
    const { pile: destinationPile } = fresh;
    item.update(fresh);
    this._addItems([item]);
    const movement = { itemIds: [id], clubDuplicates: [], sourcePile, destinationPile, untradeableSwap: false };
    return () => dispatcher.notify(AppNotification.ITEM_MOVE, this, movement);
  }

  /** The item may be another record of the stack than the one that the club's cache holds. */
  private takeFromStack(item: QVItemEntity, count: number): void {
    const stack = repositories.Item.getClub().getItem(item.type, item.subtype, item.definitionId);
    for (const record of new Set([item, stack])) record?.decreaseStackCount(count);
  }

  /** By the club's statistics its cache tells whether it is complete. */
  private countInClub(item: QVItemEntity, change: number): void {
    if (item.pile !== ItemPile.CLUB) return;
    const stats = repositories.Item.getClub().getStats();
    const stat = stats.find(({ type }) => type === clubTypes[item.type]);
    stat?.setCount(stat.count + change);
  }
}
