/*
 * Chooses the view class for an item's card and constructs it. The large and small methods run the
 * item through one ordered table of tests and take the constructor for their size from the first
 * entry that accepts it, so both sizes agree on the item's kind. The tactical method skips the
 * table. Nothing is kept between calls: each call returns a new view that hasn't been given the
 * item yet.
 */
import { KXObject } from '../core/base/KXObject.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import { QVLargeBadgeItemView } from './items/club/QVLargeBadgeItemView.ts';
import { QVLargeBallItemView } from './items/club/QVLargeBallItemView.ts';
import { QVLargeChemistryStyleItemView } from './items/consumables/QVLargeChemistryStyleItemView.ts';
import { QVLargeConsumableItemView } from './items/consumables/QVLargeConsumableItemView.ts';
import { QVLargeCustomBrickItemView } from './items/misc/QVLargeCustomBrickItemView.ts';
import { QVLargeKitItemView } from './items/club/QVLargeKitItemView.ts';
import { QVLargeManagerItemView } from './items/managers/QVLargeManagerItemView.ts';
import { QVLargeMiscItemView } from './items/misc/QVLargeMiscItemView.ts';
import { QVLargeStadiumItemView } from './items/club/QVLargeStadiumItemView.ts';
import { QVLargeVanityItemView } from './items/club/QVLargeVanityItemView.ts';
import { QVSmallBadgeItemView } from './items/club/QVSmallBadgeItemView.ts';
import { QVSmallBallItemView } from './items/club/QVSmallBallItemView.ts';
import { QVSmallChemistryStyleItemView } from './items/consumables/QVSmallChemistryStyleItemView.ts';
import { QVSmallConsumableItemView } from './items/consumables/QVSmallConsumableItemView.ts';
import { QVSmallCustomBrickItemView } from './items/misc/QVSmallCustomBrickItemView.ts';
import { QVSmallKitItemView } from './items/club/QVSmallKitItemView.ts';
import { QVSmallManagerItemView } from './items/managers/QVSmallManagerItemView.ts';
import { QVSmallMiscItemView } from './items/misc/QVSmallMiscItemView.ts';
import { QVSmallStadiumItemView } from './items/club/QVSmallStadiumItemView.ts';
import { QVSmallVanityItemView } from './items/club/QVSmallVanityItemView.ts';
import { QVLargeAcademyRepeatTokenItemView } from './items/tokens/QVLargeAcademyRepeatTokenItemView.ts';
import { QVLargeAcademyTokenItemView } from './items/tokens/QVLargeAcademyTokenItemView.ts';
import { QVSmallAcademyRepeatTokenItemView } from './items/tokens/QVSmallAcademyRepeatTokenItemView.ts';
import { QVSmallAcademyTokenItemView } from './items/tokens/QVSmallAcademyTokenItemView.ts';
import { QVLargePlayerItemView } from './players/QVLargePlayerItemView.ts';
import { QVSmallPlayerItemView } from './players/QVSmallPlayerItemView.ts';
import { QVSmallTacticsPlayerItemView } from './players/QVSmallTacticsPlayerItemView.ts';
import type { QVItemView } from './QVItemView.ts';

/**
 * One row of the table: a test for items and the two views that belong to it. A new kind needs
 * both sizes and a place ahead of the last row, which accepts everything.
 */
interface CardKind {
  readonly accepts: (item: QVItemEntity) => boolean;
  /**
   * A constructor without arguments, so a view can't get its item here.
   */
  readonly large: new () => QVItemView;
  readonly small: new () => QVItemView;
}

/** The first kind that accepts an item is its own. The last one takes what no other knows, and empty places. */
const kinds: readonly CardKind[] = [
  { accepts: (item) => item.isCustomBrick(), large: QVLargeCustomBrickItemView, small: QVSmallCustomBrickItemView },
  { accepts: (item) => item.isManager(), large: QVLargeManagerItemView, small: QVSmallManagerItemView },
  { accepts: (item) => item.isBadge(), large: QVLargeBadgeItemView, small: QVSmallBadgeItemView },
  { accepts: (item) => item.isKit(), large: QVLargeKitItemView, small: QVSmallKitItemView },
  { accepts: (item) => item.isBall(), large: QVLargeBallItemView, small: QVSmallBallItemView },
  { accepts: (item) => item.isStadium(), large: QVLargeStadiumItemView, small: QVSmallStadiumItemView },
  {
    // Asked before `isConsumable`, as a chemistry style and a manager league item can both have
    // the type TRAINING. An item that both tests accept gets the chemistry style card.
    accepts: (item) => item.isStyleModifier(),
    large: QVLargeChemistryStyleItemView,
    small: QVSmallChemistryStyleItemView,
  },
  { accepts: (item) => item.isConsumable(), large: QVLargeConsumableItemView, small: QVSmallConsumableItemView },
  {
    // Both token rows must stay ahead of `isMiscItem`, for tokens have the type MISC too. An
    // ACADEMY_UNLOCK_TOKEN with cosmetics '2:guid:1' passes this row and is taken by the next;
    // without cosmetics it falls through to the Misc card.
    accepts: (item) => item.isAcademySlotRepeatToken(),
    large: QVLargeAcademyRepeatTokenItemView,
    small: QVSmallAcademyRepeatTokenItemView,
  },
  {
    accepts: (item) => item.isAcademyCosmeticUnlockToken(),
    large: QVLargeAcademyTokenItemView,
    small: QVSmallAcademyTokenItemView,
  },
  { accepts: (item) => item.isMiscItem(), large: QVLargeMiscItemView, small: QVSmallMiscItemView },
  { accepts: (item) => item.isVanityItem(), large: QVLargeVanityItemView, small: QVSmallVanityItemView },
  { accepts: () => true, large: QVLargePlayerItemView, small: QVSmallPlayerItemView },
];

/** Makes the card for an item. Its owner calls `init` and `render`, and keeps it while it `canRender` the next item. */
export class QVItemViewFactory extends KXObject {
  /**
   * The parentheses make `new` apply to the constructor that was found; without them it would
   * apply to `findKind` itself and throw.
   */
  static createLargeItem(item: QVItemEntity): QVItemView {
    return new (this.findKind(item).large)();
  }

  static createSmallItem(item: QVItemEntity): QVItemView {
    return new (this.findKind(item).small)();
  }

  /** For the board where tactics are set: there all cards are alike. */
  static createTacticalItem(_item: QVItemEntity): QVSmallTacticsPlayerItemView {
    // The item plays no part in the choice, so even a manager or a custom brick gets this view.
    return new QVSmallTacticsPlayerItemView();
  }

  /**
   * Asks the rows from top to bottom and stops at the first that accepts, so moving a row can
   * change the card of an item that several tests accept.
   */
  private static findKind(item: QVItemEntity): CardKind {
    // The `!` holds only while the last row accepts everything. Without that row an unknown item
    // would give undefined, and reading its `large` or `small` would throw.
    return kinds.find(({ accepts }) => accepts(item))!;
  }
}
