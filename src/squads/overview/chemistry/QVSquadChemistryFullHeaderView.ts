/*
 * Heads the full rows with a column for each of three steps, then one for the present points,
 * which alone is marked as points.
 */
import { services } from '../../../registries.ts';
import { ChemistryHeaderView } from './ChemistryHeaderView.ts';

export class QVSquadChemistryFullHeaderView extends ChemistryHeaderView {
  override render(): void {
    const { Localization } = services;
    this.addClass('full');
    const steps = [1, 2, 3].map((point) => Localization.localize('squad.chemistry.heading.point', [point]));
    this._showColumns([...steps, Localization.localize('squad.chemistry.heading.now')], steps.length);
  }
}
