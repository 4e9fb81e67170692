import { AcademyStatEnum } from '../../enums/AcademyStatEnum.ts';
import { PlayerAttribute, PlayerPosition, type PlayerTrait } from '../../enums/itemEnums.ts';
import { ItemSubAttribute } from '../../players/ItemSubAttribute.ts';
import { QVPlayerRoleVO } from '../../roles/QVPlayerRoleVO.ts';
import { TacticPlayerRole } from '../../roles/TacticPlayerRole.ts';

const Stat = AcademyStatEnum;

/** Evolutions number the roles like the back end's plus roles, from here on. */
const ROLE_OFFSET = Stat.GK_GOALKEEPER - 1;

const goalkeeperSubAttributes: Readonly<Record<number, ItemSubAttribute>> = {
  [Stat.GK_DIVING]: ItemSubAttribute.gkdiving,
  [Stat.GK_HANDLING]: ItemSubAttribute.gkhandling,
  [Stat.GK_KICKING]: ItemSubAttribute.gkkicking,
  [Stat.GK_REFLEXES]: ItemSubAttribute.gkreflexes,
  [Stat.GK_POSITIONING]: ItemSubAttribute.gkpositioning,
};

function isBetween(id: number, first: AcademyStatEnum, last: AcademyStatEnum): boolean {
  return first <= id && id <= last;
}

/** What an evolution's upgrades mean for an item. An id that an operation does not know gives its first value. */
export class AcademyStatUtils {
  static isAttributeBonus(id: number): boolean {
    return isBetween(id, Stat.GK_DIVING, Stat.GK_POSITIONING) || isBetween(id, Stat.PACE, Stat.PHYSICALITY);
  }

  static isSubAttributeBonus(id: number): boolean {
    return isBetween(id, Stat.ACCELERATION, Stat.GK_SUB_POSITIONING_SUB);
  }

  static isPositionBonus(id: number): boolean {
    return isBetween(id, Stat.CB, Stat.CF);
  }

  static isRoleBonus(id: number): boolean {
    return isBetween(id, Stat.GK_GOALKEEPER, Stat.LW_PLR4);
  }

  static isTraitBonus(id: number): boolean {
    return isBetween(id, Stat.FINISHING_FINESSE_SHOT, Stat.GOAL_KEEPER_DEFLECTOR);
  }

  /** Outfield players and goalkeepers have their six attributes in the same places. */
  static getAttributeByUpgradeId(id: number): PlayerAttribute {
    if (!this.isAttributeBonus(id)) return PlayerAttribute.ONE;
    return (id - (id < Stat.PACE ? Stat.GK_DIVING : Stat.PACE)) as PlayerAttribute;
  }

  static getSubAttributeByUpgradeId(id: number): ItemSubAttribute {
    if (this.isSubAttributeBonus(id)) return (id - Stat.ACCELERATION) as ItemSubAttribute;
    return goalkeeperSubAttributes[id] ?? ItemSubAttribute.acceleration;
  }

  /** -1 for what is no trait. */
  static getTraitByAcademyEnum(id: number): PlayerTrait | -1 {
    return this.isTraitBonus(id) ? ((id - Stat.FINISHING_FINESSE_SHOT) as PlayerTrait) : -1;
  }

  /** The position that an upgrade adds, or the one in which it adds a role. */
  static mapEvolutionStatToPlayerPosition(id: number): PlayerPosition {
    if (this.isPositionBonus(id)) return PlayerPosition[Stat[id] as keyof typeof PlayerPosition & string];
    return this.isRoleBonus(id) ? QVPlayerRoleVO.getPlayerPositionByBrixRole(id - ROLE_OFFSET) : PlayerPosition.GK;
  }

  static getPlayerRoleFromAcademyStatEnum(id: number): TacticPlayerRole {
    return this.isRoleBonus(id) ? QVPlayerRoleVO.mapBrixRoleToPlayerRole(id - ROLE_OFFSET) : TacticPlayerRole.INVALID;
  }
}
