import { controllers } from '../../registries.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { SquadActions } from '../squadScreens.ts';

/** The panel with what can be done with a squad as a whole. `isInSquad` says that it belongs to that squad's screen. */
export function createSquadActions(squad: QVSquadEntity | undefined, isInSquad: boolean): SquadActions {
  const actions = new controllers.QVSquadActionsViewController();
  actions.setSquadContext(isInSquad);
  if (squad) actions.initWithSquad(squad);
  else actions.init();
  return actions;
}
