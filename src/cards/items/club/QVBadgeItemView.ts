/*
 * Fills in a badge's card: it accepts badge items only and takes both the picture and the club's
 * name from the item's teamId.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { services } from '../../../registries.ts';
import { ClubItemView } from './ClubItemView.ts';

/** The card of a club's badge. */
export abstract class QVBadgeItemView extends ClubItemView {
  protected override get _kind(): string {
    return 'badge';
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isBadge();
  }

  protected override _renderPicture({ teamId }: QVItemEntity): void {
    // The default badge's address is built in the same way as the club's and handed along as the
    // second choice.
    const fallback = AssetLocationUtils.getBadgeImageUri(QVItemEntity.DEFAULT_ASSET_ID);
    this._showPicture(AssetLocationUtils.getBadgeImageUri(teamId), fallback);
  }

  protected override _getTexts({ teamId }: QVItemEntity): string[] {
    const { Localization: texts } = services;
    return [QVLocalizationUtil.teamIdToAbbr15(teamId, texts), texts.localize('card.desc.badge')];
  }
}
