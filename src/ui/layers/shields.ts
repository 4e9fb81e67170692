import { KXClickShieldView } from './KXClickShieldView.ts';
import { PopupQueueViewController } from './PopupQueueViewController.ts';

/** Blocks all input while the app waits or changes screens. */
export let gClickShield: KXClickShieldView;
/** The one way in which the app shows its popups. */
export let gPopupClickShield: PopupQueueViewController;

/** Makes both anew. The app does it once, as it loads; tests do it after each test. */
export function createShields(): void {
  gClickShield?.dealloc();
  gPopupClickShield?.dealloc();
  gClickShield = new KXClickShieldView();
  gClickShield.init();
  gPopupClickShield = new PopupQueueViewController();
}

createShields();
