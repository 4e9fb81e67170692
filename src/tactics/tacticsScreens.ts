import type { openTactics } from './openTactics.ts';

/** The way to a squad's tactics. */
export interface TacticsScreens {
  openTactics: typeof openTactics;
}
