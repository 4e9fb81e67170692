import { QVSquadTileView } from './QVSquadTileView.ts';
import { SquadOnPitchView } from './SquadOnPitchView.ts';

/** Shows the whole active squad as it stands on the pitch, and leads to it. */
export class SquadOnPitchTileView extends QVSquadTileView {
  protected override _getContentViewInstance(): SquadOnPitchView {
    return new SquadOnPitchView();
  }
}
