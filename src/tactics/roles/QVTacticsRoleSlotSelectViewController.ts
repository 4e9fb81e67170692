/*
 * Draws the selected tactic on a pitch and opens the role menu for the player who is tapped. The
 * slots come from the squad, the role for each from the tactic's profile. A tap stores the slot in
 * the view model and the menu gets that same model, which is how it knows its player. Updates of
 * the model come back through `onTacticsViewModelUpdated`, which draws the pitch again when they
 * concern it.
 */
import { isPhone } from '../../core/appMain.ts';
import { UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import type { SlotSelection } from '../../squads/pitch/QVSquadPitchView.ts';
import type { QVSquadTacticsViewModel, TacticsUpdate } from '../QVSquadTacticsViewModel.ts';
import { TacticsViewController } from '../TacticsViewController.ts';
import { QVTacticsRoleMenuViewController } from './QVTacticsRoleMenuViewController.ts';
import { QVTacticsSquadPitchView } from './QVTacticsSquadPitchView.ts';

const { SLOT_SELECT } = UISquadPitchEvent;

/** The roles of the selected tactic on the pitch. Each can be opened. */
export class QVTacticsRoleSlotSelectViewController extends TacticsViewController<QVTacticsSquadPitchView> {
  /** It follows the tactic also while one of the roles is open above it. */
  override initWithTacticsViewModel(viewModel: QVSquadTacticsViewModel): void {
    // Keeps a repeated call from observing the model twice.
    if (this.initialized) return;
    super.initWithTacticsViewModel(viewModel);
    viewModel.onDataUpdated.observe(this, this.onTacticsViewModelUpdated);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().toggleHeader(isPhone());
    this.getView().setHeader(this._getTitle());
    this.getView().setInteractionState(true);
    this.getNavigationController()?.setNavigationVisibility(true);
    // Added at each appearance and taken away in `viewWillDisappear`, so the two have to stay a
    // pair.
    this.getView().addTarget(this, this.onSlotSelected, SLOT_SELECT);
    this.render();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.getView().removeTarget(this, this.onSlotSelected, SLOT_SELECT);
  }

  /** Nobody can be tapped before everyone has taken their places. */
  render(): void {
    const profile = this.tacticsViewModel?.getSelectedMentality();
    const slots = profile && this.tacticsViewModel?.getSquad()?.getTacticSlotsByMentalityId(profile.id);
    if (!slots) return;
    const view = this.getView();
    view.setSlots(
      slots,
      slots.map(({ index, generalPosition }) => profile.getRoleBySlotIndex(index, generalPosition)),
    );
    // Has to come before `setFormation`, whose callback switches taps on again. The other way
    // round, a callback that ran at once would be undone and the pitch would stay locked.
    view.setInteractionState(false);
    view.setFormation(profile.getFormation()?.name ?? '', () => view.setInteractionState(true));
  }

  onSlotSelected(_view: object, _event: string, { slotIndex }: SlotSelection): void {
    if (!this.tacticsViewModel) return;
    // The menu reads its player from the selected slot, so this comes before the menu is made and
    // pushed.
    this.tacticsViewModel.setSelectedSlotId(slotIndex);
    const menu = new QVTacticsRoleMenuViewController();
    menu.initWithTacticsViewModel(this.tacticsViewModel);
    this.getNavigationController()?.pushViewController(menu, true);
  }

  onTacticsViewModelUpdated(_: object, { selectedMentality, tactics }: TacticsUpdate): void {
    // An update that carries only `selectedSlotPlayerVO` leaves the pitch as it is; another tactic
    // or changed instructions redraw it.
    if (selectedMentality || tactics?.instructions) this.render();
  }

  protected override _getViewInstanceFromData(): QVTacticsSquadPitchView {
    return new QVTacticsSquadPitchView();
  }

  protected override _getTitle(): string {
    return services.Localization.localize('tactics.label.rolevariations');
  }
}
