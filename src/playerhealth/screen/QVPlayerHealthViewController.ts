/*
 * Connects the player health view to its data: it loads the week's counts when the screen appears,
 * draws them, and carries out what the view reports. The view model keeps the last record and the
 * selected category, and setData draws from these two, so a choice or a new record is stored first
 * and drawn afterwards. Requests take time and the user may leave meanwhile, so the view is
 * touched after a wait only if it is still displayed. A first load that fails closes the screen,
 * while a later failure leaves the old counts in place.
 */
import { resultOf } from '../../core/base/resultOf.ts';
import { QOR_PAGEVIEW_EVT_TYPE } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QOREventType, QORSettingsEventType } from '../../core/telemetry/telemetryEnums.ts';
import { tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { changePlayTimeSharing } from '../../signin/settings/playTimeSharing.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVPlayerHealthView, type LimitChange } from './QVPlayerHealthView.ts';
import { DASHBOARD, QVPlayerHealthViewModel } from './QVPlayerHealthViewModel.ts';

const { ENABLE_PLAYER_HEALTH, LIMIT_CHANGED, TAB_SELECTED } = QVPlayerHealthView.Events;
const { NEGATIVE, POSITIVE } = UINotificationType;

/** How much the user plays and buys each week, and the limits to it. */
export class QVPlayerHealthViewController extends KXViewController<QVPlayerHealthView> {
  private readonly viewmodel = new QVPlayerHealthViewModel();

  protected override _getViewInstanceFromData(): QVPlayerHealthView {
    return new QVPlayerHealthView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('more.playerHealth');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.addTarget(this, this.onTabSelected, TAB_SELECTED);
    view.addTarget(this, this.onEnablePlayerHealth, ENABLE_PLAYER_HEALTH);
    view.addTarget(this, this.onLimitChanged, LIMIT_CHANGED);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // This comes before the request, so the tiles are already bound by it when they are drawn.
    this.getView().setReadOnly(!services.PlayerHealth.canModifySettings());
    // With the feature off, no request is made, and the notice comes without a button whatever the
    // user's rights are.
    if (services.PlayerHealth.isFeatureEnabled()) void this.requestPlayerHealth();
    else this.getView().renderDisabled(false);
  }

  /** A limit that is being typed counts more than those from elsewhere. */
  override loadAnew(): void {
    // Drawing anew replaces the input, and with it the text typed so far. Focus on anything else
    // does not hold the reload back.
    const isTyping = this.getView().getRootElement().querySelector('input:focus') !== null;
    if (!isTyping && services.PlayerHealth.isFeatureEnabled()) void this.requestPlayerHealth();
  }

  override dealloc(): void {
    this.viewmodel.dealloc();
    super.dealloc();
  }

  private async requestPlayerHealth(): Promise<void> {
    const { success } = await resultOf(this.viewmodel.readPlayerHealthStats());
    if (!this.isViewDisplayed()) return;
    const { playerHealth } = this.viewmodel;
    if (!success || !playerHealth) {
      tell(NEGATIVE, 'notification.playerHealth.loadFailed');
      // The view model keeps its former record when a read brings none. The screen is left only
      // when there has never been one to show.
      if (!playerHealth) this.leave();
    } else if (playerHealth.enabled) {
      // The tabs come first, because setData ends in render, which sets the active tab.
      this.getView().initTabMenu(playerHealth);
      this.setData();
      this.triggerTelemetryPage();
    } else {
      // Here the feature is on but the user's counting is off, so whoever may change settings is
      // offered the button.
      this.getView().renderDisabled(services.PlayerHealth.canModifySettings());
    }
  }

  private setData(): void {
    const { playerHealth, selectedCategory } = this.viewmodel;
    if (playerHealth) this.getView().render(playerHealth, selectedCategory);
  }

  private onTabSelected(_view: object, _event: string, id: string): void {
    this.viewmodel.selectedCategory = id;
    this.setData();
  }

  private async onEnablePlayerHealth(): Promise<void> {
    // The counts are read again after the switch, which replaces the notice with tabs and tiles.
    // If sharing was not turned on, the screen closes.
    if (await changePlayTimeSharing(true, 'server')) await this.requestPlayerHealth();
    else this.leave();
  }

  /** Whatever comes of it, the page shows the limit that holds. */
  private async onLimitChanged(_view: object, _event: string, { id, limit }: LimitChange): Promise<void> {
    const { Authentication, QOR } = services;
    const { success, status } = await waitUnderShield(this.viewmodel.updatePlayerHealthStatLimit(id, limit));
    if (success) {
      QOR.sendData(QOREventType.SETTINGS, { status: 'update', type: QORSettingsEventType.PLAY_TIME_LIMIT });
      tell(POSITIVE, 'notification.playerHealth.limitUpdateSuccess');
    } else {
      const sid = String(Authentication.getBrixSession().id);
      QOR.sendData(QOREventType.ERROR, { sid, errid: 'server', type: QOR.getErrorType(status) });
      tell(NEGATIVE, 'notification.playerHealth.limitUpdateFailed');
    }
    // The toast and the telemetry above are due even when the user has left. The new read and the
    // drawing are not, and the second check covers the time the read takes.
    if (!this.isViewDisplayed()) return;
    await resultOf(this.viewmodel.readPlayerHealthStats()); // the record may have been replaced since the page was opened
    if (this.isViewDisplayed()) this.setData();
  }

  private leave(): void {
    // Callers get here after a wait. Without the check, a user who had already gone back could
    // lose another screen from the stack.
    if (this.isViewDisplayed()) this.getNavigationController()?.popViewController(true);
  }

  private triggerTelemetryPage(): void {
    const { selectedCategory } = this.viewmodel;
    const title = services.Localization.localize(`playerHealth.tileTitle.${selectedCategory}`);
    // The dashboard has a fixed name. A count's page is named after its localized tile title, so
    // that part of the id depends on the user's language.
    const pgid = selectedCategory === DASHBOARD ? 'Player Health Hub' : `Player Health - ${title}`;
    services.QOR.sendData(QOREventType.PAGE_VIEW, { type: QOR_PAGEVIEW_EVT_TYPE, pgid });
  }
}
