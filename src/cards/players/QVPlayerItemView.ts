import type { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { ItemPile, ItemRatingTier, ItemViewSize, UIThemeVariation } from '../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Color } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import { type QVItemCosmeticLayerVO, ItemLayerType } from '../../items/reference/QVItemCosmeticLayerVO.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { getCosmeticSlot, toStillLayer } from '../canvas/cosmeticSlots.ts';
import { ItemAssetType } from '../canvas/ItemAssetType.ts';
import { QVItemAnimationCanvasDTO } from '../canvas/QVItemAnimationCanvasDTO.ts';
import { QVItemCanvasDTO } from '../canvas/QVItemCanvasDTO.ts';
import type { CardSlot } from '../CardSlot.ts';
import { QVAnimatedItemView } from '../QVAnimatedItemView.ts';
import { QVItemView } from '../QVItemView.ts';
import { conceptRarity } from './conceptRarity.ts';
import { placeOnCard } from './playerLayouts.ts';
import { QVItemPlayerCanvasView } from './QVItemPlayerCanvasView.ts';
import { QVItemPlayerStateIndicatorView } from './QVItemPlayerStateIndicatorView.ts';
import './QVPlayerItemView.css';

const { ANIMATION_DYNAMIC, VFX_DYNAMIC, ANIMATION_FOIL } = ItemAssetType;
const movingSlots: readonly ItemAssetType[] = [ANIMATION_DYNAMIC, VFX_DYNAMIC, ANIMATION_FOIL];
const BLACK: Color = { r: 0, g: 0, b: 0 };

/** What the cards of players share, whatever their size. */
export abstract class QVPlayerItemView extends QVAnimatedItemView {
  protected override _canvas!: QVItemPlayerCanvasView;
  protected __playerName!: HTMLElement;
  private _statusIndicator!: QVItemPlayerStateIndicatorView;
  private __playerRating!: HTMLElement;
  private __playerPosition!: HTMLElement;

  protected abstract get _size(): ItemViewSize;

  protected override _generate(): HTMLElement {
    const sizeClass = this._size === ItemViewSize.LARGE ? 'large' : 'small';
    return el(
      'div',
      { className: `${sizeClass} player item` },
      (this._canvas = this._own(new QVItemPlayerCanvasView())),
      el('div.qv-item-loader'),
      el('div.statusOverlay'),
      el('div.qv-item-player-status.qv-item-player-status--restricted'),
      el(
        'div.qv-item-view.qv-item-view--main',
        el(
          'div.playerOverview',
          (this.__playerRating = el('div.rating')),
          (this.__playerPosition = el('div.position')),
        ),
      ),
      (this.__playerName = el('div.name')),
      (this._statusIndicator = this._own(new QVItemPlayerStateIndicatorView())),
    );
  }

  override init(): void {
    super.init();
    this._canvas.init();
  }

  canRender(item: QVItemEntity): boolean {
    return item.isPlayer() && !item.isCustomBrick();
  }

  resetRender(): void {
    this.clearRenderClasses();
    this._statusIndicator.reset();
  }

  renderItem(item: QVItemEntity, ownRarity: QVItemRarityDTO, slot?: CardSlot): void {
    if (!item.isValid()) return;
    const isConcept = item.concept && this.renderConcept;
    const rarity = isConcept ? conceptRarity : ownRarity;
    const colors =
      this._size === ItemViewSize.LARGE
        ? rarity.getLargeColorMap(item.getTier())
        : rarity.getSmallColorMap(item.getTier());
    this.applyColors(colors);
    this._canvas.setSize(this._size);
    this._canvas.setColorMap(colors);
    this._canvas.renderConcept = isConcept;

    if (isConcept) this.setLocalShell(item, this._size);
    else this.setShell(item, this._size, rarity.getGuid());
    this.setPortrait(item);
    this.setRank(item);
    this.setOrigins(item, colors?.useLightCrest ?? true);
    this.setCosmeticUpgrades(item, rarity);

    this.renderRestriction(item);
    this.renderStatus(item, colors);
    this.__playerRating.textContent = String(item.rating);
    this.__playerPosition.textContent = this.getPositionName(item, slot);
    this.__playerName.textContent = item.getStaticData().name;
  }

  getAssetDimensions(type: ItemAssetType, dynamic = false, isLegend = false): QVItemCanvasDTO {
    const place = placeOnCard(type, this._size, isLegend);
    return movingSlots.includes(type)
      ? new QVItemAnimationCanvasDTO({ dynamic, ...place })
      : new QVItemCanvasDTO({ dynamic, ...place });
  }

  override setItemInfoState(state: UIItemInfoState): void {
    if (this._canvas.hasRendered) this._canvas.setState(state);
  }

  /** What has no picture shows the common one; without that the card does without it. */
  protected override onLoadAssetError(type: string, item: QVItemEntity): void {
    const address = this.getFallback(type, item);
    if (address) this.loadAsset(address, type, item, () => this.settleLayer(type, undefined, item));
    else this.settleLayer(type, undefined, item);
  }

  private getFallback(type: string, item: QVItemEntity): string | undefined {
    switch (type) {
      case ItemAssetType.MAIN:
        return AssetLocationUtils.getPortraitImageUri(this.getDefaultPortrait(item));
      case ItemAssetType.BADGE:
        return AssetLocationUtils.getBadgeImageUri(QVItemEntity.DEFAULT_ASSET_ID);
      case ItemAssetType.LEAGUE:
        return AssetLocationUtils.getLeagueImageUri(QVItemEntity.DEFAULT_ASSET_ID);
      case ItemAssetType.FLAG:
        return AssetLocationUtils.getFlagImageUri(QVItemEntity.DEFAULT_ASSET_ID);
      default:
        return undefined;
    }
  }

  private getDefaultPortrait(item: QVItemEntity): number {
    if (item.isBronzeRating()) return QVItemEntity.DEFAULT_BRONZE_ASSET_ID;
    return item.isSilverRating() ? QVItemEntity.DEFAULT_SILVER_ASSET_ID : QVItemEntity.DEFAULT_GOLD_ASSET_ID;
  }

  /** Reserves the layer's place and loads its picture into it. */
  private setLayer(type: ItemAssetType, address: string, item: QVItemEntity): QVItemCanvasDTO {
    const layer = this.getAssetDimensions(type, movingSlots.includes(type), item.isLegend());
    this.assets.set(type, layer);
    this.loadAsset(address, type, item);
    return layer;
  }

  private setPortrait(item: QVItemEntity): void {
    const address = AssetLocationUtils.getPortraitImageUri(item.databaseId);
    if (item.guidAssetId === '' || !item.isSpecial()) {
      this.setLayer(ItemAssetType.MAIN, address, item);
      return;
    }
    const actionShot = AssetLocationUtils.getPortraitImageUri(item.definitionId, item.guidAssetId);
    const { xPos, yPos, width, height } = this.getAssetDimensions(ItemAssetType.SHELL);
    this.assets.set(ItemAssetType.MAIN, new QVItemCanvasDTO({ dynamic: true, xPos, yPos, width, height }));
    this.loadAsset(actionShot, ItemAssetType.MAIN, item, () => this.setLayer(ItemAssetType.MAIN, address, item));
  }

  private setRank(item: QVItemEntity): void {
    if (item.hasRank())
      this.setLayer(ItemAssetType.RANK, AssetLocationUtils.getPlayerRatingUri(item.rankId), item);
  }

  private setOrigins(item: QVItemEntity, isLight: boolean): void {
    const theme = isLight ? UIThemeVariation.LIGHT : UIThemeVariation.DARK;
    const league = AssetLocationUtils.getLeagueImageUri(item.leagueId, theme);
    this.setLayer(ItemAssetType.FLAG, AssetLocationUtils.getFlagImageUri(item.nationId, UIThemeVariation.DARK), item);
    if (item.isLeagueHeroItem()) {
      this.setLayer(ItemAssetType.BADGE, league, item);
      return;
    }
    this.setLayer(ItemAssetType.BADGE, AssetLocationUtils.getBadgeImageUri(item.teamId, theme), item);
    if (!item.isLegend()) this.setLayer(ItemAssetType.LEAGUE, league, item);
  }

  private setCosmeticUpgrades(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    for (const layer of item.getCombinedCosmetics(rarity).updated) this.setCosmeticLayer(item, layer);
  }

  private setCosmeticLayer(item: QVItemEntity, { type: ownType, guid, assetId }: QVItemCosmeticLayerVO): void {
    const type = QVAnimatedItemView.areSpritesEnabled() ? ownType : toStillLayer(ownType);
    const slot = type !== undefined && getCosmeticSlot(type);
    if (!slot || (type === ItemLayerType.SFX && !this.renderSfx)) return;
    const layer = this.setLayer(slot, AssetLocationUtils.getCosmeticLayerUri({ type, guid, assetId }), item);
    if (layer instanceof QVItemAnimationCanvasDTO) {
      layer.shouldLoop = QVAnimatedItemView.shouldEnableAnimationLooping(type);
    }
  }

  private renderRestriction(item: QVItemEntity): void {
    if (item.concept || !this.renderRestrictions || item.pile === ItemPile.ANY) return;
    if (item.isInjured()) this.addRenderClass(QVItemView.CLASS.INJURED);
    else if (item.isSuspended()) this.addRenderClass(QVItemView.CLASS.SUSPENDED);
  }

  private renderStatus(item: QVItemEntity, colors?: { background: Color; roroDezovIcon: Color }): void {
    this.toggleClass(QVItemView.CLASS.LOAN, item.isLimitedUse());
    if (item.isMatchLimited()) this._statusIndicator.setLoan(item.loans);
    else if (item.isActiveInTimedEvolution()) this._statusIndicator.setActiveInTimedEvo();
    else if (item.isActiveInAcademy()) this._statusIndicator.setActiveInAcademy();
    else if (item.isAcademyGraduateWithStatUpgrade()) {
      this._statusIndicator.setAcademyGraduate(colors?.background ?? BLACK, colors?.roroDezovIcon ?? BLACK);
    }
  }

  private getPositionName(item: QVItemEntity, slot?: CardSlot): string {
    const position = slot?.inPossiblePosition ? slot.generalPosition : item.preferredPosition;
    return QVLocalizationUtil.positionIdToName(position, services.Localization, item.gender);
  }
}
