/*
 * Shows one team of the week read-only, with buttons for the history and for a copy. It owns the
 * history view model, lends it to the list of earlier teams and frees it at the end. On a phone
 * the list is pushed onto the stack, and the choice is picked up when this screen appears again.
 * Inside a parent that has a place for the history, the parent is asked to show it instead.
 * Copying asks for confirmation, sends the request and reports how it went.
 */
import { UINotificationType, UISlotInteractionState } from '../../core/constants/interfaceEnums.ts';
import { confirm, tell, waitUnderShield } from '../../ui/popups/messages.ts';
import { services, utils } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import { tellSquadRefusal } from '../actions/tellRefusal.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadOverviewViewController } from '../overview/QVSquadOverviewViewController.ts';
import type { SlotSelection } from '../pitch/QVSquadPitchView.ts';
import { QVTOTWHistoryViewModel } from './QVTOTWHistoryViewModel.ts';
import { QVTOTWSquadListViewController } from './QVTOTWSquadListViewController.ts';
import { QVTOTWSquadOverviewView } from './QVTOTWSquadOverviewView.ts';

/** On tablets the earlier teams have their place beside the pitch. */
interface HistoryPlace extends KXViewController {
  showHistory(): void;
}

/**
 * Looks for the method rather than the class: the split controller imports this module, and naming
 * its class here would make the imports circular.
 */
function isHistoryPlace(controller: KXViewController | undefined): controller is HistoryPlace {
  return controller !== undefined && 'showHistory' in controller;
}

/** A team of the week, to look at and to copy. */
export class QVTOTWSquadOverviewViewController extends QVSquadOverviewViewController<QVTOTWSquadOverviewView> {
  private readonly historyViewModel = new QVTOTWHistoryViewModel(services.Squad);
  /**
   * True from the tap until the copy is declined or answered.
   */
  private isCopying = false;

  getTOTWHistoryViewModel(): QVTOTWHistoryViewModel {
    return this.historyViewModel;
  }

  protected override _getViewInstanceFromData(): QVTOTWSquadOverviewView {
    return new QVTOTWSquadOverviewView();
  }

  protected override _getTelemetryId(): string {
    return 'TOTW';
  }

  /** The user may have chosen another team in the history. An entry there has no players before it is chosen. */
  override viewDidAppear(): void {
    const chosen = this.historyViewModel.getCurrentSquad();
    // Without a loaded choice the team given at the start stays, so an entry that lacks players
    // never replaces a full one.
    if (chosen?.isValid()) this._setSquad(chosen);
    const banner = this.getView().getSummaryPanel();
    // Added on each appearance and removed on each disappearance, with the same arguments.
    // Otherwise a return from the list would leave two targets, and one tap would act twice.
    banner.getHistoryButton().addTarget(this, this.eHistorySelected, EventType.TAP);
    banner.getCopyButton().addTarget(this, this.eCopySquadSelected, EventType.TAP);
    super.viewDidAppear();
  }

  override viewWillDisappear(): void {
    const banner = this.getView().getSummaryPanel();
    banner.getHistoryButton().removeTarget(this, this.eHistorySelected, EventType.TAP);
    banner.getCopyButton().removeTarget(this, this.eCopySquadSelected, EventType.TAP);
    super.viewWillDisappear();
  }

  override dealloc(): void {
    this.historyViewModel.dealloc();
    super.dealloc();
  }

  protected override _pushSquadToView(squad: QVSquadEntity): void {
    super._pushSquadToView(squad);
    // Done with every squad pushed to the view, so the title changes along with the team.
    this.getNavigationController()?.setNavigationTitle(squad.getName());
  }

  /** Nobody moves its players. */
  protected override _updateDragDrop(): void {}

  protected override _eItemTap(view: object, event: string, selection: SlotSelection): void {
    // A tap on an empty slot does nothing, as there is no player to show and none can be put
    // there.
    if (this._squad?.getSlot(selection.slotIndex).isValid()) super._eItemTap(view, event, selection);
  }

  private eHistorySelected(): void {
    // The selected slot is released first, since the history takes the place of whatever was open
    // for it.
    this.getView().clearSlotInteractionState(UISlotInteractionState.SELECTED);
    const parent = this.getParentViewController();
    if (isHistoryPlace(parent)) {
      parent.showHistory();
      return;
    }
    const list = new QVTOTWSquadListViewController();
    list.initWithHistoryViewModel(this.historyViewModel);
    this._push(list);
  }

  private async eCopySquadSelected(): Promise<void> {
    // Kept for the whole run, so the team that was on screen at the tap is copied even if another
    // is set meanwhile.
    const squad = this._squad;
    if (!squad || this.isCopying) return;
    // Set before the question is asked, not only before the request: further taps would otherwise
    // each start a copy of their own.
    this.isCopying = true;
    if (await confirm(utils.PopupManager.Confirmations.CONFIRM_COPY_SQUAD)) await this.copy(squad);
    this.isCopying = false;
  }

  private async copy(squad: QVSquadEntity): Promise<void> {
    const answer = await waitUnderShield(services.Squad.duplicate(squad));
    if (answer.success) tell(UINotificationType.POSITIVE, 'notification.squad.created');
    else tellSquadRefusal(answer, 'notification.squad.copyFailed');
  }
}
