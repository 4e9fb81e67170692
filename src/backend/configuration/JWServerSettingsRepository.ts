import { KXServerSettingsRepository } from './KXServerSettingsRepository.ts';

/** The settings of the season's back end, whose names are those of `DwenServerFeatureSetting`. */
export class JWServerSettingsRepository extends KXServerSettingsRepository {}
