/*
 * Claims the expired rewards through the view model and opens a popup with the result. The outcome
 * is returned in either case, so that the caller can deal with a failure.
 */
import type { Outcome } from '../../../../backend/requests/results.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { services } from '../../../../registries.ts';
import type { QVObjectivesViewModel } from '../../hub/QVObjectivesViewModel.ts';
import { showClaimedRewards } from '../parts/showClaimedRewards.ts';

/** Collects what a season that is over has left, and shows it. */
export async function collectSeasonRewards(
  viewModel: QVObjectivesViewModel,
): Promise<Outcome & { readonly isExplained: boolean }> {
  const { Localization } = services;
  const answer = await resultOf(viewModel.claimExpiredSeasonRewards());
  if (!answer.success) return answer;
  // An answer without data counts as one without rewards. The popup still opens then, with the
  // text for rewards that were claimed automatically.
  const rewards = answer.data?.rewards ?? [];
  const description = rewards.length > 0 ? 'objective.rewards.claimAlldescription' : 'objective.rewards.autoclaimed';
  showClaimedRewards(rewards, {
    title: Localization.localize('scmp.generic.rewards.title'),
    description: Localization.localize(description),
    button: Localization.localize('common.dialog.ok'),
  });
  return answer;
}
