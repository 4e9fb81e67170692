/*
 * Answers the requests by which a returning account gets its club for the current year: a look at
 * the past club and the gifts, the choice of a country, and the founding itself. The choice is
 * kept in `club.chosenPack`, which the founding reads, so the action has to come before `POST
 * /user` to have an effect. The loan player shown among the league awards and the one given to the
 * club are picked by the same function.
 */
import { LoyaltyRewardType } from '../../../src/backend/wire/onboarding.ts';
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import { APP_YEAR, APP_YEAR_SHORT } from '../../../src/core/constants/appConstants.ts';
import { ItemPile } from '../../../src/items/enums/itemEnums.ts';
import { allPlayers } from '../football/players.ts';
import { Refusal } from '../Refusal.ts';
import { toItemData, type Item } from '../state/Item.ts';
import { leaguesOfPacks } from '../state/startingClub.ts';
import type { World } from '../World.ts';

const LOAN_MATCHES = 7;
/** An item of the club that greets those who come back. */
const KEEPSAKE = 5400014;

/** The best player of the league that a new club has chosen, for a few matches. */
function lentPlayer(world: World, pack: number): Item {
  // Only the first league of a pack counts here, even where the pack lists several.
  const league = leaguesOfPacks[pack]?.[0];
  const [best] = allPlayers()
    .filter(({ leagueId }) => leagueId === league)
    .toSorted((one, other) => other.rating - one.rating);
  // Without a match `best` is undefined and reading its `id` throws, so the pack must be one whose
  // first league has players.
  return world.mint.make(best!.id, { isUntradeable: true, loan: LOAN_MATCHES });
}

/** A returning player's way to this year's club. */
export function onboarding(world: World): void {
  world.game('GET', '/user/historical', ({ persona }) => ({
    clubName: persona.clubs[0]?.name ?? persona.name,
    clubAbbr: persona.clubs[0]?.abbr ?? 'NEW',
    returningUserRewards: [
      { rewardType: LoyaltyRewardType.COINS, halId: 0, rewardQuantity: 1, rewardValue: 5000 },
      { rewardType: LoyaltyRewardType.PACKS, halId: 3, rewardQuantity: 3, rewardValue: 301 },
      {
        rewardType: LoyaltyRewardType.ITEMS,
        halId: 0,
        rewardQuantity: 1,
        rewardValue: 0,
        itemData: toItemData(world.mint.make(KEEPSAKE, { isUntradeable: true })),
      },
    ],
  }));

  world.game('POST', '/user', ({ persona, club, body }) => {
    // Clubs of other years are no obstacle, and the refusal comes before anything is changed.
    if (persona.clubs.some(({ year }) => year === APP_YEAR)) {
      throw new Refusal(BrixErrorCode.NAME_EXISTS, 'There is a club already');
    }
    const { clubName, clubAbbr } = body as { clubName: string; clubAbbr: string };
    const established = world.clock.seconds();
    const last = persona.clubs[0];
    const badgeId = last?.badgeId ?? 1101;
    // Only the first two digits in a row are replaced: with `APP_YEAR_SHORT` at 27, `QLM26PS5`
    // becomes `QLM27PS5`.
    const sku = (last?.sku ?? 'QLM26PS5').replace(/\d\d/, String(APP_YEAR_SHORT));
    persona.clubs.push({
      year: APP_YEAR,
      sku,
      name: clubName,
      abbr: clubAbbr,
      established,
      lastAccess: established,
      badgeId,
    });
    world.fillClub(club, true);
    club.add(world.mint.make(KEEPSAKE, { isUntradeable: true }), ItemPile.CLUB);
    if (club.chosenPack) club.add(lentPlayer(world, club.chosenPack), ItemPile.PURCHASED);
    const actives = [{ header: 'Badge', assetId: badgeId }];
    return { login: { clubName, clubAbbr, established: String(established), actives } };
  });

  world.game('POST', '/user/action/{action}', ({ club, path }) => {
    // An action that does not fit the pattern gives NaN, which is no key of `leaguesOfPacks`, so
    // it is refused just like an unknown number.
    const packId = Number(/^ONBOARDING_COUNTRY_(\d+)_SELECTED$/.exec(path.action!)?.[1]);
    if (!(packId in leaguesOfPacks)) throw new Refusal(404, 'No such action');
    club.chosenPack = packId;
    return {};
  });

  world.game('GET', '/onboarding/leagues/awards', () =>
    Object.keys(leaguesOfPacks).map((pack) => {
      const itemData = toItemData(lentPlayer(world, Number(pack)));
      const award = { assetId: 0, count: 1, awardType: 'item', value: 0, untradeable: true, itemData };
      return { leagueId: Number(pack), leagueRewardsDtoList: [{ displayPriority: 1, awardList: [award] }] };
    }),
  );
}
