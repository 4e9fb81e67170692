import { ZONE_ATTACKER_VALUE, ZONE_DEFENDER_VALUE, ZONE_MIDFIELDER_VALUE } from '../../core/constants/appConstants.ts';
import { PlayerPosition } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { repositories } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';

/** Whom each slot of a squad gets, by its index. */
type Lineup = (QVItemEntity | undefined)[];

const { CAM, CDM, CF, CM, GK, LB, LF, LM, LW, LWB, RB, RF, RM, RW, RWB, ST } = PlayerPosition;
const [DEFENDER, MIDFIELDER, ATTACKER] = [ZONE_DEFENDER_VALUE, ZONE_MIDFIELDER_VALUE, ZONE_ATTACKER_VALUE];

/** Who else will do where nobody plays the position itself. */
const partialFits: Readonly<Partial<Record<number, readonly PlayerPosition[]>>> = {
  [ST]: [CF],
  [CF]: [ST, CAM],
  [CAM]: [CM, CF],
  [CM]: [CAM, CDM],
  [CDM]: [CM],
  [LM]: [LF, LW],
  [LF]: [LW, LM],
  [LW]: [LF, LM],
  [RM]: [RF, RW],
  [RF]: [RW, RM],
  [RW]: [RF, RM],
  [LB]: [LWB],
  [LWB]: [LB],
  [RB]: [RWB],
  [RWB]: [RB],
};

function fits(item: QVItemEntity, target: number): boolean {
  if (target === DEFENDER) return item.prefersDefensePosition();
  if (target === MIDFIELDER) return item.prefersMidfieldPosition();
  if (target === ATTACKER) return item.prefersAttackerPosition();
  return item.possiblePositions.some((position) => position === target);
}

/**
 * Fills a squad from a list of players whose order says who is wanted most. Slot after slot takes the first one who fits,
 * so the starters come before the bench. Targets are positions or, on the bench, parts of the pitch.
 */
export class QVSquadBuilderViewModel extends QVViewModel {
  private readonly preferredSubPositions = [
    GK,
    DEFENDER,
    DEFENDER,
    MIDFIELDER,
    MIDFIELDER,
    ATTACKER,
    ATTACKER,
  ] as const;
  private readonly preferredResPositions = [DEFENDER, DEFENDER, MIDFIELDER, MIDFIELDER, ATTACKER] as const;

  /** Whoever is in the given squad keeps his or her place. */
  buildSquad(
    formationName: string,
    items: readonly QVItemEntity[],
    ignorePosition: boolean,
    squad?: QVSquadEntity,
  ): Lineup {
    const formation = repositories.Squad.getFormation(formationName);
    if (!formation || items.length === 0) return [];
    const targets = [...formation.generalPositions, ...this.preferredSubPositions, ...this.preferredResPositions];
    return this.generatePlayerCollection(targets, this.filterDuplicates(items, squad), ignorePosition, squad);
  }

  /** Of each player only the first card, and none of those who are in the squad. */
  filterDuplicates(items: readonly QVItemEntity[], squad?: QVSquadEntity): QVItemEntity[] {
    const kept: QVItemEntity[] = [];
    for (const item of items) {
      if (!this.containsVariationOfCard(item, kept) && !squad?.containsVariationOfCard(item)) kept.push(item);
    }
    return kept;
  }

  containsVariationOfCard(item: QVItemEntity, items: readonly QVItemEntity[]): boolean {
    return items.some((other) => other.compareResourceTo(item));
  }

  /** Takes the players whom it places out of the candidates. */
  generatePlayerCollection(
    targets: readonly number[],
    candidates: QVItemEntity[],
    ignorePosition: boolean,
    squad?: QVSquadEntity,
  ): Lineup {
    const bricks = squad?.getAllBrickIndices() ?? [];
    return targets.map((target, index) => {
      const slot = squad?.getSlot(index);
      if (slot && (slot.isValid() || bricks.includes(index))) return slot.item;
      return ignorePosition ? candidates.shift() : this.getBestPlayerForPos(target, candidates);
    });
  }

  getBestPlayerForPos(target: number, candidates: QVItemEntity[]): QVItemEntity | undefined {
    const best = this.findBestFitByPosition(target, candidates);
    const index = best < 0 ? this.findPartialFitForPos(target, candidates) : best;
    return index < 0 ? undefined : candidates.splice(index, 1)[0];
  }

  findBestFitByPosition(target: number, candidates: readonly QVItemEntity[]): number {
    return candidates.findIndex((item) => fits(item, target));
  }

  findPartialFitForPos(target: number, candidates: readonly QVItemEntity[]): number {
    const indices = (partialFits[target] ?? []).map((position) => this.findBestFitByPosition(position, candidates));
    return indices.find((index) => index >= 0) ?? -1;
  }
}
