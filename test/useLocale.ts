import { KXLocalizationService } from '../src/core/texts/KXLocalizationService.ts';
import { services } from '../src/registries.ts';

/** Numbers, directions and formats of a locale for the views; texts show as "*" and their keys. */
export function useLocale(tag = 'en-US'): void {
  services.Localization = new KXLocalizationService({} as ConstructorParameters<typeof KXLocalizationService>[0]);
  services.Localization.setLocaleFromString(tag);
}
