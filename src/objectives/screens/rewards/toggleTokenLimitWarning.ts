import { services } from '../../../registries.ts';
import { QVWarningCardView } from '../../../ui/controls/texts/QVWarningCardView.ts';

/** Warns at the end of an element that another pass token would be lost, or no longer. Answers the card that stands there. */
export function toggleTokenLimitWarning(
  card: QVWarningCardView | undefined,
  on: boolean,
  place: HTMLElement,
): QVWarningCardView | undefined {
  if (on === (card !== undefined)) return card;
  card?.dealloc();
  if (!on) return undefined;
  const warning = new QVWarningCardView();
  warning.setWarningText(services.Localization.localize('meta.token.limit.warning'));
  place.append(warning.getRootElement());
  return warning;
}
