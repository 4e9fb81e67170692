import { DBSquadTacticOffensiveStyle } from '../../backend/wire/tactics.ts';
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** How a team builds up its play. */
export const SquadTacticOffensiveStyle = numericEnum({ BALANCED: 0, COUNTER: 1, CLOSE_SUPPORT: 2 });
export type SquadTacticOffensiveStyle = EnumValue<typeof SquadTacticOffensiveStyle>;

/** How a team defends. */
export const SquadTacticDefensiveStyle = numericEnum({ DEEP: 0, BALANCED: 1, HIGH: 2, AGGRESSIVE: 3 });
export type SquadTacticDefensiveStyle = EnumValue<typeof SquadTacticDefensiveStyle>;

export function getOffensiveStyleFromDBOffensiveStyle(style: number): SquadTacticOffensiveStyle {
  if (style === DBSquadTacticOffensiveStyle.CLOSE_SUPPORT) return SquadTacticOffensiveStyle.CLOSE_SUPPORT;
  if (style === DBSquadTacticOffensiveStyle.COUNTER) return SquadTacticOffensiveStyle.COUNTER;
  return SquadTacticOffensiveStyle.BALANCED;
}

/** The style that goes with how high up the pitch the defenders stand, from 1 to 100. */
export function getDefensiveStyleFromLineHeight(height: number): SquadTacticDefensiveStyle {
  if (height >= 1 && height <= 30) return SquadTacticDefensiveStyle.DEEP;
  if (height > 30 && height <= 60) return SquadTacticDefensiveStyle.BALANCED;
  if (height > 60 && height <= 90) return SquadTacticDefensiveStyle.HIGH;
  return SquadTacticDefensiveStyle.AGGRESSIVE;
}
