/*
 * Checks the user entity through its public methods: which persona it selects, what it announces
 * when balances change, and whether points are sold to it. Each test gets a fresh connection and a
 * new user whose country, GB, differs on purpose from its ipCountry, FR. Personas come from a
 * helper that gives each a single club of 2027, so SKU, access time and online access are all that
 * vary.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connect } from '../../../test/backEnds.ts';
import { getAppMain, getDefaultDispatcher } from '../../core/appMain.ts';
import { AppNotification } from '../../core/base/AppNotification.ts';
import { GameCurrency } from '../../core/constants/GameCurrency.ts';
import { services } from '../../registries.ts';
import { QVServerSettingsRepository } from '../configuration/QVServerSettingsRepository.ts';
import { Gen4Console } from './Gen4Console.ts';
import { QVPersonaEntity } from './QVPersonaEntity.ts';
import { QVUserEntity } from './QVUserEntity.ts';

const { MTX_ENABLED, COMMERCE_ENABLED } = QVServerSettingsRepository.KEY;

let user: QVUserEntity;

beforeEach(async () => {
  await connect();
  user = new QVUserEntity({ pidId: '5', email: '', country: 'GB', ipCountry: 'FR', ageGroup: 'ADULT' });
});

/**
 * Since the club is this year's, onlineAccess alone decides whether the persona has full access.
 */
function persona(id: number, sku: string, lastAccess: number, onlineAccess = true): QVPersonaEntity {
  const named = { clubAbbr: '', clubName: '', established: 0, assetId: 0 };
  return new QVPersonaEntity({
    personaId: id,
    personaName: '',
    onlineAccess,
    returningUser: 0,
    userClubList: [{ ...named, year: 2027, lastAccessTime: lastAccess, skuAccessList: { [sku]: lastAccess } }],
  });
}

// Neither criterion simply outranks the other. Persona 9 wins the first row by full access, though
// used at 50 against 100, and the third by later use, though without full access.
test.each([
  ['full access before the earlier pick', persona(5, 'QLM27PS5', 100, false), persona(9, 'QLM27PCC', 50), 9],
  ['the latest without full access', persona(5, 'QLM27PS5', 100, false), persona(9, 'QLM27PCC', 50, false), 5],
  ['a later use before full access', persona(5, 'QLM27PS5', 50), persona(9, 'QLM27PCC', 100, false), 9],
])('selects the persona with %s', (_, first, second, id) => {
  expect(user.getSelectedPersona()).toBeUndefined();
  user.addPersona(second);
  user.addPersona(first);
  expect(user.getSelectedPersona()?.id).toBe(id);
  expect(user.getUnselectedPersonas()).toHaveLength(1);
  // Once made, the selection holds: a persona with full access and a far later use, 999, does not
  // replace it.
  user.addPersona(persona(11, 'QLM27XSX', 999));
  expect(user.getSelectedPersona()?.id).toBe(id);
});

test('announces each change of a balance and of the packs', async () => {
  vi.useFakeTimers();
  const heard: unknown[] = [];
  const dispatcher = getDefaultDispatcher();
  dispatcher.addObserver(AppNotification.USER_CURRENCY_UPDATE, heard, (_, _sender, { currency, difference }) => {
    heard.push([currency.type, currency.amount, difference]);
  });
  dispatcher.addObserver(AppNotification.STORE_PACK_COUNT_CHANGE, heard, (_, _sender, { unopenedPacks }) => {
    heard.push(unopenedPacks);
  });

  // The difference is new minus old, so 700 followed by 500 announces -200. Setting STAR announces
  // nothing and leaves the stars at 0.
  user.setCurrency(GameCurrency.COINS, 700);
  user.setCurrency(GameCurrency.COINS, 500);
  user.setCurrency(GameCurrency.STAR, 5);
  user.incrementNumUnopenedPacks();
  // An increment of 0 still counts as one pack, taking the count from 1 to 2. Removing 3 from 2
  // then stops at 0 instead of going negative.
  user.incrementNumUnopenedPacks(0);
  user.decrementNumUnopenedPacks(3);
  // Lets announcements that wait on timers arrive before the list is compared.
  await vi.runAllTimersAsync();

  expect(heard).toEqual([['COINS', 700, 700], ['COINS', 500, -200], 1, 2, 0]);
  expect(user.stars.amount).toBe(0);
  expect(user.getCurrencies().map(({ amount }) => amount)).toEqual([500, 0, 0]);
});

test('knows a console of the previous generation', () => {
  user.addPersona(persona(5, 'QLM27XBO', 1));
  expect(user.getCurrentPersonaGen4Console()).toBe(Gen4Console.XBOX_ONE);
});

/**
 * Opens sales in GB, the user's country. With scIp added the console player is refused, as
 * ipCountry is FR and not in the list.
 */
const everywhere = { externalPurchasing: { web1p: { AND: ['GB'] } } };

// PC needs no listing and is refused only through bc, while PlayStation and Xbox need their
// country listed. Switch is refused even where it is listed.
test.each([
  ['a PC player', 'QLM27PCC', {}, true],
  ['a PC player of a country without sales', 'QLM27PCC', { bc: ['GB'] }, false],
  ['a console player of a country with sales', 'QLM27PS5', everywhere, true],
  ['a console player of another country', 'QLM27XSX', {}, false],
  ['a console player whose device is elsewhere', 'QLM27PS5', { ...everywhere, scIp: true }, false],
  ['a Switch player', 'QLM27SWI', everywhere, false],
])('tells whether points are sold to %s', (_, sku, configuration, isSold) => {
  services.Configuration.setFeatureEnabled(MTX_ENABLED, true);
  services.Configuration.setFeatureEnabled(COMMERCE_ENABLED, true);
  getAppMain().getConfigRepository().setDataObject(configuration);
  user.addPersona(persona(5, sku, 1));
  expect(user.hasPointsPurchaseAccess()).toBe(isSold);

  // Both features are on for the table's expectations; without commerce the answer is no in each
  // row, whatever the platform or country.
  services.Configuration.setFeatureEnabled(COMMERCE_ENABLED, false);
  expect(user.hasPointsPurchaseAccess()).toBe(false);
});
