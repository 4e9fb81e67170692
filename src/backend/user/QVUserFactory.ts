import { KXObject } from '../../core/base/KXObject.ts';
import { APP_YEAR } from '../../core/constants/appConstants.ts';
import { FIRST_CLUB_YEAR, QVPersonaEntity, type PersonaRecord } from './QVPersonaEntity.ts';

/** Makes personas from the account information. */
export class QVUserFactory extends KXObject {
  /** Whether the persona has a club that the app can open or continue. */
  personaHasSupportedClubYear({ returningUser, userClubList }: PersonaRecord): boolean {
    const firstYear = returningUser === 1 ? FIRST_CLUB_YEAR : APP_YEAR;
    return (userClubList ?? []).some(({ year }) => Number(year) >= firstYear && Number(year) <= APP_YEAR);
  }

  generatePersonaEntity(record: PersonaRecord): QVPersonaEntity {
    return new QVPersonaEntity(record);
  }

  generatePersonaEntities(records: readonly PersonaRecord[]): QVPersonaEntity[] {
    return records
      .filter((record) => this.personaHasSupportedClubYear(record))
      .map((record) => this.generatePersonaEntity(record));
  }
}
