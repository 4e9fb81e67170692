import { PlayerHealthStatId } from '../backend/wire/playStats.ts';
import { KXHashTable } from '../core/base/KXHashTable.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { comparePercent, type QVPlayerHealthStatEntity } from './QVPlayerHealthStatEntity.ts';

/** Play time is counted apart for each place to play in. */
const timeStats = [
  PlayerHealthStatId.TIME_SPENT_WEB_APP,
  PlayerHealthStatId.TIME_SPENT_SARV_APP,
  PlayerHealthStatId.TIME_SPENT_CONSOLE,
];

/** How much the user plays and spends, as far as the user wants it counted. */
export class QVPlayerHealthEntity extends KXObject {
  readonly stats = new KXHashTable<QVPlayerHealthStatEntity>();

  constructor(
    stats: readonly QVPlayerHealthStatEntity[],
    /** Whether the user has agreed that play time is counted. */
    public enabled: boolean,
  ) {
    super();
    for (const stat of stats) this.stats.set(stat.id, stat);
  }

  getStatById(id: string): QVPlayerHealthStatEntity | undefined {
    return this.stats.get(id);
  }

  updateCurrentPeriodValue(id: string, delta: number): void {
    const stat = this.getStatById(id);
    if (stat) stat.currentPeriodValue += delta;
  }

  setLimit(id: string, limit: number): void {
    const stat = this.getStatById(id);
    if (stat) stat.limit = limit;
  }

  getCurrentTotalTimeSpent(): number {
    return this.sumUpTimes(({ currentPeriodValue }) => currentPeriodValue);
  }

  getTotalTimeSpentWeeklyAvg(): number {
    return this.sumUpTimes(({ weeklyAverage }) => weeklyAverage);
  }

  getTotalTimeSpentPercentChange(): number {
    return comparePercent(this.getCurrentTotalTimeSpent(), this.getTotalTimeSpentWeeklyAvg());
  }

  private sumUpTimes(toSeconds: (stat: QVPlayerHealthStatEntity) => number): number {
    return timeStats.reduce((sum, id) => {
      const stat = this.getStatById(id);
      return stat ? sum + toSeconds(stat) : sum;
    }, 0);
  }
}
