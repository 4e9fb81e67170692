import { APP_YEAR } from '../core/constants/appConstants.ts';
import type { KXLocalizationService } from '../core/texts/KXLocalizationService.ts';

type Localizer = Pick<KXLocalizationService, 'localize'>;

/** The names of what back ends and data files know by a number. */
export class QVLocalizationUtil {
  static nationIdToAbbr12(id: number, localizer: Localizer): string {
    return localizer.localize(`search.nationAbbr12.nation${id}`);
  }

  static leagueIdToName(id: number, localizer: Localizer): string {
    return localizer.localize(`global.leagueabbr15.${APP_YEAR}.league${id}`);
  }

  static leagueIdToAbbr5(id: number, localizer: Localizer): string {
    return localizer.localize(`global.leagueabbr5.${APP_YEAR}.league${id}`);
  }

  static teamIdToAbbr15(id: number, localizer: Localizer): string {
    return localizer.localize(`global.teamabbr15.${APP_YEAR}.team${id}`);
  }
}
