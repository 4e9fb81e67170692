import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import type { RoleCombination } from '../../../items/roles/roleCombinations.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import { repositories } from '../../../registries.ts';
import { fromCode, shareCodeTable, toCode } from './shareCodeText.ts';

/** What a share code says of a tactic. */
export interface CodedTactic {
  readonly formation: QVSquadFormationDTO;
  readonly buildUp: number;
  /** The height of the line or, in the older form, the defensive style. */
  readonly defence: number;
  /** One for each position of the formation. */
  readonly roles: readonly QVPlayerRoleVO[];
}

interface FormOptions {
  readonly length: number;
  readonly defenceWidth: number;
  readonly checkWidth: number;
  /** All choices of role and variation. A code counts within those of a position's group. */
  readonly combinations: readonly RoleCombination[];
  /** Whether the check value counts within all choices. */
  readonly checksWholeList: boolean;
}

const STARTERS = 11;
// Parts of the check value.
const BUILD_UP_ADDEND = 3;
const DEFENCE_ADDEND = 5;
const ROLE_ADDEND = 7;

/** One of the forms that share codes have had. A code has to mean the same in every version of the app. */
export class ShareCodeForm {
  readonly length: number;
  private readonly widths: readonly number[];

  constructor(private readonly options: FormOptions) {
    const { buildUpWidth, roleWidth, formationWidth } = shareCodeTable;
    const roleWidths = Array.from({ length: STARTERS }, () => roleWidth);
    this.length = options.length;
    this.widths = [buildUpWidth, options.defenceWidth, ...roleWidths, formationWidth, options.checkWidth];
  }

  /** Empty when there is a role that codes can't name. */
  write({ formation, buildUp, defence, roles }: CodedTactic): string {
    const starts = this.getGroupStarts(formation);
    const choices = roles.map(({ type, variation }, slot) => {
      const { position } = this.options.combinations[starts[slot]!] ?? {};
      return this.options.combinations.findIndex(
        (choice) => choice.position === position && choice.type === type && choice.variation === variation,
      );
    });
    if (choices.includes(-1)) return '';
    const places = choices.map((choice, slot) => choice - starts[slot]!);
    const content = [buildUp, defence, ...places, formation.id];
    return toCode([...content, this.getCheckValue(content, starts)], this.widths);
  }

  /** Nothing for a text that is no code, or a damaged one. */
  read(code: string): CodedTactic | undefined {
    if (code.length !== this.length) return undefined;
    const numbers = fromCode(code, this.widths);
    const [content, check] = [numbers.slice(0, -1), numbers.at(-1)];
    const [buildUp, defence, ...places] = content as [number, number, ...number[]];
    const formation = repositories.Squad.getFormationById(content.at(-1)!);
    if (!formation) return undefined;
    const starts = this.getGroupStarts(formation);
    if (this.getCheckValue(content, starts) !== check) return undefined;
    const roles = starts.flatMap((start, slot) => this.createRole(formation, slot, start, places[slot]!) ?? []);
    return roles.length === STARTERS ? { formation, buildUp, defence, roles } : undefined;
  }

  private createRole(
    formation: QVSquadFormationDTO,
    slot: number,
    groupStart: number,
    place: number,
  ): QVPlayerRoleVO | undefined {
    const { combinations } = this.options;
    const choice = combinations[groupStart + place];
    if (!choice || choice.position !== combinations[groupStart]?.position) return undefined;
    const role = new QVPlayerRoleVO(formation.generalPositions[slot]!);
    role.setRoleVariation(choice.type, choice.variation);
    return role;
  }

  /** Where the choices begin that each position of the formation allows. */
  private getGroupStarts(formation: QVSquadFormationDTO): number[] {
    return formation.getPositions().map(({ typeId }) => {
      const { positionGroup } = new QVPlayerRoleVO(typeId);
      return this.options.combinations.findIndex(({ position }) => position === positionGroup);
    });
  }

  private getCheckValue(content: readonly number[], groupStarts: readonly number[]): number {
    const { checkWidth, checksWholeList } = this.options;
    const starts = checksWholeList ? groupStarts : [];
    const roleAddends = Array.from({ length: STARTERS }, (_, slot) => (starts[slot] ?? 0) + slot + ROLE_ADDEND);
    const sum = [...content, ...roleAddends].reduce(
      (total, number) => total + number,
      BUILD_UP_ADDEND + DEFENCE_ADDEND,
    );
    return sum % 2 ** checkWidth;
  }
}
