import { KXObject } from '../../core/base/KXObject.ts';
import type { QVPlayerRoleVO } from '../roles/QVPlayerRoleVO.ts';
import type { SquadTacticDefensiveStyle, SquadTacticOffensiveStyle } from './tacticStyles.ts';

export interface TacticsFormation {
  /** The id of the formation. */
  readonly id: number;
  /** One for each of its positions. */
  readonly roles: readonly QVPlayerRoleVO[];
}

interface TacticsProfileOptions {
  readonly id: number;
  readonly name: string;
  readonly offStyle: { readonly id: SquadTacticOffensiveStyle; readonly value: number };
  /** The value is how high up the pitch the defenders stand. */
  readonly defStyle: { readonly id: SquadTacticDefensiveStyle; readonly value: number };
  readonly formations: readonly TacticsFormation[];
}

/** Ready-made tactics: those that come with the game, or a manager's. */
export class QVTacticsProfileVO extends KXObject {
  /** For a manager's tactics, the id of the manager's item. */
  readonly id: number;
  readonly name: string;
  readonly offensiveStyleId: SquadTacticOffensiveStyle;
  readonly offensiveStyleValue: number;
  readonly defensiveStyleId: SquadTacticDefensiveStyle;
  readonly defensiveStyleValue: number;
  readonly supportedFormations: readonly TacticsFormation[];

  constructor({ id, name, offStyle, defStyle, formations }: TacticsProfileOptions) {
    super();
    this.id = id;
    this.name = name;
    this.offensiveStyleId = offStyle.id;
    this.offensiveStyleValue = offStyle.value;
    this.defensiveStyleId = defStyle.id;
    this.defensiveStyleValue = defStyle.value;
    this.supportedFormations = formations;
  }

  get formation(): TacticsFormation | undefined {
    return this.supportedFormations[0];
  }
}
