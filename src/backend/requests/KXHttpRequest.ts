import { getAppMain, hasConnection } from '../../core/appMain.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { KXConfigurationRepository } from '../configuration/KXConfigurationRepository.ts';
import { HttpContentType } from './HttpContentType.ts';
import { HttpRequestMethod } from './HttpRequestMethod.ts';
import { HttpResponseType } from './HttpResponseType.ts';
import { HttpStatusCode } from './HttpStatusCode.ts';
import { HttpUtils, type UrlValue } from './HttpUtils.ts';
import { KXHttpResponseDTO } from './KXHttpResponseDTO.ts';

/** What came back, as it came. */
interface Answer {
  readonly status: number;
  readonly headers: Headers;
  readonly body: string | ArrayBuffer | Blob;
}

const noAnswer: Answer = { status: HttpStatusCode.UNKNOWN, headers: new Headers(), body: '' };

const methodsWithoutBody: readonly HttpRequestMethod[] = [
  HttpRequestMethod.DELETE,
  HttpRequestMethod.GET,
  HttpRequestMethod.HEAD,
];

/** JSON with a list's elements or a record's fields in order, so that equal bodies are equal texts. */
function serialise(value: object): string {
  if (Array.isArray(value)) {
    const elements = value.map((element) => JSON.stringify(element));
    return `[${elements.sort().join(',')}]`;
  }
  const fields = Object.entries(value).sort(([a], [b]) => ValueUtils.sortCompare(a, b));
  return JSON.stringify(Object.fromEntries(fields));
}

/** For so long a read waits for a lost connection, in ms. */
const PATIENCE = 10_000;

/** Answers whether the connection is back. */
function waitForConnection(): Promise<boolean> {
  return new Promise((resolve) => {
    const end = (): void => {
      clearTimeout(timer);
      window.removeEventListener('online', end);
      resolve(hasConnection());
    };
    const timer = window.setTimeout(end, PATIENCE);
    window.addEventListener('online', end);
  });
}

/** Tells each time that something of the body has come: a slow line takes minutes for a large file. */
function watch(response: Response, onData: () => void): Response {
  const { body, headers } = response;
  if (!body) return response;
  const watched = new TransformStream<Uint8Array, Uint8Array>({
    transform(chunk, controller) {
      onData();
      controller.enqueue(chunk);
    },
  });
  return new Response(body.pipeThrough(watched), { headers });
}

/** Holds records made from a request's answer, which nobody gets any more once the request is over. */
class ConvertedAnswer<Records> extends KXObservable<[answer: KXHttpResponseDTO<Records>]> {
  constructor(private readonly request: { isOver(): boolean }) {
    super();
  }

  protected override _deliver(values: [answer: KXHttpResponseDTO<Records>]): void {
    if (!this.request.isOver()) super._deliver(values);
  }
}

/**
 * One HTTP request, and the observable of its answer: its observers get one record each time it is sent, whatever goes
 * wrong. `Content` is what the body of a good answer holds.
 */
export class KXHttpRequest<Content = unknown> extends KXObservable<[answer: KXHttpResponseDTO<Content>]> {
  requestType: HttpRequestMethod = HttpRequestMethod.GET;
  /** Whether a cache may answer. */
  cache = true;
  /** Whether it only reads, where its method says otherwise. */
  isRead: boolean | undefined;
  /**
   * For the queue that sends the request: it hears of the answer first, also when nobody observes the request any more,
   * and says whether the answer counts.
   */
  onAnswer: ((isGood: boolean) => boolean) | undefined;

  protected url = '';
  protected _answer = noAnswer;

  private urlVariables = '';
  private contentType: HttpContentType = HttpContentType.JSON;
  private responseType: HttpResponseType = HttpResponseType.Text;
  private requestBody = '';
  private readonly requestHeaders = new Headers();
  /** In milliseconds; 0 for none. */
  private timeout = getAppMain().getConfigRepository().getConfigNumber(KXConfigurationRepository.KEY_REQUEST_TIMEOUT);
  private isUnderWay = false;

  setUrl(url: string): void {
    this.url = url;
  }

  /** The address without the query. */
  getBaseUrl(): string {
    return this.url;
  }

  getUrl(): string {
    return this.url + this.urlVariables;
  }

  setUrlVariables(values: Readonly<Record<string, UrlValue>>): void {
    this.urlVariables = HttpUtils.generateUrlParams(values);
  }

  setRequestType(method: HttpRequestMethod): void {
    this.requestType = method;
  }

  setContentType(type: HttpContentType): void {
    this.contentType = type;
  }

  setResponseType(type: HttpResponseType): void {
    this.responseType = type;
  }

  setRequestBody(value: object): void {
    this.requestBody = serialise(value);
  }

  getRequestBody(): string {
    return this.requestBody;
  }

  setRequestHeader(name: string, value: string): void {
    this.requestHeaders.set(name, value);
  }

  setTimeout(milliseconds: number): void {
    this.timeout = milliseconds;
  }

  getResponseHeader(name: string): string | null {
    return this._answer.headers.get(name);
  }

  /** The number of characters that the last answer brought. */
  getResponseSize(): number {
    const { body } = this._answer;
    return typeof body === 'string' ? body.length : 0;
  }

  onlyReads(): boolean {
    return this.isRead ?? this.requestType === HttpRequestMethod.GET;
  }

  /** Whether nobody is to hear of the answer any more. */
  isOver(): boolean {
    return false;
  }

  /** Does nothing while the request is under way. */
  send(): void {
    if (this.isUnderWay) return;
    this.isUnderWay = true;
    this._transmit();
  }

  /**
   * Hands on the answer with records made from its body. When the request failed or brought no data, `toRecords` gets no
   * body and returns what stands for nothing.
   */
  convert<Records>(
    toRecords: (body: Content | undefined, answer: KXHttpResponseDTO<Content>) => Records,
  ): KXObservable<[answer: KXHttpResponseDTO<Records>]> {
    const converted = new ConvertedAnswer<Records>(this);
    this.observe(converted, (request, answer) => {
      request.unobserve(converted);
      const body = answer.success && typeof answer.response !== 'string' ? answer.response : undefined;
      try {
        converted.notify(answer.withResponse(toRecords(body ?? undefined, answer)));
      } catch (error) {
        reportError(error); // a body of another shape than agreed must not keep the caller waiting for ever
        const failure = answer.withResponse(toRecords(undefined, answer));
        failure.success = false;
        converted.notify(failure);
      }
    });
    return converted;
  }

  /** Sends the request and handles what comes back. */
  protected _transmit(): void {
    void this.fetchAnswer().then((answer) => {
      this._answer = answer;
      const { status } = answer;
      if ((status >= 200 && status < 300) || status === HttpStatusCode.NOT_MODIFIED) this._handleSuccess();
      else this._handleFail();
    });
  }

  /** The headers that the class sends of its own accord; those of `setRequestHeader` go over them. */
  protected _getDefaultHeaders(): Record<string, string> {
    return { 'Content-Type': this.contentType };
  }

  protected _getRedirectMode(): RequestRedirect {
    return 'follow';
  }

  protected _handleSuccess(): void {
    const result = new KXHttpResponseDTO<Content>();
    result.success = true;
    result.status = this._answer.status;
    result.response = this._parseResponse() as Content | undefined;
    this._finish(result);
  }

  protected _handleFail(): void {
    const result = new KXHttpResponseDTO<Content>();
    result.status = this._answer.status;
    result.retryAfter = this._readRetryAfter();
    this._finish(result);
  }

  protected _finish(result: KXHttpResponseDTO<Content>): void {
    this.isUnderWay = false;
    if (this.onAnswer?.(result.success) ?? true) this.notify(result);
  }

  /** In seconds; 0 without the header. */
  protected _readRetryAfter(): number {
    return Number.parseInt(this.getResponseHeader('Retry-After') ?? '', 10) || 0;
  }

  /** The body as the data that it is: a JSON value, a document, bytes, or else its text. */
  protected _parseResponse(): unknown {
    const { body, headers } = this._answer;
    if (typeof body !== 'string') return body;
    if (body === '') return undefined;
    const isXml = /^(text|application)\/xml\b/.test(headers.get('Content-Type') ?? '');
    if (isXml || this.responseType === HttpResponseType.Document) {
      return new DOMParser().parseFromString(body, 'text/xml');
    }
    try {
      return JSON.parse(body);
    } catch {
      console.warn('JSON parse of HTTP response failed'); // without the text, which may hold anything
      return body;
    }
  }

  /** What only reads is asked again after a gap in the line; of anything else the back end may have done it. */
  private async fetchAnswer(): Promise<Answer> {
    const answer = await this.tryToFetch();
    const isLost = answer === noAnswer && this.url !== '' && !hasConnection();
    const mayRepeat = isLost && this.onlyReads();
    return mayRepeat && (await waitForConnection()) && !this.isOver() ? this.tryToFetch() : answer;
  }

  private async tryToFetch(): Promise<Answer> {
    const abort = new AbortController();
    let timer = 0;
    const wait = (): void => {
      clearTimeout(timer);
      if (this.timeout > 0) timer = window.setTimeout(() => abort.abort(), this.timeout);
    };
    wait();
    try {
      return this.url === '' ? noAnswer : await this.exchange(abort.signal, wait);
    } catch {
      return this.isLocal() ? { ...noAnswer, status: HttpStatusCode.NOT_FOUND } : noAnswer;
    } finally {
      clearTimeout(timer);
    }
  }

  private async exchange(signal: AbortSignal, onData: () => void): Promise<Answer> {
    const headers = new Headers(this._getDefaultHeaders());
    this.requestHeaders.forEach((value, name) => headers.set(name, value));
    if (!this.cache) headers.set('Cache-Control', 'no-cache');

    const hasBody = this.requestBody !== '' && !methodsWithoutBody.includes(this.requestType);
    const response = await fetch(this.getUrl(), {
      method: this.requestType,
      headers,
      body: hasBody ? this.requestBody : null,
      redirect: this._getRedirectMode(),
      signal,
    });
    const body = await this.readBody(watch(response, onData));
    // An empty file of the app's own is as good as none.
    const status = this.isLocal() && body === '' ? HttpStatusCode.NOT_FOUND : response.status;
    return { status, headers: response.headers, body };
  }

  private readBody(response: Response): Promise<Answer['body']> {
    if (this.responseType === HttpResponseType.ArrayBuffer) return response.arrayBuffer();
    if (this.responseType === HttpResponseType.Blob) return response.blob();
    return response.text();
  }

  /** Whether the request is for one of the app's own files. */
  private isLocal(): boolean {
    return !/^[a-z]+:\/\//i.test(this.url);
  }
}
