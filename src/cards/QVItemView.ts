import { getDefaultDispatcher } from '../core/appMain.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { KXHashTable } from '../core/base/KXHashTable.ts';
import { UIItemInfoState } from '../core/constants/interfaceEnums.ts';
import { AssetLocationUtils } from '../items/AssetLocationUtils.ts';
import { ItemRarity, ItemRatingTier, type ItemViewSize } from '../items/enums/itemEnums.ts';
import type { QVAuctionEntity } from '../items/records/auctions/QVAuctionEntity.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import type { QVItemRarityColorMapDTO } from '../items/reference/QVItemRarityColorMapDTO.ts';
import type { QVItemRarityDTO } from '../items/reference/QVItemRarityDTO.ts';
import { services } from '../registries.ts';
import { KXView } from '../ui/base/KXView.ts';
import { ItemAssetType } from './canvas/ItemAssetType.ts';
import type { QVItemCanvasDTO } from './canvas/QVItemCanvasDTO.ts';
import { toCss, type QVItemCanvasView } from './canvas/QVItemCanvasView.ts';
import { SharedPicture } from './canvas/SharedPicture.ts';
import type { CardSlot } from './CardSlot.ts';
import { unknownRarity } from './players/substituteRarities.ts';
import { QVItemInfoStateViewModel } from './QVItemInfoStateViewModel.ts';
import { describeItem } from './describeItem.ts';
import './QVItemView.css';

type LayerErrorHandler = (type: string, item: QVItemEntity) => void;

/** The parts of a card's colours and the custom properties by which the style sheets know them. */
const colorProperties = {
  header: '--card-ink',
  name: '--card-name',
  attributeValues: '--card-values',
  footer: '--card-labels',
  background: '--card-back',
  dividers: '--card-line',
} as const;

/**
 * A card: texts and signs over a picture, which most kinds put together from layers on a canvas. Its style classes tell
 * what it is and how it stands. It can show any number of items, one after the other, as long as `canRender` accepts them.
 */
export abstract class QVItemView extends KXView {
  static readonly CLASS = Object.freeze({
    ACTIVE_CLUB_ITEM: 'activeItem',
    INJURED: 'restricted-injured',
    SUSPENDED: 'restricted-suspended',
    CONCEPT: 'concept',
    EMPTY: 'empty',
    LOAN: 'loan',
    INVALID_STAT: 'invalidStat',
    AUCTION_WINNING: 'winning',
    AUCTION_WON: 'won',
    AUCTION_EXPIRED: 'expired',
    AUCTION_OUTBID: 'outbid',
    LOADING: 'qv-item-loading',
    LOADED: 'qv-item-loaded',
  });

  /** The style classes of a rarity's `shell`. */
  static readonly STATUS_OVERLAY_TYPE: readonly string[] = Object.freeze(['common', 'rare', 'specials']);

  /** Whether a player to plan with looks like one. */
  renderConcept = true;
  /** Whether injuries and suspensions show. */
  renderRestrictions = true;
  /** Whether sparks fly, as on a card that evolves. */
  renderSfx = false;
  /** Whether it turns to other faces with all the cards. */
  supportSecondaryViews = true;
  /** Whether it says the item's name to screen readers. Rows do so themselves. */
  isNamed = true;

  /** A kind of card that has a canvas makes it in its template. */
  protected _canvas?: QVItemCanvasView;
  protected readonly assets = new KXHashTable<QVItemCanvasDTO>();
  protected readonly assetsLoaded = new KXHashTable<boolean>();
  protected readonly infoStateViewModel = new QVItemInfoStateViewModel(services.UserSettings);
  protected rendered = false;
  private colors: QVItemRarityColorMapDTO | undefined;
  private background: SharedPicture | undefined;
  private facts: readonly string[] = [];
  private renderClasses: { readonly className: string; readonly element: Element }[] = [];

  abstract canRender(item: QVItemEntity): boolean;

  /** Takes back what `renderItem` has set. */
  abstract resetRender(): void;

  abstract renderItem(item: QVItemEntity, rarity: QVItemRarityDTO, slot?: CardSlot): void;

  /** Where a layer lies on this card. */
  abstract getAssetDimensions(type: ItemAssetType, dynamic?: boolean): QVItemCanvasDTO;

  override init(): void {
    super.init();
    this._canvas?.setAssets(this.assets);
    getDefaultDispatcher().addObserver(AppNotification.UI_ITEM_STATE_CHANGE, this, this.onInfoStateChanged);
  }

  render(item: QVItemEntity, slot?: CardSlot): void {
    const ownRarity = services.Configuration.getItemRarity(item);
    const rarity = ownRarity.id === ItemRarity.DEFAULT ? unknownRarity : ownRarity;
    if (this.rendered) this.resetRender();
    if (this._canvas) {
      this._canvas.clearCanvas();
      this.removeClass(QVItemView.CLASS.LOADED);
      this.addClass(QVItemView.CLASS.LOADING);
    }
    this.assets.clear(); // pictures that are still on their way now find no place
    this.assetsLoaded.clear();
    this.renderShell(item, rarity);
    this.renderItem(item, rarity, slot);
    this.facts = this._describe(item, slot);
    this.say(this.facts);
    this.renderAuctionState(item.getAuctionData());
    this.rendered = true;
    this.setItemInfoState(this._getInfoState());
  }

  renderShell(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    const { CONCEPT, EMPTY, ACTIVE_CLUB_ITEM } = QVItemView.CLASS;
    const isConcept = item.isValid() && this.renderConcept && item.concept;
    this.toggleClass(EMPTY, !item.isValid());
    this.toggleClass(CONCEPT, isConcept);
    if (!item.isValid() || isConcept) return;
    this.toggleClass(ACTIVE_CLUB_ITEM, item.isActiveClubItem());
    for (const [shell, className] of QVItemView.STATUS_OVERLAY_TYPE.entries()) {
      this.toggleClass(className, shell === rarity.shell);
    }
  }

  renderAuctionState(auction: QVAuctionEntity): void {
    const { AUCTION_WON, AUCTION_WINNING, AUCTION_OUTBID, AUCTION_EXPIRED } = QVItemView.CLASS;
    this.removeClass([AUCTION_WON, AUCTION_WINNING, AUCTION_OUTBID, AUCTION_EXPIRED].join(' '));
    if (!auction.isValid()) return;
    if (auction.isWon()) this.addClass(AUCTION_WON);
    else if (auction.isHighestBid() || auction.isBought() || auction.isSold()) this.addClass(AUCTION_WINNING);
    else if (auction.isActiveTrade() && auction.isOutbid()) this.addClass(AUCTION_OUTBID);
    else if (auction.isClosedTrade() || auction.isExpired()) this.addClass(AUCTION_EXPIRED);
  }

  /** Cards with more than one face show the one for the state. */
  setItemInfoState(_state: UIItemInfoState): void {}

  renderChemistryBreakdown(_chemistry: number, _nation: number, _league: number, _club: number): void {}

  renderChemistryPoints(_view: KXView): void {}

  /** Whether each layer has arrived or failed. */
  areAssetsLoaded(): boolean {
    return this.assetsLoaded.length >= this.assets.length;
  }

  override dealloc(): void {
    getDefaultDispatcher().removeObserver(AppNotification.UI_ITEM_STATE_CHANGE, this);
    this.assets.clear();
    this.assetsLoaded.clear();
    this.renderClasses = [];
    super.dealloc();
  }

  /** For who can't see the card, beginning with the name. A card whose parts say it all has nothing to add. */
  protected _describe(item: QVItemEntity, slot?: CardSlot): readonly string[] {
    return describeItem(item, slot);
  }

  /** For what comes to the card after it has been drawn. */
  protected _sayMore(fact: string | null): void {
    this.say(fact ? [...this.facts, fact] : this.facts);
  }

  /** Has screen readers say the facts in one go, in place of the card's parts. */
  private say(facts: readonly string[]): void {
    const said = this.isNamed ? facts : facts.slice(1);
    const root = this.getRootElement();
    root.role = said.length > 0 ? 'img' : null;
    root.ariaLabel = said.length > 0 ? services.Localization.localizeList(said) : null;
    root.ariaHidden = facts.length > 0 && said.length === 0 ? 'true' : null;
  }

  /** The class goes with the next `clearRenderClasses`. */
  protected addRenderClass(className: string, element: Element = this.getRootElement()): void {
    element.classList.add(className);
    this.renderClasses.push({ className, element });
  }

  protected clearRenderClasses(): void {
    for (const { className, element } of this.renderClasses.splice(0)) element.classList.remove(className);
  }

  /** Hands the colours to the style sheets. */
  protected applyColors(colors: QVItemRarityColorMapDTO | undefined): void {
    if (colors === this.colors) return;
    this.colors = colors;
    const { style } = this.getRootElement();
    for (const [part, property] of Object.entries(colorProperties)) {
      if (colors) style.setProperty(property, toCss(colors[part as keyof typeof colorProperties]));
      else style.removeProperty(property);
    }
  }

  /** Puts the item on the card of its rarity and tier, or on the app's own when the content host has none. */
  protected setShell(item: QVItemEntity, size: ItemViewSize, guid = ''): void {
    if (!item.isValid()) {
      this._clearBackground();
      return;
    }
    const isPerson = item.isPlayer() || item.isManager();
    const level = isPerson || (item.isClubItem() && item.isSpecial()) ? 1 : 0;
    const tier = this.getShellTier(item);
    const address = AssetLocationUtils.getShellUri(size, level, item.rareflag, tier, guid);
    const ownAddress = AssetLocationUtils.getLocalShellUri(item.concept, ItemRarity.DEFAULT, ItemRatingTier.NONE, size);
    if (this._canvas) this.loadShellLayer(address, item, () => this.loadShellLayer(ownAddress, item));
    else this.setBackground(address, ownAddress);
  }

  /** Puts the item on one of the app's own cards. */
  protected setLocalShell(item: QVItemEntity, size: ItemViewSize): void {
    const isConcept = item.concept && this.renderConcept;
    const rarity = isConcept && item.rareflag >= 0 ? ItemRarity.LOCK : item.rareflag;
    const address = AssetLocationUtils.getLocalShellUri(isConcept, rarity, this.getShellTier(item), size);
    if (this._canvas) this.loadShellLayer(address, item);
    else this.setBackground(address);
  }

  /** Lays it on the card, perhaps in place of one whose picture hasn't come. */
  protected _putLayer(type: string, layer: QVItemCanvasDTO): void {
    layer.missing = this.assets.get(type);
    this.assets.set(type, layer);
  }

  /** Loads the picture of a layer that has its place in `assets`. */
  protected loadAsset(address: string, type: string, item: QVItemEntity, onError?: LayerErrorHandler): void {
    const layer = this.assets.get(type);
    if (!layer || address === '') return;
    const picture = (layer.picture = SharedPicture.get(address));
    const isCurrent = (): boolean => this.assets.get(type) === layer && layer.picture === picture;
    picture.loaded.then(
      (image) => isCurrent() && this.settleLayer(type, image, item),
      () => {
        if (!isCurrent()) return;
        void picture.arrival.then((image) => {
          if (!this.assets.get(type)?.standsFor(layer)) return;
          this.assets.set(type, layer); // in place of what stands for it
          layer.picture = picture;
          this.settleLayer(type, image, item);
        });
        (onError ?? this.onLoadAssetError).call(this, type, item);
      },
    );
    if (this._canvas?.isOnScreen) layer.picture.start();
  }

  protected onLoadAssetError(type: string, item: QVItemEntity): void {
    this.settleLayer(type, undefined, item);
  }

  /** Has the canvas draw, once all layers have settled. */
  protected onLoadComplete(_item: QVItemEntity): void {
    if (!this._canvas || !this.areAssetsLoaded()) return;
    this._canvas.setState(this._getInfoState());
    this.removeClass(QVItemView.CLASS.LOADING);
    this.addClass(QVItemView.CLASS.LOADED);
  }

  protected _getInfoState(): UIItemInfoState {
    return this.supportSecondaryViews ? this.infoStateViewModel.getState() : UIItemInfoState.MAIN;
  }

  protected settleLayer(type: string, picture: HTMLImageElement | undefined, item: QVItemEntity): void {
    const layer = this.assets.get(type);
    if (!layer) return;
    layer.element = picture;
    this.assetsLoaded.set(type, picture !== undefined);
    this.onLoadComplete(item);
  }

  protected _clearBackground(): void {
    this.background = undefined;
    this.getRootElement().style.backgroundImage = '';
  }

  /** For cards without a canvas. */
  private setBackground(address: string, fallback = address): void {
    const picture = SharedPicture.get(address);
    this.background = picture;
    const show = (url: string): void => {
      if (this.background === picture) this.getRootElement().style.backgroundImage = `url("${url}")`;
    };
    picture.loaded.then(
      () => show(address),
      () => {
        show(fallback);
        void picture.arrival.then(() => show(address));
      },
    );
    picture.start();
  }

  private loadShellLayer(address: string, item: QVItemEntity, onError?: LayerErrorHandler): void {
    this._putLayer(ItemAssetType.SHELL, this.getAssetDimensions(ItemAssetType.SHELL, false));
    this.loadAsset(address, ItemAssetType.SHELL, item, onError);
  }

  private getShellTier(item: QVItemEntity): ItemRatingTier {
    return item.hasQualityTiers() ? item.getTier() : ItemRatingTier.NONE;
  }

  private onInfoStateChanged(_: unknown, _sender: object, { state }: { state: UIItemInfoState }): void {
    if (this.supportSecondaryViews) this.setItemInfoState(state);
  }
}
