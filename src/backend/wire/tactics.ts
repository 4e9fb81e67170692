import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** The build-up styles of the squad data file's presets and of managers' presets. */
export const DBSquadTacticOffensiveStyle = numericEnum({ NONE: 0, BALANCED: 1, CLOSE_SUPPORT: 2, COUNTER: 3 });
export type DBSquadTacticOffensiveStyle = EnumValue<typeof DBSquadTacticOffensiveStyle>;
