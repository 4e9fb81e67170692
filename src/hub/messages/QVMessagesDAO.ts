/*
 * Fetches message templates for the live screen and the home hub, and reports live messages as
 * read. Raw records become entities in readMessages, which needs the persona because the names are
 * written into the texts on creation. The persona is taken before the request goes out, so an
 * answer is read for the user who asked.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { TamsaScreenEnum } from '../../backend/wire/messages.ts';
import { isWeb } from '../../core/appMain.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import { answerAtOnce, createAnswer, type Load } from '../../backend/requests/results.ts';
import { services } from '../../registries.ts';
import { QVTamsaMessageEntity, type MessageRecord } from './QVTamsaMessageEntity.ts';

export interface Messages {
  readonly messages: readonly QVTamsaMessageEntity[];
}

export interface LiveMessages extends Messages {
  /** The kinds of the rewards that came with them, of which the app doesn't know yet. */
  readonly promos: readonly string[];
}

interface MessagesAnswer {
  readonly messageList?: readonly MessageRecord[];
  readonly promoUpdate?: readonly string[];
}

const feature = QVServerSettingsRepository.KEY.LIVE_MESSAGING_ENABLED;

function readMessages(
  answer: MessagesAnswer | undefined,
  persona: QVPersonaEntity | undefined,
): QVTamsaMessageEntity[] {
  // Without a persona there are no names to put into the texts, so the result is empty even if
  // records came.
  if (!persona) return [];
  const messages = readList(answer?.messageList).map((record) => new QVTamsaMessageEntity(record, persona));
  return messages.filter((message) => !message.isEmpty); // in a layout that the app doesn't know
}

/** Asks for the messages that the game-mode back end hands on. */
export class QVMessagesDAO extends QVGameDAO {
  getLiveMessageScreenName(): TamsaScreenEnum {
    return isWeb() ? TamsaScreenEnum.WEB_LIVE : TamsaScreenEnum.ANDROID_LIVE;
  }

  getTamsaMessages(screen: TamsaScreenEnum): Load<LiveMessages> {
    const persona = services.User.getPersona();
    // Gifts are told of only once.
    const request = { path: '/livemessage/template', query: { screen }, isRead: false, feature };
    return this._ask<MessagesAnswer, LiveMessages>(request, (body) => {
      // Read apart from the messages, so promos are handed on even when no message is left after
      // filtering.
      const promos = readList(body?.promoUpdate);
      if (promos.length > 0) this.requestDelegate.noteChange();
      return { messages: readMessages(body, persona), promos };
    });
  }

  getLiveMessages(): Load<LiveMessages> {
    return this.getTamsaMessages(this.getLiveMessageScreenName());
  }

  /** A message that was read doesn't come again. */
  readLiveMessage(id: number): Load<undefined> {
    // The screen is the same one that getLiveMessages() asks with. The id travels in a list: 7 is
    // sent as { idList: [7] }.
    const request = {
      path: '/livemessage',
      method: HttpRequestMethod.PUT,
      query: { screen: this.getLiveMessageScreenName() },
      body: { idList: [id] },
      feature,
    };
    return this._ask(request, () => undefined);
  }

  /** The first messages for the home hub. */
  getHubMessages(count: number): Load<Messages> {
    const persona = services.User.getPersona();
    // The query needs the persona's id, so without a persona nothing is sent; the caller gets an
    // empty list with status 400, made here.
    if (!persona) return answerAtOnce(createAnswer<Messages>({ messages: [] }, { status: HttpStatusCode.BAD_REQUEST }));
    const screen = isWeb() ? TamsaScreenEnum.WEB_HUB : TamsaScreenEnum.SARVEL_HUB;
    const request = { path: '/message/list/template', query: { krnPersId: persona.id, screen } };
    // Messages in an unknown layout are dropped before the cut, so they take up no place: of six
    // records with one unknown, a count of 5 still gives five messages. With too few records the
    // list is just shorter.
    return this._ask<MessagesAnswer, Messages>(request, (body) => ({
      messages: readMessages(body, persona).slice(0, count),
    }));
  }
}
