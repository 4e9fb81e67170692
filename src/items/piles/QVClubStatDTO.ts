import type { ClubItemTypeEnum } from '../../backend/wire/items.ts';
import { KXObject } from '../../core/base/KXObject.ts';

/** How many items of one kind the club holds. */
export class QVClubStatDTO extends KXObject {
  readonly type: ClubItemTypeEnum;
  count: number;

  constructor({ type, count }: { readonly type: ClubItemTypeEnum; readonly count: number }) {
    super();
    this.type = type;
    this.count = count;
  }

  setCount(count: number): void {
    this.count = count;
  }
}
