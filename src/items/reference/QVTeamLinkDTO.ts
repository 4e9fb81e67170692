import { KXObject } from '../../core/base/KXObject.ts';

export interface TeamLinkRecord {
  readonly teamId: number;
  readonly linkedTeams: readonly number[];
}

/** Teams that chemistry counts as one: the linked ones count as the team of the id. */
export class QVTeamLinkDTO extends KXObject {
  readonly id: number;
  readonly linkedTeams: readonly number[];

  constructor(record: TeamLinkRecord) {
    super();
    this.id = record.teamId;
    this.linkedTeams = record.linkedTeams;
  }
}
