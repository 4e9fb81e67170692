/*
 * Shows the premium pass with one button for each currency that can pay for it. Taps go out as
 * events through `_triggerActions`, and whoever listens decides what is bought. The payment
 * buttons start hidden: `render` shows coins and points by their prices, while
 * `setGenericTokenAvailable` shows the token button. The elements come from `_generate`, so the
 * other methods need it to have run.
 */
import { QVCurrencyButtonControl } from '../../../cards/search/prices/QVCurrencyButtonControl.ts';
import { textEnum } from '../../../core/base/enums.ts';
import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import type { QVCurrencyVO } from '../../../core/constants/QVCurrencyVO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import './JWPremiumPassPurchaseView.css';

const Event = textEnum({
  PURCHASE_COINS: 'JWPremiumPassPurchaseVie.Event.PURCHASE_COINS',
  PURCHASE_POINTS: 'JWPremiumPassPurchaseVie.Event.PURCHASE_POINTS',
  PURCHASE_GENERIC_TOKEN: 'JWPremiumPassPurchaseVie.Event.PURCHASE_GENERIC_TOKEN',
  EXIT: 'JWPremiumPassPurchaseVie.Event.EXIT',
});

const { COINS, POINTS, GENERIC_TOKEN } = GameCurrency;

/** What the premium pass is, and the ways to pay for it. */
export class JWPremiumPassPurchaseView extends KXTargetActionView {
  /**
   * Lets listeners name the events by way of the class.
   */
  static readonly Event = Event;
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;
  private _image!: KXImageView;
  private _coinsBtn!: QVCurrencyButtonControl;
  private _pointsBtn!: QVCurrencyButtonControl;
  private _tokenBtn!: QVCurrencyButtonControl;

  protected override _generate(): HTMLElement {
    // Each control goes through `_own`, which ties it to this view.
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._image = this._own(new KXImageView());
    this._coinsBtn = this._own(new QVCurrencyButtonControl());
    this._pointsBtn = this._own(new QVCurrencyButtonControl());
    this._tokenBtn = this._own(new QVCurrencyButtonControl());
    return el(
      'div.jw-premium-pass-purchase-view',
      el('header.jw-premium-pass-purchase-view--header', (this.__title = el('h1')), this._exitBtn),
      el(
        'div.jw-premium-pass-purchase-view--content-container',
        (this.__description = el('p.jw-premium-pass-purchase-view--description')),
        this._image,
      ),
      el('footer.jw-premium-pass-purchase-view--footer', this._coinsBtn, this._pointsBtn, this._tokenBtn),
    );
  }

  override init(): void {
    super.init();
    this._image.src = 'images/objectives/premiumPassUpgradeRewards.png';
    this._exitBtn.init();
    // The exit button gets no text here, so this name is what tells assistive technology its
    // purpose.
    this._exitBtn.setAccessibleName(services.Localization.localize('common.dialog.cancel'));
    this._exitBtn.addTarget(this, () => this._triggerActions(Event.EXIT), EventType.TAP);
    // Ties each button to its currency and its event, so the loop sets up all three alike.
    const payments = [
      [this._coinsBtn, COINS, Event.PURCHASE_COINS],
      [this._pointsBtn, POINTS, Event.PURCHASE_POINTS],
      [this._tokenBtn, GENERIC_TOKEN, Event.PURCHASE_GENERIC_TOKEN],
    ] as const;
    for (const [button, currency, event] of payments) {
      button.init();
      button.addClass('primary');
      button.setCurrencyType(currency);
      // Hidden until a price or a token is known, so the user can't tap a way to pay that may not
      // exist.
      button.setDisplay(false);
      // `event` is a constant of its own in each round, so every button sends the event from its
      // row.
      button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    }
  }

  /** Takes the prices by currency; where there is none, the pass can't be paid with it. */
  render(prices: KXHashTable<QVCurrencyVO>): void {
    const { Localization } = services;
    this.__title.textContent = Localization.localize('meta.upgrade.title');
    this.__description.textContent = Localization.localize('meta.upgrade.description');
    // The token button is missing here because it depends on the tokens the user has and not on a
    // price.
    const buttons = [
      [this._coinsBtn, COINS],
      [this._pointsBtn, POINTS],
    ] as const;
    for (const [button, currency] of buttons) {
      // A missing price counts as 0 and hides the button: with 1000 points and no entry for coins,
      // only the points button appears.
      const amount = prices.get(currency)?.amount ?? 0;
      button.setText(Localization.localizeNumber(amount));
      button.setDisplay(amount > 0);
    }
  }

  /**
   * Changes only whether the button reacts; whether it is seen is up to `setPointsBtnDisplay` and
   * `render`.
   */
  setPointsEnabled(on: boolean): void {
    this._pointsBtn.setInteractionState(on);
  }

  setCoinsEnabled(on: boolean): void {
    this._coinsBtn.setInteractionState(on);
  }

  setGenericTokenEnabled(on: boolean): void {
    this._tokenBtn.setInteractionState(on);
  }

  /**
   * `render` sets the same display from the price, so a call to hide the button has to come after
   * it.
   */
  setPointsBtnDisplay(on: boolean): void {
    this._pointsBtn.setDisplay(on);
  }

  /**
   * The text is set even when the button is hidden. `count` goes into the localized text, and
   * `available` alone decides the display.
   */
  setGenericTokenAvailable(available: boolean, count: number): void {
    this._tokenBtn.setDisplay(available);
    this._tokenBtn.setText(services.Localization.localizeCount('meta.upgrade.tokens', count));
  }

  /** While it loads, there is no way to pay. The ways that there are come back with what is shown next. */
  setLoading(on: boolean): void {
    // Turning loading off does nothing here, as showing all three would also bring back those
    // without a price or a token. `render` and `setGenericTokenAvailable` have to be called again.
    if (on) for (const button of [this._coinsBtn, this._pointsBtn, this._tokenBtn]) button.setDisplay(false);
  }
}
