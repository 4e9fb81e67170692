import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVSmallAcademyTokenItemView } from './QVSmallAcademyTokenItemView.ts';

/** For a token that lets an evolution be played again. */
export class QVSmallAcademyRepeatTokenItemView extends QVSmallAcademyTokenItemView {
  protected override get _iconClass(): string {
    return 'iconHelixRepeat';
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isAcademySlotRepeatToken();
  }
}
