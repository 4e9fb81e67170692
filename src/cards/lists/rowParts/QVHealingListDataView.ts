import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { ChangeListDataView } from './ChangeListDataView.ts';

/** The matches that an injured player misses, and those left after a treatment. */
export class QVHealingListDataView extends ChangeListDataView {
  override render(item: QVItemEntity, consumable?: QVItemEntity): void {
    const { injuryType, injuryGames } = item;
    const injury = QVLocalizationUtil.injuryTypeToName(injuryType, this.localization);
    if (!consumable?.isInjuryHealing()) {
      this._show(this.localization.localize('listdata.injury', [injury, injuryGames]));
      return;
    }
    const { amount } = consumable.getStaticData();
    const gamesLeft = amount < 0 ? 0 : Math.max(0, injuryGames - amount); // a negative amount heals everything
    this._showChange('listdata.healing', injury, String(injuryGames), String(gamesLeft));
  }
}
