import { SearchSortOrder } from '../../backend/wire/search.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { AcademySlotState } from '../../core/constants/academyEnums.ts';

/** Which evolutions a list asks for. */
export class QVAcademySlotSearchCriteriaDTO extends KXObject {
  sort: SearchSortOrder = SearchSortOrder.ASCENDING;
  count = 20;
  offset = 0;
  /** `STARTED` for those that the user has begun, `NOT_STARTED` for the others. */
  slotStatus: AcademySlotState = AcademySlotState.NOT_STARTED;
  categoryId: number | undefined = undefined;
  /** Whether what is at hand won't do. */
  forceFetch = false;

  /** Whether both ask for the same. */
  compare(other: QVAcademySlotSearchCriteriaDTO): boolean {
    return (
      other.offset === this.offset &&
      other.sort === this.sort &&
      other.slotStatus === this.slotStatus &&
      other.count === this.count &&
      other.categoryId === this.categoryId
    );
  }

  reset(): void {
    this.update(new QVAcademySlotSearchCriteriaDTO());
  }

  update({ offset, count, sort, slotStatus, categoryId, forceFetch }: QVAcademySlotSearchCriteriaDTO): void {
    Object.assign(this, { offset, count, sort, slotStatus, categoryId, forceFetch });
  }

  isModified(isIgnored = false): boolean {
    if (isIgnored) return false;
    return this.sort !== SearchSortOrder.ASCENDING || this.slotStatus !== AcademySlotState.STARTED;
  }
}
