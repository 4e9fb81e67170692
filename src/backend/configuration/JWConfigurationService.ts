import { KXServerSettingsService } from './KXServerSettingsService.ts';

/** What the season's back end lets the app do. */
export class JWConfigurationService extends KXServerSettingsService {}
