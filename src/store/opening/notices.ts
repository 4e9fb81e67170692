import { UIDialogOptions, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { KXDialogViewController } from '../../ui/popups/KXDialogViewController.ts';

/** Tells the user something in a dialog of the app's own, which waits for its turn. */
export function showNotice(titleKey: string, messageKey: string): void {
  const { Localization } = services;
  const dialog = new KXDialogViewController({
    title: Localization.localize(titleKey),
    message: Localization.localize(messageKey),
    continueOption: { labelEnum: UIDialogOptions.OK },
  });
  dialog.modalDisplayDimensions.width = '380px';
  gPopupClickShield.setActivePopup(dialog);
}

/** What the user can't pay with for now has no prices in the store, which should have a reason. */
export function tellDisabledCurrencies(): void {
  const { Store } = services;
  const [hasCoins, hasPoints] = [Store.isCoinsEnabled(), Store.hasPointsSpendingAccess()];
  if (!hasCoins && !hasPoints) tell(UINotificationType.NEGATIVE, 'notification.store.allCurrenciesDisabled');
  else if (!hasPoints) tell(UINotificationType.NEGATIVE, 'notification.store.mirvpointsDisabled');
  else if (!hasCoins) tell(UINotificationType.NEGATIVE, 'notification.store.coinsDisabled');
}
