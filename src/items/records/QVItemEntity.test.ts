/*
 * Checks the item record on its own, built straight from options instead of from answers of the
 * back end. The cases go from reading values (tier, loan, definition) through comparing and
 * updating to use, stacks, looks and placeholders. The only shared state is the dispatcher,
 * renewed before each test; tests that need a setting or a locale put it in place themselves. Many
 * cases pair two items that differ in a single option, so a failure points at the rule behind that
 * option.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { useLocale } from '../../../test/useLocale.ts';
import type { KVAROApp } from '../../app/KVAROApp.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { AuctionTradeStateEnum } from '../../backend/wire/market.ts';
import { setAppMain } from '../../core/appMain.ts';
import { QVNotificationDispatcher } from '../../core/base/QVNotificationDispatcher.ts';
import { repositories } from '../../registries.ts';
import {
  CosmeticType,
  ItemCardAssetId,
  ItemPile,
  ItemRatingTier,
  ItemState,
  ItemType,
  KitActivationSlot,
  LimitedUseType,
  PlayerAttribute,
  PlayerPosition,
} from '../enums/itemEnums.ts';
import { ItemSubType } from '../enums/ItemSubType.ts';
import { ItemSubAttribute } from '../players/ItemSubAttribute.ts';
import { QVHyperCosmeticDTO } from '../reference/QVHyperCosmeticDTO.ts';
import { ItemLayerType, QVItemCosmeticLayerVO } from '../reference/QVItemCosmeticLayerVO.ts';
import { QVAuctionEntity } from './auctions/QVAuctionEntity.ts';
import { QVCustomBrickItemEntity } from './QVCustomBrickItemEntity.ts';
import { QVItemEntity, type QVItemEntityOptions } from './QVItemEntity.ts';
import { QVNullItemEntity } from './QVNullItemEntity.ts';
import { QVItemAcademyStatEntity } from './upgrades/QVItemAcademyStatEntity.ts';

const { MANAGER, KIT, MISC, TRAINING, HEALTH, VANITY } = ItemType;

/**
 * The options are spread last, so a test can replace the id and the count of 1 that stand here as
 * defaults.
 */
function create(options: QVItemEntityOptions = {}): QVItemEntity {
  return new QVItemEntity({ id: 1, stackCount: 1, ...options });
}

// The app is a stub that can do nothing but hand out a dispatcher. It is made anew each time so
// that no listener outlives its test.
beforeEach(() => {
  const dispatcher = new QVNotificationDispatcher();
  setAppMain({ getDefaultDispatcher: () => dispatcher } as KVAROApp);
});

test('is nothing without data', () => {
  const item = new QVItemEntity();
  // The kind falls back to player even here, so isPlayer() alone doesn't tell whether there is an
  // item; isValid() has to be asked.
  expect([item.isValid(), item.getTier(), item.isPlayer()]).toEqual([false, ItemRatingTier.NONE, true]);
  // For loans and both times -1 stands for "none", which keeps 0 free as a real value.
  expect(item).toMatchObject({ pile: ItemPile.ANY, loans: -1, startTime: -1, endTime: -1, discardable: true });
});

test('tells player and version apart in its definition', () => {
  // The low part, 7, is the player and the rest is the version. The top bit is set on purpose:
  // JavaScript's bitwise operators give signed 32-bit numbers, so a plain mask would turn
  // 0x8300_0000 into a negative number.
  const { databaseId, revisionId } = create({ definitionId: 0x8300_0007 });
  expect([databaseId, revisionId]).toEqual([7, 0x8300_0000]);
});

// The ratings sit on both sides of each border: 65 is the first silver and 75 the first gold.
test.each([
  [64, ItemRatingTier.BRONZE],
  [65, ItemRatingTier.SILVER],
  [74, ItemRatingTier.SILVER],
  [75, ItemRatingTier.GOLD],
])('counts a rating of %i to tier %i', (rating, tier) => {
  expect(create({ rating }).getTier()).toBe(tier);
});

test('begins a loan with a time limit when the item came', () => {
  // For this type the value is the moment at which the loan ends, not a number of matches. It goes
  // to endTime, the item's timestamp becomes startTime, and loans stays at -1.
  const loansInfo = { type: LimitedUseType.USER_TIME_LIMIT_LOAN, value: 900 };
  const loan = create({ loansInfo, timestamp: 800 });
  expect(loan).toMatchObject({ loans: -1, startTime: 800, endTime: 900 });
  expect([loan.isTimeLimited(), loan.isLimitedTimePlayer(), loan.isMatchLimited()]).toEqual([true, true, false]);
});

test('knows the same item, card and player again', () => {
  const forSale = (id: number, tradeId: string) =>
    create({ id, auction: new QVAuctionEntity({ tradeId, tradeState: AuctionTradeStateEnum.ACTIVE }) });
  expect(create({ id: 5 }).compareTo(create({ id: 5 }))).toBe(true);
  // With a valid auction on both sides the trade decides and the ids are ignored: 5 and 0 are the
  // same item under trade 7, while on the next line two items with id 5 differ by their trades.
  expect(forSale(5, '7').compareTo(forSale(0, '7'))).toBe(true);
  expect(forSale(5, '7').compareTo(forSale(5, '8'))).toBe(false);

  const upgrades = new QVItemAcademyStatEntity({});
  // Another version of player 7: the database id is 7 as well, but the definition differs. So it
  // matches loosely and fails when exact.
  const special = create({ definitionId: 0x0100_0007 });
  expect(special.compareResourceTo(create({ definitionId: 7 }))).toBe(true);
  expect(special.compareResourceTo(create({ definitionId: 7 }), true)).toBe(false);
  // Here even the definitions are equal. Having upgrades on one side only is enough to make the
  // cards different.
  expect(special.compareResourceTo(create({ definitionId: 0x0100_0007, upgrades }), true)).toBe(false);
  expect(special.compareDream(create({ definitionId: 7, concept: true }))).toBe(true);

  // Legends with an icon id are matched by that id, so database ids 7 and 8 still count as one
  // player.
  const legend = { teamId: QVItemEntity.LEGENDS_CLUB_ID, iconId: 3 };
  expect(create({ ...legend, definitionId: 7 }).compareResourceTo(create({ ...legend, definitionId: 8 }))).toBe(true);
});

test('takes over the state of a fresher record', () => {
  const auction = () => new QVAuctionEntity({ tradeId: '7', tradeState: AuctionTradeStateEnum.ACTIVE });
  const item = create({ id: 'Trade7', auction: auction(), tradableBeforeAcademy: true, rating: 80, leagueId: 13 });
  item.update(
    create({
      id: 5,
      auction: auction(),
      pile: ItemPile.EVOLUTION,
      attributes: [1, 2, 3, 4, 5, 6],
      rating: 90,
      leagueId: 14,
      marketAverage: 700,
    }),
  );
  // The fresher record doesn't say tradableBeforeAcademy, yet it stays true, since update() only
  // ever switches it on. Rating and league of a player are kept, though the other record has 90
  // and 14. The pile EVOLUTION reads as CLUB through brixPile.
  expect(item).toMatchObject({ id: 5, brixPile: ItemPile.CLUB, tradableBeforeAcademy: true, rating: 80, leagueId: 13 });
  expect([item.getAttribute(PlayerAttribute.THREE), item.getMarketAverage()]).toEqual([3, 700]);

  // Without an auction on either side the id is left alone, so 5 stays. The league is taken over
  // because a manager's can be changed by a consumable.
  const manager = create({ id: 5, type: MANAGER, leagueId: 13 });
  manager.update(create({ id: 6, type: MANAGER, leagueId: 14 }));
  expect(manager).toMatchObject({ id: 5, leagueId: 14 });
});

test('is put to use by the club', () => {
  const kit = create({ type: KIT });
  kit.activate(KitActivationSlot.AWAY);
  expect([kit.state, kit.isActiveClubItem()]).toEqual([ItemState.ACTIVE_AWAY_KIT, true]);
  // A player has no active state to enter, so all that activate() does is drop the auction, after
  // which the trade id reads '0'.
  const player = create({ auction: new QVAuctionEntity({ tradeId: '7' }) });
  player.activate();
  expect([player.state, player.getAuctionData().tradeId]).toEqual([ItemState.FREE, '0']);
});

test('takes copies that can be traded from a stack first', () => {
  const options = { type: TRAINING, pile: ItemPile.EVOLUTION, stackCount: 3, untradeableCount: 1, discardValue: 30 };
  const stack = create({ ...options, tradable: true });
  // Of 3 copies, 1 can't be traded. Taking 2 leaves 1, and min(1, 1) keeps the untradeable one; as
  // 1 > 1 is false, the stack is no longer tradable and loses its discard value.
  expect(stack.decreaseStackCount(2)).toBe(1);
  expect(stack).toMatchObject({ untradeableCount: 1, tradable: false, discardValue: 0 });
  // A stack of 2 with 1 untradeable copy is tradable again.
  expect(stack.increaseStackCount()).toBe(2);
  expect(stack.tradable).toBe(true);
  // Taking more than there are stops at 0 and pulls the untradeable count down with it, so it
  // can't exceed the stack.
  expect(stack.decreaseStackCount(5)).toBe(0);
  expect(stack.untradeableCount).toBe(0);

  // Outside the club both methods leave the stack as it is and just report its 3.
  const elsewhere = create({ ...options, pile: ItemPile.PURCHASED });
  expect([elsewhere.decreaseStackCount(), elsewhere.increaseStackCount()]).toEqual([3, 3]);
});

// A row names only the answers that matter to it; a key left out isn't checked.
test.each<[string, QVItemEntityOptions, Partial<Record<'isDuplicate' | 'isStorable' | 'isMovable', boolean>>]>([
  ['a player', {}, { isDuplicate: false, isStorable: false, isMovable: true }],
  ['a copy', { duplicateId: 5 }, { isDuplicate: true, isStorable: true, isMovable: false }],
  ['a copy in an evolution', { duplicateId: 5, pile: ItemPile.EVOLUTION }, { isStorable: true }],
  ['a copy in storage', { duplicateId: 5, pile: ItemPile.STORAGE }, { isStorable: false }],
  ['a copy that can be sold', { duplicateId: 5, tradable: true }, { isStorable: false }],
  ['a copy on loan', { duplicateId: 5, loans: 3 }, { isStorable: false, isMovable: false }],
  ['a consumable', { type: HEALTH, duplicateId: 5 }, { isDuplicate: false, isMovable: true }],
  ['a reward', { type: MISC }, { isMovable: false }],
])('knows where %s can go', (_, options, expected) => {
  const item = create(options);
  const { isDuplicate, isStorable, isMovable } = expected;
  // Compared with undefined because false is an expected answer, which a plain truth test would
  // skip.
  if (isDuplicate !== undefined) expect(item.isDuplicate()).toBe(isDuplicate);
  if (isStorable !== undefined) expect(item.isStorable()).toBe(isStorable);
  if (isMovable !== undefined) expect(item.isMovable()).toBe(isMovable);
});

test('can be sold at once unless it is needed or not owned', () => {
  const enrolled = new QVItemAcademyStatEntity({ enrolled: true });
  // An item marked as not discardable can be discarded after all once the club has a copy of it,
  // as the third one shows.
  const items = [{}, { discardable: false }, { discardable: false, duplicateId: 5 }, { concept: true }];
  expect(items.map((options) => create(options).isDiscardable())).toEqual([true, false, true, false]);
  expect(create({ upgrades: enrolled }).isDiscardable()).toBe(false);
});

test('counts statistics by what the item is', () => {
  // The first two numbers differ between the lists to show which one is read: 4 goals come from
  // stats, 8 wins from lifetimeStats.
  const counts = { stats: [10, 4, 3, 2, 1], lifetimeStats: [20, 8, 6, 4, 2] };
  const player = create(counts);
  const manager = create({ ...counts, type: MANAGER });
  expect([player.getGoals(), player.getTotalWins(), player.getGamesPlayed(), player.isSuspended()]).toEqual([
    4,
    0,
    10,
    true,
  ]);
  expect([manager.getGoals(), manager.getTotalWins(), manager.getGamesPlayed(), manager.isSuspended()]).toEqual([
    0,
    8,
    10,
    false,
  ]);
  // The numbers were given, but a kit has no statistics to show.
  expect(create({ ...counts, type: KIT }).getStats()).toEqual([]);
});

test('sorts players by the part of the pitch', () => {
  const { GK, SW, LWB, RDM, LW } = PlayerPosition;
  const parts = (position: PlayerPosition) => {
    const item = create({ possiblePositions: [position] });
    // Gives 0 for defence, 1 for midfield, 2 for attack and -1 when none of them claims the
    // position, as with GK and SW.
    return [item.prefersDefensePosition(), item.prefersMidfieldPosition(), item.prefersAttackerPosition()].indexOf(
      true,
    );
  };
  expect([GK, SW, LWB, RDM, LW].map(parts)).toEqual([-1, -1, 0, 1, 2]);
});

test('asks the back end which rarities bring chemistry to all', () => {
  repositories.ServerSettings = new QVServerSettingsRepository();
  const player = create({ rareflag: 12 });
  expect(player.isSuperChem()).toBe(false);
  // The player made before this line changes its answer after it, so the setting is read at each
  // question and not kept in the item. Rarity 1 must not match merely because the text "12"
  // contains that digit.
  repositories.ServerSettings.setStringSettingByKey(QVServerSettingsRepository.KEY.SUPER_CHEM_RARITY_IDS, '5,12');
  expect([player.isSuperChem(), create({ rareflag: 1 }).isSuperChem()]).toEqual([true, false]);
  expect(create({ rareflag: 12, type: MANAGER }).isSuperChem()).toBe(false);
});

test('knows whom a consumable is for', () => {
  const style = (assetId: ItemCardAssetId, subtype: ItemSubType) => create({ type: TRAINING, assetId, subtype });
  const outfieldStyle = style(ItemCardAssetId.RORODEZOV_PLAYER, ItemSubType.TRAINING_PLAYERSTYLE_GENERAL_2);
  const keeperStyle = style(ItemCardAssetId.RORODEZOV_GK, ItemSubType.TRAINING_PLAYERSTYLE_GOALKEEPER_1);
  const leagueChange = create({ type: TRAINING, assetId: ItemCardAssetId.MANAGER_LEAGUE, leagueId: 13 });
  const healing = create({ type: HEALTH, assetId: ItemCardAssetId.HEALING, subtype: ItemSubType.HEALING_ALL });
  const otherHealing = create({ type: HEALTH, assetId: ItemCardAssetId.HEALING });
  // Each target is meant to fit one consumable or to miss it by one detail: the styled player
  // already has the style that outfieldStyle gives, and the second manager is already in league
  // 13.
  const targets = {
    striker: create({ preferredPosition: PlayerPosition.ST, chemStyle: 250 }),
    styled: create({ preferredPosition: PlayerPosition.ST, chemStyle: 251, injuryGames: 2 }),
    keeper: create({ preferredPosition: PlayerPosition.GK }),
    manager: create({ type: MANAGER, leagueId: 14 }),
    same: create({ type: MANAGER, leagueId: 13 }),
    consumable: create({ type: TRAINING }),
  };
  // Lists the names of the targets that fit; flatMap makes the empty arrays of the others vanish.
  const fitting = (item: QVItemEntity) =>
    Object.entries(targets).flatMap(([name, target]) => (item.canApplyTo(target) ? name : []));

  // The second healing item lacks the subtype HEALING_ALL and so helps nobody. The last entry is a
  // player, which can't be applied to anything.
  expect([outfieldStyle, keeperStyle, leagueChange, healing, otherHealing, targets.keeper].map(fitting)).toEqual([
    ['striker'],
    ['keeper'],
    ['manager'],
    ['styled'],
    [],
    [],
  ]);
});

test('chooses the number of its picture', () => {
  useLocale();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const { VANITY_STADIUM_THEME, VANITY_AUDIO_GOAL_SCORE } = ItemSubType;
  const theme = create({ type: VANITY, subtype: VANITY_STADIUM_THEME, authenticity: true, definitionId: 9, teamId: 0 });
  expect(theme.getItemAssetId()).toBe(9);
  // getStaticData() hands out the object that the item keeps, so the name set here counts for the
  // next question. With no team id, the number at the end of the name, 241, then wins over
  // definition 9.
  theme.getStaticData().name = 'TeamName__241';
  expect(theme.getItemAssetId()).toBe(241);
  const sound = { type: VANITY, subtype: VANITY_AUDIO_GOAL_SCORE };
  // A goal sound has one fixed picture unless it is an authentic one with a team, which shows the
  // team's.
  expect(create(sound).getItemAssetId()).toBe(QVItemEntity.AUDIO_GOAL_ASSET);
  expect(create({ ...sound, authenticity: true, teamId: 5 }).getItemAssetId()).toBe(5);
  expect(create({ type: ItemType.BALL, assetId: 30, definitionId: 9 }).getItemAssetId()).toBe(30);
});

test("puts the card's own layers in the place of the rarity's, and a foil on top", () => {
  const layer = (type: ItemLayerType, guid: string) => new QVItemCosmeticLayerVO({ type, guid, assetId: '1' });
  const { EMBELLISHMENT, BG_FRAME, SFX } = ItemLayerType;
  // The number 12 in the file name ends up as the layer's asset id, and the file becomes a
  // FOIL_DYNAMIC layer.
  const foil = new QVHyperCosmeticDTO({
    type: CosmeticType.Foil,
    subtype: 3,
    assetFiles: [{ file: 'foil_e_ss_12.png', guid: 'moving' }],
  });
  const item = create({
    cosmetics: [layer(BG_FRAME, 'own'), layer(SFX, 'own')],
    hyperCosmeticDTOs: new Map([[CosmeticType.Foil, foil]]),
  });
  const combined = item.getCombinedCosmetics({
    defaultCosmetics: [layer(EMBELLISHMENT, 'rarity'), layer(BG_FRAME, 'rarity')],
  });

  // BG_FRAME exists on both sides, so the card's own one takes its place. EMBELLISHMENT stays
  // since the card has none, and SFX is added. Names instead of enum numbers make a failed
  // comparison readable.
  expect(combined.updated.map(({ type, guid, assetId }) => `${ItemLayerType[type]} ${guid} ${assetId}`)).toEqual([
    'EMBELLISHMENT rarity 1',
    'BG_FRAME own 1',
    'SFX own 1',
    'FOIL_DYNAMIC moving 12',
  ]);
  expect(combined.overidden.map(({ guid }) => guid)).toEqual(['rarity']);
  // A missing foil reads as -1, but missing hidden stats read as 0.
  expect([item.getFoilSubtype(), create().getFoilSubtype(), item.getHiddenStatsSubtype()]).toEqual([3, -1, 0]);
});

test("knows what makes up a goalkeeper's attributes", () => {
  const { acceleration, sprintspeed, interceptions } = ItemSubAttribute;
  const keeper = create({ preferredPosition: PlayerPosition.GK });
  // For a goalkeeper the fifth attribute is made of the two parts that belong to the first one of
  // an outfield player. An item without a position counts as outfield.
  expect(keeper.getSubAttributesByParent(PlayerAttribute.FIVE)).toEqual([acceleration, sprintspeed]);
  expect(create().getSubAttributesByParent(PlayerAttribute.FIVE)[0]).toBe(interceptions);
});

test('changes nothing about a placeholder', () => {
  // Type, pile and count are those of a stack in the club, which decreaseStackCount() would shrink
  // on an ordinary item.
  const brick = new QVCustomBrickItemEntity({ id: 5, stackCount: 3, type: TRAINING, pile: ItemPile.CLUB });
  // The wider type is needed to pass arguments below, because the overrides in PlaceholderItem
  // declare no parameters.
  const placeholders: QVItemEntity[] = [new QVNullItemEntity(), brick];
  for (const item of placeholders) {
    // The text holds the item's own fields, so a change to one of them by the calls below would
    // show.
    const before = JSON.stringify(item);
    item.update(create({ owners: 3, pile: ItemPile.STORAGE }));
    item.activate();
    item.setAuctionData(new QVAuctionEntity({ tradeId: '7' }));
    item.decreaseStackCount();
    expect(JSON.stringify(item)).toBe(before);
    expect([item.isValid(), item.compareTo(item), item.isMovable(), item.isDiscardable()]).toEqual([
      false,
      false,
      false,
      false,
    ]);
  }
  expect([brick.isCustomBrick(), new QVNullItemEntity().isCustomBrick()]).toEqual([true, false]);
});
