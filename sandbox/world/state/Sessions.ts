/*
 * Gives each pair of account and persona a random id and finds the pair again by it until all
 * sessions are closed at once.
 */
import type { Account, Persona } from './accounts.ts';

export interface Session {
  readonly account: Account;
  readonly persona: Persona;
}

/** The sessions of one back end by their ids. */
export class Sessions {
  private readonly sessions = new Map<string, Session>();

  open(account: Account, persona: Persona): string {
    const id = crypto.randomUUID();
    this.sessions.set(id, { account, persona });
    return id;
  }

  find(id: string | null): Session | undefined {
    // A null id is looked up as an empty text, which open never hands out.
    return this.sessions.get(id ?? '');
  }

  closeAll(): void {
    this.sessions.clear();
  }
}
