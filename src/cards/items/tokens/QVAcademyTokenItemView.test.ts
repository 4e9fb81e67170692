/*
 * Checks the cards of evolution tokens: which layers a design brings, how a token looks without
 * one, and which card takes which token. The tests write a design as a short cosmetics string and
 * read the result from the card's layers, colours and visibility once everything has loaded.
 */
import { beforeEach, expect, test } from 'vitest';
import { prepareCards, readColours, showCard, untilLoaded } from '../../../../test/cards.ts';
import { getAppMain } from '../../../core/appMain.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { factories } from '../../../registries.ts';
import { QVItemViewFactory } from '../../QVItemViewFactory.ts';
import { QVAcademyTokenItemView } from './QVAcademyTokenItemView.ts';
import { QVLargeAcademyTokenItemView } from './QVLargeAcademyTokenItemView.ts';

beforeEach(prepareCards);

const createToken = (cosmetics: string, cardsubtypeid: ItemSubType = ItemSubType.ACADEMY_UNLOCK_TOKEN): QVItemEntity =>
  factories.Item.createItem({
    id: 1,
    resourceId: 1,
    itemType: ItemType.MISC,
    cardsubtypeid,
    cosmetics,
    description: 'Evo',
  });

/** Opens what a card keeps to itself. */
class OpenToken extends QVLargeAcademyTokenItemView {
  /**
   * The layers are protected, and their names tell whether the moving or the still version was
   * chosen.
   */
  get layers(): string[] {
    return this.assets.keys();
  }
}

test('shows the design that the evolution gives, standing still where nothing may move', async () => {
  const card = showCard(new OpenToken(), createToken('3:late-edition:2|1:late-edition:1|gr:5'));
  await untilLoaded(card);
  expect(card.layers).toEqual(['animationDynamic', 'embellishment', 'shell']);
  expect(readColours(card, [20, 150])).toEqual(['#33081a']);
  // The setting is changed between two renders of one card, since renderItem asks for it each
  // time. The same cosmetic then lands in animationFallback, and the embellishment of the first
  // token is gone.
  getAppMain().getConfigRepository().setDataObject({ animatedItemSpritesEnabled: false });
  card.render(createToken('3:late-edition:2|gr:5'));
  expect(card.layers).toEqual(['animationFallback', 'shell']);
});

test('is a bare card until there is a design', async () => {
  const card = showCard(new OpenToken(), createToken('1:late-edition:1'));
  await untilLoaded(card);
  const icon = card.getRootElement().querySelector('.iconHelix')!;
  expect([icon.checkVisibility(), getComputedStyle(card.getRootElement().querySelector('.name')!).color]).toEqual([
    false,
    'rgb(155, 155, 155)',
  ]);
  // The gr part makes the difference here, and it may stand before or after the other parts.
  card.render(createToken('gr:5|1:late-edition:1'));
  await untilLoaded(card);
  expect(icon.checkVisibility()).toBe(true);
});

test('only tokens with a design have such a card', () => {
  const { ACADEMY_SLOT_ADDITIONAL_REPEATS } = ItemSubType;
  const [designed, plain, repeat] = [
    createToken('gr:5'),
    createToken(''),
    createToken('gr:5', ACADEMY_SLOT_ADDITIONAL_REPEATS),
  ];
  const cards = [designed, plain, repeat].map((item) => QVItemViewFactory.createSmallItem(item));
  expect(cards.map((card) => card instanceof QVAcademyTokenItemView)).toEqual([true, false, true]);
  // Each row is a card and each column an item. Only the diagonal is true, so no card accepts a
  // token that belongs to another; the plain token falls to the misc card.
  expect(cards.map((card) => [designed, plain, repeat].map((item) => card.canRender(item)))).toEqual([
    [true, false, false],
    [false, true, false],
    [false, false, true],
  ]);
});
