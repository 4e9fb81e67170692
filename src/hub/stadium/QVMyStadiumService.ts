import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { QVServiceResponseDTO } from '../../backend/requests/QVServiceResponseDTO.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { services } from '../../registries.ts';
import type { QVMyStadiumDAO } from './QVMyStadiumDAO.ts';
import type { QVMyStadiumEntity } from './QVMyStadiumEntity.ts';
import { QVMyStadiumRepository } from './QVMyStadiumRepository.ts';

type StadiumResult = QVServiceResponseDTO<{ stadium: QVMyStadiumEntity | undefined }>;
type Outcome = Partial<Pick<StadiumResult, 'success' | 'status' | 'error'>>;

const notModified: Outcome = { success: true, status: HttpStatusCode.NOT_MODIFIED };

function createResult({ success = false, status, error }: Outcome, stadium?: QVMyStadiumEntity): StadiumResult {
  return Object.assign(new QVServiceResponseDTO<{ stadium: QVMyStadiumEntity | undefined }>(), {
    success,
    status,
    error,
    data: { stadium },
  });
}

function announce(result: Promise<StadiumResult>): KXObservable<[result: StadiumResult]> {
  const observable = new KXObservable<[result: StadiumResult]>();
  void result.then((outcome) => observable.notify(outcome));
  return observable;
}

/** Keeps the club's stadium at hand, and its changes until they are saved. */
export class QVMyStadiumService extends KXObject {
  private repository = new QVMyStadiumRepository();

  constructor(private readonly stadiumDAO: QVMyStadiumDAO) {
    super();
  }

  /** Before the stadium is read anew, its changes are saved. */
  getStadium(): KXObservable<[result: StadiumResult]> {
    return announce(this.load(this.repository));
  }

  saveStadium(): KXObservable<[result: StadiumResult]> {
    return announce(this.save(this.repository));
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

  private async load(repository: QVMyStadiumRepository): Promise<StadiumResult> {
    const { stadiumObject } = repository;
    if (!repository.isCacheExpired()) return createResult(notModified, stadiumObject);
    if (stadiumObject?.isStadiumModified()) {
      const save = await resultOf(stadiumObject.saveStadium());
      if (!save.success) return createResult(save);
    }
    const answer = await resultOf(this.stadiumDAO.getStadium());
    const stadium = answer.success ? answer.response?.stadium : undefined;
    if (stadium) {
      const lifetime = services.Configuration.getFeatureSetting(QVServerSettingsRepository.KEY.MYSTADIUM_CACHE_TIMEOUT);
      repository.stadiumObject = stadium;
      repository.setCacheTimestamp(Date.now(), lifetime > 0 ? lifetime : undefined);
    }
    return createResult(answer, stadium);
  }

  private async save({ stadiumObject }: QVMyStadiumRepository): Promise<StadiumResult> {
    if (!stadiumObject?.isStadiumModified()) return createResult(notModified);
    return createResult(await resultOf(stadiumObject.saveStadium()));
  }
}
