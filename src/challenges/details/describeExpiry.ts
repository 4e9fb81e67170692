import { services } from '../../registries.ts';

/** How long something is still open, or that it has ended. */
export function describeExpiry(secondsLeft: number): string {
  const { Localization } = services;
  if (secondsLeft <= 0) return Localization.localize('zdc.sets.expired');
  return Localization.localize('zdc.sets.expiresIn', [Localization.localizeTimeRemaining(secondsLeft)]);
}
