import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import type { Subject } from '../ui/popups/Subject.ts';
import { ItemStackView } from './ItemStackView.ts';
import { getRowName } from './lists/rows/getRowName.ts';

/** Shows in a question which items it is about, and the coins that they cost or bring. */
export function aboutItems(items: readonly QVItemEntity[], amount?: number): Subject {
  const [item, ...others] = items;
  return {
    createPicture: () => new ItemStackView(items),
    ...(item && others.length === 0 && { name: getRowName(item) }),
    ...(amount !== undefined && { amount }),
  };
}
