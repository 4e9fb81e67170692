import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import type { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVEventTokenEntity } from '../../objectives/data/QVEventTokenEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { FOUNDER_BADGE, getClubOwnerBadge, QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVCurrencyEventTokenView } from './QVCurrencyEventTokenView.ts';
import './QVCurrencyNavigationBarView.css';

/** The game's navigation bar: it also shows what the user has and, on tablets, whose club it is. */
export class QVCurrencyNavigationBarView extends QVNavigationBarView {
  private __currency!: HTMLElement;
  private __coins!: HTMLElement;
  private __points!: HTMLElement;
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
    this.__title.after(
      (this.__currency = el(
        'div.view-navbar-currency',
        el(
          'div.view-navbar-currency-balances',
          (this.__coins = el('span.view-navbar-currency-coins.currency-coins')),
          (this.__points = el('span.view-navbar-currency-points.currency-points')),
        ),
        this.eventToken,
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
    const text = services.Localization.localizeNumber(amount);
    if (type === GameCurrency.COINS) this.__coins.textContent = text;
    else if (type === GameCurrency.POINTS) this.__points.textContent = text;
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
    const { clubBadge } = this;
    clubBadge.addClass('iconActive');
    clubBadge.onerror = () => {
      clubBadge.onerror = null;
      clubBadge.src = AssetLocationUtils.getBadgeImageUri(QVItemEntity.DEFAULT_ASSET_ID, UIThemeVariation.DARK);
    };
    clubBadge.src = AssetLocationUtils.getBadgeImageUri(assetId, UIThemeVariation.DARK);
  }

  private showEntitlement(address: string): void {
    this.clubEntitlement.src = address;
    this.toggleEntitlementDisplay(true);
  }
}
