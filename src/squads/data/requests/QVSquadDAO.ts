/*
 * Turns operations on squads and tactics into back-end requests and their answers into squad
 * entities or small result objects. Loads of the club's squads pass through
 * `createSquadWithRepoItems`, which also hands the user's own players to the item repository,
 * while teams of the week go straight to the squad factory. Unsaved work can be sent at once, or
 * captured with `getChanges` and sent later through `saveLineup` and `saveTactics`. Requests for
 * the club's squads and tactics share one `turn`; those for teams of the week have none. Only the
 * removal of a tactic alters a squad that the app already holds.
 */
import { HttpRequestMethod } from '../../../backend/requests/HttpRequestMethod.ts';
import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { JWAuthenticationService } from '../../../backend/session/JWAuthenticationService.ts';
import type { QVItemDomainRepository } from '../../../items/piles/QVItemDomainRepository.ts';
import type { ItemId, QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { makeRecords } from '../../../items/reference/makeRecords.ts';
import {
  readObjectiveUpdates,
  type ActionAnswer,
  type ObjectiveProgress,
} from '../../../items/requests/itemAnswers.ts';
import { QVGameDAO, type GameRequest } from '../../../backend/requests/QVGameDAO.ts';
import { answerFromCache, type Load } from '../../../backend/requests/results.ts';
import type { QVSquadRepository } from '../../../items/squads/QVSquadRepository.ts';
import type { QVTacticsProfileVO } from '../../../items/squads/QVTacticsProfileVO.ts';
import type { QVTacticsRoleDTO } from '../../../items/squads/QVTacticsRoleDTO.ts';
import { factories, services } from '../../../registries.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';
import type { FeaturedSquadRecord, SquadRecord } from '../QVSquadEntityFactory.ts';
import type { QVSquadTacticsEntity, SavedTactic } from '../tactics/QVSquadTacticsEntity.ts';
import { QVSquadTacticsEntityFactory } from '../tactics/QVSquadTacticsEntityFactory.ts';
import { TacticState, type TacticsProfileSlot } from '../tactics/tacticEnums.ts';

export interface LoadedSquad {
  /**
   * Undefined when the answer has no body.
   */
  readonly squad: QVSquadEntity | undefined;
}

export interface LoadedSquads {
  readonly squads: readonly QVSquadEntity[];
}

export interface SquadList extends LoadedSquads {
  /**
   * 0 when the answer names no active squad.
   */
  readonly activeSquadId: number;
}

export type SquadSave = ObjectiveProgress;

/** A squad as the back end takes it, without its tactics. */
export interface SavedLineup {
  readonly id: number;
  readonly squadName: string;
  readonly chemistry: number;
  readonly formation: string;
  readonly manager: readonly object[];
  readonly players: readonly object[];
}

/** What is unsaved in a squad. */
export interface SquadChanges {
  /**
   * Undefined when the lineup has no changes, so that tactics can be saved without it.
   */
  readonly lineup: SavedLineup | undefined;
  readonly tactics: readonly SavedTactic[];
}

export interface TacticsSave {
  /** The names of the saved tactics as the back end keeps them, by the names of their slots. */
  readonly tactics: Readonly<Record<string, string>> | undefined;
}

export interface TacticRemoval {
  /** The tactic that the squad plays from now on. */
  readonly newActiveProfile: TacticsProfileSlot | undefined;
}

interface SquadListAnswer {
  readonly squad?: readonly SquadRecord[];
  readonly activeSquadId?: number;
}

const { DELETE, POST, PUT } = HttpRequestMethod;

/** Saves and loads of the club's squads go out one after the other: a list of all of them has to know the last save. */
const turn = 'squads';

/** Whom the teams of the week are for. */
const featureConsumer = { featureConsumerId: 'vrtmtotw' };

function toItemData({ id, concept }: QVItemEntity): { readonly id: ItemId; readonly dream: boolean } {
  return { id, dream: concept };
}

/**
 * Copies the values at the time of the call, so later changes in the squad don't reach a lineup
 * that is waiting to be sent. Empty slots are part of it too, and the manager goes as a list of
 * one.
 */
function toLineup(squad: QVSquadEntity): SavedLineup {
  return {
    id: squad.getId(),
    squadName: squad.getName(),
    chemistry: squad.getChemistry(),
    formation: squad.getFormation()?.name ?? '',
    manager: [toItemData(squad.getManager().item)],
    players: squad.getPlayers().map(({ index, kitNumber, item }) => ({ index, kitNumber, itemData: toItemData(item) })),
  };
}

/** A new squad can be planned with players that the club has, who then go by what they are and not by their cards. */
function toNewItemData(
  item: QVItemEntity | undefined,
  isConcept: boolean,
): { readonly id: ItemId; readonly dream: boolean } {
  // A gap becomes an entry with id 0 instead of being left out, which keeps the players after it
  // in their places.
  if (!item?.isValid()) return { id: 0, dream: false };
  const dream = isConcept || item.concept;
  // With `isConcept` even a card that the club owns is sent by its `databaseId`. Otherwise only
  // concept items are, and the rest go by the id of their card.
  return { id: dream ? item.databaseId : item.id, dream };
}

/** Reads and changes the club's squads on the game-mode back end. */
export class QVSquadDAO extends QVGameDAO {
  private readonly tacticsFactory = new QVSquadTacticsEntityFactory();

  constructor(
    authDelegate: JWAuthenticationService,
    private readonly itemRepo: QVItemDomainRepository,
    private readonly squadRepo: QVSquadRepository,
  ) {
    super(authDelegate);
  }

  /** Without players the squad is empty. */
  create(
    squadName: string,
    formation: string,
    items: readonly (QVItemEntity | undefined)[] = [],
    isConcept = false,
  ): Load<LoadedSquad> {
    // The position in the list is the slot index: for a player, `undefined` and another player the
    // entries get 0, 1 and 2, the middle one with id 0. Callers must therefore leave gaps in the
    // list and not close them up.
    const players = items.map((item, index) => ({ index, itemData: toNewItemData(item, isConcept) }));
    const body = { squadName, formation, players: players.length > 0 ? players : undefined };
    return this.loadSquad({ path: '/squad', method: POST, body, turn });
  }

  copy(srcId: number, dstSquadName: string): Load<LoadedSquad> {
    return this.loadSquad({ path: '/squad/clone', method: POST, body: { srcId, dstSquadName }, turn });
  }

  rename(id: number, squadName: string): Load<object | undefined> {
    // Only the back end gets the name here; a squad entity in memory keeps the one it has.
    return this._ask({ path: `/squad/${id}`, method: PUT, body: { id, squadName }, turn }, (body) => body);
  }

  save(squad: QVSquadEntity): Load<SquadSave> {
    return this.saveLineup(toLineup(squad));
  }

  /**
   * Takes the plain lineup and not the squad, so that one captured earlier by `getChanges` can be
   * sent as it was then.
   */
  saveLineup(lineup: SavedLineup): Load<SquadSave> {
    const request = { path: `/squad/${lineup.id}`, method: PUT, body: lineup, turn };
    return this._ask<ActionAnswer, SquadSave>(request, (answer) => ({
      objectiveUpdates: readObjectiveUpdates(answer),
    }));
  }

  getChanges(squad: QVSquadEntity): SquadChanges {
    const active = squad.getActiveTactic();
    // The active tactic goes along even if it is unchanged. If the squad plays slot 1 and only
    // slot 3 was edited, both are in the list.
    const changed = squad.getTacticMentalities().filter((profile) => profile.isModified() || profile === active);
    return {
      lineup: squad.isModified() ? toLineup(squad) : undefined,
      tactics: squad.hasModifiedTactics() ? changed.map((profile) => profile.toBrixObject()) : [],
    };
  }

  remove(id: number): Load<object | undefined> {
    return this._ask({ path: `/squad/${id}`, method: DELETE, turn }, (body) => body);
  }

  /** Read without its persona, one of the user's own squads becomes the active one. */
  getSquadById(id: number, personaId: number): Load<LoadedSquad> {
    // For squad 5, persona 9 gives `/squad/5/user/9`, while persona 0 gives `/squad/5`, the read
    // that makes the squad active.
    const load = this.loadSquad({ path: `/squad/${id}${personaId > 0 ? `/user/${personaId}` : ''}`, turn });
    // An answer without content counts as a success in HTTP terms but brings no squad, so it is
    // turned into a failure with "not found". The observer is added before callers get the load,
    // and removes itself after its one answer.
    return load.observe(this, (_, answer) => {
      load.unobserve(this);
      if (answer.status !== HttpStatusCode.NO_CONTENT) return;
      answer.success = false;
      answer.status = HttpStatusCode.NOT_FOUND;
    });
  }

  getSquadByType(type: string): Load<LoadedSquad> {
    // The type takes the place of the id in the path. An answer without content isn't turned into
    // a failure here, so callers have to check for an undefined squad.
    return this.loadSquad({ path: `/squad/${type}`, turn });
  }

  getSquadList(): Load<SquadList> {
    return this._ask<SquadListAnswer, SquadList>({ path: '/squad/list', turn }, (body) => ({
      squads: makeRecords(body?.squad, (record) => this.createSquadWithRepoItems(record)),
      activeSquadId: body?.activeSquadId ?? 0,
    }));
  }

  /**
   * Builds partial squads, enough for a list; `getTOTWSquad` loads a single one in full.
   */
  getTOTWHistory(): Load<LoadedSquads> {
    const request = { path: '/featuredsquad/fullhistory', query: featureConsumer };
    return this._ask<{ featuredSquads?: readonly FeaturedSquadRecord[] }, LoadedSquads>(request, (body) => ({
      squads: makeRecords(body?.featuredSquads, (record) => factories.Squad.createTOTWPartial(record)),
    }));
  }

  getTOTWSquad(id: number): Load<LoadedSquad> {
    const request = { path: `/featuredsquad/${id}`, query: featureConsumer };
    // Bypasses `createSquadWithRepoItems`, so these players aren't added to the club's items.
    return this._ask<SquadRecord, LoadedSquad>(request, (body) => ({
      squad: body && factories.Squad.createTOTWSquad(body),
    }));
  }

  /** Saves those of the tactics that were changed. */
  saveTacticMentalities(squadId: number, profiles: readonly QVSquadTacticsEntity[]): Load<TacticsSave> {
    // Unlike `getChanges`, this leaves out the active tactic when it is unmodified.
    const changed = profiles.filter((profile) => profile.isModified());
    return this.saveTactics(
      squadId,
      changed.map((profile) => profile.toBrixObject()),
    );
  }

  saveTactics(squadId: number, tactics: readonly SavedTactic[]): Load<TacticsSave> {
    // With nothing to save no request goes out, and callers still get a load that they can
    // observe.
    if (tactics.length === 0) return answerFromCache<TacticsSave>({ tactics: undefined });
    const request = { path: '/tactics', method: POST, query: { squadId }, body: { tactics }, turn };
    // A missing body and an empty object both end up as undefined, so callers need to check for
    // one case only.
    return this._ask<Record<string, string>, TacticsSave>(request, (names = {}) => ({
      tactics: Object.keys(names).length > 0 ? names : undefined,
    }));
  }

  /** The squad that the app knows gets an empty tactic in place of the removed one. */
  deleteTacticsProfile(slot: TacticsProfileSlot, squadId: number): Load<TacticRemoval> {
    const request = { path: `/tactics/${slot}/squad/${squadId}`, method: DELETE, turn };
    return this._askForAny<TacticsProfileSlot, TacticRemoval>(request, (activeSlot) => {
      const squad = this.squadRepo.getSquadById(this.getPersonaId(), squadId);
      // Without a slot number in the answer, or without the squad in the repository, nothing
      // changes locally and callers learn of no new active tactic.
      if (typeof activeSlot !== 'number' || !squad) return { newActiveProfile: undefined };
      const mentality = this.tacticsFactory.createDefaultMentality(slot, squad);
      squad.deleteTacticProfile(slot);
      squad.setTacticMentality(mentality);
      // Comes after the replacement, so that the state is set on the new tactic if the active slot
      // is the one just emptied. If the squad played slot 2 and the answer is 1, the tactic in
      // slot 1 becomes active.
      if (activeSlot !== squad.activeTacticSlot) squad.getTacticMentalityById(activeSlot)?.setState(TacticState.ACTIVE);
      // Notifies last, when the replacement and the active slot are both settled, as observers may
      // read the squad at once.
      squad.onDataUpdated.notify({ tactics: { mentality } });
      return { newActiveProfile: activeSlot };
    });
  }

  getManagerPresetById(itemId: ItemId): QVTacticsProfileVO | undefined {
    return this.squadRepo.getTacticsManagerProfile(itemId);
  }

  getTacticRoles(): QVTacticsRoleDTO[] {
    return this.squadRepo.getTacticRoles();
  }

  /** The club gets to know the players of its squads. Squads of others have other players. */
  createSquadWithRepoItems(record: SquadRecord): QVSquadEntity {
    const squad = factories.Squad.createSquad(record);
    const items = squad.getPlayers().map(({ item }) => item);
    // Empty slots and concept players are left out, since neither is a card that the club holds.
    if (squad.owner === this.getPersonaId()) this.itemRepo.add(items.filter((item) => item.isValid() && !item.concept));
    return squad;
  }

  private getPersonaId(): number {
    // 0 stands for no persona.
    return services.User.getPersona()?.id ?? 0;
  }

  private loadSquad(request: GameRequest): Load<LoadedSquad> {
    return this._ask<SquadRecord, LoadedSquad>(request, (body) => ({
      squad: body && this.createSquadWithRepoItems(body),
    }));
  }
}
