/*
 * Turns the id in a link into a screen on the navigation stack. A map leads from the id to a
 * handler, which picks the phone or the split screen, checks settings or loads data where needed,
 * and ends in open or push. Handlers that load data wait under the shield, and most of them tell
 * the user when it fails. The stack is the only state that changes here, and without one nothing
 * is pushed.
 */
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { isPhone } from '../../core/appMain.ts';
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { RedirectId } from '../../core/links/RedirectId.ts';
import { handleCritical, tell, waitUnderShield, type Outcome } from '../../ui/popups/messages.ts';
import { controllers, services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { NavigationStack } from '../../ui/base/NavigationStack.ts';
import { QVClubHubViewController } from '../hub/QVClubHubViewController.ts';
import { QVUnassignedItemsSplitViewController } from '../unassigned/QVUnassignedItemsSplitViewController.ts';
import { QVUnassignedItemsViewController } from '../unassigned/QVUnassignedItemsViewController.ts';

const StoreType = textEnum({ PACK: 'pack', ITEM: 'item' });
type StoreType = EnumValue<typeof StoreType>;

const { NEGATIVE } = UINotificationType;
const { ZDC_ENABLED } = QVServerSettingsRepository.KEY;

/** Says why a screen doesn't come. */
function explain(failure: Outcome, textKey: string): void {
  // The general handling of critical errors goes first. The text comes only when that answers
  // false, so that one failure isn't told twice.
  if (!handleCritical(failure)) tell(NEGATIVE, textKey);
}

/** Opens the places in the app that objectives and messages name, on top of the screen that has the link. */
export class QVGoToLinkController extends KXObject {
  static readonly StoreType = StoreType;

  private stack: NavigationStack | undefined;

  /**
   * The arrow functions put off reading the registry until a link is followed, so its classes may
   * be set after this object is made. Two ids lead to the challenges' hub. An id without an entry,
   * such as NONE, counts as unknown.
   */
  private readonly targets = new Map<string, () => unknown>([
    [RedirectId.ACADEMY, () => this.gotoAcademyHub()],
    [RedirectId.AUCTION_SEARCH, () => this.gotoMarket(controllers.QVMarketSearchFiltersViewController)],
    [RedirectId.CLUB, () => this.open(QVClubHubViewController)],
    [RedirectId.OBJECTIVES, () => this.open(controllers.QVObjectivesHubViewController)],
    [RedirectId.ZDC, () => this.gotoZedwickHub()],
    [RedirectId.ZDC_SQUAD, () => this.gotoZedwickHub()],
    [RedirectId.SQUAD, () => this.gotoActiveSquadOverview()],
    [RedirectId.SQUAD_SELECT, () => this.gotoSquadList()],
    [RedirectId.STORE, () => this.open(controllers.QVStoreHubViewController)],
    [RedirectId.TOTW, () => this.gotoTOTWSquadOverview()],
    [RedirectId.TRADE_PILE, () => this.gotoTransferList()],
    [RedirectId.UNASSIGNED, () => this.gotoUnassigned()],
    [RedirectId.WATCH_LIST, () => this.gotoWatchList()],
  ]);

  initWithNavigationController(stack: NavigationStack): void {
    this.setNavigationController(stack);
    this.init();
  }

  /** To be called each time the screen with the links appears. */
  setNavigationController(stack: NavigationStack | undefined): void {
    // Undefined keeps the stack from before; only dealloc lets go of it.
    this.stack = stack ?? this.stack;
  }

  override dealloc(): void {
    this.stack = undefined;
    super.dealloc();
  }

  /** Answers whether the link is the id of a place in the app; the place may still turn out to be closed. */
  attemptNavigation(link: string): boolean {
    const target = this.targets.get(link);
    // Handlers that load something aren't waited for, so the answer comes back before their screen
    // opens, and it stays true if the loading fails.
    target?.();
    return target !== undefined;
  }

  attemptObjectivesNavigation(categoryId: unknown): boolean {
    // The id isn't converted: 3 opens a category, while '3' is refused. A missing stack gives
    // false here as well, unlike in attemptNavigation.
    if (typeof categoryId !== 'number' || !this.stack) return false;
    this.stack.pushViewController(controllers.createObjectivesHub(categoryId), true);
    return true;
  }

  attemptStoreNavigation(type: string, category: number): boolean {
    const { QVStoreItemViewController, QVStorePackViewController } = controllers;
    const { ITEM, PACK } = StoreType;
    // With 'pack' or 'item' there is a screen to make; another type, such as 'coins', leaves this
    // undefined and the answer is false.
    const Screen = type === PACK ? QVStorePackViewController : type === ITEM ? QVStoreItemViewController : undefined;
    if (!Screen) return false;
    this.push(new Screen(category));
    return true;
  }

  private gotoAcademyHub(): void {
    // The stack is checked first because push would do nothing without one, and the user would get
    // no answer to the tap.
    if (this.stack) this.open(controllers.QVAcademyHubViewController);
    else tell(NEGATIVE, 'academy.hub.unexpectederror');
  }

  /** Who can't trade sees in the hub what is left. */
  private gotoMarket(Screen: new () => KXViewController): void {
    // Asked at each visit, so that a change in the user's access counts from the next link on.
    const isOpen = services.TransferMarket.isFeatureEnabledForUser();
    this.open(isOpen ? Screen : controllers.QVTransfersHubViewController);
  }

  private gotoWatchList(): void {
    const { QVWatchListViewController, QVWatchListSplitViewController } = controllers;
    this.gotoMarket(isPhone() ? QVWatchListViewController : QVWatchListSplitViewController);
  }

  /**
   * Goes to open and not through gotoMarket, so the list can be reached without access to the
   * market.
   */
  private gotoTransferList(): void {
    const { QVTransferListViewController, QVTransferListSplitViewController } = controllers;
    this.open(isPhone() ? QVTransferListViewController : QVTransferListSplitViewController);
  }

  private gotoSquadList(): void {
    const { QVSquadListViewController, QVSquadListSplitViewController } = controllers;
    this.open(isPhone() ? QVSquadListViewController : QVSquadListSplitViewController);
  }

  private async gotoZedwickHub(): Promise<void> {
    const { Configuration, ZDC } = services;
    // Spares the request when the challenges are already known to be closed.
    if (!Configuration.checkFeatureEnabled(ZDC_ENABLED)) {
      tell(NEGATIVE, 'zdc.notification.disabled');
      return;
    }
    const answer = await waitUnderShield(ZDC.requestSets());
    const { success, data, error } = answer;
    if (success && data) {
      // The hub gets its sets and categories through this call in place of the plain init that
      // open would make.
      this.open(controllers.QVZDCHubViewController, (hub) => hub.initWithZDCSetCategories(data.sets, data.categories));
    } else if (error?.code === BrixErrorCode.SERVICE_IS_DISABLED) {
      // Remembers the answer for the whole app: the next visit stops at the check above and sends
      // nothing.
      Configuration.setFeatureEnabled(ZDC_ENABLED, false);
      tell(NEGATIVE, 'zdc.notification.disabled');
    } else {
      explain(answer, 'notification.zdcSets.failedToLoad');
    }
  }

  private async gotoActiveSquadOverview(): Promise<void> {
    const answer = await waitUnderShield(services.Squad.requestSquadByType('active'));
    // The layout is looked at after the wait, so the screen fits the one in use when the squad
    // arrives.
    const { QVSquadOverviewViewController, QVSquadSplitViewController } = controllers;
    const Screen = isPhone() ? QVSquadOverviewViewController : QVSquadSplitViewController;
    const squad = answer.data?.squad;
    // The last argument pushes the screen without animation, which open would otherwise use.
    if (squad) this.open(Screen, (screen) => screen.initWithSquad(squad), false);
    else explain(answer, 'notification.squad.failedToLoad');
  }

  /** The history names the teams; the players are loaded with the one that is shown. */
  private async gotoTOTWSquadOverview(): Promise<void> {
    const history = await waitUnderShield(services.Squad.requestTOTWHistory());
    const latest = history.data?.squads[0];
    // A team that is valid already needs no second request. A missing one takes the same way, so
    // that the failure of the history is what gets explained.
    if (!latest || latest.isValid()) {
      this.showTeamOfTheWeek(latest, history);
      return;
    }
    // This second answer is passed on, so that explain judges the request that failed and not the
    // history that came through.
    const answer = await waitUnderShield(services.Squad.requestTOTWSquad(latest.getId()));
    this.showTeamOfTheWeek(answer.data?.squad, answer);
  }

  private showTeamOfTheWeek(squad: QVSquadEntity | undefined, answer: Outcome): void {
    const { QVTOTWSquadOverviewViewController, QVTOTWSquadSplitViewController } = controllers;
    const Screen = isPhone() ? QVTOTWSquadOverviewViewController : QVTOTWSquadSplitViewController;
    if (squad) this.open(Screen, (screen) => screen.initWithSquad(squad), false);
    else explain(answer, 'notification.TOTW.loadfail');
  }

  /** The screen asks for the items itself when they haven't come. */
  private async gotoUnassigned(): Promise<void> {
    const { success, response } = await waitUnderShield(services.Item.requestUnassignedItems());
    const screen = isPhone() ? new QVUnassignedItemsViewController() : new QVUnassignedItemsSplitViewController();
    // A failed request gives false and a missing response gives undefined; both become an empty
    // list. A list that came back empty is kept as it is, since an array is truthy.
    screen.initWithItems((success && response?.items) || []);
    this.push(screen);
  }

  private open<Screen extends KXViewController>(
    Class: new () => Screen,
    initialise = (screen: Screen): void => screen.init(),
    isAnimated = true,
  ): void {
    const screen = new Class();
    // Comes before the push, so that the screen has its data when the stack takes it over.
    initialise(screen);
    this.push(screen, isAnimated);
  }

  private push(screen: KXViewController, isAnimated = true): void {
    // The stack is read only at this point, after any waiting. If dealloc has cleared it in the
    // meantime, a late answer opens nothing.
    this.stack?.pushViewController(screen, isAnimated);
  }
}
