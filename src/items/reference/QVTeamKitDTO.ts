import { KitType } from '../../backend/wire/items.ts';
import { KXObject } from '../../core/base/KXObject.ts';

export interface TeamKitRecord {
  readonly L?: boolean;
  readonly Y?: number;
  readonly type?: KitType;
}

/** A kit that a team wears or, in an earlier year, wore. */
export class QVTeamKitDTO extends KXObject {
  /** Whether some regions show a version of their own. */
  readonly localized: boolean;
  /** 0 for a current kit. */
  readonly year: number;
  readonly type: KitType;

  constructor(record: TeamKitRecord) {
    super();
    this.localized = record.L ?? false;
    this.year = record.Y ?? 0;
    this.type = record.type ?? KitType.HOME;
  }
}
