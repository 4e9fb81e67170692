/*
 * Checks that texts about a female player or manager are looked up under a key with the prefix
 * `*IWL_`. Each row of the table pairs a place and a text key with a function that builds that
 * place and returns its text, and one shared test body looks for the prefixed key in it. The
 * functions run inside the test, after `prepareCards`, so no card or view is built while the table
 * is being collected. The transfer list message has its own test, since it appears as a toast
 * after a move in an opened club.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createPlayer, prepareCards, showCard } from '../../test/cards.ts';
import { openClub } from '../../test/openClub.ts';
import { hearToasts } from '../../test/openScreen.ts';
import { describeItem } from '../cards/describeItem.ts';
import { createListData } from '../cards/lists/rows/createListData.ts';
import { QVItemInfoStateViewModel } from '../cards/QVItemInfoStateViewModel.ts';
import { QVLargePlayerItemView } from '../cards/players/QVLargePlayerItemView.ts';
import { QVOneClickZDCPlayerActionView } from '../challenges/oneclick/player/QVOneClickZDCPlayerActionView.ts';
import { ComparedItemView } from '../club/compare/ComparedItemView.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { UIItemInfoState } from '../core/constants/interfaceEnums.ts';
import { GrammaticalGender } from '../core/texts/grammar.ts';
import { QVAcademyAwardEntity } from '../evolutions/data/records/QVAcademyAwardEntity.ts';
import { QVAcademyUpgradeViewFactory } from '../evolutions/parts/QVAcademyUpgradeViewFactory.ts';
import { UpgradeSummary } from '../evolutions/parts/UpgradeSummary.ts';
import { QVItemActionController } from '../itemdetails/actions/QVItemActionController.ts';
import { AcademyStatEnum } from '../items/enums/AcademyStatEnum.ts';
import { ItemCardAssetId, ItemPile, ItemType } from '../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { services } from '../registries.ts';
import { QVSquadSlotEntity } from '../squads/data/records/QVSquadSlotEntity.ts';
import { QVSquadSlotPedestalView } from '../squads/pitch/QVSquadSlotPedestalView.ts';
import type { KXView } from '../ui/base/KXView.ts';

const { FEMININE } = GrammaticalGender;
/**
 * The changes are spread last, so a row can add to the defaults or override them, the gender
 * included.
 */
const createWoman = (changes: object = {}): QVItemEntity => createPlayer({ gender: FEMININE, ...changes });
const createManager = (): QVItemEntity => createWoman({ itemType: ItemType.MANAGER });
const suspended = { statsArray: [0, 0, 0, 1, 1] };
/**
 * Both evolution rows use this one award and expect the same key, so the single level and the
 * whole summary must name it alike.
 */
const playStyle = new QVAcademyAwardEntity({ id: AcademyStatEnum.FINISHING_ACROBATIC, delta: 1, level: 1 });

/**
 * Calls `init` before `render`, then collects the text of the whole element tree. A missing view
 * gives an empty string, so a row that yields no view fails on its expected text and not on a type
 * error.
 */
function read<V extends KXView>(view: V | undefined, render: (view: V) => void = () => {}): string {
  view?.init();
  if (view) render(view);
  return view?.getRootElement().textContent ?? '';
}

beforeEach(prepareCards);

test.each<[where: string, key: string, read: () => string]>([
  [
    'the pitch',
    'extendedPlayerInfo.positions.manager',
    () =>
      read(new QVSquadSlotPedestalView(), (view) =>
        view.render(Object.assign(new QVSquadSlotEntity(23), { item: createManager() }), false),
      ),
  ],
  [
    'a comparison',
    'extendedPlayerInfo.positions.manager',
    () => read(new ComparedItemView(), (view) => view.render(createManager())),
  ],
  [
    'a list for a consumable',
    'panel.applyitem.invaliditem_manager',
    () => {
      // Overrides the default item type, so the list is built for applying a consumable to a
      // manager, which is the case that produces the message.
      const healing = { itemType: ItemType.HEALTH, cardassetid: ItemCardAssetId.HEALING };
      return read(createListData(createManager(), createPlayer(healing)));
    },
  ],
  [
    'what a card tells aloud',
    'card.concept',
    () => describeItem(Object.assign(createWoman(), { concept: true })).join(),
  ],
  ['what a card tells aloud', 'card.injured', () => describeItem(createWoman({ injuryGames: 2 })).join()],
  ['what a card tells aloud', 'card.suspended', () => describeItem(createWoman(suspended)).join()],
  [
    'a card with its figures',
    'item.status.suspended',
    () => {
      // The card is not handed this view model, so the state has to be set beforehand, through
      // what the two share.
      new QVItemInfoStateViewModel(services.UserSettings).setState(UIItemInfoState.STATS);
      return showCard(new QVLargePlayerItemView(), createWoman(suspended)).getRootElement().textContent;
    },
  ],
  [
    'the menu of a one-tap challenge',
    'navbar.label.playerBio',
    () => read(new QVOneClickZDCPlayerActionView(), (view) => view.setItem(createWoman())),
  ],
  [
    'a level of an evolution',
    'extendedPlayerInfo.signatureAbility.name.5',
    () => read(QVAcademyUpgradeViewFactory.createLevelStatRow(playStyle, undefined, FEMININE)),
  ],
  [
    'a whole evolution',
    'extendedPlayerInfo.signatureAbility.name.5',
    () => read(new UpgradeSummary([playStyle], undefined, FEMININE).createRows()[0]),
  ],
])('%s asks for the form for women: %s', (_, key, readText) => {
  // Looks for a part of the text, because a view may show other texts around the expected one.
  expect(readText()).toContain(`*IWL_${key}`);
});

test('the message about a manager on the transfer list asks for the form for women', async () => {
  const { club } = await openClub();
  // The opened club must hold a female manager in this pile; without one, taking `id` from the
  // result throws.
  const { id } = club
    .inPile(ItemPile.CLUB)
    .find(({ definition: { type, fields } }) => type === ItemType.MANAGER && fields.gender === FEMININE)!;
  const { response } = await resultOf(services.Item.requestItemsById([id]));
  // Listening starts before the move, so that the toast cannot come too early to be heard.
  const toasts = hearToasts();
  new QVItemActionController().move(response!.items[0]!, ItemPile.TRANSFER);
  // `move` is not awaited, so the check is repeated until the toast arrives. Comparing the whole
  // list also rules out a second toast.
  await vi.waitFor(() => expect(toasts).toEqual(['*IWL_notification.manager.toTradePile']));
});
