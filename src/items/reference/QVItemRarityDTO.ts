/*
 * Turns a rarity record into the rules and looks of its cards. The constructor derives flags, item
 * types, artwork layers and two sets of colour maps once; the colour getters then just pick the
 * map for a tier. Tiers matter only when `levels` is set, and the building and the reading of the
 * maps must agree on that. The artwork folder alone depends on the clock, so its getter can answer
 * differently later in the object's life.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { ItemRarity, ItemRatingTier, ItemType } from '../enums/itemEnums.ts';
import { readText } from '../records/reading/readValues.ts';
import { ItemLayerType, parseCosmeticLayers, type QVItemCosmeticLayerVO } from './QVItemCosmeticLayerVO.ts';
import { QVItemRarityColorMapDTO } from './QVItemRarityColorMapDTO.ts';

export interface RarityRecord {
  readonly id: number;
  readonly name: string;
  readonly guid?: string;
  /**
   * In milliseconds, as it is compared with `Date.now()`. When missing it becomes 0, which means
   * no embargo.
   */
  readonly embargoTime?: number;
  readonly levels: boolean;
  readonly shell: number;
  readonly version: number;
  readonly bigHead?: boolean;
  readonly hide?: boolean;
  /**
   * Only an explicit false makes the rarity tradeable; a missing value counts as untradable.
   */
  readonly untradable?: boolean;
  readonly vanityOnly?: boolean;
  readonly vanitySubTypeIds?: readonly number[];
  readonly defaultCosmetics?: string;
  readonly colors?: readonly number[];
  /** How many of the colours each tier has. */
  readonly colorsPerLevel?: number;
  /**
   * Eight places in the tier's colours, counted from 1, one for each part of the card, then a
   * ninth number that switches the light crest on when it isn't 0.
   */
  readonly lgColorIndices?: readonly number[];
  readonly smColorIndices?: readonly number[];
}

type ColorMaps = ReadonlyMap<ItemRatingTier, QVItemRarityColorMapDTO>;

const DEFAULT_COLORS = [0xffffff, 0xff00d4, 0x00f439];
/**
 * Gives the first default colour to the six parts from header to icon text, the second to the
 * background and the third to the dividers; the final 1 turns the light crest on.
 */
const DEFAULT_COLOR_INDICES = [1, 1, 1, 1, 1, 1, 2, 3, 1];
/**
 * The order counts: a tier's position here decides which slice of the colours it gets.
 */
const tiers = [ItemRatingTier.BRONZE, ItemRatingTier.SILVER, ItemRatingTier.GOLD];

const defaultRarity: RarityRecord = {
  id: ItemRarity.DEFAULT,
  name: 'DEFAULT',
  levels: false,
  shell: 0,
  version: 0,
  hide: true,
  untradable: false,
};

function makeColorMaps(record: RarityRecord, indices: readonly number[] = DEFAULT_COLOR_INDICES): ColorMaps {
  const { colors = DEFAULT_COLORS, colorsPerLevel = 0, levels } = record;
  // An empty list of colours leaves no maps, so the getters return undefined. A missing list takes
  // the default colours instead.
  if (colors.length === 0) return new Map();
  // The getters ask for NONE whenever `levels` is false, so the single map has to stand under that
  // key.
  if (!levels) return new Map([[ItemRatingTier.NONE, new QVItemRarityColorMapDTO(colors, indices)]]);
  return new Map(
    tiers.map((tier, index) => {
      // With two colours per level, silver at index 1 gets `slice(2, 4)`. The indices count within
      // this slice, so one list of indices serves all three tiers.
      const ownColors = colors.slice(index * colorsPerLevel, (index + 1) * colorsPerLevel);
      return [tier, new QVItemRarityColorMapDTO(ownColors, indices)];
    }),
  );
}

/** How cards of one rarity look, and which items may have it. */
export class QVItemRarityDTO extends KXObject {
  readonly id: number;
  readonly name: string;
  /** Whether there are bronze, silver and gold cards of it. */
  readonly levels: boolean;
  readonly shell: number;
  readonly version: number;
  readonly bigHead: boolean;
  readonly searchable: boolean;
  readonly tradeable: boolean;
  readonly itemTypes: readonly ItemType[];
  readonly itemSubTypes: readonly number[];
  readonly defaultCosmetics: readonly QVItemCosmeticLayerVO[];
  private readonly guid: string;
  private readonly embargoTime: number;
  private readonly largeColorMaps: ColorMaps;
  private readonly smallColorMaps: ColorMaps;

  /** Without a record it is the rarity of cards whose own one is unknown. */
  constructor(record: RarityRecord = defaultRarity) {
    super();
    // The default rarity stands in for unknown ones on any item, so it is let through here
    // whatever its id is compared with LOCK.
    const isForEveryItem = record.id < ItemRarity.LOCK || record.id === ItemRarity.DEFAULT;
    const specialTypes = record.vanityOnly ? [] : [ItemType.PLAYER];
    this.id = record.id;
    this.name = record.name;
    this.levels = record.levels;
    this.shell = record.shell;
    this.version = record.version;
    this.bigHead = record.bigHead === true;
    this.searchable = !record.hide;
    this.tradeable = record.untradable === false;
    this.itemTypes = isForEveryItem ? Object.values(ItemType) : specialTypes;
    this.itemSubTypes = record.vanitySubTypeIds ?? [];
    // The file may hold something other than text here, and the parser needs a string to split;
    // such a value mustn't cost the whole rarity.
    this.defaultCosmetics = parseCosmeticLayers(readText(record.defaultCosmetics) ?? '');
    this.guid = record.guid ?? '';
    this.embargoTime = record.embargoTime ?? 0;
    this.largeColorMaps = makeColorMaps(record, record.lgColorIndices);
    this.smallColorMaps = makeColorMaps(record, record.smColorIndices);
  }

  getLargeColorMap(tier: ItemRatingTier): QVItemRarityColorMapDTO | undefined {
    return this.largeColorMaps.get(this.levels ? tier : ItemRatingTier.NONE);
  }

  getExpColorMap(tier: ItemRatingTier): QVItemRarityColorMapDTO | undefined {
    return this.getLargeColorMap(tier);
  }

  getSmallColorMap(tier: ItemRatingTier): QVItemRarityColorMapDTO | undefined {
    return this.smallColorMaps.get(this.levels ? tier : ItemRatingTier.NONE);
  }

  /** The folder of the rarity's own artwork; empty until it may be shown. */
  getGuid(): string {
    // The comparison is strict: at the very millisecond of the embargo time the folder is still
    // empty.
    return Date.now() > this.embargoTime ? this.guid : '';
  }

  /**
   * Static layers and the negative fallback types don't count as animated.
   */
  get isBaseAnimated(): boolean {
    const animated: ItemLayerType[] = [ItemLayerType.ANIMATION_DYNAMIC, ItemLayerType.VFX_DYNAMIC];
    return this.defaultCosmetics.some(({ type }) => animated.includes(type));
  }

  get hasBaseCosmetics(): boolean {
    return this.defaultCosmetics.length > 0;
  }
}
