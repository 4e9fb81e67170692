/*
 * Checks the cards of things, from badges and kits to consumables and tokens, by what ends up in
 * the page. Each test turns a plain record into an item, lets QVItemViewFactory choose the card,
 * shows it and reads texts, classes, visibility or picture addresses from its elements. Several
 * tests then render a second item on the same card, because a card is reused and must keep nothing
 * of the item before. Shells arrive later than the render, so tests about the background wait for
 * it first.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { prepareCards, showCard } from '../../../../test/cards.ts';
import { KitType } from '../../../backend/wire/items.ts';
import { ItemCardAssetId, ItemType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import type { ItemRecord } from '../../../items/records/ItemRecord.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { factories, repositories } from '../../../registries.ts';
import { QVItemViewFactory } from '../../QVItemViewFactory.ts';
import type { QVItemView } from '../../QVItemView.ts';

beforeEach(prepareCards);

/**
 * An id that differs from those of the common pictures, such as 0 and 1000, so that finding one of
 * these in an address proves that the fallback was taken.
 */
const NOWHERE = 999_999;

/**
 * The record is spread last, so a test can replace the id, resource id or rating given here.
 */
const createThing = (record: ItemRecord): QVItemEntity =>
  factories.Item.createItem({ id: 1, resourceId: 1, rating: 80, ...record });

const showLarge = (record: ItemRecord): QVItemView => {
  const item = createThing(record);
  return showCard(QVItemViewFactory.createLargeItem(item), item);
};

/**
 * Reads in document order, which puts the name first. An empty name still counts as a line, so a
 * card without texts gives one empty string and not an empty list.
 */
const readLines = (card: QVItemView): string[] =>
  Array.from(card.getRootElement().querySelectorAll('.name, .infoRow'), ({ textContent }) => textContent);

/**
 * Leaves only the class that the kind has added; a sign without one gives an empty string.
 */
const getSign = (card: QVItemView): string =>
  card.getRootElement().querySelector('.iconKind')!.className.replace('iconKind', '').trim();

/**
 * Whatever is in more wins over the defaults: a pack with an amount of 3 replaces the 1500.
 */
const misc = (cardsubtypeid: ItemSubType, more: ItemRecord = {}): ItemRecord => ({
  itemType: ItemType.MISC,
  cardsubtypeid,
  amount: 1500,
  description: '',
  ...more,
});
/**
 * The amount depends on the kind of consumable: for healing, 5 is shown as +5, while for a league
 * change 13 picks the league whose name is shown.
 */
const consumable = (itemType: ItemType, cardassetid: number, cardsubtypeid: number, amount = 0): ItemRecord => ({
  itemType,
  cardassetid,
  cardsubtypeid,
  amount,
});

// The expected texts are keys behind an asterisk. The pairs show where a line depends on the
// record: healing without a matching subtype loses its third line, and a pack takes its second
// line from its amount unless it is on loan. The coin boost matches no kind of misc item and shows
// its name alone.
test.each<[string, ItemRecord, string[]]>([
  ['badge', { itemType: ItemType.BADGE, teamid: 4 }, ['*global.teamabbr15.2027.team4', '*card.desc.badge']],
  ['ball', { itemType: ItemType.BALL, assetId: 1000 }, ['*BallName_1000']],
  ['kit', { itemType: ItemType.KIT, teamid: 4, category: 3 }, ['*global.teamabbr15.2027.team4', '*card.desc.awaykit']],
  ['stadium', { itemType: ItemType.STADIUM, stadiumid: 4 }, ['*global.stadiumFull.2027.stadium4']],
  [
    'vanity',
    { itemType: ItemType.VANITY, cardsubtypeid: ItemSubType.VANITY_STADIUM_THEME, name: 'Felt' },
    ['*Felt', '*item.vanity.subtype504'],
  ],
  [
    'healing for everything',
    consumable(ItemType.HEALTH, ItemCardAssetId.HEALING, ItemSubType.HEALING_ALL, 5),
    ['*card.title.healing', '+5', '*card.desc.healing.all.injuries'],
  ],
  ['healing', consumable(ItemType.HEALTH, ItemCardAssetId.HEALING, ItemSubType.NONE, 5), ['*card.title.healing', '+5']],
  [
    'league change',
    consumable(ItemType.TRAINING, ItemCardAssetId.MANAGER_LEAGUE, 300, 13),
    ['*card.title.leaguechange', '*global.leagueabbr15.2027.league13'],
  ],
  ['position change', consumable(ItemType.TRAINING, ItemCardAssetId.POSITION_MODIFIER, 0), ['']],
  ['player pick', misc(ItemSubType.PLAYER_PICK_ITEM), ['*card.title.playerpicks']],
  ['evolution', misc(ItemSubType.ACADEMY_UNLOCK_TOKEN, { description: 'Striker' }), ['*Striker']],
  [
    'premium pass',
    misc(ItemSubType.PREMIUM_PASS_TOKEN),
    ['*card.title.premiumpasstoken', '*card.desc.misc.premiumpasstoken.short.default'],
  ],
  [
    'event tokens',
    misc(ItemSubType.EVENT_TOKEN_CURRENCY),
    ['*currency.eventToken.fallback', '*card.desc.misc.eventtokens.short'],
  ],
  [
    'pack of players on loan',
    misc(ItemSubType.FREE_PACK, { description: 'FreeLoanPackDesc' }),
    ['*card.title.unlock', '*card.desc.FreeLoanPackDesc'],
  ],
  ['pack', misc(ItemSubType.FREE_PACK, { amount: 3 }), ['*card.title.unlock', '*VOQ_STORE_PACK_3_NAME_MOBILE']],
  ['coins', misc(ItemSubType.FREE_COINS), ['*card.title.unlock', '*card.desc.misc.coins']],
  ['XP', misc(ItemSubType.FREE_XP), ['*card.title.unlock', '*card.desc.misc.xp']],
  ['draft token', misc(ItemSubType.DRAFT_TOKEN), ['*card.title.unlock', '*card.desc.misc.drafttoken']],
  ['coin boost', misc(ItemSubType.COIN_BOOST), ['*card.title.unlock']],
])('says what it is: %s', (_, record, lines) => {
  expect(readLines(showLarge(record))).toEqual(lines);
});

test.each<[string, ItemRecord, RegExp]>([
  ['badge', { itemType: ItemType.BADGE, teamid: NOWHERE }, /clubs\/light\/0\.png$/],
  ['ball', { itemType: ItemType.BALL, assetId: NOWHERE }, /balls\/1000\.png$/],
  ['away kit', { itemType: ItemType.KIT, teamid: NOWHERE, category: 3 }, new RegExp(`j${KitType.AWAY}_0_0\\.png$`)],
  ['stadium', { itemType: ItemType.STADIUM, stadiumid: NOWHERE }, /stadium\/0\.png$/],
  [
    'sound of a club',
    { itemType: ItemType.VANITY, cardsubtypeid: 517, authenticity: true, teamid: NOWHERE },
    /audio\/0\.png$/,
  ],
  ['mowing pattern', { itemType: ItemType.VANITY, cardsubtypeid: 505, assetId: NOWHERE }, /mowpattern\/1000\.png$/],
  ['event tokens', misc(ItemSubType.EVENT_TOKEN_CURRENCY, { guidAssetId: 'x' }), /eventTokenFallbackRendered\.png$/],
])('shows a common picture where there is none of a %s, and leaves it at that', (_, record, common) => {
  const card = showLarge(record);
  const photo = card.getRootElement().querySelector<HTMLImageElement>('.photo')!;
  // The failures are sent by hand, so the test doesn't wait for real ones. With showPicture the
  // first one puts in the fallback and removes the handler; the other three must change nothing,
  // or a missing fallback would be asked for over and over.
  for (let failures = 0; failures < 4; failures += 1) photo.dispatchEvent(new Event('error'));
  expect(photo.src).toMatch(common);
  // The common picture is not the club's own, so even the sound with authenticity set must not
  // keep this class.
  expect(photo.classList.contains('authentic')).toBe(false);
});

test('shows the badge for what a club has made its own', () => {
  const theme = {
    itemType: ItemType.VANITY,
    cardsubtypeid: ItemSubType.VANITY_STADIUM_THEME,
    authenticity: true,
    teamid: 4,
  };
  const card = showLarge(theme);
  const photo = card.getRootElement().querySelector<HTMLImageElement>('.photo')!;
  expect([photo.className, getSign(card)]).toEqual(['photo authentic', 'vanity--theme']);
  // The second item has neither authenticity nor a theme, so both the picture's class and the
  // sign's class have to give way on the same elements.
  card.render(createThing({ itemType: ItemType.VANITY, cardsubtypeid: 599 }));
  expect([photo.className, getSign(card)]).toEqual(['photo', 'vanity--none']);
});

test('a stadium shows what can be hung up in it', () => {
  const stadium = { itemType: ItemType.STADIUM, stadiumid: 4 };
  const card = showLarge({ ...stadium, bannerRestricted: true, tifoRestricted: false, tifoSupportType: 3 });
  // Visibility is asked of the browser, so a sign that is hidden by a style sheet counts as
  // hidden.
  const getSigns = () =>
    Array.from(card.getRootElement().querySelectorAll('.restricted > *'), (sign) => sign.checkVisibility());
  // Has to be read before the second render, which changes the same card.
  const first = getSigns();
  // This record says nothing about tifos, so the second sign must go out although the stadium
  // before had it.
  card.render(createThing({ ...stadium, bannerRestricted: false }));
  expect([first, getSigns()]).toEqual([
    [false, true],
    [true, false],
  ]);
});

test('the next consumable on the same card brings its own sign and number', () => {
  const card = showLarge(consumable(ItemType.HEALTH, ItemCardAssetId.HEALING, ItemSubType.HEALING_ALL));
  // The manager league item gets its count after creation; the healing item before it has none set
  // and shows an empty tab.
  const stack = createThing(consumable(ItemType.TRAINING, ItemCardAssetId.MANAGER_LEAGUE, 300, 13));
  stack.stackCount = 3;
  const count = card.getRootElement().querySelector('.infoTab')!;
  expect([getSign(card), count.textContent]).toEqual(['healing', '']);
  card.render(stack);
  expect([getSign(card), count.textContent]).toEqual(['managerLeague', '3']);
});

test('a style for goalkeepers shows what it does for them', () => {
  // Fixed steps keep the test independent of the real table of bonuses. The first four are checked
  // below, in the order of the cells.
  const steps = vi.spyOn(repositories.RoroDezov, 'getRoroDezovBonusById').mockReturnValue([3, 0, 1, 2, 0, 0]);
  const card = showLarge(consumable(ItemType.TRAINING, ItemCardAssetId.RORODEZOV_GK, 271));
  const cells = Array.from(card.getRootElement().querySelectorAll('.statCell'), (cell) => [
    cell.querySelector('.statLabel')!.textContent.replace('*cards.cardfront.', ''),
    Array.from(cell.querySelectorAll('.chevron')).filter((chevron) => chevron.checkVisibility()).length,
    cell.querySelector('.chemBoost') !== null,
  ]);
  // The second argument has to be true for the goalkeepers' style.
  expect(steps).toHaveBeenCalledWith(271, true);
  // The visible chevrons follow the steps 3, 0, 1 and 2, and the boost mark is missing exactly
  // where the step is 0.
  expect(cells.slice(0, 4)).toEqual([
    ['divingAbbr', 3, true],
    ['handlingAbbr', 0, false],
    ['kickAbbr', 1, true],
    ['reflexAbbr', 2, true],
  ]);
});

test('picks have a card of their own, which the next item on it gives back', async () => {
  const card = showLarge(misc(ItemSubType.FREE_COINS));
  const { style } = card.getRootElement();
  // Without this wait the background could still be empty because the shell hasn't arrived, and
  // the check after the next render would prove nothing.
  await vi.waitFor(() => expect(style.backgroundImage).not.toBe(''));
  card.render(createThing(misc(ItemSubType.PLAYER_PICK_ITEM)));
  // A player pick has no shell and no sign, so the coins' background and sign class must both be
  // gone.
  expect([style.backgroundImage, card.hasClass('player-pick'), getSign(card)]).toEqual(['', true, '']);
  card.render(createThing(misc(ItemSubType.DRAFT_TOKEN)));
  // In the other direction the pick's class goes and the draft token's sign comes.
  expect([card.hasClass('player-pick'), getSign(card)]).toEqual([false, 'draftToken']);
});

test('the place of what has been used up is empty', async () => {
  const stack = createThing(consumable(ItemType.HEALTH, ItemCardAssetId.HEALING, ItemSubType.HEALING_ALL));
  const card = showCard(QVItemViewFactory.createSmallItem(stack), stack);
  const { style } = card.getRootElement();
  await vi.waitFor(() => expect(style.backgroundImage).not.toBe(''));
  // The same item is rendered again with nothing left of it; the card has to drop the shell that
  // it has already loaded.
  stack.stackCount = 0;
  card.render(stack);
  expect([card.hasClass('empty'), style.backgroundImage]).toEqual([true, '']);
});
