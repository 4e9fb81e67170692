/*
 * Builds the small labelled numbers of the player health screens and the text for a limit.
 * createComparison picks sign and arrow style from the difference and passes the finished text to
 * createFigure, which makes the elements.
 */
import { UIValueArrowStyle } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVPlayerHealthStatEntity } from '../QVPlayerHealthStatEntity.ts';
import './figures.css';

const { NEGATIVE_INCREASE, NONE, POSITIVE_DECREASE } = UIValueArrowStyle;

/** Keeps a sign before its number, also in Arabic. */
const leftToRight = (text: string): string => `\u2066${text}\u2069`;

/** A value above its label. */
export function createFigure(label: string, value: string, arrow: UIValueArrowStyle = NONE): HTMLElement {
  return el(
    'div.qv-player-health-figure',
    el('span', { className: `value ${arrow}` }, value),
    el('span.label', services.Localization.localize(label)),
  );
}

/** More than usual counts as bad here. */
export function createComparison(percent: number): HTMLElement {
  const { Localization } = services;
  // The number goes in without its sign, which is put in front of the localized text by hand: 50
  // becomes a plus and "50%" in the negative style, -25 a minus and "25%" in the positive one.
  // Zero gets neither sign nor arrow.
  const value = Localization.localize('common.percentage', [Localization.localizeNumber(Math.abs(percent))]);
  if (percent === 0) return createFigure('playerHealth.label.lastWeek', value);
  const [arrow, sign] = percent > 0 ? [NEGATIVE_INCREASE, '+'] : [POSITIVE_DECREASE, '−'];
  return createFigure('playerHealth.label.lastWeek', leftToRight(`${sign}${value}`), arrow);
}

export function describeLimit(limit: number): string {
  const { Localization } = services;
  // The default limit is a marker for "none" and must not reach the user as a number.
  return limit === QVPlayerHealthStatEntity.DEFAULT_LIMIT
    ? Localization.localize('playerHealth.inputPlaceholder.unlimited')
    : Localization.localizeNumber(limit);
}
