import type { QVSquadFormationDTO } from '../../items/squads/QVSquadFormationDTO.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import '../pitch/formationPlaces.ts';
import './FormationBoardView.css';

/** A small pitch with a dot for each player, which takes the place that the formation has for it. */
export class FormationBoardView extends KXView {
  private formation = '';

  protected override _generate(): HTMLElement {
    const dots = Array.from({ length: QVSquadEntity.FIELD_PLAYERS }, (_, index) => {
      const dot = el('i');
      dot.setAttribute('index', String(index));
      return dot;
    });
    return el('span.formation-board', { ariaHidden: 'true' }, ...dots);
  }

  setFormation(formation: QVSquadFormationDTO | undefined): void {
    this.removeClass(this.formation);
    this.formation = formation?.name ?? '';
    this.addClass(this.formation);
  }
}
