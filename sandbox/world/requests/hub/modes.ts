/*
 * Answers the hub, reward and prize requests of three game modes and lists the social events. Each
 * persona gets one book per mode, made at its first request and kept in memory, and the handlers
 * leave the rules and the prizes to these books. Social events hold no state: their rounds are
 * worked out from the clock at each request.
 */
import { RushEligibilityType } from '../../../../src/backend/wire/modes.ts';
import type { Answer } from '../../answers.ts';
import { DAY, roundsUntil } from '../../football/modes/rounds.ts';
import { socialEvents, type SocialEvent, type SocialRequirement } from '../../football/modes/socialEvents.ts';
import { Refusal } from '../../Refusal.ts';
import { ChampionsBook } from '../../state/modes/ChampionsBook.ts';
import { RivalsBook } from '../../state/modes/RivalsBook.ts';
import { VorthalBook } from '../../state/modes/VorthalBook.ts';
import type { GameCall, World } from '../../World.ts';

/**
 * The books of one persona, all built from the same club, clock, mint and start time.
 */
interface Modes {
  readonly champions: ChampionsBook;
  readonly rivals: RivalsBook;
  readonly vorthal: VorthalBook;
}

/**
 * Spreads one requirement over several entries that share a slot number, counted from 1. The
 * second requirement with two targets gives four entries for slot 2: the attribute, the scope, the
 * first target as ACADEMY_PLAYER_SLOTTING and the other as ADDITIONAL_TARGET_VALUE.
 */
function describeRequirement({ attribute, scope, targets }: SocialRequirement, index: number): object[] {
  const entry = (type: number, eligibilityValue: number) => ({ eligibilitySlot: index + 1, type, eligibilityValue });
  return [
    entry(RushEligibilityType.PLAYER_ATTRIBUTE, attribute),
    entry(RushEligibilityType.SCOPE, scope),
    ...targets.map((target, place) =>
      entry(
        place === 0 ? RushEligibilityType.ACADEMY_PLAYER_SLOTTING : RushEligibilityType.ADDITIONAL_TARGET_VALUE,
        target,
      ),
    ),
  ];
}

/** The game modes that are played on a console, with their prizes. */
export function modes(world: World): void {
  // Read once when the routes are set up, so that all books and events count from the same moment.
  const worldStart = world.clock.seconds();
  const known = new Map<number, Modes>();

  const modesOf = ({ club }: GameCall): Modes => {
    // The order must match the parameters of the three constructors; "as const" keeps it a tuple,
    // so that it can be spread into them.
    const sources = [club, world.clock, world.mint, worldStart] as const;
    // New books are built only for a persona not seen before. Building them on each call would
    // lose whatever they have recorded.
    const found = known.get(club.personaId) ?? {
      champions: new ChampionsBook(...sources),
      rivals: new RivalsBook(...sources),
      vorthal: new VorthalBook(...sources),
    };
    known.set(club.personaId, found);
    return found;
  };
  // Registers a route whose handler gets the caller's books first and the call itself second.
  const on = (method: string, path: string, handler: (modes: Modes, call: GameCall) => Answer) =>
    world.game(method, path, (call) => handler(modesOf(call), call));

  on('GET', '/champs2/user/hub', ({ champions }) => {
    world.settings.demand('enableVOQChamps2');
    return champions.describe();
  });
  // The status tells whether a prize waits: 404 for none, an empty object for one that can be
  // claimed.
  on('GET', '/champs2/user/rewards', ({ champions }) => {
    if (!champions.isPrizeDue) throw new Refusal(404, 'Nothing waits');
    return {};
  });
  on('POST', '/champs2/user/prize', ({ champions }) => ({ grantedAwards: champions.claim() }));

  on('GET', '/rivals/v2/user/hub', ({ rivals }) => {
    world.settings.demand('enableRivals2');
    return rivals.describe();
  });
  on('GET', '/rivals/v2/weekly/user/prizeDetails', ({ rivals }) => rivals.describePrizes());
  // The category arrives as text in the path and is turned into a number for the book.
  on('PUT', '/rivals/v2/weekly/reward/{category}', ({ rivals }, { path }) => ({
    awardedPrizes: rivals.claim(Number(path.category)),
  }));

  // Any scope but "mini", or none at all, asks for the full description.
  on('GET', '/vrtm/user/hub', ({ vorthal }, { query }) => vorthal.describe(query.get('scope') === 'mini'));
  on('POST', '/vrtm/user/prize', ({ vorthal }) => ({ awardedPrizes: vorthal.claim(), prizesInError: [] }));

  // Reads the same books that the prize requests claim from, so there is no second record to keep
  // in step.
  on('GET', '/sarvel/hub/light', ({ champions, rivals, vorthal }, { club }) => ({
    hasUnclaimedChampionsRewards: champions.isPrizeDue,
    hasUnclaimedRivalsRewards: rivals.isPrizeDue,
    hasUnclaimedVorthalRewards: vorthal.isPrizeDue,
    hasUnclaimedLgmRewards: false, // this world has no other modes
    activeEvolutionsCount: club.evolutions.at(world.clock.seconds()).countRunning(),
    inactiveEvolutionsCount: club.evolutions.at(world.clock.seconds()).countPaused(),
  }));

  // Gives one entry for each round that has not ended, so an event can appear several times or not
  // at all. The id is the round number times 10 plus the event's id: round 3 of event 2 is 32.
  // Event ids must stay below 10, or round 1 of an event 12 would share 22 with round 2 of event
  // 2.
  const describeSocialEvent = (event: SocialEvent): object[] => {
    const now = world.clock.seconds();
    const rounds = roundsUntil(now, worldStart + event.firstDay * DAY, event.days);
    // A round that ends exactly now is already over.
    return rounds
      .filter(({ end }) => end > now)
      .map(({ number, start, end }) => ({
        eventId: number * 10 + event.id,
        eventName: event.name,
        description: event.description,
        priority: event.id,
        startTime: start,
        endTime: end,
        hardRequirements: event.requirements.flatMap(describeRequirement),
      }));
  };
  world.game('GET', '/social/hub', () => {
    world.settings.demand('enableSocialMode');
    return { eventList: socialEvents.flatMap(describeSocialEvent) };
  });
}
