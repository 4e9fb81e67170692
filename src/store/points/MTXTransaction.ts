import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** How far a purchase in the mobile store has come, as the SDK words it. */
export const QuarnTransactionState = textEnum({
  UNDEFINED: 'UNDEFINED',
  USER_INITIATED: 'USER_INITIATED',
  PENDING_PREPURCHASE_INFO: 'WAITING_FOR_PREPURCHASE_INFO',
  PENDING_PLATFORM_RESPONSE: 'WAITING_FOR_PLATFORM_RESPONSE',
  PENDING_VERIFICATION: 'WAITING_FOR_VERIFICATION',
  PENDING_ITEM_GRANT: 'WAITING_FOR_GAME_TO_CONFIRM_ITEM_GRANT',
  PENDING_CONSUMPTION: 'WAITING_FOR_PLATFORM_CONSUMPTION',
  COMPLETE: 'COMPLETE',
});
export type QuarnTransactionState = EnumValue<typeof QuarnTransactionState>;

/** A purchase in the mobile store, as the SDK reports it. */
export interface MTXTransaction {
  readonly id: string;
  readonly state: QuarnTransactionState;
  readonly mtxItemType: string;
  readonly currency: string;
  readonly price: number;
  readonly receipt: Readonly<Record<string, unknown>>;
  readonly signature: string;
  readonly restore: boolean;
  readonly timestamp: number;
  readonly itemSellId: string;
  readonly masterSellId: string;
  readonly hwId: string;
  readonly kxDeviceId: string;
  readonly androidId: string;
  readonly anonymousQuellinId: string;
  readonly quellinUid: string;
}
