/*
 * Shows a chemistry style as one bar view for each figure, with its label below. The bar views are
 * made once and reused by every render, which sets their count from the style and their boost from
 * the player's chemistry. A large card adds the style's name and icon.
 */
import { GK_STAT_NAMES, PLAYER_STAT_NAMES } from '../../../core/constants/appConstants.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { repositories, services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { QVItemStatBarsView } from '../QVItemStatBarsView.ts';
import { createStyleIcon } from '../styleIcon.ts';
import { PlayerFaceView, type PlayerOnCard } from './PlayerFaceView.ts';

/** The player's chemistry style, and what it adds to the six figures. */
export class PlayerStyleFaceView extends PlayerFaceView {
  private bars!: readonly QVItemStatBarsView[];

  protected override get _name(): string {
    return 'style';
  }

  protected override _generate(): HTMLElement {
    // Keepers use the same bar views and differ just in labels, so GK_STAT_NAMES must have at
    // least as many names as PLAYER_STAT_NAMES.
    this.bars = PLAYER_STAT_NAMES.map(() => this._own(new QVItemStatBarsView()));
    return super._generate();
  }

  protected override _createContent({ item, isLarge, chemistry }: PlayerOnCard): Node[] {
    const { Localization: texts } = services;
    const { roroDezov: style, gender } = item;
    // The bonuses match the names by index, so both are chosen by whether the player is a keeper.
    const bonuses = repositories.RoroDezov.getRoroDezovBonusById(style, item.isGK());
    const names = item.isGK() ? GK_STAT_NAMES : PLAYER_STAT_NAMES;
    const cells = this.bars.map((bars, index) => {
      // A figure that the style has no bonus for gets 0, which also clears the bars of the player
      // before.
      bars.setBarCount(bonuses[index] ?? 0);
      // Without a breakdown the player counts as having no chemistry.
      bars.setChemistryBoost(chemistry?.chemistry ?? 0);
      return el('div.statCell', bars, el('span.statLabel', texts.localize(names[index]!, [], { gender })));
    });
    const table = el('div.statCells', ...cells);
    if (!isLarge) return [table];
    return [
      el('div.qv-item-view--title', QVLocalizationUtil.roroDezovIdToName(style, texts, gender)),
      createStyleIcon(style, item.isGK()),
      table,
    ];
  }
}
