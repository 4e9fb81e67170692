import { services } from '../../registries.ts';

/** The text of a key in the user's language, with the arguments in their places. */
export function localize(key: string, args?: readonly (string | number)[]): string {
  return services.Localization.localize(key, args);
}
