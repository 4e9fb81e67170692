import type { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';

interface LimitView extends KXView {
  setContentByType(statId: string, limit: number): void;
}

/** The screens to which the purchase of points leads. */
export interface PointsScreens {
  /** Sells the mobile store's points. */
  QVStoreMTXViewController: new () => KXViewController;
  /** Leads through a console's store. */
  QVJWPointsPurchaseViewController: new () => BasePopupViewController;
  /** Says that a limit is reached; its result is the chosen button's event. */
  QVPlayerHealthLimitPopupViewController: new () => BasePopupViewController<LimitView, UIDialogOptions | string>;
}
