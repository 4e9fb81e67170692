/*
 * Holds the challenges of one set with a cursor over them, so controllers that share the model
 * agree on the selected one. `setZdcSet` fills it and comes first, since until then there is
 * neither a set nor a challenge to select. From then on the selection is a position in the sorted
 * list, whether it was set by index or by id.
 */
import { KXIterator } from '../../core/base/KXIterator.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';

/** The challenges of a set in their order, one of them selected. */
export class QVZDCChallengesViewModel extends QVViewModel {
  private readonly challenges = new KXIterator<QVZDCChallengeEntity>();
  private zdcSet: QVZDCSetEntity | undefined;

  setZdcSet(set: QVZDCSetEntity): void {
    this.zdcSet = set;
    // `toSorted` returns a new array, so the set keeps its own order. Priorities 3, 1, 2 are
    // listed as 1, 2, 3, which means an index here need not fit `set.getChallenges()`.
    this.challenges.resetCollection(set.getChallenges().toSorted((a, b) => a.priority - b.priority));
  }

  getZdcSet(): QVZDCSetEntity | undefined {
    return this.zdcSet;
  }

  getChallenges(): QVZDCChallengeEntity[] {
    return this.challenges.values();
  }

  getSelectedChallenge(): QVZDCChallengeEntity | undefined {
    return this.challenges.current();
  }

  /** -1 when there is none. */
  getSelectedChallengeId(): number {
    return this.getSelectedChallenge()?.id ?? -1;
  }

  setSelectedChallenge(id: number): void {
    this.setIndex(this.challenges.indexOf((challenge) => challenge.id === id));
  }

  /** -1 when all are done. */
  getFirstIncompleteChallengeIndex(): number {
    return this.challenges.indexOf((challenge) => !challenge.isCompleted());
  }

  getIndex(): number {
    return this.challenges.getIndex();
  }

  setIndex(index: number): void {
    this.challenges.setIndex(index);
  }
}
