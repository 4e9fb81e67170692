import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';

type Notice = readonly [titleKey: string, messageKey: string];
type Notices = Readonly<Partial<Record<number, Notice>>>;

const gone: Notice = ['store.x.e.t.p.e', 'store.x.e.d.p.e'];
const opened: Notice = ['store.x.e.t.p.e', 'store.pack.opened'];
const tooMany: Notice = ['store.popup.error.RateLimitHeader', 'store.popup.error.RateLimitBody'];

/** What to say when the back end doesn't sell or open something, by its code. */
export const purchaseRefusals: Notices = {
  [HttpStatusCode.NOT_FOUND]: gone,
  [HttpStatusCode.GONE]: gone,
  [HttpStatusCode.FORBIDDEN]: ['voq.p.c.not_expired.title', 'voq.x.not_expired'],
  [HttpStatusCode.RATE_LIMIT]: tooMany,
  [BrixErrorCode.STATE_INVALID]: ['voq.p.c.changed.title', 'voq.p.x.p.c.changed'],
  // The balance has shrunk elsewhere, or the button would not have been there.
  [BrixErrorCode.NOT_ENOUGH_CREDIT]: ['store.error.balance.title', 'store.error.balance.message'],
};

/** The same for a pack that the user owned. */
export const openingRefusals: Notices = {
  ...purchaseRefusals,
  [HttpStatusCode.NOT_FOUND]: opened,
  [HttpStatusCode.GONE]: opened,
};

/** The same for the contents of a pack that the user wants to see. */
export const previewRefusals: Notices = {
  [HttpStatusCode.NOT_FOUND]: gone,
  [HttpStatusCode.FORBIDDEN]: ['store.x.e.t.p.l', 'voq.p.x.limit.reached'],
  [HttpStatusCode.RATE_LIMIT]: tooMany,
};
