import { SECONDS_PER_HOUR } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { ExpiringTable } from './ExpiringTable.ts';
import { QVItemRarityDTO } from './QVItemRarityDTO.ts';

/** The rarities of the game. */
export class QVItemRarityRepository extends ExpiringTable<QVItemRarityDTO> {
  constructor() {
    super(SECONDS_PER_HOUR);
  }

  add(rarities: QVItemRarityDTO | readonly QVItemRarityDTO[]): void {
    for (const rarity of ValueUtils.valToArray(rarities)) this.set(rarity.id, rarity);
  }

  /** A rarity that is not known looks like the default one, whose id is 999. */
  getRarity(id: number): QVItemRarityDTO {
    return this.get(id) ?? new QVItemRarityDTO();
  }
}
