import { showClubBadge } from '../../cards/items/things/showPicture.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { QVEventTokenEntity } from '../../objectives/data/QVEventTokenEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { CountingNumber } from '../../ui/controls/numbers/CountingNumber.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { FOUNDER_BADGE, getClubOwnerBadge, QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { getTimeToLanding } from './flyToWallet.ts';
import { QVCurrencyEventTokenView } from './QVCurrencyEventTokenView.ts';
import './QVCurrencyNavigationBarView.css';

/** In milliseconds. */
const COUNT_TIME = 400;

/** The game's navigation bar: it also shows what the user has and, on tablets, whose club it is. */
export class QVCurrencyNavigationBarView extends QVNavigationBarView {
  private __currency!: HTMLElement;
  private balances!: Readonly<Partial<Record<string, CountingNumber>>>;
  private __clubInfo!: HTMLElement;
  private __established!: HTMLElement;
  private __clubName!: HTMLElement;
  private eventToken!: QVCurrencyEventTokenView;
  private clubBadge!: KXImageView;
  private clubEntitlement!: KXImageView;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    this.eventToken = this._own(new QVCurrencyEventTokenView());
    this.clubBadge = this._own(new KXImageView());
    this.clubBadge.addClass('view-navbar-clubinfo-badge');
    this.clubEntitlement = this._own(new KXImageView());
    this.clubEntitlement.addClass('view-navbar-clubinfo-entitlement');
    const coins = el('span.view-navbar-currency-coins.currency-coins');
    const points = el('span.view-navbar-currency-points.currency-points');
    this.balances = {
      [GameCurrency.COINS]: new CountingNumber(coins),
      [GameCurrency.POINTS]: new CountingNumber(points),
    };
    this.__title.after(
      (this.__currency = el(
        'div.view-navbar-currency',
        el('div.view-navbar-currency-balances', coins, el('div.view-navbar-currency-others', points, this.eventToken)),
      )),
      (this.__clubInfo = el(
        'div.view-navbar-clubinfo',
        el(
          'div.view-navbar-clubinfo-data',
          (this.__established = el('span.view-navbar-clubinfo-est')),
          (this.__clubName = el('span.view-navbar-clubinfo-name')),
        ),
        this.clubBadge,
        this.clubEntitlement,
      )),
    );
    return root;
  }

  /** Currencies other than coins and points have no place here. */
  setCurrency({ type, amount }: QVCurrencyVO): void {
    this.balances[type]?.set(amount);
  }

  /** The same for a balance that changes before the user's eyes: what comes in is counted, what is spent is gone. */
  updateCurrency(currency: QVCurrencyVO): void {
    const balance = this.balances[currency.type];
    if (!balance || currency.amount <= balance.amount) this.setCurrency(currency);
    else balance.countTo(currency.amount, { duration: COUNT_TIME, delay: getTimeToLanding() });
  }

  setCurrencies(currencies: QVCurrencyVO | readonly QVCurrencyVO[]): void {
    for (const currency of [currencies].flat()) this.setCurrency(currency);
  }

  setEventTokenCurrency(amount: number, token?: QVEventTokenEntity): void {
    this.eventToken.setCurrency(amount, token);
  }

  displayCurrencies(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__currency, on);
  }

  displayPrimaryToken(on: boolean): void {
    this.eventToken.setDisplay(on);
  }

  displayClubInfo(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__clubInfo, on);
  }

  toggleEntitlementDisplay(on: boolean): void {
    this.clubEntitlement.setDisplay(on);
  }

  displayFounder1to4Badge(): void {
    this.showEntitlement(FOUNDER_BADGE);
  }

  displayClubOwnerBadge(year: number): void {
    this.showEntitlement(getClubOwnerBadge(year));
  }

  /** The time of foundation is given in seconds since the epoch. */
  setClubInfo(name: string, established: number): void {
    this.__clubName.textContent = name;
    this.__established.textContent = services.Localization.localizeEstablishedDate(
      new Date(established * MS_PER_SECOND),
    );
  }

  setClubBadge(assetId: number): void {
    this.clubBadge.addClass('iconActive');
    showClubBadge(this.clubBadge, assetId);
  }

  override dealloc(): void {
    for (const balance of Object.values(this.balances)) balance?.dealloc();
    super.dealloc();
  }

  private showEntitlement(address: string): void {
    this.clubEntitlement.src = address;
    this.toggleEntitlementDisplay(true);
  }
}
