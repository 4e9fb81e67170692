/*
 * Keeps the squad actions screen as the root of its own navigation stack and passes on its data
 * changes through an observable that lives as long as the stack. The actions come into being when
 * the base class asks for the root controller. Until then setSquad has no effect, so a squad has
 * to be handed over after that.
 */
import { KXObservable } from '../../../core/base/KXObservable.ts';
import type { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVNavigationController } from '../../../ui/navigation/QVNavigationController.ts';
import type { QVNavigationBarView } from '../../../ui/navigation/QVNavigationBarView.ts';
import type { QVToolbarView } from '../../../ui/navigation/QVToolbarView.ts';
import type { QVSquadEntity } from '../../data/records/QVSquadEntity.ts';
import type { SquadActions } from '../../squadScreens.ts';
import { createSquadActions } from '../createSquadActions.ts';

/** What can be done with a squad, with the screens that this leads to. */
export class QVSquadDetailsNavigationController extends QVNavigationController {
  /** The squad has been changed from here. */
  readonly onDataChange = new KXObservable();
  private actions: SquadActions | undefined;

  constructor(
    private readonly isInSquad: boolean,
    navigationBar?: QVNavigationBarView,
    toolbar?: QVToolbarView,
  ) {
    super(navigationBar, toolbar);
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    // Subscribes only if super.init() has already had the root created; the optional call would
    // otherwise skip it without an error.
    this.actions?.onDataChange.observe(this, () => this.onDataChange.notify());
  }

  /** The panel needs no bar. */
  override didPush(controller: KXViewController): void {
    super.didPush(controller);
    // Only the root hides the bar, so screens pushed above it are left as the base class shows
    // them.
    if (controller === this.getRootController()) this.setNavigationVisibility(false, true);
  }

  setSquad(squad: QVSquadEntity): void {
    this.actions?.setSquad(squad);
  }

  override dealloc(): void {
    this.onDataChange.dealloc();
    super.dealloc();
  }

  protected override _getRootControllerInstance(): KXViewController {
    this.actions = createSquadActions(undefined, this.isInSquad);
    return this.actions;
  }
}
