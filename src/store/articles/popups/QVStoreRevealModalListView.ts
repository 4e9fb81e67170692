/*
 * Shows items in a dialog, with a footer for purchase buttons, a duplicate check, balances and a
 * count of duplicates. The owner passes items and, if something is for sale, prices, and then
 * calls render, which has to come last because it clears the buttons when there are no rows. Taps
 * leave the view as events, and the same event names are the keys under which the footer's buttons
 * are kept. Those buttons and the empty message come and go while the view lives, so the view
 * releases them itself.
 */
import { QVEmptySectionMessageView } from '../../../cards/lists/QVEmptySectionMessageView.ts';
import { ItemRows } from '../../../cards/lists/rows/ItemRows.ts';
import type { ListItemPriority } from '../../../cards/lists/rows/ListItemPriority.ts';
import { QVCurrencyButtonControl } from '../../../cards/search/prices/QVCurrencyButtonControl.ts';
import { isPhone } from '../../../core/appMain.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import type { QVCurrencyVO } from '../../../core/constants/QVCurrencyVO.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { localizeCount } from '../../../core/texts/localize.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { QVButtonControl } from '../../../ui/controls/QVButtonControl.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { icon } from '../../../ui/style/icon.ts';
import './QVStoreRevealModalListView.css';

const Event = textEnum({
  EXIT: 'QVStoreRevealModalListView.Event.EXIT',
  COIN_PURCHASE: 'QVStoreRevealModalListView.Event.COIN_PURCHASE',
  DUPLICATE_CHECK: 'QVStoreRevealModalListView.Event.DUPLICATE_CHECK',
  POINTS_PURCHASE: 'QVStoreRevealModalListView.Event.POINTS_PURCHASE',
});

/** The currencies of the store, with what belongs to the purchase button of each. */
const purchases = [
  {
    currency: GameCurrency.COINS,
    event: Event.COIN_PURCHASE,
    styleClass: 'qv-store-reveal-modal-list-view--coins currency-coins',
  },
  {
    currency: GameCurrency.POINTS,
    event: Event.POINTS_PURCHASE,
    styleClass: 'qv-store-reveal-modal-list-view--points currency-points',
  },
] as const;

/** What the contents are sold for; a currency that can't be used has no price. */
export type Prices = Readonly<Partial<Record<(typeof purchases)[number]['currency'], number>>>;

/** The items of a pack or a bundle, and what it takes to get them. */
export class QVStoreRevealModalListView extends KXTargetActionView {
  static readonly Event = Event;
  static readonly ListStyle = textEnum({ DUPLICATE: 'qv-store-reveal-modal-list-view--duplicate' });

  private __title!: HTMLElement;
  private __footer!: HTMLElement;
  private __warning!: HTMLElement;
  private __wallet!: HTMLElement;
  private __duplicateCount!: HTMLElement;
  private __actions!: HTMLElement;
  private exitButton!: QVImageButtonControl;
  private listRows!: ItemRows;
  /**
   * Set only while the last render found no rows.
   */
  private emptyMessage: QVEmptySectionMessageView | undefined;
  /** The footer's, by their events. */
  private readonly buttons = new Map<string, QVButtonControl>();

  protected override _generate(): HTMLElement {
    this.exitButton = this._own(new QVImageButtonControl());
    this.exitButton.addClass('exit-btn');
    this.listRows = this._own(new ItemRows());
    this.listRows.addClass('itemList');
    return el(
      'div.qv-store-reveal-modal-list-view.store-modal',
      el('header', (this.__title = el('h1')), this.exitButton),
      this.listRows,
      (this.__footer = el(
        'footer',
        (this.__warning = el('p.qv-store-reveal-modal-list-view--warning')),
        el(
          'div.qv-store-reveal-modal-list-view--footer-container',
          (this.__wallet = el('div.qv-store-reveal-modal-list-view--wallet')),
          el(
            'div.qv-store-reveal-modal-list-view--duplicate-count',
            icon('cards-three-fill'),
            (this.__duplicateCount = el('span.qv-store-reveal-modal-list-view--duplicate-count-content')),
          ),
          (this.__actions = el('div.qv-store-reveal-modal-list-view--action-container')),
        ),
      )),
    );
  }

  override init(): void {
    super.init();
    this.exitButton.setAccessibleName(services.Localization.localize('common.dialog.close'));
    this.exitButton.init();
    this.exitButton.addTarget(this, () => this._triggerActions(Event.EXIT), EventType.TAP);
    // Starts with the count hidden, so that an owner who never sets one, as for a bundle, shows
    // none.
    this.toggleDuplicateWarning(0);
  }

  setHeader(text: string): void {
    this.__title.textContent = text;
  }

  /** Takes the items in place of those before them, and marks those whose definitions the user has already. */
  addItems(items: readonly QVItemEntity[], duplicateIds: readonly number[] = [], mode?: ListItemPriority): void {
    for (const row of this.listRows.setItems(items, mode)) {
      // A row without data counts as no duplicate.
      const isDuplicate = row.data !== undefined && duplicateIds.includes(row.data.definitionId);
      // Called for both outcomes, so a row that carried the mark before loses it when it no longer
      // applies.
      row.toggleClass(QVStoreRevealModalListView.ListStyle.DUPLICATE, isDuplicate);
    }
  }

  /**
   * May be called again after the items have changed: the old message is released first, so there
   * is at most one, and none once there are rows.
   */
  render(): void {
    this.emptyMessage?.dealloc();
    this.emptyMessage = undefined;
    this.listRows.render();
    if (this.listRows.all.length === 0) this.showEmptyMessage();
  }

  /** Has a button for each price, which can be tapped by who has that much, and one that looks for duplicates. */
  setupFooter(offersDuplicateCheck: boolean, balances: readonly QVCurrencyVO[], prices: Prices): void {
    const { Localization } = services;
    // Clears the buttons and balances of an earlier call, which would otherwise stand beside the
    // new ones.
    this.removeFooter();
    if (offersDuplicateCheck) {
      const button = new QVStandardButtonControl();
      button.setText(Localization.localize('store.x.p.duplicateCheck'));
      button.addClass('secondary');
      this.addButton(Event.DUPLICATE_CHECK, button);
    }
    // The order of the list is the order on screen: coins come before points, and both after the
    // duplicate check.
    for (const { currency, event, styleClass } of purchases) {
      const price = prices[currency] ?? 0;
      // Covers a currency that is missing from the prices as well as one set to 0, which is how an
      // owner leaves it out.
      if (price <= 0) continue;
      const button = new QVCurrencyButtonControl();
      button.setCurrencyType(currency);
      button.setText(Localization.localizeNumber(price));
      button.addClass('primary');
      this.addButton(event, button);
      const balance = balances.find(({ type }) => type === currency);
      // Without a balance in this currency the button stays, but its state is not set here and the
      // wallet gets no amount.
      if (!balance) continue;
      // An exact match is enough: with a balance of 500, a price of 500 can be tapped and one of
      // 501 can't.
      button.setInteractionState(balance.amount >= price);
      this.__wallet.append(el('span', { className: styleClass }, Localization.localizeNumber(balance.amount)));
    }
  }

  /**
   * Leaves the footer itself, the warning and the duplicate count in place. The balances are plain
   * elements with nothing to release, so emptying the wallet is enough for them.
   */
  removeFooter(): void {
    for (const button of this.buttons.values()) button.dealloc();
    this.buttons.clear();
    DOMKit.empty(this.__wallet);
  }

  toggleFooterDisplay(on: boolean): void {
    DOMKit.toggleDisroroDezov(this.__footer, on);
  }

  toggleDuplicateWarning(count: number): void {
    this.__duplicateCount.textContent = localizeCount('store.x.p.duplicateCount', count);
    // Toggles the parent, so that the icon beside the number appears and goes with it.
    DOMKit.toggleDisroroDezov(this.__duplicateCount.parentElement!, count > 0);
  }

  /** Whether the back end has put other items in the place of those that the user has seen. */
  toggleReplacementWarning(on: boolean): void {
    this.__warning.textContent = on ? services.Localization.localize('store.x.p.m') : '';
  }

  disableDuplicateButton(): void {
    // The button is there only if setupFooter was asked for it and the list was not empty, so a
    // missing one is passed over.
    this.buttons.get(Event.DUPLICATE_CHECK)?.setInteractionState(false);
  }

  override dealloc(): void {
    // The message and the buttons are not made through _own as the exit button and the rows are,
    // so they are released by hand before the base class does its part.
    this.emptyMessage?.dealloc();
    this.removeFooter();
    super.dealloc();
  }

  private showEmptyMessage(): void {
    const { Localization } = services;
    // Without items there is nothing to buy or check. A call of setupFooter after this would bring
    // the buttons back beside the message.
    this.removeFooter();
    this.emptyMessage = new QVEmptySectionMessageView();
    this.emptyMessage.setHeading(Localization.localize('store.x.l.e.t'));
    this.emptyMessage.setDescription(Localization.localize('store.x.l.e.m'));
    this.getRootElement().append(this.emptyMessage.getRootElement());
  }

  /**
   * Expects at most one button for each event: a second one would take the first one's place in
   * the map, and removeFooter would no longer reach the first.
   */
  private addButton(event: string, button: QVButtonControl): void {
    button.init();
    if (isPhone()) button.addClass('mini');
    button.addTarget(this, () => this._triggerActions(event), EventType.TAP);
    this.buttons.set(event, button);
    this.__actions.append(button.getRootElement());
  }
}
