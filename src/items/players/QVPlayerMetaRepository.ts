import { KXObject } from '../../core/base/KXObject.ts';
import { readList } from '../records/reading/readValues.ts';
import type { QVTraitVO } from '../records/values/QVTraitVO.ts';
import type { QVPlayerRoleVO } from '../roles/QVPlayerRoleVO.ts';
import type { ItemSubAttribute } from './ItemSubAttribute.ts';
import { QVPlayerMetaDataDTO, type PlayerMetaEntry } from './QVPlayerMetaDataDTO.ts';

/** The metadata file. */
export interface PlayerMetaFile {
  /** The order of the ratings in each player's list. */
  readonly attrKeys: readonly ItemSubAttribute[];
  /** By definition id. */
  readonly players: Readonly<Record<string, PlayerMetaEntry>>;
}

type TraitsAndRoles = [
  baseTraits?: readonly QVTraitVO[],
  iconTraits?: readonly QVTraitVO[],
  rolePlus?: readonly QVPlayerRoleVO[],
  rolePlusPlus?: readonly QVPlayerRoleVO[],
];

const emptyFile: PlayerMetaFile = { attrKeys: [], players: {} };

/** Every player's metadata. The file names some 20,000 players, so a record is made when it is first asked for. */
export class QVPlayerMetaRepository extends KXObject {
  private file = emptyFile;
  private readonly records = new Map<number, QVPlayerMetaDataDTO>();

  setData(file: PlayerMetaFile): void {
    this.clearData();
    this.file = { attrKeys: readList(file.attrKeys), players: file.players ?? {} };
  }

  /** Adds a version of a player that the file doesn't know. */
  setIndividualData(definitionId: number, entry: PlayerMetaEntry, ...traitsAndRoles: TraitsAndRoles): void {
    this.records.set(definitionId, new QVPlayerMetaDataDTO(definitionId, entry, [], ...traitsAndRoles));
  }

  get(definitionId: number): QVPlayerMetaDataDTO | undefined {
    const known = this.records.get(definitionId);
    if (known) return known;
    const entry = this.file.players[definitionId];
    if (!entry) return undefined;
    const record = new QVPlayerMetaDataDTO(definitionId, entry, this.file.attrKeys);
    this.records.set(definitionId, record);
    return record;
  }

  has(definitionId: number): boolean {
    return this.records.has(definitionId) || definitionId in this.file.players;
  }

  clearData(): void {
    this.file = emptyFile;
    this.records.clear();
  }
}
