/*
 * Runs the home screen: it fills the tiles when the screen appears and turns taps on them into
 * other screens, claims or popups. Its requests go through one view model, which is shared with
 * the reward banners and the season tile. On appearing it starts to listen for changed items and
 * then fills the tiles; on disappearing it stops both the listening and what runs in the tiles.
 * Each tile gets its data by a request of its own, so one that is slow or fails doesn't hold up
 * the rest.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { QVGoToLinkController } from '../../club/links/QVGoToLinkController.ts';
import { getDefaultDispatcher, hasConnection, isPhone } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { QOR_MESSAGE_EVT_STATUS } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { KXURLService } from '../../core/links/KXURLService.ts';
import { QOREventType, QORMessageEventType } from '../../core/telemetry/telemetryEnums.ts';
import { handleCritical, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { controllers, repositories, services } from '../../registries.ts';
import { openUnassignedItems } from '../../store/opening/openUnassignedItems.ts';
import { openPlayerPicks } from '../../store/opening/playerPicks.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import type { QVTamsaMessageEntity } from '../messages/QVTamsaMessageEntity.ts';
import { fillMessagesTile, fillSquadTile, fillTransferListTile, fillUnassignedTile } from './fillTiles.ts';
import { Greeting } from './Greeting.ts';
import { QVHubMessagesTileView } from './messages/QVHubMessagesTileView.ts';
import { QVHomeHubView } from './QVHomeHubView.ts';
import { QVHomeHubViewModel } from './QVHomeHubViewModel.ts';
import { RewardBanners } from './RewardBanners.ts';
import { SeasonTile } from './SeasonTile.ts';

const { ACADEMY_ENABLED, ZDC_ENABLED } = QVServerSettingsRepository.KEY;
const { ITEM_DISCARD, UNASSIGNED_ITEM_ADDED } = AppNotification;

/** The first screen after the sign-in. Each time it shows, it asks anew what waits for the user. */
export class QVHomeHubViewController extends KXViewController<QVHomeHubView> {
  /**
   * The order of these fields matters: they are set from top to bottom, and the later ones take
   * the view model and the link controller as arguments.
   */
  private readonly viewmodel = new QVHomeHubViewModel();
  private readonly goToLinkController = new QVGoToLinkController();
  /**
   * Takes a function and not a value, since the messages arrive later and the user may have left
   * home by then.
   */
  private readonly greeting = new Greeting(this.goToLinkController, () => this.isViewDisplayed());
  private readonly rewardBanners = new RewardBanners(this, this.viewmodel);
  /**
   * The tile is fetched through a function because the view needn't exist yet when the field is
   * set.
   */
  private readonly seasonTile = new SeasonTile(
    () => this.getView().getObjectivesTile(),
    this.viewmodel,
    () => this.open(controllers.QVObjectivesHubViewController),
  );

  override init(): void {
    // A second call must not initialize the link controller again.
    if (this.initialized) return;
    super.init();
    this.goToLinkController.init();
  }

  /**
   * Observers are removed here as well as on disappearing, so that none is left however the screen
   * ends. The helpers made by this screen are released before the base class.
   */
  override dealloc(): void {
    getDefaultDispatcher().removeObserver(ITEM_DISCARD, this);
    getDefaultDispatcher().removeObserver(UNASSIGNED_ITEM_ADDED, this);
    this.seasonTile.dealloc();
    this.viewmodel.dealloc();
    this.goToLinkController.dealloc();
    super.dealloc();
  }

  protected override _getViewInstanceFromData(): QVHomeHubView {
    return new QVHomeHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - Home';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.home');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    // Drops whatever the action returns, so an asynchronous one runs on by itself and has to tell
    // the user of its own failures.
    const onTap = (tile: QVTileView, act: () => unknown) => tile.addTarget(this, () => void act(), EventType.TAP);
    onTap(view.getUnassignedTile(), () => openUnassignedItems(this));
    onTap(view.getPlayerPicksTile(), () => this.openPicks());
    onTap(view.getActiveSquadTile(), () => this.gotoActiveSquadOverview());
    onTap(view.getObjectivesTile(), () => this.seasonTile.tap());
    onTap(view.getZDCTile(), () => this.open(controllers.QVZDCHubViewController));
    onTap(view.getAcademyTile(), () => this.open(controllers.QVAcademyHubViewController));
    onTap(view.getGameModesHubTile(), () => this.open(controllers.QVGameModesHubViewController));
    onTap(view.getTransferListTile(), () => {
      // Both the registry and the kind of device are looked at when the tap comes, not when the
      // view loads.
      const { QVTransferListViewController, QVTransferListSplitViewController } = controllers;
      const Screen = isPhone() ? QVTransferListViewController : QVTransferListSplitViewController;
      this.open(Screen);
    });
    const messages = view.getHubMessagesTile();
    messages.addTarget(this, this.eGoToLink, QVHubMessagesTileView.Event.GOTOLINK);
    // A finger taps the message. Keys and screen readers also reach the links in its text.
    this._addListener(EventType.CLICK, messages.getRootElement(), this._linkHandler);
  }

  /** What is known already is there at once, so that the tiles below it don't move. */
  override viewWillAppear(): void {
    super.viewWillAppear();
    // Reads what the repository holds, without a request. `fillTiles` asks for the current number
    // once the screen has appeared.
    this.getView().renderUnassignedTile(repositories.Item.getUnassignedItems().length);
    this.showPicksTile();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // Has to come before `fillTiles`, which may greet the user with a message whose link needs the
    // navigation.
    this.goToLinkController.setNavigationController(this.getNavigationController());
    // Listening starts before the requests go out, so that a change made while they run isn't
    // missed. `viewWillDisappear` undoes both calls; without it, they would be repeated at each
    // appearance.
    getDefaultDispatcher().addObserver(ITEM_DISCARD, this, this.nItemDiscarded);
    getDefaultDispatcher().addObserver(UNASSIGNED_ITEM_ADDED, this, this.nUnassignedItemAdded);
    this.getView().getHubMessagesTile().setRunning(true);
    this.fillTiles();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    getDefaultDispatcher().removeObserver(ITEM_DISCARD, this);
    getDefaultDispatcher().removeObserver(UNASSIGNED_ITEM_ADDED, this);
    this.getView().getHubMessagesTile().setRunning(false);
    this.seasonTile.stop();
  }

  override loadAnew(): void {
    this.fillTiles();
  }

  /**
   * The screen that was dismissed belongs to this one, which therefore deallocates it. The picks
   * tile needs no request here, as the user's flag already tells whether picks are left.
   */
  override didDismiss(controller: KXViewController): void {
    super.didDismiss(controller);
    this.showPicksTile();
    void fillUnassignedTile(this.getView(), this.viewmodel); // nobody is told of a pick whose answer got lost
    controller.dealloc();
  }

  /**
   * Works in two parts: first what the settings and known data decide, then, with a connection,
   * the requests. They start together and nobody waits for them here.
   */
  private fillTiles(): void {
    const view = this.getView();
    const { Academy, Configuration, Localization } = services;
    const hasChallenges = Configuration.checkFeatureEnabled(ZDC_ENABLED);
    // A tile that is switched off says so in its description.
    const challenges = hasChallenges ? 'zdc.tile.description' : 'zdc.notification.disabled';
    view.getZDCTile().setEnabled(hasChallenges);
    view.getZDCTile().setDescription(Localization.localize(challenges));
    view.getAcademyTile().setDescription(Localization.localize('academy.tile.description'));
    view.getAcademyTile().setEnabled(Configuration.checkFeatureEnabled(ACADEMY_ENABLED));
    view.getAcademyTile().setUnreadCount(Academy.getUnreadNotifications());
    view.getGameModesHubTile().setDescription(Localization.localize('gamemodes.tile.description'));
    this.seasonTile.update();
    // Without a connection the requested tiles keep what they show.
    if (!hasConnection()) return;
    this.greeting.greet();
    void fillUnassignedTile(view, this.viewmodel);
    void fillSquadTile(view, this.viewmodel);
    void this.loadGameModes();
    void this.loadPlayerPicks();
    void fillTransferListTile(view, this.viewmodel);
    void fillMessagesTile(view, this.viewmodel);
  }

  /** On a slow line, who is sold may still have been in the squad when the screen showed. */
  private nItemDiscarded(): void {
    void fillSquadTile(this.getView(), this.viewmodel);
  }

  private nUnassignedItemAdded(): void {
    void fillUnassignedTile(this.getView(), this.viewmodel);
  }

  /**
   * A failed answer must not reach `update`, which would take the missing data for "no rewards"
   * and remove banners that an earlier answer had brought.
   */
  private async loadGameModes(): Promise<void> {
    const { success, response } = await this.viewmodel.ask(services.Sarvel.requestSarvelHub());
    if (success) this.rewardBanners.update(response);
  }

  private hasPicksPending(): boolean {
    // Without a user there is nothing pending.
    return services.User.getUser()?.hasPlayerPicksPending ?? false;
  }

  /**
   * Asks only when the flag says that picks are waiting. The tile is set from the flag as it
   * stands after the answer, not from the answer itself.
   */
  private async loadPlayerPicks(): Promise<void> {
    if (!this.hasPicksPending()) return;
    const answer = await this.viewmodel.ask(services.Item.requestPendingPlayerPickItemSelection());
    if (answer.success) this.showPicksTile();
    else handleCritical(answer);
  }

  /**
   * Sets the tile again afterwards, since the picks may turn out to have been made elsewhere.
   */
  private async openPicks(): Promise<void> {
    await openPlayerPicks(this);
    this.showPicksTile();
  }

  private showPicksTile(): void {
    this.getView().getPlayerPicksTile().setDisplay(this.hasPicksPending());
  }

  /**
   * Asks for the squad at each tap and then decides: a squad opens its own screen, no squad opens
   * the list, and another failure shows a toast unless it was already handled as critical.
   */
  private async gotoActiveSquadOverview(): Promise<void> {
    const answer = await waitUnderShield(services.Squad.requestSquadByType('active'));
    const {
      QVSquadListSplitViewController,
      QVSquadListViewController,
      QVSquadOverviewViewController,
      QVSquadSplitViewController,
    } = controllers;
    const squad = answer.data?.squad;
    if (squad) {
      const screen = isPhone() ? new QVSquadOverviewViewController() : new QVSquadSplitViewController();
      // Sets the screen up with its squad in place of a plain `init`, which is why this branch
      // doesn't go through `open`.
      screen.initWithSquad(squad);
      this.getNavigationController()?.pushViewController(screen, true);
    } else if (answer.success || answer.status === HttpStatusCode.NOT_FOUND) {
      this.open(isPhone() ? QVSquadListViewController : QVSquadListSplitViewController); // a club without any squad can have one there
    } else if (!handleCritical(answer)) {
      tell(UINotificationType.NEGATIVE, 'notification.squad.failedToLoad');
    }
  }

  private open(Screen: new () => KXViewController): void {
    // The screen is initialized before it is pushed, so that it is ready when the navigation shows
    // it.
    const screen = new Screen();
    screen.init();
    this.getNavigationController()?.pushViewController(screen, true);
  }

  private eGoToLink(_tile: QVTileView, _event: string, message: QVTamsaMessageEntity): void {
    const { id, goToLink, screen, trackingTag } = message;
    // A redirect id leads to a place in the app through the link controller; any other link goes
    // to the URL service. Both tell whether the link was followed, and only then is the message
    // reported to telemetry.
    const isFollowed = KXURLService.isValidRedirectId(goToLink)
      ? this.goToLinkController.attemptNavigation(goToLink)
      : services.URL.process(goToLink);
    if (!isFollowed) return;
    services.QOR.sendData(QOREventType.MESSAGE, {
      type: QORMessageEventType.FET,
      service: 'tamsa',
      count: 1,
      track: { trackingtag: trackingTag },
      status: QOR_MESSAGE_EVT_STATUS,
      destination_id: screen,
      msg_id: String(id),
    });
  }
}
