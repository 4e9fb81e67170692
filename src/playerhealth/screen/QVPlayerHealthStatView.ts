/*
 * Shows one stat at full size, with its figures and, for counts, a graph and an input for the
 * limit. `showStat` first writes the texts, which empties the content, and then appends either the
 * play times or the count's parts in order. The limit's spinner and reset button both end in
 * `change`, which sends the new limit as the view's own event. The view neither stores the limit
 * nor redraws itself; new values appear when `showStat` is called again.
 */
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { isPhone } from '../../core/appMain.ts';
import { APP_YEAR_SHORT } from '../../core/constants/appConstants.ts';
import { GameSku } from '../../core/constants/GameSku.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { QVDonutGraphView } from '../../ui/controls/numbers/QVDonutGraphView.ts';
import { QVFlatButtonControl } from '../../ui/controls/QVFlatButtonControl.ts';
import type { QVPlayerHealthEntity } from '../QVPlayerHealthEntity.ts';
import { QVPlayerHealthStatEntity } from '../QVPlayerHealthStatEntity.ts';
import { createComparison, createFigure, describeLimit } from './figures.ts';
import { QVLimitStatInputSpinnerControl } from './QVLimitStatInputSpinnerControl.ts';
import './QVPlayerHealthStatView.css';

const { TIME_SPENT_CONSOLE, TIME_SPENT_SARV_APP, TIME_SPENT_WEB_APP } = PlayerHealthStatId;
const { DEFAULT_LIMIT, MAXIMUM_LIMIT } = QVPlayerHealthStatEntity;

/** One of the week's counts in full. Time is told by the places to play in; the others have a limit, which it sends when it is changed. */
export class QVPlayerHealthStatView extends KXTargetActionView {
  private __title!: HTMLElement;
  private __content!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'section.qv-player-health-stat-view.k-panel',
      el('header', (this.__title = el('h1'))),
      (this.__content = el('div.qv-player-health-stat-view--content')),
    );
  }

  setTexts(title: string, description: string): void {
    this.__title.textContent = title;
    // Replaces everything shown before, so it has to come ahead of the parts that are appended.
    this.__content.replaceChildren(el('p', description));
  }

  showStat(playerHealth: QVPlayerHealthEntity, stat: QVPlayerHealthStatEntity): void {
    const { Localization } = services;
    const title = Localization.localize(`playerHealth.tileTitle.${stat.id}`);
    this.setTexts(title, Localization.localize(`playerHealth.tileDescription.${stat.id}`));
    // The web stat stands for play time as a whole, so its figures come from the entity's totals
    // and not from `stat`.
    if (stat.id === TIME_SPENT_WEB_APP) this.showTimes(playerHealth);
    else this.showCount(stat);
  }

  private showTimes(playerHealth: QVPlayerHealthEntity): void {
    const { Localization } = services;
    const average = Localization.localizeTimeRemaining(playerHealth.getTotalTimeSpentWeeklyAvg());
    const total = Localization.localizeTimeRemaining(playerHealth.getCurrentTotalTimeSpent());
    const places = [TIME_SPENT_WEB_APP, TIME_SPENT_SARV_APP, TIME_SPENT_CONSOLE].map((id) => {
      // A place without a stat is shown with 0 seconds rather than left out.
      const seconds = playerHealth.getStatById(id)?.currentPeriodValue ?? 0;
      return createFigure(`playerHealth.label.${id}`, Localization.localizeTimeRemaining(seconds));
    });
    this.__content.append(
      el('div.qv-player-health-figures', createFigure('playerHealth.label.thisWeek', total), ...places),
    );
    this.showWeek(average, playerHealth.getTotalTimeSpentPercentChange());
    const sku = services.User.getPersona()?.sku ?? GameSku.UNKNOWN;
    // Without a known platform there is nothing to name in the note, so the times stand alone.
    if (sku === GameSku.UNKNOWN) return;
    const platform = VOQDataUtils.getLocalizedConsoleName(sku, Localization);
    const note = Localization.localize('playerHealth.tileNote.persona', [platform, APP_YEAR_SHORT]);
    this.__content.append(el('p.qv-player-health-stat-view--note', note));
  }

  private showCount(stat: QVPlayerHealthStatEntity): void {
    this.addDonutGraph(stat);
    this.showWeek(services.Localization.localizeNumber(stat.weeklyAverage), stat.percentChange);
    this.addLimitInput(stat.limit);
  }

  /**
   * Takes the average as finished text, because times and counts are formatted differently.
   */
  private showWeek(average: string, percentChange: number): void {
    this.__content.append(
      el(
        'div.qv-player-health-figures',
        createFigure('playerHealth.label.weeklyAvg', average),
        createComparison(percentChange),
      ),
    );
  }

  private addDonutGraph(stat: QVPlayerHealthStatEntity): void {
    const { Localization } = services;
    const { currentPeriodValue, limit } = stat;
    const graph = this._own(new QVDonutGraphView());
    graph.init();
    graph.setWidth(isPhone() ? 160 : 250);
    graph.toggleLabelDisplay(true);
    const isReached = stat.isLimitReached();
    if (isReached) {
      graph.setState(QVDonutGraphView.State.CAPPED);
      graph.setLabel(Localization.localize('playerHealth.label.limitReached'), '');
    }
    // The share is in per cent: 30 of 120 gives 25. With no limit, 30 / -1 would give -3000, which
    // is raised to 0. A limit of 0 counts as reached from the start, so it takes the 100 and is
    // never divided by.
    graph.setData([isReached ? 100 : Math.max(0, (100 * currentPeriodValue) / limit)]);
    graph.setStartLabel(
      Localization.localize('playerHealth.label.thisWeek'),
      Localization.localizeNumber(currentPeriodValue),
    );
    graph.setEndLabel(Localization.localize('playerHealth.label.limit'), describeLimit(limit));
    this.__content.append(graph.getRootElement());
  }

  private addLimitInput(limit: number): void {
    const { Localization } = services;
    const spinner = this._own(new QVLimitStatInputSpinnerControl());
    spinner.init();
    spinner.setAccessibleName(Localization.localize('playerHealth.label.setLimit'));
    // Has to be set before `setValue`, which compares the limit with it to decide whether the
    // field stays empty.
    spinner.unlimitedValue = DEFAULT_LIMIT;
    spinner.setPlaceholder(Localization.localize('playerHealth.inputPlaceholder.unlimited'));
    spinner.setDigitOnly(true);
    // 0 is a real limit, reached at once; having none is -1, which lies outside this range and is
    // shown by the empty field.
    spinner.setLimits(0, MAXIMUM_LIMIT);
    spinner.setValue(limit);
    // The spinner reports an object with `value`, while this view's own event carries the bare
    // number.
    spinner.addTarget(this, (_spinner, _event, { value }: { value: number }) => this.change(value), EventType.CHANGE);
    const reset = this._own(new QVFlatButtonControl());
    reset.init();
    reset.setText(Localization.localize('playerHealth.button.reset'));
    // Resetting makes sense only while there is a limit to take away.
    reset.setInteractionState(limit !== DEFAULT_LIMIT);
    // Goes the same way as a typed limit: listeners get -1 and need no separate event for the
    // reset.
    reset.addTarget(this, () => this.change(DEFAULT_LIMIT), EventType.TAP);
    this.__content.append(
      el(
        'div.qv-player-health-stat-view--limit',
        el('span.label', Localization.localize('playerHealth.label.setLimit')),
        spinner,
        reset,
      ),
    );
  }

  private change(limit: number): void {
    this._triggerActions(EventType.CHANGE, limit);
  }
}
