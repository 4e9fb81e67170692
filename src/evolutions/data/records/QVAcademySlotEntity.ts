import { AcademyEligibilityAttribute } from '../../../backend/wire/evolutions.ts';
import { AcademySlotExclusivityType, AcademySlotState } from '../../../core/constants/academyEnums.ts';
import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import type { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import type { QVCurrencyVO } from '../../../core/constants/QVCurrencyVO.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import type { EvolutionStatRecord } from '../../../items/records/ItemRecord.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemCosmeticLayerVO } from '../../../items/reference/QVItemCosmeticLayerVO.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { repositories } from '../../../registries.ts';
import type { QVEvolutionEligibilityVO } from '../QVEvolutionEligibilityVO.ts';
import type { QVAcademyAwardEntity } from './QVAcademyAwardEntity.ts';
import type { QVAcademyLevelEntity } from './QVAcademyLevelEntity.ts';
import type { QVAcademyObjectiveEntity } from './QVAcademyObjectiveEntity.ts';
import { SlotSchedule, type SlotScheduleOptions } from './SlotSchedule.ts';

export interface AcademySlotOptions extends SlotScheduleOptions {
  readonly id: number;
  readonly slotName: string;
  readonly slotDescription: string;
  readonly categoryId: number;
  readonly timed: boolean;
  readonly isMultiChoice: boolean;
  readonly status: AcademySlotState;
  readonly exclusivityType: AcademySlotExclusivityType;
  readonly eligibilityRequirements: readonly QVEvolutionEligibilityVO[];
  readonly levels: readonly QVAcademyLevelEntity[];
  readonly academyTopRewards: readonly QVAcademyAwardEntity[];
  readonly rewardsDisplayTopCount: number;
  readonly totalRewardsCount: number;
  readonly player: QVItemEntity;
  readonly realPlayerId: ItemId;
  readonly rawPlayerAcademyAttributes?: readonly EvolutionStatRecord[];
  readonly currencies?: readonly QVCurrencyVO[];
}

/** How a player's card looks after an evolution. */
export interface FinalCosmetics {
  readonly rarity: QVItemRarityDTO | undefined;
  readonly cosmetics: readonly QVItemCosmeticLayerVO[];
}

const State = AcademySlotState;
const BASE_LEVEL = 0;

/** An evolution: a place for one player, who gets better with each of its levels. */
export class QVAcademySlotEntity extends SlotSchedule {
  readonly id: number;
  readonly slotName: string;
  readonly slotDescription: string;
  readonly categoryId: number;
  /** Whether its levels take nothing but time. */
  readonly timed: boolean;
  readonly isMultiChoice: boolean;
  readonly exclusivityType: AcademySlotExclusivityType;
  readonly eligibilityRequirements: readonly QVEvolutionEligibilityVO[];
  /** The player as he or she came. */
  readonly baseLevel: QVAcademyLevelEntity | undefined;
  readonly levels: readonly QVAcademyLevelEntity[];
  /** What the evolution as a whole is about. */
  readonly academyTopRewards: readonly QVAcademyAwardEntity[];
  readonly rewardsDisplayTopCount: number;
  readonly totalRewardsCount: number;
  /** Who is in it or, before it has begun, who the user thinks of. */
  player: QVItemEntity;
  /** The player in it; -1 while there is none. */
  realPlayerId: ItemId;
  /** What evolutions have made of the player, in the back end's words. */
  readonly rawPlayerAcademyAttributes: readonly EvolutionStatRecord[] | undefined;
  /** What has become of it since; the user is told once. */
  readonly subsequentStatusNotifications: AcademySlotState[] = [];
  /** What entering a player costs, by currency. */
  readonly prices = new KXHashTable<QVCurrencyVO>();
  /** The awards that the user has picked, level by level. */
  selections: readonly number[] = [];
  private state: AcademySlotState;

  constructor(options: AcademySlotOptions) {
    super(options);
    this.id = options.id;
    this.slotName = options.slotName;
    this.slotDescription = options.slotDescription;
    this.categoryId = options.categoryId;
    this.timed = options.timed;
    this.isMultiChoice = options.isMultiChoice;
    this.state = options.status;
    this.exclusivityType = options.exclusivityType;
    this.eligibilityRequirements = options.eligibilityRequirements;
    this.baseLevel = options.levels.find(({ id }) => id === BASE_LEVEL);
    this.levels = options.levels.filter(({ id }) => id !== BASE_LEVEL);
    this.academyTopRewards = options.academyTopRewards;
    this.rewardsDisplayTopCount = options.rewardsDisplayTopCount;
    this.totalRewardsCount = options.totalRewardsCount;
    this.player = options.player;
    this.realPlayerId = options.realPlayerId;
    this.rawPlayerAcademyAttributes = options.rawPlayerAcademyAttributes;
    for (const price of options.currencies ?? []) this.prices.set(price.type, price);
  }

  /** A pause ends with its time, before the back end is asked again. */
  get status(): AcademySlotState {
    const isPauseOver = this.hasCooldownTime() && this.getCooldownTimeRemaining() === 0;
    return this.state === State.ON_COOLDOWN && isPauseOver ? State.NOT_STARTED : this.state;
  }

  /** The records of the player show whether the evolution goes on. */
  set status(state: AcademySlotState) {
    this.state = state;
    if (!this.isStarted()) return;
    const previews = [this.baseLevel, ...this.levels].map((level) => level?.boostedPlayer);
    for (const item of [this.player, ...previews]) item?.setActiveInAcademy(this.isActive());
  }

  /** Whether it is too late for it. */
  get hidden(): boolean {
    if (this.status === State.NOT_STARTED && this.hasEnrollmentExpired()) return true;
    return this.hasEndTimeExpired() && !this.isClaimable();
  }

  isAvailable(): boolean {
    return this.status !== State.DISABLED && !this.isSlotComplete();
  }

  isSlotComplete(): boolean {
    return this.levels.every((level) => level.isComplete());
  }

  isEmpty(): boolean {
    return !this.player.isValid();
  }

  hasPreviewPlayer(): boolean {
    return this.status === State.NOT_STARTED && !this.isEmpty();
  }

  getPlayerItemId(): ItemId {
    return this.player.id || this.realPlayerId;
  }

  /** Whether entering a player costs something. */
  isLockedByPurchase(): boolean {
    return this.prices.find(({ amount }) => amount > 0) !== undefined;
  }

  getPrice(currency: GameCurrency): number {
    return this.prices.get(currency)?.amount ?? 0;
  }

  isGkExclusive(): boolean {
    return this.exclusivityType === AcademySlotExclusivityType.GOALKEEPER;
  }

  isOutfieldExclusive(): boolean {
    return this.exclusivityType === AcademySlotExclusivityType.OUTFIELD;
  }

  hasNoExclusivity(): boolean {
    return this.exclusivityType === AcademySlotExclusivityType.NONE;
  }

  meetsRequirements(item: QVItemEntity): boolean {
    return this.eligibilityRequirements.every((requirement) => requirement.meetsRequirements(item));
  }

  getRarityRequirement(): QVItemRarityDTO | undefined {
    const requirement = this.eligibilityRequirements.find(
      ({ attribute }) => attribute === AcademyEligibilityAttribute.RARITY,
    );
    const rarity = requirement?.targets[0];
    return ValueUtils.isNumber(rarity) ? repositories.Rarity.getRarity(rarity) : undefined;
  }

  getTotalLevels(): number {
    return this.levels.length;
  }

  /** The first one that is left or, when nothing is, the last one. */
  getCurrentLevel(): QVAcademyLevelEntity | undefined {
    return this.levels.find((level) => !level.isComplete()) ?? this.levels.at(-1);
  }

  /** Counted from 1. */
  getCurrentLevelNumber(): number {
    const current = this.getCurrentLevel();
    return current ? this.levels.indexOf(current) + 1 : 0;
  }

  getPreviousLevel(): QVAcademyLevelEntity | undefined {
    return this.levels[this.getCurrentLevelNumber() - 2] ?? this.baseLevel;
  }

  getCurrentLevelTimedObjective(): QVAcademyObjectiveEntity | undefined {
    return this.timed ? this.getCurrentLevel()?.getTimedObjective() : undefined;
  }

  hasClaimableLevel(): boolean {
    return this.getClaimableLevel() !== undefined;
  }

  getClaimableLevel(): QVAcademyLevelEntity | undefined {
    return this.levels.find((level) => level.isClaimable());
  }

  hasClaimablePendingReward(): boolean {
    return this.hasClaimableLevel() || this.isOrHasBecome(State.READY_FOR_REDEEM);
  }

  isClaimable(): boolean {
    return this.getRunningTimer()?.isCompleted() || this.hasClaimablePendingReward();
  }

  /** Whether time has finished a level, so that the back end has to be asked what comes next. */
  checkIfTimedSlotNeedUpdate(): boolean {
    const timer = this.getRunningTimer();
    if (!timer || this.status === State.NOT_STARTED) return false;
    return !timer.isCompleted() && timer.calculateTimedEvoRemainingTime() === 0;
  }

  /** Whether nothing is left of it once what there is has been claimed. */
  shouldBeRemovedAfterClaim(): boolean {
    return this.isOrHasBecome(State.EXPIRED, State.DISABLED_WITH_PROGRESS) || this.isSlotComplete();
  }

  isCancellable(): boolean {
    if (!this.isActive() || this.hasClaimableLevel()) return false;
    return this.timed ? !this.checkIfTimedSlotNeedUpdate() : Number(this.getPlayerItemId()) > 0;
  }

  getSlotRewardsPerLevel(levelId: number): QVAcademyAwardEntity[] {
    return [...(this.levels.find(({ id }) => id === levelId)?.awards ?? [])];
  }

  getAllSlotRewards(): QVAcademyAwardEntity[] {
    return this.levels.flatMap(({ awards }) => awards);
  }

  /** Whether it only changes how the player's card looks. */
  isVanitySlot(): boolean {
    const awards = this.getAllSlotRewards();
    return awards.length === this.getTotalLevels() && awards.every((award) => award.isRarity());
  }

  getVanityRarityDTO(): QVItemRarityDTO | undefined {
    const rarity = this.getAllSlotRewards().findLast((award) => award.isRarity())?.value;
    return rarity ? repositories.Rarity.getRarity(rarity) : undefined;
  }

  hasCosmeticRewards(): boolean {
    return this.levels.some((level) => level.getCosmetics().length > 0);
  }

  getFinalCosmetics(): FinalCosmetics {
    const last = this.levels.at(-1);
    if (!last) return { rarity: undefined, cosmetics: [] };
    const rarities = this.levels.flatMap((level) => level.getVanityAward() ?? []);
    return { rarity: rarities.at(-1) ?? this.getRarityRequirement(), cosmetics: last.getCosmetics() };
  }

  private isOrHasBecome(...states: AcademySlotState[]): boolean {
    return [this.status, ...this.subsequentStatusNotifications].some((state) => states.includes(state));
  }

  private getRunningTimer(): QVAcademyObjectiveEntity | undefined {
    return this.timed ? this.levels.find((level) => level.isInProgress())?.getTimedObjective() : undefined;
  }
}
