/*
 * Answers for live messages and those of the home hub, asking the DAO only when the expiry time in
 * the repository has passed. Hub messages are stored and served again; for live ones just the time
 * is kept, so a repeated call within 300 seconds yields none. Both live calls check the feature
 * switch first and are answered at once when it is off.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { answerAtOnce, createResult, fromCache, serve, type ServiceResult } from '../../backend/requests/results.ts';
import { RewardType } from '../../backend/wire/rewards.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import type { Messages, QVMessagesDAO } from './QVMessagesDAO.ts';
import { QVMessagesRepository } from './QVMessagesRepository.ts';

export interface LiveMessageNews extends Messages {
  /** Whether coins, or items, came with the messages. */
  readonly promoCoins: boolean;
  readonly promoItems: boolean;
}

const LIFETIME = 300 * MS_PER_SECOND;

/**
 * Stands in for three cases: live messages are switched off, were fetched a short while ago, or
 * could not be fetched.
 */
const nothingNew: LiveMessageNews = { messages: [], promoCoins: false, promoItems: false };
const disabled = { status: BrixErrorCode.SERVICE_IS_DISABLED };

/** The messages that greet the user, and those of the home hub. */
export class QVMessagesService extends KXObject {
  private repository = new QVMessagesRepository();

  constructor(private readonly messagesDAO: QVMessagesDAO) {
    super();
  }

  getLiveMessages(): ServiceResult<LiveMessageNews> {
    // Taken before the request. Read through `this` in the callback, an answer that arrives after
    // reset() would set the expiry for the next persona.
    const { repository } = this;
    if (!this.areLiveMessagesEnabled()) return answerAtOnce(createResult(nothingNew, disabled));
    if (!repository.isLiveMessagesExpired()) return answerAtOnce(createResult(nothingNew, fromCache));
    return serve(this.messagesDAO.getLiveMessages(), ({ success, response }) => {
      // A failure leaves the expiry as it was, so the next call asks the back end again without
      // waiting.
      if (!success || !response) return nothingNew;
      // Counted from the arrival of the answer: one that comes at 12:00:00 holds back further
      // requests up to 12:05:00.
      repository.setLiveMessagesCacheExpiration(Date.now() + LIFETIME);
      const { messages, promos } = response;
      return {
        messages,
        promoCoins: promos.includes(RewardType.COIN),
        promoItems: promos.includes(RewardType.ITEM),
      };
    });
  }

  readLiveMessage(id: number): ServiceResult<undefined> {
    if (!this.areLiveMessagesEnabled()) return answerAtOnce(createResult(undefined, disabled));
    return serve(this.messagesDAO.readLiveMessage(id), () => undefined);
  }

  /** While those at hand are fresh, they count whatever the number asked for. */
  getHubMessages(count: number): ServiceResult<Messages> {
    const { repository } = this;
    if (!repository.isHubMessagesExpired()) {
      return answerAtOnce(createResult({ messages: repository.getHubMessages() }, fromCache));
    }
    return serve(this.messagesDAO.getHubMessages(count), ({ success, response }) => {
      // Unlike for live messages, a failure gives undefined, so a caller can tell it from an empty
      // list. Nothing is stored, and the next call asks again.
      if (!success || !response) return undefined;
      repository.setHubMessages(response.messages);
      repository.setHubMessagesCacheExpiration(Date.now() + LIFETIME);
      return response;
    });
  }

  /** Forgets the persona. What is still to be answered belongs to the old repository and goes with it. */
  reset(): void {
    this.repository = new QVMessagesRepository();
  }

  private areLiveMessagesEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(QVServerSettingsRepository.KEY.LIVE_MESSAGING_ENABLED);
  }
}
