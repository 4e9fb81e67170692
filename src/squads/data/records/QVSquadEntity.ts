import type { Load } from '../../../backend/configuration/QVConfigurationDAO.ts';
import { SquadType } from '../../../backend/wire/squads.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { DEFAULT_RORODEZOV_ID } from '../../../core/constants/appConstants.ts';
import { TextUtils } from '../../../core/utils/TextUtils.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity, type ItemId } from '../../../items/records/QVItemEntity.ts';
import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import type { QVSquadChemCalculatorUtils } from '../chemistry/QVSquadChemCalculatorUtils.ts';
import type { QVSquadDAO, SquadSave } from '../requests/QVSquadDAO.ts';
import type { QVSquadTacticsEntity, TacticChange } from '../tactics/QVSquadTacticsEntity.ts';
import { TacticState, type TacticsProfileSlot } from '../tactics/tacticEnums.ts';
import type { QVSquadSlotEntity } from './QVSquadSlotEntity.ts';
import type { SquadOptions } from './SquadLineup.ts';
import { SquadScores } from './SquadScores.ts';

/** What has changed in a squad, with the values as they are now. */
export interface SquadChange {
  readonly slots?: readonly QVSquadSlotEntity[];
  readonly chemistry?: number;
  readonly rating?: number;
  readonly type?: SquadType;
  readonly formation?: QVSquadFormationDTO;
  readonly name?: string;
  readonly active?: boolean;
  readonly tactics?: TacticChange & { readonly mentality: QVSquadTacticsEntity };
}

/** In milliseconds. */
const LIFETIME = 300_000;

/** A squad: one of the club's, one for a challenge, or a team of the week. It is changed only by its own operations. */
export class QVSquadEntity extends SquadScores {
  readonly onDataUpdated = new KXObservable<[change: SquadChange]>();
  /** When the record last was as the back end's, in milliseconds. */
  private timestamp = 0;
  private changes = 0;
  private savedChanges = 0;
  private lastSave: Promise<void> = Promise.resolve();

  constructor(
    options: SquadOptions,
    private readonly squadDao: QVSquadDAO,
    chemCalculator: QVSquadChemCalculatorUtils,
  ) {
    super(options, chemCalculator);
    this.calculateChemistry();
    this.chemistry = options.chemistry ?? this.chemistry; // the back end's word counts until something changes
    if (this.getFieldPlayers().some(({ item }) => item.concept)) this.type = SquadType.CONCEPT;
    this.observeSlots();
  }

  /** Whether there are changes to save. */
  isModified(): boolean {
    return this.changes !== this.savedChanges;
  }

  /** Before a save; `markSaved` takes it afterwards. */
  getChangeCount(): number {
    return this.changes;
  }

  /** The back end has the squad as it was after so many changes. */
  markSaved(changeCount: number): void {
    this.setCacheTimestamp(Date.now());
    this.savedChanges = Math.max(changeCount, this.savedChanges); // a fresher record may have come meanwhile
  }

  /** Whether the squad has to be loaded anew. */
  isCacheExpired(): boolean {
    return Date.now() - this.timestamp > LIFETIME;
  }

  setCacheTimestamp(time: number): void {
    this.timestamp = time;
  }

  /** Answers the item that was in the slot; nothing when there is no such slot. */
  addItemToSlot(index: number, item: QVItemEntity): QVItemEntity | undefined {
    const slot = this.getSlot(index);
    if (slot.index < 0) return undefined;
    const { item: replaced } = slot;
    slot.item = item;
    this.finishChange([slot]);
    return replaced;
  }

  removeItemFromSlot(index: number): void {
    const slot = this.getSlot(index);
    if (slot.index >= 0) this.finishChange([this.empty(slot)]);
  }

  removeItem(wanted: number | QVItemEntity): void {
    const slot = this.getSlot(wanted);
    if (slot.isValid()) this.removeItemFromSlot(slot.index);
  }

  removePlayerById(itemId: ItemId): void {
    const slot = this.players.find(({ item }) => item.id === itemId);
    if (slot?.isValid()) this.removeItemFromSlot(slot.index);
  }

  /** Answers whether there was anything to remove. */
  removeAllItems(keepsManager = false): boolean {
    const slots = this.getNonBrickSlots(true).filter((slot) => slot.isValid());
    if (!keepsManager && this.hasManager()) slots.push(this.manager);
    if (slots.length > 0) this.finishChange(slots.map((slot) => this.empty(slot)));
    return slots.length > 0;
  }

  /**
   * Puts players into the slots whose indices are their places in the list, but nobody who is in the squad already. With
   * `clearsSlots` the slots that there is someone for are emptied first.
   */
  setPlayers(items: readonly (QVItemEntity | undefined)[], clearsSlots = false): void {
    const arrivals = this.getNonBrickSlots(true).flatMap((slot) => {
      const item = items[slot.index];
      return item?.isPlayer() ? { slot, item } : [];
    });
    const changed = new Set(clearsSlots ? arrivals.map(({ slot }) => this.empty(slot)) : []);
    for (const { slot, item } of arrivals) {
      if (this.containsVariationOfCard(item)) continue;
      slot.item = item;
      changed.add(slot);
    }
    if (changed.size > 0) this.finishChange([...changed]);
  }

  swapPlayersByIndex(a: number, b: number): void {
    const [one, other] = [this.players[a], this.players[b]];
    if (!one || !other) return;
    [one.item, other.item] = [other.item, one.item];
    [one.kitNumber, other.kitNumber] = [other.kitNumber, one.kitNumber];
    for (const { index, generalPosition } of [one, other]) {
      this.getActiveTactic()?.setInstructionsBySlotIndex(index, new QVPlayerRoleVO(generalPosition));
    }
    this.calculateChemistry();
    this._updateRating();
    if (this.isZDC()) this._updateType();
    this.markModified();
    this.announce([one, other]);
  }

  /** Takes over a fresher record of an item. There is nothing to save, as the back end has it already. */
  updateItem(item: QVItemEntity): void {
    const slot = this.getSlots().find((held) => held.isValid() && held.item.id === item.id);
    if (!slot) return;
    slot.item = item;
    this._recompute([slot]);
    this.announce([slot]);
  }

  setFormation(formation: QVSquadFormationDTO): void {
    if (this.formation?.id === formation.id) return;
    this._takeFormation(formation);
    const tactic = this.getActiveTactic();
    if (tactic) {
      tactic.setFormation(formation);
      this._assignRoles();
    }
    this.markModified();
    this.onDataUpdated.notify({ slots: this.getFieldPlayers(), chemistry: this.chemistry, formation });
  }

  /** Where one of the squads has the name already, it gets a number. */
  setName(name: string, squads: readonly { readonly name: string }[]): void {
    this.name = TextUtils.createSquadName(name, squads);
    this.markModified();
    this.onDataUpdated.notify({ name: this.name });
  }

  setActive(isActive: boolean): void {
    if (isActive === this._isActive) return;
    this._isActive = isActive;
    this.onDataUpdated.notify({ active: isActive });
  }

  deleteTacticProfile(slot: TacticsProfileSlot): void {
    const profile = this._mentalities.remove(slot);
    if (!profile) return;
    profile.onDataUpdated.unobserve(this);
    this.markModified();
  }

  /**
   * Takes over what a fresher record of the same squad says, and its slots and tactics when that was loaded with them.
   * Tactics that are still to be saved stay.
   */
  update(fresher: QVSquadEntity): void {
    const wasLoaded = this.isSquadLoaded();
    const { chemistry, rating, name, formation, type, valid, captain } = fresher;
    Object.assign(this, { chemistry, rating, name, formation, type, valid, captain });
    if (fresher.isSquadLoaded()) {
      if (fresher !== this) this.takeSlots(fresher);
      this.calculateChemistry();
    }
    if (!wasLoaded) return;
    this.onDataUpdated.notify({
      chemistry: this.chemistry,
      formation,
      name,
      rating,
      slots: [...this.players, this.manager],
      type,
    });
  }

  /** Saves everything but the tactics. One save waits for the other, so that the last one counts. */
  save(): Load<SquadSave> {
    const saved: Load<SquadSave> = new KXObservable();
    this.lastSave = this.lastSave.then(() => this.send(saved));
    return saved;
  }

  private async send(saved: Load<SquadSave>): Promise<void> {
    const { changes } = this;
    const answer = await resultOf(this.squadDao.save(this));
    saved.notify(answer);
    if (!answer.success) return;
    this.markSaved(changes);
    const updates = answer.response?.objectiveUpdates;
    if (updates) getDefaultDispatcher().notify(AppNotification.OBJECTIVE_UPDATE, this, updates);
    getDefaultDispatcher().notify(AppNotification.SQUAD_SAVE, this, { squad: this });
  }

  /** Empties the slot, but leaves it a card of the same kind. */
  private empty(slot: QVSquadSlotEntity): QVSquadSlotEntity {
    const type = slot.item.isManager() ? ItemType.MANAGER : ItemType.PLAYER;
    slot.item = new QVItemEntity({ type, chemStyle: DEFAULT_RORODEZOV_ID });
    return slot;
  }

  private finishChange(slots: readonly QVSquadSlotEntity[]): void {
    this._recompute(slots);
    this.markModified();
    this.announce(slots);
  }

  private takeSlots(other: QVSquadEntity): void {
    for (const slot of [...this.players, this.manager]) slot.dealloc();
    for (const slot of [...other.players, other.manager]) slot.onDataUpdated.unobserve(other);
    this.players = other.players;
    this.manager = other.manager;
    this.savedChanges = this.changes; // a save would undo what has changed elsewhere
    this.observeSlots();
    if (this.hasModifiedTactics()) return;
    for (const profile of other.getTacticMentalities()) {
      profile.onDataUpdated.unobserve(other);
      this.setTacticMentality(profile);
    }
    this.activeTacticSlot = other.activeTacticSlot;
  }

  private observeSlots(): void {
    for (const slot of [...this.players, this.manager]) slot.onDataUpdated.observe(this, this.onSlotUpdated);
  }

  private onSlotUpdated(_: object, slot: QVSquadSlotEntity): void {
    this.finishChange([slot]);
  }

  /** The squad plays as its active tactic says. */
  protected override _onTacticUpdated(
    _: object,
    profile: QVSquadTacticsEntity,
    { positionIds, ...change }: TacticChange,
  ): void {
    if (change.state === TacticState.ACTIVE) this.activeTacticSlot = profile.id;
    const isActive = profile === this.getActiveTactic();
    const formation = profile.getFormation();
    const isNewFormation = isActive && formation && this.formation && formation.id !== this.formation.id;
    if (isNewFormation) {
      this._takeFormation(formation);
      this.markModified();
    }
    if (isActive && change.instructions) this._assignRoles();
    if (isActive && positionIds) this.followSwap(profile, positionIds);
    this.onDataUpdated.notify({
      tactics: { mentality: profile, ...change },
      ...(isNewFormation && { formation }),
    });
  }

  /** The players change places themselves, so the tactic needs no other order for it. */
  private followSwap(profile: QVSquadTacticsEntity, [a, b]: readonly [number, number]): void {
    const order = profile.getPositions();
    profile.exchangePositions(a, b);
    this.swapPlayersByIndex(order[a]!, order[b]!);
  }

  private markModified(): void {
    this.changes += 1;
  }

  private announce(slots: readonly QVSquadSlotEntity[]): void {
    const { chemistry, rating, type } = this;
    this.onDataUpdated.notify({ slots, chemistry, rating, type });
  }
}
