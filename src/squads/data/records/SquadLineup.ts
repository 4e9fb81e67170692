import { SquadType } from '../../../backend/wire/squads.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { STAR_RATING_THRESHOLDS } from '../../../core/constants/appConstants.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../../items/records/QVNullItemEntity.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import { QVNullSquadSlotEntity } from './QVNullSquadSlotEntity.ts';
import type { QVSquadSlotEntity } from './QVSquadSlotEntity.ts';

/** What a squad is made from. What is missing takes its default. */
export interface SquadOptions {
  readonly id?: number;
  /** The persona. */
  readonly owner?: number;
  readonly captain?: number;
  readonly name?: string;
  readonly formation?: QVSquadFormationDTO;
  readonly rating?: number;
  readonly chemistry?: number;
  /** Challenges have none. */
  readonly manager?: QVSquadSlotEntity;
  /** In the order of their indices. */
  readonly players?: QVSquadSlotEntity[];
  readonly type?: SquadType;
  readonly valid?: boolean;
  /** Starting slots that a challenge keeps empty. */
  readonly simpleBrickIndices?: readonly number[];
  /** Starting slots that a challenge has filled with a requirement. */
  readonly customBrickIndices?: readonly number[];
}

function hasRecord({ item }: QVSquadSlotEntity): boolean {
  return !(item instanceof QVNullItemEntity);
}

/** Who is in a squad: eleven starters, seven substitutes, five reserves and the manager. */
export abstract class SquadLineup extends KXObject {
  static readonly TOTAL_PLAYERS_AND_MANAGER = 24;
  static readonly TOTAL_PLAYERS = 23;
  static readonly FIELD_PLAYERS = 11;
  static readonly SUB_PLAYERS = 7;
  static readonly RESERVE_PLAYERS = 5;
  static readonly MANAGER_SLOT_INDEX = 23;
  static readonly TOTAL_MAX_CHEM = 33;

  readonly id: number;
  readonly owner: number;
  captain: number;
  name: string;
  formation: QVSquadFormationDTO | undefined;
  rating: number;
  chemistry: number;
  manager: QVSquadSlotEntity;
  players: readonly QVSquadSlotEntity[];
  type: SquadType;
  valid: boolean;
  readonly simpleBrickIndices: readonly number[];
  readonly customBrickIndices: readonly number[];
  protected _isActive = false;
  private isOfTheWeek = false;
  private isForChallenge = false;

  constructor(options: SquadOptions) {
    super();
    this.id = options.id ?? -1;
    this.owner = options.owner ?? 0;
    this.captain = options.captain ?? 0;
    this.name = options.name ?? '';
    this.formation = options.formation;
    this.rating = options.rating ?? 0;
    this.chemistry = options.chemistry ?? 0;
    this.manager = options.manager ?? new QVNullSquadSlotEntity();
    this.players = options.players ?? [];
    this.type = options.type ?? SquadType.REGULAR;
    this.valid = options.valid ?? false;
    this.simpleBrickIndices = options.simpleBrickIndices ?? [];
    this.customBrickIndices = options.customBrickIndices ?? [];
  }

  getId(): number {
    return this.id;
  }

  getName(): string {
    return this.name;
  }

  getFormation(): QVSquadFormationDTO | undefined {
    return this.formation;
  }

  getRating(): number {
    return this.rating;
  }

  getChemistry(): number {
    return this.chemistry;
  }

  getType(): SquadType {
    return this.type;
  }

  isValid(): boolean {
    return this.valid;
  }

  /** Whether the persona plays with it. */
  isActive(): boolean {
    return this._isActive;
  }

  /** Whether it is a team of the week, which nobody owns. */
  isTOTW(): boolean {
    return this.isOfTheWeek;
  }

  setTOTW(isTOTW: boolean): void {
    this.isOfTheWeek = isTOTW;
  }

  /** Whether it is for a challenge. */
  isZDC(): boolean {
    return this.isForChallenge;
  }

  setZDC(isZDC: boolean): void {
    this.isForChallenge = isZDC;
  }

  /** Whether it has players that the club doesn't have. */
  isDream(): boolean {
    return this.type === SquadType.CONCEPT;
  }

  /** From 0 to 5, by halves. */
  getStarRating(): number {
    const halves = STAR_RATING_THRESHOLDS.findIndex((threshold) => this.rating <= threshold);
    return halves < 0 ? 5 : halves / 2;
  }

  getManager(): QVSquadSlotEntity {
    return this.manager;
  }

  getPlayers(): readonly QVSquadSlotEntity[] {
    return this.players;
  }

  getFieldPlayers(): QVSquadSlotEntity[] {
    return this.players.slice(0, SquadLineup.FIELD_PLAYERS);
  }

  getSubPlayers(): QVSquadSlotEntity[] {
    const { FIELD_PLAYERS, SUB_PLAYERS } = SquadLineup;
    return this.players.slice(FIELD_PLAYERS, FIELD_PLAYERS + SUB_PLAYERS);
  }

  getReservePlayers(): QVSquadSlotEntity[] {
    const { FIELD_PLAYERS, SUB_PLAYERS, TOTAL_PLAYERS } = SquadLineup;
    return this.players.slice(FIELD_PLAYERS + SUB_PLAYERS, TOTAL_PLAYERS);
  }

  getSubAndReservePlayers(): QVSquadSlotEntity[] {
    return [...this.getSubPlayers(), ...this.getReservePlayers()];
  }

  getFieldAndSubPlayers(): QVSquadSlotEntity[] {
    return [...this.getFieldPlayers(), ...this.getSubPlayers()];
  }

  /** The slot with the index, or the one that holds the item. */
  getSlot(wanted: number | QVItemEntity): QVSquadSlotEntity {
    const slot = typeof wanted === 'number' ? this.getSlotByIndex(wanted) : this.findSlot(wanted);
    return slot ?? new QVNullSquadSlotEntity();
  }

  getPlayer(index: number): QVSquadSlotEntity {
    return this.getSlot(index);
  }

  /** The slots that the user can fill. */
  getSlots(): QVSquadSlotEntity[] {
    const players = this.players.filter((slot) => !this.isBrick(slot));
    return this.isZDC() ? players : [...players, this.manager];
  }

  getSlotChemistry(index: number): number {
    return this.getSlot(index).chemistry;
  }

  /** The starting slots that the user can fill; with `all` the others too. */
  getNonBrickSlots(all = false): QVSquadSlotEntity[] {
    return (all ? this.players : this.getFieldPlayers()).filter((slot) => !this.isBrick(slot));
  }

  /** The slots in which a challenge's squad can have a card; with `all` those that stay empty too. */
  getZDCSlots(all = false): QVSquadSlotEntity[] {
    return this.players.filter(({ index }) => all || !this.simpleBrickIndices.includes(index));
  }

  getAllBrickIndices(): number[] {
    return [...this.simpleBrickIndices, ...this.customBrickIndices].toSorted((a, b) => a - b);
  }

  getNumOfRequiredPlayers(): number {
    return SquadLineup.FIELD_PLAYERS - this.getAllBrickIndices().length;
  }

  getNumberOfLegends(): number {
    return this.getNonBrickSlots().filter(({ item }) => item.isLegend()).length;
  }

  /** Whether a challenge would take the starting eleven. */
  isZDCSquadEligible(): boolean {
    return !this.getNonBrickSlots().some(
      ({ item }) => item.isLimitedUse() || item.concept || item.isEnrolledInAcademy(),
    );
  }

  isSquadFull(): boolean {
    return this.getNonBrickSlots().every((slot) => slot.isValid());
  }

  isSquadEmpty(): boolean {
    return !this.players.some((slot) => slot.isValid());
  }

  /** Whether the squad came with its players, as those in lists do not. Those of challenges always do. */
  isSquadLoaded(): boolean {
    return this.isZDC() || (hasRecord(this.manager) && this.players.some(hasRecord));
  }

  hasManager(): boolean {
    return this.manager.isValid();
  }

  /** Whether the player is in the squad, with whatever card. */
  containsVariationOfCard(item: QVItemEntity): boolean {
    return item.databaseId !== 0 && this.players.some((slot) => slot.item.compareResourceTo(item));
  }

  /** The slot in which the player is only planned or, for a planned one, in which the club's own is; else -1. */
  containsDreamItem(item: QVItemEntity): number {
    if (!this.isDream() || item.databaseId === 0) return -1;
    return this.players.findIndex((slot) => slot.item.compareDream(item));
  }

  /** Whether the player or manager is in the squad; when `exact`, with the very same card and kind of loan. */
  containsItem(item: QVItemEntity, exact = false): boolean {
    if (!item.isValid()) return false;
    if (this.manager.item.definitionId === item.definitionId) return true;
    return this.players.some(
      (slot) =>
        slot.item.compareResourceTo(item, exact) && (!exact || slot.item.limitedUseType === item.limitedUseType),
    );
  }

  private isBrick({ index }: QVSquadSlotEntity): boolean {
    return this.simpleBrickIndices.includes(index) || this.customBrickIndices.includes(index);
  }

  private getSlotByIndex(index: number): QVSquadSlotEntity | undefined {
    return index === SquadLineup.MANAGER_SLOT_INDEX ? this.manager : this.players[index];
  }

  private findSlot(item: QVItemEntity): QVSquadSlotEntity | undefined {
    if (!item.isValid()) return this.players.find((slot) => slot.item === item);
    return [this.manager, ...this.players].find((slot) => slot.isValid() && slot.item.id === item.id);
  }
}
