/*
 * Connects the leaderboard screen with its data. Each time it appears it asks for the choices,
 * fills the tabs and the filter sheet, then loads the suggested leaderboard. A tab or a submitted
 * filter changes the view model's permutation and loads again. The permutation is the one shared
 * record of what is shown, so it must be changed before entries are requested. Any failed request
 * ends in leave(), which normally goes to the home tab.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../../backend/requests/BrixErrorCode.ts';
import { getAppMain } from '../../../core/appMain.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { handleCritical, tell, type Outcome } from '../../../ui/popups/messages.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController, ModalStyle } from '../../../ui/base/KXViewController.ts';
import { GameTabTag } from '../../../ui/layers/gameTabs.ts';
import type { QVLeaderboardPermutationDTO } from '../QVLeaderboardPermutationDTO.ts';
import { QVLeaderboardFiltersViewController } from './QVLeaderboardFiltersViewController.ts';
import { QVLeaderboardsHubView } from './QVLeaderboardsHubView.ts';
import { QVLeaderboardsViewModel } from './QVLeaderboardsViewModel.ts';

const { BUILDER, COLLECTOR, COMPETITOR, TRADER } = QVLeaderboardsHubView.CategoryIcon;
const { NEGATIVE } = UINotificationType;
/**
 * Competitor is left out, as it is what showCategory() falls back to for any category not found
 * here.
 */
const icons = new Map([
  ['builder', BUILDER],
  ['collector', COLLECTOR],
  ['trader', TRADER],
] as const);

/** How the user's club compares with others. */
export class QVLeaderboardsHubViewController extends KXViewController<QVLeaderboardsHubView> {
  private readonly viewModel = new QVLeaderboardsViewModel();
  private readonly filtersModal = new QVLeaderboardFiltersViewController();

  override init(): void {
    // A second run would observe the sheet and add the button targets twice, so one tap would act
    // twice.
    if (this.initialized) return;
    super.init();
    const { filtersModal } = this;
    filtersModal.init();
    filtersModal.modalDisroroDezov = ModalStyle.SHEET;
    filtersModal.modalSheetDetent = 'large';
    filtersModal.modalSheetTitle = services.Localization.localize('leaderboard.filters.title');
    // The sheet only announces that it wants to close. Dismissing it is up to this controller,
    // which presented it.
    filtersModal.onExit.observe(this, () => this.dismissViewController(false));
    filtersModal.onFilterSubmit.observe(this, (_, selection) => this._onFilterSubmit(selection));
    const view = this.getView();
    view.getTabMenu().addTarget(this, this.eTabSelected, EventType.TAP);
    for (const button of [view.getFilterButton(), view.getFloatingFilterButton()]) {
      button.addTarget(this, () => this.presentViewController(filtersModal, true), EventType.TAP);
    }
  }

  protected override _getViewInstanceFromData(): QVLeaderboardsHubView {
    return new QVLeaderboardsHubView();
  }

  protected override _getTelemetryId(): string {
    return 'Leaderboards - Hub';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.leaderboards');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true);
    // The options answer brings the platform "local", so the platform column and the name title go
    // back to that state before it arrives.
    this._updateViewGlobal(false);
    void this.retrieveLeaderboardsData();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // Leaves the requests under way untracked once the screen is on its way out.
    this.viewModel.stopTrackingRequests();
  }

  override dealloc(): void {
    this.filtersModal.dealloc();
    super.dealloc();
    this.viewModel.dealloc();
  }

  private async retrieveLeaderboardsData(): Promise<void> {
    const answer = await resultOf(this.viewModel.requestLeaderboardOptions());
    // Without choices there is nothing to fill the tabs with, so the screen is left before any
    // entries are asked for.
    if (!answer.success || !answer.response) {
      this.leave(answer);
      return;
    }
    const { options, selection } = answer.response;
    // The options come as one flat list, and groupId tells which control each belongs to.
    const optionsOf = (group: string) => options.filter(({ groupId }) => groupId === group);
    this.getView().setCategories(optionsOf('category'));
    this.getView().setActiveCategory(selection.category);
    this.filtersModal.update(selection, optionsOf('view'), optionsOf('period'));
    // The fields are copied, as the sheet keeps the selection object itself. Changing the
    // permutation later thus doesn't alter what the sheet remembers.
    Object.assign(this.viewModel.permutation, selection);
    this.showCategory(selection.category);
    await this.loadEntries();
  }

  private async loadEntries(): Promise<void> {
    const answer = await resultOf(this.viewModel.requestLeaderboardData());
    if (answer.success && answer.response) this.getView().setLeaderboardEntries(answer.response.entries);
    else this.leave(answer);
  }

  private showCategory(category: string): void {
    const { Localization } = services;
    const view = this.getView();
    // The category becomes part of the key: "builder" gives LOC_LB_INSET_BUILDER, and
    // LOC_LB_SCORE_BUILDER for the score.
    view.setCategoryTitle(Localization.localize(`LOC_LB_INSET_${category.toUpperCase()}`));
    view.setScoreTitle(Localization.localize(`LOC_LB_SCORE_${category.toUpperCase()}`));
    // The cast only satisfies the map's key type. Any string may come here, and an unknown one
    // gets the competitor icon.
    view.setCategoryIcon(icons.get(category as 'builder') ?? COMPETITOR);
  }

  private eTabSelected(_tabs: object, _event: string, { id }: { readonly id: number | string }): void {
    // Set before loading, because loadEntries() takes no argument and asks for what the
    // permutation says.
    this.viewModel.permutation.category = String(id);
    void this.loadEntries();
    // Title and icon change at once, while the old rows stay until the answer arrives.
    this.showCategory(String(id));
  }

  private _onFilterSubmit({ platform, period, view }: QVLeaderboardPermutationDTO): void {
    // Comes before loading, because the rows read the flag when they are built.
    this._updateViewGlobal(platform === 'global');
    // The category is left out: the sheet's selection carries the default "competitor", which
    // would throw a user on the builder tab out of that category.
    Object.assign(this.viewModel.permutation, { platform, period, view });
    void this.loadEntries();
  }

  private _updateViewGlobal(isGlobal: boolean): void {
    this.getView().showGlobalPlatforms(isGlobal);
    this.updateGameTagTitle(isGlobal);
  }

  /** Each platform has its own word for a player's name. */
  private updateGameTagTitle(isGlobal: boolean): void {
    const persona = services.User.getPersona();
    // Without a persona the title keeps the text it had.
    if (!persona) return;
    // The key for any platform not matched below. A global list mixes platforms, so it takes the
    // neutral word whatever the user plays on.
    let key = 'LOC_LB_PERSONA_360';
    if (isGlobal) key = 'leaderboard.players';
    else if (persona.isPC) key = 'LOC_LB_PERSONA_PC';
    else if (persona.isPlaystation) key = 'LOC_LB_PERSONA_PS3';
    else if (persona.isSwitch) key = 'LOC_LB_PERSONA_SW';
    this.getView().setGameTagTitle(services.Localization.localize(key));
  }

  private leave(failure: Outcome): void {
    // When handleCritical() has taken care of the failure, neither a message nor a change of tab
    // follows.
    if (handleCritical(failure)) return;
    if (failure.error?.code === BrixErrorCode.SERVICE_IS_DISABLED) {
      tell(NEGATIVE, 'popup.error.LeaderboardsDown');
      // Switches the feature off in the configuration too, which a general error doesn't do.
      services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.LEADERBOARDS_ENABLED, false);
    } else {
      tell(NEGATIVE, 'popup.body.genericError');
    }
    // Both kinds of failure end on the home tab, so the user isn't left on a screen without data.
    getAppMain().getRootViewController().setGameViewTab(GameTabTag.HOME);
  }
}
