/*
 * Replaces the row of cards with a pitch whose root element is the picture, so the inherited code
 * puts the cards straight onto it.
 */
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { QVSquadPitchView } from '../pitch/QVSquadPitchView.ts';
import { QVSquadTileContentView } from './QVSquadTileContentView.ts';
import './SquadOnPitchView.css';

/** A picture of a squad's starting eleven in its formation. */
export class SquadOnPitchView extends QVSquadTileContentView {
  private _pitch!: QVSquadPitchView;

  protected override _generatePicture(): HTMLElement {
    this._pitch = this._own(new QVSquadPitchView());
    this._pitch.addClass('squad-on-pitch');
    return this._pitch.getRootElement();
  }

  override setSquad(squad: QVSquadEntity): void {
    // The formation is set before the inherited method places the cards on the pitch.
    this._pitch.setFormation(squad.getFormation()?.name ?? '');
    super.setSquad(squad);
  }

  protected override _chooseSlots(squad: QVSquadEntity): readonly QVSquadSlotEntity[] {
    // Slots are not filtered, so one without a player keeps its place.
    return squad.getFieldPlayers();
  }
}
