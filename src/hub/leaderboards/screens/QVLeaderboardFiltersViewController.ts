/*
 * Runs the filter sheet: it fills the view, remembers the last submitted choice and tells
 * observers of a new one. update() must come first to supply the options, and each appearance puts
 * the remembered choice back into the drop-downs.
 */
import type { QVLeaderboardOptionDTO } from '../../../cards/search/options/QVLeaderboardOptionDTO.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { factories } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVLeaderboardPermutationDTO } from '../QVLeaderboardPermutationDTO.ts';
import { QVLeaderboardFiltersView } from './QVLeaderboardFiltersView.ts';

/** Has the user choose a leaderboard. What isn't submitted is forgotten when the sheet closes. */
export class QVLeaderboardFiltersViewController extends BasePopupViewController<QVLeaderboardFiltersView> {
  /** Tells the choice. Its category means nothing: that is chosen elsewhere. */
  readonly onFilterSubmit = new KXObservable<[selection: QVLeaderboardPermutationDTO]>();
  /**
   * Replaced by update() and by a submit, but not by a reset or by moving a drop-down.
   */
  private lastSelection = new QVLeaderboardPermutationDTO();

  protected override _getViewInstanceFromData(): QVLeaderboardFiltersView {
    return new QVLeaderboardFiltersView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { RESET, SUBMIT } = QVLeaderboardFiltersView.Event;
    this.getView().addTarget(this, this.submitTap, SUBMIT);
    this.getView().addTarget(this, this.resetTap, RESET);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Undoes what was changed but not submitted the last time the sheet was open.
    this.getView().select(this.lastSelection);
  }

  update(
    selection: QVLeaderboardPermutationDTO,
    views: readonly QVLeaderboardOptionDTO[],
    periods: readonly QVLeaderboardOptionDTO[],
  ): void {
    const view = this.getView();
    view.setViewOptions(views);
    view.setPeriodOptions(periods);
    view.setPlatformOptions(factories.DataProvider.getLeaderboardPlatformFilterDP());
    // Comes after the options, since only an offered value can be selected.
    view.select(selection);
    this.lastSelection = selection;
  }

  override dealloc(): void {
    this.onFilterSubmit.dealloc();
    super.dealloc();
  }

  private submitTap(): void {
    // The view gives no category, so the new permutation keeps the default "competitor" there,
    // whatever tab is open.
    this.lastSelection = Object.assign(new QVLeaderboardPermutationDTO(), this.getView().getSelection());
    this.onFilterSubmit.notify(this.lastSelection);
    this.onExit.notify();
  }

  private resetTap(): void {
    // Only the drop-downs go back to the defaults. The leaderboard stays until the user submits.
    this.getView().select(new QVLeaderboardPermutationDTO());
  }
}
