import type { Account } from './accounts.ts';

/** The codes that stand for a signed-in account on the way to a token or a back end; each is good once. */
export class AccessCodes {
  private readonly codes = new Map<string, Account>();

  issue(account: Account): string {
    const code = crypto.randomUUID().replace(/-/g, '');
    this.codes.set(code, account);
    return code;
  }

  redeem(code: string | null | undefined): Account | undefined {
    const account = this.codes.get(code ?? '');
    this.codes.delete(code ?? '');
    return account;
  }
}
