/*
 * Extends the plain tab bar with a dot on the store tab that follows the number of unopened packs,
 * and with its own handling of taps. The dot is set from the user when the bar appears, then from
 * notifications until it disappears. A tap is either refused with a message or takes the shown
 * stack back to its root before the base class selects the tab.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification, type PayloadOf } from '../../../core/base/AppNotification.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { services } from '../../../registries.ts';
import { GameTabTag } from '../../layers/gameTabs.ts';
import { QVTabBarController } from './QVTabBarController.ts';
import type { QVTabBarView, TabSelection } from './QVTabBarView.ts';
import { tell } from '../../popups/messages.ts';

/** The signed-in app: each tab holds a stack of screens. */
export class QVGameTabBarController extends QVTabBarController {
  static readonly TabTag = GameTabTag;

  override viewDidAppear(): void {
    super.viewDidAppear();
    const user = services.User.getUser();
    if (user) this.toggleStoreNotificationBubble(user.unopenedPacks > 0);
    // Observed only while the bar is shown; the count read above makes up for changes that came in
    // between.
    getDefaultDispatcher().addObserver(AppNotification.STORE_PACK_COUNT_CHANGE, this, this.nStorePackChange);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getDefaultDispatcher().removeObserver(AppNotification.STORE_PACK_COUNT_CHANGE, this);
  }

  toggleStoreNotificationBubble(on: boolean): void {
    // Without a store tab the index is -1, for which the view finds no item and does nothing.
    this.getView().toggleItemNotification(this._getIndexOfTabBarItemByTag(GameTabTag.STORE), on);
  }

  private nStorePackChange(
    _: object,
    _sender: object,
    { unopenedPacks }: PayloadOf<typeof AppNotification.STORE_PACK_COUNT_CHANGE>,
  ): void {
    this.toggleStoreNotificationBubble(unopenedPacks > 0);
  }

  /** A tap on any tab takes the shown one back to its first screen. */
  protected override _eTabSelected(sender: QVTabBarView, event: string, selection?: Partial<TabSelection>): void {
    // Checked before the pop below, so a refused tap leaves the shown stack as deep as it was.
    if (selection?.tag === GameTabTag.EVOLUTIONS && !this.areEvolutionsEnabled()) {
      tell(UINotificationType.NEGATIVE, 'academy.feature.disabled');
      return;
    }
    // Must come before the base call, which replaces `currentController`; afterwards the newly
    // chosen stack would lose its place instead.
    this.currentController?.asNavigationStack()?.popToRootViewController();
    super._eTabSelected(sender, event, selection);
  }

  private areEvolutionsEnabled(): boolean {
    return services.Configuration.checkFeatureEnabled(QVServerSettingsRepository.KEY.ACADEMY_ENABLED);
  }
}
