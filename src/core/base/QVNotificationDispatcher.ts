/*
 * Keeps one observable for each notification name and passes registrations and notifications on to
 * it. A channel comes into being with the first observer of its name; a notification without a
 * channel is dropped. Delivery is the observable's own: it runs from a timer, to the observers
 * present at that moment.
 */
import type { AppNotification, PayloadOf } from './AppNotification.ts';
import { KXHashTable } from './KXHashTable.ts';
import { KXObject } from './KXObject.ts';
import { KXObservable } from './KXObservable.ts';

type Channel<Name extends AppNotification> = KXObservable<[sender: object, payload: PayloadOf<Name>]>;

/** The app-wide channel from the services that change state to the screens that show it. */
export class QVNotificationDispatcher extends KXObject {
  /**
   * The channels differ in their payloads, so the table holds them under a neutral type and
   * `channel` casts them back by name.
   */
  private readonly channels = new KXHashTable<KXObservable<never>>();

  addObserver<Owner extends object, Name extends AppNotification>(
    name: Name,
    owner: Owner,
    handler: (this: Owner, channel: Channel<Name>, sender: object, payload: PayloadOf<Name>) => void,
  ): void {
    if (!this.channels.has(name)) this.channels.set(name, new KXObservable<never>());
    this.channel(name)?.observe(owner, handler);
  }

  /** Removes all of the owner's handlers for the name. */
  removeObserver(name: AppNotification, owner: object): void {
    this.channels.get(name)?.unobserve(owner);
  }

  /**
   * Emptying the channel matters as well as removing it: a delivery already under timer still
   * holds the channel and would reach its observers.
   */
  removeObserversById(name: AppNotification): void {
    this.channels.remove(name)?.clearObservers();
  }

  clearObservers(): void {
    this.channels.forEach((channel) => channel.clearObservers());
    this.channels.clear();
  }

  notify<Name extends AppNotification>(
    name: Name,
    sender: object,
    ...payload: undefined extends PayloadOf<Name> ? [] : [payload: PayloadOf<Name>]
  ): void {
    // For a name without a payload the rest parameter is empty, and handlers get `undefined`.
    this.channel(name)?.notify(sender, payload[0] as PayloadOf<Name>);
  }

  private channel<Name extends AppNotification>(name: Name): Channel<Name> | undefined {
    return this.channels.get(name) as unknown as Channel<Name> | undefined;
  }
}
