import { TamsaPlaceholderEnum } from '../../../src/backend/wire/messages.ts';
import { RedirectId } from '../../../src/core/links/RedirectId.ts';
import { coins, type Award } from '../football/awards.ts';

/** What the maker of the game has to say. */
export interface Message {
  readonly id: number;
  /** By the names of the message's fields. */
  readonly texts: Readonly<Record<string, string>>;
  readonly colours?: Readonly<Record<string, string>>;
  readonly hasPicture: boolean;
  readonly link?: string;
  /** How long the reader has to look at it, in seconds. */
  readonly displayTime?: number;
  /** When it is over, in days from the beginning of the world. */
  readonly lastDay?: number;
  readonly gift?: Award;
}

const { VOQ_CLUB_NAME, GAMERTAG, COUNTDOWN } = TamsaPlaceholderEnum;

/** For the popup that greets a player; each is shown until it has been read. */
export const liveMessages: readonly Message[] = [
  {
    id: 701,
    texts: {
      title: `Good evening, ${GAMERTAG}`,
      subtitle: `${VOQ_CLUB_NAME} under the lights`,
      info: 'New',
      body: 'The evening matches have begun.\nPlay <b>three</b> of them, and the stand is on its feet.',
    },
    colours: { info: '#1F7A55' },
    hasPicture: true,
    link: RedirectId.OBJECTIVES,
    displayTime: 1,
  },
  {
    id: 702,
    texts: { title: 'A round on the house', body: 'The canteen has a little left over: 1,500 coins for your club.' },
    hasPicture: true,
    gift: coins(1500),
  },
  {
    id: 703,
    texts: {
      title: 'Winter break',
      subtitle: `The gates close in ${COUNTDOWN}`,
      body: 'What changes after the break, and why the pitch is orange.',
    },
    hasPicture: false,
    link: 'https://kvaro.example/News/Winter-break',
    lastDay: 6,
  },
];

/** For the home hub. */
export const hubMessages: readonly Message[] = [
  {
    id: 801,
    texts: { title: 'Saturday six', info: 'Late edition', body: 'New players in packs\nuntil Sunday 18:00' },
    hasPicture: true,
    link: RedirectId.STORE,
  },
  {
    id: 802,
    texts: {
      title: 'The new team of the week is here',
      info: 'Out now',
      body: `${COUNTDOWN} left to find one of its eleven players in a pack, and then come the next`,
    },
    hasPicture: true,
    link: RedirectId.TOTW,
    lastDay: 4,
  },
  {
    id: 803,
    texts: {
      title: 'The Evening Cup returns for everyone',
      info: 'Challenges',
      body: 'Trade a squad from each of the six floodlit leagues, and the captain’s card is yours to keep',
    },
    hasPicture: true,
    link: RedirectId.ZDC,
  },
  {
    id: 804,
    texts: { title: 'Letters to the editor', body: 'What you asked us last month' },
    hasPicture: true,
    link: 'https://kvaro.example/Letters',
  },
  { id: 805, texts: { title: 'Mind the wet paint', body: 'The benches are green again' }, hasPicture: true },
];
