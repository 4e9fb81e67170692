import { ObjectiveGroupCompletionMode } from '../../../src/backend/wire/objectives.ts';
import { ObjectiveGroupType } from '../../../src/objectives/data/objectiveEnums.ts';
import type { Clock } from '../Clock.ts';
import type { Award } from '../football/awards.ts';
import { objectiveCategories, type Deed, type ObjectiveGroup } from '../football/objectives.ts';
import type { Club } from './Club.ts';
import type { Mint } from './Mint.ts';
import { ObjectiveBook } from './ObjectiveBook.ts';
import { giveAwards } from './prizes.ts';
import { SeasonBook, type SeasonStart } from './SeasonBook.ts';

/** The personas that have played for a while: one of them a little more than the others. */
const starts: Readonly<Record<number, SeasonStart>> = {
  210001: { points: 53350, hasPass: true },
  210004: { points: 20400, hasPass: false },
  210005: { points: 7100, hasPass: false },
  210006: { points: 31000, hasPass: false },
};

/** How far a persona is: in the season, and with the objectives of the game mode. */
export class Progress {
  readonly season: SeasonBook;
  readonly objectives: ObjectiveBook;
  /** Until then objectives bring no season points; in seconds since the epoch. */
  pointsCapEnds = 0;
  private newPoints = 0;

  constructor(
    private readonly club: Club,
    private readonly clock: Clock,
    private readonly mint: Mint,
    worldStart: number,
  ) {
    const start = starts[club.personaId];
    const groups = objectiveCategories.flatMap((category) => category.groups);
    this.season = new SeasonBook(club, clock, worldStart, start ?? { points: 0, hasPass: false });
    this.objectives = new ObjectiveBook(groups, worldStart, clock, start !== undefined, (points) => this.earn(points));
  }

  get isPointsCapReached(): boolean {
    return this.clock.seconds() < this.pointsCapEnds;
  }

  count(deed: Deed, times = 1): void {
    if (times <= 0) return;
    this.objectives.count(deed, times);
    this.season.catchUp().groups.count(deed, times);
    this.club.evolutions.at(this.clock.seconds()).count(deed, times);
  }

  earn(points: number): void {
    if (this.isPointsCapReached) return;
    this.season.catchUp().points += points;
    this.newPoints += points;
  }

  /** Gives the club what it has won, and answers it as the back end does. */
  give(awards: readonly Award[]): object[] {
    return giveAwards(this.club, awards, this.mint);
  }

  /** What is over and is handed out all the same: milestones and linear groups. Others are claimed late. */
  leftMilestones(): ObjectiveGroup[] {
    const { LINEAR } = ObjectiveGroupCompletionMode;
    const isHandedOut = ({ type, completion }: ObjectiveGroup) =>
      type !== ObjectiveGroupType.SEASONAL || completion === LINEAR;
    return this.objectives.leftOvers().filter(isHandedOut);
  }

  /** What has happened since the app was last told, as many answers carry it. Nothing when nothing has. */
  takeUpdates(): object | undefined {
    const news = this.objectives.takeNews();
    const autoRedeemedXp = this.newPoints;
    this.newPoints = 0;
    if (news.size === 0 && autoRedeemedXp === 0) return undefined;
    const categories = objectiveCategories.map(({ id, groups }) => ({
      categoryId: id,
      scmpGroupProgressList: groups.filter((group) => news.has(group)).map((group) => this.describe(group, news)),
    }));
    return {
      learningGroupProgressList: categories.filter(({ scmpGroupProgressList }) => scmpGroupProgressList.length > 0),
      autoRedeemedXp,
      needsGroupsRefresh: false,
      needsMilestonesAutoClaim: this.leftMilestones().length > 0,
      xpCapReached: this.isPointsCapReached,
      xpCapResetTime: this.pointsCapEnds,
    };
  }

  private describe(group: ObjectiveGroup, news: ReturnType<ObjectiveBook['takeNews']>): object {
    return {
      groupId: group.id,
      groupType: group.type,
      state: this.objectives.standingOf(group).state,
      objectiveProgressList: [...news.get(group)!].map((objective) => {
        const { state, progress } = this.objectives.countOf(group, objective);
        return { objectiveId: objective.id, state, progressCount: progress };
      }),
    };
  }
}
