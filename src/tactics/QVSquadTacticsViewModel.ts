import { answerAtOnce, createResult, type ServiceResult } from '../backend/requests/results.ts';
import { getDefaultDispatcher } from '../core/appMain.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { KXObservable } from '../core/base/KXObservable.ts';
import { resultOf } from '../core/base/resultOf.ts';
import { PlayerPosition, TacticPlayerVariation } from '../items/enums/itemEnums.ts';
import type { ItemId } from '../items/records/QVItemEntityOptions.ts';
import { QVPlayerRoleVO } from '../items/roles/QVPlayerRoleVO.ts';
import type { TacticPlayerRole } from '../items/roles/TacticPlayerRole.ts';
import type { QVTacticsProfileVO } from '../items/squads/QVTacticsProfileVO.ts';
import type { QVSquadEntity, SquadChange } from '../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../squads/data/records/QVSquadSlotEntity.ts';
import type { TacticRemoval } from '../squads/data/requests/QVSquadDAO.ts';
import type { QVSquadService } from '../squads/data/requests/QVSquadService.ts';
import { QVSquadTacticsEntity } from '../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticsProfileSlot, TacticState } from '../squads/data/tactics/tacticEnums.ts';
import { saveQuietly } from '../squads/saveSquad.ts';
import { QVViewModel } from '../ui/base/QVViewModel.ts';
import { restoreTactic } from './slots/tacticChanges.ts';

/** What has changed, with the values as they are now. */
export interface TacticsUpdate extends Pick<SquadChange, 'chemistry' | 'rating' | 'slots' | 'type' | 'tactics'> {
  readonly squad?: QVSquadEntity;
  readonly selectedMentality?: QVSquadTacticsEntity | undefined;
  readonly selectedSlot?: number;
  readonly selectedSlotPlayerVO?: QVPlayerRoleVO;
  readonly activeSlot?: TacticsProfileSlot;
}

/** What the screens share on which the user works on a squad's tactics. The tactics themselves belong to the squad. */
export class QVSquadTacticsViewModel extends QVViewModel {
  readonly onDataUpdated = new KXObservable<[update: TacticsUpdate]>();
  private squad: QVSquadEntity | undefined;
  /** What tactics were before the user tried a preset on them. */
  private readonly untried = new Map<QVSquadTacticsEntity, QVSquadTacticsEntity>();
  private selectedMentalityId: TacticsProfileSlot = TacticsProfileSlot.TACTICS_SLOT_1;
  private selectedSlotId = 0;
  /** Tactics keep what they are given, so another choice is another value. */
  private selectedSlotPlayerVO = new QVPlayerRoleVO(PlayerPosition.GK);

  constructor(private readonly service: QVSquadService) {
    super();
    getDefaultDispatcher().addObserver(AppNotification.APP_RETURN, this, this.refresh);
  }

  setSquad(squad: QVSquadEntity): void {
    if (squad === this.squad) return;
    this.squad?.onDataUpdated.unobserve(this);
    this.squad = squad;
    squad.onDataUpdated.observe(this, this.onSquadUpdated);
    this.onDataUpdated.notify({ squad });
  }

  getSquad(): QVSquadEntity | undefined {
    return this.squad;
  }

  setSelectedMentalityById(id: TacticsProfileSlot): void {
    if (id === this.selectedMentalityId) return;
    this.selectedMentalityId = id;
    this.onDataUpdated.notify({ selectedMentality: this.getSelectedMentality() });
  }

  getSelectedMentality(): QVSquadTacticsEntity | undefined {
    return this.getSlotById(this.selectedMentalityId) ?? this.getSlotById(TacticsProfileSlot.TACTICS_SLOT_1);
  }

  /** Has the screens show the selected tactic anew, which has become another one as a whole. */
  renewSelection(): void {
    this.setSelectedSlotId(this.selectedSlotId);
    this.onDataUpdated.notify({ selectedMentality: this.getSelectedMentality() });
  }

  /** Takes up the role that the selected tactic has for the slot. */
  setSelectedSlotId(index: number): void {
    const profile = this.getSelectedMentality();
    if (!profile) return;
    this.selectedSlotId = index;
    this.selectedSlotPlayerVO = profile.getRoleBySlotIndex(index, this.getSelectedPosition());
    this.onDataUpdated.notify({ selectedSlot: index });
  }

  getSelectedSlotId(): number {
    return this.selectedSlotId;
  }

  /** The slot as the selected tactic has it: its formation may be another than the squad's, and its players too. */
  getSelectedSlot(): QVSquadSlotEntity | undefined {
    const profile = this.getSelectedMentality();
    const slots = profile && this.squad?.getTacticSlotsByMentalityId(profile.id);
    return slots?.[this.selectedSlotId] ?? this.squad?.getSlot(this.selectedSlotId);
  }

  getSelectedSlotPlayerVO(): QVPlayerRoleVO {
    return this.selectedSlotPlayerVO;
  }

  /** Without a valid variation the role's usual one is taken. The tactic gets the choice when the user is done choosing. */
  setSelectedRoleVariation(role: TacticPlayerRole, variation: TacticPlayerVariation): void {
    const { squad } = this;
    const profile = this.getSelectedMentality();
    if (!squad || !profile) return;
    const choice = new QVPlayerRoleVO(this.getSelectedPosition(), role);
    if (variation !== TacticPlayerVariation.INVALID) choice.setRoleVariation(role, variation);
    this.selectedSlotPlayerVO = choice;
    if (profile === squad.getActiveTactic()) squad.getSlot(this.selectedSlotId).playerRole = role;
    profile.setModified(true);
    this.onDataUpdated.notify({ selectedSlotPlayerVO: choice });
  }

  getRolesForSelectedSlotPosition(): TacticPlayerRole[] {
    return this.squad ? this.service.getRoleIdsForPosition(this.getSelectedPosition()) : [];
  }

  getVariationsForSelectedSlotPosition(): TacticPlayerVariation[] {
    if (!this.squad) return [];
    const { type, positionGroup } = this.selectedSlotPlayerVO;
    const offered = this.service
      .getTacticRoles()
      .filter((role) => role.type === type && role.positionGroup === positionGroup)
      .map(({ variation }) => variation);
    const allowed = QVPlayerRoleVO.getVariationsForRoleAndPositionId(this.getSelectedPosition(), type);
    return allowed.filter((variation) => offered.includes(variation));
  }

  getMentalities(): QVSquadTacticsEntity[] {
    return this.squad?.getTacticMentalities() ?? [];
  }

  getSlotById(id: TacticsProfileSlot): QVSquadTacticsEntity | undefined {
    return this.squad?.getTacticMentalityById(id);
  }

  getSlotByIndex(index: number): QVSquadTacticsEntity | undefined {
    return this.getMentalities()[index];
  }

  getActiveMentality(): QVSquadTacticsEntity | undefined {
    return this.getMentalities().find((profile) => profile.getState() === TacticState.ACTIVE);
  }

  hasEmptySlots(): boolean {
    return this.getFirstEmptySlot() !== undefined;
  }

  getCustomizedSlots(): QVSquadTacticsEntity[] {
    return this.getMentalities().filter((profile) => profile.isCustomized());
  }

  getFirstEmptySlot(): QVSquadTacticsEntity | undefined {
    return this.getMentalities().find((profile) => !profile.isCustomized());
  }

  /** The tactic that was active so far stays so until someone changes it. */
  setSlotAsActive(id: TacticsProfileSlot): void {
    const profile = this.getSlotById(id);
    if (!profile) return;
    profile.setState(TacticState.ACTIVE);
    this.onDataUpdated.notify({ activeSlot: id });
  }

  copyTacticsSlot(sourceId: TacticsProfileSlot, targetId: TacticsProfileSlot): void {
    const source = this.getSlotById(sourceId);
    if (source) this.overrideTacticSlot(targetId, source);
  }

  overrideTacticSlot(id: TacticsProfileSlot, source: QVSquadTacticsEntity): void {
    const profile = this.getSlotById(id);
    if (!profile) return;
    profile.copyFrom(source);
    this.onDataUpdated.notify({ tactics: { mentality: profile } });
  }

  getDefaultProfiles(): readonly QVTacticsProfileVO[] {
    return this.service.getTacticsDefaultProfiles();
  }

  requestManagerProfile(managerId: ItemId): QVTacticsProfileVO | undefined {
    return this.service.getManagerPresetById(managerId);
  }

  /** Has a tactic be again what it is now, should the user leave without saving. */
  keepUntilSaved(profile: QVSquadTacticsEntity): void {
    if (!this.untried.has(profile)) this.untried.set(profile, QVSquadTacticsEntity.clone(profile));
  }

  /** What is only tried counts too: it goes when the user leaves, though it was saved if the phone has been put away. */
  hasUnsavedTactics(): boolean {
    return this.untried.size > 0 || (this.squad?.hasModifiedTactics() ?? false);
  }

  /** The squad goes along with what it plays. */
  saveModifiedMentalities(): ServiceResult<undefined> {
    this.untried.clear();
    if (this.squad) return this.block(this.service.save(this.squad));
    return answerAtOnce(createResult<undefined>());
  }

  deleteTacticSlot(id: TacticsProfileSlot): ServiceResult<TacticRemoval> {
    if (this.squad) return this.block(this.service.deleteTacticsSlot(id, this.squad.getId()));
    return answerAtOnce(createResult<TacticRemoval>({ newActiveProfile: undefined }));
  }

  /** Whoever leaves by the tab bar passes no other screen that would save. */
  override dealloc(): void {
    getDefaultDispatcher().removeObserver(AppNotification.APP_RETURN, this);
    super.dealloc();
    for (const [profile, kept] of this.untried) if (this.getSlotById(profile.id) === profile) this.undo(profile, kept);
    this.untried.clear();
    this.squad?.onDataUpdated.unobserve(this);
    if (this.squad?.hasModifiedTactics()) void saveQuietly(this.squad);
    this.squad = undefined;
    this.onDataUpdated.dealloc();
  }

  /** The user has been away, and may have changed the tactics on a console. What is only tried here goes before. */
  private async refresh(): Promise<void> {
    const { squad } = this;
    if (!squad || this.untried.size > 0) return;
    const describe = () =>
      JSON.stringify([this.getSelectedMentality()?.toBrixObject(), squad.getSlots().map(({ item }) => item.id)]);
    const before = describe();
    const { success } = await resultOf(this.service.requestSquadById(squad.getId()));
    if (success && squad === this.squad && !squad.hasUnsavedChanges() && describe() !== before) this.renewSelection();
  }

  /** The preset may have been saved with the squad, when the phone was put away. */
  private undo(profile: QVSquadTacticsEntity, kept: QVSquadTacticsEntity): void {
    const isSaved = !profile.isModified();
    restoreTactic(profile, kept);
    if (isSaved) profile.setModified(true);
  }

  private getSelectedPosition(): PlayerPosition {
    return this.getSelectedSlot()?.generalPosition ?? PlayerPosition.GK;
  }

  /** New tactics that were refused or deleted leave an empty slot: the user goes on with those that the squad plays. */
  private leaveEmptySlot(): void {
    const selected = this.getSlotById(this.selectedMentalityId);
    const active = this.getActiveMentality();
    if (active && !selected?.isCustomized() && !selected?.isModified()) this.setSelectedMentalityById(active.id);
  }

  private onSquadUpdated(_: object, change: SquadChange): void {
    this.leaveEmptySlot();
    const relayed = ['chemistry', 'rating', 'slots', 'type', 'tactics'] as const;
    this.onDataUpdated.notify(
      Object.fromEntries(relayed.filter((key) => key in change).map((key) => [key, change[key]])),
    );
  }

  private block<Values extends unknown[]>(request: KXObservable<Values>): KXObservable<Values> {
    this._trackRequest(request, true);
    return request;
  }
}
