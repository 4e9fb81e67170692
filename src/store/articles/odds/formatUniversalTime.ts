import { MONTH_NAMES } from '../../../core/constants/appConstants.ts';
import { LanguageEnum } from '../../../core/texts/localeEnums.ts';
import { TextUtils } from '../../../core/utils/TextUtils.ts';
import { services } from '../../../registries.ts';

/** A time in milliseconds since the epoch as date and time of day, the same all over the world. English has am and pm. */
export function formatUniversalTime(time: number): string {
  const { Localization } = services;
  const date = new Date(time);
  const hours = date.getUTCHours();
  const isEnglish = Localization.locale.language === LanguageEnum.ENGLISH;
  return Localization.localize('date.ddmmmyyyyhhmm', [
    date.getUTCDate(),
    Localization.localize(MONTH_NAMES[date.getUTCMonth()] ?? ''),
    date.getUTCFullYear(),
    isEnglish ? hours % 12 || 12 : hours,
    TextUtils.formatToTwoDigits(date.getUTCMinutes()),
    isEnglish ? (hours < 12 ? 'am' : 'pm') : '',
  ]);
}
