/*
 * Heads the condensed rows with players, points now and points next; the 1 marks the second and
 * third headings as standing over points.
 */
import { services } from '../../../registries.ts';
import { ChemistryHeaderView } from './ChemistryHeaderView.ts';

export class QVSquadChemistryCondensedHeaderView extends ChemistryHeaderView {
  override render(): void {
    const { Localization } = services;
    this.addClass('condensed');
    const headings = [
      Localization.localize('squad.chemistry.heading.players'),
      Localization.localize('squad.chemistry.heading.now'),
      Localization.localize('squad.chemistry.heading.next'),
    ];
    this._showColumns(headings, 1);
  }
}
