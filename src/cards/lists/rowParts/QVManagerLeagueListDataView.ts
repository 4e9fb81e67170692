import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { ChangeListDataView } from './ChangeListDataView.ts';

/** The league that a manager counts for, and the one that a consumable would make of it. */
export class QVManagerLeagueListDataView extends ChangeListDataView {
  override render(item: QVItemEntity, consumable?: QVItemEntity): void {
    const nameLeague = (id: number): string => QVLocalizationUtil.leagueIdToName(id, this.localization);
    const league = nameLeague(item.leagueId);
    if (!consumable?.isManagerLeagueModifier()) this._show(league);
    else this._showChange('listdata.change', league, nameLeague(consumable.getStaticData().amount));
  }
}
