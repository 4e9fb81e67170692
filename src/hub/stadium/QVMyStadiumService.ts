import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import type { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { createResult, deliver, fromCache, type ServiceResult } from '../../backend/requests/results.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import type { QVMyStadiumDAO } from './QVMyStadiumDAO.ts';
import type { QVMyStadiumEntity } from './QVMyStadiumEntity.ts';
import { QVMyStadiumRepository } from './QVMyStadiumRepository.ts';

interface HeldStadium {
  readonly stadium: QVMyStadiumEntity | undefined;
}

/** Keeps the club's stadium at hand, and its changes until they are saved. */
export class QVMyStadiumService extends KXObject {
  private repository = new QVMyStadiumRepository();

  constructor(private readonly stadiumDAO: QVMyStadiumDAO) {
    super();
  }

  /** Before the stadium is read anew, its changes are saved. */
  getStadium(): ServiceResult<HeldStadium> {
    return deliver(this.load(this.repository));
  }

  saveStadium(): ServiceResult<HeldStadium> {
    return deliver(this.save(this.repository));
  }

  /** A console may have dressed the club: the stadium is read anew by whoever needs it next. */
  setDirty(): void {
    this.repository.setCacheTimestamp(0);
  }

  /** The club looks as it did before, and the stadium is read anew. */
  discardChanges(): void {
    this.repository.stadiumObject?.discardChanges();
    this.reset();
  }

  /** Forgets the stadium and what is unsaved in it. What is still to be answered goes with the old repository. */
  reset(): void {
    this.repository = new QVMyStadiumRepository();
  }

  private async load(repository: QVMyStadiumRepository): Promise<QVServiceResponseDTO<HeldStadium>> {
    const { stadiumObject } = repository;
    if (!repository.isCacheExpired()) return createResult({ stadium: stadiumObject }, fromCache);
    if (stadiumObject?.isStadiumModified()) {
      const save = await resultOf(stadiumObject.saveStadium());
      if (!save.success) return createResult<HeldStadium>({ stadium: undefined }, save);
    }
    const answer = await resultOf(this.stadiumDAO.getStadium());
    const stadium = answer.success ? answer.response?.stadium : undefined;
    if (stadium) {
      const lifetime = services.Configuration.getFeatureSetting(QVServerSettingsRepository.KEY.MYSTADIUM_CACHE_TIMEOUT);
      repository.stadiumObject = stadium;
      repository.setCacheTimestamp(Date.now(), lifetime > 0 ? lifetime : undefined);
    }
    return createResult({ stadium }, answer);
  }

  private async save({ stadiumObject }: QVMyStadiumRepository): Promise<QVServiceResponseDTO<HeldStadium>> {
    if (!stadiumObject?.isStadiumModified()) return createResult<HeldStadium>({ stadium: undefined }, fromCache);
    return createResult<HeldStadium>({ stadium: undefined }, await resultOf(stadiumObject.saveStadium()));
  }
}
