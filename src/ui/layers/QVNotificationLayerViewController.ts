/*
 * Brings toasts to the screen from two sources: finished ones that the notification service sends
 * out, and events on the default dispatcher, from which it makes the toasts itself. Both end in
 * `displayNotification` of its view. The subscriptions last from `init` to `dealloc`, and the
 * service and the dispatcher must exist before `init` runs.
 */
import { getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../core/base/AppNotification.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { UINotificationDTO } from '../../core/toasts/UINotificationDTO.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../base/KXViewController.ts';
import { createEventTokenToast } from './createEventTokenToast.ts';
import { QVNotificationLayerView } from './QVNotificationLayerView.ts';

/**
 * Taken from the event's payload, so that the compiler checks the property names in the table
 * below.
 */
type Redemption = PayloadOf<typeof AppNotification.ITEM_REDEEM>;

/**
 * What the user is told about a redeemed item. Event tokens are announced when the balance changes, and a player pick opens
 * at once.
 */
const redemptionTexts: readonly (readonly [what: keyof Redemption, key: string])[] = [
  ['isAcademyUnlockToken', 'notification.academy-unlock.added'],
  ['isCoins', 'notification.coins.added'],
  ['isPack', 'notification.pack.added'],
  ['isDraftToken', 'notification.drafttoken.added'],
  ['isXpItem', 'notification.xpitem.added'],
  ['isAcademySlotRepeatToken', 'notification.academy-slot-repeat.added'],
];

/** Shows the toasts of the whole app, and makes those that belong to no screen. */
export class QVNotificationLayerViewController extends KXViewController<QVNotificationLayerView> {
  override init(): void {
    // A second pass would subscribe the same handlers again.
    if (this.initialized) return;
    super.init();
    services.Notification.display.observe(this, this._onDisplay);
    const dispatcher = getDefaultDispatcher();
    dispatcher.addObserver(AppNotification.OBJECTIVE_COMPLETE, this, this._onObjectiveComplete);
    dispatcher.addObserver(AppNotification.OBJECTIVE_GROUP_COMPLETE, this, this._onObjectiveGroupComplete);
    dispatcher.addObserver(AppNotification.ITEM_REDEEM, this, this._onItemRedeem);
    dispatcher.addObserver(AppNotification.EVENT_TOKEN_BALANCE_UPDATE, this, this._onEventTokenBalanceUpdate);
  }

  override dealloc(): void {
    // Service and dispatcher are looked up anew here, so they must still be the ones used in
    // `init`; otherwise the subscriptions there would remain.
    services.Notification.display.unobserve(this);
    const dispatcher = getDefaultDispatcher();
    dispatcher.removeObserver(AppNotification.OBJECTIVE_COMPLETE, this);
    dispatcher.removeObserver(AppNotification.OBJECTIVE_GROUP_COMPLETE, this);
    dispatcher.removeObserver(AppNotification.ITEM_REDEEM, this);
    dispatcher.removeObserver(AppNotification.EVENT_TOKEN_BALANCE_UPDATE, this);
    super.dealloc();
  }

  protected override _getViewInstanceFromData(): QVNotificationLayerView {
    return new QVNotificationLayerView();
  }

  private _onDisplay(_: object, toast: UINotificationDTO): void {
    this.getView().displayNotification(toast);
  }

  private _onObjectiveComplete(_: object, _sender: object, { name }: { name: string }): void {
    this.praise('notification.objectives.completedObjective', name);
  }

  private _onObjectiveGroupComplete(_: object, _sender: object, { name }: { name: string }): void {
    this.praise('notification.objectives.completedObjectiveGroup', name);
  }

  private _onItemRedeem(_: object, _sender: object, redemption: Redemption): void {
    // Comes before the search, so a premium pass stays silent even if another flag is set too.
    if (redemption.isPremiumPassToken) return;
    // The first entry whose flag is set wins: with both `isCoins` and `isPack` set, only the coins
    // are mentioned. If no flag matches, the empty array leaves `key` undefined and no toast
    // appears.
    const [, key] = redemptionTexts.find(([what]) => redemption[what]) ?? [];
    if (key) this.praise(key);
  }

  private _onEventTokenBalanceUpdate(
    _: object,
    _sender: object,
    update: PayloadOf<typeof AppNotification.EVENT_TOKEN_BALANCE_UPDATE>,
  ): void {
    // Not every update deserves a toast; for the others the result is empty. A toast made here
    // goes straight to the view and doesn't pass through the notification service.
    const toast = createEventTokenToast(update);
    if (toast) this.getView().displayNotification(toast);
  }

  /**
   * Localizes the key, with the arguments for its placeholders, and shows the result as a positive
   * toast. An objective passes its name, a redeemed item nothing.
   */
  private praise(key: string, ...args: string[]): void {
    const message = services.Localization.localize(key, args);
    this.getView().displayNotification(new UINotificationDTO(message, UINotificationType.POSITIVE));
  }
}
