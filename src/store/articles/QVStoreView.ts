/*
 * Runs the list of what the store sells: it keeps the tabs, builds a row for an article or a
 * points product, and sends the rows' events on to its own listeners. Both kinds of rows share one
 * list element, so setPacks and setQuarnMTXItems each clear both kinds before they build.
 * Countdowns are driven from outside through handleArticleTimedUpdate, which finds the row by the
 * article's id. The handlers ask for the interaction flag before they pass anything on, except
 * that an expired preview on the previewed tab removes its row whatever the flag says.
 */
import { PurchaseDisplayGroup } from '../../backend/wire/store.ts';
import { textEnum } from '../../core/base/enums.ts';
import { APP_YEAR_SHORT } from '../../core/constants/appConstants.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { keepLinksOnly } from '../../core/utils/markup.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView, type Action } from '../../ui/base/KXTargetActionView.ts';
import { KXFilterBarView, type FilterBarSelection } from '../../ui/controls/tabs/KXFilterBarView.ts';
import { QVWarningCardView } from '../../ui/controls/texts/QVWarningCardView.ts';
import type { StoreCategory } from '../data/QVStoreDAO.ts';
import type { QVStorePurchasableArticleEntity } from '../data/QVStorePurchasableArticleEntity.ts';
import { QVStoreXrayItemPackEntity } from '../data/QVStoreXrayItemPackEntity.ts';
import type { QVQuarnMTXItemEntity } from '../points/QVQuarnMTXItemEntity.ts';
import { createArticleView, showPack, type StoreTerms } from './createArticleView.ts';
import { QVQuarnMTXDetailsView, type ProductSelection } from './QVQuarnMTXDetailsView.ts';
import type { ArticleSelection, QVStoreArticleDetailsView } from './QVStoreArticleDetailsView.ts';
import { QVStoreBundleDetailsView } from './QVStoreBundleDetailsView.ts';
import './QVStoreView.css';
import { QVStoreWebRedirectTileView } from './QVStoreWebRedirectTileView.ts';
import { QVStoreXrayPackDetailsView } from './QVStoreXrayPackDetailsView.ts';

type Article = QVStorePurchasableArticleEntity;

/** A tab stands for one of the store's own groups or for a category of the back end. */
export type StoreTab = PurchaseDisplayGroup | number;

/** An owned pack is told from others with its id by whether its items can be sold. */
export interface PackSelection extends ArticleSelection {
  readonly tradable?: boolean;
}

const Event = textEnum({
  TAB_SELECTED: 'QVStoreView.Event.TAB_SELECTED',
  WEB_REDIRECT_SELECTED: 'QVStoreView.Event.WEB_REDIRECT_SELECTED',
});

/**
 * The x-ray events already include those of a plain pack, so that class needs no entry here. An
 * event added to one of these Event objects is passed on without a change to this view.
 */
const articleEvents = new Set(
  [QVStoreXrayPackDetailsView, QVStoreBundleDetailsView].flatMap((view) => Object.values<string>(view.Event)),
);
/** How long the list has to stand still before it counts as settled, in ms. */
const SCROLL_PAUSE = 200;

/** What the store sells, on tabs. It passes on what its rows say, but only while it is interactive. */
export class QVStoreView extends KXTargetActionView {
  static readonly Event = Event;

  private __tabs!: KXFilterBarView;
  private __description!: HTMLElement;
  private __list!: HTMLElement;
  private __articles!: HTMLElement;
  private __disclaimer!: HTMLElement;
  private webRedirectTile!: QVStoreWebRedirectTileView;
  private ageNotice!: QVWarningCardView;
  private showPackLabels = true;
  /**
   * The rows in the order of the articles. Lookups, shine checks and clearing go by this list and
   * not by the DOM, so a row that isn't in it would never be updated or released.
   */
  private storePacks: readonly QVStoreArticleDetailsView[] = [];
  private quarnMTXItems: readonly QVQuarnMTXDetailsView[] = [];
  /**
   * Each call starts the wait anew, so the shines are checked once after a scroll and not at every
   * step of it. It must be cancelled in dealloc, or a pending call would outlive the view.
   */
  private readonly onceSettled = ValueUtils.debounce(() => this.checkPackShineStates(), SCROLL_PAUSE);

  protected override _generate(): HTMLElement {
    this.webRedirectTile = this._own(new QVStoreWebRedirectTileView());
    this.webRedirectTile.addClass('web-redirect-tile');
    this.ageNotice = this._own(new QVWarningCardView());
    this.ageNotice.addClass('qv-store-hub-view--age-notice');
    return el(
      'div.qv-store-hub-view.store-list',
      (this.__tabs = this._own(new KXFilterBarView())),
      (this.__description = el('p.qv-store-hub-view--description')),
      (this.__list = el(
        'div.qv-store-hub-view--content',
        this.webRedirectTile,
        (this.__disclaimer = el('div.qv-store-hub-view--disclaimer')),
        this.ageNotice,
        (this.__articles = el('ul.k-ghosts.k-of-packs')),
      )),
    );
  }

  override init(): void {
    super.init();
    this.ageNotice.setTransparent(true);
    this.ageNotice.setInfoStyle(true);
    this.hideAgeRestrictionNotice();
    this.webRedirectTile.init();
    this.setWebRedirectTileDisplay(false);
    this.webRedirectTile.addTarget(this, this._eWebRedirectTileSelected, EventType.TAP);
    this.__tabs.addTarget(this, this._handleTabSelect, EventType.TAP);
    this.setInteractionState(true);
    this.toggleDescription(false);
    // The list element is what scrolls, not the root; _handleTabSelect sends the same element back
    // to the top.
    this._addListener(EventType.SCROLL, this.__list, this.onceSettled);
  }

  /**
   * The rows are held in the two lists and not through _own, so they are released here before the
   * base class tears down the rest.
   */
  override dealloc(): void {
    this.onceSettled.cancel();
    this.clearPacks();
    this.clearQuarnMTXItems();
    super.dealloc();
  }

  setCategoryTabs(showMyPacks: boolean, showPreviewed: boolean, categories: readonly StoreCategory[]): void {
    const { Localization } = services;
    const { MYPACKS, PREVIEWED } = PurchaseDisplayGroup;
    // The tabs are built from nothing, so a second call doesn't double them. The user's packs come
    // first and the previewed ones last. The categories between them keep the order of the array;
    // their order field isn't read here, so the caller has to sort them.
    this.__tabs.clearTabs();
    if (showMyPacks) this.__tabs.addTab(MYPACKS, Localization.localize('store.group.mypacks'));
    for (const { categoryId, localizedName } of categories) {
      this.__tabs.addTab(categoryId, Localization.localize(localizedName));
    }
    if (showPreviewed) this.__tabs.addTab(PREVIEWED, Localization.localize('store.group.previewed'));
    this.__tabs.layoutSubviews();
  }

  setStoreCategory(tab: StoreTab): void {
    this.__tabs.setActiveTab(tab);
  }

  getStoreCategory(): StoreTab {
    return this.__tabs.getActiveTab() as StoreTab;
  }

  /** Lists articles in place of whatever there was. */
  setPacks(articles: readonly Article[], terms: StoreTerms): void {
    this.clearPacks();
    this.clearQuarnMTXItems();
    this.setDescriptionString('');
    this.toggleDescription(false);
    // An article for which there is no view adds no row, so there can be fewer rows than articles.
    this.storePacks = articles.flatMap((article) => this.generateView(article, terms));
    this.layoutSubviews();
    this.checkPackShineStates();
    this.onceSettled(); // a screen that has just come may still be on its way
  }

  /** Lists points in place of whatever there was. */
  setQuarnMTXItems(products: readonly QVQuarnMTXItemEntity[]): void {
    this.clearPacks();
    this.clearQuarnMTXItems();
    const year = String(APP_YEAR_SHORT);
    this.setDescriptionString(services.Localization.localize('store.mtx.labelDescription', [year]));
    // The description is about the labels, so it is switched on just when they are.
    this.toggleDescription(this.showPackLabels);
    this.quarnMTXItems = products.map((product) => this.generateQuarnMTXView(product));
    this.layoutSubviews();
  }

  /** Whether points come with labels for what is popular or worth its price. It shows with the next list. */
  togglePackLabels(on: boolean): void {
    this.showPackLabels = on;
  }

  setDescriptionString(text: string): void {
    this.__description.textContent = text;
  }

  toggleDescription(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__description, on);
  }

  /** The text may carry links. */
  setDisclaimerText(markup: string): void {
    // Written as innerHTML so that links work, and for that reason passed through keepLinksOnly
    // first. Plain text, such as the description, goes through textContent.
    this.__disclaimer.innerHTML = keepLinksOnly(markup);
  }

  setWebRedirectTileDisplay(on: boolean): void {
    this.webRedirectTile.setDisplay(on);
  }

  setAgeRestrictionNotice(text: string): void {
    this.ageNotice.setWarningText(text);
    this.ageNotice.setDisplay(true);
  }

  hideAgeRestrictionNotice(): void {
    this.ageNotice.setDisplay(false);
  }

  /** Brings an article's countdowns up to date. Those of the user's own packs have none. */
  handleArticleTimedUpdate(article: Article): void {
    if (this.getStoreCategory() === PurchaseDisplayGroup.MYPACKS) return;
    const view = this.findView(article.id);
    // If the preview is over, this call makes the row tell REVEAL_EXPIRED, which comes back to
    // this view in _ePackEventHandler before the next line runs.
    if (view instanceof QVStoreXrayPackDetailsView && article instanceof QVStoreXrayItemPackEntity) {
      view.setPreviewTimeRemainingLabel(article.previewExpireTime, article.end);
    }
    view?.setTimeRemaining(article.end);
  }

  /** Shows a pack as it is after somebody has looked into it. */
  updatePack(pack: QVStoreXrayItemPackEntity): void {
    // A row of another kind, or an id without a row, is left as it is.
    const view = this.findView(pack.id);
    if (view instanceof QVStoreXrayPackDetailsView) showPack(view, pack);
  }

  /**
   * An id without a row changes nothing: gone is undefined, and the filter keeps all the rows.
   */
  removeArticleView(id: number): void {
    const gone = this.findView(id);
    gone?.dealloc();
    this.storePacks = this.storePacks.filter((view) => view !== gone);
  }

  clearPacks(): void {
    // The class is there from _generate on. Both setters clear first, so it goes as soon as the
    // first list is set, even an empty one.
    this.__articles.classList.remove('k-ghosts');
    for (const view of this.storePacks) view.dealloc();
    this.storePacks = [];
  }

  clearQuarnMTXItems(): void {
    for (const view of this.quarnMTXItems) view.dealloc();
    this.quarnMTXItems = [];
  }

  /** Touches are for the rows and tabs; the view itself handles none. */
  override setInteractionState(on: boolean): void {
    // The article rows aren't switched off themselves: their events still arrive and are dropped
    // by the handlers here.
    this._setInteractionStateFlag(on);
    this.__tabs.setInteractionState(on);
  }

  private checkPackShineStates(): void {
    for (const view of this.storePacks) view.updateShineAnimationState();
  }

  /**
   * Gives the first match. Owned packs can share an id and differ in whether their items can be
   * sold, so among them an id alone doesn't single out a row.
   */
  private findView(articleId: number): QVStoreArticleDetailsView | undefined {
    return this.storePacks.find((view) => view.getArticleId() === articleId);
  }

  /**
   * Answers with a list of one view or none, so that flatMap in setPacks can leave out the
   * articles without a view.
   */
  private generateView(article: Article, terms: StoreTerms): QVStoreArticleDetailsView[] {
    const view = createArticleView(article, terms);
    if (!view) return [];
    this.addSubview(view, this.__articles);
    const { tradable } = article;
    // A row tells its article's id but not whether the items can be sold, so that is added here.
    // OPEN from pack 301 with items that can't be sold goes out with articleId 301 and tradable
    // false. The row's own fields are spread last and would win over the added one.
    const pass: Action<this> = (_, event, selection) =>
      this._ePackEventHandler(event, { tradable, ...(selection as ArticleSelection) });
    for (const event of articleEvents) view.addTarget(this, pass, event);
    return [view];
  }

  private generateQuarnMTXView(product: QVQuarnMTXItemEntity): QVQuarnMTXDetailsView {
    const { Localization } = services;
    const view = new QVQuarnMTXDetailsView();
    view.init();
    view.setHeader(product.title);
    const points = Localization.localizeNumber(product.points);
    view.setDescription(Localization.localize('store.mtxitem.descriptionText', [points]));
    view.setButtonText(Localization.localize('store.mtxitem.buttonText', [product.priceFormatted]));
    view.setLocalImageTQUrl(product.getLocalImageAssetId());
    view.setMTXsku(product.sku);
    // A product can get both tags. The row settles on one label by itself, so no choice is made
    // here.
    if (this.showPackLabels && product.isMostPopular) view.addTag('popular');
    if (this.showPackLabels && product.isBestValue) view.addTag('value');
    this.addSubview(view, this.__articles);
    view.addTarget(this, this._eQuarnMTXItemEventHandler, QVQuarnMTXDetailsView.START_TRANSACTION);
    return view;
  }

  private _handleTabSelect(_tabs: KXFilterBarView, _event: string, selection: FilterBarSelection): void {
    if (!this.isInteractionEnabled()) return;
    // The list element stays when the tab changes, so without this the next articles could appear
    // scrolled partway down. A tap that is ignored leaves the position alone.
    this.__list.scrollTop = 0;
    this._triggerActions(Event.TAB_SELECTED, selection);
  }

  private _eWebRedirectTileSelected(): void {
    if (this.isInteractionEnabled()) this._triggerActions(Event.WEB_REDIRECT_SELECTED);
  }

  /** What is no longer previewed has no place among the previewed packs. */
  private _ePackEventHandler(event: string, selection: PackSelection): void {
    // An expiry comes from the clock and not from a touch, so on the previewed tab it is dealt
    // with before the interaction flag is asked, and goes no further. On other tabs it is passed
    // on like the rest, and just while the view is interactive.
    const isExpiry = event === QVStoreXrayPackDetailsView.Event.REVEAL_EXPIRED;
    if (isExpiry && this.getStoreCategory() === PurchaseDisplayGroup.PREVIEWED) {
      this.removeArticleView(selection.articleId);
    } else if (this.isInteractionEnabled()) {
      this._triggerActions(event, selection);
    }
  }

  private _eQuarnMTXItemEventHandler(_row: object, event: string, selection: ProductSelection): void {
    if (this.isInteractionEnabled()) this._triggerActions(event, selection);
  }
}
