import type { KXObservable } from '../../core/base/KXObservable.ts';
import { resultOf } from '../../core/base/resultOf.ts';

/** A request that may go out before the turn of the step that waits for its answer. */
export class HeadStart<Result> {
  private result: Promise<Result> | undefined;

  constructor(private readonly request: () => KXObservable<[Result]>) {}

  start(): void {
    this.result ??= resultOf(this.request());
  }

  forget(): void {
    this.result = undefined;
  }

  /** The answer, to a new request unless one has been started. */
  take(): Promise<Result> {
    this.start();
    const result = this.result as Promise<Result>;
    this.result = undefined;
    return result;
  }
}
