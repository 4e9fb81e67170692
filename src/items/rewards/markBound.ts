import { isBoundReward, type Reward } from '../rewardLine.ts';

/** Has a lock follow the line of a reward that can't be sold. */
export function markBound(line: HTMLElement, reward: Reward): void {
  line.classList.toggle('k-bound', isBoundReward(reward));
}
