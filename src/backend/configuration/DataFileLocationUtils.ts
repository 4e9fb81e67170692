/*
 * Builds addresses on the content host as plain strings and requests nothing itself. Two
 * configuration entries and the app's constants make the root, the folder methods extend it step
 * by step, and the file methods append a name. The configuration is read anew at each call, so
 * entries merged in later change the addresses built from then on.
 */
import { getAppMain } from '../../core/appMain.ts';
import { APP_GUID, APP_YEAR } from '../../core/constants/appConstants.ts';
import type { KXLocaleVO } from '../../core/texts/KXLocaleVO.ts';
import { services } from '../../registries.ts';
import { KXConfigurationRepository } from './KXConfigurationRepository.ts';

/** The content host's folders and the addresses of its data files. `AssetLocationUtils` adds those of the pictures. */
export class DataFileLocationUtils {
  static getAssetRootDir(): string {
    const configuration = getAppMain().getConfigRepository();
    const host = configuration.getConfigString(KXConfigurationRepository.KEY_RESOURCE_ROOT);
    const base = configuration.getConfigString(KXConfigurationRepository.KEY_STATIC_DATA_ROOT);
    // No slash is put between the first three parts, so the configured values must bring their
    // own. A missing entry reads as an empty string and simply drops out of the address.
    return `${host}${base}${APP_GUID}/${APP_YEAR}/voq/`;
  }

  static getConfigAssetRootDir(): string {
    return `${this.getAssetRootDir()}config/sarvel/`;
  }

  static getItemAssetRootDir(): string {
    return `${this.getAssetRootDir()}items/`;
  }

  static getItemImageRootDir(): string {
    return `${this.getItemAssetRootDir()}images/`;
  }

  /**
   * Goes without the version query: the version is a configuration entry that this file can itself
   * deliver.
   */
  static getRemoteConfigFileUri(): string {
    return `${this.getConfigAssetRootDir()}remoteConfig.json`;
  }

  static getStaticTeamConfigUri(): string {
    return `${this.getConfigAssetRootDir()}teamconfig.json${this.versionQuery()}`;
  }

  static getSquadDataFileUri(): string {
    return `${this.getConfigAssetRootDir()}squadData.json${this.versionQuery()}`;
  }

  static getPlayerSearchFileUri(): string {
    return `${this.getItemAssetRootDir()}web/players.json${this.versionQuery()}`;
  }

  static getPlayerMetaFileUri(): string {
    return `${this.getItemAssetRootDir()}web/players_meta.json${this.versionQuery()}`;
  }

  static getPlayerIconFileUri(): string {
    return `${this.getItemAssetRootDir()}web/players_icons.json${this.versionQuery()}`;
  }

  static getKeyAttributesUri(): string {
    return `${this.getItemAssetRootDir()}keyAttributes.json`;
  }

  static getRarityFileUri(): string {
    return `${this.getItemImageRootDir()}backgrounds/itemBGs/voqsarvitemraritytunables.json`;
  }

  static getHyperCosmeticFileUri(): string {
    return `${this.getItemImageRootDir()}hypercosmetics/SarvCosmeticInfo.json`;
  }

  /** The texts that the back end adds to the app's own, in the current language. */
  static getExtendedLocFileUri(): string {
    // The locale is looked up at the time of the call, so an address built before a change of
    // language keeps the old tag.
    return `${this.getAssetRootDir()}loc/sarvel/android/${services.Localization.locale.toBCPString()}.json`;
  }

  /** The names and descriptions of the store's packs. */
  static getStoreLocalisationUri(locale: KXLocaleVO): string {
    // A tag such as `en-US` becomes `en_us`. With a string as its pattern, `replace` changes the
    // first hyphen only.
    const tag = locale.toKXMIRVString().replace('-', '_').toLowerCase();
    return `${this.getAssetRootDir()}packs/loc/storepackdescriptions.${tag}.xml`;
  }

  /** The query that makes a new version of the data files pass every cache. */
  protected static versionQuery(): string {
    // Version 7 gives `?_=7`, and a missing or unreadable version gives `?_=0`. The address stays
    // the same, and so cacheable, until the number changes.
    return `?_=${getAppMain().getConfigRepository().getConfigNumber(KXConfigurationRepository.KEY_ASSETS_VERSION)}`;
  }
}
