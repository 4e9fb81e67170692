/*
 * Prepares a signed-in club with its active squad in a tactics view model, and puts a tactics
 * screen on top of it. `loadTactics` comes first, and its result goes to `showTactics`.
 */
import { resultOf } from '../src/core/base/resultOf.ts';
import { services } from '../src/registries.ts';
import type { QVSquadEntity } from '../src/squads/data/records/QVSquadEntity.ts';
import { QVSquadTacticsViewModel } from '../src/tactics/QVSquadTacticsViewModel.ts';
import type { TacticsViewController } from '../src/tactics/TacticsViewController.ts';
import { gPopupClickShield } from '../src/ui/layers/shields.ts';
import type { QVNavigationController } from '../src/ui/navigation/QVNavigationController.ts';
import { openClub, type OpenClub } from './openClub.ts';
import { openScreen } from './openScreen.ts';

export interface ShownTactics {
  readonly game: OpenClub;
  readonly squad: QVSquadEntity;
  readonly viewModel: QVSquadTacticsViewModel;
}

/** The tactics of the user's active squad, ready for a screen. */
export async function loadTactics(layout = 'phone'): Promise<ShownTactics> {
  const game = await openClub();
  document.body.className = layout;
  gPopupClickShield.init();
  const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  const viewModel = new QVSquadTacticsViewModel(services.Squad);
  viewModel.setSquad(squad);
  // Empties the array in place, so `game.sent` lists only what is requested after loading.
  game.sent.length = 0;
  return { game, squad, viewModel };
}

/**
 * The screen gets its view model before it is pushed, so the model is there when the view is
 * shown.
 */
export function showTactics(screen: TacticsViewController, { viewModel }: ShownTactics): QVNavigationController {
  screen.initWithTacticsViewModel(viewModel);
  return openScreen(screen);
}

/** Waits for what is told after the work at hand. */
export function untilTold(): Promise<void> {
  // Uses the real clock; under fake timers it resolves only once they are advanced.
  return new Promise((resolve) => setTimeout(resolve, 5));
}
