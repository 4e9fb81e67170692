/*
 * Describes the accounts that a new world starts with, each standing for one situation: a regular
 * player, a returning one, a newcomer, one with several platforms, a teenager and one who came
 * back too late. makeAccounts builds them anew at each call from small helpers that fill in common
 * values. Ids and names are fixed, while the times are counted back from the given moment, so the
 * clubs have the same age whenever a world starts.
 */
import { GameGroup, GameSku } from '../../../src/core/constants/GameSku.ts';
import { AgeGroup, EntitlementStatus, EntitlementTag } from '../../../src/backend/wire/identity.ts';
import { PersonaUserState } from '../../../src/backend/wire/personas.ts';

/** A club that a persona founded in one year of the game. */
export interface ClubRecord {
  readonly year: number;
  /**
   * A plain text and not a GameSku, as last year's clubs carry values such as 'QLM26PS5' that are
   * written out by hand.
   */
  readonly sku: string;
  readonly name: string;
  readonly abbr: string;
  /** Whole seconds since the epoch. */
  readonly established: number;
  /**
   * This and the badge are the only fields of a record that may change after the club is founded.
   */
  lastAccess: number;
  badgeId: number;
}

export interface Persona {
  readonly id: number;
  readonly name: string;
  readonly returningUser: boolean;
  readonly userState: PersonaUserState;
  /**
   * The list can't be replaced, but it can grow, so a persona may gain a club while the world
   * runs.
   */
  readonly clubs: ClubRecord[];
}

export interface Entitlement {
  readonly status: EntitlementStatus;
  readonly entitlementTag: EntitlementTag;
  readonly groupName: string;
}

export interface Account {
  /** The name by which tests and the login page choose the account. */
  readonly key: string;
  /**
   * Tokens carry this number as their pid. Because it is the same in every new world, a token from
   * before a restart still leads to its account.
   */
  readonly id: number;
  readonly email: string;
  readonly country: string;
  readonly ageGroup: AgeGroup;
  readonly label: string;
  readonly description: string;
  /**
   * May be empty, as it is for the newcomer, so code can't count on a first persona.
   */
  readonly personas: readonly Persona[];
  readonly entitlements: readonly Entitlement[];
  /** Whether the season's back end knows the player. */
  hasSeasonRecord: boolean;
}

const DAY = 86400;

function club(year: number, sku: string, name: string, abbr: string, established: number, badgeId: number): ClubRecord {
  // The last visit is set 20 days after the founding. A club founded 60 days ago was thus last
  // used 40 days ago, and one from last year 405 days ago.
  return { year, sku, name, abbr, established, lastAccess: established + 20 * DAY, badgeId };
}

function persona(id: number, name: string, clubs: ClubRecord[], options: Partial<Persona> = {}): Persona {
  // The options come last so that they override the defaults: the persona who returned too late
  // replaces both returningUser and userState.
  return { id, name, returningUser: false, userState: PersonaUserState.NONE, clubs, ...options };
}

/** Packs of chance are not sold to the young for points. */
export function isTooYoung({ ageGroup }: Account): boolean {
  // Every group other than adults counts as too young, so a group added to the enum is kept out
  // until it is allowed here.
  return ageGroup !== AgeGroup.ADULT;
}

/** The accounts of a new world, in the order of the login page; `now` in whole seconds. */
export function makeAccounts(now: number): Account[] {
  // Accounts may add days to this: the three platforms use 3, 2 and 1, so their clubs are 57, 58
  // and 59 days old and no two share a founding time.
  const thisYear = now - 60 * DAY;
  // A year of 365 days before this year's clubs: 365 + 60 = 425.
  const lastYear = now - 425 * DAY;
  // Spread at the start of each account, so that what the account states itself wins, such as the
  // teenager's age group or a missing season record. The accounts that state no entitlements share
  // this one empty array.
  const common = { country: 'GB', ageGroup: AgeGroup.ADULT, entitlements: [], hasSeasonRecord: true };
  return [
    {
      ...common,
      key: 'regular',
      id: 1000200001,
      email: 'regular@kvaro.example',
      label: 'Evening Rovers',
      description: 'A club with players, squads, auctions and coins',
      personas: [persona(210001, 'TouchlineTess', [club(2027, GameSku.PS5, 'Evening Rovers', 'EVR', thisYear, 1101)])],
      entitlements: [
        {
          status: EntitlementStatus.ACTIVE,
          entitlementTag: EntitlementTag.JW_CLUB_MEMBER_YEAR_2,
          groupName: `JW27${GameGroup.PS5}`,
        },
      ],
    },
    {
      ...common,
      key: 'returning',
      id: 1000200002,
      email: 'returning@kvaro.example',
      label: 'Sunday Sweepers',
      description: 'Played last year, has no club for this year yet',
      personas: [
        persona(210002, 'SweeperSam', [club(2026, 'QLM26PS5', 'Sunday Sweepers', 'SUN', lastYear, 1203)], {
          returningUser: true,
        }),
      ],
      hasSeasonRecord: false,
    },
    {
      ...common,
      key: 'newcomer',
      id: 1000200003,
      email: 'newcomer@kvaro.example',
      label: 'No club',
      description: 'Never played the game on a console or a PC',
      personas: [],
      hasSeasonRecord: false,
    },
    {
      ...common,
      key: 'platforms',
      id: 1000200004,
      email: 'platforms@kvaro.example',
      label: 'Three platforms',
      description: 'Clubs on two consoles and on a PC',
      personas: [
        persona(210004, 'LateTackle', [club(2027, GameSku.PS5, 'Late Tackle', 'LTK', thisYear + 3 * DAY, 1302)]),
        persona(210005, 'LateTackleX', [club(2027, GameSku.XBX, 'Second Ball', 'SBL', thisYear + 2 * DAY, 1404)]),
        persona(210006, 'late_tackle', [club(2027, GameSku.PC, 'Keyboard Athletic', 'KEY', thisYear + DAY, 1105)]),
      ],
    },
    {
      ...common,
      key: 'young',
      id: 1000200006,
      email: 'young@kvaro.example',
      ageGroup: AgeGroup.TEEN,
      label: 'Schoolyard Select',
      description: 'May set no limits and buy no packs for points',
      personas: [persona(210008, 'RecessRia', [club(2027, GameSku.XBX, 'Schoolyard Select', 'SYS', thisYear, 1103)])],
    },
    {
      ...common,
      key: 'expired',
      id: 1000200005,
      email: 'expired@kvaro.example',
      label: 'Returned too late',
      description: 'Has to start this year’s club on a console or a PC',
      personas: [
        persona(210007, 'ExtraTimeEd', [club(2026, 'QLM26XSX', 'Extra Time', 'EXT', lastYear, 1401)], {
          returningUser: true,
          userState: PersonaUserState.RETURNING_USER_EXPIRED,
        }),
      ],
    },
  ];
}
