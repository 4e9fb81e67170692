/*
 * Draws the requirement lines of a challenge, with an optional last line for the number of
 * players. A render call only books an animation frame; the title, the rows and the two list-wide
 * classes are all written when that frame runs. Rows are built anew each time, so no state is kept
 * in them between renders.
 */
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import { isCheckable } from '../data/RequirementCheck.ts';

/** What a challenge asks for, each line ticked when the squad has it. */
export class QVZDCChallengeRequirementsView extends KXView {
  private __title!: HTMLElement;
  private __list!: HTMLElement;
  /**
   * Handle of the latest booked frame. It starts at 0, which cancelAnimationFrame ignores.
   */
  private frame = 0;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-zdc-challenge-requirements-view',
      (this.__title = el('h2')),
      (this.__list = el('ul.qv-zdc-challenge-requirements-view--list')),
    );
  }

  /** However often a squad changes at once, the lines are worked out once. */
  renderChallengeRequirements(challenge: QVZDCChallengeEntity, showPlayerCount = false): void {
    // Of several calls before the next frame, only the last one's arguments count. The challenge
    // is read inside the frame, so the lines show its state at that moment, not at the time of the
    // call.
    cancelAnimationFrame(this.frame);
    this.frame = requestAnimationFrame(() => {
      const title = challenge.isOneRequirementEnough ? 'zdc.requirements.oneOfThese' : 'zdc.requirements.challenge';
      this.__title.textContent = services.Localization.localize(title);
      this.__list.replaceChildren(...this.createRows(challenge, showPlayerCount));
      this.toggleClass('one-of-these', challenge.isOneRequirementEnough);
      // Without a squad there is nothing to tick: the lines say who can be handed in.
      this.toggleClass('unticked', challenge.isOneClickChallenge && !challenge.isCompleted());
    });
  }

  /** Without `complete` nobody knows yet. */
  generateRequirementListRow(text: string, complete: boolean | undefined, counter = -1): HTMLElement {
    const state = services.Localization.localize(complete ? 'zdc.requirements.met' : 'zdc.requirements.notMet');
    const row = el('li', complete === undefined ? '' : el('span.k-unseen', state), ' ', el('span', text));
    row.classList.toggle('complete', complete === true);
    row.classList.toggle('unknown', complete === undefined);
    // The default of -1 means no counter, while 0 is a real count and shows as "(0)".
    if (counter >= 0) row.dataset['after'] = `(${counter})`;
    return row;
  }

  override dealloc(): void {
    // A frame still waiting would otherwise write into a view that is already disposed of.
    cancelAnimationFrame(this.frame);
    super.dealloc();
  }

  /**
   * A completed challenge makes every requirement true, even one that cannot be checked. Otherwise
   * a checkable one gives its own result, and for the rest false || undefined stays undefined,
   * which marks the row as unknown.
   */
  private createRows(challenge: QVZDCChallengeEntity, showPlayerCount: boolean): HTMLElement[] {
    const rows = challenge.eligibilityRequirements.map((requirement) =>
      this.generateRequirementListRow(
        requirement.buildString(),
        challenge.isCompleted() || (isCheckable(requirement) ? challenge.isRequirementMet(requirement) : undefined),
        challenge.getRequirementCounter(requirement),
      ),
    );
    const { squad } = challenge;
    if (!squad || !showPlayerCount) return rows;
    const label = services.Localization.localize('zdc.requirements.numplayers', [squad.getNumOfRequiredPlayers()]);
    const count = this.generateRequirementListRow(label, squad.isSquadFull());
    count.classList.add('player-count');
    return [...rows, count];
  }
}
