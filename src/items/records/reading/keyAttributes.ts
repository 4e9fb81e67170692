import { repositories } from '../../../registries.ts';
import { ItemSubAttribute } from '../../players/ItemSubAttribute.ts';
import type { QVPlayerMetaDataDTO } from '../../players/QVPlayerMetaDataDTO.ts';
import { QVPlayerSubAttributeVO } from '../../players/QVPlayerSubAttributeVO.ts';

/** How many of the detailed attributes a card shows. */
const COUNT = 5;

function getKeys(key: string): readonly number[] | undefined {
  const entry = repositories.KeyAttributes.getKeyAttributes(key);
  return entry && (entry.keyAttributes ?? []);
}

function getRating(id: number, metaData: QVPlayerMetaDataDTO): number | undefined {
  if (id === ItemSubAttribute.weakfoot) return metaData.weakFoot;
  if (id === ItemSubAttribute.skillmove) return metaData.skillMoves;
  return metaData.attributes[id]?.rating;
}

/** What matters in the position. */
function defaultSubAttributes(position: number, metaData: QVPlayerMetaDataDTO): QVPlayerSubAttributeVO[] {
  return (getKeys(String(position)) ?? []).flatMap((id) => metaData.attributes[id] ?? []);
}

/** The player's own strengths, and then what he or she does best. */
function highlight(keys: readonly number[], metaData: QVPlayerMetaDataDTO): QVPlayerSubAttributeVO[] {
  const strengths = keys.flatMap((id) => {
    const rating = getRating(id, metaData);
    return rating === undefined ? [] : new QVPlayerSubAttributeVO(id as ItemSubAttribute, rating, true);
  });
  const others = metaData.attributes.filter(({ type }) => !keys.includes(type));
  return [...strengths, ...others.toSorted((a, b) => b.rating - a.rating)].slice(0, COUNT);
}

/** The detailed attributes that a player's card shows: those of its artwork, or else of the position. */
export function chooseKeyAttributes(
  guid: string,
  position: number,
  metaData: QVPlayerMetaDataDTO,
): readonly QVPlayerSubAttributeVO[] | undefined {
  const ownKeys = guid === '' ? undefined : getKeys(guid);
  if (ownKeys && ownKeys.length > 0) return highlight(ownKeys, metaData);
  const isKnown = ownKeys !== undefined || Boolean(getKeys(String(position))?.length);
  return isKnown ? defaultSubAttributes(position, metaData) : undefined;
}
