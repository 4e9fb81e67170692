/*
 * Builds the gallery sections for cards that aren't players. From the given items it keeps one of
 * each kind, adds tokens and a brick made here, and shows the whole list three times: once large,
 * and small in two widths.
 */
import { ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import { QVCustomBrickItemEntity } from '../../items/records/QVCustomBrickItemEntity.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { factories } from '../../registries.ts';
import { el, type Child } from '../../ui/base/el.ts';
import type { QVItemView } from '../QVItemView.ts';
import { QVItemViewFactory } from '../QVItemViewFactory.ts';

function show(card: QVItemView, item: QVItemEntity, width: number): HTMLElement {
  card.init();
  card.render(item);
  card.getRootElement().style.setProperty('--card-width', `${width}px`);
  return card.getRootElement();
}

/** Tokens with a design: moving, still, none yet, and one that lets an evolution be played again. */
function createTokens(): QVItemEntity[] {
  const { ACADEMY_UNLOCK_TOKEN, ACADEMY_SLOT_ADDITIONAL_REPEATS } = ItemSubType;
  const kinds = [
    ['3:late-edition:2|gr:5', ACADEMY_UNLOCK_TOKEN],
    ['1:legend:1|gr:12', ACADEMY_UNLOCK_TOKEN],
    ['1:late-edition:1', ACADEMY_UNLOCK_TOKEN],
    ['1:late-edition:1', ACADEMY_SLOT_ADDITIONAL_REPEATS],
    ['gr:8', ACADEMY_SLOT_ADDITIONAL_REPEATS],
  ] as const;
  // Even indexes get the short description and odd ones the long one, so the five tokens show both
  // lengths, three to two.
  return kinds.map(([cosmetics, cardsubtypeid], index) => {
    const record = {
      id: 1,
      resourceId: 1,
      itemType: ItemType.MISC,
      cardsubtypeid,
      cosmetics,
      description: index % 2 === 0 ? 'Evolution' : 'Late bloomers of the south',
    };
    return factories.Item.createItem(record);
  });
}

function createBrick(): QVItemEntity {
  return Object.assign(new QVCustomBrickItemEntity(), { leagueId: 13, teamId: 1, nationId: 14 });
}

/** The cards of everything but players, one of each kind. */
export function createThingSections(items: readonly QVItemEntity[]): [string, ...Child[]][] {
  const others = items.filter((item) => !item.isPlayer());
  // The map keeps one item for each key: the last one found, at the place of the first. Style
  // modifiers of a type share a key that ends in true, whatever their subtype; for the others the
  // subtype tells the kinds apart.
  const kinds = new Map(others.map((item) => [`${item.type} ${item.isStyleModifier() || item.subtype}`, item]));
  const things = [...kinds.values(), ...createTokens(), createBrick()];
  // Creates new views on every call, since an element can't stand in both lines at once.
  const small = (width: number): HTMLElement =>
    el('div.gallery--line', ...things.map((item) => show(QVItemViewFactory.createSmallItem(item), item, width)));
  return [
    [
      'Everything else',
      el('div.gallery--line', ...things.map((item) => show(QVItemViewFactory.createLargeItem(item), item, 144))),
    ],
    ['The same, small', small(84), small(56)],
  ];
}
