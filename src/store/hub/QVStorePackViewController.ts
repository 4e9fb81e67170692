/*
 * Adapts the common store screen to packs, owned, previewed and for sale. It builds the tabs from
 * the view model and settles the starting tab before the inherited set-up runs. Opening and both
 * ways of buying go to the inherited eOpenPack, so one lock covers them all; looking up the odds
 * respects that lock too. Without a view model the methods for categories do nothing.
 */
import { PurchaseDisplayGroup } from '../../backend/wire/store.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { QOREventType } from '../../core/telemetry/telemetryEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import { services } from '../../registries.ts';
import { ModalStyle } from '../../ui/base/KXViewController.ts';
import { QVPackOddsViewController } from '../articles/odds/QVPackOddsViewController.ts';
import type { ArticleSelection } from '../articles/QVStoreArticleDetailsView.ts';
import { QVStoreXrayPackDetailsView } from '../articles/QVStoreXrayPackDetailsView.ts';
import type { StoreTab } from '../articles/QVStoreView.ts';
import { QVStoreItemPackEntity } from '../data/QVStoreItemPackEntity.ts';
import type { QVStoreViewModel } from '../data/QVStoreViewModel.ts';
import { QVStoreViewController } from '../opening/QVStoreViewController.ts';

const { MYPACKS, PREVIEWED } = PurchaseDisplayGroup;
const { BUY_COINS, BUY_POINTS, CHECK_ODDS, OPEN, REVEAL } = QVStoreXrayPackDetailsView.Event;
const NONE = -1;

/** The packs that the user owns and those that are for sale. */
export class QVStorePackViewController extends QVStoreViewController {
  /** A link can name the category to begin with. */
  constructor(private initCategory = NONE) {
    super();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - Store - Packs';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.packs');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    for (const event of [OPEN, BUY_COINS, BUY_POINTS]) view.addTarget(this, this.eOpenPack, event);
    view.addTarget(this, this.eRevealPack, REVEAL);
    view.addTarget(this, this.eCheckPackOdds, CHECK_ODDS);
  }

  override updateViewCategories(): void {
    const { viewmodel } = this;
    if (!viewmodel) return;
    const view = this.getView();
    // Remembered across the change of tabs, so that a reload leaves the user on the same one.
    const shown = view.getStoreCategory();
    view.setCategoryTabs(viewmodel.hasMyPacks, viewmodel.hasPreviewedPacks(), viewmodel.getPackCategories());
    view.setStoreCategory(shown);
  }

  override setupCategories(): void {
    const { viewmodel } = this;
    if (!viewmodel) return;
    this.updateViewCategories();
    // A linked category goes first. Otherwise the last tab is kept if it still exists; a previewed
    // tab whose packs are gone falls back to the owned packs.
    if (this.initCategory !== NONE) this.startingCategory = this.initCategory;
    else if (!this.hasTab(viewmodel, this.startingCategory)) this.startingCategory = MYPACKS;
    this.initCategory = NONE;
    const [first] = viewmodel.getPackCategories();
    // Owned packs alone don't keep the screen open: without a category for sale it is left.
    if (!first) {
      this._leaveWithoutCategories();
      return;
    }
    // The last step of the fallback: with no owned packs and categories 1 and 2, the screen begins
    // at 1.
    if (this.startingCategory === MYPACKS && !viewmodel.hasMyPacks) this.startingCategory = first.categoryId;
    super.setupCategories();
  }

  private hasTab(viewmodel: QVStoreViewModel, tab: StoreTab): boolean {
    if (tab === PREVIEWED) return viewmodel.hasPreviewedPacks();
    // The tab of owned packs always counts as present here; whether it is empty is settled later
    // in setupCategories.
    return tab === MYPACKS || viewmodel.getPackCategories().some(({ categoryId }) => categoryId === tab);
  }

  private eCheckPackOdds(_sender: object, _event: string, { articleId }: ArticleSelection): void {
    // A popup now would get in the way of the scene or question that the running purchase is about
    // to present.
    if (this.isOpeningPack) return;
    const pack = this.viewmodel?.getPackById(articleId);
    if (!(pack instanceof QVStoreItemPackEntity) || !pack.hasOdds()) {
      tell(UINotificationType.NEGATIVE, 'packodds.error.noOdds');
      return;
    }
    const odds = new QVPackOddsViewController();
    odds.initWithPack(pack);
    // Set before the controller is presented, together with its pack, since the presentation
    // starts with the call below.
    odds.modalDisroroDezov = ModalStyle.FORM;
    this.presentViewController(odds, true);
    // Each entry of the odds becomes an object of its own, with the description as key: a
    // description `A` with share 5 is sent as { A: 5 }.
    services.QOR.sendData(QOREventType.UI_INTERACTION, {
      action: 'selection',
      custom: pack.odds.map(({ description, odds: share }) => ({ [description]: share })),
      mdur: 0,
      object_id: String(pack.id),
      object_type: 'store_pack',
      pgid: '',
      sdur: 0,
    });
  }
}
