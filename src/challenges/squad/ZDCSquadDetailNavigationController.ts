/*
 * Keeps the challenge's panel as the root of a navigation stack and tells observers when a search
 * begins and ends. Both signals come from show: the squad builder on screen means a start, the
 * panel on screen means an end. initWithZDCSet hands the challenge to the panel before the panel
 * becomes the root.
 */
import { KXObservable } from '../../core/base/KXObservable.ts';
import { QVSquadBuilderViewController } from '../../squads/builder/QVSquadBuilderViewController.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import {
  QVZDCSquadDetailPanelViewController,
  type ZedwickActionDelegate,
} from './QVZDCSquadDetailPanelViewController.ts';

/** On tablets, the panel of a challenge's squad with the screens that it leads to. */
export class ZDCSquadDetailNavigationController extends QVNavigationController {
  /** The squad builder is open, or closed again. */
  readonly onSearchStarted = new KXObservable();
  readonly onSearchEnded = new KXObservable();
  private readonly panel = new QVZDCSquadDetailPanelViewController();

  initWithZDCSet(set: QVZDCSetEntity, challengeId: number): void {
    if (this.initialized) return;
    this.panel.initWithZDCSet(set, challengeId);
    this.initWithRootController(this.panel);
  }

  setZedwickActionDelegate(delegate: ZedwickActionDelegate): void {
    this.panel.setZedwickActionDelegate(delegate);
  }

  /** The panel needs no bar. */
  override didPush(controller: KXViewController): void {
    super.didPush(controller);
    // Screens pushed on top of the panel get the bar, which gives them a way back.
    this.setNavigationVisibility(controller !== this.panel, true);
  }

  override show(controller: KXViewController, animated = false): void {
    super.show(controller, animated);
    if (controller instanceof QVSquadBuilderViewController) this.onSearchStarted.notify();
    // The end is announced whenever the panel is shown, even if no builder was open before.
    // Observers therefore have to cope with an end that had no start.
    if (controller === this.panel) this.onSearchEnded.notify();
  }

  override dealloc(): void {
    this.onSearchStarted.dealloc();
    this.onSearchEnded.dealloc();
    super.dealloc();
  }

  protected override _getRootControllerInstance(): KXViewController {
    return this.panel;
  }
}
