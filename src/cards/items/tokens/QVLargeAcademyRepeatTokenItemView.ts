import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLargeAcademyTokenItemView } from './QVLargeAcademyTokenItemView.ts';

/** For a token that lets an evolution be played again. */
export class QVLargeAcademyRepeatTokenItemView extends QVLargeAcademyTokenItemView {
  protected override get _iconClass(): string {
    return 'iconHelixRepeat';
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isAcademySlotRepeatToken();
  }
}
