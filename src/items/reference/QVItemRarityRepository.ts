import { MS_PER_SECOND, SECONDS_PER_HOUR } from '../../core/constants/appConstants.ts';
import { QVItemRarityDTO } from './QVItemRarityDTO.ts';
import { RecordTable } from './RecordTable.ts';

/** The rarities of the game. */
export class QVItemRarityRepository extends RecordTable<QVItemRarityDTO> {
  private expiryTimestamp = 0;

  /** A rarity that is not known looks like the default one, whose id is 999. */
  getRarity(id: number): QVItemRarityDTO {
    return this.get(id) ?? new QVItemRarityDTO();
  }

  isEmpty(): boolean {
    return this.length === 0;
  }

  isCacheExpired(): boolean {
    return this.expiryTimestamp < Date.now();
  }

  /** Makes the rarities last from the given time on, for the given seconds. */
  setCacheTimestamp(now: number, maxAge = SECONDS_PER_HOUR): void {
    this.expiryTimestamp = now + maxAge * MS_PER_SECOND;
  }

  reset(): void {
    this.clear();
    this.expiryTimestamp = 0;
  }
}
