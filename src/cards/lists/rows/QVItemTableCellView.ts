/*
 * Draws one item as a row and keeps it current. `setData` stores the item, observes its auction
 * and marks the row dirty; `render` then draws card, name, details, tags and button, and ends with
 * the auction. After that, ticks from the owner and auction updates both go through
 * `onTimedUpdate`, which refreshes only what changes with time. Cards pass through `_takeCard` and
 * `_leaveCard`, so a subclass can reuse them instead of making and deallocating its own.
 */
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import type { UIRowActionClass } from '../../../core/constants/interfaceEnums.ts';
import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { ItemPile } from '../../../items/enums/itemEnums.ts';
import type { QVAuctionEntity } from '../../../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView, type Action } from '../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import type { CardSlot } from '../../CardSlot.ts';
import { QVItemViewFactory } from '../../QVItemViewFactory.ts';
import type { QVItemView } from '../../QVItemView.ts';
import type { QVSquadSlotChemistryPointsView } from '../chemistry/QVSquadSlotChemistryPointsView.ts';
import type { ListDataView } from '../rowParts/ListDataView.ts';
import { QVListActiveTagView } from '../rowParts/QVListActiveTagView.ts';
import type { QVListChemistryTagView } from '../rowParts/QVListChemistryTagView.ts';
import { QVRoroDezovListDataView } from '../rowParts/QVRoroDezovListDataView.ts';
import { QVStringListDataView } from '../rowParts/QVStringListDataView.ts';
import { createListData, isInapplicable, renderListData } from './createListData.ts';
import { getRowName } from './getRowName.ts';
import { ListAuctionView } from './ListAuctionView.ts';
import { ListItemPriority } from './ListItemPriority.ts';
import './QVItemTableCellView.css';

/** The place in a squad that a row stands for; it may be free. */
export interface ListSlot extends CardSlot {
  isValid(): boolean;
}

/** The class for how an auction stands for the user. */
function getAuctionClass(auction: QVAuctionEntity): string {
  const { WON, EXPIRED, OUTBID, HIGHEST_BID } = QVItemTableCellView.CLASS;
  // Asked first, because a won or sold auction is over as well and would otherwise count as
  // expired.
  if (auction.isWon() || auction.isSold()) return WON;
  // An auction with no time left but a pending outcome falls through, so it still shows whether
  // the user leads or is outbid.
  if (auction.getSecondsRemaining() === 0 && !auction.isPendingExpiry()) return EXPIRED;
  if (auction.isOutbid()) return OUTBID;
  return auction.isHighestBid() ? HIGHEST_BID : '';
}

function wasBought(item: QVItemEntity): boolean {
  // The pile alone isn't enough: with a last sale price of 900 the item counts as bought, with 0
  // it doesn't.
  return item.pile === ItemPile.PURCHASED && item.lastSalePrice > 0;
}

/**
 * A list row for an item: its card and its name with its auction, or with what there is to say about its kind. What is
 * set shows with the next `render`.
 */
export class QVItemTableCellView extends KXTargetActionView {
  /**
   * These names also serve as state: `ListedRow` reads `HAS_AUCTION_DATA` back from the element to
   * tell whether a countdown is running.
   */
  static readonly CLASS = Object.freeze({
    HAS_AUCTION_DATA: 'has-auction-data',
    WON: 'won',
    EXPIRED: 'expired',
    OUTBID: 'outbid',
    HIGHEST_BID: 'highest-bid',
    CHEMISTRY_STYLE: 'chemistryStyle',
  });

  data: QVItemEntity | undefined;
  slotData: ListSlot | undefined;
  private __content!: HTMLElement;
  private __entity!: HTMLElement;
  private __name!: HTMLElement;
  private actionButton: QVImageButtonControl | undefined;
  private auctionView: ListAuctionView | undefined;
  private itemComponent: QVItemView | undefined;
  private dataComponent: ListDataView | undefined;
  private activeTagComponent: QVListActiveTagView | undefined;
  private chemistryTagComponent: QVListChemistryTagView | undefined;
  private chemistryPointsComponent: QVSquadSlotChemistryPointsView | undefined;
  private comparisonData: QVItemEntity | undefined;
  private renderMode: ListItemPriority = ListItemPriority.DEFAULT;
  private overrideGender: GrammaticalGender | undefined;
  private tapCallback: ((item: QVItemEntity) => void) | undefined;
  private disableActionButton = false;
  private isActionEnabled = true;
  /**
   * Starts as true, so auction updates are ignored until the first drawing.
   */
  private isDirty = true;

  protected override _generate(): HTMLElement {
    this.__name = el('h3.name');
    this.__entity = el('div.entityContainer', this.__name);
    this.__content = el('div.rowContent', this.__entity);
    return el('li.listVOQItem', this.__content);
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  setData(item: QVItemEntity, slot?: ListSlot, mode: ListItemPriority = ListItemPriority.DEFAULT): void {
    // Has to come before `data` is replaced, or the row would go on hearing from the old item's
    // auction. It also keeps a repeated call with the same item from observing twice.
    this.data?.getAuctionData().onDataUpdated.unobserve(this);
    this.data = item;
    this.slotData = slot;
    // Slot and mode fall back to their defaults when left out, whereas comparison item, gender,
    // action, tags and tap callback carry over to the new item.
    this.renderMode = mode;
    this.isDirty = true;
    item.getAuctionData().onDataUpdated.observe(this, this.onAuctionUpdated);
    this.setInteractionState(true);
  }

  getData(): QVItemEntity | undefined {
    return this.data;
  }

  /** Another item to set this one against, or a consumable to use on it. */
  setComparisonData(item: QVItemEntity | undefined): void {
    // Doesn't make the row dirty: an existing details view is kept and gets the new item with the
    // next `render`. If another kind of view may be needed, call `setDirty` or `setData` too.
    this.comparisonData = item;
  }

  /** The gender for the names of chemistry styles, when it isn't the item's. */
  setOverrideGender(gender: GrammaticalGender): void {
    this.overrideGender = gender;
  }

  /** A dirty row makes what stands under the name anew. */
  setDirty(isDirty: boolean): void {
    this.isDirty = isDirty;
  }

  setDataComponent(view: ListDataView): void {
    // The row owns the view and deallocates the one before it. On a dirty row the next `render`
    // would replace this view as well.
    this.dataComponent?.dealloc();
    this.dataComponent = view;
  }

  setActiveTagComponent(view: QVListActiveTagView): void {
    this.activeTagComponent?.dealloc();
    this.activeTagComponent = view;
  }

  setChemistryTagComponent(view: QVListChemistryTagView): void {
    this.chemistryTagComponent?.dealloc();
    this.chemistryTagComponent = view;
  }

  /** The dots go to the card, which keeps them. */
  setChemistryPointsComponent(view: QVSquadSlotChemistryPointsView | undefined): void {
    // Only taken out, not deallocated, since the row doesn't own the dots.
    this.chemistryPointsComponent?.removeFromSuperview();
    this.chemistryPointsComponent = view;
  }

  /** For the row's owner to remember that its action is to stay off. */
  setIsActionDisabled(isDisabled: boolean): void {
    this.disableActionButton = isDisabled;
  }

  isActionDisabled(): boolean {
    return this.disableActionButton;
  }

  /** A row takes one action; later ones are ignored. */
  setAction(actionClass: UIRowActionClass, callback: Action<this>): void {
    if (this.actionButton) return;
    const button = this._own(new QVImageButtonControl());
    button.addClass(`btnAction ${actionClass}`);
    button.addTarget(this, callback, EventType.TAP);
    button.init();
    button.setAccessibleName(services.Localization.localize(`listrow.action.${actionClass}`));
    // Before the first drawing the name is still empty; `renderName` sets the description again
    // once it is known.
    button.getRootElement().ariaDescription = this.__name.textContent;
    this.actionButton = button;
    // Placed beside the content, not in it, because the content is the element that takes the
    // row's own taps.
    this.getRootElement().prepend(button.getRootElement());
    this.addClass('has-action');
    // Applies a state that `setActionState` may have set before there was a button.
    this.updateActionButton();
  }

  setActionState(isEnabled: boolean): void {
    this.isActionEnabled = isEnabled;
    this.updateActionButton();
  }

  setTapCallback(callback: (item: QVItemEntity) => void): void {
    this.tapCallback = callback;
    this._actAsButton(this.__content);
    DOMKit.addClass(this.__content, 'has-tap-callback');
  }

  render(showActiveTag = false): void {
    const { data: item } = this;
    if (!item) return;
    // The card goes in directly after the name and the details are appended behind it, which gives
    // the order name, card, details.
    this._renderCard();
    this.renderName();
    this.renderListData(item);
    this.renderTags(showActiveTag);
    this.updateActionButton();
    // Cleared only once everything is drawn; from here on `onAuctionUpdated` acts on changes
    // instead of leaving them to the next `render`.
    this.isDirty = false;
    this.onTimedUpdate();
  }

  renderName(): void {
    const { data: item, slotData: slot } = this;
    if (!item) return;
    // The item must be a player as well: another kind keeps its name even if the slot is free.
    const isFreeSlot = slot !== undefined && !slot.isValid() && item.isPlayer();
    const name = isFreeSlot ? BLANK_STR : getRowName(item, this.overrideGender);
    this.__name.textContent = name;
    if (this.actionButton) this.actionButton.getRootElement().ariaDescription = name;
    DOMKit.toggleClass(this.__name, 'blank', name === BLANK_STR);
    // An untradeable item that has been sold isn't marked, unless it is for limited use, which
    // marks it in either case.
    const isBound = (!item.isTradeable() && !item.getAuctionData().isSold()) || item.isLimitedUse();
    DOMKit.toggleClass(this.__name, 'untradeable', isBound && item.isValid());
  }

  /** Shows how the item's auction stands. */
  renderItemData(): void {
    const { data: item } = this;
    if (!item) return;
    const auction = item.getAuctionData();
    const isShown = this.showsAuction(auction);
    const { HAS_AUCTION_DATA, WON, EXPIRED, OUTBID, HIGHEST_BID } = QVItemTableCellView.CLASS;
    this.toggleClass(HAS_AUCTION_DATA, isShown);
    if (isShown) this.getAuctionView().render(auction);
    const state = isShown ? getAuctionClass(auction) : wasBought(item) ? WON : '';
    // Goes through all four names so that at most one stays: when an outbid user takes the lead,
    // `outbid` goes as `highest-bid` comes.
    for (const name of [WON, EXPIRED, OUTBID, HIGHEST_BID]) this.toggleClass(name, name === state);
    // Doesn't depend on whether the auction is shown, so a watched item keeps its icon in a row
    // that shows ratings instead.
    DOMKit.toggleClass(this.__name, 'watchIcon', auction.watched && !auction.tradeOwner && !auction.isWon());
  }

  renderChemistryBreakdown(chemistry: number, nation: number, league: number, club: number): void {
    this.itemComponent?.renderChemistryBreakdown(chemistry, nation, league, club);
  }

  /** Whoever shows the row calls it with each tick: rows have no timer. */
  onTimedUpdate(): void {
    if (!this.data) return;
    this.dataComponent?.update(this.data);
    this.renderItemData();
  }

  override dealloc(): void {
    // Needs `data`, so it comes before the field is cleared; otherwise the auction would keep
    // calling a deallocated row.
    this.data?.getAuctionData().onDataUpdated.unobserve(this);
    const { activeTagComponent, chemistryTagComponent, dataComponent } = this;
    // These views were not handed to `_own`, unlike the action button and the auction view, so the
    // row deallocates them itself.
    for (const view of [activeTagComponent, chemistryTagComponent, dataComponent]) view?.dealloc();
    this._dropCard();
    this.data = undefined;
    this.tapCallback = undefined;
    super.dealloc();
  }

  protected override _getPressElement(): HTMLElement {
    return this.__content;
  }

  /** Screen readers click on the content, without a touch. */
  protected override _handleClickEvent(event: MouseEvent): void {
    // A click that follows a touch or mouse press has a `detail` of at least 1 and is left out, as
    // the press has already been reported as a tap.
    if (event.detail === 0) this._tapDetected(event);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    if (this.data) this.tapCallback?.(this.data);
  }

  /** A card serves as long as it can show the item. */
  protected _renderCard(): void {
    const { data: item } = this;
    if (!item) return;
    // Without a card the result is undefined, so the first drawing takes this branch too.
    if (!this.itemComponent?.canRender(item)) {
      // The old card goes back before a new one is asked for, so its place in the row is free.
      this._dropCard();
      this.itemComponent = this._takeCard(item);
      this.__name.after(this.itemComponent.getRootElement());
    }
    // Set before each drawing, because a card from a pool may have served elsewhere.
    this.itemComponent!.isNamed = false;
    this.itemComponent!.render(item, this.slotData);
    if (this.chemistryPointsComponent) this.itemComponent!.renderChemistryPoints(this.chemistryPointsComponent);
  }

  protected _dropCard(): void {
    if (!this.itemComponent) return;
    // The dots come off before the card is left, or they would travel with it to another row. The
    // row forgets them here, so its owner has to set them again for the next card. Without a card
    // this isn't reached, and dots set before the first drawing stay.
    this.setChemistryPointsComponent(undefined);
    this._leaveCard(this.itemComponent);
    this.itemComponent = undefined;
  }

  /**
   * An override must return a card that is already initialized, because `_renderCard` draws it
   * straight away.
   */
  protected _takeCard(item: QVItemEntity): QVItemView {
    const card = QVItemViewFactory.createSmallItem(item);
    card.init();
    return card;
  }

  /**
   * The counterpart of `_takeCard`: a subclass that takes cards from a pool has to give them back
   * here, not deallocate them.
   */
  protected _leaveCard(card: QVItemView): void {
    card.dealloc();
  }

  private showsAuction(auction: QVAuctionEntity): boolean {
    const isWanted = this.renderMode === ListItemPriority.DEFAULT;
    // All three must hold, and the mode comes first, so a row set to show ratings doesn't ask the
    // market.
    return isWanted && auction.isValid() && services.TransferMarket.isFeatureEnabledForUser();
  }

  private getAuctionView(): ListAuctionView {
    // Made on first need and then kept. When the auction is no longer shown, the view stays in the
    // content and only the `has-auction-data` class goes.
    if (this.auctionView) return this.auctionView;
    this.auctionView = this._own(new ListAuctionView());
    this.__content.append(this.auctionView.getRootElement());
    return this.auctionView;
  }

  private renderListData(item: QVItemEntity): void {
    // While the auction stands in for the details there is no view, so the choice is made again
    // with each `render`. Ratings can thus appear once the auction is gone, even if the row isn't
    // dirty.
    if (this.isDirty || !this.dataComponent) {
      this.dataComponent?.dealloc();
      // Only players and style modifiers give up their details for the auction; other kinds show
      // both.
      const isLarge = item.isPlayer() || item.isStyleModifier();
      const isHidden = isLarge && this.showsAuction(item.getAuctionData()); // the auction stands in its place
      this.dataComponent = isHidden ? undefined : createListData(item, this.comparisonData);
    }
    const view = this.dataComponent;
    // The classes are set before the early return, so those of an earlier view are removed when
    // there is none now.
    this.toggleClass('has-data', view !== undefined);
    this.toggleClass('has-substring', view instanceof QVStringListDataView);
    this.toggleClass(QVItemTableCellView.CLASS.CHEMISTRY_STYLE, view instanceof QVRoroDezovListDataView);
    if (!view) return;
    // Appending a view that is already there moves it to the end, so a card put in later can't end
    // up behind it.
    this.__entity.append(view.getRootElement());
    renderListData(view, item, {
      comparison: this.comparisonData,
      slotPosition: this.slotData?.generalPosition,
      gender: this.overrideGender,
    });
  }

  private renderTags(showActiveTag: boolean): void {
    // Once made, the tag stays: a later `render` without the flag doesn't remove it.
    if (showActiveTag && !this.activeTagComponent) {
      this.activeTagComponent = new QVListActiveTagView();
      this.activeTagComponent.setIconClass('club');
      this.activeTagComponent.setString(services.Localization.localize('listrow.clubitem.active'));
    }
    const tags = [this.activeTagComponent, this.chemistryTagComponent].filter((tag) => tag !== undefined);
    this.toggleClass(
      'has-tag',
      tags.some((tag) => !tag.isSign()),
    );
    for (const tag of tags) {
      // Signs go beside the name, other tags into the content. As appending moves an element,
      // repeated drawings don't add a second one.
      (tag.isSign() ? this.__name : this.__content).append(tag.getRootElement());
      tag.render();
    }
  }

  private onAuctionUpdated(): void {
    if (!this.data || this.isDirty) return; // it still has to be drawn
    // The card's auction state is refreshed separately, because `onTimedUpdate` doesn't touch the
    // card.
    this.itemComponent?.renderAuctionState(this.data.getAuctionData());
    this.onTimedUpdate();
  }

  private updateActionButton(): void {
    const isOfUse = !this.data || !isInapplicable(this.data, this.comparisonData);
    // Both conditions must hold: enabling the action doesn't switch the button on while the
    // comparison item can't be used on this one.
    this.actionButton?.setInteractionState(this.isActionEnabled && isOfUse);
  }
}
