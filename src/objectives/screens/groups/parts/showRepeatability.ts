/*
 * Turns a group's repeat mode into the contents of two labels, one for the number of repeats and
 * one for the time until it starts over. A label with nothing to tell is hidden.
 */
import { ObjectiveRepeatabilityMode } from '../../../../backend/wire/objectives.ts';
import { services } from '../../../../registries.ts';
import { QVObjectiveStatusLabelView } from './QVObjectiveStatusLabelView.ts';

export interface Repeatability {
  readonly mode: ObjectiveRepeatabilityMode;
  readonly remainingRepeats: number;
  /** Until the group starts over. */
  readonly refreshSeconds: number;
}

const { UNLIMITED, LIMITED, REFRESH } = ObjectiveRepeatabilityMode;
const { Type } = QVObjectiveStatusLabelView;

function describe({ mode, remainingRepeats }: Repeatability): string {
  const { Localization } = services;
  // Unlimited groups ignore remainingRepeats. The empty text for other modes is the sign by which
  // showRepeatability hides the label.
  if (mode === UNLIMITED) return Localization.localize('tile.zdcSets.repeatable');
  return mode === LIMITED || mode === REFRESH
    ? Localization.localize('tile.zdcSets.repeatable.count', [remainingRepeats])
    : '';
}

/** Says how often a group can be done, and when it starts over. */
export function showRepeatability(
  repeatability: Repeatability,
  repeats: QVObjectiveStatusLabelView,
  refresh: QVObjectiveStatusLabelView,
): void {
  const text = describe(repeatability);
  repeats.setType(text ? Type.REPEATABLE : Type.NON_REPEATABLE);
  repeats.setText(text);
  repeats.setDisplay(text !== '');
  // REFRESH with 2 repeats left fills both labels; LIMITED with 2 left fills the first one and
  // hides this one.
  const startsOver = repeatability.mode === REFRESH;
  refresh.setType(Type.REFRESH);
  refresh.setText(startsOver ? services.Localization.localizeTimeRemaining(repeatability.refreshSeconds) : '');
  refresh.setDisplay(startsOver);
}
