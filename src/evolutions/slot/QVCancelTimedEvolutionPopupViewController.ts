/*
 * Runs the popup that asks about breaking off a training, and turns buttons and keys into a dialog
 * answer sent through `onExit`. Cancelling the training itself is left to whoever listens there.
 * While the popup is open, a clock rewrites the remaining time from the level's objective until
 * that reaches zero.
 */
import { ItemStackView } from '../../cards/ItemStackView.ts';
import { ScreenClock } from '../../core/base/ScreenClock.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { BasePopupViewController, isEscape } from '../../ui/popups/BasePopupViewController.ts';
import { KeyboardKey } from '../../ui/popups/KXKeyboardEventController.ts';
import type { QVAcademyObjectiveEntity } from '../data/records/QVAcademyObjectiveEntity.ts';
import { QVCancelTimedEvolutionPopupView } from './QVCancelTimedEvolutionPopupView.ts';

/** Asks before a training is broken off: OK does it. */
export class QVCancelTimedEvolutionPopupViewController extends BasePopupViewController<QVCancelTimedEvolutionPopupView> {
  /**
   * Each tick computes the time afresh from the objective instead of counting down, so a late or
   * missed tick causes no drift.
   */
  private readonly timerInterval = new ScreenClock(MS_PER_SECOND, () => this.updateTimer());

  /** Whose training it is, the level's timer, and its number. */
  constructor(
    private readonly player: QVItemEntity,
    private readonly objective: QVAcademyObjectiveEntity,
    private readonly level: number,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): QVCancelTimedEvolutionPopupView {
    return new QVCancelTimedEvolutionPopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().setPicture(new ItemStackView([this.player]));
    const { CANCEL, CONFIRM } = QVCancelTimedEvolutionPopupView.Event;
    // The view's events are translated here, so listeners of `onExit` deal only with OK and
    // CANCEL, whether the answer came from a button or a key.
    this.getView().addTarget(this, () => this.onExit.notify(UIDialogOptions.CANCEL), CANCEL);
    this.getView().addTarget(this, () => this.onExit.notify(UIDialogOptions.OK), CONFIRM);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // The clock is started before the first update on purpose: if the time is already 0, that
    // update stops it again. In the other order it would be left running.
    this.timerInterval.start();
    this.updateTimer();
  }

  /**
   * Escape answers like the decline button and Enter like the confirm button; other keys do
   * nothing here.
   */
  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.onExit.notify(UIDialogOptions.CANCEL);
    if (event.key === KeyboardKey.ENTER) this.onExit.notify(UIDialogOptions.OK);
  }

  override dealloc(): void {
    // The clock's callback writes to the view, so it is ended before the base class releases the
    // rest.
    this.timerInterval.dealloc();
    super.dealloc();
  }

  /**
   * Puts the time and the level's number into one localised sentence, in that order, so level 2
   * gives [time, 2].
   */
  private updateTimer(): void {
    const { Localization } = services;
    const seconds = this.objective.calculateTimedEvoRemainingTime();
    const time = Localization.localizeTimeRemaining(seconds);
    this.getView().setRemainingTimeText(
      Localization.localize('view.popup.cancelEvolution.timeRemain', [time, this.level]),
    );
    // Checked after the text is written, so the popup ends up showing zero and not the last second
    // before it.
    if (seconds === 0) this.timerInterval.stop();
  }
}
