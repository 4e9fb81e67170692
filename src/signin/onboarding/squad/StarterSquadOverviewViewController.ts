/*
 * Shows the first squad on the pitch and redraws it whenever the squad reports a change.
 * `initWithSquad` stores and observes the squad before the usual `init`; `viewDidAppear` then
 * draws it through `showSquad`. A tap on a slot marks it and is reported to the delegate, if there
 * is one. The controller also works without a squad: the pitch then stays empty and the continue
 * button is switched on all the same.
 */
import { QVItemInfoStateViewModel } from '../../../cards/QVItemInfoStateViewModel.ts';
import { getAppMain, isPhone } from '../../../core/appMain.ts';
import { APP_YEAR_SHORT } from '../../../core/constants/appConstants.ts';
import { UISlotInteractionState, UISquadPitchEvent } from '../../../core/constants/interfaceEnums.ts';
import { services } from '../../../registries.ts';
import type { SlotSelection } from '../../../squads/pitch/QVSquadPitchView.ts';
import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVNavigationBarView } from '../../../ui/navigation/QVNavigationBarView.ts';
import { QVItemInfoChangeButtonControl } from '../../navigation/QVItemInfoChangeButtonControl.ts';
import { QVStarterSquadOverviewView } from './QVStarterSquadOverviewView.ts';
import type { SlotIterationDelegate } from './SlotIterationDelegate.ts';

/** The last two reserves and the manager are there without being shown off. */
export const SHOWN_SLOTS = 21;

/** Shows a new club's first squad on the pitch. */
export class StarterSquadOverviewViewController extends KXViewController<QVStarterSquadOverviewView> {
  private _squad: QVSquadEntity | undefined;
  private readonly _itemInfoStateViewModel = new QVItemInfoStateViewModel(services.UserSettings);
  private readonly _itemInfoSwitchButton = new QVItemInfoChangeButtonControl();
  private slotIterationDelegate: SlotIterationDelegate | undefined;

  initWithSquad(squad: QVSquadEntity): void {
    // Once the controller is initialised, another squad is ignored, so the observer is registered
    // for one squad at most.
    if (this.initialized) return;
    this._squad = squad;
    squad.onDataUpdated.observe(this, this._onSquadUpdated);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.getSlotSelectButton().addTarget(this, this._eContinueSelected, EventType.TAP);
    view.getSquadOverview().addTarget(this, this._eSlotSelected, UISquadPitchEvent.SLOT_SELECT);
    this._itemInfoSwitchButton.init();
    this._itemInfoSwitchButton.addTarget(this, this._eItemInfoSwitchSelected, EventType.TAP);
  }

  setSlotIterationDelegate(delegate: SlotIterationDelegate): void {
    this.slotIterationDelegate = delegate;
  }

  protected override _getViewInstanceFromData(): QVStarterSquadOverviewView {
    return new QVStarterSquadOverviewView();
  }

  protected override _getTelemetryId(): string {
    return 'Onboarding - Squad';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('onboarding.complete.teamtitle', [APP_YEAR_SHORT]);
  }

  override getNavigationItem(): KXView {
    return this._itemInfoSwitchButton;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // The state comes from the user's settings through the view model, so the button is brought in
    // line with it on each appearance.
    this._itemInfoSwitchButton.setCurrentState(this._itemInfoStateViewModel.getState());
    const { DEFAULT, LANDSCAPE } = QVNavigationBarView.Style;
    this.getNavigationController()?.setNavigationStyle(isPhone() ? DEFAULT : LANDSCAPE);
    this.getNavigationController()?.setToolbarVisibility(false);
    this.showSquad();
  }

  /** Marks the slot on the pitch. */
  setSlot(index: number): void {
    // Does not tell the delegate. The landscape screen calls this to repeat a choice made in the
    // other pane, and an answer from here would send that choice back.
    this.getView().getSquadOverview().setSlotInteractionState(index, UISlotInteractionState.SELECTED);
  }

  override dealloc(): void {
    // The squad can outlive this screen; without this step it would go on calling a controller
    // whose view is gone.
    this._squad?.onDataUpdated.unobserve(this);
    this._itemInfoSwitchButton.dealloc();
    super.dealloc();
  }

  private showSquad(): void {
    const overview = this.getView().getSquadOverview();
    // Without a squad the drawing is skipped, but the button below is still switched on, so the
    // user is not stuck on an empty pitch.
    if (this._squad) {
      overview.setSquad(this._squad);
      overview.setChemistryEntries(this._squad.getSortedParameterChemistry());
    }
    this.getView().getSlotSelectButton().setInteractionState(true);
  }

  private _onSquadUpdated(): void {
    // The cache is dropped before the redraw, so that squads kept from before the change are not
    // used again.
    services.Squad.resetSquadsCache();
    this.showSquad();
  }

  private _eSlotSelected(_overview: object, _event: string, { slotIndex }: SlotSelection): void {
    // Slots count from 0, so 20 is the last one that reacts; a tap on 21 or above does nothing.
    if (slotIndex >= SHOWN_SLOTS) return;
    this.setSlot(slotIndex);
    // On a phone no delegate is set, and the tap just marks the slot.
    this.slotIterationDelegate?.setSlot(this, slotIndex);
  }

  private _eItemInfoSwitchSelected(): void {
    // `nextState` moves the view model on and gives the state the button has to show.
    this._itemInfoSwitchButton.setCurrentState(this._itemInfoStateViewModel.nextState());
  }

  private _eContinueSelected(): void {
    // Without a login controller the tap has no effect.
    getAppMain().getLoginController()?.login(true);
  }
}
