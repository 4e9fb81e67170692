import { KXObject } from './KXObject.ts';

interface Registration<Values extends unknown[]> {
  owner: object;
  callback: (observable: KXObservable<Values>, ...values: Values) => void;
}

/**
 * Hands over the result of anything asynchronous. A delivery runs after the work at hand, so a result that is ready at
 * once still arrives after the call that returned the observable.
 */
export class KXObservable<Values extends unknown[] = []> extends KXObject {
  private observers: Registration<Values>[] = [];

  observe<Owner extends object>(
    owner: Owner,
    callback: (this: Owner, observable: KXObservable<Values>, ...values: Values) => void,
  ): this {
    const known = this.observers.some((entry) => entry.owner === owner && entry.callback === callback);
    if (!known) this.observers.push({ owner, callback });
    return this;
  }

  /** Removes every registration of the owner. */
  unobserve(owner: object): this {
    this.observers = this.observers.filter((entry) => entry.owner !== owner);
    return this;
  }

  clearObservers(): this {
    this.observers = [];
    return this;
  }

  notify(...values: Values): this {
    setTimeout(() => this._deliver(values), 0);
    return this;
  }

  override dealloc(): void {
    this.clearObservers();
    super.dealloc();
  }

  protected _deliver(values: Values): void {
    const present = this.observers.slice(); // callbacks may add and remove observers
    for (const { owner, callback } of present) {
      try {
        callback.call(owner, this, ...values);
      } catch (error) {
        reportError(error); // one observer's fault must not keep the result from the others
      }
    }
  }
}
