/*
 * Fills a tile with one stat's title, description and figures, and tags it once the stat's limit
 * is reached. `showStat` takes the figures from the entity's totals for play time, or from the
 * stat itself for other counts, and can be called again to show newer values. The tag and its
 * style are set up once, in `_generate` and `init`; later only its label changes.
 */
import { PlayerHealthStatId } from '../../backend/wire/playStats.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVLabelView } from '../../ui/controls/texts/QVLabelView.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import type { QVPlayerHealthEntity } from '../QVPlayerHealthEntity.ts';
import type { QVPlayerHealthStatEntity } from '../QVPlayerHealthStatEntity.ts';
import { createComparison, createFigure, describeLimit } from './figures.ts';
import './QVPlayerHealthTileView.css';

const { MATCHES_PLAYED, TIME_SPENT_WEB_APP } = PlayerHealthStatId;

/** One of the week's counts in short: this week, a usual one, and how they differ. */
export class QVPlayerHealthTileView extends QVTileView {
  /**
   * Names the stat on show; empty until `showStat` has run.
   */
  id = '';
  private _tag!: QVLabelView;

  protected override _generate(): HTMLElement {
    // The base tile's root is kept and extended, so the tag sits beside whatever the base class
    // has built.
    const root = super._generate();
    this._tag = this._own(new QVLabelView());
    root.classList.add('qv-player-health-tile-view');
    root.append(this._tag.getRootElement());
    return root;
  }

  override init(): void {
    super.init();
    this._tag.setRoundedCorner(QVLabelView.Rounded.BOTTOM_LEFT);
    this._tag.setStyle(QVLabelView.Style.WARNING);
  }

  /** The time on the web stands for all play time. Of matches there is no more to see. */
  showStat(playerHealth: QVPlayerHealthEntity, stat: QVPlayerHealthStatEntity): void {
    const { Localization } = services;
    const isTime = stat.id === TIME_SPENT_WEB_APP;
    const figures = isTime ? this.createTimes(playerHealth) : this.createCounts(stat);
    this.id = stat.id;
    this.title = Localization.localize(`playerHealth.tileTitle.${stat.id}`);
    this.setContent([
      el('p', Localization.localize(`playerHealth.tileDescription.${stat.id}`)),
      el('div.qv-player-health-figures', ...figures),
    ]);
    // The label is set in either case, so that a tag from an earlier call goes away when the limit
    // is raised or removed. With a limit of -1 it never appears.
    this._tag.setLabel(stat.isLimitReached() ? Localization.localize('playerHealth.label.limitReached') : '');
    this.setEnabled(stat.id !== MATCHES_PLAYED);
  }

  private createTimes(playerHealth: QVPlayerHealthEntity): HTMLElement[] {
    const { Localization } = services;
    const total = Localization.localizeTimeRemaining(playerHealth.getCurrentTotalTimeSpent());
    const average = Localization.localizeTimeRemaining(playerHealth.getTotalTimeSpentWeeklyAvg());
    return [
      createFigure('playerHealth.label.totalTime', total),
      createFigure('playerHealth.label.weeklyAvg', average),
      createComparison(playerHealth.getTotalTimeSpentPercentChange()),
    ];
  }

  /**
   * The average and the difference are worked out by the stat's getters: 300 packs in 4 finished
   * weeks average 75, so 90 this week is 20 per cent more.
   */
  private createCounts({
    currentPeriodValue,
    limit,
    weeklyAverage,
    percentChange,
  }: QVPlayerHealthStatEntity): HTMLElement[] {
    const { Localization } = services;
    // Count and limit share one figure; `describeLimit` supplies the second part, also when there
    // is no limit.
    const fraction = [Localization.localizeNumber(currentPeriodValue), describeLimit(limit)];
    return [
      createFigure('playerHealth.label.thisWeek', Localization.localize('common.fraction', fraction)),
      createFigure('playerHealth.label.weeklyAvg', Localization.localizeNumber(weeklyAverage)),
      createComparison(percentChange),
    ];
  }
}
