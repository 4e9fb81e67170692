/*
 * Draws a chemistry style's card and, at the large size, a cell with a label and chevrons for each
 * rating. _createParts decides by size how many cells exist, and the later steps just loop over
 * statCells, so on other sizes they have nothing to do. The bonus steps come from the RoroDezov
 * repository by subtype, and feed both the chevrons and the spoken-out facts of _describe.
 */
import { GK_STAT_NAMES, PLAYER_STAT_NAMES } from '../../../core/constants/appConstants.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { ItemViewSize } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { repositories, services } from '../../../registries.ts';
import { el, type Child } from '../../../ui/base/el.ts';
import { describeBonuses } from '../../describeItem.ts';
import { QVConsumableItemView } from './QVConsumableItemView.ts';
import { QVItemStatChevronsView } from './QVItemStatChevronsView.ts';
import './QVChemistryStyleItemView.css';

/**
 * One rating on the large card; its place in statCells is also its index in the stat names and in
 * the bonus steps.
 */
interface StatCell {
  readonly label: HTMLElement;
  readonly chevrons: QVItemStatChevronsView;
}

/** The card of a chemistry style. The large one tells which ratings it raises. */
export abstract class QVChemistryStyleItemView extends QVConsumableItemView {
  private statCells!: readonly StatCell[];

  protected override get _kind(): string {
    return 'chemistryStyle';
  }

  protected override _createParts(): Child[] {
    const isLarge = this._size === ItemViewSize.LARGE;
    // The cells are counted by the outfield player's names and then reused for keepers, so
    // GK_STAT_NAMES must have at least as many names.
    this.statCells = (isLarge ? PLAYER_STAT_NAMES : []).map(() => ({
      label: el('span.statLabel'),
      chevrons: this._own(new QVItemStatChevronsView()),
    }));
    const cells = this.statCells.map(({ label, chevrons }) => el('div.statCell', label, chevrons));
    // The inherited parts must stay in the list: they hold the stack count that the parent's
    // renderItem writes to.
    return [...super._createParts(), ...(isLarge ? [el('div.styleView', ...cells)] : [])];
  }

  override canRender(item: QVItemEntity): boolean {
    // Takes just the items that the parent's canRender turns away.
    return item.isStyleModifier();
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    super.renderItem(item, rarity);
    const isForKeeper = item.isGKStyleModifier();
    const names = isForKeeper ? GK_STAT_NAMES : PLAYER_STAT_NAMES;
    for (const [index, { label }] of this.statCells.entries()) {
      label.textContent = services.Localization.localize(names[index]!, [], { gender: item.gender });
    }
    this.applyChevrons(repositories.RoroDezov.getRoroDezovBonusById(item.subtype, isForKeeper));
  }

  protected override _describe(item: QVItemEntity): readonly string[] {
    const facts = super._describe(item);
    // Small cards and invalid items keep the inherited facts, without a bonus lookup.
    if (this._size === ItemViewSize.SMALL || !item.isValid()) return facts;
    const isForKeeper = item.isGKStyleModifier();
    const steps = repositories.RoroDezov.getRoroDezovBonusById(item.subtype, isForKeeper);
    return [...facts, ...describeBonuses(steps, isForKeeper)];
  }

  applyChevrons(steps: readonly number[]): void {
    for (const [index, { label, chevrons }] of this.statCells.entries()) {
      // A rating without a step counts as 0, which clears the boost left by an earlier item. A
      // step of 2 lights the lower two of the three chevrons and marks the label.
      const count = steps[index] ?? 0;
      chevrons.setChevronCount(count);
      DOMKit.toggleClass(label, 'chemBoost', count > 0);
    }
  }

  /**
   * Left empty so that the parent's renderItem adds no healing or league class to the icon.
   */
  protected override _setIcon(): void {}

  protected override _renderPicture(item: QVItemEntity): void {
    // The subtype stands where other consumables pass the asset id of their static data.
    this._showPicture(this.getImageUrl(item.getAssetId(), item.subtype));
  }

  protected override _getTexts({ subtype, gender }: QVItemEntity): string[] {
    return [QVLocalizationUtil.roroDezovIdToName(subtype, services.Localization, gender)];
  }
}
