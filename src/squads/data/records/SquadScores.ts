/*
 * Derives a squad's chemistry, rating and type from the items in its slots and keeps the results
 * on the squad and its starters. Changed slots come in through `_recompute`, which picks the
 * calculations that they can affect, while a change of formation comes through `_takeFormation`
 * and touches positions and chemistry only. The chemistry comes from the calculator handed to the
 * constructor, and its full result stays in `chemistryVO` for the parameter getters. The rating
 * comes from `rateSquad`. Challenge squads are judged by their starters alone in both rating and
 * type.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { SquadType } from '../../../backend/wire/squads.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import { services } from '../../../registries.ts';
import type { QVSquadChemCalculatorUtils } from '../chemistry/QVSquadChemCalculatorUtils.ts';
import type { QVSquadChemistryVO } from '../chemistry/QVSquadChemistryVO.ts';
import type { QVSquadParameterChemistryVO } from '../chemistry/QVSquadParameterChemistryVO.ts';
import type { QVSquadSlotEntity } from './QVSquadSlotEntity.ts';
import type { SquadOptions } from './SquadLineup.ts';
import { rateSquad } from './squadRating.ts';
import { SquadTactics } from './SquadTactics.ts';

/** What follows from who stands where in a squad: its chemistry, its rating and its type. */
export abstract class SquadScores extends SquadTactics {
  /**
   * Undefined until the first calculation. Until then `chemistry` holds the number from the
   * options and the parameter getters answer with empty lists.
   */
  chemistryVO: QVSquadChemistryVO | undefined;

  constructor(
    options: SquadOptions,
    readonly chemCalculator: QVSquadChemCalculatorUtils,
  ) {
    super(options);
  }

  getParameterChemistry(): QVSquadParameterChemistryVO[] {
    return this.chemistryVO?.getParameterChemistry() ?? [];
  }

  /** What counts most comes first. */
  getSortedParameterChemistry(): QVSquadParameterChemistryVO[] {
    // A difference of 0 is falsy, so each tie falls through to the next criterion. `toSorted`
    // makes a new array and leaves the order in the result as it was.
    return this.getParameterChemistry().toSorted(
      (a, b) =>
        b.points - a.points ||
        b.contributions - a.contributions ||
        b.potentialPoints - a.potentialPoints ||
        b.potentialContributions - a.potentialContributions,
    );
  }

  getParameterChemistryByType(id: ChemistryParamId): QVSquadParameterChemistryVO[] {
    return this.chemistryVO?.getParameterChemistryByType(id) ?? [];
  }

  updateChemistry(): void {
    this.calculateChemistry();
  }

  calculateChemistry(): void {
    // Without a formation the former chemistry stays, in the squad and in its slots.
    if (!this.formation) return;
    const starters = this.getFieldPlayers();
    const items = starters.map(({ item }) => item);
    const result = this.chemCalculator.calculate(this.formation, items, this.manager.item);
    this.chemistryVO = result;
    this.chemistry = result.chemistry;
    // These are the squad's own slot objects, so writing to them updates the squad. Substitutes
    // and reserves keep what they had.
    for (const slot of starters) {
      const ofSlot = result.getSlotChemistry(slot.index);
      slot.chemistry = ofSlot.points;
      slot.potentialChemistry = ofSlot.potentialPoints;
      slot.clubChemistryPoints = ofSlot.getPointsByParameter(ChemistryParamId.CLUB);
      slot.leagueChemistryPoints = ofSlot.getPointsByParameter(ChemistryParamId.LEAGUE);
      slot.nationChemistryPoints = ofSlot.getPointsByParameter(ChemistryParamId.NATION);
    }
  }

  /** Works out again what the items in the slots have a part in. */
  protected _recompute(slots: readonly QVSquadSlotEntity[]): void {
    // Slots are compared by identity, so callers must pass the squad's own slots and not copies. A
    // changed reserve leads to neither chemistry nor rating, only to the type.
    const [starters, substitutes] = [this.getFieldPlayers(), this.getSubPlayers()];
    if (slots.some((slot) => starters.includes(slot) || slot.item.isManager())) this.calculateChemistry();
    if (slots.some((slot) => starters.includes(slot) || substitutes.includes(slot))) this._updateRating();
    this._updateType();
  }

  protected _updateRating(): void {
    const { SQUAD_RATING_FLOAT_CALCULATION_ENABLED } = QVServerSettingsRepository.KEY;
    const getRatings = (slots: readonly QVSquadSlotEntity[]) =>
      slots.filter((slot) => slot.isValid()).map(({ item }) => item.rating);
    // `rateSquad` divides by eleven plus the number of substitutes passed. An empty starting slot
    // thus lowers the rating, while an empty place on the bench drops out of the count.
    this.rating = rateSquad(
      getRatings(this.getFieldPlayers()),
      this.isZDC() ? [] : getRatings(this.getSubPlayers()),
      services.Configuration.checkFeatureEnabled(SQUAD_RATING_FLOAT_CALCULATION_ENABLED),
    );
  }

  protected _updateType(): void {
    // Outside challenges a single concept player among the reserves is enough to make the squad a
    // concept one.
    const slots = this.isZDC() ? this.getFieldPlayers() : this.players;
    this.type = slots.some(({ item }) => item.concept) ? SquadType.CONCEPT : SquadType.REGULAR;
  }

  /** A starter for whom the formation has no place keeps the old one. */
  protected _takeFormation(formation: QVSquadFormationDTO): void {
    // Must be set before `calculateChemistry`, which reads it from the squad.
    this.formation = formation;
    for (const slot of this.getFieldPlayers()) slot.setPosition(formation.getPosition(slot.index) ?? slot.position);
    this.calculateChemistry();
  }
}
