/** A console maker, by the name in its addresses. */
export type ConsoleMaker = 'psn' | 'ms';

/** What the console makers know of their players: who has signed in, and with which code that can be proved. */
export class ConsoleAccounts {
  private readonly customers = new Map<ConsoleMaker, number>();
  private readonly owners = new Map<string, number>();

  /** Answers the code. It stays good, so that later purchases can be claimed with it. */
  signIn(maker: ConsoleMaker, personaId: number): string {
    const code = `${maker}-${crypto.randomUUID()}`;
    this.customers.set(maker, personaId);
    this.owners.set(code, personaId);
    return code;
  }

  /** Who shops at the maker's store. */
  getCustomer(maker: ConsoleMaker): number | undefined {
    return this.customers.get(maker);
  }

  getOwner(code: string): number | undefined {
    return this.owners.get(code);
  }
}
