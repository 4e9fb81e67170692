import { resultOf } from '../../core/base/resultOf.ts';
import type { QVPlayerIconDataDTO } from '../../items/players/QVPlayerIconRepository.ts';
import type { PlayerMetaFile } from '../../items/players/QVPlayerMetaRepository.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import type { TeamConfiguration } from '../../items/reference/QVReferenceDataFactory.ts';
import { repositories } from '../../registries.ts';
import { BrixErrorCode } from '../requests/BrixErrorCode.ts';
import type { KXHttpResponseDTO } from '../requests/KXHttpResponseDTO.ts';
import type { ServerSettingRecord } from './KXServerSettingsRepository.ts';
import { KXServerSettingsService } from './KXServerSettingsService.ts';
import type { QVConfigurationDAO, SquadDataFile, StaticPlayersFile } from './QVConfigurationDAO.ts';
import { QVServerSettingsRepository } from './QVServerSettingsRepository.ts';
import { answerFromCache, carryOut, createResult, type Load, type ServiceResult } from '../requests/results.ts';

const { KEY } = QVServerSettingsRepository;
const DEFAULT_MAX_SQUADS = 15;

/**
 * What the game-mode back end lets the app do, and the reference data that the login chain loads. A load's data is
 * stored when the caller's observer hears of it.
 */
export class QVConfigurationService extends KXServerSettingsService {
  /** The number of squads that a club may hold. */
  maxAllowedSquads = DEFAULT_MAX_SQUADS;

  constructor(
    private readonly configurationDAO: QVConfigurationDAO,
    private readonly serverSettings: QVServerSettingsRepository,
  ) {
    super(configurationDAO, serverSettings);
  }

  /** Has the piles and the squad list take over the sizes that the settings give. */
  applyLimits(): void {
    repositories.Item.setPileSizes({
      STORAGE: this.getFeatureSetting(KEY.STORAGE_PILE_LIMIT),
      TRANSFER: this.getFeatureSetting(KEY.TRANSFER_LIST_SIZE),
      INBOX: this.getFeatureSetting(KEY.TRANSFER_TARGET_SIZE),
    });
    this.maxAllowedSquads = this.getFeatureSetting(KEY.MAX_ALLOWED_SQUADS) || this.maxAllowedSquads;
  }

  /** Switches a feature off until the settings load again, should the back end refuse the request as disabled. */
  watchFeature<Content>(name: string, request: Load<Content>): Load<Content> {
    return request.observe(this, (_, { error }) => {
      request.unobserve(this);
      if (error?.code === BrixErrorCode.SERVICE_IS_DISABLED) this.setFeatureEnabled(name, false);
    });
  }

  /** Costs no request while the rarities at hand are fresh. */
  loadRarityData(): Load<{ rarities: QVItemRarityDTO[] }> {
    if (!repositories.Rarity.isCacheExpired()) return answerFromCache({ rarities: repositories.Rarity.values() });
    return this.store(this.configurationDAO.getRarityConfig(), ({ rarities }, { maxAge }) => {
      repositories.Rarity.add(rarities);
      repositories.Rarity.setCacheTimestamp(Date.now(), maxAge || undefined);
    });
  }

  getItemRarity(item: { readonly rareflag: number }): QVItemRarityDTO {
    return repositories.Rarity.getRarity(item.rareflag);
  }

  requestSquadData(): Load<SquadDataFile> {
    return this.store(this.configurationDAO.getSquadData(), (file) => {
      repositories.Squad.setSquadDataLookup(file);
      repositories.RoroDezov.setRoroDezovs(file.styleAttribMods);
    });
  }

  requestTeamConfig(): Load<TeamConfiguration> {
    return this.store(this.configurationDAO.getTeamConfig(), (configuration) => {
      repositories.TeamConfig.addTeams(configuration.teams);
      repositories.TeamConfig.addTeamLinks(configuration.teamLinks);
      repositories.TeamConfig.addCustomTeams(configuration.customTeams);
      repositories.TeamConfig.addLeagues(configuration.leagues);
      repositories.TeamConfig.addNations(configuration.nations);
    });
  }

  requestStaticPlayerData(): Load<StaticPlayersFile> {
    return this.store(this.configurationDAO.getStaticPlayerData(), ({ Players, LegendsPlayers }) => {
      repositories.Item.setStaticData([...Players, ...LegendsPlayers]);
    });
  }

  requestPlayerMetaData(): Load<PlayerMetaFile> {
    return this.store(this.configurationDAO.getPlayerMetaData(), (file) => repositories.PlayerMeta.setData(file));
  }

  requestPlayerIconData(): Load<readonly QVPlayerIconDataDTO[]> {
    return this.store(this.configurationDAO.getPlayerIconData(), (icons) => repositories.PlayerIcon.setData(icons));
  }

  /** Players can be shown without their key attributes, so this never fails. */
  requestKeyAttributes(): ServiceResult {
    return carryOut(createResult<undefined>(undefined, { success: true }), async () => {
      await resultOf(this.configurationDAO.getKeyAttributes());
    });
  }

  requestDynamicLocalization(): ReturnType<QVConfigurationDAO['getDynamicLocalization']> {
    return this.configurationDAO.getDynamicLocalization();
  }

  reset(): void {
    this.serverSettings.reset();
    this.maxAllowedSquads = DEFAULT_MAX_SQUADS;
  }

  override dealloc(): void {
    this.reset();
    this.serverSettings.dealloc();
    this.configurationDAO.dealloc();
    super.dealloc();
  }

  /** The switch of the season's back end is the app's own, so it outlasts a refresh. */
  protected override _replaceSettings(settings: readonly ServerSettingRecord[]): void {
    const seasonSwitch = this.getFeatureSetting(KEY.META_DWEN_ENABLED);
    super._replaceSettings(settings);
    for (const { type, valueString } of settings) {
      if (valueString) this.serverSettings.setStringSettingByKey(type, valueString);
    }
    this.serverSettings.setSettingByKey(KEY.META_DWEN_ENABLED, seasonSwitch);
    this.applyLimits();
  }

  /** Keeps what a load has brought before anyone else hears of it. */
  private store<Content>(
    load: Load<Content>,
    keep: (content: Content, answer: KXHttpResponseDTO<Content>) => void,
  ): Load<Content> {
    return load.observe(this, (_, answer) => {
      load.unobserve(this);
      if (!answer.success || !answer.response) return;
      try {
        keep(answer.response, answer);
      } catch (error) {
        reportError(error);
        answer.success = false; // a file of another shape than agreed is as good as none
      }
    });
  }
}
