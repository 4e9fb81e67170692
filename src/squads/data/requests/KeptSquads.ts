import type { Outcome } from '../../../backend/requests/results.ts';
import { getStorage } from '../../../core/appMain.ts';
import { parseStored } from '../../../core/storage/parseStored.ts';
import { services } from '../../../registries.ts';
import type { QVSquadEntity } from '../records/QVSquadEntity.ts';
import { isRefusal } from './isRefusal.ts';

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

/**
 * Tells versions of a squad apart, part by part, as a save can get through by halves. Names and the order of players in tactics
 * stay out: the back end has a say in them.
 */
function describe(squad: QVSquadEntity): string[] {
  const used = squad.getTacticMentalities().filter((profile) => profile.isCustomized() || profile.isModified());
  const tactics = used.map((profile) => {
    const { tactic, formation, instructions, styles } = profile.toBrixObject();
    return JSON.stringify([tactic, formation, instructions, styles]);
  });
  const players = squad.getSlots().map(({ item }) => item.id);
  return [players.join(), `plays ${squad.activeTacticSlot}`, ...tactics];
}

/**
 * What users have changed in squads and the back end hasn't taken. It is kept on the device for the persona that has changed it,
 * so that it outlasts sign-outs and restarts.
 */
export class KeptSquads<Changes> {
  /** By squad, what the back end was last known to have and what was to be sent since. */
  private readonly versions = new WeakMap<QVSquadEntity, readonly string[]>();
  private squads: readonly KeptSquad<Changes>[] | undefined;

  constructor(private readonly storageKey: string) {}

  /** The back end has the squad as it is now. */
  confirm(squad: QVSquadEntity): void {
    this.versions.set(squad, describe(squad));
  }

  /** Keeps changes until the next ones of the same squad, or until they are dropped. */
  keep(id: number, squad: QVSquadEntity, changes: Changes): void {
    const persona = this.getPersona();
    if (persona === undefined) return;
    const versions = [...new Set([...(this.versions.get(squad) ?? []), ...describe(squad)])];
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
      const isOutdated = squad !== undefined && !describe(squad).every((part) => versions.includes(part));
      const answer = squad && !isOutdated ? await send(squad, changes, id) : loaded;
      const isLost = isOutdated || isRefusal(answer);
      if (isLost || answer.success) this.drop(id);
      return isLost;
    });
    return (await Promise.all(work)).includes(true);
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
