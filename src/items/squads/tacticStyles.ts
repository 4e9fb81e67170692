import { DBSquadTacticOffensiveStyle } from '../../backend/wire/tactics.ts';
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';

/** How a team builds up its play. */
export const SquadTacticOffensiveStyle = numericEnum({ BALANCED: 0, COUNTER: 1, CLOSE_SUPPORT: 2 });
export type SquadTacticOffensiveStyle = EnumValue<typeof SquadTacticOffensiveStyle>;

/** How a team defends. */
export const SquadTacticDefensiveStyle = numericEnum({ DEEP: 0, BALANCED: 1, HIGH: 2, AGGRESSIVE: 3 });
export type SquadTacticDefensiveStyle = EnumValue<typeof SquadTacticDefensiveStyle>;

/** How high up the pitch the defenders stand: where the line of each style begins and ends, and what is usual. */
export const DefensiveLineHeightBreakpoint = numericEnum({
  DEEP_START: 1,
  DEEP_END: 30,
  DEEP_DEFAULT: 25,
  BALANCED_START: 31,
  BALANCED_END: 60,
  BALANCED_DEFAULT: 50,
  HIGH_START: 61,
  HIGH_END: 90,
  HIGH_DEFAULT: 70,
  AGGRESSIVE_START: 91,
  AGGRESSIVE_END: 100,
  AGGRESSIVE_DEFAULT: 95,
});
export type DefensiveLineHeightBreakpoint = EnumValue<typeof DefensiveLineHeightBreakpoint>;

const Line = DefensiveLineHeightBreakpoint;

const usualLineHeights: Readonly<Record<number, DefensiveLineHeightBreakpoint>> = {
  [SquadTacticDefensiveStyle.DEEP]: Line.DEEP_DEFAULT,
  [SquadTacticDefensiveStyle.BALANCED]: Line.BALANCED_DEFAULT,
  [SquadTacticDefensiveStyle.HIGH]: Line.HIGH_DEFAULT,
  [SquadTacticDefensiveStyle.AGGRESSIVE]: Line.AGGRESSIVE_DEFAULT,
};

export function getOffensiveStyleFromDBOffensiveStyle(style: number): SquadTacticOffensiveStyle {
  if (style === DBSquadTacticOffensiveStyle.CLOSE_SUPPORT) return SquadTacticOffensiveStyle.CLOSE_SUPPORT;
  if (style === DBSquadTacticOffensiveStyle.COUNTER) return SquadTacticOffensiveStyle.COUNTER;
  return SquadTacticOffensiveStyle.BALANCED;
}

/** The style that goes with how high up the pitch the defenders stand, from 1 to 100. */
export function getDefensiveStyleFromLineHeight(height: number): SquadTacticDefensiveStyle {
  if (height >= Line.DEEP_START && height <= Line.DEEP_END) return SquadTacticDefensiveStyle.DEEP;
  if (height > Line.DEEP_END && height <= Line.BALANCED_END) return SquadTacticDefensiveStyle.BALANCED;
  if (height > Line.BALANCED_END && height <= Line.HIGH_END) return SquadTacticDefensiveStyle.HIGH;
  return SquadTacticDefensiveStyle.AGGRESSIVE;
}

export function getLineHeightFromDefensiveStyle(style: number): number | undefined {
  return usualLineHeights[style];
}
