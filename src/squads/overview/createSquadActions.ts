import { controllers, services } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { MissingScreenViewController } from '../../ui/layers/MissingScreenViewController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { SquadActions } from '../squadScreens.ts';

export function isSquadActions(screen: KXViewController | undefined): screen is SquadActions {
  return screen !== undefined && 'setSquadContext' in screen;
}

/** The panel with what can be done with a squad as a whole. `isInSquad` says that it belongs to that squad's screen. */
export function createSquadActions(squad: QVSquadEntity | undefined, isInSquad: boolean): KXViewController {
  const { QVSquadActionsViewController } = controllers;
  if (!QVSquadActionsViewController) {
    return new MissingScreenViewController(services.Localization.localize('squads.detail.title'));
  }
  const actions = new QVSquadActionsViewController();
  actions.setSquadContext(isInSquad);
  if (squad) actions.initWithSquad(squad);
  else actions.init();
  return actions;
}
