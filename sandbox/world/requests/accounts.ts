/*
 * Registers the sign-in routes of two back ends and the season's user record. Each sign-in turns a
 * credential into an account, picks one of its personas and opens a session in that back end's own
 * store, whose sid is returned. The game side redeems a code, the season side reads an access
 * token. The season's user can be read only once the account has a season record, which the POST
 * sets.
 */
import { DwenErrorCode } from '../../../src/backend/wire/errors.ts';
import { Refusal } from '../Refusal.ts';
import { isTooYoung, type Account, type Persona } from '../state/accounts.ts';
import type { World } from '../World.ts';

interface SignIn {
  readonly kernitPersonaId?: number;
  /** This year's, also for who has only last year's club. */
  readonly gameSku?: string;
  /**
   * Read by the game sign-in only; the season takes its credential from the Authorization header.
   */
  readonly identification?: { readonly authCode?: string };
}

function describe({ id, name, returningUser, userState, clubs }: Persona): object {
  return {
    personaId: id,
    personaName: name,
    onlineAccess: true,
    returningUser: returningUser ? 1 : 0,
    userState,
    userClubList: clubs.map((club) => ({
      year: String(club.year),
      clubName: club.name,
      clubAbbr: club.abbr,
      established: club.established,
      lastAccessTime: club.lastAccess,
      assetId: club.badgeId,
      skuAccessList: { [club.sku]: club.lastAccess },
    })),
  };
}

/**
 * A missing account ends in the same refusal as an unknown persona, which is why callers may write
 * account! afterwards. A body without a persona id becomes NaN, which equals no id.
 */
function choosePersona(account: Account | undefined, { kernitPersonaId }: SignIn): Persona {
  const persona = account?.personas.find(({ id }) => id === Number(kernitPersonaId));
  if (!persona) throw new Refusal(401, 'No such account or persona');
  return persona;
}

/** Personas, and the sign-in to both back ends. */
export function accounts(world: World): void {
  world.open('GET', '/qv/game/{game}/v2/user/accountinfo', ({ request }) => {
    const account = world.codes.redeem(request.headers.get('Kernit-Access-Code'));
    if (!account) throw new Refusal(401, 'The code is not good');
    return { userAccountInfo: { personas: account.personas.map(describe) } };
  });

  // A persona without a club for this sku still signs in; there is just no access time to update.
  world.open('POST', '/qv/auth', ({ body }) => {
    const signIn = body as SignIn;
    const account = world.codes.redeem(signIn.identification?.authCode);
    const persona = choosePersona(account, signIn);
    const club = persona.clubs.find(({ sku }) => sku === signIn.gameSku);
    if (club) club.lastAccess = world.clock.seconds();
    return { sid: world.gameSessions.open(account!, persona), phishingToken: `known-device-${persona.id}` };
  });

  // The sign-out names no session: the one phone of this world has one.
  world.open('DELETE', '/qv/auth', () => void world.gameSessions.closeAll());

  world.open('POST', '/jw/auth', ({ request, body }) => {
    const pid = world.tokens.read(request.headers.get('Authorization')?.replace(/^Bearer /, ''), 'access');
    const account = world.accounts.find(({ id }) => id === pid);
    const persona = choosePersona(account, body as SignIn);
    return { sid: world.seasonSessions.open(account!, persona), phishingToken: '' };
  });

  // Ends all season sessions and leaves the game sessions open.
  world.open('DELETE', '/jw/auth', () => void world.seasonSessions.closeAll());

  // The season is caught up before its tokens are counted, so the count comes from the state after
  // that step.
  world.season('GET', '/user', ({ account, persona }) => {
    if (!account.hasSeasonRecord) throw new Refusal(DwenErrorCode.NO_USER, 'The season does not know this player');
    return {
      userTokenCount: world.progressOf(persona.id).season.catchUp().tokenCount,
      isLootboxRestricted: isTooYoung(account),
    };
  });

  // Succeeds once per account; a repeat is refused and changes nothing.
  world.season('POST', '/user', ({ account }) => {
    if (account.hasSeasonRecord) throw new Refusal(DwenErrorCode.NAME_EXISTS, 'The season knows this player already');
    account.hasSeasonRecord = true;
    return {};
  });
}
