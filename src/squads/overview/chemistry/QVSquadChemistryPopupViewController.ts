/*
 * Hands a squad's chemistry to the popup's view and switches its rows between short and full.
 * setChemistry keeps the sorted entries, so that a later switch can render them again without
 * asking the squad. The view's events are listened to from viewDidAppear until viewWillDisappear.
 */
import { UIDialogOptions } from '../../../core/constants/interfaceEnums.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { ToggleChange } from '../../../ui/controls/toggles/QVToggleControlGroupView.ts';
import { BasePopupViewController, isEscape } from '../../../ui/popups/BasePopupViewController.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';
import type { QVSquadEntity } from '../../data/records/QVSquadEntity.ts';
import { QVSquadChemistryPopupView } from './QVSquadChemistryPopupView.ts';

const { CHEM_FULLVIEW_SLIDER, Event } = QVSquadChemistryPopupView;

/** Explains a squad's chemistry as it was when the popup opened. */
export class QVSquadChemistryPopupViewController extends BasePopupViewController<QVSquadChemistryPopupView> {
  /**
   * False stands for the short rows, which come first.
   */
  private isFullViewToggled = false;
  private entries: readonly QVSquadParameterChemistryVO[] = [];

  setChemistry(squad: QVSquadEntity): void {
    this.entries = squad.getSortedParameterChemistry();
    this.getView().setChemistry(squad.getChemistry());
    this.getView().setParameterChemistry(this.entries, this.isFullViewToggled);
  }

  protected override _getViewInstanceFromData(): QVSquadChemistryPopupView {
    return new QVSquadChemistryPopupView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.getCollapsedChemToggle().addTarget(this, this.eChemFullViewToggled, EventType.CHANGE);
    // Puts the switch in its off position, which goes with the short rows.
    view.getCollapsedChemToggle().toggleById(CHEM_FULLVIEW_SLIDER, false);
    view.addTarget(this, this.handleClose, Event.CLOSE);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    // Takes back what viewDidAppear added; otherwise a popup shown twice would keep its old
    // targets.
    view.getCollapsedChemToggle().removeTarget(this, this.eChemFullViewToggled, EventType.CHANGE);
    view.removeTarget(this, this.handleClose, Event.CLOSE);
  }

  override handleKeyUpEvent(event: KeyboardEvent): void {
    if (isEscape(event)) this.handleClose();
  }

  private handleClose(): void {
    // This just reports the wish to leave, as a cancel. Whoever observes onExit has to act on it.
    this.onExit.notify(UIDialogOptions.CANCEL);
  }

  private eChemFullViewToggled(_toggles: object, _event: string, { id, checked }: ToggleChange): void {
    // Changes of any other toggle in the group leave the rows alone.
    if (id !== CHEM_FULLVIEW_SLIDER) return;
    this.isFullViewToggled = checked;
    this.getView().setParameterChemistry(this.entries, checked);
  }
}
