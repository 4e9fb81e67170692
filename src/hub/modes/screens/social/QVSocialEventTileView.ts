/*
 * Shows one social event with its texts, the time left and a row for each requirement. The page
 * elements are made in _generate, so the setters work only after that. The owner sets the time
 * again whenever it should move on, while the requirements are filled in once. Their wording comes
 * from buildRequirementTexts; the tile decides which rows appear and which get a star.
 */
import { RushEligibilityAttribute } from '../../../../backend/wire/modes.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import type { QVRushEligibilityVO } from '../../social/QVRushEligibilityVO.ts';
import { QVSocialRequirementRowView } from './QVSocialRequirementRowView.ts';
import { buildRequirementTexts, type RequirementTexts } from './requirementTexts.ts';

/** These are counted in stars. */
const starred: readonly number[] = [RushEligibilityAttribute.WEAK_FOOT, RushEligibilityAttribute.SKILL_MOVES];

/** An event of the social mode, and who may play in it. */
export class QVSocialEventTileView extends KXTargetActionView {
  private __title!: HTMLElement;
  private __timeLabel!: HTMLElement;
  private __timeValue!: HTMLElement;
  private __description!: HTMLElement;
  private __requirements!: HTMLElement;
  private __requirementsTitle!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-social-event-tile-view',
      (this.__title = el('h2.qv-social-event-tile-view--title')),
      el(
        'div.qv-social-event-tile-view--time-remaining',
        (this.__timeLabel = el('span.qv-social-event-tile-view--time-remaining-label')),
        el('span.qv-social-event-tile-view--time-remaining-icon'),
        (this.__timeValue = el('span.qv-social-event-tile-view--time-remaining-value')),
      ),
      (this.__description = el('p.qv-social-event-tile-view--description.k-told')),
      (this.__requirements = el(
        'div.qv-social-event-tile-view--requirements',
        (this.__requirementsTitle = el('p.qv-social-event-tile-view--requirements-title')),
      )),
    );
  }

  set title(text: string) {
    this.__title.textContent = text;
  }

  set description(text: string) {
    this.__description.textContent = text;
  }

  set requirementsTitle(text: string) {
    this.__requirementsTitle.textContent = text;
  }

  set timeRemaining(seconds: number) {
    // The label is written together with the value, so setting the time is all a caller has to do.
    this.__timeLabel.textContent = services.Localization.localize('gamemodes.social.event.end.time');
    this.__timeValue.textContent = services.Localization.localizeTimeRemaining(seconds);
  }

  /**
   * Rows are added to those already there and never taken away, so a second call on the same tile
   * would list everything twice.
   */
  generateRequirements(requirements: readonly QVRushEligibilityVO[]): void {
    // An empty list gets a row that says so, and the loop below then has nothing to do.
    if (requirements.length === 0) this.generateNoRequirementRow();
    for (const requirement of requirements) {
      const texts = buildRequirementTexts(requirement);
      // A requirement without a left label gets no row.
      if (texts.leftLabel) this.generateRequirementRow(texts, starred.includes(requirement.attribute));
    }
  }

  private generateRequirementRow({ leftLabel, rightLabel }: RequirementTexts, hasIcon: boolean): void {
    const row = this.addRow();
    row.label = leftLabel;
    // Without a value there is nothing to count, so the row ends with its label and gets no star.
    if (!rightLabel) return;
    row.value = rightLabel;
    row.setStarIcon(hasIcon);
  }

  private generateNoRequirementRow(): void {
    const row = this.addRow();
    row.label = services.Localization.localize('gamemodes.social.no.requirements');
    row.addClass('no-requirements');
  }

  private addRow(): QVSocialRequirementRowView {
    // The tile owns the row. It is appended behind the title of the requirements, so rows keep the
    // order in which they were added.
    const row = this._own(new QVSocialRequirementRowView());
    this.__requirements.append(row.getRootElement());
    return row;
  }
}
