import { QVListNoResultsView } from '../../cards/lists/QVListNoResultsView.ts';
import { QVPinnedItemTableCellView } from '../../cards/lists/rows/QVPinnedItemTableCellView.ts';
import { textEnum } from '../../core/base/enums.ts';
import { UIConsumableCategory } from '../../core/constants/interfaceEnums.ts';
import { localizeCount } from '../../core/texts/localize.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { icon, type IconName } from '../../ui/style/icon.ts';
import './applyConsumable.css';
import type { QVConsumableStatsDTO } from './QVConsumableStatsDTO.ts';

const { HEALING, LEAGUEMOD, RORODEZOV } = UIConsumableCategory;

/** The kinds of consumables that there are for someone, under the player or manager. */
export class QVConsumableCategoriesView extends KXTargetActionView {
  static readonly Event = textEnum({
    /** Comes with the `category`. */
    CATEGORY_SELECTED: 'QVConsumableCategoriesView.CATEGORY_SELECTED',
  });

  private __list!: HTMLElement;
  private _pinnedItem!: QVPinnedItemTableCellView;
  private _healing!: QVGroupButtonControl;
  private _managerLeague!: QVGroupButtonControl;
  private _chemistryStyle!: QVGroupButtonControl;
  private noResultsView: QVListNoResultsView | undefined;

  protected override _generate(): HTMLElement {
    const createRow = (name: IconName, styleClass: string): QVGroupButtonControl => {
      const row = this._own(new QVGroupButtonControl());
      row.addClass(`${styleClass} more`);
      row.getRootElement().prepend(icon(name));
      return row;
    };
    return el(
      'div.qv-apply-consumable-view',
      (this._pinnedItem = this._own(new QVPinnedItemTableCellView())),
      el(
        'div.qv-content-container',
        (this.__list = el(
          'div.qv-content',
          el(
            'div.qv-button-group',
            (this._healing = createRow('first-aid', 'healing')),
            (this._managerLeague = createRow('trophy', 'leaguemodifier')),
            (this._chemistryStyle = createRow('lightning', 'chemstyles')),
          ),
        )),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._pinnedItem.init();
    this.prepareRow(this._healing, HEALING, Localization.localize('club.category.healing'));
    this.prepareRow(this._managerLeague, LEAGUEMOD, Localization.localize('card.title.leagueModifier'));
    this.prepareRow(this._chemistryStyle, RORODEZOV, Localization.localize('trainingtype.roroDezov'));
  }

  setPinnedItem(item: QVItemEntity): void {
    this._pinnedItem.pinListItem(item);
  }

  /** Shows the kinds of which there are any. */
  setCategoryValues({ healing, managerLeagueModifier, roroDezov, total }: QVConsumableStatsDTO): void {
    this.showCount(this._healing, healing);
    this.showCount(this._managerLeague, managerLeagueModifier);
    this.showCount(this._chemistryStyle, roroDezov);
    if (total === 0) this.showNoResults();
  }

  override dealloc(): void {
    this.noResultsView?.dealloc();
    super.dealloc();
  }

  private prepareRow(row: QVGroupButtonControl, category: UIConsumableCategory, title: string): void {
    row.init();
    row.setText(title);
    row.setDisplay(false);
    const { CATEGORY_SELECTED } = QVConsumableCategoriesView.Event;
    row.addTarget(this, () => this._triggerActions(CATEGORY_SELECTED, { category }), EventType.TAP);
  }

  private showCount(row: QVGroupButtonControl, count: number): void {
    row.setSubtext(localizeCount('tile.label.itemsCount', count));
    row.setDisplay(count > 0);
  }

  private showNoResults(): void {
    const view = new QVListNoResultsView();
    view.init();
    view.setHeading(services.Localization.localize('popup.error.searchauctions.retrysearch'));
    view.setDescription(services.Localization.localize('consumables.empty'));
    this.__list.replaceChildren(view.getRootElement());
    this.noResultsView?.dealloc();
    this.noResultsView = view;
  }
}
