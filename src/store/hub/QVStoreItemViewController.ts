/*
 * Adapts the common store screen to things sold in sets or singly. It decides which categories
 * appear as tabs and where the screen begins, and connects the view's events: both buy events go
 * to the inherited eOpenPack, the other two open a popup about a set. Tabs and starting category
 * both come from getCategories, so they can't disagree about the order.
 */
import { services } from '../../registries.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVStoreBundleDetailsModalViewController } from '../articles/popups/QVStoreBundleDetailsModalViewController.ts';
import { QVStoreBundleRevealModalListViewController } from '../articles/popups/QVStoreBundleRevealModalListViewController.ts';
import type { ArticleSelection } from '../articles/QVStoreArticleDetailsView.ts';
import { QVStoreBundleDetailsView } from '../articles/QVStoreBundleDetailsView.ts';
import { QVStoreBundleEntity } from '../data/QVStoreBundleEntity.ts';
import type { StoreCategory } from '../data/QVStoreDAO.ts';
import { QVStoreViewController } from '../opening/QVStoreViewController.ts';

const { BUY_COINS, BUY_POINTS, VIEW_REVEAL, VIEW_STORY } = QVStoreBundleDetailsView.Event;
const NONE = -1;

/** Things for club and stadium: in sets, and one by one. */
export class QVStoreItemViewController extends QVStoreViewController {
  /** A link can name the category to begin with. */
  constructor(private initCategory = NONE) {
    super();
  }

  protected override _getTelemetryId(): string {
    return 'Hub - Store - Vanity';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.vanity');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const view = this.getView();
    for (const event of [BUY_COINS, BUY_POINTS]) view.addTarget(this, this.eOpenPack, event);
    view.addTarget(this, this.eRevealStoryBundle, VIEW_STORY);
    view.addTarget(this, this.eRevealContentsBundle, VIEW_REVEAL);
  }

  override updateViewCategories(): void {
    const view = this.getView();
    // Read before the tabs are replaced and set again afterwards, so that new tabs don't cost the
    // user the place in the store.
    const shown = view.getStoreCategory();
    view.setCategoryTabs(false, false, this.getCategories());
    view.setStoreCategory(shown);
  }

  override setupCategories(): void {
    this.updateViewCategories();
    const categories = this.getCategories();
    // With categories 5 and 6, a startingCategory of 6 stays 6; once 6 is no longer offered, the
    // first one, 5, takes its place.
    const shown = categories.find(({ categoryId }) => categoryId === this.startingCategory) ?? categories[0];
    const start = this.initCategory === NONE ? shown?.categoryId : this.initCategory;
    // A link counts once. Were it kept, a later set-up would throw the user back to the linked
    // category.
    this.initCategory = NONE;
    if (start === undefined) {
      this._leaveWithoutCategories();
      return;
    }
    // Stored before the inherited set-up is called, which is given no argument to tell it the
    // category.
    this.startingCategory = start;
    super.setupCategories();
  }

  /** A category with both sets and single things has its place among the sets. */
  private getCategories(): StoreCategory[] {
    const { viewmodel } = this;
    // The Set keeps the first occurrence, so [5, 6] and [6, 7] become [5, 6, 7]. It compares
    // objects by identity: a shared category is merged only if both getters return the same
    // object.
    return [...new Set([...(viewmodel?.getBundleCategories() ?? []), ...(viewmodel?.getVanityCategories() ?? [])])];
  }

  private eRevealStoryBundle(_sender: object, _event: string, { articleId }: ArticleSelection): void {
    const bundle = this.findBundle(articleId);
    if (bundle) gPopupClickShield.setActivePopup(new QVStoreBundleDetailsModalViewController(bundle));
  }

  private eRevealContentsBundle(_sender: object, _event: string, { articleId }: ArticleSelection): void {
    const bundle = this.findBundle(articleId);
    if (bundle) gPopupClickShield.setActivePopup(new QVStoreBundleRevealModalListViewController(bundle));
  }

  private findBundle(id: number): QVStoreBundleEntity | undefined {
    const article = this.viewmodel?.getPackById(id);
    // Any other kind of article gives undefined, and both popup handlers then do nothing.
    return article instanceof QVStoreBundleEntity ? article : undefined;
  }
}
