import { APP_YEAR, GAME_NAME } from '../../src/core/constants/appConstants.ts';
import { toFailure, toResponse, withCommonHeaders } from './answers.ts';
import { Clock } from './Clock.ts';
import { Faults } from './Faults.ts';
import { Refusal } from './Refusal.ts';
import { requestFamilies } from './requests/index.ts';
import { withProgress } from './requests/objectivesProgress.ts';
import type { TelemetryBatch } from './requests/telemetry.ts';
import { Router, type Call, type Handler } from './Router.ts';
import { AccessCodes } from './state/AccessCodes.ts';
import { makeAccounts, type Account } from './state/accounts.ts';
import { Club } from './state/Club.ts';
import { ConsoleAccounts } from './state/ConsoleAccounts.ts';
import { Market } from './state/Market.ts';
import { Mint } from './state/Mint.ts';
import { Progress } from './state/Progress.ts';
import { ServerSettings } from './state/ServerSettings.ts';
import { fillClub } from './state/startingClub.ts';
import { Sessions, type Session } from './state/Sessions.ts';
import { Tokens } from './state/Tokens.ts';

export interface WorldOptions {
  /** Milliseconds since the epoch; the computer's own time without it. */
  readonly now?: () => number;
  /** `large` serves data files of a real season's size: 20,000 players in 700 clubs. */
  readonly size?: 'small' | 'large';
}

/** A request to the game-mode back end in the session of one persona. */
export interface GameCall extends Call, Session {
  readonly club: Club;
}

/** A request to the season's back end. */
export interface SeasonCall extends Call, Session {}

const GAME = `/qv/game/${GAME_NAME}`;
const CONTENT = '/jw/fltOnlineAssets/{deployment}/{season}/voq';

/** A small made-up football world that answers everything the app talks to. */
export class World {
  readonly clock: Clock;
  readonly size: 'small' | 'large';
  readonly faults = new Faults();
  readonly settings = new ServerSettings();
  readonly gameSessions = new Sessions();
  readonly seasonSessions = new Sessions();
  readonly accounts: Account[];
  readonly tokens: Tokens;
  readonly codes = new AccessCodes();
  readonly consoles = new ConsoleAccounts();
  /** Makes items. */
  readonly mint: Mint;
  readonly market: Market;
  /** Whether the identity platform offers to sign in with a passkey. */
  hasPasskeys = false;
  /** Whether the game-mode back end asks for a captcha before it goes on. */
  isCaptchaDemanded = false;
  isCaptchaVendorUp = true;
  /** Grows when the rules of chemistry change; an app with an older one is refused when it hands in a squad. */
  chemistryVersion = 1;
  /** What the telemetry collector received. */
  readonly telemetry: TelemetryBatch[] = [];

  private readonly router = new Router();
  private readonly clubs = new Map<number, Club>();
  private readonly progress = new Map<number, Progress>();
  private readonly start: number;

  constructor({ now, size = 'small' }: WorldOptions = {}) {
    this.clock = new Clock(now);
    this.start = this.clock.seconds();
    this.size = size;
    this.accounts = makeAccounts(this.clock.seconds());
    this.tokens = new Tokens(this.clock);
    this.mint = new Mint(this.clock);
    this.market = new Market(this.clock, this.mint, (persona) => this.clubOf(persona));
    for (const addRoutes of requestFamilies) addRoutes(this);
  }

  /** Whether an address on the app's origin belongs to the world and not to the app's own files. */
  serves(path: string): boolean {
    // The sandbox itself imports the app's configuration file, as a module.
    if (path.startsWith('/config/config.json')) return !path.includes('?import');
    return /^\/(qv|jw|connect|proxy|p|telemetry|captcha|sandbox\/control)\//.test(path);
  }

  /** Answers a request. Throws what `fetch` throws when a test has cut the connection. */
  async handle(request: Request): Promise<Response> {
    const { pathname } = new URL(request.url);
    if (request.method === 'OPTIONS') return withCommonHeaders(new Response(null, { status: 204 }));
    const isOnDevice = /^\/(config|sandbox)\//.test(pathname); // the app's own file and the controls never fail
    const route = () => this.route(request, pathname);
    return withCommonHeaders(isOnDevice ? await route() : await this.faults.answer(request.method, pathname, route));
  }

  /** Adds a route without a session. */
  open(method: string, path: string, handler: Handler): void {
    this.router.on(method, path, handler);
  }

  /** Adds a route of the game-mode back end, below `/qv/game/…`. */
  game(method: string, path: string, handler: Handler<GameCall>): void {
    this.inGameSession(method, GAME + path, handler);
  }

  /** Adds a route that needs a session of the game-mode back end, with its whole path. */
  inGameSession(method: string, path: string, handler: Handler<GameCall>): void {
    this.router.on(method, path, async (call) => {
      const session = this.gameSessions.find(call.request.headers.get('X-QV-SID'));
      if (!session) throw new Refusal(401, 'No session');
      const gameCall = { ...call, ...session, club: this.clubOf(session.persona.id) };
      return withProgress(this, gameCall, await handler(gameCall));
    });
  }

  /** Adds a route of the season's back end, below `/jw`. */
  season(method: string, path: string, handler: Handler<SeasonCall>): void {
    this.router.on(method, `/jw${path}`, (call) => {
      const session = this.seasonSessions.find(call.request.headers.get('X-JW-SID'));
      if (!session) throw new Refusal(401, 'No session');
      return handler({ ...call, ...session });
    });
  }

  /** Adds a file of the content host. */
  content(path: string, handler: Handler): void {
    this.router.on('GET', `${CONTENT}/${path}`, handler);
  }

  account(key: string): Account {
    const account = this.accounts.find((one) => one.key === key);
    if (!account) throw new Error(`No account "${key}"; there are ${this.accounts.map((one) => one.key).join(', ')}`);
    return account;
  }

  /** Opens sessions for an account's first persona, as a sign-in does, and gives their ids. */
  signIn(key: string): { gameSession: string; seasonSession: string } {
    const account = this.account(key);
    const persona = account.personas[0]!;
    return {
      gameSession: this.gameSessions.open(account, persona),
      seasonSession: this.seasonSessions.open(account, persona),
    };
  }

  /** What a persona owns in this year's game. */
  clubOf(personaId: number): Club {
    const known = this.clubs.get(personaId);
    if (known) return known;
    const club = new Club(personaId, this.clock);
    this.clubs.set(personaId, club);
    const persona = this.accounts.flatMap(({ personas }) => personas).find(({ id }) => id === personaId);
    if (persona?.clubs.some(({ year }) => year === APP_YEAR)) this.fillClub(club, false);
    return club;
  }

  /** How far a persona is in the season and with its objectives. */
  progressOf(personaId: number): Progress {
    const known = this.progress.get(personaId);
    if (known) return known;
    const progress = new Progress(this.clubOf(personaId), this.clock, this.mint, this.start);
    this.progress.set(personaId, progress);
    return progress;
  }

  /** Gives a club its players: those of a new one, or of one that has played for months. */
  fillClub(club: Club, isNew: boolean): void {
    fillClub(club, isNew, this, this.clock.seconds());
  }

  /** Ends all sessions, as a back end does after a while. */
  expireSessions(): void {
    this.gameSessions.closeAll();
    this.seasonSessions.closeAll();
  }

  private async route(request: Request, pathname: string): Promise<Response> {
    try {
      const found = await this.router.answer(request);
      if (found) return toResponse(found.answer);
      return new Response(`Nothing answers ${request.method} ${pathname}`, { status: 404 });
    } catch (error) {
      return toFailure(error);
    }
  }
}
