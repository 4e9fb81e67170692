import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { ChangeListDataView } from './ChangeListDataView.ts';

/** The league that a manager counts for, and the one that a consumable would make of it. */
export class QVManagerLeagueListDataView extends ChangeListDataView {
  override render(item: QVItemEntity, consumable?: QVItemEntity): void {
    const nameLeague = (id: number): string => QVLocalizationUtil.leagueIdToName(id, this.localization);
    const label = this.localization.localize('listdata.change', [nameLeague(item.leagueId)]);
    const isLeagueChange = consumable?.isManagerLeagueModifier() ?? false;
    this._show(label, isLeagueChange ? ` ${nameLeague(consumable!.getStaticData().amount)}` : '');
  }
}
