import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { Load } from '../../backend/requests/results.ts';
import { PurchaseDisplayGroup, PurchasePackType } from '../../backend/wire/store.ts';
import { getAppMain } from '../../core/appMain.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import type { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND, QOR_PAGEVIEW_EVT_TYPE } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { handleCritical, tell, type Outcome } from '../../ui/popups/messages.ts';
import { repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import { QVStoreView, type StoreTab } from '../articles/QVStoreView.ts';
import type { StoreCatalogue, StoreCategory } from '../data/QVStoreDAO.ts';
import type { QVStoreViewModel } from '../data/QVStoreViewModel.ts';
import { createStoreViewModel } from './createStoreViewModel.ts';
import { showNotice, tellDisabledCurrencies } from './notices.ts';

type CatalogueLoad = Load<StoreCatalogue | undefined>;
type CatalogueAnswer = CatalogueLoad extends KXObservable<[answer: infer Answer]> ? Answer : never;

/** The base of the store's lists: it loads the catalogue, shows it by tabs and keeps its countdowns going. */
export abstract class StoreCatalogueViewController extends KXViewController<QVStoreView> {
  viewmodel: QVStoreViewModel | undefined;
  /** What shows once the catalogue is there. */
  startingCategory: StoreTab = PurchaseDisplayGroup.MYPACKS;
  /** Whether the list has just changed and takes no other tab yet. */
  protected isLoadingPacks = false;
  private packLoadObservable: CatalogueLoad | undefined;
  /** Whether the latest load of the categories got them. */
  private haveCategoriesCome = true;
  private hideShield = (): void => {};
  private readonly intervalController = new ScreenClock(MS_PER_SECOND, () => this.handleEventTimer());

  protected override _getViewInstanceFromData(): QVStoreView {
    return new QVStoreView();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - Store';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.store');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().addTarget(this, this.eTabSelected, QVStoreView.Event.TAB_SELECTED);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.intervalController.start();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    if (services.Store.isStoreEnabled()) this.getStorePacks(false);
    else queueMicrotask(() => this._leave()); // the screen can't go while it comes
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.intervalController.stop();
  }

  override loadAnew(): void {
    if (!services.Store.isStoreEnabled()) return;
    this.keepTab();
    this.getStorePacks();
  }

  override dealloc(): void {
    this.intervalController.dealloc();
    if (this.packLoadObservable) this.endLoad(this.packLoadObservable);
    super.dealloc();
    this.viewmodel?.dealloc();
    this.viewmodel = undefined;
  }

  /** Loads the catalogue, as a rule from the back end, and shows it. */
  getStorePacks(isAnew = true): void {
    if (isAnew) repositories.Store.setDirty();
    if (this.packLoadObservable) this.endLoad(this.packLoadObservable);
    this.hideShield = gClickShield.showLoading();
    this.packLoadObservable = services.Store.getPacks(PurchasePackType.ALL, true, true);
    this.packLoadObservable.observe(this, this.onPacksLoaded);
  }

  /** Shows a tab's articles; before the catalogue is there, it only takes note of the tab. */
  setCategory(category: StoreTab): void {
    if (this.packLoadObservable || !this.viewmodel) {
      this.startingCategory = category;
      return;
    }
    const view = this.getView();
    view.setStoreCategory(category);
    if (category === PurchaseDisplayGroup.MIRVPOINTS) {
      this.showPoints(this.viewmodel);
    } else {
      view.hideAgeRestrictionNotice();
      this.showArticles(this.viewmodel, category);
    }
  }

  /** Shows the first tab, once it is known which tabs there are. */
  setupCategories(): void {
    this.setCategory(this.startingCategory);
  }

  /** Brings the tabs up to date, if the screen has any. */
  updateViewCategories(): void {}

  /** Closes the screen, if it is the one on top. */
  protected _leave(): void {
    if (this.isOnTop()) this.getNavigationController()?.popViewController();
  }

  protected _leaveWithMessage(key: string): void {
    tell(UINotificationType.NEGATIVE, key);
    this._leave();
  }

  /** For failures that have no words of their own. A store that refuses something has answered. */
  protected _leaveAfter({ status }: Outcome): void {
    const isRefusal = status >= HttpStatusCode.BAD_REQUEST && status < HttpStatusCode.SERVER_ERROR;
    this._leaveWithMessage(isRefusal ? 'popup.error.invalidrequestTitle' : 'notification.store.failedRequest');
  }

  /** For a store that has nothing to show here, or whose tabs didn't come. Who is elsewhere by now comes back to a new load. */
  protected _leaveWithoutCategories(): void {
    if (this.haveCategoriesCome) this._leaveWithMessage('notification.store.failedToLoadCategories');
    else if (this.isViewDisplayed()) this._leaveWithMessage('notification.store.failedRequest');
  }

  /** What is shown may be the reason for a refusal. */
  protected _reload(): void {
    repositories.Store.setDirty();
    if (!this.isOnTop()) return;
    this.keepTab();
    this.getStorePacks(false);
  }

  /** Has the next catalogue begin with the tab that shows now. */
  private keepTab(): void {
    if (this.viewmodel?.categories.length) this.startingCategory = this.getView().getStoreCategory();
  }

  private isOnTop(): boolean {
    return this.getNavigationController()?.getCurrentController() === this;
  }

  private onPacksLoaded(load: CatalogueLoad, answer: CatalogueAnswer): void {
    this.endLoad(load);
    const packs = answer.success ? answer.response?.packs : undefined;
    if (packs?.length) this.takeOver(packs, answer.status === HttpStatusCode.NOT_MODIFIED);
    else if (answer.success) this._leaveWithMessage('notification.store.failedToLoadCategories');
    else if (!handleCritical(answer)) this.tellFailedLoad();
  }

  /** What shows stays, and loads again when the user or the connection comes back. The hub says that a store is closed. */
  private tellFailedLoad(): void {
    if (!services.Store.isStoreEnabled()) {
      this._leave();
    } else if (this.isViewDisplayed()) {
      tell(UINotificationType.NEGATIVE, 'notification.store.failedRequest');
      if (!this.viewmodel?.categories.length) this._leave();
    }
  }

  private endLoad(load: CatalogueLoad): void {
    load.unobserve(this);
    this.packLoadObservable = undefined;
    this.hideShield();
  }

  private takeOver(packs: StoreCatalogue['packs'], isKnown: boolean): void {
    const categories = this.viewmodel?.categories ?? [];
    this.viewmodel?.dealloc();
    const viewmodel = (this.viewmodel = createStoreViewModel(packs));
    tellDisabledCurrencies();
    if (isKnown && categories.length > 0) {
      viewmodel.setStoreCategories(categories);
      this.setCategory(this.startingCategory);
    } else {
      void this.getStoreCategories(viewmodel, categories);
    }
  }

  /** If they don't come, the former ones serve. Without any it is for the screen to say what becomes of it. */
  private async getStoreCategories(viewmodel: QVStoreViewModel, former: readonly StoreCategory[]): Promise<void> {
    const { success } = await resultOf(viewmodel.requestCategoryData());
    if (viewmodel !== this.viewmodel) return;
    this.haveCategoriesCome = success;
    if (!success) viewmodel.setStoreCategories(former);
    this.setupCategories();
  }

  private showPoints(viewmodel: QVStoreViewModel): void {
    const view = this.getView();
    const settings = getAppMain().getConfigRepository().getConfigObject(KXConfigurationRepository.KEY_MTX_SETTINGS);
    view.togglePackLabels(settings?.hideLabels !== true);
    view.setQuarnMTXItems(viewmodel.getQuarnMTXItems());
    if (services.User.getUser()?.isLootboxRestricted) {
      view.setAgeRestrictionNotice(services.Localization.localize('store.mtx.agerestriction'));
    } else {
      view.hideAgeRestrictionNotice();
    }
  }

  private showArticles(viewmodel: QVStoreViewModel, category: StoreTab): void {
    const { Store, User } = services;
    const user = User.getUser();
    this.getView().setPacks(viewmodel.getPacks(category), {
      balances: user?.getCurrencies() ?? [],
      allowed: { coins: Store.isCoinsEnabled(), points: Store.hasPointsSpendingAccess() },
      hasOdds: Store.isPackOddsEnabled() && category !== PurchaseDisplayGroup.VANITYBUNDLE,
      isLootboxRestricted: user?.isLootboxRestricted ?? false,
    });
  }

  /** Taps that come while the list changes were meant for the former one. */
  private eTabSelected(view: QVStoreView, _event: string, { id }: FilterBarSelection): void {
    if (this.isLoadingPacks || !this.viewmodel) return;
    this.isLoadingPacks = true;
    view.setInteractionState(false);
    this.showArticles(this.viewmodel, id as StoreTab);
    this.reportTab(this.viewmodel, id);
    window.setTimeout(() => {
      if (!this.viewmodel) return;
      this.isLoadingPacks = false;
      view.setInteractionState(true);
    });
  }

  private reportTab({ categories }: QVStoreViewModel, id: FilterBarSelection['id']): void {
    const { MYPACKS } = PurchaseDisplayGroup;
    const name = id === MYPACKS ? MYPACKS : categories.find(({ categoryId }) => categoryId === id)?.localizedName;
    if (!name) return;
    const pgid = `${this._getTelemetryId()}: ${name}`.toUpperCase();
    services.QOR.sendData(QOREventType.PAGE_VIEW, { type: QOR_PAGEVIEW_EVT_TYPE, pgid });
  }

  private handleEventTimer(): void {
    const { viewmodel } = this;
    if (!viewmodel) return;
    const view = this.getView();
    for (const article of viewmodel.getAllPurchaseablePacks()) view.handleArticleTimedUpdate(article);
    // Until a new catalogue has its categories, the tabs are those of the former one.
    if (view.getStoreCategory() !== PurchaseDisplayGroup.PREVIEWED || viewmodel.categories.length === 0) return;
    if (viewmodel.hasPreviewedPacks()) return;
    showNotice('store.popup.error.packsExpiredWarningTitle', 'store.popup.error.packsExpiredWarningMessage');
    this.setupCategories();
  }
}
