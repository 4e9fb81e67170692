/** The currency of a limited event. */
export interface EventToken {
  readonly id: number;
  readonly currency: string;
  readonly displayName: string;
  readonly isPrimary: boolean;
  /** The most that a club can have. */
  readonly most: number;
  /** The most that can come in on one day. */
  readonly mostPerDay?: number;
}

export const eventTokens: readonly EventToken[] = [
  {
    id: 1,
    currency: 'EVENT_TOKEN_1',
    displayName: 'extended.eventToken.leaf',
    isPrimary: true,
    most: 9999,
    mostPerDay: 50,
  },
  {
    id: 2,
    currency: 'EVENT_TOKEN_2',
    displayName: 'extended.eventToken.whistle',
    isPrimary: false,
    most: 99,
  },
];
