/*
 * Checks that the picture paths derived from the data files and from a club's items lead to
 * drawings that can be parsed. The helper requests the data files through the same sender as the
 * pictures and turns their ids into paths without an extension. The test then requests each path
 * as a .png and collects the names that fail. Long lists are sampled to keep the number of
 * requests down.
 */
import { expect, test } from 'vitest';
import { playerOf, senderTo } from '../../sender.ts';
import { World } from '../World.ts';

const ROOT = '/jw/fltOnlineAssets/app/2027/voq/';
const MOBILE = 'items/images/mobile';

interface Id {
  readonly id: number;
}

interface Card {
  readonly itemType: string;
  readonly resourceId: number;
  readonly guidAssetId?: string;
}

/**
 * Keeps indexes 0, 10, 20 and so on: 25 entries give 3, and a list that isn't empty gives at least
 * its first.
 */
const everyTenth = <Value>(list: readonly Value[]): Value[] => list.filter((_, index) => index % 10 === 0);

/** The pictures that the data files and the regular club's items call for. */
async function namedPictures(world: World): Promise<string[]> {
  const send = senderTo(world);
  const file = async (path: string) => (await send(ROOT + path)).body;
  const [season] = (await file('config/sarvel/teamconfig.json')).Years;
  const teams: { TeamId: number; Kit: { type: number }[] }[] = [
    ...season.Teams,
    ...season.InternationalTeams,
    ...season.LegendsTeams,
    ...season.CustomTeams,
  ];
  const { rarities } = await file('items/images/backgrounds/itemBGs/voqsarvitemraritytunables.json');
  const { formationData, styleAttribMods } = await file('config/sarvel/squadData.json');
  const { Players, LegendsPlayers } = await file('items/web/players.json');
  const club = (await playerOf(world)('/club', { method: 'POST', body: { type: '', start: 0, count: 500 } })).body;

  // Rarities with levels have pictures for tiers 1 to 3, the others only for tier 0. A portrait
  // goes by the low 24 bits of the resource id, so 50331653 (0x3000005) asks for portrait 5, while
  // an action shot uses the whole id.
  return [
    ...teams.map(({ TeamId }) => `${MOBILE}/clubs/dark/${TeamId}`),
    ...everyTenth(teams).flatMap(({ TeamId, Kit }) =>
      Kit.map(({ type }) => `${MOBILE}/kits/j${type}_${TeamId}_${season.Year}`),
    ),
    ...season.Nations.map((id: number) => `${MOBILE}/flags/dark/${id}`),
    ...season.Leagues.map(({ LeagueId }: { LeagueId: number }) => `${MOBILE}/leagues/light/${LeagueId}`),
    ...everyTenth([...Players, ...LegendsPlayers]).map(({ id }: Id) => `${MOBILE}/portraits/${id}`),
    ...rarities.flatMap(({ id, guid, levels }: Id & { guid: string; levels: boolean }) =>
      (levels ? [1, 2, 3] : [0]).map(
        (tier) => `items/images/backgrounds/itemBGs/${guid || 'large'}/cards_bg_e_1_${id}_${tier}`,
      ),
    ),
    ...formationData.map(({ name }: { name: string }) => `${MOBILE}/formations/${name}`),
    ...styleAttribMods.map(({ styleId }: { styleId: number }) => `${MOBILE}/chemistrystyles/${styleId}`),
    ...everyTenth<Card>(club.itemData).flatMap(({ itemType, resourceId, guidAssetId }) => [
      ...(['player', 'manager'].includes(itemType) ? [`${MOBILE}/portraits/${resourceId & 0xffffff}`] : []),
      ...(guidAssetId ? [`items/images/actionShot/${guidAssetId}/p${resourceId}`] : []),
    ]),
  ];
}

test('there is a picture for whatever the data files name', async () => {
  const world = new World();
  const send = senderTo(world);
  const names = await namedPictures(world);
  const missing: string[] = [];
  for (const name of names) {
    const { status, body } = await send(`${ROOT}${name}.png`);
    // DOMParser doesn't throw on malformed XML but returns a document with a parsererror element,
    // so a good status alone would not prove a drawing.
    const isDrawing =
      status === 200 && !new DOMParser().parseFromString(body, 'image/svg+xml').querySelector('parsererror');
    // Collecting the names instead of stopping at the first lets a failure show all that are
    // missing.
    if (!isDrawing) missing.push(name);
  }
  // Without this, an empty list of names would pass the next check.
  expect(names.length).toBeGreaterThan(500);
  expect(missing).toEqual([]);
});
