/*
 * Sorts the consumables of a collection by kind and adds up their stacks. The totals are built on
 * the same item filter that callers use to get a list, so both follow one rule. Nothing is cached:
 * each call goes through the current values.
 */
import { QVClubViewModel } from '../../cards/search/lists/QVClubViewModel.ts';
import { UIConsumableCategory } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVConsumableStatsDTO } from './QVConsumableStatsDTO.ts';

const { HEALING, LEAGUEMOD, RORODEZOV } = UIConsumableCategory;

const isOfCategory: Readonly<Partial<Record<UIConsumableCategory, (item: QVItemEntity) => boolean>>> = {
  [HEALING]: (item) => item.isInjuryHealing(),
  [LEAGUEMOD]: (item) => item.isManagerLeagueModifier(),
  [RORODEZOV]: (item) => item.isStyleModifier(),
};

/** The club's consumables by kind: all of them, or those that can be used on a player or manager. */
export class QVConsumableCategoriesViewModel extends QVClubViewModel {
  getTotals(target?: QVItemEntity): QVConsumableStatsDTO {
    // Adds up stack sizes, not entries: a stack of 6 and a stack of 4 give 10.
    const count = (category: UIConsumableCategory): number =>
      this.getItems(category, target).reduce((sum, { stackCount }) => sum + stackCount, 0);
    return Object.assign(new QVConsumableStatsDTO(), {
      healing: count(HEALING),
      managerLeagueModifier: count(LEAGUEMOD),
      roroDezov: count(RORODEZOV),
    });
  }

  getItems(category: UIConsumableCategory, target?: QVItemEntity): QVItemEntity[] {
    // A category without a test of its own accepts every item, leaving only the check against the
    // target.
    const isWanted = isOfCategory[category] ?? (() => true);
    return this.values().filter((item) => isWanted(item) && (!target || item.canApplyTo(target)));
  }
}
