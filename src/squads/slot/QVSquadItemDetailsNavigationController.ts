/*
 * Keeps the details of a squad's places as the root of a navigation stack of its own, which
 * usually lies within another one. The squad or challenge goes to the details first, and then they
 * become the root; later changes pass through to them. Whatever is shown on the stack is also the
 * signal for a search beginning or ending. On phones the stack hides its own bar and lends its
 * title and its way back to the stack around it, from appearing until disappearing.
 */
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { QVClubSearchFiltersViewController } from '../../club/slots/QVClubSearchFiltersViewController.ts';
import { isPhone } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { services } from '../../registries.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationButtonControl } from '../../ui/controls/QVNavigationButtonControl.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSlotDetailsViewController } from './QVSlotDetailsViewController.ts';

/**
 * A stack with the places of a squad at the bottom, so that the squad stays below or beside whatever opens from them. On
 * phones the bar around it serves for its screens too.
 */
export class QVSquadItemDetailsNavigationController extends QVNavigationController {
  /** A search for someone to fill a place has begun, or is over. */
  readonly onSearchStarted = new KXObservable();
  readonly onSearchEnded = new KXObservable();
  private readonly details = new QVSlotDetailsViewController();
  /**
   * The details' own observable, handed through. The field must stay below details, since fields
   * are set in the order they are written.
   */
  readonly onSlotChange = this.details.onSlotChange;
  private readonly dismissButton = new QVNavigationButtonControl();

  override init(): void {
    // Keeps the button from being set up a second time when init is called again.
    if (this.initialized) return;
    super.init();
    this.dismissButton.init();
    this.dismissButton.setAccessibleName(services.Localization.localize('button.close'));
  }

  initWithSquad(squad: QVSquadEntity, slotIndex: number): void {
    // Ignored once the stack is initialised; from then on setSquad and setSlot change what is
    // shown.
    if (this.initialized) return;
    this.details.initWithSquad(squad, slotIndex);
    this.initWithRootController(this.details);
  }

  initWithZDCChallenge(challenge: QVZDCChallengeEntity, slotIndex: number): void {
    if (this.initialized) return;
    this.details.initWithZDCChallenge(challenge, slotIndex);
    this.initWithRootController(this.details);
  }

  protected override _getRootControllerInstance(): QVSlotDetailsViewController {
    return this.details;
  }

  override getRootPrimaryNavigationItem(): QVNavigationButtonControl {
    return this.dismissButton;
  }

  setSquad(squad: QVSquadEntity): void {
    this.details.setSquad(squad);
  }

  setSlot(slotIndex: number): void {
    // Closes a search or other screen that belongs to the former place before the details move on.
    // Returning to them also reports the end of a search.
    this.popToRootViewController();
    this.details.setSlot(slotIndex);
  }

  /**
   * Observers are told after the controller has been shown. The details report an end even when no
   * search came before, as on their first showing, so observers must cope with an unpaired one.
   */
  override show(controller: KXViewController, animated = false): void {
    super.show(controller, animated);
    if (controller instanceof QVClubSearchFiltersViewController) this.onSearchStarted.notify();
    if (controller === this.details) this.onSearchEnded.notify();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setNavigationVisibility(true);
    // The back button lies in the outer bar, so it has to ask this stack first. viewWillDisappear
    // takes the handler away again; otherwise the button would go on steering a stack that is out
    // of sight.
    if (isPhone()) this.getNavigationController()?.setBackHandler(() => this.leaveScreen());
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    if (isPhone()) this.getNavigationController()?.clearBackHandler();
  }

  override didPush(controller: KXViewController): void {
    super.didPush(controller);
    // A new screen brings its own title, which setNavigationTitle passes on to the outer bar on
    // phones.
    this.setNavigationTitle(controller.getNavigationTitle());
  }

  override setNavigationTitle(title: string): void {
    super.setNavigationTitle(title);
    if (isPhone()) this.getNavigationController()?.setNavigationTitle(title);
  }

  override setNavigationVisibility(visible: boolean, animated = false): void {
    // On phones even a request to show the bar hides it, or there would be two bars, one above the
    // other.
    super.setNavigationVisibility(visible && !isPhone(), animated);
  }

  override dealloc(): void {
    this.dismissButton.dealloc();
    this.onSearchStarted.dealloc();
    this.onSearchEnded.dealloc();
    super.dealloc();
  }

  private leaveScreen(): void {
    // Goes back one screen within this stack. When there is nothing left to pop, the outer stack
    // pops instead, and the details are left.
    if (!this.popViewController(true)) return void this.getNavigationController()?.popViewController(true);
    const hasFocus = this.getView().getRootElement().contains(document.activeElement);
    if (!hasFocus) this.focusTitle(); // it may have been on the back button, which lies in the bar around
  }
}
