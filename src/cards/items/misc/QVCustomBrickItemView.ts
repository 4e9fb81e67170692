/*
 * Draws a squad place that asks for a player instead of holding one: three pictures for league,
 * club and nation, and a lock. It uses plain image views where other cards paint canvas layers, so
 * the inherited steps for reset, shell and layer places are overridden to do nothing or give an
 * empty place. renderItem only has to set the three addresses from the item's ids.
 */
import { localize } from '../../../core/texts/localize.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemViewSize, UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el } from '../../../ui/base/el.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { ItemAssetType } from '../../canvas/ItemAssetType.ts';
import { QVItemCanvasDTO } from '../../canvas/QVItemCanvasDTO.ts';
import { describeOrigin } from '../../describeItem.ts';
import { QVItemView } from '../../QVItemView.ts';
import './QVCustomBrickItemView.css';

const { DARK } = UIThemeVariation;

/** A place in a squad for which a challenge asks a player of some league, club and nation. */
export abstract class QVCustomBrickItemView extends QVItemView {
  private league!: KXImageView;
  private club!: KXImageView;
  private nation!: KXImageView;

  protected abstract get _size(): ItemViewSize;

  protected override _generate(): HTMLElement {
    this.league = this._own(new KXImageView());
    this.club = this._own(new KXImageView());
    this.nation = this._own(new KXImageView());
    const sizeClass = this._size === ItemViewSize.LARGE ? 'large' : 'small';
    return el(
      'div',
      { className: `${sizeClass} custom-brick item` },
      this.league,
      this.club,
      this.nation,
      el('i.lock.k-icon'),
    );
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isCustomBrick();
  }

  /**
   * Nothing needs clearing between items, since renderItem replaces all three addresses each time.
   */
  override resetRender(): void {}

  /** What is asked for has no rarity, and is never valid. */
  override renderShell(): void {}

  override renderItem({ leagueId, teamId, nationId }: QVItemEntity): void {
    // All three use the dark theme's pictures and are set without a fallback. The rarity that
    // renderItem is also called with is left out, as nothing here depends on it.
    this.league.src = AssetLocationUtils.getLeagueImageUri(leagueId, DARK);
    this.club.src = AssetLocationUtils.getBadgeImageUri(teamId, DARK);
    this.nation.src = AssetLocationUtils.getFlagImageUri(nationId, DARK);
  }

  protected override _describe(item: QVItemEntity): readonly string[] {
    // Replaces the inherited description instead of adding to it: first the label of the brick,
    // then the origin it asks for.
    return [localize('card.brick'), ...describeOrigin(item)];
  }

  /** There are no layers to place. */
  override getAssetDimensions(_type: ItemAssetType, dynamic = false): QVItemCanvasDTO {
    return new QVItemCanvasDTO({ dynamic, xPos: 0, yPos: 0, width: 0, height: 0 });
  }
}
