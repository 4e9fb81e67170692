/*
 * Lists the weekly social events and what a player must fulfil to take part, as data. Each
 * requirement joins an attribute and a way of comparing with one or more target values; an event
 * with an empty list asks for nothing.
 */
import {
  RushEligibilityAttribute as Attribute,
  RushEligibilityScope as Scope,
} from '../../../../src/backend/wire/modes.ts';

export interface SocialRequirement {
  readonly attribute: Attribute;
  readonly scope: Scope;
  readonly targets: readonly number[];
}

/** An event that comes back every week. Days are counted from the beginning of the world. */
export interface SocialEvent {
  readonly id: number;
  readonly name: string;
  readonly description: string;
  /**
   * May be negative: an event with firstDay -1 and three days covers days -1, 0 and 1, so it is
   * already running when the world begins. All three events below are open on day 0.
   */
  readonly firstDay: number;
  /**
   * With 7, one run ends just as the next begins, so the event is never closed.
   */
  readonly days: number;
  readonly requirements: readonly SocialRequirement[];
}

function requires(attribute: Attribute, scope: Scope, ...targets: number[]): SocialRequirement {
  return { attribute, scope, targets };
}

const { GREATER, LOWER, EXACT } = Scope;
/**
 * Ids from the table in nations.ts, which have to stay in step with it.
 */
const [ENGLAND, SPAIN] = [21, 52];

export const socialEvents: readonly SocialEvent[] = [
  {
    id: 1,
    name: 'Four in the rain',
    description: 'Four friends, four players, one muddy pitch. Quick feet help.',
    firstDay: -1,
    days: 3,
    requirements: [
      requires(Attribute.OVR, LOWER, 84),
      requires(Attribute.SKILL_MOVES, GREATER, 3),
      requires(Attribute.TRADEABLE_STATE, EXACT, 1),
    ],
  },
  {
    id: 2,
    name: 'Sea air',
    description: 'Bring someone from England or from Spain, and no goalkeepers.',
    firstDay: -2,
    days: 7,
    requirements: [
      requires(Attribute.NATION, EXACT, ENGLAND, SPAIN),
      requires(Attribute.POSITION_NEGATED, EXACT, 0),
      requires(Attribute.LOAN_TYPE, LOWER, 0),
    ],
  },
  {
    id: 3,
    name: 'Open gate',
    description: 'Everyone plays. Whoever scores last picks the next team.',
    firstDay: -3,
    days: 5,
    requirements: [],
  },
];
