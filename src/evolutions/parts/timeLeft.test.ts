/*
 * Checks the text and the classes of a countdown on both sides of each threshold. All calls write
 * to the same element, so classes left over from an earlier call would show up in a later result.
 */
import { expect, test, vi } from 'vitest';
import { useLocale } from '../../../test/useLocale.ts';
import { services } from '../../registries.ts';
import { showTimeLeft, type Deadline } from './timeLeft.ts';

test('shows the time that is left, more and more urgently', () => {
  useLocale();
  vi.spyOn(services.Localization, 'localizeTimeRemaining').mockImplementation((seconds) => `${seconds} s`);
  vi.spyOn(services.Localization, 'localizeAuctionTimeRemaining').mockReturnValue('a while');
  // Keeps only the last part of the key. The expired text gets no time, hence the "undefined" in
  // its result.
  vi.spyOn(services.Localization, 'localize').mockImplementation(
    (key, [time] = []) => `${key.split('.').at(-1)} ${time}`,
  );
  const element = document.createElement('span');
  const show = (deadline: Deadline, seconds: number): string => {
    showTimeLeft(element, deadline, seconds);
    return `${element.textContent} (${element.className})`;
  };
  // The last step goes from expired back to 60 seconds, which proves that the old state is
  // cleared.
  expect([
    show('enrolment', 31),
    show('enrolment', 30),
    show('expiry', 15),
    show('expiry', 14),
    show('expiry', 5),
    show('expiry', 0),
    show('expiry', 60),
  ]).toEqual([
    'enrollment a while (enrolment)',
    'enrollment 30 s (enrolment)',
    'evolutions 15 s (expiry)',
    'evolutions 14 s (expiry alarm-txt)',
    'evolutions 5 s (expiry expiring alarm-txt)',
    'expired undefined (expiry expired)',
    'evolutions a while (expiry)',
  ]);
});
