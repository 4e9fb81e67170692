import { KXObject } from '../../core/base/KXObject.ts';
import type { GameSku } from '../../core/constants/GameSku.ts';

/** One of the servers of the game-mode back end, with the editions of the game that it serves. */
export class JWServerShardDTO extends KXObject {
  readonly id: string;
  readonly skus: readonly GameSku[];
  readonly hostname: string;
  readonly protocol: string;

  constructor(shard: Pick<JWServerShardDTO, 'id' | 'skus' | 'hostname' | 'protocol'>) {
    super();
    this.id = shard.id;
    this.skus = shard.skus;
    this.hostname = shard.hostname;
    this.protocol = shard.protocol;
  }
}
