/*
 * Offers the actions from ownItemActions as a group of buttons, below a block with the item's
 * price or reward and a mark for the active squad. The buttons are made once and kept by their
 * event; each render then asks the action's offer whether it applies to the item, and with what
 * text, value and state. A listing form can be put between the two parts, but the panel only
 * attaches and detaches its element.
 */
import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { icon } from '../../ui/style/icon.ts';
import type { QVQuickListPanelView } from '../listing/QVQuickListPanelView.ts';
import { FactView } from './FactView.ts';
import { ItemActionPanelView } from './ItemActionPanelView.ts';
import { isInSquad, ownItemActions, type ItemSituation } from './ownItemActions.ts';
import { summarizeReward, type ItemSummary } from './rewardItems.ts';

/** What the item has cost or brought. */
function summarizePrice(item: QVItemEntity): ItemSummary | undefined {
  const { Localization } = services;
  const { currentBid, startingBid } = item.getAuctionData();
  // The order of the cases matters: for a valid item with a bid of 500 the 500 is shown, even if
  // its auction has expired and was listed at 200.
  if (item.isValid() && currentBid > 0) {
    return {
      text: Localization.localize('infopanel.label.congratulations'),
      value: Localization.localizeNumber(currentBid),
      valueClass: 'currency-coins',
    };
  }
  if (item.getAuctionData().isExpired()) {
    return {
      text: Localization.localize('infopanel.label.lastListedPrice'),
      value: Localization.localizeNumber(startingBid),
      valueClass: 'currency-coins',
    };
  }
  // Without a price worth telling the result is undefined, and renderMetadata leaves the summary
  // out.
  if (!item.isValid() || item.lastSalePrice <= 0) return undefined;
  return {
    text: Localization.localize('infopanel.label.prevBoughtPrice'),
    value: Localization.localizeNumber(item.lastSalePrice),
    valueClass: 'currency-coins',
  };
}

/** An item of the user's own, or one that waits to be redeemed, with everything that can be done with it. */
export class QVDefaultActionPanelView extends ItemActionPanelView {
  private __metadata!: HTMLElement;
  private __squadIndicator!: HTMLElement;
  private __squadText!: HTMLElement;
  private __summary!: HTMLElement;
  private _summary!: FactView;
  private __buttons!: HTMLElement;
  /**
   * Filled from ownItemActions, which init and render go through as well, so their lookups by
   * event find a button.
   */
  private buttons!: ReadonlyMap<UIItemActionEvent, QVGroupButtonControl>;
  /** The form with which the item is put on the market. It belongs to the screen. */
  private quickListView: QVQuickListPanelView | undefined;

  protected override _generate(): HTMLElement {
    // A Map keeps the order of insertion, so the buttons stand in the order of ownItemActions.
    this.buttons = new Map(ownItemActions.map((action) => [action.event, this._createRow(action.icon)]));
    this._summary = this._own(new FactView());
    return el(
      'div.DetailPanel',
      (this.__metadata = el(
        'div.qv-item-details--metadata.k-panel',
        (this.__squadIndicator = el(
          'div.qv-item-details--squad-indicator',
          icon('strategy'),
          (this.__squadText = el('span')),
        )),
        (this.__summary = el('div.auctionInfo', this._summary)),
      )),
      (this.__buttons = el('div.qv-button-group', ...this.buttons.values())),
    );
  }

  override init(): void {
    super.init();
    for (const { event, leadsOn = false } of ownItemActions) {
      const button = this.buttons.get(event)!;
      this._connect(button, event);
      button.toggleClass('more', leadsOn);
    }
  }

  render(item: QVItemEntity, situation: ItemSituation): void {
    const { Localization } = services;
    for (const { event, offer } of ownItemActions) {
      const button = this.buttons.get(event)!;
      // REDEEM belongs to misc items and the other actions to the rest, so both sides have to
      // agree. A misc item with REDEEM gives true on both; any other item with REDEEM gives false
      // against true, and the button is hidden.
      const isForItem = item.isMiscItem() === (event === UIItemActionEvent.REDEEM);
      // An action of the wrong kind stops here, so its offer isn't asked about an item that it
      // wasn't meant for.
      const offered = isForItem && offer(item, situation);
      button.setDisplay(!!offered);
      if (!offered) continue;
      button.setText(offered.text);
      button.setInteractionState(!offered.isDisabled);
      // Only undefined skips the amount; a value of 0 is still shown with its coin icon.
      if (offered.value === undefined) continue;
      button.setSubtext(Localization.localizeNumber(offered.value));
      button.displayCurrencyIcon(true);
    }
    this.renderMetadata(item, situation);
  }

  appendQuickList(view: QVQuickListPanelView): void {
    this.quickListView = view;
    this.__buttons.before(view.getRootElement());
  }

  removeQuickList(): void {
    // Only the element is taken out; the view isn't deallocated, as its owner may go on using it.
    // Without a form this does nothing.
    this.quickListView?.getRootElement().remove();
    this.quickListView = undefined;
  }

  override dealloc(): void {
    this.removeQuickList();
    super.dealloc();
  }

  private renderMetadata(item: QVItemEntity, situation: ItemSituation): void {
    const summary = item.isMiscItem() ? summarizeReward(item) : summarizePrice(item);
    DOMKit.toggleDisroroDezov(this.__summary, summary !== undefined);
    this._summary.setTitle(summary?.text ?? '');
    this._summary.setValue(summary?.value ?? '', summary?.valueClass);
    // The comparison with true also turns a missing squad into false. Misc items are never marked.
    const isMarked = !item.isMiscItem() && situation.squad?.isActive() === true && isInSquad(item, situation);
    const key = item.isManager() ? 'infopanel.label.managerInActiveSquad' : 'infopanel.label.inActiveSquad';
    this.__squadText.textContent = services.Localization.localize(key, [], { gender: item.gender });
    DOMKit.toggleDisroroDezov(this.__squadIndicator, isMarked);
    // The block stays as long as one of its two parts has something to show.
    DOMKit.toggleDisroroDezov(this.__metadata, isMarked || summary !== undefined);
  }
}
