/*
 * Binds the shared repository of a current event to `QVVorthalEventEntity`, adding nothing.
 */
import { CurrentEventRepository } from '../CurrentEventRepository.ts';
import type { QVVorthalEventEntity } from './QVVorthalEventEntity.ts';

export class QVVorthalEventRepository extends CurrentEventRepository<QVVorthalEventEntity> {}
