import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import {
  DefensiveLineHeightBreakpoint,
  getDefensiveStyleFromLineHeight,
  getLineHeightFromDefensiveStyle,
  getOffensiveStyleFromDBOffensiveStyle,
  SquadTacticDefensiveStyle,
  SquadTacticOffensiveStyle,
} from '../../../items/squads/tacticStyles.ts';
import { createRoles } from './createRoles.ts';
import {
  decodeCode,
  decodeLegacyCode,
  encodeTactic,
  LEGACY_SHARE_CODE_LENGTH,
  SHARE_CODE_LENGTH,
} from './shareCode.ts';
import { getCharCode, getNumberFromCode, shareCodeTable } from './shareCodeText.ts';
import { SquadMentalityStyle, TacticState, type TacticsProfileSlot } from './tacticEnums.ts';

export interface TacticOptions {
  readonly id: TacticsProfileSlot;
  readonly squadId: number;
  readonly name?: string;
  readonly state?: TacticState;
  readonly customized?: boolean;
  readonly modified?: boolean;
  readonly formation?: QVSquadFormationDTO;
  readonly positions?: number[];
  /** In the order of the formation's positions. */
  readonly instructions?: readonly QVPlayerRoleVO[];
  readonly buildUpRoroDezov?: SquadTacticOffensiveStyle;
  readonly defensiveStyle?: SquadTacticDefensiveStyle;
  readonly defensiveLineHeight?: number;
}

/** What has changed in a tactic. */
export interface TacticChange {
  readonly name?: string;
  readonly state?: TacticState;
  readonly customized?: boolean;
  readonly formation?: QVSquadFormationDTO;
  readonly positions?: readonly number[];
  /** The two positions whose players have changed places. */
  readonly positionIds?: readonly [number, number];
  readonly instructions?: readonly QVPlayerRoleVO[];
  readonly buildUpRoroDezov?: SquadTacticOffensiveStyle;
  readonly defensiveStyle?: SquadTacticDefensiveStyle;
  readonly defensiveLineHeight?: number;
}

/** A tactic as the back end takes it. */
export interface SavedTactic {
  readonly squadId: number;
  readonly tacticName: string;
  readonly state: TacticState;
  readonly tactic: TacticsProfileSlot;
  readonly formation: string;
  readonly positions: readonly IndexedValue[];
  readonly instructions: readonly IndexedValue[];
  readonly styles: readonly IndexedValue[];
}

export interface IndexedValue {
  readonly index: number;
  readonly value: number;
}

const STARTERS = 11;
const { DEEP, AGGRESSIVE } = SquadTacticDefensiveStyle;

function createOrder(): number[] {
  return Array.from({ length: STARTERS }, (_, index) => index);
}

function isStarter(index: number): boolean {
  return ValueUtils.isNumber(index) && index >= 0 && index < STARTERS;
}

/** One of the five tactics of a squad: a formation, who stands where in it, and how everyone plays. */
export class QVSquadTacticsEntity extends KXObject {
  static readonly MIN_DEFENSIVE_LINE_HEIGHT = DefensiveLineHeightBreakpoint.DEEP_START;
  static readonly MAX_DEFENSIVE_LINE_HEIGHT = DefensiveLineHeightBreakpoint.AGGRESSIVE_END;
  static readonly SHARE_CODE_LENGTH = SHARE_CODE_LENGTH;
  static readonly LEGACY_SHARE_CODE_LENGTH = LEGACY_SHARE_CODE_LENGTH;
  static readonly shareCodeTable = shareCodeTable;
  static readonly getCharCode = getCharCode;
  static readonly getNumberFromCode = getNumberFromCode;
  static readonly decodeCode = decodeCode;
  static readonly decodeLegacyCode = decodeLegacyCode;
  static readonly getDefensiveStyleFromLineHeight = getDefensiveStyleFromLineHeight;
  static readonly getLineHeightFromDefensiveStyle = getLineHeightFromDefensiveStyle;
  static readonly getOffensiveStyleFromDBOffensiveStyle = getOffensiveStyleFromDBOffensiveStyle;

  static clone(profile: QVSquadTacticsEntity): QVSquadTacticsEntity {
    return new QVSquadTacticsEntity({
      ...profile,
      positions: profile.getPositions(),
      instructions: profile.instructions.values(),
    });
  }

  readonly onDataUpdated = new KXObservable<[profile: QVSquadTacticsEntity, change: TacticChange]>();
  readonly id: TacticsProfileSlot;
  readonly squadId: number;
  name: string;
  state: TacticState;
  /** Whether the slot is in use; otherwise the tactic only fills it. */
  customized: boolean;
  /** Whether there are changes to save. */
  modified: boolean;
  formation: QVSquadFormationDTO | undefined;
  buildUpRoroDezov: SquadTacticOffensiveStyle;
  /** The back end keeps the height alone, and the style follows from it. */
  defensiveStyle: SquadTacticDefensiveStyle;
  defensiveLineHeight: number;
  /** The role of each of the formation's positions. */
  instructions = new KXHashTable<QVPlayerRoleVO>();
  /** For each of the formation's positions, which of the squad's starters stands there. */
  private positions: number[];

  constructor(options: TacticOptions) {
    super();
    this.id = options.id;
    this.squadId = options.squadId;
    this.name = options.name ?? '';
    this.state = options.state ?? TacticState.INACTIVE;
    this.customized = options.customized ?? false;
    this.modified = options.modified ?? false;
    this.formation = options.formation;
    this.buildUpRoroDezov = options.buildUpRoroDezov ?? SquadTacticOffensiveStyle.BALANCED;
    this.defensiveLineHeight = options.defensiveLineHeight ?? DefensiveLineHeightBreakpoint.BALANCED_DEFAULT;
    this.defensiveStyle = options.defensiveStyle ?? getDefensiveStyleFromLineHeight(this.defensiveLineHeight);
    this.positions = options.positions ?? createOrder();
    this.setRoles(options.instructions ?? []);
  }

  getId(): TacticsProfileSlot {
    return this.id;
  }

  getSquadId(): number {
    return this.squadId;
  }

  getState(): TacticState {
    return this.state;
  }

  isCustomized(): boolean {
    return this.customized;
  }

  isModified(): boolean {
    return this.modified;
  }

  getFormation(): QVSquadFormationDTO | undefined {
    return this.formation;
  }

  getBuildUpRoroDezov(): SquadTacticOffensiveStyle {
    return this.buildUpRoroDezov;
  }

  getDefensiveStyle(): SquadTacticDefensiveStyle {
    return this.defensiveStyle;
  }

  getDefensiveLineHeight(): number {
    return this.defensiveLineHeight;
  }

  getPositions(): number[] {
    return [...this.positions];
  }

  /** All roles, by the positions that they are for. */
  getInstructions(): QVPlayerRoleVO[] {
    return this.instructions.values().toSorted((a, b) => a.position - b.position);
  }

  getRoleByPosition(position: number): QVPlayerRoleVO | undefined {
    return this.instructions.find((role) => role.position === position);
  }

  /** Where there is no role yet, the position's usual one is taken. */
  getRoleBySlotIndex(index: number, generalPosition: number): QVPlayerRoleVO {
    const role = this.instructions.get(index) ?? new QVPlayerRoleVO(generalPosition);
    if (isStarter(index)) this.instructions.set(index, role);
    return role;
  }

  setFormation(formation: QVSquadFormationDTO): void {
    if (this.formation?.id === formation.id) return;
    this.formation = formation;
    this.setRoles(createRoles(formation));
    this.positions = createOrder();
    this.report({ formation, instructions: this.instructions.values(), positions: this.getPositions() });
  }

  /** Only a tactic that nobody has touched goes along with the squad's formation. */
  setDefaultFormation(formation: QVSquadFormationDTO): void {
    if (!this.customized && !this.modified) this.formation = formation;
  }

  setCustomName(name: string): void {
    this.name = name;
    this.report({ name });
  }

  setState(state: TacticState): void {
    this.state = state;
    this.report({ state, instructions: this.instructions.values() });
  }

  /** Lets the players of two of the formation's positions change places. */
  swapPositionsByIndex(a: number, b: number): void {
    if (!isStarter(a) || !isStarter(b)) return;
    this.exchangePositions(a, b);
    this.report({ positions: this.getPositions(), positionIds: [a, b] });
  }

  /** The same without a word, for a squad in which the players themselves have changed places. */
  exchangePositions(a: number, b: number): void {
    [this.positions[a], this.positions[b]] = [this.positions[b]!, this.positions[a]!];
  }

  /** Keeps everybody in place while the squad's starters change theirs; the list says who has come to each. */
  followPlayers(order: readonly number[]): void {
    this.positions = this.positions.map((index) => order.indexOf(index));
    this.modified = true;
  }

  setBuildUpRoroDezov(style: SquadTacticOffensiveStyle): void {
    if (style === this.buildUpRoroDezov) return;
    this.buildUpRoroDezov = style;
    this.report({ buildUpRoroDezov: style });
  }

  /** The line stays as high as it is. */
  setDefensiveStyle(style: SquadTacticDefensiveStyle): void {
    if (!ValueUtils.isNumber(style) || style < DEEP || style > AGGRESSIVE || style === this.defensiveStyle) return;
    this.defensiveStyle = style;
    this.report({ defensiveStyle: style });
  }

  /** The defensive style stays as it is. */
  setDefensiveLineHeight(height: number): void {
    if (!ValueUtils.isNumber(height)) return;
    const { MIN_DEFENSIVE_LINE_HEIGHT, MAX_DEFENSIVE_LINE_HEIGHT } = QVSquadTacticsEntity;
    const allowed = Math.max(MIN_DEFENSIVE_LINE_HEIGHT, Math.min(Math.round(height), MAX_DEFENSIVE_LINE_HEIGHT));
    if (allowed === this.defensiveLineHeight) return;
    this.defensiveLineHeight = allowed;
    this.report({ defensiveLineHeight: allowed });
  }

  setInstructionsBySlotIndex(index: number, role: QVPlayerRoleVO): void {
    if (!isStarter(index) || this.instructions.get(index)?.equals(role)) return;
    this.instructions.set(index, role);
    this.report({ instructions: [role] });
  }

  resetInstructions(): void {
    this.setRoles(createRoles(this.formation));
    this.report({ instructions: this.instructions.values() });
  }

  setCustomized(customized: boolean): void {
    this.customized = customized;
    this.onDataUpdated.notify(this, { customized });
  }

  setModified(modified: boolean): void {
    this.modified = modified;
  }

  /** Takes over everything but the place and what follows from it. */
  copyFrom(other: QVSquadTacticsEntity): void {
    this.positions = other.getPositions();
    this.setRoles(other.instructions.values());
    this.customized = other.customized;
    this.defensiveLineHeight = other.defensiveLineHeight;
    this.defensiveStyle = other.defensiveStyle;
    this.buildUpRoroDezov = other.buildUpRoroDezov;
    this.formation = other.formation;
    this.name = other.name;
    this.state = TacticState.INACTIVE;
    this.modified = true;
  }

  /** The text with which other users can take the tactic over; empty when it can't be put into one. */
  getCode(): string {
    return encodeTactic(this);
  }

  toBrixObject(): SavedTactic {
    return {
      squadId: this.squadId,
      tacticName: this.name,
      state: this.state,
      tactic: this.id,
      formation: this.formation?.name ?? '',
      positions: this.positions.map((value, index) => ({ index, value })),
      instructions: this.instructions
        .toArray()
        .map(({ key, value }) => ({ index: Number(key), value: value.toBitwiseInteger() })),
      styles: [
        { index: SquadMentalityStyle.BUILD_UP_PLAY, value: this.buildUpRoroDezov },
        { index: SquadMentalityStyle.DEFENSIVE_LINE_HEIGHT, value: this.defensiveLineHeight },
      ],
    };
  }

  override dealloc(): void {
    this.onDataUpdated.dealloc();
    super.dealloc();
  }

  private setRoles(roles: readonly QVPlayerRoleVO[]): void {
    this.instructions = new KXHashTable(Object.fromEntries(roles.entries()));
  }

  private report(change: TacticChange): void {
    this.modified = true;
    this.onDataUpdated.notify(this, change);
  }
}
