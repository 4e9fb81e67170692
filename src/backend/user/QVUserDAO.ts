/*
 * Fetches account data from the game-mode back end and turns answers with gaps into complete
 * values. getPersonas builds its own request from a given shard, as it runs before a session
 * exists, while the other reads pass a path and a converter to the inherited _ask. The converters
 * are layered: readEarnings extends readBalances, and readMassInfo joins readEarnings and
 * readOnboarding. Of these, readMassInfo alone also changes shared state, by storing the server
 * settings in the repository.
 */
import { BROKERING_SKU, CLIENT_VERSION, GAME_NAME } from '../../core/constants/appConstants.ts';
import type { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { QVCurrencyVO } from '../../core/constants/QVCurrencyVO.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { readList } from '../../core/utils/readList.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { DuplicateRecord, ItemRecord } from '../../items/records/QVItemEntityFactory.ts';
import { factories, repositories } from '../../registries.ts';
import type { ServerSettingRecord } from '../configuration/KXServerSettingsRepository.ts';
import { HttpStatusCode } from '../requests/HttpStatusCode.ts';
import { KXHttpRequest } from '../requests/KXHttpRequest.ts';
import { QVGameDAO } from '../requests/QVGameDAO.ts';
import type { Load } from '../requests/results.ts';
import type { JWServerShardDTO } from '../session/JWServerShardDTO.ts';
import { OnboardingState } from '../wire/onboarding.ts';
import { TradeAccessLevel } from '../wire/personas.ts';
import type { PersonaRecord, QVPersonaEntity } from './QVPersonaEntity.ts';
import { QVUserFactory } from './QVUserFactory.ts';

interface CurrencyRecord {
  readonly name: string;
  readonly funds: number;
}

interface UnopenedPacks {
  readonly preOrderPacks: number;
  readonly recoveredPacks: number;
}

export interface Balances {
  currencies: QVCurrencyVO[];
  unopenedPacks: number;
}

/**
 * Also the base of the userInfo section in the large answer, so one function reads balances from
 * both.
 */
interface CreditsAnswer {
  readonly currencies?: readonly CurrencyRecord[] | null;
  readonly unopenedPacks?: Partial<UnopenedPacks> | null;
}

/** What came in of an event token in its current period. */
interface EventTokenEarning {
  readonly currencyName: string;
  readonly periodEarned: number;
  /** In seconds. */
  readonly periodEndTime: number;
  readonly totalEarned: number;
}

/** Where a returning player stands on the way to this year's club. */
export interface OnboardingProgress {
  readonly hasOnboarding: boolean;
  readonly isComplete: boolean;
  readonly leagueId: number;
}

/**
 * Lists may come as null as well as be absent, so they go through readList before use.
 */
type List<Entry> = readonly Entry[] | null;

export interface TokenEarnings extends Balances {
  eventTokenEarnings: EventTokenEarning[];
}

/** All that a signed-in app starts with. */
export interface MassInfo extends TokenEarnings {
  activeItems: QVItemEntity[];
  activeSquadData: unknown;
  isLootboxRestricted: boolean;
  notifications: { academy: number };
  onboardingState: OnboardingProgress;
  playerPicksPending: boolean;
  hasMetaRewardsToBeGranted: boolean;
  tradeAccess: TradeAccessLevel;
  unassignedItems: QVItemEntity[];
}

/** Any section may be missing, which must not keep anybody out. */
interface MassInfoAnswer {
  readonly userInfo?: CreditsAnswer & {
    readonly actives?: List<ItemRecord>;
    readonly eventTokenEarning?: List<{
      readonly eventTokenName: string;
      readonly periodEarned: number;
      readonly periodEndTime: number;
      readonly totalEarned: number;
    }>;
    readonly isLootboxRestricted?: boolean | null;
    readonly feature?: { readonly trade?: TradeAccessLevel | null } | null;
  };
  readonly squad?: unknown;
  readonly academyNotificationsCount?: number | null;
  readonly onboardingClientData?: {
    readonly entries?: List<{ readonly key: string; readonly value: unknown }>;
  } | null;
  readonly isPlayerPicksTemporaryStorageNotEmpty?: boolean | null;
  readonly hasMetaRewardsToBeGranted?: boolean | null;
  readonly purchasedItems?: {
    readonly itemData?: List<ItemRecord>;
    readonly duplicateItemIdList?: List<DuplicateRecord>;
  } | null;
  readonly settings?: { readonly configs?: List<ServerSettingRecord | null> } | null;
}

/**
 * Stands in when there is no body or no userInfo. Trade access is MAINTENANCE here, whereas a
 * userInfo without a trade feature yields NONE. The same object is handed out each time, so
 * callers must not change its arrays.
 */
const noMassInfo: MassInfo = {
  activeItems: [],
  activeSquadData: undefined,
  currencies: [],
  eventTokenEarnings: [],
  isLootboxRestricted: false,
  notifications: { academy: 0 },
  onboardingState: { hasOnboarding: false, isComplete: false, leagueId: 0 },
  playerPicksPending: false,
  hasMetaRewardsToBeGranted: false,
  tradeAccess: TradeAccessLevel.MAINTENANCE,
  unassignedItems: [],
  unopenedPacks: 0,
};

/**
 * Both kinds of unopened packs become one count, and a missing part adds 0: 2 pre-order packs
 * without recovered ones give 2.
 */
function readBalances({ currencies, unopenedPacks }: CreditsAnswer): Balances {
  return {
    currencies: readList(currencies).map(({ name, funds }) => new QVCurrencyVO(name as GameCurrency, funds)),
    unopenedPacks: (unopenedPacks?.preOrderPacks ?? 0) + (unopenedPacks?.recoveredPacks ?? 0),
  };
}

/**
 * Renames eventTokenName to currencyName and passes the other fields on as they came, so
 * periodEndTime stays in seconds.
 */
function readEarnings(userInfo: NonNullable<MassInfoAnswer['userInfo']>): TokenEarnings {
  const earnings = readList(userInfo.eventTokenEarning);
  return {
    ...readBalances(userInfo),
    eventTokenEarnings: earnings.map(({ eventTokenName, ...earning }) => ({
      currencyName: eventTokenName,
      ...earning,
    })),
  };
}

/**
 * The entries are a list of key and value pairs, of which the first match counts. hasOnboarding
 * depends on the section itself, not on its entries. A missing league becomes 0, and a value of
 * '3' becomes the number 3.
 */
function readOnboarding({ onboardingClientData }: MassInfoAnswer): OnboardingProgress {
  const entries = readList(onboardingClientData?.entries);
  const find = (key: OnboardingState) => entries.find((entry) => entry.key === key)?.value;
  return {
    hasOnboarding: ValueUtils.isValid(onboardingClientData),
    isComplete: Boolean(find(OnboardingState.IS_ONBOARDING_COMPLETE)),
    leagueId: Number(find(OnboardingState.LEAGUE) ?? 0),
  };
}

/** Reads the account from the game-mode back end: its personas, its balances, and all else that the app starts with. */
export class QVUserDAO extends QVGameDAO {
  private readonly userFactory = new QVUserFactory();

  /** The personas of the account that the code stands for. It is asked before there is a session. */
  getPersonas({ protocol, hostname }: JWServerShardDTO, accessCode?: string): Load<{ personas: QVPersonaEntity[] }> {
    // The address comes from the shard passed in, not from the session, so this works before one
    // is set up.
    const request = new KXHttpRequest<{ userAccountInfo: { personas: readonly PersonaRecord[] } }>();
    request.setUrl(`${protocol}://${hostname}/qv/game/${GAME_NAME}/v2/user/accountinfo`);
    request.setUrlVariables({ filterConsoleLogin: true, sku: BROKERING_SKU, clientVersion: CLIENT_VERSION });
    // On the first call there is no user yet, and the header is then sent empty.
    request.setRequestHeader('Yelk-Session-Data-Kernit-Id', String(this.authDelegate.getBrixSession().user?.id ?? ''));
    request.setRequestHeader('Kernit-Redirect-Url', 'kernit:rest');
    if (accessCode) request.setRequestHeader('Kernit-Access-Code', accessCode);
    // Registered before sending, so that no answer can slip by. The request acts as its own
    // observer key, which lets the callback remove itself after one answer. The answer object is
    // altered in place: a text body counts as a failure even if HTTP reported success.
    request.observe(request, (_, answer) => {
      request.unobserve(request);
      // Text tells nothing of personas: it is, say, the sign-in page of a hotspot.
      if (typeof answer.response === 'string')
        Object.assign(answer, { success: false, status: HttpStatusCode.UNKNOWN });
    });
    request.send();
    // The factory decides which personas are kept, so the list may be shorter than the one in the
    // answer; a missing body gives an empty list.
    return request.convert((body) => ({
      personas: this.userFactory.generatePersonaEntities(body?.userAccountInfo.personas ?? []),
    }));
  }

  /**
   * The small request for balances alone. Without a body it resolves to no currencies and 0 packs,
   * in a new object each time.
   */
  getCurrencies(): Load<Balances> {
    return this._ask<CreditsAnswer, Balances>({ path: '/user/credits' }, (body) =>
      body ? readBalances(body) : { currencies: [], unopenedPacks: 0 },
    );
  }

  /** What came in of event tokens: only the large answer tells. */
  getTokenEarnings(): Load<TokenEarnings> {
    // Asks the same path as getMassInfo but reads only userInfo. The settings in that answer are
    // not stored, and no items are generated.
    return this._ask<MassInfoAnswer, TokenEarnings>({ path: '/usermassinfo' }, (body) =>
      readEarnings(body?.userInfo ?? {}),
    );
  }

  /** The back end's settings come along and are in place when the answer arrives. */
  getMassInfo(): Load<MassInfo> {
    return this._ask<MassInfoAnswer, MassInfo>({ path: '/usermassinfo' }, (body) =>
      body ? this.readMassInfo(body) : noMassInfo,
    );
  }

  private readMassInfo(body: MassInfoAnswer): MassInfo {
    const { userInfo, purchasedItems } = body;
    // Without userInfo the whole answer is given up, including its settings, which then stay as
    // they were.
    if (!userInfo) return noMassInfo;
    // Null entries are dropped here because storeSettings destructures each setting and would
    // throw on one.
    this.storeSettings(readList(body.settings?.configs).filter((setting) => setting !== null));
    return {
      ...readEarnings(userInfo),
      activeItems: factories.Item.generateItemsFromItemData(readList(userInfo.actives)),
      activeSquadData: body.squad,
      isLootboxRestricted: userInfo.isLootboxRestricted ?? false,
      notifications: { academy: body.academyNotificationsCount ?? 0 },
      onboardingState: readOnboarding(body),
      playerPicksPending: body.isPlayerPicksTemporaryStorageNotEmpty ?? false,
      hasMetaRewardsToBeGranted: body.hasMetaRewardsToBeGranted ?? false,
      tradeAccess: userInfo.feature?.trade ?? TradeAccessLevel.NONE,
      unassignedItems: factories.Item.generateItemsFromItemData(
        readList(purchasedItems?.itemData),
        readList(purchasedItems?.duplicateItemIdList),
      ),
    };
  }

  /**
   * A setting may carry a number, a string or both. Each is checked and stored on its own, so an
   * absent one leaves the stored value of its kind untouched.
   */
  private storeSettings(settings: readonly ServerSettingRecord[]): void {
    const { ServerSettings } = repositories;
    for (const { type, value, valueString } of settings) {
      if (ValueUtils.isValid(value)) ServerSettings.setSettingByKey(type, value);
      if (ValueUtils.isValid(valueString)) ServerSettings.setStringSettingByKey(type, valueString);
    }
    // Set after the loop even if the list was empty, so an answer without settings renews the
    // timestamp too.
    ServerSettings.setCacheTimestamp(Date.now());
  }
}
