import type { Clock } from '../Clock.ts';
import type { Account } from './accounts.ts';

const ACCESS_SECONDS = 4 * 3600;
const REFRESH_SECONDS = 60 * 86400;

interface Claims {
  readonly kind: 'access' | 'refresh';
  readonly pid: number;
  readonly number: number;
  readonly exp: number;
}

function encode(value: object): string {
  const bytes = new TextEncoder().encode(JSON.stringify(value));
  return btoa(String.fromCharCode(...bytes))
    .replace(/\+/g, '-')
    .replace(/\//g, '_')
    .replace(/=+$/, '');
}

function decode(token: string): Claims | undefined {
  try {
    return JSON.parse(atob((token.split('.')[1] ?? '').replace(/-/g, '+').replace(/_/g, '/'))) as Claims;
  } catch {
    return undefined;
  }
}

/**
 * The identity platform's tokens. They carry all that is needed to accept them again, so a phone stays signed in when
 * the sandbox starts anew.
 */
export class Tokens {
  private issued = 0;
  private refusedUpTo = 0;

  constructor(private readonly clock: Clock) {}

  issue(account: Account): { access_token: string; refresh_token: string } {
    this.issued += 1;
    return { access_token: this.sign(account, 'access'), refresh_token: this.sign(account, 'refresh') };
  }

  /** The account id of a token that is still good. */
  read(token: string | null | undefined, kind: Claims['kind']): number | undefined {
    const claims = decode(token ?? '');
    const isGood = claims?.kind === kind && claims.exp >= this.clock.seconds();
    return isGood && (kind === 'refresh' || claims.number > this.refusedUpTo) ? claims.pid : undefined;
  }

  /** From now on every access token issued so far is refused, although it has not expired. */
  refuseAccess(): void {
    this.refusedUpTo = this.issued;
  }

  private sign({ id, country, ageGroup }: Account, kind: Claims['kind']): string {
    const exp = this.clock.seconds() + (kind === 'access' ? ACCESS_SECONDS : REFRESH_SECONDS);
    const vantor = { ipgeo: { cty: country }, uif: { agp: ageGroup } };
    return [
      encode({ alg: 'none', typ: 'JWT' }),
      encode({ kind, pid: id, number: this.issued, exp, vantor }),
      'sandbox',
    ].join('.');
  }
}
