/*
 * Turns search criteria into a series of small tests on an item, each of them one requirement.
 * `searchConditions` is the way in: it yields the general tests itself and hands over to the other
 * generators by the type of search. A criterion left unset, such as -1, an empty list or null,
 * yields no test at all. Lookups of positions, zones and evolution slots happen while the
 * generator runs, so the tests only compare against what was found.
 */
import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { EvolutionStatus, SearchLevel, SearchUntradeables } from '../../backend/wire/search.ts';
import { getAppMain } from '../../core/appMain.ts';
import { POSITION_ZONE_LOOKUP } from '../../core/constants/appConstants.ts';
import { repositories } from '../../registries.ts';
import { ItemRarity, ItemRatingTier } from '../enums/itemEnums.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import type { QVSearchCriteriaDTO } from './QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from './searchEnums.ts';

export type Condition = (item: QVItemEntity) => boolean;

/**
 * Only these three levels stand for a tier. The others give undefined, which `cardConditions`
 * skips and `consumableConditions` puts into its list, where it adds no tier.
 */
const tierOfLevel: ReadonlyMap<SearchLevel, ItemRatingTier> = new Map([
  [SearchLevel.BRONZE, ItemRatingTier.BRONZE],
  [SearchLevel.SILVER, ItemRatingTier.SILVER],
  [SearchLevel.GOLD, ItemRatingTier.GOLD],
]);

/**
 * For types not listed here, such as `STAFF` or `ANY`, chosen rarities are ignored and don't empty
 * the result.
 */
const typesWithRarity: readonly SearchType[] = [
  SearchType.BALL,
  SearchType.CLUB_INFO,
  SearchType.PLAYER,
  SearchType.STADIUM,
  SearchType.VANITY,
];

/** Whether the app itself may say whom an evolution takes. */
function areSlotsChecked(): boolean {
  return getAppMain().getConfigRepository().getConfigBoolean(KXConfigurationRepository.KEY_EVO_ELIG_CHECK_ENABLED);
}

function* evolutionConditions(criteria: QVSearchCriteriaDTO): Generator<Condition> {
  const { evolutionStatus, academySlotId } = criteria;
  if (evolutionStatus === EvolutionStatus.IN_PROGRESS) yield (item) => item.isEnrolledInAcademy();
  if (evolutionStatus === EvolutionStatus.COMPLETE) yield (item) => item.isAcademyGraduateWithStatUpgrade();
  if (criteria.excludeTimeEvo) yield (item) => !item.isActiveInTimedEvolution();
  // With the check switched off in the configuration, the slot narrows nothing here.
  if (academySlotId !== -1 && areSlotsChecked()) {
    const slot = repositories.Academy.getSlotById(academySlotId);
    // An id without a slot refuses every item; leaving the test out would let all of them through.
    yield (item) => slot !== undefined && slot.meetsRequirements(item);
  }
}

function* positionConditions(criteria: QVSearchCriteriaDTO): Generator<Condition> {
  const position = repositories.Squad.getPositionByUniqueName(criteria.position);
  const zone = POSITION_ZONE_LOOKUP.find(({ value }) => value === criteria.zone);
  // A position outranks a zone, which counts only when no position was found.
  // `preferredPositionOnly` matters only along with a position.
  if (position && criteria.preferredPositionOnly) yield (item) => item.preferredPosition === position.id;
  else if (position) yield (item) => item.possiblePositions.some((id) => id === position.id);
  else if (zone) {
    // Both ends belong to the zone, and only the preferred position is compared, not the other
    // possible ones.
    yield ({ preferredPosition }) => preferredPosition >= zone.minPosId && preferredPosition <= zone.maxPosId;
  }
}

function* playerConditions(criteria: QVSearchCriteriaDTO): Generator<Condition> {
  const { roroDezov, excludeDefIds, defId, ovrMin, ovrMax } = criteria;
  yield* positionConditions(criteria);
  if (roroDezov !== -1) yield (item) => item.roroDezov === roroDezov;
  if (excludeDefIds.length > 0) yield (item) => !excludeDefIds.includes(item.definitionId);
  // Either id is enough for a match here, while the exclusion above compares `definitionId` alone.
  if (defId.length > 0) yield (item) => defId.includes(item.definitionId) || defId.includes(item.databaseId);
  // Yielded for every player search. Both bounds are included: 80 to 84 takes ratings 80 and 84,
  // but not 85.
  yield ({ rating }) => rating >= ovrMin && rating <= ovrMax;
}

function* cardConditions({ level, nation, league, club }: QVSearchCriteriaDTO): Generator<Condition> {
  const tier = tierOfLevel.get(level);
  // Compared with undefined, so that a tier numbered 0 would not be taken for a missing one. Items
  // without quality tiers fail as soon as a tier is asked for.
  if (tier !== undefined) yield (item) => item.hasQualityTiers() && item.getTier() === tier;
  if (level === SearchLevel.SPECIAL) yield (item) => item.rareflag > ItemRarity.LOCK;
  if (level === SearchLevel.FOIL) yield (item) => item.getFoilSubtype() !== -1;
  if (level === SearchLevel.NO_FOIL) yield (item) => item.getFoilSubtype() === -1;
  if (nation !== -1) yield (item) => item.nationId === nation;
  if (league !== -1) yield (item) => item.leagueId === league;
  if (club !== -1) yield (item) => item.teamId === club;
}

/** A consumable without a quality suits all of them. */
function* consumableConditions({ level, category }: QVSearchCriteriaDTO): Generator<Condition> {
  if (level !== SearchLevel.ANY) {
    // For `GOLD` the list is `NONE` and `GOLD`. For a level without a tier, such as `SPECIAL`,
    // only items of tier `NONE` pass.
    yield (item) => [ItemRatingTier.NONE, tierOfLevel.get(level)].includes(item.getTier());
  }
  if (category === SearchCategory.RORODEZOV) yield (item) => item.isStyleModifier();
  if (category === SearchCategory.MANAGER_LEAGUE) yield (item) => item.isManagerLeagueModifier();
  if (category === SearchCategory.HEALING) yield (item) => item.isInjuryHealing();
}

/**
 * What an item of the right kind has to meet. The conditions are made once for a search, and only those that narrow it:
 * a club can hold thousands of items.
 */
export function* searchConditions(criteria: QVSearchCriteriaDTO): Generator<Condition> {
  const { type, category, untradeables, isFavorite, rarities } = criteria;
  if (criteria.excludeLimitedUse) yield (item) => !item.isLimitedUse();
  yield* evolutionConditions(criteria);
  if (untradeables === SearchUntradeables.ONLY) yield (item) => !item.tradable;
  if (untradeables === SearchUntradeables.EXCLUDE) yield (item) => item.tradable;
  // Null means no preference. False is a choice of its own and finds the items that are not
  // favourites.
  if (isFavorite !== null) yield (item) => item.isFavorite === isFavorite;
  if (rarities.length > 0 && typesWithRarity.includes(type)) yield (item) => rarities.includes(item.rareflag);
  if (type === SearchType.PLAYER) yield* playerConditions(criteria);
  // This test doesn't look at the item: `MANAGER` lets all staff through, and any other category,
  // such as `BADGE`, refuses everything.
  if (type === SearchType.STAFF && category !== SearchCategory.ANY) yield () => category === SearchCategory.MANAGER;
  const isForConsumables = type === SearchType.CONSUMABLES_DEVELOPMENT || type === SearchType.CONSUMABLES_TRAINING;
  // Consumables get their own tests instead of those for cards, so nation, league and club have no
  // effect on them. Players pass through here too, on top of `playerConditions`.
  yield* isForConsumables ? consumableConditions(criteria) : cardConditions(criteria);
}
