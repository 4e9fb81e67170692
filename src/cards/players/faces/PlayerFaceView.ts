import type { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { el, type Child } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import './PlayerFaceView.css';

/** The chemistry points of a player in a squad, and what they come from. */
export interface ChemistryBreakdown {
  readonly chemistry: number;
  readonly nation: number;
  readonly league: number;
  readonly club: number;
}

export interface PlayerOnCard {
  readonly item: QVItemEntity;
  /** Where the player stands, or stands best. */
  readonly position: PlayerPosition;
  readonly isLarge: boolean;
  /** Whether injuries and suspensions show. */
  readonly areAbsencesShown: boolean;
  readonly chemistry?: ChemistryBreakdown;
}

/** One line of a face. */
export function row(left: Child, ...right: Child[]): HTMLElement {
  return el(
    'div.qv-item-row',
    el('span.qv-item-row-label.qv-item-row-label--left', left),
    ...right.map((content) => el('span.qv-item-row-label.qv-item-row-label--right', content)),
  );
}

/** A number of stars. */
export function stars(count: number): HTMLElement {
  return el('span', el('i.qv-skill-star'), String(count));
}

/** One of the faces that a player's card can turn to beside the main one. */
export abstract class PlayerFaceView extends KXView {
  /** The end of its style class. */
  protected abstract get _name(): string;

  protected override _generate(): HTMLElement {
    return el('div', { className: `qv-item-view qv-item-view--${this._name}` });
  }

  render(player: PlayerOnCard): void {
    this.getRootElement().replaceChildren(...this._createContent(player));
  }

  protected abstract _createContent(player: PlayerOnCard): Node[];
}
