import type { KXObservable } from './KXObservable.ts';

/** The next result of an observable, to wait for. All who observe it hear of the result first. */
export function resultOf<Result>(observable: KXObservable<[Result]>): Promise<Result> {
  return new Promise((resolve) => {
    const observer = {};
    observable.observe(observer, (_, result) => {
      observable.unobserve(observer);
      resolve(result);
    });
  });
}
