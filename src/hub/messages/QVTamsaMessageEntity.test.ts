/*
 * Builds message entities from small records and checks what their constructor makes of texts,
 * links, colours, pictures, durations and countdowns. The expected values are read through the
 * entity's getters and fields, so fallbacks such as an empty text or -1 are covered too.
 */
import { expect, test } from 'vitest';
import { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { TamsaPlaceholderEnum } from '../../backend/wire/messages.ts';
import { GameSku } from '../../core/constants/GameSku.ts';
import { QVTamsaMessageEntity, type MessageRecord, type MessageRenderRecord } from './QVTamsaMessageEntity.ts';

const { COUNTDOWN, GAMERTAG, VOQ_CLUB_NAME } = TamsaPlaceholderEnum;

/**
 * An empty club name gives a persona without any club. The changes are spread last and so win over
 * the default fields of the record.
 */
function createMessage(changes: Partial<MessageRecord>, personaName = 'Tess', clubName = 'Rovers') {
  const club = { year: 2027, clubAbbr: '', clubName, established: 1, lastAccessTime: 1, assetId: 1 };
  const persona = new QVPersonaEntity({
    personaId: 1,
    personaName,
    onlineAccess: true,
    returningUser: 0,
    userClubList: clubName ? [{ ...club, skuAccessList: { [GameSku.PS5]: 1 } }] : [],
  });
  const record = { messageId: 1, priority: 1, screen: '', trackingTag: '', ...changes };
  return new QVTamsaMessageEntity(record, persona);
}

const text = (name: string, value: string, attributes = {}): MessageRenderRecord => ({
  type: 'TEXT',
  name,
  value,
  attributes,
});

test('puts the names of the user and the club in, but never as markup', () => {
  const words = `${GAMERTAG} of ${VOQ_CLUB_NAME}\n${GAMERTAG}`;
  const renders = ['title', 'subtitle', 'body'].map((name) => text(name, words));
  // "$&" is a pattern in a replacement string and would bring the placeholder back; it stays as it
  // is because the entity passes functions to replaceAll. The title keeps its line break, subtitle
  // and body get "<br />", and only in the body are the names escaped.
  const message = createMessage({ renders }, '$&', '<i>A&B');
  expect(message).toMatchObject({
    title: '$& of <i>A&B\n$&',
    subtitle: '$& of <i>A&B<br />$&',
    body: '$&#38; of &#60;i&#62;A&#38;B<br />$&#38;',
    info: '',
  });
  // A single render may come without an array around it. With no club the placeholder turns into
  // empty text, and the space before it stays.
  expect(createMessage({ renders: text('title', `For ${VOQ_CLUB_NAME}!`) }, 'Tess', '').title).toBe('For !');
});

// Links into the app are lowered, while a web address keeps its capitals. Eight seconds become
// 8000 milliseconds, and zero falls back to 5. The decimal colour 255 becomes "#FF". A picture
// named "title" is ignored, since that is no image field.
test.each([
  [{ tmtLink: 'GOTOStore' }, { goToLink: 'gotostore' }],
  [{ tmtLink: 'KVARO://voq/Squad' }, { goToLink: 'kvaro://voq/squad' }],
  [{ tmtLink: 'https://kvaro.example/Watch?v=aBc' }, { goToLink: 'https://kvaro.example/Watch?v=aBc' }],
  [{ tmtLink: '' }, { goToLink: '' }],
  [{ displayTime: 8 }, { goToLink: '', duration: 8000 }],
  [{ displayTime: 0 }, { duration: 5 }],
  [{ renders: text('title', 'A', { colour: '#00ff00' }) }, { titleColor: '#00ff00' }],
  [{ renders: text('info', 'A', { colour: '255' }) }, { infoColor: '#FF', titleColor: '' }],
  [{ renders: { type: 'IMAGE', name: 'background', value: '/a.png' } }, { backgroundImagePath: '/a.png' }],
  [{ renders: { type: 'IMAGE', name: 'title', value: '/a.png' } }, { title: '', bodyImagePath: '' }],
])('reads %o', (record, values) => {
  expect(createMessage(record)).toMatchObject(values);
});

test('knows until when a text counts down', () => {
  const countdownTime = '20270131 183005';
  const message = createMessage({
    renders: [
      text('title', 'No time at all', { countdownTime }),
      text('subtitle', `Only ${COUNTDOWN}`, { countdownTime: `${countdownTime}.000` }),
      text('info', COUNTDOWN, { countdownTime: 'soon' }),
    ],
  });
  // The title has a time but no placeholder, so no countdown is stored. The time "soon" gives NaN,
  // which the getter turns into -1. The ".000" after the subtitle's time is cut off in reading.
  const { titleCountdown, subtitleCountdown, infoCountdown, hasCountdowns } = message;
  // Months count from 0 here. Built from parts, the time is local, just as the record's time is
  // read.
  const end = new Date(2027, 0, 31, 18, 30, 5).getTime();
  expect([titleCountdown, subtitleCountdown, infoCountdown, hasCountdowns]).toEqual([-1, end, -1, true]);
});
