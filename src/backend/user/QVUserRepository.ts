import { KXHashTable } from '../../core/base/KXHashTable.ts';
import type { QVUserEntity } from './QVUserEntity.ts';

/** Accounts by their id. */
export class QVUserRepository extends KXHashTable<QVUserEntity> {}
