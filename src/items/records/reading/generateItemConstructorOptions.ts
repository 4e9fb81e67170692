/*
 * Builds the options of an item entity from one record of the back end. The common fields are read
 * first, and the steps after them change that same object according to the item's type, so a later
 * step may overwrite what an earlier one set. A field of an unexpected kind mostly becomes
 * undefined or a default instead of failing the item. Persons, players and cosmetic layers are
 * read by helpers from neighbouring modules.
 */
import { TifoSupportType } from '../../../backend/wire/items.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { services } from '../../../registries.ts';
import { ItemType, type ItemPile, type ItemState } from '../../enums/itemEnums.ts';
import { ItemSubType } from '../../enums/ItemSubType.ts';
import { parseCosmeticLayers } from '../../reference/QVItemCosmeticLayerVO.ts';
import type { ItemRecord } from '../ItemRecord.ts';
import type { QVItemEntityOptions } from '../QVItemEntity.ts';
import { QVTraitVO } from '../values/QVTraitVO.ts';
import { QVValueBandVO } from '../values/QVValueBandVO.ts';
import { readCosmeticRarity, readHyperCosmetics } from './cosmeticOptions.ts';
import { addPersonOptions, addPlayerOptions } from './playerOptions.ts';
import { readFlag, readNumber, readNumbers, readText } from './readValues.ts';

/** The nation of kits and badges that have none. */
const NO_NATION = 75;
/** The id of an authentic tifo is that of its club and this. */
const FIRST_TIFO_ID = 7000000;

/**
 * The fallback for a record without a usable cardsubtypeid. Types other than player and manager
 * get NONE and a warning.
 */
function generateSubtype(type: ItemType | undefined): ItemSubType {
  if (type === ItemType.PLAYER) return ItemSubType.PLAYER;
  if (type === ItemType.MANAGER) return ItemSubType.MANAGER;
  console.warn(`Unsupported item type for generating sub types: ${type}`);
  return ItemSubType.NONE;
}

/**
 * Both ends are needed for a band. The comparison is with undefined, so a lowest price of 0 still
 * counts.
 */
function readPriceLimits(record: ItemRecord): QVValueBandVO | undefined {
  const lowest = readNumber(record.marketDataMinPrice);
  const highest = readNumber(record.marketDataMaxPrice);
  return lowest === undefined || highest === undefined ? undefined : new QVValueBandVO(lowest, highest);
}

/**
 * The priorities, where they are sent, take the place of the plain list and also set the order.
 * With { 5: 1, 12: 2, 30: 1 } the result is 5, 30, 12: the lower priority goes first, and 5 stays
 * ahead of 30 on a tie.
 */
function readPlusTraits({ iconTraits, iconTraitsPriorities }: ItemRecord): readonly number[] {
  if (!ValueUtils.isObject(iconTraitsPriorities)) return readNumbers(iconTraits) ?? [];
  // The keys come in ascending order, in which traits of the same priority stay.
  const priorities = Object.entries(iconTraitsPriorities).toSorted(([, a], [, b]) => Number(a) - Number(b));
  return priorities.map(([trait]) => Number(trait));
}

/**
 * Base traits come first and plus traits after them; the flag given to each trait tells the two
 * apart.
 */
function readTraits(record: ItemRecord): QVTraitVO[] {
  return [
    ...(readNumbers(record.baseTraits) ?? []).map((id) => new QVTraitVO(id, false)),
    ...readPlusTraits(record).map((id) => new QVTraitVO(id, true)),
  ];
}

/**
 * A rating may come as text, so "84" is read as 84; other values have to be numbers already.
 */
function readRating(rating: unknown): number | undefined {
  return readNumber(ValueUtils.isString(rating) ? Number.parseInt(rating, 10) : rating);
}

/** What any kind of item may have. */
function readCommonOptions(record: ItemRecord): QVItemEntityOptions {
  const type = record.itemType;
  const isUntradeable = readFlag(record.untradeable) ?? false;
  // An explicit flag wins. Without one, MISC items cannot be discarded and items of other types
  // can.
  const isUndiscardable = readFlag(record.undiscardable) ?? type === ItemType.MISC;
  // One record stands for one item, hence a stackCount of 1 and an untradeableCount of 0 or 1. The
  // subtype falls back on 0 as well as on a missing number, because it uses || and not ??. Team,
  // league and nation become 0 when missing, which the check for kits and badges later relies on.
  return {
    id: readNumber(record.id),
    definitionId: readNumber(record.resourceId),
    type,
    subtype: (readNumber(record.cardsubtypeid) as ItemSubType | undefined) || generateSubtype(type),
    assetId: readNumber(record.cardassetid),
    gender: readNumber(record.gender) as ItemRecord['gender'],
    state: readText(record.itemState) as ItemState | undefined,
    pile: readNumber(record.pile) as ItemPile | undefined,
    timestamp: readNumber(record.timestamp),
    groups: readNumbers(record.groups),
    owners: readNumber(record.owners),
    amount: readNumber(record.amount),
    stackCount: 1,
    tradable: !isUntradeable,
    untradeableCount: isUntradeable ? 1 : 0,
    tradableBeforeAcademy: readFlag(record.tradableBeforeAcademy),
    lastSalePrice: readNumber(record.lastSalePrice),
    discardValue: readNumber(record.discardValue),
    discardable: !isUndiscardable,
    marketAverage: readNumber(record.marketAverage),
    itemPriceLimits: readPriceLimits(record),
    isFavorite: readFlag(record.favorite),
    sbsScore: readNumber(record.gradingScore),
    rating: readRating(record.rating),
    rareflag: readNumber(record.rareflag),
    rankId: readNumber(record.rankId),
    teamId: readNumber(record.teamId) ?? 0,
    leagueId: readNumber(record.leagueId) ?? 0,
    nationId: readNumber(record.nation) ?? 0,
    guidAssetId: readText(record.guidAssetId),
    roroDezovs: readTraits(record),
    hyperCosmeticDTOs: readHyperCosmetics(record.hyperCosmetics),
  };
}

function addEventToken(options: QVItemEntityOptions, currency: string): void {
  const definition = services.EventToken.getDefinition(currency);
  // Set before the lookup, so that a currency without a definition still keeps its name on the
  // item.
  options.eventTokenCurrency = currency;
  if (!definition) return;
  options.displayName = definition.displayName;
  // Replaces the guidAssetId that was read from the record.
  options.guidAssetId = definition.assetId;
}

function addStadiumOptions(options: QVItemEntityOptions, record: ItemRecord): void {
  const { PLAYER, BOTH } = TifoSupportType;
  const showsTifos = record.tifoSupportType === PLAYER || record.tifoSupportType === BOTH;
  options.ballRestricted = readFlag(record.ballRestricted);
  options.bannerRestricted = readFlag(record.bannerRestricted);
  // Without support for PLAYER or BOTH the tifo counts as restricted, whatever the record's own
  // flag says.
  options.tifoRestricted = showsTifos ? readFlag(record.tifoRestricted) : true;
}

/** A club's own cosmetics name the club in their ids. */
export function addVanityOptions(options: QVItemEntityOptions, record: ItemRecord): void {
  options.authenticity = readFlag(record.authenticity);
  // A missing flag ends here like a false one, and the teamId from the common options stays.
  if (!options.authenticity) return;
  // A definitionId of 7000021 gives team 21.
  if (options.subtype === ItemSubType.VANITY_TIFO_BASE) options.teamId = (options.definitionId ?? 0) - FIRST_TIFO_ID;
  if (options.subtype === ItemSubType.VANITY_STADIUM_THEME) options.teamId = readNumber(record.assetId) ?? 0;
}

function addCosmetics(options: QVItemEntityOptions, layers: string): void {
  options.cosmetics = parseCosmeticLayers(layers);
  // For MISC items this overwrites the record's rareflag in every case: layers with "gr:12" give
  // 12, and layers without either mark give MANNEQUIN.
  if (options.type === ItemType.MISC) Object.assign(options, readCosmeticRarity(layers));
}

/** Reads what the back end sends of an item. */
export function generateItemConstructorOptions(record: ItemRecord): QVItemEntityOptions {
  const options = readCommonOptions(record);
  const { type, nationId = 0 } = options;
  // Comes before the player options, which choose the key attributes by guidAssetId and so have to
  // see the token's one.
  if (ValueUtils.isString(record.eventTokenCurrency)) addEventToken(options, record.eventTokenCurrency);
  // Has to run before addPlayerOptions, which reads the concept flag set here.
  if (type === ItemType.PLAYER || type === ItemType.MANAGER) addPersonOptions(options, record);
  if (type === ItemType.PLAYER) addPlayerOptions(options, record);
  if (type === ItemType.STADIUM) addStadiumOptions(options, record);
  if (type === ItemType.VANITY) addVanityOptions(options, record);
  // Covers a missing nation, which was read as 0, and negative ids such as the -1 of a failed
  // lookup.
  if ((type === ItemType.KIT || type === ItemType.BADGE) && nationId < 1) options.nationId = NO_NATION;
  const hasLayers = type === ItemType.PLAYER || type === ItemType.MISC;
  if (hasLayers && ValueUtils.isString(record.cosmetics)) addCosmetics(options, record.cosmetics);
  return options;
}
