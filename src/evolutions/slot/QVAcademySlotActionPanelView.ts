/*
 * Shows the upgrades of an evolution with its requirements, objectives or training time, either
 * for the whole or for one level. Each render throws away the old sections and builds new ones,
 * then fills in the time. Between renders updateTime changes nothing but the text of the
 * countdown, and needs the same slot and level as the render before it. All rows pass through
 * addSection, which remembers them so that they can be deallocated at the next render or with the
 * view.
 */
import { textEnum } from '../../core/base/enums.ts';
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { QVObjectiveTaskCondensedView } from '../../objectives/screens/tasks/QVObjectiveTaskCondensedView.ts';
import { services } from '../../registries.ts';
import { el, type Child } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVAcademyUtils } from '../data/QVAcademyUtils.ts';
import type { QVAcademyAwardEntity } from '../data/records/QVAcademyAwardEntity.ts';
import type { QVAcademyLevelEntity } from '../data/records/QVAcademyLevelEntity.ts';
import type { QVAcademyObjectiveEntity } from '../data/records/QVAcademyObjectiveEntity.ts';
import type { QVAcademySlotEntity } from '../data/records/QVAcademySlotEntity.ts';
import { QVAcademySlotRequirementsView } from '../parts/QVAcademySlotRequirementsView.ts';
import { QVAcademyUpgradeViewFactory } from '../parts/QVAcademyUpgradeViewFactory.ts';
import { UpgradeSummary } from '../parts/UpgradeSummary.ts';
import './QVAcademySlotActionPanelView.css';

/** The seconds that a level still takes: all of them before it begins, none once it is done. */
function getTrainingTimeLeft(slot: QVAcademySlotEntity, level: QVAcademyLevelEntity): number {
  const timer = level.getTimedObjective();
  // A level without a timed objective takes no time, so it can go into the sum like the others.
  if (!timer || level.isComplete()) return 0;
  // The clock runs only for the level in progress of an active slot. Otherwise the full length
  // counts. A finished level, one with 100 seconds left and one of 600 that hasn't begun add up to
  // 0 + 100 + 600 = 700.
  return slot.isActive() && level.isInProgress() ? timer.calculateTimedEvoRemainingTime() : timer.multiplier;
}

/** What an evolution as a whole, or one of its levels, asks for and gives. */
export class QVAcademySlotActionPanelView extends KXTargetActionView {
  static readonly Event = textEnum({ PREVIEW_BIO: 'QVAcademySlotActionPanelView.Event.PREVIEW_BIO' });

  private __description!: HTMLElement;
  private __sections!: HTMLElement;
  private _bioButton!: QVGroupButtonControl;
  /**
   * Exists only while a section with a time is shown.
   */
  private __time: HTMLElement | undefined;
  /**
   * The rows on show, which this view has to deallocate itself.
   */
  private rows: KXView[] = [];

  protected override _generate(): HTMLElement {
    this._bioButton = this._own(new QVGroupButtonControl());
    this._bioButton.addClass('more');
    return el(
      'div.qv-academy-slot-action-panel-view',
      (this.__description = el('p.qv-academy-slot-action-panel-view--description')),
      (this.__sections = el('div.qv-academy-slot-action-panel-view--content')),
      el('div.qv-button-group', this._bioButton),
    );
  }

  override init(): void {
    super.init();
    this._bioButton.init();
    this._bioButton.addTarget(
      this,
      () => this._triggerActions(QVAcademySlotActionPanelView.Event.PREVIEW_BIO),
      EventType.TAP,
    );
  }

  /** Without a level it shows the whole evolution. */
  render(slot: QVAcademySlotEntity, level?: QVAcademyLevelEntity): void {
    const { Localization } = services;
    const { player } = slot;
    // Comes first, so that rows from the last render are deallocated and don't pile up.
    this.clear();
    this.__description.textContent = slot.slotDescription;
    // There is a bio to preview only with a valid player, and not for a vanity slot.
    this._bioButton.setDisplay(player.isValid() && !slot.isVanitySlot());
    this._bioButton.setText(Localization.localize('academy.slotpanel.viewpreviewbio', [], { gender: player.gender }));
    if (level) this.renderLevel(slot, level);
    else this.renderSummary(slot);
    // The time element is created empty, so this has to come after the sections. Otherwise it
    // would stay blank until the next tick.
    this.updateTime(slot, level);
  }

  /** To be called once a second. */
  updateTime(slot: QVAcademySlotEntity, level?: QVAcademyLevelEntity): void {
    // Callers can tick without checking whether a time is shown.
    if (!this.__time) return;
    // The whole evolution shows the sum of all its levels, and a level just its own time.
    const levels = level ? [level] : slot.levels;
    const seconds = levels.reduce((total, one) => total + getTrainingTimeLeft(slot, one), 0);
    this.__time.textContent = services.Localization.localizeTimeRemaining(seconds);
  }

  override dealloc(): void {
    // Goes before the base class takes the view down, while the sections are still there.
    this.clear();
    super.dealloc();
  }

  private clear(): void {
    // Splice empties the list and answers what was in it, so no row is deallocated twice if this
    // runs again.
    for (const row of this.rows.splice(0)) row.dealloc();
    this.__sections.replaceChildren();
    // Otherwise updateTime would go on writing to an element that is no longer in the panel.
    this.__time = undefined;
  }

  private renderSummary(slot: QVAcademySlotEntity): void {
    const { Localization } = services;
    // What a player has to meet is of interest only while the slot is still empty.
    if (slot.isEmpty()) this.renderRequirements(slot);
    // An award refers to its level by id, not by its position in the list.
    const findLevel = ({ level }: QVAcademyAwardEntity) => slot.levels.find(({ id }) => id === level);
    // The final value comes from the boosted player of the level that gives the award. For a stat
    // raised by several levels the summary asks with the last award, and so gets the player as
    // that level leaves him or her.
    const summary = new UpgradeSummary(
      slot.getAllSlotRewards(),
      (award) => QVAcademyUtils.getPlayerFinalStatValue(findLevel(award)?.boostedPlayer, award),
      slot.player.gender,
    );
    this.addSection('upgrades', Localization.localize('academy.slot.subtitle.upgrades'), summary.createRows());
    // The total appears only once the slot is active, unlike the time of a single level.
    if (slot.timed && slot.isActive()) this.addTime(Localization.localize('academy.slot.subtitle.timedevo'));
  }

  private renderLevel(slot: QVAcademySlotEntity, level: QVAcademyLevelEntity): void {
    const { Localization } = services;
    const { boostedPlayer, awards, objectives } = level;
    // An empty slot has no player whose gender the texts could follow.
    const gender = slot.isEmpty() ? GrammaticalGender.NEUTER : slot.player.gender;
    // Awards that the factory has no row for become an empty list and vanish, so no gaps are left.
    const upgrades = awards.flatMap((award) => {
      const finalValue = QVAcademyUtils.getPlayerFinalStatValue(boostedPlayer, award);
      return QVAcademyUpgradeViewFactory.createLevelStatRow(award, finalValue, gender) ?? [];
    });
    this.addSection('upgrades', Localization.localize('academy.slot.subtitle.upgrades'), upgrades);
    // A timed level shows its training time in place of the objectives.
    if (slot.timed) {
      // Levels are counted from 1 for the user: the first, at index 0, is titled with 1.
      const title = Localization.localize('academy.timedslot.timedLevelTitle', [slot.levels.indexOf(level) + 1]);
      this.addTime(title, level.getTimedObjective()?.description);
    } else {
      // With no objectives a single row says that there is nothing to do, so the section is never
      // blank.
      const tasks =
        objectives.length > 0 ? objectives.map((one) => this.createObjectiveRow(one)) : [this.createNoObjectivesRow()];
      this.addSection('objectives', Localization.localize('academy.slot.subtitle.objectives'), tasks);
    }
  }

  private renderRequirements({ eligibilityRequirements }: QVAcademySlotEntity): void {
    const { Localization } = services;
    const list = new QVAcademySlotRequirementsView();
    list.renderRequirements(eligibilityRequirements);
    const title =
      eligibilityRequirements.length > 0
        ? Localization.localize('academy.slot.req.description')
        : Localization.localize('academy.slot.req.empty-description');
    // The list goes in as a row, so that it is deallocated along with the others.
    this.addSection('requirements', title, [list]);
  }

  private createObjectiveRow(objective: QVAcademyObjectiveEntity): QVObjectiveTaskCondensedView {
    const row = new QVObjectiveTaskCondensedView();
    row.setTitle(objective.title);
    // The multiplier is the target that the progress is measured against.
    row.setProgress(objective.progress, objective.multiplier);
    if (objective.isCompleted()) row.setComplete();
    return row;
  }

  private createNoObjectivesRow(): QVObjectiveTaskCondensedView {
    const row = new QVObjectiveTaskCondensedView();
    row.setTitle(services.Localization.localize('academy.slot.noChallengeRequired'));
    return row;
  }

  private addTime(title: string, description = ''): void {
    // Kept in the field so that updateTime can reach it. It gets its text only there.
    this.__time = el('span.qv-academy-time-left.training');
    this.addSection('timed-evo', title, [], description, this.__time);
  }

  /**
   * Puts the title first, then the rows, then any further content, which for a time is the
   * description followed by the countdown.
   */
  private addSection(name: string, title: string, rows: readonly KXView[], ...content: Child[]): void {
    // Every row has to be noted here, since clear deallocates only what is in this list.
    this.rows.push(...rows);
    const section = el('section', el('h2', title), ...rows, ...content);
    // The name becomes the end of the class, as in "qv-academy-slot-action-panel-view--upgrades".
    section.className = `qv-academy-slot-action-panel-view--${name}`;
    this.__sections.append(section);
  }
}
