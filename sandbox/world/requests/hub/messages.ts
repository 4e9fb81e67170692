/*
 * Serves live messages, which disappear once read, and hub messages, which stay until they expire.
 * What each persona has read and been given is kept in memory under its id. Fetching live messages
 * also hands out the gifts of the unread ones, while marking them as read is a request of its own.
 * Both lists use the same expiry test and the same description.
 */
import { TamsaImageFieldEnum, TamsaScreenEnum } from '../../../../src/backend/wire/messages.ts';
import { APP_YEAR } from '../../../../src/core/constants/appConstants.ts';
import { hubMessages, liveMessages, type Message } from '../../content/messages.ts';
import { DAY } from '../../football/modes/rounds.ts';
import { giveAwards } from '../../state/prizes.ts';
import type { World } from '../../World.ts';

/** What one persona has read, and which gifts it was given. */
interface Reader {
  /**
   * Ids that the app has reported as read; these leave the live list.
   */
  readonly read: Set<number>;
  /**
   * Kept apart from the read ones, because an unread message is served again on each request but
   * may pay its gift only once.
   */
  readonly given: Set<number>;
}

/** As in "20270131 183000", in the time zone of this machine. */
function toCountdownTime(seconds: number): string {
  const date = new Date(seconds * 1000);
  // Months count from 0 in a Date, hence the + 1.
  const parts = [date.getMonth() + 1, date.getDate(), date.getHours(), date.getMinutes(), date.getSeconds()];
  const [month, day, ...time] = parts.map((part) => String(part).padStart(2, '0'));
  return `${date.getFullYear()}${month}${day} ${time.join('')}`;
}

/** Messages that are relayed from the message service. */
export function messages(world: World): void {
  const worldStart = world.clock.seconds();
  const readers = new Map<number, Reader>();

  // Days count from the start of this world. A message without a last day ends at Infinity and so
  // stays current.
  const endOf = ({ lastDay = Infinity }: Message) => worldStart + lastDay * DAY;
  const isCurrent = (message: Message) => endOf(message) > world.clock.seconds();

  const describe = (message: Message, screen: string | null, { origin }: URL): object => {
    // A message without a last day must not reach the formatter, since Infinity makes an invalid
    // date.
    const countdownTime = message.lastDay === undefined ? undefined : toCountdownTime(endOf(message));
    const texts = Object.entries(message.texts).map(([name, value]) => ({
      type: 'TEXT',
      name,
      value,
      attributes: { colour: message.colours?.[name], countdownTime },
    }));
    const picture = {
      type: 'IMAGE',
      name: TamsaImageFieldEnum.BODY,
      value: `${origin}/jw/fltOnlineAssets/sandbox/${APP_YEAR}/voq/messages/${message.id}.png`,
    };
    return {
      messageId: message.id,
      priority: message.id,
      screen,
      trackingTag: `sandbox-${message.id}`,
      tmtLink: message.link,
      displayTime: message.displayTime,
      renders: message.hasPicture ? [...texts, picture] : texts,
    };
  };
  // Stores a new reader at once, so that later requests of the persona share the same two sets.
  const readerOf = (personaId: number): Reader => {
    const reader = readers.get(personaId) ?? { read: new Set(), given: new Set() };
    readers.set(personaId, reader);
    return reader;
  };

  world.game('GET', '/livemessage/template', ({ club, query, url }) => {
    world.settings.demand('enableLiveMessaging');
    const { read, given } = readerOf(club.personaId);
    const screen = query.get('screen');
    const unread = liveMessages.filter((message) => isCurrent(message) && !read.has(message.id));
    // Messages without a gift, or with one already given, add nothing to the list.
    const gifts = unread.flatMap(({ id, gift }) => (gift && !given.has(id) ? gift : []));
    giveAwards(club, gifts, world.mint);
    // Noted only after the awards were given, so if that step throws, the gifts are still due at
    // the next request.
    for (const { id } of unread) given.add(id);
    return {
      messageList: unread.map((message) => describe(message, screen, url)),
      promoUpdate: gifts.map(({ type }) => type),
    };
  });

  // The ids are not compared with the known messages, and reporting one twice changes nothing.
  world.game('PUT', '/livemessage', ({ club, body }) => {
    for (const id of (body as { idList: number[] }).idList) readerOf(club.personaId).read.add(id);
    return undefined;
  });

  world.game('GET', '/message/list/template', ({ url }) => ({
    messageList: hubMessages.filter(isCurrent).map((message) => describe(message, TamsaScreenEnum.SARVEL_HUB, url)),
  }));
}
