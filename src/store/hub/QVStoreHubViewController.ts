/*
 * Asks for the catalogue and the number of unassigned items each time the hub appears, and tells
 * the view which tiles to show. loadAnew() is the way in for both the appearance and the retry
 * tile. The catalogue's answer becomes the viewmodel, which helps to choose the tiles and without
 * which no pack or item screen opens. An answer that fails ends in a retry or a closed store,
 * depending on what the store service says by then.
 */
import { PurchasePackType } from '../../backend/wire/store.ts';
import { getAppMain } from '../../core/appMain.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { handleCritical, waitUnderShield } from '../../ui/popups/messages.ts';
import { repositories, services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVStoreViewModel } from '../data/QVStoreViewModel.ts';
import { createStoreViewModel } from '../opening/createStoreViewModel.ts';
import { showNotice, tellDisabledCurrencies } from '../opening/notices.ts';
import { openUnassignedItems } from '../opening/openUnassignedItems.ts';
import { QVStoreHubView } from './QVStoreHubView.ts';
import { QVStoreItemViewController } from './QVStoreItemViewController.ts';
import { QVStorePackViewController } from './QVStorePackViewController.ts';

const Event = QVStoreHubView.Event;

/** The first screen of the store's tab. Each time it shows, it asks anew what there is to buy. */
export class QVStoreHubViewController extends KXViewController<QVStoreHubView> {
  /**
   * Owned here: replaced with each catalogue and freed in dealloc(). A later failure leaves the
   * old one in place.
   */
  private viewmodel: QVStoreViewModel | undefined;

  protected override _getViewInstanceFromData(): QVStoreHubView {
    return new QVStoreHubView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.store');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    view.addTarget(this, () => this.push(new QVStorePackViewController()), Event.PACKS_SELECTED);
    view.addTarget(this, () => this.push(new QVStoreItemViewController()), Event.ITEMS_SELECTED);
    view.addTarget(this, this.openPointsPurchaseFlow, Event.POINTS_SELECTED);
    view.addTarget(this, this.eWebRedirectSelected, Event.WEB_REDIRECT_SELECTED);
    view.addTarget(this, () => void openUnassignedItems(this), Event.UNASSIGNED_SELECTED);
    view.addTarget(this, this.loadAnew, Event.RETRY_SELECTED);
  }

  override viewDidAppear(): void {
    this.getNavigationController()?.setNavigationVisibility(true, true);
    super.viewDidAppear();
    this.loadAnew();
  }

  override loadAnew(): void {
    // Comes first, so that the requests below do not get by with what an earlier visit left.
    repositories.Store.setDirty();
    if (services.Store.isStoreEnabled()) {
      // Neither waits for the other, so the unassigned items show up even if the catalogue fails.
      void this.countUnassignedItems();
      void this.loadCatalogue();
    } else {
      this.getView().disableStore();
    }
  }

  override dealloc(): void {
    this.viewmodel?.dealloc();
    super.dealloc();
  }

  private async countUnassignedItems(): Promise<void> {
    const { response } = await resultOf(services.Item.requestUnassignedItems());
    this.getView().setNumUnassignedItems(response?.items.length ?? 0);
  }

  private async loadCatalogue(): Promise<void> {
    const answer = await waitUnderShield(services.Store.getPacks(PurchasePackType.ALL, true, true));
    // A late answer must stop here, or it would make a viewmodel after dealloc() and nothing would
    // free it.
    if (!this.getNavigationController()) return; // the hub is gone
    if (answer.success && answer.response) {
      this.viewmodel?.dealloc();
      this.viewmodel = createStoreViewModel(answer.response.packs);
      this.showCatalogue(this.viewmodel);
    } else if (!handleCritical(answer)) {
      // Reached when handleCritical() returns false; asked again, since the store may have been
      // switched off while the request ran.
      if (services.Store.isStoreEnabled()) this.getView().offerRetry();
      else this.getView().disableStore();
    }
  }

  private showCatalogue(viewmodel: QVStoreViewModel): void {
    const view = this.getView();
    tellDisabledCurrencies();
    view.enableStore();
    view.togglePackTileDisplay(viewmodel.hasPacks());
    view.toggleItemTileDisplay(viewmodel.hasVanityPacks);
    this.setupPointsTileDisplay();
    if (viewmodel.hasRefreshedContent) showNotice('voq.p.c.changed.title', 'voq.p.c.changed');
  }

  /** Who may buy points finds the way that the selected persona can take. */
  private setupPointsTileDisplay(): void {
    // Also runs when the purchase flow calls back, so it works from the stored viewmodel and gets
    // the user anew.
    const { viewmodel } = this;
    const user = services.User.getUser();
    if (!user || !viewmodel) return;
    const view = this.getView();
    // Both go first: a user to whom no branch applies must not keep a tile from an earlier call.
    view.togglePointsTileDisplay(false);
    view.toggleWebRedirectTileDisplay(false);
    const canBuy = user.hasPointsPurchaseAccess();
    // The order decides: a PC persona goes by the catalogue even in a web redirect country, and a
    // native country comes before a web one.
    if (user.getSelectedPersona()?.isPC) {
      view.toggleWebRedirectTileDisplay(false);
      view.togglePointsTileDisplay(canBuy && viewmodel.hasMtxItems);
    } else if (user.isFromValidNativeRedirectCountry()) {
      view.togglePointsTileDisplay(canBuy);
    } else if (user.isFromValidWebRedirectCountry()) {
      view.toggleWebRedirectTileDisplay(canBuy);
    }
    view.togglePackUnopened(user.unopenedPacks > 0);
  }

  private openPointsPurchaseFlow(): void {
    const stack = this.getNavigationController();
    const flow = getAppMain().getPurchaseFlowController();
    // The callback brings the tiles up to date, the highlight of the packs included.
    if (stack) flow.launchPurchaseFlow(stack, () => this.setupPointsTileDisplay());
  }

  private eWebRedirectSelected(): void {
    services.QOR.sendData(QOREventType.UI_INTERACTION, {
      action: 'selection',
      custom: '',
      mdur: 0,
      object_id: 'web_redirect_tile',
      object_type: 'menu',
      pgid: 'store_screen',
      sdur: 0,
    });
    this.openPointsPurchaseFlow();
  }

  private push(screen: KXViewController): void {
    // No pack or item screen opens before a first catalogue has come.
    if (!this.viewmodel) return;
    screen.init();
    this.getNavigationController()?.pushViewController(screen, true);
  }
}
