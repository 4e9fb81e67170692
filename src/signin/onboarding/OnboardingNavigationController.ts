/*
 * Runs the onboarding as a stack whose back button has two meanings, held in one flag. While the
 * flag is on, a tap pushes the settings; opening them turns it off, so the next tap there pops
 * them and turns it on again. The state decides the first screen: the squad if a league is chosen,
 * otherwise the welcome. State and squad therefore have to be handed over before that screen is
 * made.
 */
import { isPhone } from '../../core/appMain.ts';
import { services } from '../../registries.ts';
import type { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVNavigationButtonControl } from '../../ui/controls/QVNavigationButtonControl.ts';
import { QVNavigationBarView } from '../../ui/navigation/QVNavigationBarView.ts';
import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { createSettingsScreen } from '../navigation/createSettingsScreen.ts';
import { QVWelcomeBackViewController } from './leagues/QVWelcomeBackViewController.ts';
import { QVOnboardingStateViewModel } from './QVOnboardingStateViewModel.ts';
import { QVOnboardingToolbarView } from './QVOnboardingToolbarView.ts';
import './OnboardingNavigationController.css';
import { createStarterSquadScreen } from './squad/createStarterSquadScreen.ts';

const SETTINGS = 'settings-btn';

/**
 * The stack of a returning player's way to this year's club. It goes forwards only: where other stacks have the way back,
 * this one has the way to the settings, and the way back from there.
 */
export class OnboardingNavigationController extends QVNavigationController {
  private _viewmodel = new QVOnboardingStateViewModel();
  private _squad: QVSquadEntity | undefined;
  private readonly _settingsButton = new QVNavigationButtonControl();
  private _switchBackWithSettings = false;
  /**
   * The settings screen opened last, kept so that a tap on the back button can tell whether it is
   * leaving the settings.
   */
  private settingsScreen: KXViewController | undefined;

  constructor() {
    super(new QVNavigationBarView(), new QVOnboardingToolbarView());
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().addClass('qv-onboarding');
    this._settingsButton.init();
    this._settingsButton.addClass(SETTINGS);
    this._settingsButton.setAccessibleName(services.Localization.localize('button.settings'));
    this._settingsButton.addTarget(this, this.openSettings, EventType.TAP);
    // The cast holds because the constructor itself passes this kind of toolbar.
    (this.toolbar as QVOnboardingToolbarView).getSettingsButton().addTarget(this, this.openSettings, EventType.TAP);
    this.showSettings(true);
  }

  /** Goes on from where the player stands. */
  initWithViewmodel(viewmodel: QVOnboardingStateViewModel): void {
    // Comes before init. On a stack that is already initialised, init returns at once, so the new
    // state would no longer change the first screen.
    this._viewmodel = viewmodel;
    this.init();
  }

  /** Gives the club's squad, for a player who has chosen the leagues already. */
  setSquad(squad: QVSquadEntity): void {
    this._squad = squad;
  }

  getOnboardingState(): QVOnboardingStateViewModel {
    return this._viewmodel;
  }

  protected override _getRootControllerInstance(): KXViewController {
    // The squad may still be undefined here, if setSquad wasn't called; the screen is then made
    // without one.
    return this._viewmodel.hasLeague() ? createStarterSquadScreen(this._squad) : new QVWelcomeBackViewController();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.setNavigationVisibility(true);
    this.setToolbarVisibility(!isPhone());
  }

  override getRootPrimaryNavigationItem(): KXView {
    return this._settingsButton;
  }

  /** Whether the back button leads to the settings instead. */
  showSettings(on: boolean): void {
    // Flag, class and accessible name change together, so the button's look and its spoken name
    // agree with what a tap does.
    this._switchBackWithSettings = on;
    this.backButton.toggleClass(SETTINGS, on);
    const { Localization } = services;
    this.backButton.setAccessibleName(
      on ? Localization.localize('button.settings') : Localization.localize('navigation.back'),
    );
  }

  override dealloc(): void {
    this._settingsButton.dealloc();
    super.dealloc();
  }

  protected override _eBackButtonTapped(): void {
    if (this._switchBackWithSettings) {
      this.openSettings();
      return;
    }
    // Asked before the pop, while the screen being left is still the current one. From a screen
    // above the settings, a tap only goes back to them, and the flag stays off until they are left
    // too.
    if (this.currentController === this.settingsScreen) this.showSettings(true);
    this.popViewController();
  }

  private openSettings(): void {
    this.settingsScreen = createSettingsScreen();
    // Without this, a tap on the back button in the settings would open another settings screen
    // instead of leading back.
    this.showSettings(false);
    const { DEFAULT, LANDSCAPE } = QVNavigationBarView.Style;
    this.setNavigationStyle(isPhone() ? DEFAULT : LANDSCAPE);
    // Also puts the toolbar's own settings button out of reach while the settings are open.
    this.setToolbarVisibility(false);
    this.pushViewController(this.settingsScreen);
  }
}
