/*
 * Draws a kit's card: the kit as the main picture, with a flag and a badge in an overview block
 * beside it. _createParts makes the two small image views and _renderPicture fills them, so the
 * parts must exist before an item is drawn. Each of the three pictures comes with a common one to
 * fall back on, built from DEFAULT_ASSET_ID.
 */
import { KitType } from '../../../backend/wire/items.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { QVStaticKitItemDataDTO } from '../../../items/records/display/QVStaticKitItemDataDTO.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { services } from '../../../registries.ts';
import { el, type Child } from '../../../ui/base/el.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { showPicture } from '../things/showPicture.ts';
import { ClubItemView } from './ClubItemView.ts';
import './QVKitItemView.css';

const { DEFAULT_ASSET_ID } = QVItemEntity;

/** The card of a kit, with the nation and the badge of its club. */
export abstract class QVKitItemView extends ClubItemView {
  private _flagImage!: KXImageView;
  private _badgeImage!: KXImageView;

  protected override get _kind(): string {
    return 'kit';
  }

  protected override _createParts(): Child[] {
    this._flagImage = this._own(new KXImageView());
    this._flagImage.addClass('flag');
    this._badgeImage = this._own(new KXImageView());
    this._badgeImage.addClass('badge');
    return [el('div.kitOverview', this._flagImage, this._badgeImage)];
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isKit();
  }

  protected override _renderPicture(item: QVItemEntity): void {
    const { nationId, teamId } = item;
    const staticData = item.getStaticData();
    // Only kit data is read for a kitType; an item with other static data is drawn as a home kit,
    // so an address can still be made.
    const type = staticData instanceof QVStaticKitItemDataDTO ? staticData.kitType : KitType.HOME;
    // The fallback keeps the type but drops the year: a home kit falls back to the default home
    // kit, whatever its season.
    this._showPicture(
      AssetLocationUtils.getKitImageUri(type, teamId, staticData.assetYear),
      AssetLocationUtils.getKitImageUri(type, DEFAULT_ASSET_ID),
    );
    showPicture(
      this._flagImage,
      AssetLocationUtils.getFlagImageUri(nationId),
      AssetLocationUtils.getFlagImageUri(DEFAULT_ASSET_ID),
    );
    showPicture(
      this._badgeImage,
      AssetLocationUtils.getBadgeImageUri(teamId),
      AssetLocationUtils.getBadgeImageUri(DEFAULT_ASSET_ID),
    );
  }

  protected override _getTexts(item: QVItemEntity): string[] {
    // The club's short name is looked up from teamId, while the description is shown as it stands,
    // without localizing.
    return [QVLocalizationUtil.teamIdToAbbr15(item.teamId, services.Localization), item.getStaticData().description];
  }
}
