import { KXObject } from '../../../core/base/KXObject.ts';

/** One entry of a list of options. */
export class QVDataProviderEntryDTO extends KXObject {
  constructor(
    readonly id: number | string,
    /** What the entry stands for in a search or a setting. */
    readonly value: number | string,
    /** What the user reads. */
    readonly label: string,
  ) {
    super();
  }
}
