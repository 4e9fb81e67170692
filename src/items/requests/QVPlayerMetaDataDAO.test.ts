/*
 * Checks how players get their metadata: from the loaded file where it knows them, and by one
 * request for special versions. The setup loads that file, empties the log of sent requests and
 * builds a new DAO, so `back.sent` counts only what a test itself causes.
 */
import { beforeEach, expect, test } from 'vitest';
import { definitions } from '../../../sandbox/world/football/definitions.ts';
import { connect, resultOf, type Connection } from '../../../test/backEnds.ts';
import { createReferenceTables } from '../../../test/createReferenceTables.ts';
import { repositories, services } from '../../registries.ts';
import { ItemIdMask, ItemType } from '../enums/itemEnums.ts';
import { QVItemEntity } from '../records/QVItemEntity.ts';
import { QVPlayerMetaDataDAO } from './QVPlayerMetaDataDAO.ts';

let back: Connection;
let dao: QVPlayerMetaDataDAO;

beforeEach(async () => {
  createReferenceTables();
  back = await connect();
  await resultOf(services.Configuration.requestPlayerMetaData());
  back.sent.length = 0;
  dao = new QVPlayerMetaDataDAO(services.Authentication, services.QVBrixRequestQueue, repositories.PlayerMeta);
});

const player = (definitionId: number) => new QVItemEntity({ type: ItemType.PLAYER, definitionId });

/** A special version of a player, with traits and roles to read. */
function findVersion(): number {
  // The lower bits of an id name the person. An id above the mask therefore belongs to a version,
  // and masking it gives the id used in the file.
  const versions = [...definitions().values()].filter(
    ({ id, type }) => type === ItemType.PLAYER && id > ItemIdMask.DATABASE,
  );
  return versions.find(({ fields }) => (fields.iconTraits as number[]).length && (fields.plusRoles as number[]).length)!
    .id;
}

test('gives players of the file their metadata without a request', async () => {
  const id = findVersion() & ItemIdMask.DATABASE;
  // Only the first item counts: player 1 isn't in the file, and the ball has a known number but is
  // no player.
  const items = [player(id), player(1), new QVItemEntity({ type: ItemType.BALL, definitionId: id })];
  const answer = await resultOf(dao.getAttributesMetaData(items));
  const meta = repositories.PlayerMeta.get(id);
  expect(answer).toMatchObject({ success: true, status: 304, response: { metas: [meta] } });
  expect(items.map((item) => item.getMetaData())).toEqual([meta, undefined, undefined]);

  // With no known player left, the DAO refuses at once with 400 and sends nothing.
  const unknown = await resultOf(dao.getAttributesMetaData([player(1)]));
  expect(unknown).toMatchObject({ success: false, status: 400, response: { metas: [] } });
  expect(back.sent).toEqual([]);
});

test('asks once for a special version, which stays the same person', async () => {
  const id = findVersion();
  const base = repositories.PlayerMeta.get(id & ItemIdMask.DATABASE)!;
  back.world.faults.add({ path: '/attributes/metadata', status: 503, times: 1 });
  const refused = player(id);
  expect(await resultOf(dao.getAttributesMetaData([refused]))).toMatchObject({
    success: false,
    response: { metas: [] },
  });
  // A failed request stores nothing, so the next call asks again.
  expect(refused.getMetaData()).toBeUndefined();

  const item = player(id);
  // Two items of one version lead to one id in the request, but to one entry each in `metas`.
  const { response } = await resultOf(dao.getAttributesMetaData([item, player(id)]));
  expect(response?.metas).toEqual([item.getMetaData(), item.getMetaData()]);
  const { birthday, height, isLeftFoot, weakFoot, skillMoves, legendBio } = base;
  expect(item.getMetaData()).toMatchObject({ id, birthday, height, isLeftFoot, weakFoot, skillMoves, legendBio });
  expect(item.getMetaData()?.attributes).not.toEqual(base.attributes);
  expect(item.getMetaData()?.iconTraits[0]).toMatchObject({ isIcon: true });
  expect(item.getMetaData()?.rolePlus[0]?.type).toBeGreaterThan(0);

  expect(await resultOf(dao.getAttributesMetaData([player(id)]))).toMatchObject({ status: 304 });
  // The refused and the successful request; the third call found the version already stored.
  expect(back.sent).toHaveLength(2);
});
