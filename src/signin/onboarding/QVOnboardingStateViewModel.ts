import { KXObject } from '../../core/base/KXObject.ts';

/** Where a returning player stands on the way to this year's club. */
export class QVOnboardingStateViewModel extends KXObject {
  /** The pack id of the chosen pair of leagues; 0 for none. */
  leagueId = 0;
  private isFlowComplete = false;

  setLeagueId(leagueId: number): void {
    this.leagueId = leagueId;
  }

  hasLeague(): boolean {
    return this.leagueId !== 0;
  }

  setIsComplete(isComplete: boolean): void {
    this.isFlowComplete = isComplete;
  }

  /** Whether there is a club. */
  isComplete(): boolean {
    return this.isFlowComplete;
  }
}
