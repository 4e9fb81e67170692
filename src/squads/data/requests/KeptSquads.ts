import type { Outcome } from '../../../backend/requests/results.ts';
import { getStorage } from '../../../core/appMain.ts';
import { parseStored } from '../../../core/storage/parseStored.ts';
import { services } from '../../../registries.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';
import type { QVSquadTacticsEntity } from '../tactics/QVSquadTacticsEntity.ts';
import { isRefusal } from './isRefusal.ts';

/** For so long after a load or a save the app goes by what it knows, in ms. */
const CERTAIN_TIME = 10_000;

interface KeptSquad<Changes> {
  readonly persona: number;
  /** The squad's, or that of its challenge. */
  readonly id: number;
  /** All that the back end may have of the squad. */
  readonly versions: readonly string[];
  readonly changes: Changes;
}

interface StoredSquads<Changes> {
  readonly squads: readonly KeptSquad<Changes>[];
}

/** How an answer went, with the squad that it brought. */
type SquadAnswer = Outcome & { readonly response?: { readonly squad: QVSquadEntity | undefined } | undefined };

/** How the app has come to know a squad. The back end has a say in what it saves: names first, and who stands where. */
type Source = 'sent' | 'saved' | 'loaded';
const SOURCES: readonly Source[] = ['sent', 'saved', 'loaded'];

/** What the back end was last known to have. */
interface KnownSquad {
  readonly time: number;
  readonly items: readonly QVItemEntity[];
  readonly name: string;
  readonly formation: string | undefined;
}

function describeTactic(profile: QVSquadTacticsEntity, source: Source): string {
  const { tactic, tacticName, formation, instructions, styles, positions } = profile.toBrixObject();
  const parts = [tactic, formation, instructions, styles];
  if (source !== 'sent') parts.push(tacticName);
  if (source === 'loaded') parts.push(positions);
  return JSON.stringify(parts);
}

/**
 * Tells versions of a squad apart, part by part, as a save can get through by halves. One with a single set of tactics, when it
 * was 'loaded': `['12,7,0,…', 'plays 3', '[3,"f433",[roles],[styles],"Attack",[positions]]']`. 'saved' leaves out the positions,
 * 'sent' the name too.
 */
function describe(squad: QVSquadEntity, source: Source): string[] {
  const tactics = getUsedTactics(squad).map((profile) => describeTactic(profile, source));
  return [...describeLineup(squad), ...tactics];
}

function describeLineup(squad: QVSquadEntity): [players: string, active: string] {
  const players = squad.getSlots().map(({ item }) => item.id);
  return [players.join(), `plays ${squad.activeTacticSlot}`];
}

function getUsedTactics(squad: QVSquadEntity): QVSquadTacticsEntity[] {
  return squad.getTacticMentalities().filter((profile) => profile.isCustomized() || profile.isModified());
}

function isKnownTactic(profile: QVSquadTacticsEntity, versions: readonly string[]): boolean {
  return SOURCES.some((source) => versions.includes(describeTactic(profile, source)));
}

const getItems = (squad: QVSquadEntity) => squad.getSlots().map(({ item }) => item);

/** A copy may have taken the place of a card. */
function isSameCard(one: QVItemEntity | undefined, other: QVItemEntity | undefined): boolean {
  if (!one?.isValid() || !other?.isValid()) return !one?.isValid() && !other?.isValid();
  return one.id === other.id || one.definitionId === other.definitionId;
}

/**
 * What users have changed in squads and the back end hasn't taken. It is kept on the device for the persona that has changed it,
 * so that it outlasts sign-outs and restarts.
 */
export class KeptSquads<Changes> {
  /** By squad, what the back end was last known to have and what was to be sent since. */
  private readonly versions = new WeakMap<QVSquadEntity, readonly string[]>();
  private readonly known = new WeakMap<QVSquadEntity, KnownSquad>();
  private squads: readonly KeptSquad<Changes>[] | undefined;

  constructor(private readonly storageKey: string) {}

  /** The back end has the squad as it is now. */
  confirm(squad: QVSquadEntity, source: Source = 'saved'): void {
    this.versions.set(squad, describe(squad, source));
    const { name, formation } = squad;
    this.known.set(squad, { time: Date.now(), items: getItems(squad), name, formation: formation?.name });
  }

  /** Whether the squad may have been changed on a console since the app last had it from the back end. */
  mayBeOutdated(squad: QVSquadEntity): boolean {
    return Date.now() - (this.known.get(squad)?.time ?? 0) > CERTAIN_TIME;
  }

  /** Whether a save would overwrite what the app hasn't seen yet in the squad, which has just been loaded anew beside its record. */
  isOutdated(squad: QVSquadEntity, fresh: QVSquadEntity): boolean {
    const isNewLineup = squad.isModified() && this.hasNewLineup(squad, fresh);
    return isNewLineup || (squad.hasModifiedTactics() && this.hasNewTactics(squad, fresh));
  }

  /** Whether the name is as the back end last had it. */
  hasKnownName(squad: QVSquadEntity): boolean {
    return this.known.get(squad)?.name === squad.name;
  }

  /** Keeps changes until the next ones of the same squad, or until they are dropped. */
  keep(id: number, squad: QVSquadEntity, changes: Changes): void {
    const persona = this.getPersona();
    if (persona === undefined) return;
    const versions = [...new Set([...(this.versions.get(squad) ?? []), ...describe(squad, 'sent')])];
    this.versions.set(squad, versions);
    this.store([...this.getOthers(id), { persona, id, versions, changes }]);
  }

  drop(id: number): void {
    const others = this.getOthers(id);
    if (others.length < this.getAll().length) this.store(others);
  }

  /**
   * Sends what the persona has left unsaved in an earlier session. Squads that have been changed elsewhere since stay as they
   * are. Answers whether changes are lost.
   */
  async sendAll(
    load: (id: number) => Promise<SquadAnswer>,
    send: (squad: QVSquadEntity, changes: Changes, id: number) => Promise<Outcome>,
  ): Promise<boolean> {
    const persona = this.getPersona();
    const work = this.getAll().map(async ({ persona: owner, id, versions, changes }) => {
      if (owner !== persona) return false;
      const loaded = await load(id);
      const squad = loaded.response?.squad;
      const isKnown = (one: QVSquadEntity) =>
        describeLineup(one).every((part) => versions.includes(part)) &&
        getUsedTactics(one).every((profile) => isKnownTactic(profile, versions));
      const isOutdated = squad !== undefined && !isKnown(squad);
      const answer = squad && !isOutdated ? await send(squad, changes, id) : loaded;
      const isLost = isOutdated || isRefusal(answer);
      if (isLost || answer.success) this.drop(id);
      return isLost;
    });
    return (await Promise.all(work)).includes(true);
  }

  /** What has left the club has left its squads too, without anybody changing them. */
  private hasNewLineup(squad: QVSquadEntity, fresh: QVSquadEntity): boolean {
    const known = this.known.get(squad);
    if (!known) return false;
    const formation = fresh.formation?.name;
    if (formation !== known.formation && formation !== squad.formation?.name) return true;
    if (this.versions.get(squad)?.includes(describeLineup(fresh)[0])) return false; // also a save whose answer got lost
    const own = getItems(squad);
    return getItems(fresh).some((item, index) => {
      const former = known.items[index];
      const hasLeft = !item.isValid() && !own.some((one) => isSameCard(one, former));
      return !isSameCard(item, former) && !isSameCard(item, own[index]) && !hasLeft;
    });
  }

  private hasNewTactics(squad: QVSquadEntity, fresh: QVSquadEntity): boolean {
    const versions = this.versions.get(squad);
    if (!versions) return false;
    const overwritten = squad.getTacticMentalities().filter((profile) => profile.isModified());
    const isNew = (profile: QVSquadTacticsEntity) =>
      overwritten.some(({ id }) => id === profile.id) && !isKnownTactic(profile, versions);
    return !versions.includes(describeLineup(fresh)[1]) || fresh.getCustomizedTacticSlots().some(isNew);
  }

  private getPersona(): number | undefined {
    return services.User.getPersona()?.id;
  }

  private getAll(): readonly KeptSquad<Changes>[] {
    this.squads ??= parseStored<StoredSquads<Changes>>(getStorage().getItem(this.storageKey)).squads ?? [];
    return this.squads;
  }

  private getOthers(id: number): KeptSquad<Changes>[] {
    const persona = this.getPersona();
    return this.getAll().filter((one) => one.id !== id || one.persona !== persona);
  }

  private store(squads: readonly KeptSquad<Changes>[]): void {
    this.squads = squads;
    if (squads.length > 0) getStorage().setItem(this.storageKey, JSON.stringify({ squads }));
    else getStorage().removeItem(this.storageKey);
  }
}
