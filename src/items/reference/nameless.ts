import { resultOf } from '../../core/base/resultOf.ts';
import { BLANK_STR, MS_PER_SECOND, SECONDS_PER_HOUR } from '../../core/constants/appConstants.ts';
import { repositories, services } from '../../registries.ts';
import { QVStaticPlayerItemDataDTO } from '../records/display/QVStaticPlayerItemDataDTO.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';

const PAUSE = SECONDS_PER_HOUR * MS_PER_SECOND;
/** So many cards wait for their names at the most. */
const MOST = 100;

let nameless: readonly QVItemEntity[] = [];
/** When the file was last asked for, by the repository that holds it. */
const loadTimes = new WeakMap<object, number>();

async function loadNames(): Promise<void> {
  loadTimes.set(repositories.Item, Date.now());
  await resultOf(services.Configuration.requestStaticPlayerData());
  const waiting = nameless;
  nameless = waiting.filter(({ databaseId }) => !repositories.Item.getStaticDataByDefId(databaseId)); // for the next file
  for (const item of waiting) {
    const names = repositories.Item.getStaticDataByDefId(item.databaseId);
    const data = item.getStaticData();
    if (!names || !(data instanceof QVStaticPlayerItemDataDTO)) continue;
    data.generateNameData(names.firstName, names.lastName, names.commonName);
    item.onDataUpdated.notify(item);
  }
}

/** The file with the players may be older than the week's new cards: it is loaded again for them, once an hour at most. */
export function findName(item: QVItemEntity): void {
  if (item.getStaticData().name !== BLANK_STR || item.databaseId <= 0) return;
  const isSignedIn = services.Authentication?.getBrixSession().isAuthenticated() ?? false;
  if (!isSignedIn || repositories.Item.getStaticData().length === 0) return; // the file is on its way
  nameless = [...nameless.slice(1 - MOST), item];
  if (Date.now() - (loadTimes.get(repositories.Item) ?? 0) > PAUSE) void loadNames();
}
