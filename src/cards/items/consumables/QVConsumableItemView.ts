/*
 * Draws the card of a consumable other than a chemistry style, with a tab for the stack count.
 * renderItem runs the inherited rendering first, then writes the count and lets _setIcon mark the
 * icon. getImageUrl and _setIcon are hooks that the chemistry style card uses or replaces.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import type { ItemCardAssetId } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { services } from '../../../registries.ts';
import { el, type Child } from '../../../ui/base/el.ts';
import { ThingItemView } from '../things/ThingItemView.ts';
import './QVConsumableItemView.css';

/** The card of something to use on a player or a manager, with the number of those that the club has. */
export abstract class QVConsumableItemView extends ThingItemView {
  private __stackCount!: HTMLElement;

  protected override get _kind(): string {
    return 'consumable';
  }

  protected override _createParts(): Child[] {
    // renderItem writes to this element on each call, so a subclass that overrides _createParts
    // has to include the parent's parts.
    return [(this.__stackCount = el('div.infoTab'))];
  }

  override canRender(item: QVItemEntity): boolean {
    // Style modifiers are consumables too, but have a card class of their own; without the second
    // test both would accept them.
    return item.isConsumable() && !item.isStyleModifier();
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    super.renderItem(item, rarity);
    // An item that isn't a stack gets an empty tab, which also wipes the count of one drawn
    // before.
    this.__stackCount.textContent = item.isStack() ? String(item.stackCount) : '';
    this._setIcon(item);
  }

  getImageUrl(cardAssetId: number, assetId: number): string {
    return AssetLocationUtils.getConsumableImageUri(cardAssetId as ItemCardAssetId, assetId);
  }

  protected _setIcon(item: QVItemEntity): void {
    // Healing is tested first, and other kinds leave the icon without an extra class.
    if (item.isHealth()) this.addRenderClass('healing', this.__icon);
    else if (item.isManagerLeagueModifier()) this.addRenderClass('managerLeague', this.__icon);
  }

  protected override _renderPicture(item: QVItemEntity): void {
    this._showPicture(this.getImageUrl(item.getAssetId(), item.getStaticData().assetId));
  }

  protected override _getTexts(item: QVItemEntity): string[] {
    const { Localization: texts } = services;
    if (item.isManagerLeagueModifier()) {
      return [texts.localize('card.title.leaguechange'), QVLocalizationUtil.leagueIdToName(item.leagueId, texts)];
    }
    // Past the league modifiers only healing items have texts; the rest show none.
    if (!item.isHealth()) return [];
    const healsAll = item.subtype === ItemSubType.HEALING_ALL;
    return [
      texts.localize('card.title.healing'),
      `+${texts.localizeNumber(item.getStaticData().amount)}`,
      healsAll ? texts.localize('card.desc.healing.all.injuries') : '',
    ];
  }
}
