import { KXObject } from '../../core/base/KXObject.ts';
import { PlayerPosition, PlayerPositionGroup, TacticPlayerVariation } from '../enums/itemEnums.ts';
import { positionToCharacteristicsMap } from './positionRoles.ts';
import { legacyRoleCombinations, roleCombinations } from './roleCombinations.ts';
import { brixRoleToCharacteristicsMap } from './serverRoles.ts';
import { TacticPlayerRole } from './TacticPlayerRole.ts';

/** The role that a player takes in one position, and how he or she plays it. */
export class QVPlayerRoleVO extends KXObject {
  // The back end stores group, role and variation in one number: by how much each is shifted, and its bits.
  static readonly BS_TACTICAL_ROLE_GROUP = 12;
  static readonly BS_TACTICAL_ROLE_PRIMARY = 6;
  static readonly BM_TACTICAL_ROLE_PRIMARY = 63;
  static readonly BM_TACTICAL_ROLE_VARIATION = 63;

  /** The choice that the value was made with; it stays when role or variation change. */
  readonly uniqueKey: string;
  private role: TacticPlayerRole;
  private roleVariation: TacticPlayerVariation;
  /** The number that the back end has for it, which may know more roles than the app. It holds until the user chooses. */
  private stored: number | undefined;

  /** Takes the position's usual role when none is given, and the role's usual variation. */
  constructor(
    readonly position: number,
    role = QVPlayerRoleVO.getDefaultRoleForPositionId(position),
  ) {
    super();
    this.role = role;
    this.roleVariation = QVPlayerRoleVO.getDefaultVariationForPosition(position, role);
    this.uniqueKey = `${position}|${role}|${this.roleVariation}`;
  }

  get type(): TacticPlayerRole {
    return this.role;
  }

  get variation(): TacticPlayerVariation {
    return this.roleVariation;
  }

  get positionGroup(): PlayerPositionGroup {
    return positionToCharacteristicsMap.get(this.position)?.positionGroup ?? PlayerPositionGroup.UNKNOWN;
  }

  /** A variation that the position does not allow for the role gives way to the usual one. */
  setRoleVariation(role: TacticPlayerRole, variation: TacticPlayerVariation): void {
    const isAllowed = QVPlayerRoleVO.getVariationsForRoleAndPositionId(this.position, role).includes(variation);
    this.stored = undefined;
    this.role = role;
    this.roleVariation = isAllowed ? variation : QVPlayerRoleVO.getDefaultVariationForPosition(this.position, role);
  }

  /** Takes role and variation from a stored number, as they are; one that can't be read only stays what is stored. */
  parseBitwiseInteger(packed: unknown): void {
    if (typeof packed !== 'number' || !Number.isFinite(packed) || packed === 0) return;
    this.stored = packed;
    const role = (packed >> QVPlayerRoleVO.BS_TACTICAL_ROLE_PRIMARY) & QVPlayerRoleVO.BM_TACTICAL_ROLE_PRIMARY;
    const variation = packed & QVPlayerRoleVO.BM_TACTICAL_ROLE_VARIATION;
    if (TacticPlayerRole[role] === undefined || TacticPlayerVariation[variation] === undefined) return;
    this.role = role as TacticPlayerRole;
    this.roleVariation = variation as TacticPlayerVariation;
  }

  toBitwiseInteger(): number {
    if (this.stored !== undefined) return this.stored;
    const { BS_TACTICAL_ROLE_GROUP, BS_TACTICAL_ROLE_PRIMARY } = QVPlayerRoleVO;
    const group = this.positionGroup << BS_TACTICAL_ROLE_GROUP;
    return group | (this.role << BS_TACTICAL_ROLE_PRIMARY) | this.roleVariation;
  }

  value(): Pick<this, 'position' | 'type' | 'variation'> {
    return { position: this.position, type: this.type, variation: this.variation };
  }

  equals(other: unknown): boolean {
    return (
      other instanceof QVPlayerRoleVO &&
      other.position === this.position &&
      other.type === this.type &&
      other.variation === this.variation
    );
  }

  /** The roles that the position allows, the usual one first; of these, when some are wanted, only those. */
  static getRolesForPositionId(position: number, wanted: readonly TacticPlayerRole[] = []): TacticPlayerRole[] {
    const roles = positionToCharacteristicsMap.get(position)?.possibleRoles ?? [];
    return roles.filter((role) => wanted.length === 0 || wanted.includes(role));
  }

  static getDefaultRoleForPositionId(position: number): TacticPlayerRole {
    return positionToCharacteristicsMap.get(position)?.possibleRoles[0] ?? TacticPlayerRole.INVALID;
  }

  static getVariationsForRoleAndPositionId(position: number, role: TacticPlayerRole): readonly TacticPlayerVariation[] {
    return positionToCharacteristicsMap.get(position)?.roleVariationMap.get(role) ?? [];
  }

  /** The role's usual variation; that of the position's usual role when there is none given. */
  static getDefaultVariationForPosition(position: number, role?: TacticPlayerRole): TacticPlayerVariation {
    const played = role || this.getDefaultRoleForPositionId(position);
    return this.getVariationsForRoleAndPositionId(position, played)[0] ?? TacticPlayerVariation.INVALID;
  }

  /** The role behind one of the back end's role numbers. */
  static mapBrixRoleToPlayerRole(id: number): TacticPlayerRole {
    return brixRoleToCharacteristicsMap.get(id)?.role ?? TacticPlayerRole.INVALID;
  }

  /** The position behind one of the back end's role numbers. */
  static getPlayerPositionByBrixRole(id: number): PlayerPosition {
    return brixRoleToCharacteristicsMap.get(id)?.position ?? PlayerPosition.GK;
  }

  /** The place of a choice in the list that share codes count in; -1 for one that they can't name. */
  static getTacticsRoleIndex(
    group: PlayerPositionGroup,
    role: TacticPlayerRole,
    variation: TacticPlayerVariation,
  ): number {
    return roleCombinations.findIndex(
      (entry) => entry.position === group && entry.type === role && entry.variation === variation,
    );
  }

  /** Where the group's choices begin. */
  static getTacticsRoleGroupStartingIndex(group: PlayerPositionGroup): number {
    return roleCombinations.findIndex(({ position }) => position === group);
  }

  /** What an index is reduced by to count within its group. */
  static getTacticsRoleIndexWithinPositionGroup(group: PlayerPositionGroup): number {
    return this.getTacticsRoleGroupStartingIndex(group);
  }

  /** Where the group's choices begin for codes of the older format. */
  static getLegacyTacticsRoleGroupStartingIndex(group: PlayerPositionGroup): number {
    return legacyRoleCombinations.findIndex(({ position }) => position === group);
  }
}
