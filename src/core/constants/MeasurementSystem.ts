import { textEnum, type EnumValue } from '../base/enums.ts';

/** How the user reads heights and weights; stored with the user's settings. */
export const MeasurementSystem = textEnum({ IMPERIAL: 'imperial', METRIC: 'metric' });
export type MeasurementSystem = EnumValue<typeof MeasurementSystem>;
