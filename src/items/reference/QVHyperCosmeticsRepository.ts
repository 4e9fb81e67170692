/*
 * Keeps cosmetics under a key made of type and subtype, for an hour unless a load sets another
 * lifetime. Lookups don't ask whether the table has expired; old entries serve until a reset.
 */
import { SECONDS_PER_HOUR } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import type { CosmeticType } from '../enums/itemEnums.ts';
import { ExpiringTable } from './ExpiringTable.ts';
import type { QVHyperCosmeticDTO } from './QVHyperCosmeticDTO.ts';

/**
 * The underscore keeps pairs apart: type 1 with subtype 12 gives "1_12", type 11 with subtype 2
 * gives "11_2".
 */
function toKey(type: CosmeticType, subtype: number): string {
  return `${type}_${subtype}`;
}

/** The cosmetics that single copies of cards can have. */
export class QVHyperCosmeticsRepository extends ExpiringTable<QVHyperCosmeticDTO> {
  constructor() {
    super(SECONDS_PER_HOUR);
  }

  add(cosmetics: QVHyperCosmeticDTO | readonly QVHyperCosmeticDTO[]): void {
    for (const cosmetic of ValueUtils.valToArray(cosmetics)) {
      this.set(toKey(cosmetic.type, cosmetic.subtype), cosmetic);
    }
  }

  getCosmetic(type: CosmeticType, subtype: number): QVHyperCosmeticDTO | undefined {
    return this.get(toKey(type, subtype));
  }

  /**
   * The key needs a subtype too, so this goes through the whole table.
   */
  getCosmeticsByType(type: CosmeticType): QVHyperCosmeticDTO[] {
    return this.filter((cosmetic) => cosmetic.type === type);
  }

  override dealloc(): void {
    this.clear();
    super.dealloc();
  }
}
