import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { APP_YEAR } from '../../core/constants/appConstants.ts';
import { GamePlatform, GameSku, PlatformSuffix } from '../../core/constants/GameSku.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { accessobjects, services } from '../../registries.ts';
import { BrixErrorCode } from '../requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../requests/HttpStatusCode.ts';
import { answerAtOnce, carryOut, createResult, type ServiceResult } from '../requests/results.ts';
import { PersonaUserState } from '../wire/personas.ts';
import { QVPersonaClubDTO } from './QVPersonaClubDTO.ts';

/** A club in the account information: one year's, whatever platforms it was used on. */
export interface UserClubRecord {
  readonly year: string | number;
  readonly clubAbbr: string;
  readonly clubName: string;
  readonly established: number;
  readonly lastAccessTime: number;
  readonly assetId: number;
  /** The time of the last access with each SKU. */
  readonly skuAccessList?: Readonly<Record<string, number>>;
}

/** A persona in the account information. */
export interface PersonaRecord {
  readonly personaId: number;
  readonly personaName: string;
  readonly onlineAccess: boolean;
  readonly returningUser: number;
  readonly userState?: PersonaUserState;
  readonly userClubList?: readonly UserClubRecord[];
}

/** What the back end answers when a club has been founded. */
export interface FoundedClubAnswer {
  readonly login: {
    readonly clubName: string;
    readonly clubAbbr: string;
    readonly established: string;
    readonly actives: readonly { readonly header: string; readonly assetId: number }[];
  };
}

/** Clubs of earlier years are of no use to the app. */
export const FIRST_CLUB_YEAR = 2024;

/** This year's SKUs of the platforms that share a club. */
const skusOfFamily: Readonly<Record<PlatformSuffix, readonly GameSku[]>> = {
  [PlatformSuffix.XBO]: [GameSku.XBO, GameSku.XBX],
  [PlatformSuffix.XSX]: [GameSku.XBO, GameSku.XBX],
  [PlatformSuffix.PS4]: [GameSku.PS4, GameSku.PS5],
  [PlatformSuffix.PS5]: [GameSku.PS4, GameSku.PS5],
  [PlatformSuffix.PCC]: [GameSku.PC],
  [PlatformSuffix.STM]: [GameSku.STEAM],
  [PlatformSuffix.SWI]: [GameSku.SWI, GameSku.SPR],
  [PlatformSuffix.SPR]: [GameSku.SWI, GameSku.SPR],
};

const previousGeneration: readonly (PlatformSuffix | undefined)[] = [
  PlatformSuffix.PS4,
  PlatformSuffix.XBO,
  PlatformSuffix.SWI,
];

/** The SKU with which a club was used last. */
function findLastUsedSku({ skuAccessList, lastAccessTime }: UserClubRecord): string {
  let lastUsed: string = GameSku.UNKNOWN;
  let latest = 0;
  for (const [sku, time] of Object.entries(skuAccessList ?? {})) {
    if (!VOQDataUtils.isValidJWSku(sku) || time <= latest) continue;
    lastUsed = sku;
    latest = time;
    if (time === lastAccessTime) break;
  }
  return lastUsed;
}

/** One game identity of an account, on one family of platforms. It owns a club for each SKU that it played with. */
export class QVPersonaEntity extends KXObject {
  readonly id: number;
  readonly name: string;
  readonly hasOnlineAccess: boolean;
  /** Whether the persona played an earlier year. */
  readonly isReturningUser: boolean;
  readonly state: PersonaUserState;
  readonly clubs = new KXHashTable<QVPersonaClubDTO>();

  // What the account holds besides the game; it chooses the badge in the navigation bar.
  isClubOwner = false;
  isFounder = false;
  clubOwnerYear = 0;

  private currentSku: string = GameSku.UNKNOWN;
  private loyaltyRewards: readonly QVRewardVO[] = [];

  constructor(record: PersonaRecord) {
    super();
    this.id = record.personaId;
    this.name = record.personaName;
    this.hasOnlineAccess = record.onlineAccess;
    this.isReturningUser = record.returningUser === 1;
    this.state = record.userState ?? PersonaUserState.NONE;
    this.addClubs(record.userClubList ?? []);
  }

  /** The SKU of the current club. */
  get sku(): string {
    return this.currentSku;
  }

  /** Chooses another of the persona's clubs. */
  set sku(sku: string) {
    if (this.clubs.has(sku)) this.currentSku = sku;
  }

  get hasVOQ(): boolean {
    return this.clubs.length > 0;
  }

  get hasClubForCurrentYear(): boolean {
    return this.clubs.find(({ year }) => year === APP_YEAR) !== undefined;
  }

  get hasFullAccess(): boolean {
    return this.hasOnlineAccess && this.hasClubForCurrentYear;
  }

  get platform(): GamePlatform {
    return this.getCurrentClub()?.platform ?? GamePlatform.NONE;
  }

  get isXbox(): boolean {
    return this.platform === GamePlatform.XBL;
  }

  get isPlaystation(): boolean {
    return this.platform === GamePlatform.PSN;
  }

  get isPC(): boolean {
    return this.platform === GamePlatform.PC;
  }

  get isSwitch(): boolean {
    return this.platform === GamePlatform.SWI;
  }

  get lastAccessTime(): number {
    return this.getCurrentClub()?.lastAccessTime ?? 0;
  }

  /** Whether the current club is one of this year's on a current-generation console. */
  get isG5(): boolean {
    const sku = this.getCurrentClub()?.sku;
    return sku === GameSku.PS5 || sku === GameSku.XBX;
  }

  get isGen4Persona(): boolean {
    return previousGeneration.includes(VOQDataUtils.getSkuPlatformSuffix(this.sku));
  }

  /** Whether a returning user may start this year's club in the app. */
  get isEligibleForMobileStart(): boolean {
    if (!this.isReturningUser) return false;
    if (!this.hasClubForCurrentYear) return true;
    const suffix = VOQDataUtils.getSkuPlatformSuffix(this.sku);
    if (!suffix || !VOQDataUtils.isPreviousYearSku(this.sku)) return false;
    return !skusOfFamily[suffix].some((sku) => this.clubs.has(sku));
  }

  eligibleForSarvelAccess(): boolean {
    return this.isReturningUser || this.hasClubForCurrentYear;
  }

  /** The clubs that the app can open; a returning user chooses from earlier years' until this year's club exists. */
  getValidClubs(): QVPersonaClubDTO[] {
    const mayContinue = this.mayFoundClub();
    return this.clubs.filter(({ year }) => year === APP_YEAR || mayContinue);
  }

  getCurrentClub(): QVPersonaClubDTO | undefined {
    return this.clubs.get(this.sku);
  }

  /** Founds this year's club of a returning user. */
  createClub(clubName: string, clubAbbr: string): ServiceResult {
    if (!this.mayFoundClub())
      return answerAtOnce(createResult<undefined>(undefined, { status: HttpStatusCode.FORBIDDEN }));
    return carryOut(createResult<undefined>(), async (result) => {
      const answer = await resultOf(accessobjects.Onboarding.createClub(clubName, clubAbbr));
      const { success, status, error, response } = answer;
      result.status = status;
      if (success && response) {
        result.success = true;
        this.addFoundedClub(response);
      } else if (status === HttpStatusCode.UNKNOWN || error?.code === BrixErrorCode.NAME_EXISTS) {
        result.success = await this.findFoundedClub();
      }
    });
  }

  setLoyaltyRewards(rewards: readonly QVRewardVO[]): void {
    this.loyaltyRewards = rewards;
  }

  getLoyaltyRewards(): readonly QVRewardVO[] {
    return this.loyaltyRewards;
  }

  private mayFoundClub(): boolean {
    return (
      this.isReturningUser && !this.hasClubForCurrentYear && this.state !== PersonaUserState.RETURNING_USER_EXPIRED
    );
  }

  private addClubs(records: readonly UserClubRecord[]): void {
    let latestAccess = 0;
    for (const record of records) {
      const year = Number.parseInt(String(record.year), 10);
      const isCounted = year === APP_YEAR || (this.isReturningUser && year >= FIRST_CLUB_YEAR && year < APP_YEAR);
      if (!isCounted || !record.skuAccessList) continue;

      const club = new QVPersonaClubDTO({ ...record, year, sku: findLastUsedSku(record) });
      this.clubs.set(club.sku, club);
      if (club.lastAccessTime > latestAccess && (year === APP_YEAR || !this.hasClubForCurrentYear)) {
        latestAccess = club.lastAccessTime;
        this.sku = club.sku;
      }
    }
  }

  /** Whether there is a club already, whose founding was never heard of since the answer got lost. */
  private async findFoundedClub(): Promise<boolean> {
    const { data } = await resultOf(services.Authentication.requestPersonas());
    const persona = data?.personas.find(({ id }) => id === this.id);
    services.User.getUser()?.addPersona(this); // it knows more than the one that the answer has brought
    const club = persona?.clubs.find(({ year }) => year === APP_YEAR);
    if (!club) return false;
    this.addClub(club);
    return true;
  }

  private addFoundedClub({ login }: FoundedClubAnswer): void {
    const established = Number.parseInt(login.established, 10);
    const club = new QVPersonaClubDTO({
      clubAbbr: login.clubAbbr,
      clubName: login.clubName,
      established,
      lastAccessTime: established,
      assetId: login.actives.find(({ header }) => header === 'Badge')?.assetId ?? -1,
      sku: VOQDataUtils.mapSkuToCurrentYear(this.sku),
      year: APP_YEAR,
    });
    this.addClub(club);
  }

  /** Goes on with another club. */
  private addClub(club: QVPersonaClubDTO): void {
    this.clubs.set(club.sku, club);
    this.sku = club.sku;
  }
}
