import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import { createResult, deliver, type Load, type ServiceResult } from '../../../backend/requests/results.ts';
import { getDefaultDispatcher } from '../../../core/appMain.ts';
import { AppNotification, type ItemMovement, type PayloadOf } from '../../../core/base/AppNotification.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { TextUtils } from '../../../core/utils/TextUtils.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { ItemPile } from '../../../items/enums/itemEnums.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { readList } from '../../../items/records/reading/readValues.ts';
import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import type { TacticPlayerRole } from '../../../items/roles/TacticPlayerRole.ts';
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import type { QVTacticsRoleDTO } from '../../../items/squads/QVTacticsRoleDTO.ts';
import type { QVTacticsSummaryDTO } from '../../../items/squads/QVTacticsSummaryDTO.ts';
import { factories, repositories } from '../../../registries.ts';
import { findOut } from '../../../ui/popups/messages.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';
import type { SquadRecord } from '../QVSquadEntityFactory.ts';
import type { TacticsProfileSlot } from '../tactics/tacticEnums.ts';
import type { LoadedSquad, QVSquadDAO, TacticRemoval } from './QVSquadDAO.ts';
import { ACTIVE } from './SquadLoads.ts';
import { SquadSaves } from './SquadSaves.ts';

const { ACADEMY_EVO_UPGRADE_REMOVED, ITEM_MOVE, SQUAD_CREATE, SQUAD_DELETE, SQUAD_SAVE, USER_MASS_INFO } =
  AppNotification;

/** The screens' way to squads and tactics. It also has the squads at hand follow what becomes of the club's items. */
export class QVSquadService extends SquadSaves {
  constructor(squadDao: QVSquadDAO) {
    super(squadDao);
    getDefaultDispatcher().addObserver(ITEM_MOVE, this, this.onItemMoved);
    getDefaultDispatcher().addObserver(ACADEMY_EVO_UPGRADE_REMOVED, this, this.onEvolutionRemoved);
    getDefaultDispatcher().addObserver(USER_MASS_INFO, this, this.onMassInfo);
  }

  override dealloc(): void {
    for (const name of [ITEM_MOVE, ACADEMY_EVO_UPGRADE_REMOVED, USER_MASS_INFO]) {
      getDefaultDispatcher().removeObserver(name, this);
    }
    super.dealloc();
  }

  /** With the concept flag the squad is only planned, with players that the club need not have. */
  create(
    name: string,
    formationName: string,
    items?: readonly (QVItemEntity | undefined)[],
    isConcept?: boolean,
  ): ServiceResult<LoadedSquad> {
    return deliver(this.addSquad(name, this.squadDao.create(name, formationName, items, isConcept)));
  }

  copy(sourceId: number, name: string): ServiceResult<LoadedSquad> {
    return deliver(this.addSquad(name, this.squadDao.copy(sourceId, name)));
  }

  /** Plans a squad like the given one, which need not be the user's. */
  duplicate(squad: QVSquadEntity): ServiceResult<LoadedSquad> {
    return deliver(this.duplicateSquad(squad));
  }

  rename(squadId: number, name: string): ServiceResult<LoadedSquad> {
    return deliver(this.renameSquad(squadId, name), ({ data }) => {
      if (data?.squad) getDefaultDispatcher().notify(SQUAD_SAVE, this, { squad: data.squad });
    });
  }

  remove(squadId: number): ServiceResult<{ readonly id: number }> {
    const work = async () => {
      const result = createResult({ id: squadId }, await resultOf(this.squadDao.remove(squadId)));
      const look = async () => (await this.reloadSquads())?.every((squad) => squad.getId() !== squadId);
      if (await findOut(result, look)) this._forgetSquad(squadId);
      return result;
    };
    return deliver(work(), (result) => {
      if (result.success) getDefaultDispatcher().notify(SQUAD_DELETE, this, result);
    });
  }

  setActiveSquad(squadId: number): ServiceResult<undefined> {
    const work = async () => {
      const answer = await resultOf(this.squadDao.getSquadById(squadId, -1));
      const result = createResult<undefined>(undefined, answer);
      const look = async () => (await this.reloadSquads()) && this.getActiveSquadId() === squadId;
      const squad = answer.response?.squad;
      if (squad) this.setActiveSquadId(squad.getId());
      else if (!(await findOut(result, look))) this.resetSquadsCache(); // it may have become active all the same
      return result;
    };
    return deliver(work());
  }

  deleteTacticsSlot(slot: TacticsProfileSlot, squadId: number): ServiceResult<TacticRemoval> {
    const ask = () => resultOf(this.squadDao.deleteTacticsProfile(slot, squadId));
    const work = async () => {
      let answer = await ask();
      if (answer.status === HttpStatusCode.UNKNOWN) answer = await ask(); // it got lost; an empty slot can be emptied again
      const squad = this._getCachedSquads().find((one) => one.getId() === squadId);
      if (answer.success && squad) void this.save(squad); // it may play other tactics now
      return createResult(answer.response, answer);
    };
    return deliver(work());
  }

  /** Whether the item itself, not a copy, is in the active squad as the app last had it. */
  isInActiveSquad({ id }: QVItemEntity): boolean {
    return (
      this.findActiveSquad()
        ?.getSlots()
        .some(({ item }) => item.id === id) ?? false
    );
  }

  /** Whoever of them has come into the active squad since the app last loaded it; nothing when that can't be known. */
  async findNewInActiveSquad(items: readonly QVItemEntity[]): Promise<readonly QVItemEntity[] | undefined> {
    const known = this.findActiveSquad();
    const others = items.filter((item) => !this.isInActiveSquad(item)); // the answer renews the squad
    if (known && !this._kept.mayBeOutdated(known)) return [];
    const answer = await resultOf(this.squadDao.getSquadByType(ACTIVE));
    const personaId = this._getPersonaId();
    const fresh = answer.response?.squad;
    if (!answer.success || !fresh || personaId === undefined) return undefined;
    const members = fresh.getSlots().map(({ item }) => item.id);
    this._storeSquad(personaId, fresh);
    return others.filter(({ id }) => members.includes(id));
  }

  /** Takes items that the club no longer has out of its squads. */
  removeItemsFromSquads(items: QVItemEntity | readonly QVItemEntity[]): void {
    const leavers = ValueUtils.valToArray(items).filter((item) => item.isPlayer() || item.isManager());
    this.changeSquads(this._getCachedSquads(), (squad) => {
      for (const item of leavers) squad.removeItem(item);
    });
  }

  removePlayerByIdFromSquads(itemId: ItemId): void {
    this.changeSquads(this._getCachedSquads(), (squad) => squad.removePlayerById(itemId));
  }

  /** Has the squads show a fresher record of an item. */
  updateItemInSquads(item: QVItemEntity): void {
    this.changeSquads(this._getCachedSquads(), (squad) => squad.updateItem(item));
  }

  getManagerPresetById(itemId: ItemId): QVTacticsProfileVO | undefined {
    return this.squadDao.getManagerPresetById(itemId);
  }

  getTacticRoles(): QVTacticsRoleDTO[] {
    return this.squadDao.getTacticRoles();
  }

  getTacticRoleById(id: number): QVTacticsRoleDTO | undefined {
    return repositories.Squad.getTacticRoleById(id);
  }

  getRoleIdsForPosition(positionId: number): TacticPlayerRole[] {
    return QVPlayerRoleVO.getRolesForPositionId(
      positionId,
      this.getTacticRoles().map(({ type }) => type),
    );
  }

  getTacticsDefaultProfiles(): readonly QVTacticsProfileVO[] {
    return repositories.Squad.getTacticsDefaultProfiles();
  }

  getTacticsSummary(): QVTacticsSummaryDTO | undefined {
    return repositories.Squad.getTacticsSummary();
  }

  /** Takes over the active squad that the app is given with other news. */
  processSquadData(record: SquadRecord): void {
    const personaId = this._getPersonaId();
    if (personaId === undefined) return;
    const squad = this._storeSquad(personaId, this.squadDao.createSquadWithRepoItems(record));
    this.setActiveSquadId(squad.getId());
  }

  private findActiveSquad(): QVSquadEntity | undefined {
    return this._getCachedSquads().find((squad) => squad.isActive());
  }

  /**
   * What becomes of items changes squads that nobody may look at, so they are saved then and there. Of those whose players
   * the app doesn't know, the list has to tell anew.
   */
  private changeSquads(squads: readonly QVSquadEntity[], change: (squad: QVSquadEntity) => void): void {
    for (const squad of squads) void this.changeSquad(squad, change);
    if (squads.some((squad) => !squad.isSquadLoaded())) repositories.Squad.setSquadListCacheTimestamp(0);
  }

  protected override _forgetSquad(squadId: number): void {
    const personaId = this._getPersonaId();
    if (personaId !== undefined) repositories.Squad.removeSquad(personaId, squadId);
    this._kept.drop(squadId);
    this.resetSquadsCache();
  }

  /** Where another version has come to the fore, it has to be changed in its turn. */
  private async changeSquad(squad: QVSquadEntity, change: (squad: QVSquadEntity) => void): Promise<void> {
    change(squad);
    if (!squad.isModified()) return;
    const { status } = await resultOf(this.save(squad));
    if (status !== HttpStatusCode.PRECONDITION_FAILED) return;
    change(squad);
    if (squad.isModified()) void this.save(squad);
  }

  private async addSquad(name: string, load: Load<LoadedSquad>): Promise<QVServiceResponseDTO<LoadedSquad>> {
    const known = this._getCachedSquads();
    const answer = await resultOf(load);
    let squad = answer.response?.squad;
    const result = createResult<LoadedSquad>(undefined, answer);
    const look = async () => {
      const squads = await this.reloadSquads();
      const added = squads?.find((one) => one.getName() === name && !known.includes(one));
      if (added) squad = (await resultOf(this.requestSquadById(added.getId()))).data?.squad;
      return squads && added !== undefined;
    };
    await findOut(result, look);
    const personaId = this._getPersonaId();
    if (squad && personaId !== undefined) squad = this._storeSquad(personaId, squad);
    if (squad) getDefaultDispatcher().notify(SQUAD_CREATE, this, { squad });
    result.data = { squad };
    return result;
  }

  /** Answers nothing when the squads can't be had. */
  private async reloadSquads(): Promise<readonly QVSquadEntity[] | undefined> {
    this.resetSquadsCache();
    const { success, data } = await resultOf(this.requestSquadList());
    return success ? data?.squads : undefined;
  }

  private async duplicateSquad(squad: QVSquadEntity): Promise<QVServiceResponseDTO<LoadedSquad>> {
    const { data } = await resultOf(this.requestSquadList());
    const squads = data?.squads ?? [];
    const name = squad.getName();
    const freeName = TextUtils.squadNameExists(name, squads) ? TextUtils.createSquadNameCopy(name, squads) : name;
    const items = squad.getPlayers().map(({ item }) => item);
    return resultOf(this.create(freeName, squad.getFormation()?.name ?? '', items, true));
  }

  private async renameSquad(squadId: number, name: string): Promise<QVServiceResponseDTO<LoadedSquad>> {
    const result = createResult<LoadedSquad>(undefined, await resultOf(this.squadDao.rename(squadId, name)));
    const look = async () => {
      const squads = await this.reloadSquads();
      return squads?.some((squad) => squad.getId() === squadId && squad.getName() === name);
    };
    if (!(await findOut(result, look))) return result;
    const { data } = await resultOf(this.requestSquadById(squadId));
    data?.squad?.setName(name, []);
    result.data = { squad: data?.squad };
    return result;
  }

  private onItemMoved(_: object, _sender: object, { destinationPile, itemIds, clubDuplicates }: ItemMovement): void {
    // Who takes a copy's place in the club has it in the back end's squads too.
    if (clubDuplicates.length > 0) this.resetSquadsCache();
    if (destinationPile !== ItemPile.TRANSFER) return;
    for (const itemId of itemIds) this.removePlayerByIdFromSquads(itemId);
  }

  private onEvolutionRemoved(
    _: object,
    _sender: object,
    { item, lastEvoRemoved }: PayloadOf<typeof ACADEMY_EVO_UPGRADE_REMOVED>,
  ): void {
    // With the last evolution gone the item leaves the club.
    if (lastEvoRemoved) this.removeItemsFromSquads(item);
    else this.updateItemInSquads(item);
  }

  private onMassInfo(_: object, _sender: object, { squad }: { readonly squad?: unknown }): void {
    const record = squad as SquadRecord;
    this.processSquadData(record);
    this.keepManagerPreset(record);
  }

  /** A manager's tactics that fit any formation are for that of the squad, unless he or she has one. */
  private keepManagerPreset({ manager, formation }: SquadRecord): void {
    const [record] = [manager ?? []].flat();
    const [preset] = readList(record?.presets);
    if (!record?.id || !preset) return;
    const wanted = preset.formation === 'any' ? (record.formation ?? formation ?? '') : preset.formation;
    const profile = factories.Squad.createTacticPreset(record.id, { ...preset, formation: wanted });
    if (profile) repositories.Squad.setTacticsManagerProfile(record.id, profile);
  }
}
