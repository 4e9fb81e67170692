/*
 * Supplies what sets a ball's card apart from other club cards: its kind, the items it accepts,
 * its picture and its single text. Subclasses add the size.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { ClubItemView } from './ClubItemView.ts';

/** The card of a ball. */
export abstract class QVBallItemView extends ClubItemView {
  protected override get _kind(): string {
    return 'ball';
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isBall();
  }

  protected override _renderPicture(item: QVItemEntity): void {
    // The default ball goes along as the second choice, in case the item's own picture can't be
    // shown.
    const fallback = AssetLocationUtils.getBallImageUri(QVItemEntity.DEFAULT_BALL_ASSET_ID);
    this._showPicture(AssetLocationUtils.getBallImageUri(item.getStaticData().assetId), fallback);
  }

  protected override _getTexts(item: QVItemEntity): string[] {
    // The description serves as a text key here, so it has to pass through Localization.
    return [services.Localization.localize(item.getStaticData().description)];
  }
}
