import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { QVHttpResponseDTO } from '../../backend/requests/QVHttpResponseDTO.ts';
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import type { ServiceResult } from '../../backend/requests/results.ts';
import { aboutItems } from '../../cards/aboutItems.ts';
import type { ItemMovement } from '../../core/base/AppNotification.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { ItemPile } from '../../items/enums/itemEnums.ts';
import type { EvolutionRemoval } from '../../evolutions/data/requests/academyAnswers.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { ItemIds } from '../../items/requests/QVTransfersDAO.ts';
import { services } from '../../registries.ts';
import { askInPopup, type Question } from '../../ui/popups/askInPopup.ts';
import { findCritical, handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';

type Removal = QVHttpResponseDTO<EvolutionRemoval | undefined>;

type Destination = typeof ItemPile.TRANSFER | typeof ItemPile.CLUB | typeof ItemPile.STORAGE;

const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

const bidRefusals: Readonly<Partial<Record<number, string>>> = {
  [BrixErrorCode.PERMISSION_DENIED]: 'popup.error.item.bidDenied',
  [BrixErrorCode.STATE_INVALID]: 'popup.error.item.InvalidState',
  [BrixErrorCode.NO_TRADE_EXISTS]: 'popup.error.item.InvalidState',
  [BrixErrorCode.INVALID_OWNER]: 'popup.error.tradetoken.BidYourCard',
  [BrixErrorCode.CARD_IN_TRADE]: 'popup.error.tradetoken.ItemInTradeOffer',
  [BrixErrorCode.NOT_ENOUGH_CREDIT]: 'popup.error.auctionInsufficientCoins',
  [BrixErrorCode.SERVICE_IS_DISABLED]: 'popup.error.auctioninfo.tradingdisabled',
};

const moveTexts: Readonly<Record<Destination, Readonly<Record<'none' | 'one' | 'several', string>>>> = {
  [ItemPile.TRANSFER]: {
    none: 'notification.item.noneToTradePile',
    one: 'notification.item.oneToTradePile',
    several: 'notification.item.allToTradePile',
  },
  [ItemPile.CLUB]: {
    none: 'notification.item.noneToClub',
    one: 'notification.item.oneToClub',
    several: 'notification.item.allToClub',
  },
  [ItemPile.STORAGE]: {
    none: 'notification.item.noneToStorage',
    one: 'notification.item.oneToStorage',
    several: 'notification.item.allToStorage',
  },
};

/** After these the caller leaves the market or the session ends, and the user hears of it there. */
function endsMarket(result: QVServiceResponseDTO): boolean {
  return result.error?.code === BrixErrorCode.LOCKED_TRANSFER_MARKET || findCritical(result) !== undefined;
}

/** Where there is no room for what the bid brings, the caller offers to make some. */
function explainBid(result: QVServiceResponseDTO): void {
  const { success, status, error, isExplained } = result;
  if (success || isExplained || endsMarket(result) || error?.code === BrixErrorCode.DESTINATION_FULL) return;
  if (status === HttpStatusCode.RATE_LIMIT) tell(NEGATIVE, 'popup.error.RateLimitBody');
  else tell(NEGATIVE, bidRefusals[error?.code ?? 0] ?? 'notification.error.item.bid');
}

function tellMoved(moved: readonly QVItemEntity[], destination: Destination): void {
  const [item] = moved;
  const { none, one, several } = moveTexts[destination];
  if (!item) tell(NEUTRAL, none);
  else if (moved.length > 1) tell(NEUTRAL, several, [moved.length], { count: moved.length });
  else if (destination !== ItemPile.TRANSFER) tell(NEUTRAL, one);
  else if (item.isManager()) tell(NEUTRAL, 'notification.manager.toTradePile', [], { gender: item.gender });
  else if (item.isPlayer()) tell(NEUTRAL, 'notification.player.toTradePile', [], { gender: item.gender });
  else tell(NEUTRAL, one);
}

/** Does things with items, and tells the user what has become of it; what follows on screen is up to the caller. */
export class QVItemActionController extends KXObject {
  /** The services answer a double tap with the observable that the first tap got; the user reads of it once. */
  private readonly explained = new WeakSet<object>();

  /** Where the market is closed to the user or the app can't go on, the caller has to act. */
  bid(item: QVItemEntity, amount: number): ServiceResult<ItemIds> {
    return this.explain(services.Item.bid(item, amount), explainBid);
  }

  combineLoans(item: QVItemEntity): ServiceResult<ItemIds> {
    return this.explain(services.Item.combineLoans(item), ({ success, isExplained }) => {
      if (!success && !isExplained) tell(NEGATIVE, 'notification.error.item.combineLoans');
    });
  }

  toggleFavorite(item: QVItemEntity): ServiceResult<undefined> {
    const answer = services.Item.toggleFavorite(item);
    void waitUnderShield(answer);
    return this.explain(answer, ({ success, isExplained }) => {
      if (!success && !isExplained) tell(NEGATIVE, 'notification.error.item.toggleFavorite');
    });
  }

  /** The count is how many to sell of a stack in the club. */
  discard(item: QVItemEntity, count?: number): ServiceResult<ItemIds> {
    return this.explain(services.Item.discard(item, count), ({ success, isExplained }) => {
      if (!success && !isExplained) tell(NEGATIVE, 'notification.error.item.discard');
    });
  }

  move(items: QVItemEntity | readonly QVItemEntity[], destination: Destination): ServiceResult<ItemMovement> {
    return this.explain(services.Item.move(items, destination), (result) => {
      const { success, data } = result;
      if (!success || !data) {
        if (!handleCritical(result) && !result.isExplained) tell(NEGATIVE, 'notification.item.moveFailed');
      } else if (items instanceof QVItemEntity) {
        tellMoved([items], destination); // one that was taken out of a stack has another id now
      } else {
        tellMoved(
          items.filter(({ id }) => data.itemIds.includes(id)),
          destination,
        );
      }
    });
  }

  /** Puts an auction on the watch list. */
  target(item: QVItemEntity): ServiceResult<ItemIds> {
    return this.explain(services.Item.target(item), ({ success, status, error }) => {
      if (success) tell(NEUTRAL, 'notification.item.watched');
      else if (error?.code === BrixErrorCode.PERMISSION_DENIED) tell(NEGATIVE, 'popup.error.watch.PermissionDenied');
      else if (status === HttpStatusCode.CONFLICT) tell(NEGATIVE, 'popup.error.watch.ItemNoLongerAvailable');
    });
  }

  untarget(item: QVItemEntity): ServiceResult<ItemIds> {
    return this.explain(services.Item.untarget(item), ({ success, error }) => {
      if (success) tell(NEUTRAL, 'notification.item.unwatched');
      else if (error?.code === BrixErrorCode.PERMISSION_DENIED) tell(NEGATIVE, 'popup.error.unwatch.PermissionDenied');
    });
  }

  /** Makes a player as he or she was before all evolutions. */
  removeAllEvolutionUpgrades(item: QVItemEntity): KXObservable<[answer: Removal]> {
    const { Localization } = services;
    const question = {
      subject: aboutItems([item]),
      isLoss: true,
      title: Localization.localize('evolutions.removeallupgrades.confirmpopup.title'),
      body: Localization.localize('evolutions.removeallupgrades.confirmpopup.body.transferlist'),
      confirm: Localization.localize('common.dialog.confirm'),
      cancel: Localization.localize('common.dialog.cancel'),
    };
    const check = () => this.isAsShown(item);
    return this.removeAfter(question, check, async () => {
      const answer = await waitUnderShield(services.Academy.removeEvoUpgrade(item.id, false, true));
      if (answer.success) tell(POSITIVE, 'notification.evolutions.removeAllUpgrades');
      else if (!answer.isExplained) tell(NEGATIVE, 'notification.evolutions.removeAllUpgrades.error');
      return answer;
    });
  }

  /**
   * Takes the last evolution back, or ends the one that is in progress. Whose record of the player lacks the id and the upgrades
   * hands over the id, and a check whether all is still as shown.
   */
  removeEvolutionUpgrade(
    item: QVItemEntity,
    isInProgress: boolean,
    itemId = item.id,
    check = () => this.isAsShown(item),
  ): KXObservable<[answer: Removal]> {
    const { Localization } = services;
    const question = isInProgress
      ? {
          title: Localization.localize('evolutions.cancelevolution.confirmpopup.title'),
          body: Localization.localize('evolutions.cancelevolution.confirmpopup.body'),
          confirm: Localization.localize('academy.button.cancelevolution'),
          cancel: Localization.localize('timeEvolution.cancelPopup.decline'),
        }
      : {
          title: Localization.localize('evolutions.removeupgrade.confirmpopup.title'),
          body: Localization.localize('evolutions.removeupgrade.confirmpopup.body'),
          confirm: Localization.localize('academy.button.removeupgrades'),
          cancel: Localization.localize('common.dialog.cancel'),
        };
    const ask = async (): Promise<Question> => {
      const { response } = await waitUnderShield(services.Academy.removeEvoUpgrade(itemId, true));
      const leavesClub = response?.lastEvoRemoved === true;
      const warning = leavesClub ? Localization.localize('evolutions.removeupgrade.leavesClub') : undefined;
      return { ...question, subject: aboutItems([item]), isLoss: true, warning };
    };
    return this.removeAfter(ask(), check, async () => {
      const answer = await resultOf(services.Academy.removeEvoUpgrade(itemId, false, false));
      if (answer.response?.lastEvoRemoved) tell(POSITIVE, 'notification.evolutions.removeUpgradeFinal');
      else if (answer.success) tell(POSITIVE, 'notification.evolutions.removeUpgrade');
      else if (!answer.isExplained) tell(NEGATIVE, 'notification.evolutions.removeUpgrade.error');
      return answer;
    });
  }

  /** Tells the outcome before the caller hears of it. */
  private explain<Data>(
    answer: ServiceResult<Data>,
    tellOutcome: (result: QVServiceResponseDTO<Data>) => void,
  ): ServiceResult<Data> {
    if (this.explained.has(answer)) return answer;
    this.explained.add(answer);
    return answer.observe(tellOutcome, (_, result) => {
      answer.unobserve(tellOutcome);
      tellOutcome(result);
    });
  }

  /**
   * Without the user's consent nothing is sent, and the answer is a failure without a status; also where an evolution has ended
   * or been taken back elsewhere, as the one before it would go.
   */
  private removeAfter(
    question: Question | Promise<Question>,
    check: () => Promise<boolean>,
    remove: () => Promise<Removal>,
  ): KXObservable<[answer: Removal]> {
    const outcome = new KXObservable<[answer: Removal]>();
    const work = async (): Promise<Removal> => {
      const { isConfirmed } = await askInPopup(await question);
      return isConfirmed && (await check()) ? remove() : new QVHttpResponseDTO<EvolutionRemoval | undefined>();
    };
    void work().then((answer) => outcome.notify(answer));
    return outcome;
  }

  private async isAsShown(item: QVItemEntity): Promise<boolean> {
    const { success, isExplained } = await waitUnderShield(services.Item.checkState(item));
    if (!success && !isExplained) tell(NEGATIVE, 'notification.evolutions.removeUpgrade.error');
    return success;
  }
}
