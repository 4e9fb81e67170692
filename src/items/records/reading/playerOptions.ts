/*
 * Adds to an item's options what is particular to persons and, beyond that, to players. Both
 * exported functions write into the object they are given and expect the common fields, such as
 * definitionId, teamId and guidAssetId, to be there already. For a player addPersonOptions has to
 * come first, since loyalty depends on the concept flag. The lookup of metadata and key attributes
 * closes the work, because it needs the preferred position found just before.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { DEFAULT_RORODEZOV_ID } from '../../../core/constants/appConstants.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { repositories, services } from '../../../registries.ts';
import { ItemIdMask, LimitedUseType, PlayerPosition, type PlayerInjury } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import { QVPlayerRoleVO } from '../../roles/QVPlayerRoleVO.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import { QVItemEntity, type QVItemEntityOptions } from '../QVItemEntity.ts';
import { QVItemAcademyStatEntity } from '../upgrades/QVItemAcademyStatEntity.ts';
import { generateEvolutionUpgradeConstructorOptions } from './generateEvolutionUpgradeConstructorOptions.ts';
import { chooseKeyAttributes } from './keyAttributes.ts';
import { readFlag, readNumber, readNumbers, readText } from './readValues.ts';

const { SQUAD_CONCEPT_LOYALTY_BONUS_ENABLED } = QVServerSettingsRepository.KEY;

/**
 * An unknown name becomes GK and is not dropped, so a list of possible positions keeps its length.
 */
function readPosition(name: unknown): PlayerPosition {
  return (repositories.Squad.getPositionByUniqueName(String(name))?.id ?? PlayerPosition.GK) as PlayerPosition;
}

/**
 * Position and role both come out of the same id. One entry that is not a number makes the whole
 * list undefined.
 */
function readRoles(ids: unknown): QVPlayerRoleVO[] | undefined {
  return readNumbers(ids)?.map((id) => {
    const position = QVPlayerRoleVO.getPlayerPositionByBrixRole(id);
    return new QVPlayerRoleVO(position, QVPlayerRoleVO.mapBrixRoleToPlayerRole(id));
  });
}

/** The back end names the kind of a loan in some answers and gives its number in others. */
function readLimitedUseType(kind: unknown): LimitedUseType {
  // The enum maps both ways: a name finds its number, and a number finds its name. For a known
  // number the lookup thus merely proves membership, and the number itself is taken on the next
  // line.
  const member: unknown = LimitedUseType[kind as keyof typeof LimitedUseType];
  const type = ValueUtils.isNumber(kind) && member !== undefined ? kind : member;
  return ValueUtils.isNumber(type) ? (type as LimitedUseType) : LimitedUseType.NONE;
}

/**
 * The detailed loansInfo goes first; the plain loans count is looked at when it gives no known
 * type.
 */
function addLoan(options: QVItemEntityOptions, { loansInfo, loans = 0, contract }: ItemRecord): void {
  const type = readLimitedUseType(loansInfo?.loanType);
  if (type !== LimitedUseType.NONE) {
    // For a loan by matches the contract takes precedence over loanValue; -1 stands where neither
    // is a number.
    const matches = type === LimitedUseType.MATCH_LOAN ? readNumber(contract) : undefined;
    options.loansInfo = { type, value: matches ?? readNumber(loansInfo?.loanValue) ?? -1 };
  } else if (loans > 0) {
    // With loans 7 and contract 3 the result is 3; the count of loans serves when the contract is
    // no number.
    options.loans = readNumber(contract) ?? readNumber(loans);
  }
}

/** What players and managers have in common. */
export function addPersonOptions(options: QVItemEntityOptions, record: ItemRecord): void {
  options.concept = readFlag(record.dream);
  options.stats = readNumbers(record.statsArray);
  options.lifetimeStats = readNumbers(record.lifetimeStatsArray);
  addLoan(options, record);
}

export function addPlayerOptions(options: QVItemEntityOptions, record: ItemRecord): void {
  const { possiblePositions } = record;
  const preferredPosition = readText(record.preferredPosition);
  // The style for a player whose record names none, or gives 0.
  const usualStyle = preferredPosition === 'GK' ? ItemSubType.TRAINING_PLAYERSTYLE_GOALKEEPER_5 : DEFAULT_RORODEZOV_ID;
  // For a concept card the record's own loyalty is not consulted.
  options.loyaltyBonus = options.concept ? getConceptLoyalty() : readNumber(record.loyaltyBonus);
  options.injuryType = readText(record.injuryType) as PlayerInjury | undefined;
  options.injuryGames = readNumber(record.injuryGames);
  // A missing position stays undefined here, whereas readPosition would turn it into GK.
  options.preferredPosition = preferredPosition ? readPosition(preferredPosition) : undefined;
  options.possiblePositions = Array.isArray(possiblePositions) ? possiblePositions.map(readPosition) : undefined;
  options.plusRoles = readRoles(record.plusRoles);
  options.plusPlusRoles = readRoles(record.plusPlusRoles);
  options.chemStyle = readNumber(record.roroDezov) || usualStyle;
  options.attributes = readNumbers(record.attributeArray);
  // The back end counts from 0, so 3 becomes 4. A missing value starts at -1 and ends as 0,
  // distinct from a real 0, which becomes 1.
  options.skillMoves = (readNumber(record.skillmoves) ?? -1) + 1;
  options.weakFoot = readNumber(record.weakfootabilitytypecode);
  options.preferredFoot = readNumber(record.preferredfoot);
  // An empty array still creates the entity, with no overrides in it; without an array upgrades
  // stays unset.
  if (Array.isArray(record.academyAttributes)) {
    options.upgrades = new QVItemAcademyStatEntity(
      generateEvolutionUpgradeConstructorOptions(record.academyAttributes),
    );
  }
  addKnowledge(options);
}

/** A card to plan with is as loyal as the back end counts it. */
function getConceptLoyalty(): number {
  return services.Configuration.checkFeatureEnabled(SQUAD_CONCEPT_LOYALTY_BONUS_ENABLED) ? 1 : 0;
}

/** What the content host knows of the player. */
function addKnowledge(options: QVItemEntityOptions): void {
  const { definitionId = 0, teamId, leagueId, guidAssetId = '', preferredPosition = -1 } = options;
  // Keeps just the bits of the mask, so definitions that differ in other bits share one database
  // id.
  const databaseId = definitionId & ItemIdMask.DATABASE;
  if (teamId === QVItemEntity.LEGENDS_CLUB_ID || leagueId === QVItemEntity.LEGENDS_LEAGUE_ID) {
    options.iconId = repositories.PlayerIcon.get(databaseId)?.iconId;
  }
  // Metadata for the exact definition is preferred to that of the shared database id.
  const metaData = repositories.PlayerMeta.get(definitionId) ?? repositories.PlayerMeta.get(databaseId);
  if (!metaData) return;
  options.metaData = metaData;
  options.keyAttributes = chooseKeyAttributes(guidAssetId, preferredPosition, metaData);
}
