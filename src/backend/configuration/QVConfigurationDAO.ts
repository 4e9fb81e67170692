/*
 * Builds the requests for settings, configuration, texts and reference data, and makes their
 * answers fit for use before callers see them. Files go through one private loader that rejects
 * content which is not an object, while settings and team links are asked of the back end through
 * the inherited request method. Some results are shaped further by factories, and the team
 * configuration waits for two answers and joins them. Storing is mostly left to the caller; the
 * chemistry rules and the key attributes are stored here, the latter with an expiry time that
 * decides whether the next call loads at all.
 */
import { getAppMain } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { APP_YEAR } from '../../core/constants/appConstants.ts';
import type { KXLocaleVO } from '../../core/texts/KXLocaleVO.ts';
import type {
  ChemistryLadderRecord,
  ChemistryParameterRecord,
  ChemistryProfileRecord,
} from '../../items/chemistry/QVChemistryFactory.ts';
import type { QVChemistryRepository } from '../../items/chemistry/QVChemistryRepository.ts';
import type { PlayerMetaFile } from '../../items/players/QVPlayerMetaRepository.ts';
import type { QVPlayerIconDataDTO } from '../../items/players/QVPlayerIconRepository.ts';
import type { StaticPlayerRecord } from '../../items/players/QVStaticPlayerDataDTO.ts';
import type { QVItemRarityDTO, RarityRecord } from '../../items/reference/QVItemRarityDTO.ts';
import type { KeyAttributeRecord, QVKeyAttributeVO } from '../../items/reference/QVKeyAttributeVO.ts';
import type { TeamConfigYear, TeamConfiguration } from '../../items/reference/QVReferenceDataFactory.ts';
import type { RoroDezovRecord } from '../../items/reference/QVRoroDezovDTO.ts';
import type { TeamLinkRecord } from '../../items/reference/QVTeamLinkDTO.ts';
import type { SquadDataFile as SquadRecords } from '../../items/squads/QVSquadRepository.ts';
import { factories, repositories, services } from '../../registries.ts';
import { HttpStatusCode } from '../requests/HttpStatusCode.ts';
import { KXHttpRequest } from '../requests/KXHttpRequest.ts';
import type { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import { QVGameDAO } from '../requests/QVGameDAO.ts';
import type { JWAuthenticationService } from '../session/JWAuthenticationService.ts';
import { DataFileLocationUtils } from './DataFileLocationUtils.ts';
import { KXConfigurationRepository } from './KXConfigurationRepository.ts';
import { readSettings, type SettingsAnswer, type SettingsFile } from './readSettings.ts';
import type { QVServerSettingsRepository } from './QVServerSettingsRepository.ts';
import { answerAtOnce, answerFromCache, createAnswer, type Load } from '../requests/results.ts';

type JsonRecord = Readonly<Record<string, unknown>>;

/** The squad data file. */
export interface SquadDataFile extends SquadRecords {
  readonly chemistry: {
    readonly params: readonly ChemistryParameterRecord[];
    readonly thresholds: readonly ChemistryLadderRecord[];
    readonly profiles: readonly ChemistryProfileRecord[];
  };
  readonly styleAttribMods: readonly RoroDezovRecord[];
}

export interface StaticPlayersFile {
  readonly Players: readonly StaticPlayerRecord[];
  readonly LegendsPlayers: readonly StaticPlayerRecord[];
}

interface KeyAttributesFile {
  readonly playerList: readonly KeyAttributeRecord[];
  readonly positionList: readonly KeyAttributeRecord[];
}

interface TeamConfigFile {
  readonly Years: readonly TeamConfigYear[];
}

interface TeamLinksAnswer {
  readonly teamChemLinks: readonly TeamLinkRecord[];
}

/**
 * One shared object stands for "no configuration", so nobody may add to its lists. The join below
 * replaces the response as a whole and leaves this one as it is.
 */
const nothing: TeamConfiguration = { customTeams: [], leagues: [], nations: [], teams: [], teamLinks: [] };

function joinTeamConfig(
  file: KXHttpResponseDTO<TeamConfigFile>,
  links: KXHttpResponseDTO<TeamLinksAnswer | undefined>,
): KXHttpResponseDTO<TeamConfiguration> {
  // Starting from the answer about the links keeps the back end's status and error for the caller.
  // The empty configuration stays in place if a load failed or no year matches, so the lists can
  // be read in either case.
  const joined = links.withResponse(nothing);
  joined.success = file.success && links.success;
  if (!joined.success) return joined;
  try {
    // The file may give its year as a number or as text, hence the conversion: both 2027 and
    // "2027" match an APP_YEAR of 2027. Without a matching year the answer still counts as a
    // success, with empty lists.
    const year = file.response?.Years.find(({ Year }) => Number(Year) === APP_YEAR);
    const teamLinks = links.response?.teamChemLinks ?? [];
    if (year) joined.response = factories.ReferenceData.generateTeamConfiguration(year, teamLinks);
  } catch (error) {
    reportError(error); // a file of another shape than agreed must not keep the caller waiting for ever
    joined.success = false;
  }
  return joined;
}

/** Loads what the app is set up with: its own files, the content host's data files, the back end's settings. */
export class QVConfigurationDAO extends QVGameDAO {
  constructor(
    authDelegate: JWAuthenticationService,
    private readonly serverSettings: QVServerSettingsRepository,
    private readonly chemistry: QVChemistryRepository,
  ) {
    super(authDelegate);
  }

  isFeatureEnabled(name: string): boolean {
    return this.serverSettings.isFeatureEnabled(name);
  }

  setFeatureEnabled(name: string, on: boolean): void {
    this.serverSettings.setFeatureEnabled(name, on);
  }

  getSettingsData(): Load<SettingsAnswer> {
    return this._ask<SettingsFile, SettingsAnswer>({ path: '/settings' }, readSettings);
  }

  getLocalConfig(): Load<JsonRecord> {
    return this.load('config/config.json');
  }

  getRemoteConfig(): Load<JsonRecord> {
    return this.load(DataFileLocationUtils.getRemoteConfigFileUri(), { cache: false });
  }

  /** The texts of a language that ship with the app. */
  getLocalization(locale: KXLocaleVO): Load<JsonRecord> {
    if (!locale.isValid()) {
      return answerAtOnce(createAnswer<JsonRecord>(undefined, { status: HttpStatusCode.NOT_FOUND }));
    }
    // The version is part of the address, so a new version of the assets asks for a new address
    // and cannot be served the texts cached under the old one.
    const version = getAppMain().getConfigRepository().getConfigNumber(KXConfigurationRepository.KEY_ASSETS_VERSION);
    return this.load(`loc/${locale.toBCPString()}.json?_=${version}`);
  }

  /** Which forms of a text belong to which grammatical number. */
  getStringCatalog(): Load<JsonRecord> {
    return this.load('config/string-catalog.json');
  }

  /** The texts that come from the content host. */
  getDynamicLocalization(): Load<JsonRecord> {
    return this.load(DataFileLocationUtils.getExtendedLocFileUri(), { cache: false });
  }

  /** The texts of the store's packs, an XML document. They are there in the languages that the back end knows. */
  getStoreLocalization(): Load<Document> {
    // The language of the session goes first; that of the app steps in while the session has none.
    const locale = this.authDelegate.getBrixSession().locale ?? services.Localization.locale;
    return this.load(DataFileLocationUtils.getStoreLocalisationUri(locale));
  }

  getRarityConfig(): Load<{ rarities: QVItemRarityDTO[] }> {
    // A missing file, or one without a list of rarities, becomes an empty list, so callers need no
    // check of their own.
    return this.load<{ rarities?: readonly RarityRecord[] }>(DataFileLocationUtils.getRarityFileUri(), {
      cache: false,
    }).convert((file) => ({ rarities: factories.ReferenceData.generateRarities(file?.rarities ?? []) }));
  }

  /** The rules of chemistry are in place when the caller's observer hears of the file. */
  getSquadData(): Load<SquadDataFile> {
    // The DAO's own observer is attached before the load is handed out, which puts it ahead of
    // those that the caller adds.
    return this.load<SquadDataFile>(DataFileLocationUtils.getSquadDataFileUri()).observe(this, this.storeChemistry);
  }

  /**
   * The file of the content host, with the back end's links between teams. How that back end answered is passed on, as it
   * may have asked for a captcha.
   */
  getTeamConfig(): Load<TeamConfiguration> {
    const links = this._ask<TeamLinksAnswer, TeamLinksAnswer | undefined>(
      { path: '/chemistry/teamlinks' },
      (body) => body,
    );
    const file = this.load<TeamConfigFile>(DataFileLocationUtils.getStaticTeamConfigUri());

    const joined: Load<TeamConfiguration> = new KXObservable();
    // Both requests are under way by now, so the wait is as long as the slower one. The joined
    // answer goes out in a later microtask at the earliest, which leaves the caller time to
    // observe it.
    void Promise.all([resultOf(file), resultOf(links)]).then((answers) => joined.notify(joinTeamConfig(...answers)));
    return joined;
  }

  getStaticPlayerData(): Load<StaticPlayersFile> {
    return this.load(DataFileLocationUtils.getPlayerSearchFileUri());
  }

  getPlayerMetaData(): Load<PlayerMetaFile> {
    return this.load(DataFileLocationUtils.getPlayerMetaFileUri());
  }

  getPlayerIconData(): Load<readonly QVPlayerIconDataDTO[]> {
    return this.load(DataFileLocationUtils.getPlayerIconFileUri());
  }

  /** Which attributes matter most; loaded when those at hand are stale. */
  getKeyAttributes(): Load<{ keyAttributes: QVKeyAttributeVO[] }> {
    const cache = repositories.KeyAttributes;
    if (!cache.isCacheExpired()) return answerFromCache({ keyAttributes: cache.values() });
    return this.load<KeyAttributesFile>(DataFileLocationUtils.getKeyAttributesUri()).convert((file, { maxAge }) => {
      // Returns before the cache is touched: what it holds stays, and as its expiry time is not
      // moved, the next call loads again.
      if (!file) return { keyAttributes: [] };
      const keyAttributes = factories.ReferenceData.generateKeyAttributes([...file.playerList, ...file.positionList]);
      cache.add(keyAttributes);
      // A maxAge of 0 is passed on as undefined, the same as one that was not given.
      cache.setCacheTimestamp(Date.now(), maxAge || undefined);
      return { keyAttributes };
    });
  }

  /**
   * Runs once for each load and detaches itself first. A failed load leaves the chemistry rules as
   * they were.
   */
  private storeChemistry(load: Load<SquadDataFile>, { success, response }: KXHttpResponseDTO<SquadDataFile>): void {
    load.unobserve(this);
    if (!success || !response) return;
    const { params, thresholds, profiles } = response.chemistry;
    const parameters = params.flatMap((parameter) => {
      // A parameter and its ladder are matched by id, and one without a ladder adds nothing to the
      // flattened list: with parameters 1 and 2 and a ladder for 2, just parameter 2 is kept.
      const ladder = thresholds.find(({ id }) => id === parameter.id);
      return ladder ? factories.Chemistry.generateParameter(parameter, ladder) : [];
    });
    this.chemistry.setParameters(parameters);
    this.chemistry.setProfiles(profiles.map((profile) => factories.Chemistry.generateProfile(profile)));
    this.chemistry.version = 0; // those of the back end have to go over them again
  }

  private load<Content>(url: string, { cache = true } = {}): KXHttpRequest<Content> {
    const request = new KXHttpRequest<Content>();
    request.setUrl(url);
    request.cache = cache;
    request.send();
    // The request is its own observer here, so the check can be removed without touching others.
    // It is attached before the caller gets the request, so that later observers find the
    // corrected flag. An answer that had failed already stays failed. Null needs its own test
    // because typeof gives "object" for it, and an XML document passes as an object too.
    return request.observe(request, (_, answer) => {
      request.unobserve(request);
      // Text that is no data is not the file but, say, the sign-in page of a hotspot.
      answer.success &&= typeof answer.response === 'object' && answer.response !== null;
    });
  }
}
