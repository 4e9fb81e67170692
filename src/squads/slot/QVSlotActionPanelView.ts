/*
 * Draws the panel for one place of a squad, with a button for each entry of slotActions. The
 * buttons are made in _generate and connected to their events in init, so a tap goes out as the
 * event of its action. After that, render asks each permitted action what it offers for the item
 * and shows, labels or disables its button accordingly. It notes the disabled ones in a set that
 * setInteractionState consults, so that locking and unlocking the panel doesn't revive them.
 */
import type { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import type { QVQuickListPanelView } from '../../itemdetails/listing/QVQuickListPanelView.ts';
import { FactView } from '../../itemdetails/panels/FactView.ts';
import { ItemActionPanelView } from '../../itemdetails/panels/ItemActionPanelView.ts';
import type { ItemSituation } from '../../itemdetails/panels/ownItemActions.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { previewEvents, slotActions } from './slotActions.ts';
import './QVSlotActionPanelView.css';

/** How good the player of a place is in its role: "++", "+" or not especially. */
function getBonus({ item, generalPosition }: QVSquadSlotEntity, role: TacticPlayerRole): string {
  // The higher grade is asked for first, so a player who has both gets "++".
  if (item.hasPlusPlusRolesForPositionRole(role, generalPosition)) return '++';
  return item.hasPlusRolesForPositionRole(role, generalPosition) ? '+' : '';
}

/** A place of a squad: which one it is, who holds it, and everything that can be done with both. */
export class QVSlotActionPanelView extends ItemActionPanelView {
  /**
   * This and the other fields marked with "!" get their values in _generate and can't be used
   * before it.
   */
  private __positionLabel!: HTMLElement;
  private __position!: HTMLElement;
  private __role!: HTMLElement;
  private __bonus!: HTMLElement;
  private _boughtPrice!: FactView;
  private __buttons!: HTMLElement;
  /**
   * Keyed by event and filled in the order of slotActions, which is also the order of the buttons
   * in the group.
   */
  private buttons!: ReadonlyMap<UIItemActionEvent, QVGroupButtonControl>;
  /** Those whose action the item can't have at the moment. */
  private readonly refused = new Set<UIItemActionEvent>();

  protected override _generate(): HTMLElement {
    // Has to come before the elements are built, as the button group at the end takes its children
    // from this map.
    this.buttons = new Map(slotActions.map((action) => [action.event, this._createRow(action.icon)]));
    return el(
      'div.DetailPanel',
      el(
        'div.qv-item-details--metadata.slot-metadata.k-panel',
        el(
          'div.slot-metadata--place',
          (this.__positionLabel = el('span.subHeading')),
          (this.__position = el('strong.position-container')),
          el(
            'div.role-container',
            (this.__role = el('span')),
            (this.__bonus = el('b.role-container--role-bonus', { dir: 'ltr' })),
          ),
        ),
        (this._boughtPrice = this._own(new FactView())),
      ),
      (this.__buttons = el('div.qv-button-group', ...this.buttons.values())),
    );
  }

  override init(): void {
    super.init();
    // An entry that doesn't mention leadsOn counts as false and its button goes without the "more"
    // class.
    for (const { event, leadsOn = false } of slotActions) {
      const button = this.buttons.get(event)!;
      this._connect(button, event);
      button.toggleClass('more', leadsOn);
    }
    this._setInteractionStateFlag(true);
    this._boughtPrice.setTitle(services.Localization.localize('infopanel.label.prevBoughtPrice'));
  }

  render(item: QVItemEntity, situation: Pick<ItemSituation, 'squad' | 'isTransferListFull'>): void {
    const { Localization } = services;
    // Without a squad the item isn't treated as a preview.
    const isPreview = situation.squad?.isTOTW() ?? false;
    for (const { event, offer } of slotActions) {
      const button = this.buttons.get(event)!;
      // In a preview an event outside previewEvents gives false without its offer being called.
      // Otherwise the offer decides: a falsy answer hides the button, an object describes it.
      const offered = (!isPreview || previewEvents.includes(event)) && offer(item, situation);
      button.setDisplay(!!offered);
      if (!offered) continue;
      button.setText(offered.text);
      button.setInteractionState(!offered.isDisabled);
      // Remembered because setInteractionState(true) would otherwise enable the button again after
      // the next action, though the item still can't have it.
      if (offered.isDisabled) this.refused.add(event);
      else this.refused.delete(event);
      // Compares with undefined rather than testing for truth, so an amount of 0 is still written
      // on the button.
      if (offered.value === undefined) continue;
      button.setSubtext(Localization.localizeNumber(offered.value));
      button.displayCurrencyIcon(true);
    }
    this._boughtPrice.setCoins(Localization.localizeNumber(item.lastSalePrice));
    // A last sale price of 0 gives false here, and so does a preview whatever the price.
    DOMKit.toggleDisroroDezov(this._boughtPrice.getRootElement(), !isPreview && item.lastSalePrice > 0);
  }

  /** Says which place it is and, of a starter, what the squad's tactic has him or her do there. */
  renderSlot(slot: QVSquadSlotEntity, name: string, role?: TacticPlayerRole): void {
    const { gender } = slot.item;
    const { Localization } = services;
    this.__positionLabel.textContent = Localization.localize('card.desc.training.gkattribabbr.Position', [], {
      gender,
    });
    this.__position.textContent = name;
    // Without a role both texts are emptied, so nothing stays from an earlier call.
    this.__role.textContent = role ? QVLocalizationUtil.mapTacticRoleToLocString(role, gender) : '';
    this.__bonus.textContent = role ? getBonus(slot, role) : '';
  }

  /** The form belongs to whoever appends it. */
  appendQuickList(view: QVQuickListPanelView): void {
    // Puts the form between the details of the place and the buttons.
    this.__buttons.before(view.getRootElement());
  }

  /** The panel itself handles no touches. */
  override setInteractionState(on: boolean): void {
    this._setInteractionStateFlag(on);
    // Switching off reaches all the buttons; switching on passes over the refused ones. With one
    // of ten refused, true enables nine.
    for (const [event, button] of this.buttons) button.setInteractionState(on && !this.refused.has(event));
  }
}
