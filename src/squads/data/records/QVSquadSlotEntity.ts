import type { CardSlot } from '../../../cards/CardSlot.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import type { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVNullItemEntity } from '../../../items/records/QVNullItemEntity.ts';
import type { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import type { QVSquadPositionDTO } from '../../../items/squads/QVSquadPositionDTO.ts';
import type { QVZDCPlayerRequirementDTO } from './QVZDCPlayerRequirementDTO.ts';

const NO_POSITION = -1 as PlayerPosition;

/** A place in a squad. There is always an item in it, though not always a valid one. */
export class QVSquadSlotEntity extends KXObject implements CardSlot {
  static readonly SLOT_MAX_CHEMISTRY = 3;

  /** Tells that the item in the slot has changed, not that another one has come. */
  readonly onDataUpdated = new KXObservable<[slot: QVSquadSlotEntity, change: { readonly item: QVItemEntity }]>();
  kitNumber = 0;
  /** The role that the squad's tactics give the player. */
  playerRole: TacticPlayerRole | undefined;
  // What the player has in common with others; together it can be more than counts.
  clubChemistryPoints = 0;
  leagueChemistryPoints = 0;
  nationChemistryPoints = 0;
  /** What a challenge asks of the slot. */
  requirement: QVZDCPlayerRequirementDTO | undefined;
  private heldItem: QVItemEntity = new QVNullItemEntity();
  private points = 0;
  private potentialPoints = 0;

  constructor(
    readonly index: number,
    /** Only the starting eleven have one. */
    public position?: QVSquadPositionDTO,
  ) {
    super();
  }

  get item(): QVItemEntity {
    return this.heldItem;
  }

  set item(item: QVItemEntity) {
    this.heldItem.onDataUpdated.unobserve(this);
    this.heldItem = item;
    item.onDataUpdated.observe(this, this.onItemUpdated);
  }

  /** From 0 to 3. */
  get chemistry(): number {
    return this.points;
  }

  set chemistry(points: number) {
    this.points = this.clamp(points);
  }

  /** What the chemistry would be with the player in position. */
  get potentialChemistry(): number {
    return this.potentialPoints;
  }

  set potentialChemistry(points: number) {
    this.potentialPoints = this.clamp(points);
  }

  get generalPosition(): PlayerPosition {
    return this.position?.typeId ?? NO_POSITION;
  }

  get uniquePosition(): number {
    return this.position?.id ?? NO_POSITION;
  }

  get generalPositionName(): string {
    return this.position?.typeName ?? '';
  }

  get uniquePositionName(): string {
    return this.position?.name ?? '';
  }

  get inPossiblePosition(): boolean {
    const { item } = this;
    if (item.isManager() || item.isCustomBrick()) return true;
    return item.isValid() && item.possiblePositions.includes(this.generalPosition);
  }

  getIndex(): number {
    return this.index;
  }

  getItem(): QVItemEntity {
    return this.item;
  }

  setItem(item: QVItemEntity): void {
    this.item = item;
  }

  getKitNumber(): number {
    return this.kitNumber;
  }

  setKitNumber(kitNumber: number): void {
    this.kitNumber = kitNumber;
  }

  getChemistry(): number {
    return this.chemistry;
  }

  setChemistry(points: number): void {
    this.chemistry = points;
  }

  setPosition(position: QVSquadPositionDTO | undefined): void {
    this.position = position;
  }

  getGeneralPosition(): PlayerPosition {
    return this.generalPosition;
  }

  getUniquePosition(): number {
    return this.uniquePosition;
  }

  getGeneralPositionName(): string {
    return this.generalPositionName;
  }

  getUniquePositionName(): string {
    return this.uniquePositionName;
  }

  getRequirement(): QVZDCPlayerRequirementDTO | undefined {
    return this.requirement;
  }

  setRequirement(requirement: QVZDCPlayerRequirementDTO | undefined): void {
    this.requirement = requirement;
  }

  isRegularBrick(): boolean {
    return this.requirement?.isRegularBrickType() ?? false;
  }

  isCustomBrick(): boolean {
    return this.requirement?.isCustomBrickType() ?? false;
  }

  /** Whether a challenge has taken the slot from the user. */
  isBrick(): boolean {
    return this.isRegularBrick() || this.isCustomBrick();
  }

  isValid(): boolean {
    return this.item.isValid();
  }

  override dealloc(): void {
    this.heldItem.onDataUpdated.unobserve(this);
    this.onDataUpdated.dealloc();
    super.dealloc();
  }

  private clamp(points: number): number {
    return Math.max(0, Math.min(points, QVSquadSlotEntity.SLOT_MAX_CHEMISTRY));
  }

  private onItemUpdated(_: object, item: QVItemEntity): void {
    this.onDataUpdated.notify(this, { item });
  }
}
