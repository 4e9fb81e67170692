import { localize } from '../../../core/texts/localize.ts';
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';

/** What a player's share in a club's, league's or nation's chemistry comes to; it may also not be there. */
const ContributionState = textEnum({
  COUNTED: 'counted',
  /** It would count with the player in position. */
  POTENTIAL: 'potential',
  POSITIVE: 'positive',
  NEGATIVE: 'negative',
  NONE: '',
});
type ContributionState = EnumValue<typeof ContributionState>;

const { COUNTED, POTENTIAL, POSITIVE, NEGATIVE, NONE } = ContributionState;

/** Two counts of contributions, as they are after a change and as they were before. */
interface Change {
  readonly after: number;
  readonly before: number;
}

export function createContributionIcon(state: ContributionState = COUNTED): HTMLElement {
  const icon = el('i.voq_icon.icon_player_faction');
  if (state !== NONE) icon.classList.add(state);
  return icon;
}

/** Says of each contribution, by its number from 0, whether it is there. */
export type ContributionJudge = (index: number) => ContributionState;

export function judgeByCounts(counted: number, potential: number): ContributionJudge {
  return (index) => (index < counted ? COUNTED : index < potential ? POTENTIAL : NONE);
}

export function judgeByChange({ after, before }: Change): ContributionJudge {
  return (index) => {
    if (index < after) return index < before ? COUNTED : POSITIVE;
    return index < before ? NEGATIVE : NONE;
  };
}

/** An icon for each contribution from the first number on, up to the second. */
export function createContributionIcons(start: number, end: number, judge: ContributionJudge): HTMLElement[] {
  return Array.from({ length: Math.max(0, end - start) }, (_, index) => createContributionIcon(judge(start + index)));
}

/** Of two states of the same club, league or nation, the one that there is. */
export function pickEntry(
  after: QVSquadParameterChemistryVO | undefined,
  before: QVSquadParameterChemistryVO | undefined,
): QVSquadParameterChemistryVO {
  const entry = after ?? before;
  if (!entry) throw new TypeError('There is nothing to compare');
  return entry;
}

/** Says in words what a group of icons shows, and how many more players would count in their positions. */
export function describeIcons(
  group: HTMLElement,
  textKey: string,
  counts: readonly number[],
  outOfPositionCount = 0,
): void {
  const facts = [localize(textKey, counts)];
  if (outOfPositionCount > 0) facts.push(localize('card.figure', [localize('card.outOfPosition'), outOfPositionCount]));
  group.role = 'img';
  group.ariaLabel = services.Localization.localizeList(facts);
}
