/*
 * Turns the records of social events into entities. The requirements arrive as a flat list of
 * entries, which are gathered by slot, and each slot becomes one `QVRushEligibilityVO`. An entry's
 * type decides whether its value becomes the attribute, the scope or one of the targets.
 */
import { RushEligibilityAttribute, RushEligibilityScope, RushEligibilityType } from '../../../backend/wire/modes.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import { QVRushEligibilityVO } from './QVRushEligibilityVO.ts';
import { QVSocialEventEntity, type RequirementEntryRecord, type SocialEventRecord } from './QVSocialEventEntity.ts';

const { PLAYER_ATTRIBUTE, SCOPE, ACADEMY_PLAYER_SLOTTING, ADDITIONAL_TARGET_VALUE } = RushEligibilityType;
/**
 * Values of both types end up in one list in the order of the entries, so 21 and then 45 give the
 * targets [21, 45]. Entries of unknown types are dropped.
 */
const targetTypes: readonly number[] = [ACADEMY_PLAYER_SLOTTING, ADDITIONAL_TARGET_VALUE];

function createRequirement(entries: readonly RequirementEntryRecord[]): QVRushEligibilityVO {
  // If a type comes twice in a slot, the last entry wins. If it is absent, the defaults below
  // apply; `??` lets a value of 0 stand.
  const lastOf = (wanted: RushEligibilityType) => entries.findLast(({ type }) => type === wanted)?.eligibilityValue;
  return new QVRushEligibilityVO(
    lastOf(PLAYER_ATTRIBUTE) ?? RushEligibilityAttribute.NONE,
    lastOf(SCOPE) ?? RushEligibilityScope.EXACT,
    entries.filter(({ type }) => targetTypes.includes(type)).map(({ eligibilityValue }) => eligibilityValue),
  );
}

/** Makes social events from the back end's answer. */
export class QVSocialEventEntityFactory extends KXObject {
  createSocialEvent(record: SocialEventRecord): QVSocialEventEntity {
    return new QVSocialEventEntity(record, this.createRequirements(readList(record.hardRequirements)));
  }

  /** In the order of their slots. */
  createRequirements(entries: readonly RequirementEntryRecord[]): QVRushEligibilityVO[] {
    return ValueUtils.groupBy(entries, ({ eligibilitySlot }) => eligibilitySlot).map(createRequirement);
  }
}
