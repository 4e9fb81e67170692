import type { Load } from '../../../backend/requests/results.ts';
import { SquadType } from '../../../backend/wire/squads.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification } from '../../../core/base/AppNotification.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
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
  private isLedByTactics = false;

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

  /** Whether there are changes to save, other than in the tactics. */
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
    this.savedChanges = Math.max(changeCount, this.savedChanges); // all may have been undone meanwhile
    this.isLedByTactics &&= this.isModified();
  }

  hasUnsavedChanges(): boolean {
    return this.isModified() || this.hasModifiedTactics();
  }

  /** Whether one of the unsaved changes has come from the tactics. */
  followsTactics(): boolean {
    return this.isLedByTactics;
  }

  /** Has the next load replace everything, also what was changed and not saved. */
  forgetChanges(): void {
    this.savedChanges = this.changes;
    this.isLedByTactics = false;
    for (const profile of this.getTacticMentalities()) profile.setModified(false);
    this.setCacheTimestamp(0);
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

  /** Takes over a fresher record of an item. The back end has it already, but not what it does to the chemistry. */
  updateItem(item: QVItemEntity): void {
    const slot = this.getSlots().find((held) => held.isValid() && held.item.id === item.id);
    if (!slot) return;
    const { chemistry } = this;
    slot.item = item;
    this._recompute([slot]);
    if (this.chemistry !== chemistry) this.markModified();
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
   * Takes over what a fresher record of the same squad says, and its slots and tactics when that was loaded with them. While
   * something is still to be saved, it isn't fresher than this one.
   */
  update(fresher: QVSquadEntity): void {
    const wasLoaded = this.isSquadLoaded();
    if (wasLoaded && this.hasUnsavedChanges()) return;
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

  /** Sends everything but the tactics. Whoever saves a squad has the squad service do it, which sees to the rest. */
  save(): Load<SquadSave> {
    const { changes } = this;
    const save = this.squadDao.save(this);
    return save.observe(this, (_, answer) => {
      save.unobserve(this);
      if (answer.success) this.settle(changes, answer.response);
    });
  }

  private settle(changes: number, saved?: SquadSave): void {
    this.markSaved(changes);
    const updates = saved?.objectiveUpdates;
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
    this.observeSlots();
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
    const isNew = change.state === TacticState.ACTIVE && this.activeTacticSlot !== profile.id;
    if (isNew) this.activeTacticSlot = profile.id;
    const isActive = profile === this.getActiveTactic();
    const formation = change.formation || change.state === TacticState.ACTIVE ? profile.getFormation() : undefined;
    const isNewFormation = isActive && formation && this.formation && formation.id !== this.formation.id;
    this.isLedByTactics ||= isActive && Boolean(isNewFormation || isNew || positionIds);
    if (isNewFormation) {
      this._takeFormation(formation);
      this.markModified();
    }
    if (isNew) this.takePlaces(profile.getPositions());
    if (isActive && change.instructions) this._assignRoles();
    if (isActive && positionIds) this.followSwap(profile, positionIds);
    this.onDataUpdated.notify({
      tactics: { mentality: profile, ...change },
      ...(isNewFormation && { formation, chemistry: this.chemistry }),
    });
  }

  /** The starters change places; the list says who comes to each. In all of the user's tactics everybody stays in place. */
  private takePlaces(order: readonly number[]): void {
    const isOrder = new Set(order).size === order.length && order.every((index) => this.players[index]);
    if (!isOrder || order.every((index, place) => index === place)) return;
    const arrivals = order.map((index) => {
      const { item, kitNumber } = this.getSlot(index);
      return { item, kitNumber };
    });
    const slots = this.getFieldPlayers();
    for (const [place, slot] of slots.entries()) Object.assign(slot, arrivals[place]);
    for (const profile of this.getCustomizedTacticSlots()) profile.followPlayers(order);
    this.finishChange(slots);
  }

  /** The players change places themselves, so the tactic needs no other order for it. */
  private followSwap(profile: QVSquadTacticsEntity, [a, b]: readonly [number, number]): void {
    profile.exchangePositions(a, b);
    this.swapPlayersByIndex(a, b);
  }

  private markModified(): void {
    this.changes += 1;
  }

  private announce(slots: readonly QVSquadSlotEntity[]): void {
    const { chemistry, rating, type } = this;
    this.onDataUpdated.notify({ slots, chemistry, rating, type });
  }
}
