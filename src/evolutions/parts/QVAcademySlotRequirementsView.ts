/*
 * Turns each requirement into a line of text and shows the lines as a list.
 */
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { QVEligibilityUtils } from '../data/QVEligibilityUtils.ts';
import type { QVEvolutionEligibilityVO } from '../data/QVEvolutionEligibilityVO.ts';
import './QVAcademySlotRequirementsView.css';

/** What an evolution asks of its player. */
export class QVAcademySlotRequirementsView extends KXView {
  private __list!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.__list = el('ul.qv-academy-slot-requirements-view--list');
    return el('div.qv-academy-slot-requirements-view', this.__list);
  }

  renderRequirements(requirements: readonly QVEvolutionEligibilityVO[]): void {
    const lines = requirements.map(({ attribute, scope, targets }) =>
      QVEligibilityUtils.buildEligibilityRequirementString(attribute, scope, targets),
    );
    // Requirements that yield an empty text get no bullet. The old lines are replaced, so this may
    // be called again with other requirements, and an empty array clears the list.
    this.__list.replaceChildren(...lines.filter((line) => line !== '').map((line) => el('li', line)));
  }
}
