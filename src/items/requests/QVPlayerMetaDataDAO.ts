import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import type { QVBrixRequestQueueService } from '../../backend/requests/queues/QVBrixRequestQueueService.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import type { PlayerMetaEntry, QVPlayerMetaDataDTO } from '../players/QVPlayerMetaDataDTO.ts';
import type { QVPlayerMetaRepository } from '../players/QVPlayerMetaRepository.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';
import { QVTraitVO } from '../records/values/QVTraitVO.ts';
import { QVPlayerRoleVO } from '../roles/QVPlayerRoleVO.ts';
import { QVGameDAO } from '../../backend/requests/QVGameDAO.ts';
import { answerAtOnce, answerFromCache, createAnswer, type Load } from '../../backend/requests/results.ts';

export interface PlayerMetas {
  /** What is known of the given items, in their order. */
  readonly metas: readonly QVPlayerMetaDataDTO[];
}

/** What sets a version of a player apart from the one in the metadata file. */
interface VersionRecord {
  readonly defId: number;
  readonly ingameattribs: readonly number[];
  readonly baseTraits?: readonly number[];
  readonly iconTraits?: readonly number[];
  readonly rolePlus?: readonly number[];
  readonly rolePlusPlus?: readonly number[];
}

const LEFT_FOOT = 0;
const RIGHT_FOOT = 1;

/** Completes players with what their cards don't tell. The metadata file has no special versions, so those are asked for. */
export class QVPlayerMetaDataDAO extends QVGameDAO {
  constructor(
    authDelegate: JWAuthenticationService,
    requestDelegate: QVBrixRequestQueueService,
    private readonly metaRepo: QVPlayerMetaRepository,
  ) {
    super(authDelegate, requestDelegate);
  }

  /** Gives the players among the items their metadata. */
  getAttributesMetaData(items: readonly QVItemEntity[]): Load<PlayerMetas> {
    const players = items.filter((item) => item.isPlayer() && this.metaRepo.has(item.databaseId));
    if (players.length === 0) return this.refuse();

    const missing = players.filter(({ definitionId }) => !this.metaRepo.has(definitionId));
    if (missing.length === 0) {
      this.updateMetaData(players);
      return answerFromCache(this.getMetas(players));
    }
    const baseIds = new Map(missing.map(({ definitionId, databaseId }) => [definitionId, databaseId]));
    const request = { path: '/attributes/metadata', query: { defIds: [...baseIds.keys()] } };
    return this._askForList<VersionRecord, PlayerMetas>(request, (versions = []) => {
      const wanted = versions.filter(({ defId }) => baseIds.has(defId));
      for (const version of wanted) this.store(version, baseIds.get(version.defId) as number);
      if (wanted.length > 0) this.updateMetaData(players);
      return this.getMetas(players);
    });
  }

  /** Items of which nothing is known keep what they have. */
  updateMetaData(items: readonly QVItemEntity[]): void {
    for (const item of items) {
      const meta = this.metaRepo.get(item.definitionId);
      if (meta) item.setMetaData(meta);
    }
  }

  /** The person stays the same in every version. */
  generateIPlayerMetaEntry(base: QVPlayerMetaDataDTO, ratings: readonly number[]): PlayerMetaEntry {
    return {
      a: ratings,
      b: base.birthday,
      h: base.height,
      f: base.isLeftFoot ? LEFT_FOOT : RIGHT_FOOT,
      w: base.weakFoot,
      s: base.skillMoves,
      l: base.legendBio,
    };
  }

  /** The role behind one of the back end's role numbers. */
  generatePlayerRoleVO(roleId: number): QVPlayerRoleVO {
    return new QVPlayerRoleVO(
      QVPlayerRoleVO.getPlayerPositionByBrixRole(roleId),
      QVPlayerRoleVO.mapBrixRoleToPlayerRole(roleId),
    );
  }

  private store(version: VersionRecord, baseId: number): void {
    const { defId, ingameattribs, baseTraits = [], iconTraits = [], rolePlus = [], rolePlusPlus = [] } = version;
    const base = this.metaRepo.get(baseId);
    if (!base) return; // a new file without the player has come meanwhile
    this.metaRepo.setIndividualData(
      defId,
      this.generateIPlayerMetaEntry(base, ingameattribs),
      baseTraits.map((id) => new QVTraitVO(id, false)),
      iconTraits.map((id) => new QVTraitVO(id, true)),
      rolePlus.map((id) => this.generatePlayerRoleVO(id)),
      rolePlusPlus.map((id) => this.generatePlayerRoleVO(id)),
    );
  }

  private getMetas(items: readonly QVItemEntity[]): PlayerMetas {
    return { metas: items.flatMap(({ definitionId }) => this.metaRepo.get(definitionId) ?? []) };
  }

  private refuse(): Load<PlayerMetas> {
    return answerAtOnce(createAnswer<PlayerMetas>({ metas: [] }, { status: HttpStatusCode.BAD_REQUEST }));
  }
}
