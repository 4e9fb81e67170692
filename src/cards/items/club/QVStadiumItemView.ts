/*
 * Draws a stadium's card and shows on it whether banners and tifos may be hung there. _createParts
 * builds the two signs, and renderItem sets them after the inherited rendering, so the parts must
 * be made before the first item arrives.
 */
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { el, type Child } from '../../../ui/base/el.ts';
import { ClubItemView } from './ClubItemView.ts';
import './QVStadiumItemView.css';

/** The card of a stadium, with signs for what can be hung up in it. */
export abstract class QVStadiumItemView extends ClubItemView {
  private __restrictedBanner!: HTMLElement;
  private __restrictedTifo!: HTMLElement;

  protected override get _kind(): string {
    return 'stadium';
  }

  protected override _createParts(): Child[] {
    this.__restrictedBanner = el('i.banner.iconClub');
    this.__restrictedTifo = el('i.tifo.iconClub');
    return [el('div.restricted', this.__restrictedBanner, this.__restrictedTifo)];
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isStadium();
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    super.renderItem(item, rarity);
    // Kept as a public step of its own, so the signs can be brought up to date without drawing the
    // whole card again.
    this.renderStadiumRestrictions(item);
  }

  renderStadiumRestrictions({ bannerRestricted, tifoRestricted }: QVItemEntity): void {
    // Passing true shows the sign, hence the negation: with bannerRestricted true and
    // tifoRestricted false, only the tifo sign is seen.
    DOMKit.toggleDisroroDezov(this.__restrictedBanner, !bannerRestricted);
    DOMKit.toggleDisroroDezov(this.__restrictedTifo, !tifoRestricted);
  }

  protected override _renderPicture(item: QVItemEntity): void {
    // The default stadium's picture is the second choice when the item's own can't be shown.
    const fallback = AssetLocationUtils.getStadiumImageUri(QVItemEntity.DEFAULT_ASSET_ID);
    this._showPicture(AssetLocationUtils.getStadiumImageUri(item.getStaticData().assetId), fallback);
  }

  protected override _getTexts(item: QVItemEntity): string[] {
    return [item.getStaticData().description];
  }
}
