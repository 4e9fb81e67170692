import { localize } from '../core/texts/localize.ts';
import { QVLocalizationUtil } from '../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { services } from '../registries.ts';
import type { CardSlot } from './CardSlot.ts';
import { getRowName } from './lists/rows/getRowName.ts';

const playerFigures = ['pace', 'shooting', 'passing', 'dribbling', 'defending', 'heading'];
const keeperFigures = ['diving', 'handling', 'kicking', 'reflexes', 'acceleration', 'positioning'];

function describeState(item: QVItemEntity): string[] {
  const name = (key: string): string => services.Localization.localize(key, [], { gender: item.gender });
  if (item.concept) return [name('card.concept')];
  return [
    ...(item.isLimitedUse() ? [name('card.loan')] : []),
    ...(item.isInjured() ? [name('card.injured')] : []),
    ...(item.isSuspended() ? [name('card.suspended')] : []),
  ];
}

/** What a card tells at a glance, for who can't see it. The item's name comes first. */
export function describeItem(item: QVItemEntity, slot?: CardSlot): string[] {
  if (!item.isValid()) return [localize('card.free')];
  if (!item.isPlayer()) return [getRowName(item)];
  const position = slot?.inPossiblePosition ? slot.generalPosition : item.preferredPosition;
  const place = services.Localization.localize(`card.position.${position}`, [], { gender: item.gender });
  return [getRowName(item), String(item.rating), place, ...describeState(item)];
}

/** The club, league and nation that a player comes from or that a challenge asks for. */
export function describeOrigin({ teamId, leagueId, nationId }: QVItemEntity): string[] {
  const { Localization } = services;
  return [
    ...(teamId > 0 ? [QVLocalizationUtil.teamIdToAbbr15(teamId, Localization)] : []),
    ...(leagueId > 0 ? [QVLocalizationUtil.leagueIdToName(leagueId, Localization)] : []),
    ...(nationId > 0 ? [QVLocalizationUtil.nationIdToName(nationId, Localization)] : []),
  ];
}

/** A figure by the key of its name. */
export const describeFigure = (key: string, value: number | string): string =>
  localize('card.figure', [localize(key), value]);

const describeAttribute = (name: string, value: number | string): string =>
  describeFigure(`extendedPlayerInfo.stats.${name}`, value);

/** The six figures of a player, which only large cards show. */
export function describeFigures(item: QVItemEntity): string[] {
  const values = item.getAttributes();
  return (item.isGK() ? keeperFigures : playerFigures).map((name, index) =>
    describeAttribute(name, values[index] ?? 0),
  );
}

/** The figures that a chemistry style raises, and by how many steps. */
export function describeBonuses(steps: readonly number[], isForKeeper: boolean): string[] {
  return (isForKeeper ? keeperFigures : playerFigures).flatMap((name, index) =>
    steps[index] ? [describeAttribute(name, localize('common.plus.value', [steps[index]]))] : [],
  );
}
