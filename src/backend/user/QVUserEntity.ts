/*
 * Holds the state of one account: who it is, which persona plays, what it owns and which purchases
 * are open to it. The playing persona is chosen lazily, and the console lookup, the club switch
 * and the purchase check read it through getSelectedPersona(), so asking one of them can also fix
 * the choice. Balances and the pack count change through setCurrency() and the unopenedPacks
 * setter, which store first and then notify the default dispatcher. The country checks read their
 * lists from the app's configuration at call time, so getAppMain() has to offer a configuration
 * repository by then.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { KXHashTable } from '../../core/base/KXHashTable.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { getAppMain, getDefaultDispatcher } from '../../core/appMain.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { PlatformSuffix } from '../../core/constants/GameSku.ts';
import { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { factories, services } from '../../registries.ts';
import { KXConfigurationRepository } from '../configuration/KXConfigurationRepository.ts';
import { QVServerSettingsRepository } from '../configuration/QVServerSettingsRepository.ts';
import { AgeGroup } from '../wire/identity.ts';
import { TradeAccessLevel } from '../wire/personas.ts';
import { Gen4Console } from './Gen4Console.ts';
import type { QVPersonaEntity } from './QVPersonaEntity.ts';

/** How the points purchase of a console persona leaves the app. */
export const MobileRedirectType = textEnum({ WEB: 'web', NATIVE: 'native' });
export type MobileRedirectType = EnumValue<typeof MobileRedirectType>;

/** The identity platform's record of an account, with what its token says besides. */
export interface UserRecord {
  readonly pidId: number | string;
  readonly email: string;
  readonly country: string;
  /** The country of the device's address. */
  readonly ipCountry: string;
  readonly ageGroup: string;
}

/**
 * Both lists of redirect countries are looked up under this key.
 */
const PLATFORM_KEY = 'AND';

/**
 * Partial, because other suffixes have no entry; looking one of them up gives undefined.
 */
const gen4Consoles: Partial<Record<PlatformSuffix, Gen4Console>> = {
  [PlatformSuffix.PS4]: Gen4Console.PS4,
  [PlatformSuffix.XBO]: Gen4Console.XBOX_ONE,
  [PlatformSuffix.SWI]: Gen4Console.SWITCH,
};

/** The currencies that an account holds besides its event tokens, in the order in which they are shown. */
const accountCurrencies: readonly GameCurrency[] = [GameCurrency.COINS, GameCurrency.POINTS, GameCurrency.DRAFT_TOKEN];

/** The signed-in account, with its personas and balances. It tells the app about each change of a balance itself. */
export class QVUserEntity extends KXObject {
  readonly id: number;
  readonly email: string;
  readonly country: string;
  readonly ipCountry: string;
  readonly ageGroup: AgeGroup;

  /** The id of the selected persona; 0 until one has been chosen. */
  selectedPersona = 0;
  /**
   * Starts as NONE, so hasTradeAccess() is false until something, such as the mass info in the
   * user service, sets it.
   */
  tradeAccess: TradeAccessLevel = TradeAccessLevel.NONE;
  hasPlayerPicksPending = false;
  hasMetaRewardsToBeGranted = false;
  hasUnrecoveredMIRVPointsTransaction = false;
  isLootboxRestricted = false;
  /** The same restriction, as the season's back end sees it. */
  isDwenLootboxRestricted = false;

  private readonly personaTable = new KXHashTable<QVPersonaEntity>();
  /**
   * Starts with a zero for each account currency. setCurrency() ignores types without an entry, so
   * the set of keys never changes, and replacing a value keeps its place in the Map, which keeps
   * getCurrencies() in display order.
   */
  private readonly balances = new Map(accountCurrencies.map((type) => [type, new QVCurrencyVO(type, 0)]));
  private packCount = 0;
  private marketCriteria?: QVSearchCriteriaDTO;
  private squadCriteria?: QVSearchCriteriaDTO;

  constructor(record: UserRecord) {
    super();
    // The id may arrive as text: '1234' becomes 1234, so that lookups by number find the account.
    this.id = Number(record.pidId);
    this.email = record.email;
    this.country = record.country;
    this.ipCountry = record.ipCountry;
    // A value that the enum does not know becomes UNKNOWN, for which isAdult() is false.
    this.ageGroup = ValueUtils.enumFromStringValue(AgeGroup, record.ageGroup) ?? AgeGroup.UNKNOWN;
  }

  isAdult(): boolean {
    return this.ageGroup === AgeGroup.ADULT;
  }

  get personas(): QVPersonaEntity[] {
    return this.personaTable.values();
  }

  /** A persona without clubs never replaces what is known of it. */
  addPersona(persona: QVPersonaEntity): void {
    // The first entity for an id goes in either way. After that, one with hasVOQ set replaces the
    // entry and one without it is dropped.
    if (persona.hasVOQ || !this.personaTable.has(persona.id)) this.personaTable.set(persona.id, persona);
  }

  /** The persona that plays; the first call chooses one, and the choice then stays. */
  getSelectedPersona(): QVPersonaEntity | undefined {
    // With no personas the id stays 0, so a later call tries again once some have been added.
    if (this.selectedPersona <= 0) this.selectedPersona = this.choosePersona()?.id ?? 0;
    return this.personaTable.get(this.selectedPersona);
  }

  /**
   * Compares with the stored id and does not choose a persona itself. While that id is still 0,
   * personas with any other id all come back.
   */
  getUnselectedPersonas(): QVPersonaEntity[] {
    return this.personaTable.filter(({ id }) => id !== this.selectedPersona);
  }

  getPersonaBySKU(sku: string): QVPersonaEntity | undefined {
    return this.personaTable.find((persona) => persona.sku === sku);
  }

  getCurrentPersonaGen4Console(): Gen4Console | undefined {
    const suffix = VOQDataUtils.getSkuPlatformSuffix(this.getSelectedPersona()?.sku ?? '');
    return suffix && gen4Consoles[suffix];
  }

  canSwitchClubs(): boolean {
    // With two or more personas the answer is known without touching the selection. A single
    // persona needs at least two valid clubs, and no persona counts as zero clubs.
    return this.personaTable.length > 1 || (this.getSelectedPersona()?.getValidClubs().length ?? 0) > 1;
  }

  get coins(): QVCurrencyVO {
    return this.getCurrency(GameCurrency.COINS);
  }

  get points(): QVCurrencyVO {
    return this.getCurrency(GameCurrency.POINTS);
  }

  get draftTokens(): QVCurrencyVO {
    return this.getCurrency(GameCurrency.DRAFT_TOKEN);
  }

  get stars(): QVCurrencyVO {
    return this.getCurrency(GameCurrency.STAR);
  }

  /** Only coins, points and draft tokens can be set. */
  setCurrency(type: string, amount: number): void {
    const current = this.balances.get(type as GameCurrency);
    if (!current) return;
    // A new object takes the place of the old one, so `current` still holds the former amount for
    // the difference below.
    const currency = new QVCurrencyVO(current.type, amount);
    this.balances.set(current.type, currency);
    // Signed: going from 300 to 500 gives 200, and going from 500 to 300 gives -200.
    const difference = amount - current.amount;
    // Comes after the balance is stored, so an observer that reads it from the user gets the new
    // amount. Setting the same amount again still notifies, with a difference of 0.
    getDefaultDispatcher().notify(AppNotification.USER_CURRENCY_UPDATE, this, { currency, difference });
  }

  getCurrency(type: string): QVCurrencyVO {
    // Stars have no entry in the balances, so they come back as a fresh zero. Any other unknown
    // type gets a zero that is labelled as coins.
    const empty = new QVCurrencyVO(type === GameCurrency.STAR ? GameCurrency.STAR : GameCurrency.COINS, 0);
    return this.balances.get(type as GameCurrency) ?? empty;
  }

  getCurrencies(): QVCurrencyVO[] {
    return [...this.balances.values()];
  }

  /** The packs that wait to be opened. */
  get unopenedPacks(): number {
    return this.packCount;
  }

  set unopenedPacks(count: number) {
    this.packCount = count;
    getDefaultDispatcher().notify(AppNotification.STORE_PACK_COUNT_CHANGE, this, { unopenedPacks: count });
  }

  incrementNumUnopenedPacks(count?: number): void {
    this.unopenedPacks += count || 1;
  }

  decrementNumUnopenedPacks(count = 1): void {
    // Never goes below 0: taking 5 from 2 packs leaves 0. The assignment runs the setter, so the
    // change is announced as well.
    this.unopenedPacks = Math.max(0, this.unopenedPacks - count);
  }

  hasTradeAccess(): boolean {
    return this.tradeAccess === TradeAccessLevel.ALLOWED;
  }

  /** The last search on the market. */
  get marketSearchCriteria(): QVSearchCriteriaDTO {
    // Made on the first read and kept, so callers share one object and what they change in it is
    // still there at the next read.
    this.marketCriteria ??= new factories.SearchCriteria();
    return this.marketCriteria;
  }

  /** The last search for a player to fill a squad's slot with. */
  get squadSearchCriteria(): QVSearchCriteriaDTO {
    this.squadCriteria ??= new factories.SearchCriteria();
    return this.squadCriteria;
  }

  isFromValidRedirectCountry(type: MobileRedirectType): boolean {
    const configuration = getAppMain().getConfigRepository();
    const countries =
      type === MobileRedirectType.WEB
        ? configuration.getWebRedirectCountries(PLATFORM_KEY)
        : configuration.getNativeRedirectCountries(PLATFORM_KEY);
    const isDeviceChecked = configuration.getConfigBoolean(KXConfigurationRepository.KEY_SUPPORTED_COUNTRIES_IP_CHECK);
    // The account's country has to be listed in any case; the device's country matters only while
    // the configuration asks for that check. With ['DE', 'FR'], an account from DE on a device in
    // US passes with the check off and fails with it on.
    return countries.includes(this.country) && (!isDeviceChecked || countries.includes(this.ipCountry));
  }

  isFromValidWebRedirectCountry(): boolean {
    return this.isFromValidRedirectCountry(MobileRedirectType.WEB);
  }

  isFromValidNativeRedirectCountry(): boolean {
    return this.isFromValidRedirectCountry(MobileRedirectType.NATIVE);
  }

  /** Whether the selected persona may buy points from within the app. */
  hasPointsPurchaseAccess(): boolean {
    // The persona is asked first, which may select one. All four conditions have to hold, and the
    // two feature switches are read only if persona and country pass.
    const { MTX_ENABLED, COMMERCE_ENABLED } = QVServerSettingsRepository.KEY;
    return (
      this.canPersonaBuyPoints() &&
      !this.isFromBannedCountry() &&
      services.Configuration.checkFeatureEnabled(MTX_ENABLED) &&
      services.Configuration.checkFeatureEnabled(COMMERCE_ENABLED)
    );
  }

  private choosePersona(): QVPersonaEntity | undefined {
    let choice: QVPersonaEntity | undefined;
    for (const persona of this.personas) {
      const isBetter =
        !choice || (persona.hasFullAccess && !choice.hasFullAccess) || persona.lastAccessTime >= choice.lastAccessTime;
      if (isBetter) choice = persona;
    }
    // Undefined without personas, which getSelectedPersona() turns into the id 0.
    return choice;
  }

  private canPersonaBuyPoints(): boolean {
    const persona = this.getSelectedPersona();
    // PC personas need no redirect country.
    if (persona?.isPC) return true;
    // Also the way out when there is no persona at all, since both flags are then undefined.
    if (!persona?.isPlaystation && !persona?.isXbox) return false;
    // One of the two lists is enough, as either way of redirecting leads to a purchase.
    return this.isFromValidNativeRedirectCountry() || this.isFromValidWebRedirectCountry();
  }

  private isFromBannedCountry(): boolean {
    const configuration = getAppMain().getConfigRepository();
    return configuration.getConfigArray(KXConfigurationRepository.KEY_BANNED_COUNTRIES).includes(this.country);
  }
}
