import type { KXHttpResponseDTO } from '../../backend/requests/KXHttpResponseDTO.ts';
import { answerFromCache, type Load } from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import type { CosmeticType } from '../enums/itemEnums.ts';
import type { QVHyperCosmeticDTO } from './QVHyperCosmeticDTO.ts';
import type { HyperCosmetics, QVHyperCosmeticsDAO } from './QVHyperCosmeticsDAO.ts';
import { QVHyperCosmeticsRepository } from './QVHyperCosmeticsRepository.ts';

/** Knows the cosmetics that single copies of cards can have. */
export class QVHyperCosmeticsService extends KXObject {
  private readonly cosmeticsRepository = new QVHyperCosmeticsRepository();

  constructor(private readonly cosmeticsDAO: QVHyperCosmeticsDAO) {
    super();
  }

  /** The cosmetics are in place when the caller's observer hears of them. */
  loadCosmeticData(): Load<HyperCosmetics> {
    const cache = this.cosmeticsRepository;
    if (!cache.isCacheExpired()) return answerFromCache({ cosmetics: cache.values() });
    return this.cosmeticsDAO.getHyperCosmeticConfig().observe(this, this._onCosmetics);
  }

  getCosmeticAsset(type: CosmeticType, subtype: number): QVHyperCosmeticDTO | undefined {
    return this.cosmeticsRepository.getCosmetic(type, subtype);
  }

  reset(): void {
    this.cosmeticsRepository.reset();
  }

  override dealloc(): void {
    this.reset();
    this.cosmeticsDAO.dealloc();
    this.cosmeticsRepository.dealloc();
    super.dealloc();
  }

  private _onCosmetics(load: Load<HyperCosmetics>, answer: KXHttpResponseDTO<HyperCosmetics>): void {
    load.unobserve(this);
    const { success, response, maxAge } = answer;
    // A file without cosmetics is not the real one but, say, the sign-in page of a hotspot.
    if (!success || !response || response.cosmetics.length === 0) return;
    this.cosmeticsRepository.reset(); // what is at hand serves until now
    this.cosmeticsRepository.add(response.cosmetics);
    this.cosmeticsRepository.setCacheTimestamp(Date.now(), maxAge || undefined);
  }
}
