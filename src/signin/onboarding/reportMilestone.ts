/*
 * Sends one milestone event to the telemetry service, with mode, moment and type fixed to a
 * completed onboarding step, so that a caller chooses nothing but the id.
 */
import { QOR_MILESTONE_EVT_MODE } from '../../core/constants/appConstants.ts';
import {
  QOREventType,
  QORMileStoneEventMoment,
  QORMilestoneEventType,
  type QORMilestoneEventId,
} from '../../core/telemetry/telemetryEnums.ts';
import { services } from '../../registries.ts';

/** Tells the telemetry how far a new club has come. */
export function reportMilestone(mstid: QORMilestoneEventId): void {
  services.QOR.sendData(QOREventType.MILESTONE, {
    mode: QOR_MILESTONE_EVT_MODE,
    moment: QORMileStoneEventMoment.COMPLETE,
    mstid,
    type: QORMilestoneEventType.ONBOARDING,
  });
}
