/*
 * Builds the addresses of pictures from ids, without checking that a file exists. Addresses on the
 * content host start from the root folders that the base class gives, so they follow the
 * configuration at the time of the call; the app's own start with APP_FOLDER. Most methods only
 * fill in a file name, while kits, cosmetic layers and filters first look something up in a table
 * or repository. The static methods reach each other through "this", so they have to be called on
 * the class and not be passed around on their own.
 */
import { DataFileLocationUtils } from '../backend/configuration/DataFileLocationUtils.ts';
import type { KitType } from '../backend/wire/items.ts';
import { isPhone } from '../core/appMain.ts';
import { LanguageEnum, RegionEnum } from '../core/texts/localeEnums.ts';
import { repositories, services } from '../registries.ts';
import {
  EventTokenIconVariant,
  ItemCardAssetId,
  ItemRarity,
  ItemRatingTier,
  ItemViewSize,
  UIThemeVariation,
} from './enums/itemEnums.ts';
import { ItemSubType } from './enums/ItemSubType.ts';
import { ItemLayerType, type CosmeticLayer } from './reference/QVItemCosmeticLayerVO.ts';

/**
 * Folders below vanity/ on the content host, each with its closing slash because the file name is
 * put right behind it. Several subtypes share a folder, so their asset ids have to differ for them
 * to have different pictures.
 */
const vanityFolders: ReadonlyMap<ItemSubType, string> = new Map([
  [ItemSubType.VANITY_AUDIO_ANTHEM_MUSIC, 'audio/'],
  [ItemSubType.VANITY_AUDIO_GOAL_SCORE, 'audio/'],
  [ItemSubType.VANITY_AUDIO_CLUB_NICKNAME, 'audio/'],
  [ItemSubType.VANITY_AUDIO_CROWD_CHANT, 'audio/'],
  [ItemSubType.VANITY_PLAYER_CELEBRATION, 'celebration/'],
  [ItemSubType.VANITY_PYROTECHNICS_FLAME_CANNON, 'pyrotechnic/'],
  [ItemSubType.VANITY_PYROTECHNICS_CONFETTI_CANNON, 'pyrotechnic/'],
  [ItemSubType.VANITY_PYROTECHNICS_SPARKLER_CANNON, 'pyrotechnic/'],
  [ItemSubType.VANITY_PYROTECHNICS_FIREWORKS_CANNON, 'pyrotechnic/'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_GOAL_PACKAGE, 'goalpackage/'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_LINE_COLOR, 'linecolor/'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN, 'mowpattern/'],
  [ItemSubType.VANITY_STADIUM_BASE_PITCH_PROP, 'pitchprop/'],
  [ItemSubType.VANITY_STADIUM_BASE_SEAT_COLOR, 'seatcolor/'],
  [ItemSubType.VANITY_STADIUM_BASE_STRUCTURE_COLOR, 'stadiumcolor/'],
  [ItemSubType.VANITY_STADIUM_THEME, 'theme/'],
  [ItemSubType.VANITY_TIFO_BASE, 'tifo/'],
  [ItemSubType.VANITY_TIFO_BIG, 'tifo/'],
  [ItemSubType.VANITY_TIFO_MOVING, 'tifo/'],
  [ItemSubType.VANITY_CROWD_CARDS, 'crowdcard/'],
  [ItemSubType.VANITY_POLE_BANNER, 'polebanner/'],
  [ItemSubType.VANITY_TINTED_BANNER, 'tintedbanner/'],
  [ItemSubType.VANITY_VIP_AREA, 'viparea/'],
]);

/**
 * COIN_BOOST has no entry, as its picture belongs to the app and is dealt with before this table
 * is read.
 */
const miscFolders: ReadonlyMap<ItemSubType, string> = new Map([
  [ItemSubType.DRAFT_TOKEN, 'boost/draft/token/'],
  [ItemSubType.FREE_COINS, 'boost/coin/'],
  [ItemSubType.FREE_PACK, 'boost/pack/'],
]);

/** How the files of a layer begin. */
const cosmeticFiles: ReadonlyMap<ItemLayerType, string> = new Map([
  [ItemLayerType.EMBELLISHMENT, 'cards_bg_emb_'],
  [ItemLayerType.BG_FRAME, 'cards_bg_ef_'],
  [ItemLayerType.ANIMATION_DYNAMIC, 'itemAnimLayer_e_ss_'],
  [ItemLayerType.ANIMATION_FALLBACK, 'itemAnimLayer_e_'],
  [ItemLayerType.VFX_DYNAMIC, 'itemVFXLayer_e_ss_'],
  [ItemLayerType.VFX_FALLBACK, 'itemVFXLayer_e_'],
  [ItemLayerType.VFX_STATIC, 'itemStaticVFXLayer_e_'],
]);
/**
 * Kept apart from the table above because these files lie in the folder for hypercosmetics.
 * getCosmeticLayerUri tells by the table in which a type is found which folder to use.
 */
const foilFiles: ReadonlyMap<ItemLayerType, string> = new Map([
  [ItemLayerType.FOIL_DYNAMIC, 'foilAnimLayer_e_ss_'],
  [ItemLayerType.FOIL_FALLBACK, 'foilAnimLayer_e_si_'],
]);
/**
 * What to show in place of a moving layer when nothing may move. Types without an entry stay as
 * they are.
 */
const stillLayers: ReadonlyMap<ItemLayerType, ItemLayerType> = new Map([
  [ItemLayerType.ANIMATION_DYNAMIC, ItemLayerType.ANIMATION_FALLBACK],
  [ItemLayerType.VFX_DYNAMIC, ItemLayerType.VFX_FALLBACK],
  [ItemLayerType.FOIL_DYNAMIC, ItemLayerType.FOIL_FALLBACK],
]);

/**
 * A language may be added here only together with its logo files for both themes, as
 * getProductLogoUri then stops falling back to English.
 */
const languagesWithLogo: readonly LanguageEnum[] = [LanguageEnum.ENGLISH, LanguageEnum.FRENCH];

/**
 * Regions in which a kit marked as localized is replaced by its other version. They are compared
 * with the region of the current locale, so the language alone doesn't matter.
 */
const strictKitRegions: readonly string[] = [
  RegionEnum.FRANCE,
  RegionEnum.RUSSIA,
  RegionEnum.NETHERLANDS,
  RegionEnum.CZECH,
  RegionEnum.CHINA,
  RegionEnum.TAIWAN,
  RegionEnum.HONGKONG,
  RegionEnum.BRAZIL,
  RegionEnum.KOREA,
  RegionEnum.POLAND,
  RegionEnum.SAUDI_ARABIA,
  RegionEnum.TURKEY,
  RegionEnum.SWEDEN,
  RegionEnum.NORWAY,
  RegionEnum.DENMARK,
];

/**
 * getFilterImage also uses this beginning to tell the app's folders from those of the content
 * host. A folder in FILTER that starts with it is taken as the app's own.
 */
const APP_FOLDER = 'images/';

/**
 * Where the app's pictures and data files live. Those below `images/` are the app's own, all others the content host's.
 * What there is no picture of gets an address that names none, so that the view shows its fallback.
 */
export class AssetLocationUtils extends DataFileLocationUtils {
  /** The folders of the search filters' pictures. */
  static readonly FILTER = Object.freeze({
    AUTHENTICITY: 'images/SearchFilters/authenticity/',
    CLUB: 'clubs/dark/',
    COLOR: 'images/SearchFilters/color/',
    EVOLUTION_STATUS: 'images/SearchFilters/evolution-status/',
    FORMATION: 'formations/',
    LEAGUE: 'leagues/dark/',
    LEVEL: 'images/SearchFilters/level/',
    NATION: 'flags/dark/',
    POSITION: 'positions/',
    RORODEZOV: 'chemistrystyles/list/',
    QUALITY: 'images/SearchFilters/quality/',
    RARITY: 'images/SearchFilters/rarity/',
    TYPE: 'type/list/',
    VANITY_SECTION: 'images/SearchFilters/vanity-section/',
    VANITY: 'images/SearchFilters/vanity/',
    ICON_TRAIT: 'images/SearchFilters/traits/',
  });

  static getMobileItemImageRootDir(): string {
    return `${this.getItemImageRootDir()}mobile/`;
  }

  static getEventTokenAssetRootDir(): string {
    return `${this.getAssetRootDir()}eventtokens/`;
  }

  static getItemCosmeticsCDNDir(): string {
    return `${this.getItemImageRootDir()}cosmetics/`;
  }

  static getItemHyperCosmeticsCDNDir(): string {
    return `${this.getItemImageRootDir()}hypercosmetics/`;
  }

  static getItemCosmeticsLocalDir(): string {
    return `${APP_FOLDER}Items/`;
  }

  static getBadgeImageUri(teamId: number, theme?: UIThemeVariation): string {
    return this.getThemedImageUri('clubs', teamId, theme);
  }

  static getFlagImageUri(nationId: number, theme?: UIThemeVariation): string {
    return this.getThemedImageUri('flags', nationId, theme);
  }

  static getLeagueImageUri(leagueId: number, theme?: UIThemeVariation): string {
    return this.getThemedImageUri('leagues', leagueId, theme);
  }

  /** The guid is the folder of a special card's own picture. */
  static getPortraitImageUri(id: number, guid = ''): string {
    // The two forms differ in more than the folder. For id 20 the plain picture is
    // mobile/portraits/20.png, while with guid "ab" it is actionShot/ab/p20.png, outside mobile/
    // and with a "p" before the id.
    return guid === ''
      ? `${this.getMobileItemImageRootDir()}portraits/${id}.png`
      : `${this.getItemImageRootDir()}actionShot/${guid}/p${id}.png`;
  }

  static getBallImageUri(assetId: number): string {
    return `${this.getMobileItemImageRootDir()}balls/${assetId}.png`;
  }

  static getStadiumImageUri(assetId: number): string {
    return `${this.getMobileItemImageRootDir()}vanity/stadium/${assetId}.png`;
  }

  /** Some regions show a version of their own, which has a 4 in its name. */
  static getKitImageUri(type: KitType, teamId: number, year = 0): string {
    // A team that isn't known has no kits here. It still gets an address, just never the localized
    // one.
    const kits = repositories.TeamConfig.getTeam(teamId)?.kits ?? [];
    // Type and year both have to match. A localized kit of 2020 therefore has no effect on a
    // request without a year, which looks for year 0.
    const kit = kits.find((one) => one.type === type && one.year === year);
    const isLocalized = kit?.localized && this.checkStrictKitRegion(services.Localization.locale.region);
    // The 4 goes directly before the type. For type 0 of team 7 the name is j0_7_0.png, and in a
    // strict region j40_7_0.png if the kit is localized.
    return `${this.getMobileItemImageRootDir()}kits/j${isLocalized ? '4' : ''}${type}_${teamId}_${year}.png`;
  }

  static checkStrictKitRegion(region: string): boolean {
    return strictKitRegions.includes(region);
  }

  static getConsumableImageUri(cardAssetId: ItemCardAssetId, assetId: number): string {
    const folder = this.getMobileItemImageRootDir();
    // The first three kinds have one picture each, named after the kind, so the asset id is
    // ignored. For the styles it is the asset id that names the file, and players and goalkeepers
    // share the folder.
    switch (cardAssetId) {
      case ItemCardAssetId.HEALING:
      case ItemCardAssetId.MANAGER_LEAGUE:
      case ItemCardAssetId.POSITION_MODIFIER:
        return `${folder}consumables/${cardAssetId}.png`;
      case ItemCardAssetId.RORODEZOV_GK:
      case ItemCardAssetId.RORODEZOV_PLAYER:
        return `${folder}chemistrystyles/${assetId}.png`;
      default:
        // A folder without a file name, for kinds such as MANAGER_FORMATION.
        return folder;
    }
  }

  /** All sizes share it. */
  static getVanityImageUri(subtype: ItemSubType, assetId: number, _size?: ItemViewSize): string {
    // A subtype that the table lacks gets its picture looked for directly in vanity/. A tifo with
    // asset 12 is found at vanity/tifo/12.png.
    return `${this.getMobileItemImageRootDir()}vanity/${vanityFolders.get(subtype) ?? ''}${assetId}.png`;
  }

  static getMiscImageUri(subtype: ItemSubType, assetId: number, size: ItemViewSize = ItemViewSize.LARGE): string {
    // This has to come before the lookup, as there is a single picture for all coin boosts,
    // whatever the asset id and the size.
    if (subtype === ItemSubType.COIN_BOOST) return `${APP_FOLDER}coinBoost.png`;
    const folder = miscFolders.get(subtype) ?? '';
    // Only small pictures have a folder of their own. Pack 1 is at boost/pack/small/1.png when
    // small, and at boost/pack/1.png otherwise.
    return `${this.getMobileItemImageRootDir()}${folder}${size === ItemViewSize.SMALL ? 'small/' : ''}${assetId}.png`;
  }

  static getPlayerRatingUri(rankId: number): string {
    return `${this.getItemImageRootDir()}rankSymbol/rank${rankId}.png`;
  }

  static getEventTokenIconUri(assetId: number | string, variant: EventTokenIconVariant): string {
    // Every variant but RENDERED uses the "s" picture.
    const form = variant === EventTokenIconVariant.RENDERED ? 'l' : 's';
    return `${this.getEventTokenAssetRootDir()}${assetId}_${form}.png`;
  }

  /** The card behind everything else; all sizes share it. The level is 1 for people and special club items, else 0. */
  static getShellUri(_size: ItemViewSize, level: number, rarityId: number, tier: ItemRatingTier, guid: string): string {
    // The guid is the folder of a rarity's shells. An empty one gives "large", which is a fixed
    // folder name here and doesn't depend on the size passed in.
    const folder = `${this.getItemImageRootDir()}backgrounds/itemBGs/${guid || 'large'}/`;
    return `${folder}cards_bg_e_${level}_${rarityId}_${tier}.png`;
  }

  /** The app's own cards, for when the content host's don't load. */
  static getLocalShellUri(isConcept: boolean, rarityId: number, tier: ItemRatingTier, _size?: ItemViewSize): string {
    // Concept cards ignore the tier. For rarity 3 without a tier the names are
    // cards_bg_e_3_d_0.png for a concept and cards_bg_e_1_3_0.png otherwise.
    const form = isConcept ? `${rarityId}_d_0` : `1_${rarityId}_${tier}`;
    return `${this.getItemCosmeticsLocalDir()}cards_bg_e_${form}.png`;
  }

  static getCosmeticLayerUri(layer: CosmeticLayer, isStill = false): string {
    // A layer with no still form, or one that is still already, falls through to its own type. The
    // "||" would also skip a fallback type of 0, so those in the table must not be 0.
    const type = (isStill && stillLayers.get(layer.type)) || layer.type;
    // The one layer that the app brings itself. Its guid and asset id play no part and may be
    // empty.
    if (type === ItemLayerType.SFX) return `${this.getItemCosmeticsLocalDir()}cards_sfx_e_0.png`;
    const file = cosmeticFiles.get(type);
    if (file) return `${this.getItemCosmeticsCDNDir()}${layer.guid}/${file}${layer.assetId}.png`;
    const foil = foilFiles.get(type);
    // A type that neither table has gives an empty address instead of one with a broken name.
    return foil ? `${this.getItemHyperCosmeticsCDNDir()}${layer.guid}/${foil}${layer.assetId}.png` : '';
  }

  static getPackBackgroundImageUri(tier: number | string): string {
    return `${this.getAssetRootDir()}packs/images/web/packs_backgrounds_${tier}.png`;
  }

  static getPackForegroundImageUri(tier: number, design: number): string {
    return `${this.getAssetRootDir()}packs/images/web/packs_foregrounds_${tier}_${design}.png`;
  }

  static getBundleBackgroundImageUri(assetId: number | string): string {
    return `${this.getAssetRootDir()}packs/images/kc/backgroundWide_${assetId}.png`;
  }

  /** The picture of a squad challenge. */
  static getZedwickImageUri(assetId: number | string): string {
    return `${this.getAssetRootDir()}zdc/sarvel/challenges/images/zdc_challenge_image_${assetId}.png`;
  }

  static getSquadBuildingSetImageUri(assetId: number | string): string {
    return `${this.getAssetRootDir()}zdc/sarvel/sets/images/zdc_set_image_${assetId}.png`;
  }

  static getSquadBuildingRewardImageUri(assetId: number | string): string {
    // Phones get a separate file for the same reward, so each asset needs both.
    const form = isPhone() ? '_mobile' : '';
    return `${this.getAssetRootDir()}zdc/sarvel/sets/images/zdc_set_pickpack_image_${assetId}${form}.png`;
  }

  static getObjectiveGroupAssetUri(assetId: string, kind: 'header' | 'background'): string {
    return `${this.getAssetRootDir()}dynamicObjectives/groups/${assetId}/group_${kind}.png`;
  }

  /**
   * This drawing belongs to the app. The search filter for formations uses another one from the
   * content host, through FILTER.FORMATION.
   */
  static getFormationImageUri(formationId: number): string {
    return `${APP_FOLDER}formations/formation${formationId}.png`;
  }

  static getTacticFormationImageUri(formationId: number): string {
    return `${APP_FOLDER}tactics/formations/formation${formationId}.png`;
  }

  static getHomeBannerUri(id: string): string {
    return `${APP_FOLDER}tile/banners/rewardsbanner_${id}.png`;
  }

  /** The game's name as it is drawn in a language. */
  static getProductLogoUri(language: LanguageEnum, theme: UIThemeVariation = UIThemeVariation.LIGHT): string {
    const folder = theme === UIThemeVariation.DARK ? 'dark/' : '';
    // German, for example, has no logo and gets the English one, while French keeps its own. The
    // theme only changes the folder.
    const drawn = languagesWithLogo.includes(language) ? language : LanguageEnum.ENGLISH;
    return `${APP_FOLDER}logo/${folder}logo-sarvel-${drawn}.png`;
  }

  /**
   * Named after the subtype and not after an asset, for use where no particular item is at hand.
   */
  static getFilterPlaceholderImageUri(subtype: ItemSubType): string {
    return `${this.FILTER.VANITY}${subtype}.png`;
  }

  /**
   * The picture of a filter's value, or of "default" while nothing is chosen. The bucket tells apart equal values of
   * different searches.
   */
  static getFilterImage(folder: string, value: string | number, bucket?: number): string {
    // Rarity has to be handled first. Its folder begins with images/ too, so further down an id of
    // 3 would become a file name in that folder instead of the shell of rarity 3. A value such as
    // "default" becomes NaN here.
    if (folder === this.FILTER.RARITY) return this.getRarityFilterImage(Number.parseInt(String(value), 10));
    // The folder has to be one of the FILTER values, spelled exactly alike with its closing slash.
    if (!Object.values<string>(this.FILTER).includes(folder)) return '';
    // Buckets don't count for the app's own pictures.
    if (folder.startsWith(APP_FOLDER)) return `${folder}${value}.png`;
    // Compared with undefined because 0 is a bucket as well and gets its folder "0/". With bucket
    // 2, the default picture of TYPE is at type/list/2/default.png.
    const bucketFolder = bucket === undefined ? '' : `${bucket}/`;
    return `${this.getMobileItemImageRootDir()}${folder}${bucketFolder}${value}.png`;
  }

  private static getRarityFilterImage(id: number): string {
    // Written as a negation so that NaN is caught along with negative ids: NaN >= 0 is false,
    // whereas a plain "id < 0" would let it pass.
    if (!(id >= 0)) return `${this.FILTER.RARITY}any.png`;
    const rarity = repositories.Rarity.getRarity(id);
    // Looks at the rarity that was found, not at the id asked for. Whatever the repository answers
    // with the default rarity gets the app's own card.
    if (rarity.id === ItemRarity.DEFAULT) return this.getLocalShellUri(false, rarity.id, ItemRatingTier.NONE);
    // A rarity with levels has no shell without a tier, so gold stands for all of them.
    const tier = rarity.levels ? ItemRatingTier.GOLD : ItemRatingTier.NONE;
    return this.getShellUri(ItemViewSize.SMALL, 1, id, tier, rarity.getGuid());
  }

  private static getThemedImageUri(folder: string, id: number, theme: UIThemeVariation | undefined): string {
    // Without a theme the light picture is used.
    const form = theme === UIThemeVariation.DARK ? 'dark' : 'light';
    return `${this.getMobileItemImageRootDir()}${folder}/${form}/${id}.png`;
  }
}
