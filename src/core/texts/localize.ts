import { services } from '../../registries.ts';

/** The text of a key in the user's language, with the arguments in their places. */
export function localize(key: string, args?: readonly (string | number)[]): string {
  return services.Localization.localize(key, args);
}

/** The text for a count, in the form that the user's language has for it; "%1" is the count, the arguments follow. */
export function localizeCount(key: string, count: number, args?: readonly (string | number)[]): string {
  return services.Localization.localizeCount(key, count, args);
}
