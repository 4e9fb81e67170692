/*
 * Fills a description list with four pairs of label and value from one preset: its name, its
 * formation and its two styles.
 */
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';

/** What a manager's tactics hold. */
export class QVTacticsPresetInfoView extends KXView {
  protected override _generate(): HTMLElement {
    return el('dl.qv-tactics-preset-info-view');
  }

  /**
   * Expects the database name of the formation, which formationDbNameToName turns into the text to
   * show. The style ids become the last part of a text key: an offensive id of 2 would look up
   * tactics.style.offensive.2.
   */
  render(preset: QVTacticsProfileVO, formationName: string): void {
    const { Localization } = services;
    const rows = [
      [Localization.localize('tactics.presetpopup.label.tacticalpreset'), preset.name],
      [
        Localization.localize('tactics.presetpopup.label.formation'),
        QVLocalizationUtil.formationDbNameToName(formationName, Localization),
      ],
      [
        Localization.localize('tactics.presetpopup.label.offensive'),
        Localization.localize(`tactics.style.offensive.${preset.offensiveStyleId}`),
      ],
      [
        Localization.localize('tactics.presetpopup.label.defensive'),
        Localization.localize(`tactics.style.defensive.${preset.defensiveStyleId}`),
      ],
    ] as const;
    // Replacing the children lets a second call show another preset without leaving the old rows
    // behind.
    this.getRootElement().replaceChildren(
      ...rows.map(([label, value]) =>
        el(
          'div.qv-tactics-preset-info-view--row',
          el('dt.qv-tactics-preset-info-view--row-label', label),
          el('dd.qv-tactics-preset-info-view--row-value', value),
        ),
      ),
    );
  }
}
