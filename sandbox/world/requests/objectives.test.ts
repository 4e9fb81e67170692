/*
 * Checks that actions on items move the counts of objectives, and that rewards left unclaimed can
 * be collected afterwards. The first test acts through the item, auction and squad routes and
 * reads the progress that comes along with their answers. The second advances the clock past the
 * time for claiming and uses the claim route twice.
 */
import { expect, test } from 'vitest';
import { SECONDS_PER_DAY } from '../../../src/core/constants/appConstants.ts';
import { ItemPile, ItemType } from '../../../src/items/enums/itemEnums.ts';
import { playerOf, type Received } from '../../sender.ts';
import { World } from '../World.ts';

/** The objectives that an answer tells of, with their counts. */
function readNews({ body }: Received): Record<number, number> {
  // An answer without progress news has no such field and reads as an empty record.
  const groups = (body.dynamicObjectivesUpdates?.learningGroupProgressList ?? []).flatMap(
    ({ scmpGroupProgressList }: { scmpGroupProgressList: object[] }) => scmpGroupProgressList,
  );
  return Object.fromEntries(
    groups.flatMap(({ objectiveProgressList }: { objectiveProgressList: Record<string, number>[] }) =>
      objectiveProgressList.map(({ objectiveId, progressCount }) => [objectiveId, progressCount]),
    ),
  );
}

test('what is done with items brings objectives forward, and the next answer with room for it tells', async () => {
  const world = new World();
  const play = playerOf(world);
  const club = world.clubOf(210001);
  // Only players that may be sold for good will do, as one is sold here and another is put up for
  // auction.
  const players = club.inPile(ItemPile.CLUB).filter((item) => {
    return item.definition.type === ItemType.PLAYER && !item.isUntradeable && !item.loan;
  });
  const [sold, listed] = players as [(typeof players)[0], (typeof players)[0]];

  const sale = await play(`/item/${sold.id}`, { method: 'DELETE' });
  expect(readNews(sale)).toEqual({});
  // An item without a copy in the club, so that its move there is not that of a duplicate.
  const unique = club.inPile(ItemPile.PURCHASED).find((item) => !club.copyOf(item))!;
  const moves = [
    { id: listed.id, pile: 'trade' }, // only what comes to the club counts
    { id: unique.id, pile: 'club' },
    { id: 1, pile: 'club' }, // there is no item 1
  ];
  const move = await play('/item', { method: 'PUT', body: { itemData: moves } });
  expect(readNews(move)).toEqual({ 1011: 1, 2042: 15, 2043: 15, 2044: 15, 3013: 10, 3031: 7 });

  const { startingBid, buyNowPrice } = { startingBid: listed.definition.price, buyNowPrice: 0 };
  const offer = { itemData: { id: listed.id }, startingBid, buyNowPrice, duration: 3600 };
  expect(readNews(await play('/auctionhouse', { method: 'POST', body: offer }))).toEqual({ 1012: 1 });
  // Saving a squad with nothing but a name must bring no objective forward.
  expect(readNews(await play('/squad/1', { method: 'PUT', body: { squadName: 'Only a name' } }))).toEqual({});

  // Clearing the sold auctions is what adds them to the count of sales.
  await play('/trade/sold', { method: 'DELETE' });
  const { body } = await play('/scmp/campaign/category/2/group/201');
  expect(body.objectives[2].currentProgress).toBeGreaterThan(4); // items sold
});

test('a linear group that nobody claimed in time pays its highest tier all the same, once', async () => {
  const world = new World();
  const play = playerOf(world);
  const isLeft = async () => (await play('/scmp/data/lite')).body.needsMilestonesAutoClaim;
  const claim = () => play('/scmp/learning/campaign/rewards/all', { method: 'PUT' });
  world.progressOf(210001).count('move', 1); // the second lamp
  world.clock.advance(4 * SECONDS_PER_DAY);
  expect(await isLeft()).toBe(false);
  // Six days have now passed in all. After four the group was not yet reported as left over.
  world.clock.advance(2 * SECONDS_PER_DAY);
  expect(await isLeft()).toBe(true);
  expect((await claim()).body.awardsList).toMatchObject([{ awardType: 'pack', value: 201 }]);
  // The entries are awaited in order: the flag is read after the first claim, then a second claim
  // finds nothing to give.
  expect([await isLeft(), (await claim()).body.awardsList]).toEqual([false, []]);
});
