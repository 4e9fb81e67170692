/*
 * Answers what a player item is worth now, by laying the upgrades from evolutions over the card's
 * own values. Most getters ask this.upgrades first and fall back on the card or on the player's
 * metadata, so callers needn't know whether there was an evolution. Traits and roles are merged
 * from both sources instead, without repeats. The rest tracks how far an evolution has got, which
 * decides whether it can be removed and whether the player counts as tradable.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { services } from '../../../registries.ts';
import { TraitDomain, type PlayerAttribute, type PlayerPosition } from '../../enums/itemEnums.ts';
import { ItemSubAttribute } from '../../players/ItemSubAttribute.ts';
import { QVPlayerSubAttributeVO } from '../../players/QVPlayerSubAttributeVO.ts';
import type { QVPlayerRoleVO } from '../../roles/QVPlayerRoleVO.ts';
import type { TacticPlayerRole } from '../../roles/TacticPlayerRole.ts';
import { ItemStatistics } from './ItemStatistics.ts';
import type { QVTraitVO } from '../values/QVTraitVO.ts';

const { TRADABLE_PLAYERS_IN_EVO_ENABLED, EVO_REMOVAL_ENABLED } = QVServerSettingsRepository.KEY;

/**
 * Keeps the first of the roles that share a uniqueKey, so the card's own entry wins over an added
 * one.
 */
function dropRepeatedRoles(roles: readonly QVPlayerRoleVO[]): QVPlayerRoleVO[] {
  const keys = roles.map(({ uniqueKey }) => uniqueKey);
  return roles.filter(({ uniqueKey }, index) => keys.indexOf(uniqueKey) === index);
}

function holdsRole(roles: readonly QVPlayerRoleVO[], role: TacticPlayerRole, position: number): boolean {
  return roles.some((entry) => entry.type === role && entry.position === position);
}

/** The values that evolutions can change: what they have set counts in place of the card's own. */
export abstract class EvolvedItem extends ItemStatistics {
  get rating(): number {
    return this.upgrades?.rating ?? this.getBaseRating();
  }

  /**
   * Gives the evolved rating itself, not the difference: 88 for a card of 80 that evolved to 88.
   * Undefined means that no evolution has set it.
   */
  getRatingBonus(): number | undefined {
    return this.upgrades?.rating;
  }

  /**
   * Uses ?? so that an evolved rarity of 0 still counts; || would bring back the card's own.
   */
  get rareflag(): number {
    return this.upgrades?.rarity ?? this.getBaseRarity();
  }

  getSkillMoves(): number {
    return this.upgrades?.skillMoves ?? this._skillMoves;
  }

  getWeakFoot(): number {
    return this.upgrades?.weakfoot ?? this._weakFoot;
  }

  /** Positions that evolutions name come last. */
  get possiblePositions(): readonly PlayerPosition[] {
    const added: readonly PlayerPosition[] = this.upgrades?.positions ?? [];
    if (added.length === 0) return this.basePossiblePositions;
    // A card with ST and CF whose evolution names ST gives CF, ST: the repeated position is taken
    // out in front and added at the end.
    return [...this.basePossiblePositions.filter((position) => !added.includes(position)), ...added];
  }

  getAttribute(index: PlayerAttribute): number {
    // An index that neither the evolution nor the card has a value for reads as 0.
    return this.upgrades?.getAttributeOverride(index)?.rating ?? this.attributes[index] ?? 0;
  }

  /** The six on a player's card. */
  getAttributes(): number[] {
    return this.isPlayer() ? Array.from({ length: 6 }, (_, index) => this.getAttribute(index as PlayerAttribute)) : [];
  }

  /**
   * A new array, empty without metadata, so callers can reorder it without touching the metadata.
   * The entries themselves are shared.
   */
  getBaseSubAttributes(): QVPlayerSubAttributeVO[] {
    return [...(this._metaData?.attributes ?? [])];
  }

  getSubAttribute(id: ItemSubAttribute): QVPlayerSubAttributeVO | undefined {
    // Uses the id as an index, so the metadata must list its attributes in the order of
    // ItemSubAttribute.
    return this.upgrades?.getSubAttributeOverride(id) ?? this._metaData?.attributes[id];
  }

  getSubAttributes(): QVPlayerSubAttributeVO[] {
    return this.getBaseSubAttributes().map((attribute) => this.getSubAttribute(attribute.type) ?? attribute);
  }

  getPlayerKeySubAttributes(): QVPlayerSubAttributeVO[] | undefined {
    return this.keyAttributes?.map(({ type, rating, highlight }) => {
      // Stars are tried first, as feet and skill moves aren't looked up like other attributes. If
      // no current value is found, the rating stored with the key attribute stays.
      const current = this.getStarRating(type) ?? this.getSubAttribute(type)?.rating;
      // A new object each time, which leaves the stored key attributes as they were.
      return new QVPlayerSubAttributeVO(type, current ?? rating, highlight);
    });
  }

  /** The traits before any evolution. */
  get roroDezovs(): readonly QVTraitVO[] {
    // Traits from the item's own record win as a whole; the metadata fills in only when there are
    // none.
    if (this._roroDezovs.length > 0 || !this._metaData) return this._roroDezovs;
    return [...this._metaData.baseTraits, ...this._metaData.iconTraits];
  }

  getBasicRoroDezovs(): QVTraitVO[] {
    const added = this.upgrades?.basicRoroDezovs ?? [];
    // Leaves out the card's basic traits that an evolution has raised to plus, and those it names
    // again, which come back with the added ones.
    const own = this.getKnownTraits().filter(
      (trait) =>
        !trait.isIcon &&
        !this.upgrades?.getIconTraitById(trait.traitId) &&
        !added.some((addedTrait) => addedTrait.equals(trait)),
    );
    return [...own, ...added];
  }

  /**
   * The card's own plus traits give way to the evolution's entry for the same id, so none is
   * listed twice.
   */
  getPlusRoroDezovs(): QVTraitVO[] {
    const own = this.getKnownTraits().filter(
      (trait) => trait.isIcon && !this.upgrades?.getIconTraitById(trait.traitId),
    );
    return [...own, ...(this.upgrades?.plusRoroDezovs ?? [])];
  }

  /** All traits, the plus ones first. */
  getRoroDezovs(): QVTraitVO[] {
    const traits = [...this.getPlusRoroDezovs(), ...this.getBasicRoroDezovs()];
    // A Map keeps the place of a key's first entry but the value of its last. Plus 7, basic 1,
    // basic 7 thus becomes basic 7, basic 1: one entry for each id, in the form that came last.
    return [...new Map(traits.map((trait) => [trait.traitId, trait])).values()];
  }

  getNumRoroDezovs(): number {
    return this.getRoroDezovs().length;
  }

  getNumBasicRoroDezovs(): number {
    return this.getBasicRoroDezovs().length;
  }

  getNumPlusRoroDezovs(): number {
    return this.getPlusRoroDezovs().length;
  }

  hasRoroDezov(traitId: number): boolean {
    return this.getRoroDezovs().some((trait) => trait.traitId === traitId);
  }

  /**
   * Asks for the basic form after evolutions, so a trait raised to plus no longer counts and an
   * added basic one does.
   */
  hasBaseRoroDezov(traitId: number): boolean {
    return this.getBasicRoroDezovs().some((trait) => trait.traitId === traitId);
  }

  hasPlusRoroDezov(traitId: number): boolean {
    return this.getPlusRoroDezovs().some((trait) => trait.traitId === traitId);
  }

  /**
   * As with traits, the metadata is used only if the item has no such roles of its own.
   */
  get basePlusRoles(): readonly QVPlayerRoleVO[] {
    return this._basePlusRoles.length > 0 ? this._basePlusRoles : (this._metaData?.rolePlus ?? []);
  }

  get basePlusPlusRoles(): readonly QVPlayerRoleVO[] {
    return this._basePlusPlusRoles.length > 0 ? this._basePlusPlusRoles : (this._metaData?.rolePlusPlus ?? []);
  }

  getPlusRolesBonus(): readonly QVPlayerRoleVO[] {
    return this.upgrades?.plusRoles ?? [];
  }

  getPlusPlusRolesBonus(): readonly QVPlayerRoleVO[] {
    return this.upgrades?.plusPlusRoles ?? [];
  }

  /** The roles that the player plays well. One that he or she has come to play very well is no longer among them. */
  getPlusRoles(): readonly QVPlayerRoleVO[] {
    const added = this.getPlusRolesBonus();
    if (added.length === 0) return this.basePlusRoles;
    const better = this.getPlusPlusRoles().map(({ uniqueKey }) => uniqueKey);
    return dropRepeatedRoles([...this.basePlusRoles, ...added]).filter(({ uniqueKey }) => !better.includes(uniqueKey));
  }

  /** The roles that the player plays very well. */
  getPlusPlusRoles(): readonly QVPlayerRoleVO[] {
    const added = this.getPlusPlusRolesBonus();
    // Without additions the card's list is returned as it is, hence the readonly type.
    return added.length === 0 ? this.basePlusPlusRoles : dropRepeatedRoles([...this.basePlusPlusRoles, ...added]);
  }

  hasPlusRolesForPositionRole(role: TacticPlayerRole, position: number): boolean {
    return holdsRole(this.getPlusRoles(), role, position);
  }

  hasPlusPlusRolesForPositionRole(role: TacticPlayerRole, position: number): boolean {
    return holdsRole(this.getPlusPlusRoles(), role, position);
  }

  isEnrolledInAcademy(): boolean {
    return this.upgrades?.enrolled ?? false;
  }

  isActiveInAcademy(): boolean {
    return this.upgrades?.activeInEvolution ?? false;
  }

  isActiveInTimedEvolution(): boolean {
    return this.upgrades?.activeTrainingCamp ?? false;
  }

  isEvolutionInProgress(): boolean {
    return this.isEnrolledInAcademy() || this.isActiveInAcademy();
  }

  /**
   * This and the next two setters do nothing on an item without upgrades, so the matching getters
   * go on giving false.
   */
  setEnrolledInAcademy(enrolled: boolean): void {
    if (this.upgrades) this.upgrades.enrolled = enrolled;
  }

  setActiveInAcademy(active: boolean): void {
    if (this.upgrades) this.upgrades.activeInEvolution = active;
  }

  setActiveInTimedEvo(active: boolean): void {
    if (this.upgrades) this.upgrades.activeTrainingCamp = active;
  }

  /**
   * Resets the three progress flags and nothing else; ratings, traits and roles from the evolution
   * stay.
   */
  clearEvolutionInProgress(): void {
    this.setEnrolledInAcademy(false);
    this.setActiveInAcademy(false);
    this.setActiveInTimedEvo(false);
  }

  isAcademyGraduateWithStatUpgrade(): boolean {
    return this.upgrades?.isGraduatedWithStatUpgrade() ?? false;
  }

  isAcademyGraduate(): boolean {
    if (!this.upgrades) return false;
    // Cosmetics alone also make a graduate, as long as no evolution is in progress. An item
    // without upgrades never gets this far, whatever its cosmetics.
    return this.upgrades.isGraduated() || (this.cosmetics.length > 0 && !this.upgrades.isInProgress());
  }

  /**
   * True both during an evolution and after it, but only for valid player items.
   */
  canRemoveEvolution(): boolean {
    return this.isValid() && this.isPlayer() && (this.isAcademyGraduate() || this.isEvolutionInProgress());
  }

  /** A graduate counts as tradable who was so before, as taking the evolution back makes him or her so again. */
  isEffectivelyTradable(): boolean {
    if (this.tradable) return true;
    const { Configuration } = services;
    // All four must hold. Enrolling a graduate again makes the last one false, and with it the
    // result.
    return (
      this.tradableBeforeAcademy &&
      Configuration.checkFeatureEnabled(TRADABLE_PLAYERS_IN_EVO_ENABLED) &&
      Configuration.checkFeatureEnabled(EVO_REMOVAL_ENABLED) &&
      this.isAcademyGraduate()
    );
  }

  /** Feet and skill moves can be key attributes too, but are counted in stars. */
  private getStarRating(type: ItemSubAttribute): number | undefined {
    // Undefined means that no evolution has set the stars, and lets the caller fall back on the
    // stored rating.
    if (type === ItemSubAttribute.weakfoot) return this.upgrades?.weakfoot;
    return type === ItemSubAttribute.skillmove ? this.upgrades?.skillMoves : undefined;
  }

  /**
   * Drops traits whose category is undefined, so ids that the tables don't know reach neither the
   * lists nor the counts.
   */
  private getKnownTraits(): QVTraitVO[] {
    return this.roroDezovs.filter(({ category }) => category !== TraitDomain.UNDEFINED);
  }
}
