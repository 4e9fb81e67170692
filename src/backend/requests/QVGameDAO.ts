import { HttpRequestMethod } from './HttpRequestMethod.ts';
import type { UrlValue } from './HttpUtils.ts';
import type { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';
import { QVHttpRequest } from './QVHttpRequest.ts';
import type { QVBrixRequestQueueService } from './queues/QVBrixRequestQueueService.ts';
import type { Load } from './results.ts';
import type { JWAuthenticationService } from '../session/JWAuthenticationService.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { GAME_NAME } from '../../core/constants/appConstants.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { services } from '../../registries.ts';

/** What is asked of the game-mode back end. */
export interface GameRequest {
  readonly path: string;
  /** What the path starts from; the game's own by itself. */
  readonly root?: string;
  readonly method?: HttpRequestMethod;
  readonly query?: Readonly<Record<string, UrlValue>>;
  readonly body?: object;
  /** Whether the answer is out of date at once, so that no cache may give it. */
  readonly isLive?: boolean;
  /** Whether it only reads, where its method says otherwise. */
  readonly isRead?: boolean;
  /** What the request belongs to: those of one turn go out one after the other. */
  readonly turn?: string;
  /** The feature's switch. It goes off until the settings load again, should the back end call the feature disabled. */
  readonly feature?: string;
}

/** Makes records from the body of a good answer; without a body it returns what stands for nothing. */
type Reader<Body, Records> = (body: Body | undefined, answer: KXHttpResponseDTO<unknown>) => Records;

/** The base of what asks the game-mode back end. */
export abstract class QVGameDAO extends KXObject {
  constructor(
    protected readonly authDelegate: JWAuthenticationService,
    protected readonly requestDelegate: QVBrixRequestQueueService = services.QVBrixRequestQueue,
  ) {
    super();
  }

  /** Hands on an answer that is a record. One in any other form counts as none. */
  protected _ask<Body extends object, Records>(request: GameRequest, read: Reader<Body, Records>): Load<Records> {
    return this._askForAny(request, (body, answer) =>
      read(ValueUtils.isObject(body) ? (body as Body) : undefined, answer),
    );
  }

  /** Hands on an answer that is a list. One in any other form counts as none. */
  protected _askForList<Entry, Records>(request: GameRequest, read: Reader<readonly Entry[], Records>): Load<Records> {
    return this._askForAny(request, (body, answer) =>
      read(Array.isArray(body) ? (body as Entry[]) : undefined, answer),
    );
  }

  /** Hands on an answer of whatever form. */
  protected _askForAny<Body, Records>(
    {
      path,
      root = `/qv/game/${GAME_NAME}`,
      method = HttpRequestMethod.GET,
      query,
      body,
      isLive,
      isRead,
      turn,
      feature,
    }: GameRequest,
    read: Reader<Body, Records>,
  ): Load<Records> {
    const request = new QVHttpRequest<Body>(this.authDelegate);
    request.setPath(root + path);
    request.setRequestType(method);
    request.cache = !isLive;
    request.isRead = isRead;
    request.turn = turn;
    if (query) request.setUrlVariables(query);
    if (body) request.setRequestBody(body);
    const load = this.requestDelegate.send(request).convert(read);
    return feature === undefined ? load : services.Configuration.watchFeature(feature, load);
  }
}
