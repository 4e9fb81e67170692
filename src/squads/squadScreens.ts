import type { KXObservable } from '../core/base/KXObservable.ts';
import type { QVButtonControl } from '../ui/controls/QVButtonControl.ts';
import type { QVItemEntity } from '../items/records/QVItemEntity.ts';
import type { KXViewController } from '../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../ui/navigation/QVNavigationController.ts';
import type { QVSquadEntity } from './data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from './data/records/QVSquadSlotEntity.ts';

type New<Instance> = new () => Instance;

interface ForSquad extends KXViewController {
  initWithSquad(squad: QVSquadEntity): void;
}

interface ForSquads extends KXViewController {
  initWithSquads(squads: readonly QVSquadEntity[]): void;
}

/** What can be done with a squad as a whole. */
export interface SquadActions extends ForSquad {
  readonly onDataChange: KXObservable;
  /** Whether it belongs to the screen of that one squad, and not to a list. */
  setSquadContext(isInSquad: boolean): void;
  setSquad(squad: QVSquadEntity): void;
}

/** The cards of a squad's slots, and what can be done with each. */
export interface SlotDetails extends QVNavigationController {
  readonly onSlotChange: KXObservable<[change: { readonly slot?: QVSquadSlotEntity }]>;
  initWithSquad(squad: QVSquadEntity, slotIndex: number): void;
  setSquad(squad: QVSquadEntity): void;
  setSlot(slotIndex: number): void;
  /** Takes the details away where they stand beside the squad. */
  getRootPrimaryNavigationItem(): QVButtonControl;
}

/** Two items' figures side by side. */
interface ComparePanel extends KXViewController {
  setItems(item: QVItemEntity, otherItem?: QVItemEntity, squad?: QVSquadEntity): void;
}

/** The screens around squads. */
export interface SquadScreens {
  QVSquadOverviewViewController: New<ForSquad>;
  /** The same for tablets. */
  QVSquadSplitViewController: New<ForSquad>;
  QVSquadListViewController: New<ForSquads>;
  QVSquadListSplitViewController: New<ForSquads>;
  QVSquadActionsViewController: New<SquadActions>;
  QVSquadItemDetailsNavigationController: New<SlotDetails>;
  QVCompareActionPanelViewController: New<ComparePanel>;
  QVTOTWSquadOverviewViewController: New<ForSquad>;
  QVTOTWSquadSplitViewController: New<ForSquad>;
}
