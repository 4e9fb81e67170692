import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVSquadSlotEntity } from './QVSquadSlotEntity.ts';

/** Stands for a slot that isn't there: nothing can be put into it. */
export class QVNullSquadSlotEntity extends QVSquadSlotEntity {
  constructor() {
    super(-1);
  }

  override get item(): QVItemEntity {
    return super.item;
  }

  override set item(_: QVItemEntity) {}

  override get chemistry(): number {
    return 0;
  }

  override set chemistry(_: number) {}

  override setPosition(): void {}

  override setRequirement(): void {}
}
