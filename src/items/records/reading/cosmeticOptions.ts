import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { services } from '../../../registries.ts';
import { ItemRarity, type CosmeticType } from '../../enums/itemEnums.ts';
import { QVHyperCosmeticDTO } from '../../reference/QVHyperCosmeticDTO.ts';
import type { QVItemEntityOptions } from '../QVItemEntityOptions.ts';

/** The rarities that stand among the layers of an item: one that it grants, and one that a card needs for it. */
function extractRarities(layers: string): { gr?: number; er?: number } {
  return Object.fromEntries(Array.from(layers.matchAll(/(gr|er):(\d+)/g), ([, mark, id]) => [mark, Number(id)]));
}

/** An item that changes a card's looks shows the rarity that it is about. */
export function readCosmeticRarity(layers: string): Pick<QVItemEntityOptions, 'cosmeticRarity' | 'rareflag'> {
  const { gr, er } = extractRarities(layers);
  if (gr) return { cosmeticRarity: { granted: gr }, rareflag: gr };
  if (er !== undefined) return { cosmeticRarity: { eligible: er }, rareflag: er };
  return { rareflag: ItemRarity.MANNEQUIN };
}

/** A finish whose pictures are not known yet still says which one it is. */
export function readHyperCosmetics(subtypes: unknown): ReadonlyMap<CosmeticType, QVHyperCosmeticDTO> | undefined {
  if (!ValueUtils.isObject(subtypes)) return undefined;
  const cosmetics = new Map<CosmeticType, QVHyperCosmeticDTO>();
  for (const [key, subtype] of Object.entries(subtypes)) {
    const type = Number.parseInt(key, 10) as CosmeticType;
    if (!ValueUtils.isNumber(subtype)) continue;
    const known = services.Cosmetics?.getCosmeticAsset(type, subtype);
    cosmetics.set(type, known ?? new QVHyperCosmeticDTO({ type, subtype }));
  }
  return cosmetics;
}
