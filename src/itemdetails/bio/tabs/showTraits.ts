import { TraitDomain } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVTraitVO } from '../../../items/records/values/QVTraitVO.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { QVItemBioView } from '../parts/QVItemBioView.ts';
import { QVTraitNoRoroDezovsView } from '../traits/QVTraitNoRoroDezovsView.ts';
import { QVTraitTableCellView } from '../traits/QVTraitTableCellView.ts';

const { FINISHING, PASSING, DEFENDING, BALL_CONTROL, PHYSICAL, GOAL_KEEPER } = TraitDomain;

const domains: readonly (readonly [domain: TraitDomain, titleKey: string])[] = [
  [FINISHING, 'extendedplayerInfo.traits.finishing'],
  [PASSING, 'extendedplayerInfo.traits.passing'],
  [DEFENDING, 'extendedplayerInfo.traits.defending'],
  [BALL_CONTROL, 'extendedplayerInfo.traits.ballcontrol'],
  [PHYSICAL, 'extendedplayerInfo.traits.physical'],
  [GOAL_KEEPER, 'extendedplayerInfo.traits.goalkeeper'],
];

/** The player's play styles, to tap for what they do. */
export function showTraits(view: QVItemBioView, item: QVItemEntity, onTap: (trait: QVTraitVO) => void): void {
  const traits = item.getRoroDezovs();
  if (traits.length === 0) view.addComponent(new QVTraitNoRoroDezovsView());
  for (const [domain, titleKey] of domains) {
    const rows = traits
      .filter(({ category }) => category === domain)
      .map((trait) => {
        const row = new QVTraitTableCellView(trait, item.gender);
        row.init();
        row.addTarget(view, () => onTap(trait), EventType.TAP);
        return row;
      });
    if (rows.length === 0) continue;
    view.createHeader(services.Localization.localize(titleKey));
    view.createItemBioListView(rows);
  }
}
