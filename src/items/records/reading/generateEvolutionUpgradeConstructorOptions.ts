/*
 * Turns a player's evolution records into the options from which a QVItemAcademyStatEntity is
 * built. Records without a numeric id drop out first; the rest are handled in the order they came,
 * all writing into one options object. Positions and cosmetics are read straight in the loop,
 * while other records need a numeric totalBonus and go to add, which fills single fields and hands
 * the remaining ids on to be appended to lists. A repeated single field keeps its last value,
 * whereas a repeated list entry is added again. A list is created with its first entry, so a kind
 * that does not occur stays undefined.
 */
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { AcademyStatEnum, AcademyTacticRoleBonusValue } from '../../enums/AcademyStatEnum.ts';
import { AcademyTraitEnum } from '../../enums/itemEnums.ts';
import { QVPlayerSubAttributeVO } from '../../players/QVPlayerSubAttributeVO.ts';
import { parseCosmeticLayers } from '../../reference/QVItemCosmeticLayerVO.ts';
import { QVPlayerRoleVO } from '../../roles/QVPlayerRoleVO.ts';
import type { EvolutionStatRecord } from '../ItemRecord.ts';
import { AcademyStatUtils } from '../upgrades/AcademyStatUtils.ts';
import type { QVItemAcademyStatOptions } from '../upgrades/QVItemAcademyStatEntity.ts';
import { QVPlayerAttributeVO } from '../values/QVPlayerAttributeVO.ts';
import { QVTraitVO } from '../values/QVTraitVO.ts';

const Stat = AcademyStatEnum;

/** Rarity, looks and the evolution's own state do not count. */
function isStatUpgrade({ id }: EvolutionStatRecord): boolean {
  // The id alone decides, whatever the bonus: an OVR record with a totalBonus of 0 counts too.
  return (
    id === Stat.OVR ||
    id === Stat.SKILL_MOVES ||
    id === Stat.WEAK_FOOT ||
    AcademyStatUtils.isAttributeBonus(id) ||
    AcademyStatUtils.isSubAttributeBonus(id) ||
    AcademyStatUtils.isPositionBonus(id) ||
    AcademyStatUtils.isRoleBonus(id) ||
    AcademyStatUtils.isTraitBonus(id)
  );
}

/**
 * Here the record's bonus is no amount but tells the form of the trait, and so its list. Any other
 * form adds nothing.
 */
function addTrait(options: QVItemAcademyStatOptions, id: number, form: number): void {
  const trait = new QVTraitVO(AcademyStatUtils.getTraitByAcademyEnum(id), form === AcademyTraitEnum.ICON);
  if (form === AcademyTraitEnum.BASE) (options.baseTraits ??= []).push(trait);
  if (form === AcademyTraitEnum.ICON) (options.iconTraits ??= []).push(trait);
}

/**
 * The id holds both position and role; the bonus picks the list. A level that is neither of the
 * two adds nothing.
 */
function addRole(options: QVItemAcademyStatOptions, id: number, level: number): void {
  const role = new QVPlayerRoleVO(
    AcademyStatUtils.mapEvolutionStatToPlayerPosition(id),
    AcademyStatUtils.getPlayerRoleFromAcademyStatEnum(id),
  );
  if (level === AcademyTacticRoleBonusValue.PLUS) (options.plusRoles ??= []).push(role);
  if (level === AcademyTacticRoleBonusValue.PLUS_PLUS) (options.plusPlusRoles ??= []).push(role);
}

/**
 * Sorts an id by the range it falls in. One that lies in none of the four ranges is passed over
 * silently.
 */
function addListed(options: QVItemAcademyStatOptions, id: number, value: number): void {
  if (AcademyStatUtils.isAttributeBonus(id)) {
    const attribute = AcademyStatUtils.getAttributeByUpgradeId(id);
    (options.attributes ??= []).push(new QVPlayerAttributeVO(attribute, value));
  } else if (AcademyStatUtils.isSubAttributeBonus(id)) {
    const attribute = AcademyStatUtils.getSubAttributeByUpgradeId(id);
    (options.subattributes ??= []).push(new QVPlayerSubAttributeVO(attribute, value));
  } else if (AcademyStatUtils.isTraitBonus(id)) {
    addTrait(options, id, value);
  } else if (AcademyStatUtils.isRoleBonus(id)) {
    addRole(options, id, value);
  }
}

function add(options: QVItemAcademyStatOptions, id: number, value: number): void {
  switch (id) {
    case Stat.ENROLLED_IN_ACADEMY:
      options.enrolled = value !== 0;
      break;
    case Stat.ACTIVE_IN_ACADEMY:
      options.activeEvolution = value !== 0;
      break;
    case Stat.LOCKED_IN_ACADEMY:
      options.activeTrainingCamp = value !== 0;
      break;
    case Stat.RARITY:
      options.rarity = value;
      break;
    case Stat.OVR:
      options.rating = value;
      break;
    case Stat.WEAK_FOOT:
      options.weakFoot = value;
      break;
    case Stat.SKILL_MOVES:
      options.skillMoves = value + 1; // the back end counts from 0, the card's stars from 1
      break;
    default:
      addListed(options, id, value);
  }
}

/** Reads what evolutions have made of a player. */
export function generateEvolutionUpgradeConstructorOptions(
  records: readonly EvolutionStatRecord[],
): QVItemAcademyStatOptions {
  // Has to come before isStatUpgrade and the loop, which both destructure their record and would
  // throw on a null entry.
  const upgrades = records.filter((record) => ValueUtils.isNumber(record?.id));
  const options: QVItemAcademyStatOptions = { hasStatUpgrade: upgrades.some(isStatUpgrade) };
  for (const { id, totalBonus, stringValue } of upgrades) {
    // Tested ahead of the bonus, because the id itself names the position and no number is needed.
    if (AcademyStatUtils.isPositionBonus(id)) {
      (options.positions ??= []).push(AcademyStatUtils.mapEvolutionStatToPlayerPosition(id));
    } else if (id === Stat.COSMETIC_UPGRADE) {
      // A later cosmetic record replaces the layers of an earlier one; they are not merged.
      if (stringValue) options.cosmetics = parseCosmeticLayers(String(stringValue));
    } else if (ValueUtils.isNumber(totalBonus)) {
      add(options, id, totalBonus);
    }
  }
  return options;
}
