/*
 * Builds six pairs of label and value once, then only changes their texts. Both setters match
 * their list to the pairs by position, so labels and values must come in the same order.
 */
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVItemPlayerStatsView.css';

const STAT_NAMES = ['Pace', 'Shooting', 'Passing', 'Dribbling', 'Defending', 'Header'] as const;

interface Stat {
  readonly label: HTMLElement;
  readonly value: HTMLElement;
}

/** The six figures on the foot of a large card. */
export class QVItemPlayerStatsView extends KXView {
  /**
   * Filled by _generate, so the setters need the root to exist first.
   */
  private stats!: readonly Stat[];

  protected override _generate(): HTMLElement {
    this.stats = STAT_NAMES.map((name) => ({
      label: el('span', { className: `${name} statLabel` }),
      value: el('span', { className: `${name} statValue` }),
    }));
    return el(
      'div.item-view--player-stats',
      ...this.stats.map(({ label, value }) => el('div.item-view--player-stat', label, value)),
    );
  }

  setStatLabels(labels: readonly string[]): void {
    for (const [index, { label }] of this.stats.entries()) label.textContent = labels[index] ?? '';
  }

  /**
   * A missing figure leaves its place blank, while 0 is still shown as 0.
   */
  setStatValues(values: readonly number[]): void {
    for (const [index, { value }] of this.stats.entries()) value.textContent = String(values[index] ?? '');
  }
}
