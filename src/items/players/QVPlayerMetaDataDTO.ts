import { KXObject } from '../../core/base/KXObject.ts';
import { readNumbers } from '../records/reading/readValues.ts';
import type { QVTraitVO } from '../records/values/QVTraitVO.ts';
import type { QVPlayerRoleVO } from '../roles/QVPlayerRoleVO.ts';
import type { ItemSubAttribute } from './ItemSubAttribute.ts';
import { QVLegendsBioDTO, type LegendsBioRecord } from './QVLegendsBioDTO.ts';
import { QVPlayerSubAttributeVO } from './QVPlayerSubAttributeVO.ts';

/** A player in the metadata file. */
export interface PlayerMetaEntry {
  /** The ratings of the detailed attributes. */
  readonly a?: readonly number[];
  /** The date of birth in seconds. */
  readonly b: number;
  readonly h: number;
  /** 1 for right-footed. */
  readonly f?: number;
  readonly w: number;
  readonly s: number;
  readonly l?: LegendsBioRecord | QVLegendsBioDTO;
}

const RIGHT_FOOT = 1;

/** What a player's card does not carry itself: the person and the detailed attributes. */
export class QVPlayerMetaDataDTO extends KXObject {
  readonly birthday: number;
  readonly isLeftFoot: boolean;
  readonly height: number;
  readonly weakFoot: number;
  readonly skillMoves: number;
  readonly legendBio: QVLegendsBioDTO;
  /** By the number of the attribute. */
  readonly attributes: readonly QVPlayerSubAttributeVO[];

  constructor(
    readonly id: number,
    entry: PlayerMetaEntry,
    /** What the entry's ratings are of; by itself their order is that of the numbers. */
    attributeKeys: readonly ItemSubAttribute[] = [],
    readonly baseTraits: readonly QVTraitVO[] = [],
    readonly iconTraits: readonly QVTraitVO[] = [],
    readonly rolePlus: readonly QVPlayerRoleVO[] = [],
    readonly rolePlusPlus: readonly QVPlayerRoleVO[] = [],
  ) {
    super();
    this.birthday = entry.b;
    this.isLeftFoot = entry.f !== RIGHT_FOOT;
    this.height = entry.h;
    this.weakFoot = entry.w;
    this.skillMoves = entry.s;
    this.legendBio = entry.l instanceof QVLegendsBioDTO ? entry.l : new QVLegendsBioDTO(entry.l);
    this.attributes = (readNumbers(entry.a) ?? []).map(
      (rating, position) =>
        new QVPlayerSubAttributeVO(attributeKeys[position] ?? (position as ItemSubAttribute), rating),
    );
  }
}
