/*
 * Draws one squad as a button with its formation, name, tag and stats, and reports a tap together
 * with the squad. The owner calls init, setSquad and render in this order. setSquad draws nothing
 * but observes the squad, so that each later update runs render again until dealloc or another
 * squad ends it.
 */
import { UIState } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { FormationBoardView } from './FormationBoardView.ts';
import { QVSquadStatsListDataView } from './QVSquadStatsListDataView.ts';
import './QVSquadTableCellView.css';

/** A squad in a list. It follows the squad's changes. */
export class QVSquadTableCellView extends KXTargetActionView {
  private squad: QVSquadEntity | undefined;
  /**
   * Made by the first render and reused by the later ones, which only set new values.
   */
  private stats: QVSquadStatsListDataView | undefined;
  private _board!: FormationBoardView;
  private __tagLabel!: HTMLElement;
  private __name!: HTMLElement;
  private __summary!: HTMLElement;
  private __formationLabel!: HTMLElement;
  private __formation!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._board = this._own(new FormationBoardView());
    return el(
      'button.qv-squad-table-cell-view',
      { type: 'button' },
      this._board,
      (this.__name = el('h3.qv-squad-table-cell-view--name.k-cut')),
      el(
        'div.qv-squad-table-cell-view--tag',
        el('span.label-container', el('i.icon_squad.voq_icon'), (this.__tagLabel = el('span.label'))),
      ),
      (this.__summary = el(
        'div.qv-squad-table-cell-view--summary',
        el(
          'div.summary-formation',
          (this.__formationLabel = el('span.qv-squad-summary-label')),
          (this.__formation = el('span.qv-squad-summary-value')),
        ),
      )),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  setSquad(squad: QVSquadEntity): void {
    // A cell can be given another squad. Without this, updates of the former one would go on
    // redrawing it.
    this.squad?.onDataUpdated.unobserve(this);
    this.squad = squad;
    squad.onDataUpdated.observe(this, this.render);
  }

  getSquad(): QVSquadEntity | undefined {
    return this.squad;
  }

  render(): void {
    const { Localization } = services;
    const { squad } = this;
    const formation = squad?.getFormation();
    this.__name.textContent = squad?.getName() ?? '';
    this.__formation.textContent = formation?.displayName ?? '';
    this.__tagLabel.textContent = Localization.localize('navbar.label.activesquad');
    this.__formationLabel.textContent = Localization.localize('squads.formation');
    this._board.setFormation(formation);
    this.stats ??= this.createStats();
    // Without a squad the name and formation are blank, and the tag and stats are left as they
    // are.
    if (!squad) return;
    // The tag needs a squad that is active and for which isTOTW is false. Where isTOTW is true,
    // even the active squad goes without the tag, and its chemistry is hidden.
    this.toggleClass('show-tag', squad.isActive() && !squad.isTOTW());
    this.stats.setChemistryDisplay(!squad.isTOTW());
    this.stats.setChemistry(squad.getChemistry());
    this.stats.setRating(squad.getRating());
  }

  override setInteractionState(on: boolean): void {
    // Has to be compared before the base method stores the new state, since afterwards there would
    // be no difference to see.
    const hasChanged = on !== this.isInteractionEnabled();
    super.setInteractionState(on);
    if (hasChanged) this.toggleClass(UIState.DISABLED, !on);
  }

  override dealloc(): void {
    this.squad?.onDataUpdated.unobserve(this);
    this.stats?.dealloc();
    super.dealloc();
  }

  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    // The section's handler reads the squad from this object, so the key has to stay the same on
    // both sides.
    this._triggerActions(EventType.TAP, { squad: this.squad });
  }

  private createStats(): QVSquadStatsListDataView {
    const stats = new QVSquadStatsListDataView();
    stats.init();
    // Goes into the summary, after the formation that _generate has put there.
    this.addSubview(stats, this.__summary);
    this.layoutSubviews();
    return stats;
  }
}
