/*
 * Shows the build-up styles as cards, with a title and description of its own. The cards come from
 * the base class, which gets this view's event names through `_events`; nothing is triggered here
 * directly.
 */
import { textEnum } from '../../core/base/enums.ts';
import { services } from '../../registries.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { StyleSelectView } from './StyleSelectView.ts';

/** How a team can build up its play. */
export class QVTacticsOffensiveStyleSelectView extends StyleSelectView {
  static readonly Event = textEnum({
    STYLE_CHANGE: 'QVTacticsOffensiveStyleSelectView.Event.STYLE_CHANGE',
    SAVE_TACTICS: 'QVTacticsOffensiveStyleSelectView.Event.SAVE_TACTICS',
  });

  protected override readonly _events = QVTacticsOffensiveStyleSelectView.Event;

  override init(): void {
    super.init();
    this._header.setTitle(services.Localization.localize('tactics.label.offensive'));
    this.setDescription(services.Localization.localize('tactics.buildUpStyle.description'));
  }

  /**
   * Passes `true` where the defensive view passes `false`.
   */
  setOffensiveOptions(options: readonly QVDataProviderEntryDTO[]): void {
    this._setOptions(options, true);
  }
}
