/*
 * Renders real cards in a browser and checks them by sampled canvas colours, classes, texts and
 * element heights. Most tests show a card, wait until its pictures are loaded and then read it;
 * some render a second item on the same card to prove that nothing of the first remains. Pictures
 * that are missing, late or off screen are staged with spies or page styles.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createPlayer, prepareCards, readColours, showCard, untilLoaded } from '../../../test/cards.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { PLAYER_STAT_NAMES } from '../../core/constants/appConstants.ts';
import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { AcademyStatEnum } from '../../items/enums/AcademyStatEnum.ts';
import { CosmeticType, ItemPile, PlayerPosition } from '../../items/enums/itemEnums.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { QVNullItemEntity } from '../../items/records/QVNullItemEntity.ts';
import { SharedPicture } from '../canvas/SharedPicture.ts';
import { QVItemView } from '../QVItemView.ts';
import { QVLargePlayerItemView } from './QVLargePlayerItemView.ts';
import { QVSmallPlayerItemView } from './QVSmallPlayerItemView.ts';

beforeEach(prepareCards);

/**
 * Points on the card as x and y. The large card is 144 by 200, so the corner point lies in its
 * last column, outside the rounded shape, and reads as an empty string.
 */
const BAND = [40, 150] as const;
const CORNER = [143, 1] as const;
const NOBODY = '/images/nobody.png';

const read = (card: QVItemView, selector: string): string =>
  card.getRootElement().querySelector(selector)?.textContent ?? '';

test('puts its pictures together, in as many pixels as it is shown with', async () => {
  const card = showCard(new QVLargePlayerItemView(), createPlayer());
  expect(card.hasClass(QVItemView.CLASS.LOADING)).toBe(true);
  await untilLoaded(card);
  const canvas = card.getRootElement().querySelector('canvas')!;
  // The canvas holds device pixels: at a ratio of 2 it is 288 by 400 for the same size on the
  // page.
  expect([canvas.width, canvas.height]).toEqual([144 * devicePixelRatio, 200 * devicePixelRatio]);
  expect(readColours(card, BAND, CORNER)).toEqual(['#2b1e04', '']);
});

test('shows the latest item, however late the pictures of others come', async () => {
  const card = showCard(new QVLargePlayerItemView(), createPlayer({ rating: 60 }));
  // Rendered without waiting, so pictures for the first item may still be on their way when the
  // second takes over.
  card.render(createPlayer({ rating: 70 }));
  await untilLoaded(card);
  expect(readColours(card, BAND)).toEqual(['#1a2421']);
});

test.each([
  ['landscape', 1],
  ['phone', 0],
])('has signs for the chemistry style and the first owner on a small card where there is room: %s', (device, count) => {
  // The class on the body decides whether there is room. One owner is what makes the first owner
  // icon appear at all.
  document.body.className = device;
  const card = showCard(new QVSmallPlayerItemView(), createPlayer({ owners: 1 }));
  expect(card.getRootElement().querySelectorAll('.icon_chemistry_first_owner')).toHaveLength(count);
});

test('does without pictures that are nowhere', async () => {
  vi.spyOn(AssetLocationUtils, 'getPortraitImageUri').mockReturnValue(NOBODY);
  // The ordinary shell and the local one both lead nowhere, so a substitute can't rescue the card.
  // It must still count as loaded, or whoever waits for it would wait forever.
  vi.spyOn(AssetLocationUtils, 'getShellUri').mockReturnValue(NOBODY);
  vi.spyOn(AssetLocationUtils, 'getLocalShellUri').mockReturnValue(NOBODY);
  const card = showCard(new QVSmallPlayerItemView(), createPlayer());
  await untilLoaded(card);
  expect(card.areAssetsLoaded()).toBe(true);
});

test('a portrait that comes late takes the place of the one that stands for it', async () => {
  // A single red pixel, so that the late portrait can't be mistaken for its substitute.
  const late = await createImageBitmap(new ImageData(new Uint8ClampedArray([255, 0, 0, 255]), 1, 1));
  let arrive = (_image: unknown): void => {};
  // The promise runs its function at once, so arrive is already the real resolver when the test
  // calls it.
  const arrival = new Promise((resolve) => (arrive = resolve));
  // Taken before the spy is set; afterwards the name leads to the mock, which would call itself
  // without end.
  const get = SharedPicture.get.bind(SharedPicture);
  // Loading fails at once while the arrival stays open, which brings in the substitute first and
  // leaves the portrait free to come later.
  const getMissing = () => ({ loaded: Promise.reject(new Error('Late')), arrival, start: () => {} });
  const isLate = (address: string) => address.endsWith('portraits/7.png');
  vi.spyOn(SharedPicture, 'get').mockImplementation((address) =>
    isLate(address) ? (getMissing() as unknown as SharedPicture) : get(address),
  );
  const card = showCard(new QVLargePlayerItemView(), createPlayer());
  await untilLoaded(card);
  const face = [90, 70] as const;
  // The card counts as loaded with the substitute, and the red must not be there yet.
  expect(readColours(card, face)).not.toEqual(['#ff0000']);
  arrive(late);
  await vi.waitFor(() => expect(readColours(card, face)).toEqual(['#ff0000']));
});

test('waits with the drawing until it comes on screen', async () => {
  const card = new QVSmallPlayerItemView();
  // The card starts 3000 pixels down in a body only 800 high, so it is out of sight until scrolled
  // to.
  card.getRootElement().style.marginTop = '3000px';
  document.body.style.cssText = 'height: 800px; overflow: auto';
  showCard(card, createPlayer());
  await untilLoaded(card);
  // The pictures are loaded by now, yet nothing is drawn: the empty string is a point without
  // colour.
  expect(readColours(card, [10, 90])).toEqual(['']);
  card.getRootElement().scrollIntoView();
  await vi.waitFor(() => expect(readColours(card, [10, 90])).toEqual(['#2b1e04']));
  // The body is shared with the tests that follow, which need it without this height and
  // scrolling.
  document.body.removeAttribute('style');
});

test.each([
  ['a loan', { loansInfo: { loanType: 'MATCH_LOAN', loanValue: 5 } }, 'loan', '*cards.cardfront.loan5'],
  ['a time', { loansInfo: { loanType: 'USER_TIME_LIMIT_LOAN', loanValue: 9 } }, 'clock-icon', ''],
  [
    'an evolution',
    { academyAttributes: [{ id: AcademyStatEnum.ACTIVE_IN_ACADEMY, totalBonus: 1 }] },
    'academy-active',
    '',
  ],
  [
    'an evolution that is over',
    { academyAttributes: [{ id: AcademyStatEnum.OVR, totalBonus: 88 }] },
    'academy-graduate',
    '',
  ],
] as const)('has a tag for %s on its main face, and none for the next player', (_, changes, className, text) => {
  const card = showCard(new QVLargePlayerItemView(), createPlayer(changes));
  const tag = card.getRootElement().querySelector<HTMLElement>('.qv-item-player-state-indicator-view')!;
  // The first class is the view's own, so the second is the one for the status.
  expect([tag.classList[1], tag.textContent]).toEqual([className, text]);
  // An element that isn't displayed has no height, which tells whether the tag can be seen on that
  // face.
  const isShownOn = (face: UIItemInfoState): boolean => {
    card.setItemInfoState(face);
    return tag.offsetHeight > 0;
  };
  // The main face comes last, so this also proves that the tag returns after having been hidden.
  expect([UIItemInfoState.STRENGTH, UIItemInfoState.MAIN].map(isShownOn)).toEqual([false, true]);
  card.render(createPlayer());
  // The exact class name and the count of children show that a plain player clears classes, text
  // and clock alike.
  expect([tag.className, tag.childNodes.length]).toEqual(['qv-item-player-state-indicator-view', 0]);
});

// An empty last entry means that neither mark may be there. The void operator drops the value of
// the assignment, so that the function returns nothing.
test.each([
  ['an injury', {}, (): void => {}, 'restricted-injured'],
  ['no injury of a player on the market', { pile: ItemPile.ANY }, (): void => {}, ''],
  ['no injury where it has no meaning', {}, (card: QVItemView) => void (card.renderRestrictions = false), ''],
] as const)('marks %s', (_, changes, prepare, className) => {
  const card = new QVSmallPlayerItemView();
  // Has to run before the card is shown, since the switch is read while rendering.
  prepare(card);
  showCard(card, createPlayer({ injuryType: 'leg', injuryGames: 2, statsArray: [0, 0, 0, 1, 1], ...changes }));
  const marks = [QVItemView.CLASS.INJURED, QVItemView.CLASS.SUSPENDED].filter((name) => card.hasClass(name));
  expect(marks.join()).toBe(className);
});

test('looks like a plan for a player whom the club lacks, unless it is told not to', async () => {
  const planned = Object.assign(createPlayer(), { concept: true });
  const card = showCard(new QVLargePlayerItemView(), planned);
  await untilLoaded(card);
  expect([card.hasClass('concept'), ...readColours(card, BAND)]).toEqual([true, '#304a3f']);
  // The flag takes effect with the next render, hence the second call with the same item.
  card.renderConcept = false;
  card.render(planned);
  await untilLoaded(card);
  expect([card.hasClass('concept'), ...readColours(card, BAND)]).toEqual([false, '#2b1e04']);
});

test('names the position in the squad only where the player can play', () => {
  const card = showCard(new QVSmallPlayerItemView(), createPlayer(), {
    generalPosition: PlayerPosition.CF,
    inPossiblePosition: true,
  });
  expect(read(card, '.position')).toBe(`*extendedPlayerInfo.positions.position${PlayerPosition.CF}`);
  // The slot still names CF, but the player can't play there, so the card falls back to his
  // preferred position, ST.
  card.render(createPlayer(), { generalPosition: PlayerPosition.CF, inPossiblePosition: false });
  expect(read(card, '.position')).toBe(`*extendedPlayerInfo.positions.position${PlayerPosition.ST}`);
});

test('a signed card keeps its figures to itself', () => {
  const card = showCard(
    new QVLargePlayerItemView(),
    createPlayer({ hyperCosmetics: { [CosmeticType.HiddenStats]: 1 } }),
  );
  const name = card.getRootElement().querySelector('.name')!;
  const figures = card.getRootElement().querySelector<HTMLElement>('.item-view--player-stats')!;
  const isSigned = (): boolean => name.classList.contains('hidden-stats-signature-font');
  expect([isSigned(), figures.offsetHeight]).toEqual([true, 0]);
  card.render(createPlayer());
  // Each label is followed directly by its value: the first pair ends in 81, the second in 82, and
  // so on. They are back because the next player hides nothing.
  expect([isSigned(), figures.textContent]).toEqual([
    false,
    PLAYER_STAT_NAMES.map((stat, index) => `*${stat}${81 + index}`).join(''),
  ]);
});

test('an empty place shows nothing', () => {
  const card = showCard(new QVSmallPlayerItemView(), createPlayer());
  // The null item isn't valid, so renderItem stops before it draws anything.
  card.render(new QVNullItemEntity());
  expect([card.hasClass('empty'), card.hasClass('qv-item-loaded')]).toEqual([true, false]);
});

test('leaves nothing behind', async () => {
  const leftovers = await countLeftovers(async () => {
    const card = showCard(new QVLargePlayerItemView(), createPlayer({ cosmetics: '3:late-edition:1' }));
    await untilLoaded(card);
    // Turning away from the main face makes a side face, so its release is covered by dealloc too.
    card.setItemInfoState(UIItemInfoState.BIO);
    card.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
