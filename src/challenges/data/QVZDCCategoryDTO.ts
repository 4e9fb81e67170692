import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXObject } from '../../core/base/KXObject.ts';

/** Where a category comes from: the back end, or the app itself. */
export const ZDCCategoryType = textEnum({ SERVER: 'server', CUSTOM_ALL: 'all', CUSTOM_FAVOURITE: 'favourite' });
export type ZDCCategoryType = EnumValue<typeof ZDCCategoryType>;

/** Sets that are listed together. */
export class QVZDCCategoryDTO extends KXObject {
  setIds: readonly number[] = [];
  /** Whether it is worth a tab. */
  displayable = false;

  constructor(
    readonly id: number,
    readonly priority: number,
    readonly name: string,
    readonly type: ZDCCategoryType,
  ) {
    super();
  }

  get isAll(): boolean {
    return this.type === ZDCCategoryType.CUSTOM_ALL;
  }

  get isFavourite(): boolean {
    return this.type === ZDCCategoryType.CUSTOM_FAVOURITE;
  }
}
