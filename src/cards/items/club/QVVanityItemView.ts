/*
 * Draws the card of a vanity item, whose look depends on its subtype. The subtype selects a style
 * class for the icon, the address of the picture and the second text. Pictures are tried one after
 * another: _renderPicture sets up the order and showFirst walks through it, moving on each time an
 * image fails to load.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { services } from '../../../registries.ts';
import { ClubItemView } from './ClubItemView.ts';
import './QVVanityItemView.css';

/**
 * Style class of the icon by subtype. A subtype without an entry isn't an error:
 * getVanityStyleFromSubtype gives it vanity--none, so a new subtype needs a line here to get an
 * icon style of its own.
 */
const styleClasses: ReadonlyMap<ItemSubType, string> = new Map([
  [ItemSubType.VANITY_TIFO_BASE, 'vanity--tifo_base'],
  [ItemSubType.VANITY_TIFO_BIG, 'vanity--tifo_big'],
  [ItemSubType.VANITY_TIFO_MOVING, 'vanity--tifo_moving'],
  [ItemSubType.VANITY_STADIUM_THEME, 'vanity--theme'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN, 'vanity--mow_pattern'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_LINE_COLOR, 'vanity--line_color'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE, 'vanity--goal_package'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_PROP, 'vanity--prop'],
  [ItemSubType.VANITY_STADIUM_BASE_STRUCTURE_COLOR, 'vanity--stucture_color'],
  [ItemSubType.VANITY_STADIUM_BASE_SEAT_COLOR, 'vanity--seat_color'],
  [ItemSubType.VANITY_PYROTECHNICS_FLAME_CANNON, 'vanity--flame_cannon'],
  [ItemSubType.VANITY_PYROTECHNICS_CONFETTI_CANNON, 'vanity--confetti_cannon'],
  [ItemSubType.VANITY_PYROTECHNICS_SPARKLER_CANNON, 'vanity--sparkler_cannon'],
  [ItemSubType.VANITY_PYROTECHNICS_FIREWORKS_CANNON, 'vanity--fireworks_cannon'],
  [ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC, 'vanity--anthem'],
  [ItemSubType.VANITY_AUDIO_GOAL_SCORE, 'vanity--goal_score'],
  [ItemSubType.VANITY_AUDIO_CLUB_NICKNAME, 'vanity--nickname'],
  [ItemSubType.VANITY_AUDIO_CROWD_CHANT, 'vanity--chant'],
  [ItemSubType.VANITY_PLAYER_CELEBRATION, 'vanity--celebration'],
  [ItemSubType.VANITY_TINTED_BANNER, 'vanity--tinted_banner'],
  [ItemSubType.VANITY_POLE_BANNER, 'vanity--pole_banner'],
  [ItemSubType.VANITY_CROWD_CARDS, 'vanity--crowd_cards'],
  [ItemSubType.VANITY_VIP_AREA, 'vanity--vip_area'],
]);

/** The card of something that dresses a stadium or sounds in it. */
export abstract class QVVanityItemView extends ClubItemView {
  protected override get _kind(): string {
    return 'vanity';
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isVanityItem();
  }

  getVanityStyleFromSubtype(subtype: ItemSubType): string {
    return styleClasses.get(subtype) ?? 'vanity--none';
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    super.renderItem(item, rarity);
    // Done after the inherited rendering, as an addition to what that has put on the icon.
    this.addRenderClass(this.getVanityStyleFromSubtype(item.subtype), this.__icon);
  }

  /** Where there is no picture of what a club has made its own, the club's badge stands for it. */
  protected override _renderPicture(item: QVItemEntity): void {
    const { subtype, authenticity } = item;
    const assetId = item.getItemAssetId();
    // For themes and audio items the asset id is itself used as the club's id, so their badge is
    // looked up by it; other items take the badge of their teamId.
    const isKnownByClub = subtype === ItemSubType.VANITY_STADIUM_THEME || item.isAudioItem();
    const badge = AssetLocationUtils.getBadgeImageUri(isKnownByClub ? assetId : item.teamId);
    const picture = AssetLocationUtils.getVanityImageUri(subtype, assetId, this._size);
    const isPattern = subtype === ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN;
    // Mow patterns have a default picture under an id of their own; the other subtypes share
    // DEFAULT_ASSET_ID.
    const commonId = isPattern ? QVItemEntity.DEFAULT_MOWPATTERN_ASSET_ID : QVItemEntity.DEFAULT_ASSET_ID;
    const common = AssetLocationUtils.getVanityImageUri(subtype, commonId, this._size);
    // With the common picture added below, an authentic theme tries badge, common; another
    // authentic item tries picture, badge, common; an item that isn't authentic tries picture,
    // common and never the badge.
    const own = authenticity && isKnownByClub ? [badge] : authenticity ? [picture, badge] : [picture];
    this.showFirst([...own, common], badge);
  }

  protected override _getTexts(item: QVItemEntity): string[] {
    const { Localization: texts } = services;
    // The subtype's value becomes part of the text key, so each subtype needs a matching text.
    return [texts.localize(item.getStaticData().name), texts.localize(`item.vanity.subtype${item.subtype}`)];
  }

  /** Shows the first of the pictures that loads. */
  private showFirst([address = '', ...others]: readonly string[], badge: string): void {
    // Compared anew at each try, so the class is on only while the badge is the picture in use and
    // goes off again if the badge fails and the common picture follows.
    this._mainImage.toggleClass('authentic', address === badge);
    // Set before src, so that a failure of this address already finds the right handler. Each
    // failure shortens the list by one: three addresses give at most three tries, and the last has
    // no handler, which ends the chain. Setting it each time also replaces the handler left by an
    // item drawn earlier.
    this._mainImage.onerror = others.length > 0 ? () => this.showFirst(others, badge) : undefined;
    this._mainImage.src = address;
  }
}
