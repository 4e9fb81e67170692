import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVSquadEntity } from '../data/records/QVSquadEntity.ts';

/** Writes a squad's chemistry out of all that there could be. The figure that matters stands out. */
export function showChemistry(element: HTMLElement, points: number): void {
  const place = '%1';
  const text = services.Localization.localize('squad.chemistry.fraction', [place, QVSquadEntity.TOTAL_MAX_CHEM]);
  const [before = '', after = ''] = text.split(place);
  element.replaceChildren(before, String(points), el('small', after));
}
