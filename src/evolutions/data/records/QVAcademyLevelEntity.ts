import { AcademySlotLevelState } from '../../../backend/wire/evolutions.ts';
import type { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemCosmeticLayerVO } from '../../../items/reference/QVItemCosmeticLayerVO.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { repositories } from '../../../registries.ts';
import type { QVAcademyAwardEntity } from './QVAcademyAwardEntity.ts';
import { QVAcademyAwardSelectionDTO } from './QVAcademyAwardSelectionDTO.ts';
import type { QVAcademyObjectiveEntity } from './QVAcademyObjectiveEntity.ts';

type Awards = readonly QVAcademyAwardEntity[];

interface AcademyLevelOptions {
  readonly id: number;
  readonly status: AcademySlotLevelState;
  readonly objectives: readonly QVAcademyObjectiveEntity[];
  readonly userSelectableAwards: KXHashTable<Awards>;
  readonly selectedAwardIndex: number;
  readonly boostedPlayer: QVItemEntity;
}

/** One step of an evolution. Level 0 is the player as he or she came. */
export class QVAcademyLevelEntity extends KXObject {
  readonly id: number;
  status: AcademySlotLevelState;
  /** In an evolution with a time limit the first one is the level's timer. */
  readonly objectives: readonly QVAcademyObjectiveEntity[];
  /** The awards from which the user can choose, by the number of the choice. */
  readonly userSelectableAwards: KXHashTable<Awards>;
  selectedAwardIndex: number;
  /** The player as this level leaves him or her. */
  boostedPlayer: QVItemEntity | undefined;

  constructor(options: AcademyLevelOptions) {
    super();
    this.id = options.id;
    this.status = options.status;
    this.objectives = options.objectives;
    this.userSelectableAwards = options.userSelectableAwards;
    this.selectedAwardIndex = options.selectedAwardIndex;
    this.boostedPlayer = options.boostedPlayer;
  }

  /** Those of the choice that the user has made. */
  get awards(): Awards {
    return this.userSelectableAwards.get(this.selectedAwardIndex) ?? [];
  }

  isComplete(): boolean {
    return this.status === AcademySlotLevelState.COMPLETED;
  }

  isInProgress(): boolean {
    return this.status === AcademySlotLevelState.IN_PROGRESS;
  }

  isNotStarted(): boolean {
    return this.status === AcademySlotLevelState.NOT_STARTED;
  }

  isClaimable(): boolean {
    return this.isInProgress() && this.objectives.every((objective) => objective.isCompleted());
  }

  getTimedObjective(): QVAcademyObjectiveEntity | undefined {
    return this.objectives[0];
  }

  getSelectedAward(): Awards {
    return this.awards;
  }

  getAwardSelection(): QVAcademyAwardSelectionDTO {
    return new QVAcademyAwardSelectionDTO(this.id, this.selectedAwardIndex);
  }

  /** The rarity that the player's card takes on with this level. */
  getVanityAward(): QVItemRarityDTO | undefined {
    const rarity = this.awards.find((award) => award.isRarity())?.value;
    return rarity ? repositories.Rarity.getRarity(rarity) : undefined;
  }

  getCosmetics(): readonly QVItemCosmeticLayerVO[] {
    return this.awards.find((award) => award.isCosmeticBonus())?.customLayers ?? [];
  }
}
