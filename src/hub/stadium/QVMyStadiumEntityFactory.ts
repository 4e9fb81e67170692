/*
 * Builds the stadium's entities from the inside out. Each slot record becomes a slot entity with
 * its item, the slots go into a tier entity, and the tiers into the stadium, which also gets the
 * saver from the constructor and the user, if there is one. Nothing is kept between calls, so each
 * call makes a new tree.
 */
import type { QVUserEntity } from '../../backend/user/QVUserEntity.ts';
import type { MyStadiumSlotCategory } from '../../backend/wire/stadium.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { VanityItemRecord } from '../../items/records/QVItemEntityFactory.ts';
import { factories } from '../../registries.ts';
import { QVMyStadiumEntity } from './QVMyStadiumEntity.ts';
import { QVMyStadiumSlotEntity } from './QVMyStadiumSlotEntity.ts';
import { QVMyStadiumTierEntity } from './QVMyStadiumTierEntity.ts';

interface StadiumSlotRecord {
  /**
   * Becomes the slot's `id`, under which its tier files it, so it has to be unique within the
   * tier. `clientSlotId` becomes the `globalId`.
   */
  readonly slotId: number;
  readonly clientSlotId: number | string;
  readonly slotName: string;
  readonly sortOrder: number;
  readonly stadiumArea: MyStadiumSlotCategory;
  readonly vanityTypes: readonly ItemSubType[];
  readonly home: boolean;
  readonly emptiable?: boolean;
  readonly activeSlot: boolean;
  readonly locked: boolean;
  readonly itemData?: VanityItemRecord | null;
}

interface StadiumTierRecord {
  readonly tier: number;
  readonly slots: readonly StadiumSlotRecord[];
}

export interface StadiumRecord {
  readonly stadiumId: number | string;
  readonly name: string;
  readonly lastUsedTierLevel: number;
  readonly tiers: readonly StadiumTierRecord[];
}

/** Makes the stadium from the back end's answer. */
export class QVMyStadiumEntityFactory extends KXObject {
  /**
   * The type is read off the stadium's own constructor, so a change there shows up here when types
   * are checked.
   */
  constructor(private readonly saver: ConstructorParameters<typeof QVMyStadiumEntity>[1]) {
    super();
  }

  createStadium({ stadiumId, name, lastUsedTierLevel, tiers }: StadiumRecord, user?: QVUserEntity): QVMyStadiumEntity {
    const values = {
      id: stadiumId,
      name,
      lastUsedTierLevel,
      tiers: tiers.map((tier) => this.processStadiumTier(tier)),
    };
    return new QVMyStadiumEntity(values, this.saver, user);
  }

  processStadiumTier({ tier, slots }: StadiumTierRecord): QVMyStadiumTierEntity {
    return new QVMyStadiumTierEntity(tier, this.processSlotEntities(slots));
  }

  processSlotEntities(slots: readonly StadiumSlotRecord[]): QVMyStadiumSlotEntity[] {
    return slots.map((slot) => this.generateSlot(slot));
  }

  /**
   * The slot asks its item at once whether it is valid, so it needs an item object even when
   * `itemData` is null or absent; the item factory is called in either case. A missing `emptiable`
   * counts as false.
   */
  generateSlot(slot: StadiumSlotRecord): QVMyStadiumSlotEntity {
    return new QVMyStadiumSlotEntity(
      {
        id: slot.slotId,
        globalId: slot.clientSlotId,
        name: slot.slotName,
        sortOrder: slot.sortOrder,
        stadiumArea: slot.stadiumArea,
        validSubTypes: slot.vanityTypes,
        home: slot.home,
        emptiable: slot.emptiable ?? false,
        active: slot.activeSlot,
      },
      factories.Item.createVanityItem(slot.itemData),
      slot.locked,
    );
  }
}
