import type { MyStadiumSlotCategory } from '../../backend/wire/stadium.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { ItemState } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';

export interface StadiumSlotValues {
  readonly id: number;
  /** The slot's id over all tiers. */
  readonly globalId: number | string;
  /** The text key of its name. */
  readonly name: string;
  readonly sortOrder: number;
  readonly stadiumArea: MyStadiumSlotCategory;
  /** The sub-types of the items that it takes. */
  readonly validSubTypes: readonly ItemSubType[];
  /** Whether a slot for kits is for the one at home. */
  readonly home: boolean;
  readonly emptiable: boolean;
  readonly active: boolean;
}

/** What has changed in a slot. */
export interface StadiumSlotChange {
  readonly id: number;
  readonly item?: QVItemEntity;
  readonly locked?: boolean;
}

/** A place in the stadium, or in the club's colours, for one item. */
export class QVMyStadiumSlotEntity extends KXObject implements StadiumSlotValues {
  readonly id: number;
  readonly globalId: number | string;
  readonly name: string;
  readonly sortOrder: number;
  readonly stadiumArea: MyStadiumSlotCategory;
  readonly validSubTypes: readonly ItemSubType[];
  readonly home: boolean;
  readonly emptiable: boolean;
  readonly active: boolean;
  /** Whether it holds something that is not saved yet. */
  modified = false;
  /** What it holds for the back end. */
  savedItem: QVItemEntity;
  readonly onDataUpdated = new KXObservable<[sender: QVMyStadiumSlotEntity, change: StadiumSlotChange]>();

  constructor(
    values: StadiumSlotValues,
    private currentItem: QVItemEntity,
    private isLocked: boolean,
  ) {
    super();
    this.id = values.id;
    this.globalId = values.globalId;
    this.name = values.name;
    this.sortOrder = values.sortOrder;
    this.stadiumArea = values.stadiumArea;
    this.validSubTypes = values.validSubTypes;
    this.home = values.home;
    this.emptiable = values.emptiable;
    this.active = values.active;
    this.savedItem = currentItem;
    this.updateItemState();
  }

  /** An item that never counts as valid stands for an empty slot. */
  get item(): QVItemEntity {
    return this.currentItem;
  }

  set item(item: QVItemEntity) {
    this.modified ||= item !== this.currentItem;
    this.currentItem = item;
    this.onDataUpdated.notify(this, { id: this.id, item });
  }

  get locked(): boolean {
    return this.isLocked;
  }

  set locked(locked: boolean) {
    this.modified ||= locked !== this.isLocked;
    this.isLocked = locked;
    this.onDataUpdated.notify(this, { id: this.id, locked });
  }

  accepts(subtype: ItemSubType): boolean {
    return this.validSubTypes.includes(subtype);
  }

  /** Marks the slot's item as the one that the club uses. Cosmetics have no such mark. */
  updateItemState(): void {
    const { item } = this;
    if (!item.isValid()) return;
    if (this.accepts(ItemSubType.BADGE)) item.state = ItemState.ACTIVE_BADGE;
    else if (this.accepts(ItemSubType.BALL)) item.state = ItemState.ACTIVE_BALL;
    else if (this.accepts(ItemSubType.KIT)) {
      item.state = this.home ? ItemState.ACTIVE_HOME_KIT : ItemState.ACTIVE_AWAY_KIT;
    } else if (this.accepts(ItemSubType.STADIUM)) item.state = ItemState.ACTIVE_STADIUM;
  }
}
