/*
 * Gives CurrentEventRepository the rivals event as its type, adding nothing else.
 */
import { CurrentEventRepository } from '../CurrentEventRepository.ts';
import type { QVRivalsEventEntity } from './QVRivalsEventEntity.ts';

export class QVRivalsEventRepository extends CurrentEventRepository<QVRivalsEventEntity> {}
