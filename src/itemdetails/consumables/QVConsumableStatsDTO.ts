import { KXObject } from '../../core/base/KXObject.ts';

/** How many consumables there are of each kind. */
export class QVConsumableStatsDTO extends KXObject {
  healing = 0;
  managerLeagueModifier = 0;
  roroDezov = 0;

  get total(): number {
    return this.healing + this.managerLeagueModifier + this.roroDezov;
  }
}
