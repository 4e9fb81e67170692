/*
 * Works out how a card is drawn: its rating tier, the number of its picture and the layers of its
 * artwork. The picture number comes from a chain of fallbacks in which `undefined` means "try the
 * next". The layers start from the defaults of a rarity, which the card's own replace by type, and
 * foil layers are added last. Lists are copied before they are changed or handed out, because
 * items may share them.
 */
import { CosmeticType, ItemRatingTier } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import { ItemLayerType, QVItemCosmeticLayerVO } from '../../reference/QVItemCosmeticLayerVO.ts';
import type { QVItemRarityDTO } from '../../reference/QVItemRarityDTO.ts';
import { readTeamName } from '../display/readTeamName.ts';
import { ItemConditions } from './ItemConditions.ts';

/**
 * Both limits belong to the lower tier: 64 is bronze, 65 and 74 are silver, 75 is gold.
 */
const HIGHEST_BRONZE_RATING = 64;
const HIGHEST_SILVER_RATING = 74;

/** The layers of a card's artwork. */
interface CombinedCosmetics {
  /** What is drawn. */
  readonly updated: QVItemCosmeticLayerVO[];
  /** The layers of the rarity that gave way to the card's own. */
  readonly overidden: QVItemCosmeticLayerVO[];
}

/** What an item looks like. */
export abstract class ItemLooks extends ItemConditions {
  /**
   * One fixed picture for each sort of sound, used when `getClubAssetId` finds no club.
   */
  static readonly AUDIO_ANTHEM_ASSET = 6871000;
  static readonly AUDIO_GOAL_ASSET = 6872000;
  static readonly AUDIO_NICKNAME_ASSET = 6873000;
  static readonly AUDIO_CHANT_ASSET = 6874000;

  // Shown when an item's own picture does not load
  static readonly DEFAULT_ASSET_ID = 0;
  static readonly DEFAULT_BALL_ASSET_ID = 1000;
  static readonly DEFAULT_MOWPATTERN_ASSET_ID = 1000;
  static readonly DEFAULT_BRONZE_ASSET_ID = 20000001;
  static readonly DEFAULT_SILVER_ASSET_ID = 20000002;
  static readonly DEFAULT_GOLD_ASSET_ID = 20000003;

  /**
   * Validity comes first, as an empty item with a rating of 0 would otherwise pass for bronze. The
   * rating checks below don't test it themselves.
   */
  getTier(): ItemRatingTier {
    if (!this.isValid()) return ItemRatingTier.NONE;
    if (this.isBronzeRating()) return ItemRatingTier.BRONZE;
    return this.isSilverRating() ? ItemRatingTier.SILVER : ItemRatingTier.GOLD;
  }

  isBronzeRating(): boolean {
    return this.rating <= HIGHEST_BRONZE_RATING;
  }

  isSilverRating(): boolean {
    return this.rating > HIGHEST_BRONZE_RATING && this.rating <= HIGHEST_SILVER_RATING;
  }

  isGoldRating(): boolean {
    return this.rating > HIGHEST_SILVER_RATING;
  }

  /** The number of its picture. */
  getItemAssetId(): number {
    // A ball skips the chain. For the rest the club must be asked before the subtype: an authentic
    // anthem of team 12 gives 12, while the other order would give the common anthem picture. `??`
    // passes on only a missing number, so a 0 would be kept.
    if (this.isBall()) return this._assetId;
    return this.getClubAssetId() ?? this.getSubTypeAssetId() ?? this.definitionId;
  }

  hasCosmetics(): boolean {
    return this.cosmetics.length > 0;
  }

  hasHyperCosmetics(): boolean {
    return this._hyperCosmeticDTOs.size > 0;
  }

  hasBakedCosmeticRarity(): boolean {
    return this.cosmeticRarity !== undefined;
  }

  /** -1 for a card without a foil. */
  getFoilSubtype(): number {
    return this._hyperCosmeticDTOs.get(CosmeticType.Foil)?.subtype ?? -1;
  }

  /**
   * Falls back to 0, whereas a missing foil gives -1.
   */
  getHiddenStatsSubtype(): number {
    return this._hyperCosmeticDTOs.get(CosmeticType.HiddenStats)?.subtype ?? 0;
  }

  /**
   * A fresh array, so a caller may reorder it without touching the item or the empty list that
   * items share; the layers in it are the same objects.
   */
  getCosmeticLayers(): QVItemCosmeticLayerVO[] {
    return [...this.cosmetics];
  }

  getCosmeticLayerByType(type: ItemLayerType): QVItemCosmeticLayerVO | undefined {
    return this.cosmetics.find((layer) => layer.type === type);
  }

  /**
   * Gives none, one or two layers, the fallback before the dynamic one. A layer needs both its
   * guid and its asset id; with either missing or empty it is left out.
   */
  getFoilCosmeticLayers(): QVItemCosmeticLayerVO[] {
    const foil = this._hyperCosmeticDTOs.get(CosmeticType.Foil);
    if (!foil || foil.subtype === -1) return [];
    const toLayer = (type: ItemLayerType, guid?: string, assetId?: string) =>
      guid && assetId ? [new QVItemCosmeticLayerVO({ type, guid, assetId })] : [];
    return [
      ...toLayer(ItemLayerType.FOIL_FALLBACK, foil.staticAssetGuid, foil.staticAssetId),
      ...toLayer(ItemLayerType.FOIL_DYNAMIC, foil.animatedAssetGuid, foil.animatedAssetId),
    ];
  }

  /** The rarity's layers, with the card's own in their places or after them. */
  getCombinedCosmetics({ defaultCosmetics }: Pick<QVItemRarityDTO, 'defaultCosmetics'>): CombinedCosmetics {
    // Copied, since the loop changes the list in place and the rarity's defaults serve other cards
    // too.
    const updated = [...defaultCosmetics];
    const overidden: QVItemCosmeticLayerVO[] = [];
    // With defaults of types A, B, C and own layers of types B and D, `updated` becomes A, own B,
    // C, own D, and `overidden` holds the default B. The search runs anew for each layer, so a
    // second own layer of one type replaces the first.
    for (const layer of this.cosmetics) {
      const place = updated.findIndex(({ type }) => type === layer.type);
      if (place === -1) updated.push(layer);
      else overidden.push(...updated.splice(place, 1, layer));
    }
    // Foil layers are appended without a search by type, so they displace nothing and never add to
    // `overidden`.
    return { updated: [...updated, ...this.getFoilCosmeticLayers()], overidden };
  }

  /** A club's own themes and sounds show its badge. */
  private getClubAssetId(): number | undefined {
    const isClubs = this.subtype === ItemSubType.VANITY_STADIUM_THEME || this.isAudioItem();
    if (!this.authenticity || !isClubs) return undefined;
    // Without a positive `teamId` the team is read from the item's name, which may generate the
    // static data. If that fails too, the warning is logged and the `undefined` sends
    // `getItemAssetId` on to the subtype.
    const team = this.teamId > 0 ? this.teamId : readTeamName(this.getStaticData().name);
    if (team === undefined) console.warn('Unable to find teamId on authentic item');
    return team;
  }

  /**
   * Goes by the subtype alone. Celebrations and mowing patterns take the number in their static
   * data; any other subtype gives `undefined`, which leaves `definitionId` as the picture.
   */
  private getSubTypeAssetId(): number | undefined {
    switch (this.subtype) {
      case ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC:
        return ItemLooks.AUDIO_ANTHEM_ASSET;
      case ItemSubType.VANITY_AUDIO_CROWD_CHANT:
        return ItemLooks.AUDIO_CHANT_ASSET;
      case ItemSubType.VANITY_AUDIO_GOAL_SCORE:
        return ItemLooks.AUDIO_GOAL_ASSET;
      case ItemSubType.VANITY_AUDIO_CLUB_NICKNAME:
        return ItemLooks.AUDIO_NICKNAME_ASSET;
      case ItemSubType.VANITY_PLAYER_CELEBRATION:
      case ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN:
        return this.getStaticData().assetId;
      default:
        return undefined;
    }
  }
}
