import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { findBioScreen } from '../linkedScreens.ts';
import { getBioText, ItemActionPanelView } from './ItemActionPanelView.ts';

/** An item that was sold to the game and can be had back for what it brought. */
export class QVDiscardedItemActionPanelView extends ItemActionPanelView {
  private _recoverBtn!: QVGroupButtonControl;
  private _bioBtn!: QVGroupButtonControl;

  protected override _generate(): HTMLElement {
    this._recoverBtn = this._createRow('arrow-counter-clockwise');
    this._bioBtn = this._createRow('user');
    this._bioBtn.addClass('more');
    return el('div.DetailPanel', el('div.qv-button-group', this._recoverBtn, this._bioBtn));
  }

  override init(): void {
    super.init();
    this._connect(this._recoverBtn, UIItemActionEvent.RECOVER);
    this._connect(this._bioBtn, UIItemActionEvent.BIO);
    this._recoverBtn.setText(services.Localization.localize('undoDiscard.button.recover'));
    this._recoverBtn.displayCurrencyIcon(true);
  }

  /** The user can have only so many items back. */
  render(item: QVItemEntity): void {
    this._recoverBtn.setSubtext(services.Localization.localizeNumber(item.discardValue));
    this._recoverBtn.setInteractionState(services.Item.getDiscardRestoresLeft() > 0);
    this._bioBtn.setText(getBioText(item));
    this._bioBtn.setDisplay(!!findBioScreen(item));
  }

  /** While the item is on its way back, nothing can be done with it. */
  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._recoverBtn.setInteractionState(on);
    this._bioBtn.setInteractionState(on);
  }
}
