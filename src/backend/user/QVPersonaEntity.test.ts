/*
 * Checks which clubs a persona keeps from its account record, which of them becomes current, and
 * how this year's club gets founded. The first tests build personas straight from records made by
 * club and record. The founding tests connect to a simulated back end, set the onboarding accessor
 * themselves and count the requests in sent, since a refusal made in the app must cause none. The
 * expectations take 2027 as the current year.
 */
import { expect, test } from 'vitest';
import { connect, resultOf } from '../../../test/backEnds.ts';
import { accessobjects, services } from '../../registries.ts';
import { QVOnboardingDAO } from '../../signin/onboarding/QVOnboardingDAO.ts';
import { PersonaUserState } from '../wire/personas.ts';
import { QVPersonaEntity, type PersonaRecord, type UserClubRecord } from './QVPersonaEntity.ts';
import { QVUserFactory } from './QVUserFactory.ts';

/**
 * The SKU's access time equals the club's own, so the last-used search settles on that SKU at
 * once. Tests that need other access lists override skuAccessList by spreading.
 */
function club(year: number | string, sku: string, lastAccessTime: number): UserClubRecord {
  const named = { clubAbbr: 'EVR', clubName: 'Evening Rovers', established: 50, assetId: 1101 };
  return { ...named, year, lastAccessTime, skuAccessList: { [sku]: lastAccessTime } };
}

function record(userClubList: UserClubRecord[], options: Partial<PersonaRecord> = {}): PersonaRecord {
  return { personaId: 7, personaName: 'Tess', onlineAccess: true, returningUser: 0, userClubList, ...options };
}

const returning = { returningUser: 1 };

// Year 2023 lies before FIRST_CLUB_YEAR and 2028 after the current year, so both drop out even for
// a returning user. The years given as strings show that they are parsed, and the record without
// an access list is skipped although its year counts.
test('has this year’s clubs, and earlier ones while it is returning', () => {
  const clubs = [
    club(2023, 'QLM23PS5', 900),
    club('2026', 'QLM26PS5', 200),
    club('2027', 'QLM27PS5', 100),
    { ...club(2027, 'QLM27XSX', 800), skuAccessList: undefined },
    club(2028, 'QLM28PS5', 950),
  ];
  expect(new QVPersonaEntity(record(clubs)).clubs.keys()).toEqual(['QLM27PS5']);
  expect(new QVPersonaEntity(record(clubs, returning)).clubs.keys()).toEqual(['QLM26PS5', 'QLM27PS5']);
});

// An exact match with the club's access time ends the search: in the third row PS5 at 300 wins
// before XSX at 400 is looked at. With 250 nothing matches, so the greatest time, 300, decides. A
// SKU that fails the validity check never counts, which leaves UNKNOWN.
test.each([
  [{ QLM27PS4: 100, QLM27PS5: 300, QLM27XSX: 200 }, 300, 'QLM27PS5'],
  [{ QLM27PS4: 100, QLM27PS5: 300, QLM27XSX: 200 }, 250, 'QLM27PS5'],
  [{ QLM27PS5: 300, QLM27XSX: 400 }, 300, 'QLM27PS5'],
  [{ VOQ27AND: 500 }, 500, 'UNKNOWN'],
])('takes the SKU with which a club was used last from %j', (skuAccessList, lastAccessTime, sku) => {
  const persona = new QVPersonaEntity(record([{ ...club(2027, '', lastAccessTime), skuAccessList }]));
  expect(persona.clubs.keys()).toEqual([sku]);
});

// Order matters while clubs are added. In the first row 2026 at 200 comes first, and 2027 at 100
// is not later, so 2026 stays current. In the second row 2027 is there already, which keeps the
// later 2026 club from taking over.
test.each([
  [['QLM26PS5', 200], ['QLM27PS5', 100], 'QLM26PS5'],
  [['QLM27PS5', 100], ['QLM26PS5', 200], 'QLM27PS5'],
  [['QLM27PS5', 100], ['QLM27XSX', 200], 'QLM27XSX'],
] as const)('makes one of the clubs %j and %j the current one', (first, second, sku) => {
  const clubs = [first, second].map(([code, time]) => club(`20${code.slice(3, 5)}`, code, time));
  const persona = new QVPersonaEntity(record(clubs, returning));
  expect(persona.sku).toBe(sku);
  persona.sku = 'QLM27SWI'; // no club of the persona's
  expect(persona.sku).toBe(sku);
});

// An access time of 9 against 1 keeps the 2026 club current although a 2027 club exists, so the
// platform families get compared. PS4 shares its family with PS5, which rules out a start, whereas
// STM does not.
test.each([
  ['a newcomer', [club(2027, 'QLM27PS5', 1)], {}, false],
  ['who has no club yet', [club(2026, 'QLM26PS5', 1)], returning, true],
  ['who has one on the same platform', [club(2026, 'QLM26PS4', 9), club(2027, 'QLM27PS5', 1)], returning, false],
  ['who has one on another platform', [club(2026, 'QLM26STM', 9), club(2027, 'QLM27PS5', 1)], returning, true],
  ['who plays this year’s', [club(2027, 'QLM27PS5', 1)], returning, false],
])('tells whether this year can start in the app for a player %s', (_, clubs, options, isEligible) => {
  expect(new QVPersonaEntity(record(clubs, options)).isEligibleForMobileStart).toBe(isEligible);
});

// Persona 1 has only last year's club without returning, 3 only one that is too old, and 5 none at
// all.
test('leaves out personas whose clubs the app cannot open', () => {
  const lastYear = [club('2026', 'QLM26PS5', 1)];
  const personas = new QVUserFactory().generatePersonaEntities([
    record(lastYear, { personaId: 1 }),
    record(lastYear, { personaId: 2, ...returning }),
    record([club(2023, 'QLM23PS5', 1)], { personaId: 3, ...returning }),
    record([club('2027', 'QLM27PS5', 1)], { personaId: 4 }),
    record([], { personaId: 5 }),
  ]);
  expect(personas.map(({ id }) => id)).toEqual([2, 4]);
});

test('founds this year’s club of a returning player', async () => {
  const { sent } = await connect('returning');
  accessobjects.Onboarding = new QVOnboardingDAO(services.Authentication);
  const persona = services.Authentication.getBrixSession().user!.getSelectedPersona()!;
  expect(persona.getValidClubs()).toHaveLength(1);

  // The new SKU is the current one mapped to this year, QLM26PS5 to QLM27PS5, and the asset id is
  // that of the active item headed Badge.
  expect(await resultOf(persona.createClub('Sunday Sweepers', 'SUN'))).toMatchObject({ success: true });
  expect(persona).toMatchObject({ sku: 'QLM27PS5', hasFullAccess: true });
  expect(persona.getCurrentClub()).toMatchObject({ name: 'Sunday Sweepers', abbr: 'SUN', year: 2027, assetId: 1203 });

  // With this year's club in place the persona answers 403 by itself, so sent stays at one
  // request.
  expect(await resultOf(persona.createClub('Again', 'AGN'))).toMatchObject({ success: false, status: 403 });
  expect(sent).toHaveLength(1);
});

test('finds the club whose founding it never heard of', async () => {
  const { world, sent } = await connect('returning');
  accessobjects.Onboarding = new QVOnboardingDAO(services.Authentication);
  const persona = services.User.getPersona()!;
  const found = async () => (await resultOf(persona.createClub('Sunday Sweepers', 'SUN'))).success;
  // The POST takes effect but its answer is lost, and the account lookup that follows fails once
  // too. The first attempt therefore cannot tell that the club exists.
  world.faults.add({ path: '/user', method: 'POST', isLost: true, times: 1 });
  world.faults.add({ path: '/accountinfo', status: 503, times: 1 });

  expect([await found(), persona.hasClubForCurrentYear]).toEqual([false, false]);
  expect([await found(), persona.sku]).toEqual([true, 'QLM27PS5']); // the back end refuses a second one
  // The lookup loads the personas anew, yet the entity puts itself back into the user, so
  // references held elsewhere stay valid.
  expect(services.User.getPersona()).toBe(persona);
  expect(sent.filter((request) => request.startsWith('POST'))).toHaveLength(2);
});

// The expired state overrides the returning flag: last year's club is still in the table, but it
// is neither offered nor a ground for founding a new one.
test('founds none for a player who returns too late', async () => {
  const { sent } = await connect();
  const options = { ...returning, userState: PersonaUserState.RETURNING_USER_EXPIRED };
  const persona = new QVPersonaEntity(record([club(2026, 'QLM26PS5', 1)], options));

  expect(persona.getValidClubs()).toEqual([]);
  expect(await resultOf(persona.createClub('Late', 'LAT'))).toMatchObject({ success: false, status: 403 });
  expect(sent).toEqual([]);
});
