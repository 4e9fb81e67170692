import { KXObject } from '../../core/base/KXObject.ts';

export interface StaticPlayerRecord {
  readonly id: number;
  readonly f: string;
  readonly l: string;
  readonly c?: string;
  readonly r: number;
  readonly n: number;
}

/** A player of the game, as name searches know him or her. */
export class QVStaticPlayerDataDTO extends KXObject {
  /** The database id, which all versions of the player share. */
  readonly id: number;
  readonly firstName: string;
  readonly lastName: string;
  /** The name that the player is known by, where it is another. */
  readonly commonName: string | undefined;
  readonly rating: number;
  readonly nationId: number;

  constructor(record: StaticPlayerRecord) {
    super();
    this.id = record.id;
    this.firstName = record.f;
    this.lastName = record.l;
    this.commonName = record.c || undefined;
    this.rating = record.r;
    this.nationId = record.n;
  }

  get name(): string {
    return this.commonName ?? `${this.firstName} ${this.lastName}`;
  }
}
