/*
 * Builds the store row for a pack, with its graphic, its counts and its buttons.
 * QVStoreXrayPackDetailsView extends it with another layout but reuses _createCounts,
 * setItemCounts and the methods that act on _packGraphic. Buttons are registered under the name of
 * the event they stand for, which is also how the open button is taken away again.
 */
import { PurchaseArticleContentType } from '../../backend/wire/store.ts';
import { QVCurrencyButtonControl } from '../../cards/search/prices/QVCurrencyButtonControl.ts';
import { textEnum } from '../../core/base/enums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVPackGraphicView } from '../effects/QVPackGraphicView.ts';
import { QVStoreArticleDetailsView } from './QVStoreArticleDetailsView.ts';

/**
 * The two purchase events have the prefix of QVStoreArticleDetailsView, unlike the other two. Take
 * the names from this object and don't build them from the class name.
 */
const Event = textEnum({
  OPEN: 'QVStorePackDetailsView.Event.OPEN',
  BUY_COINS: 'QVStoreArticleDetailsView.Event.BUY_COINS',
  BUY_POINTS: 'QVStoreArticleDetailsView.Event.BUY_POINTS',
  CHECK_ODDS: 'QVStorePackDetailsView.Event.CHECK_ODDS',
});

const { MIXED, PLAYERS, UNKNOWN, VANITY } = PurchaseArticleContentType;

/** The kinds of contents: their style class and text. */
const contentTypes: Readonly<Record<PurchaseArticleContentType, readonly [styleClass: string, textKey: string]>> = {
  [UNKNOWN]: ['', ''],
  [MIXED]: ['mixed', 'store.packType.mixed'],
  [VANITY]: ['vanity', 'store.packType.vanity'],
  [PLAYERS]: ['players', 'store.packType.players'],
};

/** A pack of cards that can be bought or, when the user owns it, opened. */
export class QVStorePackDetailsView extends QVStoreArticleDetailsView {
  static readonly Event = Event;

  protected override readonly _purchaseEvents = Event;
  /**
   * Protected because the x-ray row doesn't make a graphic of its own but assigns the one inside
   * its picture.
   */
  protected _packGraphic!: QVPackGraphicView;
  private __contentType!: HTMLElement;
  private __contentName!: HTMLElement;
  private __itemCount!: HTMLElement;
  private __playerCount!: HTMLElement;

  protected override _generate(): HTMLElement {
    const block = 'qv-store-pack-details-view';
    return el(
      'li.qv-store-pack-details-view.store-article',
      (this.__title = el('div.qv-store-pack-details-view--title', (this.__name = el('h2')))),
      (this._packGraphic = this._own(new QVPackGraphicView())),
      el('div.qv-store-pack-details-view--content', this._createCounts(), ...this._createFacts(block)),
      (this.__footer = el('div.qv-store-pack-details-view--footer')),
    );
  }

  /**
   * Also assigns the fields of the cells, so a subclass with its own _generate has to call this,
   * or setItemCounts finds no elements to write to.
   */
  protected _createCounts(): HTMLElement {
    const cell = 'qv-store-pack-details-view--pack-counts-cell';
    this.__contentType = el(
      'div',
      { className: `${cell} pack-type` },
      el('span.icon'),
      (this.__contentName = el('span')),
    );
    return el(
      'div.qv-store-pack-details-view--pack-counts',
      this.__contentType,
      (this.__itemCount = el('div', { className: `${cell} total` })),
      (this.__playerCount = el('div', { className: cell })),
    );
  }

  /**
   * Goes through _getPicture because the x-ray row's picture initialises the pack graphic itself.
   */
  override init(): void {
    super.init();
    this._getPicture().init();
  }

  setupOddsButton(): void {
    const name = services.Localization.localize('packodds.button');
    this._setIconButton(Event.CHECK_ODDS, 'info-btn', name, this.__title);
  }

  /** Whether the user owns the pack and has only to open it. */
  setMyPack(isOwned: boolean): void {
    if (!isOwned) {
      this._removeButton(Event.OPEN);
      return;
    }
    // Registered under OPEN, the key by which the branch above removes it when the pack isn't
    // owned.
    const button = new QVCurrencyButtonControl();
    button.setText(services.Localization.localize('store.mypack.open'));
    button.addClass('primary');
    this._setButton(Event.OPEN, button);
  }

  /** Shows the pack itself. */
  renderDefault(assetId: number): void {
    this._packGraphic.setPackBackground(assetId);
  }

  /**
   * The type has to be a key of contentTypes, or taking the pair apart throws.
   */
  setItemCounts(items: number, players: number, type: PurchaseArticleContentType): void {
    const { Localization } = services;
    const [styleClass, textKey] = contentTypes[type];
    // Goes through the whole table, so a row that was MIXED and becomes PLAYERS loses the one
    // class as it gains the other.
    for (const [name] of Object.values(contentTypes)) DOMKit.toggleClass(this.__contentType, name, name === styleClass);
    this.__contentName.textContent = textKey && Localization.localize(textKey);
    this.__itemCount.textContent = Localization.localizeCount('tile.label.itemsCount', items);
    this.__playerCount.textContent = Localization.localizeCount('store.group.minPlayers', players);
    DOMKit.toggleDisroroDezov(this.__contentType, type !== UNKNOWN);
    DOMKit.toggleDisroroDezov(this.__itemCount, items > 0);
    // A pack of type PLAYERS with 12 items and 12 players says it all with its type and item
    // count, so the player cell is switched off. With 11 players out of 12 items, or with type
    // MIXED, it stays on. Without players it is off in any case.
    const isToldByType = type === PLAYERS && players >= items;
    DOMKit.toggleDisroroDezov(this.__playerCount, players > 0 && !isToldByType);
  }

  setRecommended(on: boolean): void {
    this._packGraphic.showRecommendedLabel(on);
  }

  override updateShineAnimationState(): void {
    this._packGraphic.getPackShine().updateAnimationRunState();
  }

  /** What shows the pack, and initialises its graphic. */
  protected _getPicture(): KXView {
    return this._packGraphic;
  }
}
