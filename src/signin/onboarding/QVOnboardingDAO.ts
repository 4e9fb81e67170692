import { HttpRequestMethod } from '../../backend/requests/HttpRequestMethod.ts';
import { QVHttpRequest } from '../../backend/requests/QVHttpRequest.ts';
import type { JWAuthenticationService } from '../../backend/session/JWAuthenticationService.ts';
import type { FoundedClubAnswer } from '../../backend/user/QVPersonaEntity.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';

/** The requests with which a returning player starts the year's club. */
export class QVOnboardingDAO extends KXObject {
  constructor(private readonly authDelegate: JWAuthenticationService) {
    super();
  }

  createClub(clubName: string, clubAbbr: string): QVHttpRequest<FoundedClubAnswer> {
    const request = new QVHttpRequest<FoundedClubAnswer>(this.authDelegate);
    request.setPath(`/qv/game/${GAME_NAME}/user`);
    request.setRequestType(HttpRequestMethod.POST);
    request.setRequestBody({ clubName, clubAbbr, purchased: true });
    return services.QVBrixRequestQueue.send(request);
  }
}
