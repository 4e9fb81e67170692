/*
 * Checks how records of the back end become items, mostly with answers from a sandbox world that
 * is shared by the file. Before each test the tables, services and reference data are set up
 * again, since the factory looks up clubs, leagues, settings and event tokens while it makes an
 * item. Broad tests run over the whole catalogue or over damaged records; narrow ones hand a
 * record of a few fields to create() and compare what came of it. Some look past the item, at what
 * the factory leaves in the repositories.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { World } from '../../../sandbox/world/World.ts';
import { connect } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { loadReferenceData } from '../../../test/loadReferenceData.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import type { QVEventTokenDAO } from '../../objectives/data/QVEventTokenDAO.ts';
import { QVEventTokenEntity } from '../../objectives/data/QVEventTokenEntity.ts';
import { QVEventTokenService } from '../../objectives/data/QVEventTokenService.ts';
import { accessobjects, factories, repositories, services } from '../../registries.ts';
import { QVSquadEntityFactory } from '../../squads/data/QVSquadEntityFactory.ts';
import { ItemPile, ItemType, LimitedUseType, PlayerPosition } from '../enums/itemEnums.ts';
import type { QVItemEntity } from './QVItemEntity.ts';
import type { ItemRecord, StackRecord, TradedItemRecord } from './QVItemEntityFactory.ts';
import { QVNullItemEntity } from './QVNullItemEntity.ts';

const world = new World();

/** What the back end answers about items, as it leaves the back end. */
async function ask<Answer = { itemData: ItemRecord[] }>(path: string): Promise<Answer> {
  // Signs in for each question and sends the session along as a header. The request goes straight
  // to the world's handler, not over the network.
  const { gameSession } = world.signIn('regular');
  const headers = { 'X-QV-SID': gameSession };
  const answer = await world.handle(new Request(`${location.origin}/qv/game/${GAME_NAME}${path}`, { headers }));
  return (await answer.json()) as Answer;
}

beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  createReferenceTables();
  await connect('regular', world);
  // The squad factory gets these objects as they are at this moment, so whatever fills the
  // registries has to run before. The event token service does with an empty data source because
  // the tests hand it definitions directly.
  factories.Squad = new QVSquadEntityFactory(accessobjects.Squad, services.Chemistry, repositories.TeamConfig);
  services.EventToken = new QVEventTokenService({} as QVEventTokenDAO);
  await loadReferenceData();
});

/**
 * The cast lets tests pass records that are incomplete or wrongly typed.
 */
function create(record: object): QVItemEntity {
  return factories.Item.createItem(record as ItemRecord);
}

test('makes every item that there is', async () => {
  const { itemData } = await ask('/defid?count=100000');
  // The factory works on a clone, so the comparison below is with the records as they were sent,
  // even if it changes its input.
  const items = factories.Item.generateItemsFromItemData(structuredClone(itemData));

  const kinds = new Set(items.map(({ type }) => type));
  expect(kinds.size).toBe(Object.keys(ItemType).length - 1); // all but none
  for (const [index, item] of items.entries()) {
    const record = itemData[index]!;
    expect(item.isValid()).toBe(true);
    expect(item).toMatchObject({
      type: record.itemType,
      definitionId: record.resourceId,
      rating: record.rating,
      rareflag: record.rareflag,
    });
    // The name must not be empty or consist of just "---" or "*".
    expect(item.getStaticData().name).not.toMatch(/^(---|\*|)$/);
    if (!item.isPlayer()) continue;
    expect(item.getAttributes()).toEqual(record.attributeArray);
    expect(item.possiblePositions.map((position) => PlayerPosition[position])).toEqual(record.possiblePositions);
    expect(item.getPlusRoles()).toHaveLength(record.plusRoles!.length);
    // The parts of an outfield player come to 2 + 6 + 6 + 6 + 5 + 4 = 29, and goalkeeping adds 5
    // of its own.
    expect(item.getSubAttributes()).toHaveLength(34);
    expect(item.getPlayerKeySubAttributes()).toHaveLength(5);
    expect(item.iconId > 0).toBe(item.isLegend());
  }
});

test('keeps a list whole whatever its fields hold', async () => {
  const { itemData } = await ask('/defid?count=100000');
  // A Map keeps one value per key, which leaves the last record of each kind. Every field of these
  // is tried with 11 odd values, so the whole catalogue would take far too long.
  const oneOfEach = [...new Map(itemData.map((record) => [record.itemType, record])).values()];
  // Fields that a record may lack are added, so that they get damaged in turn as well.
  const extras = {
    academyAttributes: [{ id: 11, totalBonus: 90 }],
    cosmetics: '1:guid:7',
    hyperCosmetics: { 1: 3 },
    iconTraitsPriorities: { 3: 1 },
    loansInfo: { loanType: 'MATCH_LOAN', loanValue: 3 },
    eventTokenCurrency: 'EVENT_TOKEN_1',
  };
  const odd = [null, '', 'odd', '7', -1, true, {}, [], [null], ['odd'], { odd: null }];
  for (const record of oneOfEach) {
    const whole: Record<string, unknown> = { ...record, ...extras };
    for (const field of Object.keys(whole)) {
      // Only one field is odd at a time and the rest stays whole, which shows the field at fault
      // when something throws.
      const items = factories.Item.generateItemsFromItemData(odd.map((value) => ({ ...whole, [field]: value })));
      for (const item of items) {
        // Holds even when itemType itself is the damaged field.
        expect(Object.values(ItemType)).toContain(item.type);
        expect([typeof item.rating, typeof item.getStaticData().name, typeof item.getItemAssetId()]).toEqual([
          'number',
          'string',
          'number',
        ]);
        expect(item.getAttributes().every(Number.isFinite)).toBe(true);
        for (const list of [item.getRoroDezovs(), item.getPlusRoles(), item.possiblePositions, item.groups]) {
          expect(Array.isArray(list)).toBe(true);
        }
      }
    }
  }

  // What isn't a usable record becomes a null item in its place instead of being dropped, so six
  // entries give six items and positions still match the input. A count without an item is no
  // stack either.
  const list = [null, 'odd', 5, [], { count: 3 }, oneOfEach[0]] as ItemRecord[];
  // The list of duplicates may hold rubbish too without harm to the items.
  const items = factories.Item.generateItemsFromItemData(list, [null, { itemId: 'odd' }] as never);
  expect(items.map((item) => item instanceof QVNullItemEntity)).toEqual([true, true, true, true, true, false]);
  expect(factories.Item.generateItemsFromItemData(undefined)).toEqual([]);
  expect(factories.Item.generateItemsFromAuctionData([null, {}] as never)).toHaveLength(2);
  expect(factories.Item.generateItemsFromDiscardData([null] as never)).toHaveLength(1);
});

// The kind comes from itemType or, without one, from the card asset id: 9 gives HEALTH and 50
// gives TRAINING. An empty record counts as a player, while an unknown name or number gives NONE.
test.each([
  [{}, ItemType.PLAYER, 2],
  [{ itemType: 'manager' }, ItemType.MANAGER, 4],
  [{ cardassetid: 9 }, ItemType.HEALTH, 0],
  [{ cardassetid: 50 }, ItemType.TRAINING, 0],
  [{ cardassetid: 35 }, ItemType.NONE, 0],
  [{ itemType: 'spaceship' }, ItemType.NONE, 0],
])('finds out the kind of %o', (record, type, subtype) => {
  expect(create(record)).toMatchObject({ type, subtype });
});

test('finds out league and nation from the club', async () => {
  const { itemData } = await ask('/defid?type=player&count=1');
  const { teamId, leagueId } = itemData[0]!;
  const nation = repositories.TeamConfig.getLeague(leagueId!)?.nation;
  // The record holds only the club, under a key in lower case. The league follows from the club
  // and the nation from the league; for an unknown club both are -1.
  expect(create({ teamid: teamId })).toMatchObject({ teamId, leagueId, nationId: nation });
  expect(create({ teamId: 999999 })).toMatchObject({ leagueId: -1, nationId: -1 });
  expect(create({ itemType: 'kit' }).nationId).toBe(75);
});

test('reads what only players have', () => {
  const keeper = create({ preferredPosition: 'GK', skillmoves: 3, rating: '84' });
  // The rating may come as text and is turned into a number. With no style in the record, a
  // goalkeeper starts with 273 and others with 250.
  expect(keeper).toMatchObject({ preferredPosition: PlayerPosition.GK, roroDezov: 273, rating: 84 });
  // The item counts skill moves from one, the record from zero: 3 becomes 4.
  expect(keeper.getSkillMoves()).toBe(4);
  expect(create({ preferredPosition: 'ST' })).toMatchObject({ preferredPosition: PlayerPosition.ST, roroDezov: 250 });
  expect([{}, { preferredPosition: null }].map((record) => create(record).preferredPosition)).toEqual([-1, -1]);

  // Base traits come first, then those of the icon by priority. 7 and 12 share priority 2, once as
  // number and once as text, and stay in ascending order, since objects list such keys by number
  // however they were written. The trait 9 is left out because priorities are given.
  const traits = create({
    baseTraits: [3],
    iconTraitsPriorities: { 12: '2', 5: 1, 7: 2 },
    iconTraits: [9],
  }).roroDezovs;
  expect(traits.map(({ traitId, isIcon }) => [traitId, isIcon])).toEqual([
    [3, false],
    [5, true],
    [7, true],
    [12, true],
  ]);
});

test('counts a card to plan with as loyal when the back end does', () => {
  const concept = { dream: true, loyaltyBonus: 0 };
  expect(create(concept).loyaltyBonus).toBe(0);
  // The same record gives 0 before this line and 1 after it, so the setting is looked at when an
  // item is made.
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.SQUAD_CONCEPT_LOYALTY_BONUS_ENABLED, true);
  expect(create(concept).loyaltyBonus).toBe(1);
});

// If there is a contract, it tells the matches left and wins over the loan's value, so 3 and not
// 5. A time limit fills endTime and leaves loans at -1. The type may be a name or an enum value;
// an unknown one means no loan, and its value is dropped. In the older form, loans of 0 means no
// loan even with a contract of 7.
test.each([
  [{ loansInfo: { loanType: 'MATCH_LOAN', loanValue: 5 }, contract: 3 }, LimitedUseType.MATCH_LOAN, 3, -1],
  [{ loansInfo: { loanType: 'MATCH_LOAN', loanValue: 5 } }, LimitedUseType.MATCH_LOAN, 5, -1],
  [{ loansInfo: { loanType: 'USER_TIME_LIMIT_LOAN', loanValue: 900 } }, LimitedUseType.USER_TIME_LIMIT_LOAN, -1, 900],
  [{ loansInfo: { loanType: LimitedUseType.MATCH_LOAN, loanValue: 5 } }, LimitedUseType.MATCH_LOAN, 5, -1],
  [{ loansInfo: { loanType: 77, loanValue: 5 } }, LimitedUseType.NONE, -1, -1],
  [{ loans: 2, contract: 1 }, LimitedUseType.MATCH_LOAN, 1, -1],
  [{ loans: 2 }, LimitedUseType.MATCH_LOAN, 2, -1],
  [{ loans: 0, contract: 7 }, LimitedUseType.NONE, -1, -1],
  [{ loansInfo: { loanType: 'FOR_EVER', loanValue: 5 } }, LimitedUseType.NONE, -1, -1],
])('reads the loan %o', (record, limitedUseType, loans, endTime) => {
  expect(create(record)).toMatchObject({ limitedUseType, loans, endTime });
});

// With both "gr" and "er" present the granted rarity wins and the eligible one isn't kept. A layer
// without either gives rarity 201 in place of the record's 1.
test.each([
  ['gr:12|er:5|1:guid:7', 12, { granted: 12 }],
  ['er:5', 5, { eligible: 5 }],
  ['1:guid:7', 201, undefined],
])('reads the looks "%s" that an item changes', (cosmetics, rarity, cosmeticRarity) => {
  const item = create({ itemType: 'misc', rareflag: 1, cosmetics });
  expect(item.rareflag).toBe(rarity);
  expect(item.cosmeticRarity).toEqual(cosmeticRarity);
  // Only the part with a guid is a layer; the rarity parts must not show up among the cosmetics.
  expect(item.cosmetics).toHaveLength(cosmetics.includes('guid') ? 1 : 0);
});

test('shows event tokens as the event defines them', () => {
  const record = { itemType: 'misc', cardsubtypeid: 245, guidAssetId: 'own', eventTokenCurrency: 'EVENT_TOKEN_1' };
  // As long as no definition is known, the item keeps the asset of its record and has no display
  // name.
  expect(create(record)).toMatchObject({ displayName: '', guidAssetId: 'own', eventTokenCurrency: 'EVENT_TOKEN_1' });
  const definition = { currencyName: 'EVENT_TOKEN_1', displayName: 'event.lantern', assetId: 'lantern' };
  // The definition is found by currencyName, and its asset then replaces the record's own.
  services.EventToken.setDefinitions([new QVEventTokenEntity(definition)]);
  expect(create(record)).toMatchObject({ displayName: 'event.lantern', guidAssetId: 'lantern' });
});

test("shows a player's own strengths first", async () => {
  const { itemData } = await ask('/defid?type=player&count=100000');
  const record = itemData.find(({ guidAssetId }) => guidAssetId === 'late-edition')!; // reactions, composure, skills, foot
  const item = create(record);
  const { attributes, skillMoves, weakFoot } = item.getMetaData()!;
  // The types 7 and 9 are left out because they already have a place among the highlighted ones.
  const best = Math.max(...attributes.filter(({ type }) => type !== 7 && type !== 9).map(({ rating }) => rating));

  const shown = item.getPlayerKeySubAttributes()!.map(({ type, rating, highlight }) => [type, rating, highlight]);
  // Types 102 and 101 are skill moves and weak foot, shown after the two attributes.
  expect(shown.slice(0, 4)).toEqual([
    [7, attributes[7]!.rating, true],
    [9, attributes[9]!.rating, true],
    [102, skillMoves, true],
    [101, weakFoot, true],
  ]);
  // The fifth place is filled by the best remaining attribute, without highlight. Its type isn't
  // compared, since several attributes may share that rating.
  expect(shown[4]!.slice(1)).toEqual([best, false]);
});

test('keeps the tactics that a manager brings along', async () => {
  const { itemData } = await ask('/defid?type=staff&count=1');
  const [record] = itemData as [ItemRecord];
  // Making the item is enough: the profile is stored in the squad repository under the manager's
  // id. The preset's formation is made useless here, so that the one of the record itself has to
  // step in.
  create({ ...record, presets: [{ ...record.presets![0], formation: 'any' }] });

  const profile = repositories.Squad.getTacticsManagerProfile(record.id!);
  const formation = repositories.Squad.getFormation(record.formation!);
  expect(profile?.name).toBe(record.presets![0]!.name);
  expect(profile?.formation?.id).toBe(formation?.id);
  // The instructions are stored as roles, and turning them back into integers must give the
  // numbers that were sent.
  expect(profile?.formation?.roles.map((role) => role.toBitwiseInteger())).toEqual(
    record.presets![0]!.instructions.map(({ value }) => value),
  );
});

test('makes one record of a stack of consumables', async () => {
  const { itemData } = await ask<{ itemData: StackRecord[] }>('/club/consumables/development');
  const items = factories.Item.generateItemsFromItemData(itemData);
  for (const [index, item] of items.entries()) {
    const { count, untradeableCount = 0 } = itemData[index]!;
    // A stack can be traded as long as at least one copy can, so with 3 copies of which 3 are
    // untradeable it can't.
    expect(item).toMatchObject({ stackCount: count, untradeableCount, tradable: untradeableCount < count });
    expect(item.isClubConsumable()).toBe(true);
  }
  const leagueChange = items.find((item) => item.isManagerLeagueModifier());
  // The record's amount doubles as the league that the consumable moves a manager to.
  expect(leagueChange?.leagueId).toBe(leagueChange?.getStaticData().amount);
});

// Two entries name item 7 and the first one counts, so 70 and not 71. A time that is no number
// becomes -1. Item 8 has no entry and gets 0 as duplicate id, -1 for the loans.
test('marks items of which the club has a copy, and says what becomes of the loans', () => {
  const duplicates = [
    { itemId: 7, duplicateItemId: 70, duplicateItemLoans: 3, combinedEndTime: 'odd', duplicateEndTime: 900 },
    { itemId: 7, duplicateItemId: 71 },
  ] as never;
  const [copy, other] = factories.Item.generateItemsFromItemData([{ id: 7 }, { id: 8 }], duplicates);
  expect(copy).toMatchObject({
    duplicateId: 70,
    duplicateItemLoans: 3,
    duplicateCombinedEndTime: -1,
    duplicateEndTime: 900,
  });
  expect(other).toMatchObject({ duplicateId: 0, duplicateItemLoans: -1 });
});

test('makes the items of the market with their auctions', async () => {
  const { auctionInfo } = await ask<{ auctionInfo: TradedItemRecord[] }>('/transfermarket?type=player&num=20&start=0');
  const items = factories.Item.generateItemsFromAuctionData(auctionInfo);
  // Needed because every() below is also true for an empty list.
  expect(items.length).toBeGreaterThan(0);
  // Trade ids are numbers in the answer but text in the auction.
  expect(items.map((item) => item.getAuctionData().tradeId)).toEqual(auctionInfo.map(({ tradeId }) => `${tradeId}`));
  expect(items.every((item) => item.getAuctionData().isActiveTrade() && item.hasPriceLimits())).toBe(true);

  // The traded item has no id, so one is made from the trade. QVItemEntity.update() swaps it for
  // the real id once a record with the same trade brings one.
  const [unknown] = factories.Item.generateItemsFromAuctionData([{ tradeId: 123, itemData: { resourceId: 5 } }]);
  expect(unknown?.id).toBe('Trade123');
});

test('makes the items that can be had back', () => {
  const records = [{ itemData: { id: 7, pile: ItemPile.CLUB }, discardedDate: 900, key: 'abc' }];
  const [item] = factories.Item.generateItemsFromDiscardData(records);
  // The date comes in seconds and is kept in milliseconds, so 900 becomes 900_000. The key is kept
  // as continuationId.
  expect(item).toMatchObject({ id: 7, discardDate: 900_000, continuationId: 'abc' });
  expect(item?.isRecoverable()).toBe(true);
});

test("knows the club of a club's own cosmetics", () => {
  const { Item } = factories;
  // No team is given, but the resource id ends in it: 7000241 leads to team 241. This holds only
  // for authentic items; the one below without that mark keeps its team 3.
  const tifo = { itemType: ItemType.VANITY, cardSubTypeId: 500, resourceId: 7000241, authenticity: true };
  const theme = { ...tifo, cardSubTypeId: 504, assetId: 241 };
  expect(Item.createVanityItem(tifo).teamId).toBe(241);
  expect(Item.createVanityItem(theme).getItemAssetId()).toBe(241);
  expect(Item.createVanityItem({ ...tifo, authenticity: false, teamId: 3 })).toMatchObject({ teamId: 3, subtype: 500 });
  // Without a record there is still an object to work with.
  expect(Item.createVanityItem(null)).toBeInstanceOf(QVNullItemEntity);
});

test("shows a challenge's requirement as a card that is no item", () => {
  const brick = factories.Item.createCustomBrickItem({
    itemType: ItemType.PLAYER,
    rating: 85,
    nation: 14,
    leagueId: 13,
  });
  expect(brick).toMatchObject({ rating: 85, nationId: 14, leagueId: 13, teamId: 0 });
  // A rating of 85 would make an ordinary item gold, but the brick isn't valid and so has no tier.
  expect([brick.isCustomBrick(), brick.isValid(), brick.getTier()]).toEqual([true, false, 0]);
  // The plain static data comes from PlaceholderItem, although the brick's type is PLAYER.
  expect(brick.getStaticData().className).toBe('QVStaticItemDataDTO');
  expect(factories.Item.createCustomBrickItem()).toBeInstanceOf(QVNullItemEntity);
});
