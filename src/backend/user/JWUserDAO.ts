/*
 * Builds requests that all go to the one path /jw/user and hands them to a shared queue, whose
 * send gives back the request for the caller. Reading and creating differ only in the method,
 * which the read leaves at the request's default.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { HttpRequestMethod } from '../requests/HttpRequestMethod.ts';
import { JWHttpRequest } from '../requests/JWHttpRequest.ts';
import type { JWDwenRequestQueueService } from '../requests/queues/JWDwenRequestQueueService.ts';
import type { JWAuthenticationService } from '../session/JWAuthenticationService.ts';

/** What the season's back end knows of a user. */
export interface SeasonUserRecord {
  readonly userTokenCount: number;
  readonly isLootboxRestricted: boolean;
}

/** Reads and creates the user at the season's back end. */
export class JWUserDAO extends KXObject {
  constructor(
    private readonly authDelegate: JWAuthenticationService,
    private readonly requestQueue: JWDwenRequestQueueService,
  ) {
    super();
  }

  getUserInfo(): JWHttpRequest<SeasonUserRecord> {
    return this.requestQueue.send(this.createRequest<SeasonUserRecord>());
  }

  createClub(): JWHttpRequest {
    const request = this.createRequest();
    request.setRequestType(HttpRequestMethod.POST);
    return this.requestQueue.send(request);
  }

  /**
   * Each call makes a new request, so the POST set by createClub cannot carry over to a later
   * getUserInfo.
   */
  private createRequest<Content = unknown>(): JWHttpRequest<Content> {
    const request = new JWHttpRequest<Content>(this.authDelegate);
    request.setPath('/jw/user');
    return request;
  }
}
