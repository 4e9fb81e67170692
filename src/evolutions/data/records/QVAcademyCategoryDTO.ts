import { KXObject } from '../../../core/base/KXObject.ts';

/** A group of evolutions. */
export class QVAcademyCategoryDTO extends KXObject {
  constructor(
    readonly count: number,
    /** The group's name. */
    readonly description: string,
    readonly id: number,
    /** The highest comes first. */
    readonly priority: number,
    readonly slotIds: readonly number[],
  ) {
    super();
  }
}
