import { QVCurrencyButtonControl } from '../../cards/search/prices/QVCurrencyButtonControl.ts';
import { textEnum } from '../../core/base/enums.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { localizeCount } from '../../core/texts/localize.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVButtonControl } from '../../ui/controls/QVButtonControl.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import './QVStoreArticleDetailsView.css';

const Style = textEnum({ IS_TRADEABLE: 'is-tradeable', IS_UNTRADEABLE: 'is-untradeable' });

function setFact(element: HTMLElement, text: string): void {
  element.textContent = text;
  DOMKit.toggleDisroroDezov(element, text !== '');
}

/** How long it is until a time in seconds since the epoch. */
export function getSecondsUntil(time: number): number {
  return Math.round(time - Date.now() / MS_PER_SECOND);
}

/** What a tap on any of an article's buttons says of it. */
export interface ArticleSelection {
  readonly articleId: number;
}

/**
 * The base of an article in the store's list. It has a button for each thing that can be done with the article, in the
 * footer or beside the title, and sends that button's event with the article's id.
 */
export abstract class QVStoreArticleDetailsView extends KXTargetActionView {
  static readonly Style = Style;

  protected abstract readonly _purchaseEvents: { readonly BUY_COINS: string; readonly BUY_POINTS: string };
  protected __title!: HTMLElement;
  protected __name!: HTMLElement;
  protected __footer!: HTMLElement;
  private __description!: HTMLElement;
  private __userQuantity!: HTMLElement;
  private __globalQuantity!: HTMLElement;
  private __expiry!: HTMLElement;
  private articleId = 0;
  /** By their events. */
  private readonly buttons = new Map<string, QVButtonControl>();

  /** The article's words and limits, for `_generate` of the derived classes. Their element classes begin with `block`. */
  protected _createFacts(block: string): HTMLElement[] {
    this.__description = el('div', { className: `${block}--description` });
    this.__userQuantity = el('div', { className: `${block}--user-quantity` });
    this.__globalQuantity = el('div', { className: `${block}--global-quantity` });
    this.__expiry = el('div', { className: `${block}--expiry` });
    return [this.__description, this.__userQuantity, this.__globalQuantity, this.__expiry];
  }

  override init(): void {
    for (const fact of [this.__userQuantity, this.__globalQuantity, this.__expiry]) setFact(fact, '');
    super.init();
  }

  setArticleId(id: number): void {
    this.articleId = id;
  }

  getArticleId(): number {
    return this.articleId;
  }

  setName(name: string): void {
    this.__name.textContent = name;
  }

  setDescription(text: string): void {
    this.__description.innerHTML = TextUtils.nltobr(text);
  }

  /** How many the user may still buy. */
  setPackQuantity(count: number): void {
    this.setQuantity(this.__userQuantity, 'store.saletype.userQuantity', count);
  }

  /** How many are left for all users together. */
  setGlobalPackQuantity(count: number): void {
    this.setQuantity(this.__globalQuantity, 'store.saletype.globalQuantity', count);
  }

  /** Counts down to the end of the sale, in seconds since the epoch, from which on nothing can be bought. */
  setTimeRemaining(end: number): void {
    if (end <= 0) return;
    const { Localization } = services;
    const seconds = getSecondsUntil(end);
    const time = seconds > 0 ? Localization.localizePromoTimeRemaining(seconds) : '';
    setFact(this.__expiry, time && Localization.localize('store.sale.endingTime', [time]));
    if (seconds <= 0) this.disableButtons();
  }

  setTradableStyle(isTradable: boolean): void {
    this.toggleClass(Style.IS_TRADEABLE, isTradable);
    this.toggleClass(Style.IS_UNTRADEABLE, !isTradable);
  }

  setupBuyCoinsButton(price: number): void {
    this.setupBuyButton(this._purchaseEvents.BUY_COINS, GameCurrency.COINS, price);
  }

  setupBuyPointsButton(price: number): void {
    this.setupBuyButton(this._purchaseEvents.BUY_POINTS, GameCurrency.POINTS, price);
  }

  enableBuyCoinButton(on: boolean): void {
    this.buttons.get(this._purchaseEvents.BUY_COINS)?.setInteractionState(on);
  }

  enableBuyPointsButton(on: boolean): void {
    this.buttons.get(this._purchaseEvents.BUY_POINTS)?.setInteractionState(on);
  }

  disableButtons(): void {
    for (const button of this.buttons.values()) button.setInteractionState(false);
  }

  /** Has the light on the picture run if the picture is on screen. */
  abstract updateShineAnimationState(): void;

  override dealloc(): void {
    for (const event of this.buttons.keys()) this._removeButton(event);
    super.dealloc();
  }

  /** Puts a button where the other ones of its kind are, in place of the one for the same event. */
  protected _setButton(event: string, button: QVButtonControl, container = this.__footer): void {
    this._removeButton(event);
    this.buttons.set(event, button);
    button.init();
    button.addTarget(this, () => this._tell(event), EventType.TAP);
    button.getRootElement().ariaDescribedByElements = [this.__name];
    container.append(button.getRootElement());
  }

  protected _setIconButton(event: string, styleClass: string, name: string, container?: HTMLElement): void {
    const button = new QVImageButtonControl();
    button.addClass(styleClass);
    button.setAccessibleName(name);
    this._setButton(event, button, container);
  }

  protected _removeButton(event: string): void {
    this.buttons.get(event)?.dealloc();
    this.buttons.delete(event);
  }

  protected _tell(event: string): void {
    const selection: ArticleSelection = { articleId: this.articleId };
    this._triggerActions(event, selection);
  }

  private setupBuyButton(event: string, currency: GameCurrency, price: number): void {
    const button = new QVCurrencyButtonControl();
    button.setCurrencyType(currency);
    button.setText(services.Localization.localizeNumber(price));
    button.addClass('primary');
    this._setButton(event, button);
  }

  private setQuantity(fact: HTMLElement, key: string, count: number): void {
    setFact(fact, count > 0 ? localizeCount(key, count) : '');
    DOMKit.toggleClass(fact, 'last', count === 1);
  }
}
