/*
 * Binds the shared store for a current event to the champions event.
 */
import { CurrentEventRepository } from '../CurrentEventRepository.ts';
import type { QVChampionsEventEntity } from './QVChampionsEventEntity.ts';

export class QVChampionsEventRepository extends CurrentEventRepository<QVChampionsEventEntity> {}
