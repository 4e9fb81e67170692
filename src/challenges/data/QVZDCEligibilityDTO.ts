import { ZDCEligibilityKey } from '../../backend/wire/challenges.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { localize } from '../../core/texts/localize.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { QVEligibilityUtils } from '../../evolutions/data/QVEligibilityUtils.ts';
import { isCheckable } from './RequirementCheck.ts';
import { buildRequirementLine } from './requirementLine.ts';

/** One row of a requirement; further rows with the same key name alternatives. */
export interface RequirementRow {
  /** The requirement that the row belongs to. */
  readonly eligibilitySlot: number;
  /** A `ZDCEligibilityKey`. */
  readonly eligibilityKey: number;
  readonly eligibilityValue: number;
}

const { SCOPE, PLAYER_COUNT, PLAYER_COUNT_COMBINED, TEAM_STAR_RATING, NUM_TROPHY_REQUIRED } = ZDCEligibilityKey;
const { PLAYER_ATTRIBUTE, ACADEMY_PLAYER_SLOTTING, ADDITIONAL_TARGET_VALUE } = ZDCEligibilityKey;
const NONE = -1;

/** One of the things that a challenge asks of a squad, or of the card in one of its slots. */
export class QVZDCEligibilityDTO extends KXObject {
  /** What it is about: the values by their keys. */
  readonly kvPairs = new KXHashTable<number[]>();
  /** For how many players it has to hold; -1 where that doesn't matter. */
  count = NONE;
  /** A `ZDCEligibilityScope`; -1 without one. */
  scope = NONE;
  /** Whether it asks for something newer than the app. */
  hasUnknownKeys = false;

  constructor(rows: readonly RequirementRow[]) {
    super();
    for (const { eligibilityKey, eligibilityValue } of rows) {
      if (ValueUtils.isNumber(eligibilityValue)) this.take(eligibilityKey, eligibilityValue);
    }
  }

  /** Whether several conditions have to hold for the same players. */
  get isCombinedRequirement(): boolean {
    return this.kvPairs.length > 1;
  }

  /** Whether it is about an attribute of players, which only the back end checks. */
  get isAttributeRequirement(): boolean {
    return this.kvPairs.has(PLAYER_ATTRIBUTE) && this.kvPairs.has(ACADEMY_PLAYER_SLOTTING) && this.scope !== NONE;
  }

  /** In ascending order of their numbers. */
  keys(): string[] {
    return this.kvPairs.keys();
  }

  getValue(key: number): readonly number[] {
    return this.kvPairs.get(key) ?? [NONE];
  }

  getFirstKey(): number {
    return Number(this.keys()[0] ?? NONE);
  }

  getFirstValue(key: number): number {
    return this.getValue(key)[0] ?? NONE;
  }

  /** The line that tells the user. */
  buildString(): string {
    const line = this.isAttributeRequirement
      ? this.buildAttributeRequirementString()
      : isCheckable(this) && buildRequirementLine(this);
    return line || localize('zdc.requirements.unknown');
  }

  buildAttributeRequirementString(): string {
    return QVEligibilityUtils.buildEligibilityRequirementString(this.getFirstValue(PLAYER_ATTRIBUTE), this.scope, [
      ...this.getValue(ACADEMY_PLAYER_SLOTTING),
      ...(this.kvPairs.get(ADDITIONAL_TARGET_VALUE) ?? []),
    ]);
  }

  private take(key: number, value: number): void {
    if (key === SCOPE) this.scope = value;
    else if (key === PLAYER_COUNT || key === PLAYER_COUNT_COMBINED) this.count = value;
    else if (key === TEAM_STAR_RATING) this.kvPairs.set(key, [value / 2]);
    else if (!ZDCEligibilityKey[key]) this.hasUnknownKeys = true;
    else if (key !== NUM_TROPHY_REQUIRED) this.kvPairs.set(key, [...(this.kvPairs.get(key) ?? []), value]);
  }
}
