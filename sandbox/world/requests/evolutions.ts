/*
 * Serves the requests about player evolutions: listing, starting, previewing, claiming, pausing
 * and taking them back. Each handler gets the club's book of evolutions as of the current clock
 * time; the book keeps the rules and the state, while the functions here turn its runs into the
 * app's format. A run joins an evolution to its progress, the chosen upgrades and, once started, a
 * player. Levels and choices count from 1 in requests and answers, with level 0 for the player
 * before any upgrade, so array accesses subtract 1. Previews work on copies and leave the book's
 * runs as they are.
 */
import { BrixErrorCode } from '../../../src/backend/requests/BrixErrorCode.ts';
import {
  AcademyEligibilityAttribute,
  AcademyEligibilityType,
  AcademySlotLevelState,
} from '../../../src/backend/wire/evolutions.ts';
import { SearchSortOrder } from '../../../src/backend/wire/search.ts';
import { AcademyObjectiveState, AcademySlotState } from '../../../src/core/constants/academyEnums.ts';
import { GameCurrency } from '../../../src/core/constants/GameCurrency.ts';
import { AcademyStatEnum as Stat } from '../../../src/items/enums/AcademyStatEnum.ts';
import { evolutionCategories, type Condition, type Evolution, type Upgrade } from '../football/evolutions.ts';
import { Refusal } from '../Refusal.ts';
import type { Handler } from '../Router.ts';
import type { Club } from '../state/Club.ts';
import { isTimed, type EvolutionBook, type Run } from '../state/EvolutionBook.ts';
import { statOf, statsOf, type Stats } from '../state/evolvedItem.ts';
import { toItemData, type Item } from '../state/Item.ts';
import type { GameCall, World } from '../World.ts';

interface EvolutionCall extends GameCall {
  readonly book: EvolutionBook;
}

const HOUR = 3600;
/** How many of its upgrades tell what an evolution is about. */
const SHOWN_UPGRADES = 3;
const { ACTIVE, EXPIRED, INACTIVE, STARTED } = AcademySlotState;
const { SCOPE, PLAYER_ATTRIBUTE, ACADEMY_PLAYER_SLOTTING, ADDITIONAL_TARGET_VALUE } = AcademyEligibilityType;

/** Skill moves travel as one less than the stars. */
function toAward({ stat, count, limit, layers }: Upgrade): object {
  // A limit of 5 stars goes out as 4, other stats keep theirs, and a missing limit stays missing.
  const maxValue = limit && stat === Stat.SKILL_MOVES ? limit - 1 : limit;
  return { value: stat, count, maxValue, priority: 0, guidAssetId: layers };
}

/**
 * Flattens conditions to rows that belong together by their eligibilitySlot. A second condition
 * with two targets gives four rows with slot 2: the attribute, the scope, the first target and the
 * additional one.
 */
function toRows(conditions: readonly Condition[]): object[] {
  return conditions.flatMap(({ attribute, scope, targets }, index) => {
    const codes = attribute === 'SKILL_MOVES' ? targets.map((stars) => stars - 1) : targets;
    const rows = [
      [PLAYER_ATTRIBUTE, AcademyEligibilityAttribute[attribute]],
      [SCOPE, scope],
      ...codes.map((code, place) => [place === 0 ? ACADEMY_PLAYER_SLOTTING : ADDITIONAL_TARGET_VALUE, code]),
    ];
    return rows.map(([type, eligibilityValue]) => ({ eligibilitySlot: index + 1, type, eligibilityValue }));
  });
}

/**
 * Keys a list by number: two values with first 1 come out under "1" and "2".
 */
function byNumber<Value>(values: readonly Value[], first: number): Record<string, Value> {
  return Object.fromEntries(values.map((value, index) => [index + first, value]));
}

/**
 * A choice is the number of an upgrade set counted from 1, so choice 2 reads index 1. A level
 * without a valid choice adds no upgrades.
 */
function chosenUpgrades({ evolution, choices }: Run): Upgrade[] {
  return evolution.levels.flatMap(({ choices: sets }, index) => sets[choices[index]! - 1] ?? []);
}

/** The figures that an evolution changes at some time, as they are before: a level must not show those of later ones. */
function untouched(run: Run, item: Item): Stats {
  // Several levels can raise the same stat; the set keeps it to one entry.
  const figures = new Set(chosenUpgrades(run).map(({ stat }) => stat));
  // Rarity and the stats numbered from CB on are left out. The values come from the stats before
  // the run, not from the player as he or she is now.
  return [...figures]
    .filter((stat) => stat < Stat.CB && stat !== Stat.RARITY)
    .map((stat) => ({ id: stat, totalBonus: statOf(item, stat, run.before) }));
}

/** What a player's stats come to with each level, level 0 being how he or she came. */
function statsPerLevel(book: EvolutionBook, run: Run, item: Item, choices = run.choices): Record<string, Stats> {
  // One more than the evolution has levels, to make room for level 0.
  const levels = Array.from({ length: run.evolution.levels.length + 1 }, (_, level) => {
    const stats = book.statsAt(run, item, level, choices);
    // What the book reports for a level wins, and the earlier figures only fill in stats it
    // doesn't mention. Both together would list a stat twice.
    return [...untouched(run, item).filter(({ id }) => !stats.some((one) => one.id === id)), ...stats];
  });
  return byNumber(levels, 0);
}

/** How each choice of a level would leave a player. */
function choicePreviews(book: EvolutionBook, run: Run, item: Item, level: number, choices: readonly number[]): object {
  // A level past the last has no sets and gives an empty object. The level preview relies on this
  // when it asks for the one after the last.
  const sets = run.evolution.levels[level - 1]?.choices ?? [];
  // Tries each set in turn on a copy of the choices: with choices 1, 1 and level 2, the second
  // preview uses 1, 2. The caller's list stays unchanged.
  const previews = sets.map((_, index) => ({
    slotAttributesAfterReview: book.statsAt(run, item, level, choices.with(level - 1, index + 1)),
  }));
  return byNumber(previews, 1);
}

/**
 * The run's level is the last one completed. At level 2 with a player, levels 1 and 2 are
 * completed, 3 is in progress and 4 not started; without a player no level is in progress.
 */
function levelState({ player, level }: Run, number: number): AcademySlotLevelState {
  if (number <= level) return AcademySlotLevelState.COMPLETED;
  const isCurrent = player !== undefined && number === level + 1;
  return isCurrent ? AcademySlotLevelState.IN_PROGRESS : AcademySlotLevelState.NOT_STARTED;
}

/**
 * Done comes first, so a current objective that has reached its goal is completed even though its
 * level is not claimed yet.
 */
function objectiveState(isDone: boolean, isCurrent: boolean): AcademyObjectiveState {
  if (isDone) return AcademyObjectiveState.COMPLETED;
  return isCurrent ? AcademyObjectiveState.IN_PROGRESS : AcademyObjectiveState.NOT_STARTED;
}

function describeObjectives(book: EvolutionBook, run: Run, number: number): object[] {
  const { tasks, hours } = run.evolution.levels[number - 1]!;
  const isPast = number <= run.level;
  const isCurrent = levelState(run, number) === AcademySlotLevelState.IN_PROGRESS;
  // Evolution 7, level 2 gives 720, and its third task 722. More than ten tasks in a level would
  // run into the ids of the next.
  const objectiveId = run.evolution.id * 100 + number * 10;
  // A level with hours has a single objective in place of its tasks. Its progress is the start of
  // the run and its multiplier the length in seconds, 7200 for two hours, so neither is a count.
  // The book's verdict concerns the level under way and is used for no other.
  if (hours !== undefined) {
    return [
      {
        objectiveId,
        name: 'Training',
        description: `${hours} hours of training`,
        state: objectiveState(isPast || (isCurrent && book.isLevelDone(run)), isCurrent),
        currentProgress: isCurrent ? run.start : 0,
        multiplier: hours * HOUR,
      },
    ];
  }
  return tasks.map(({ name, description, goal }, index) => {
    // The run's counts belong to the current level alone, so past levels show their goal and later
    // ones 0.
    const progress = isPast ? goal : isCurrent ? run.counts[index]! : 0;
    return {
      objectiveId: objectiveId + index,
      name,
      description,
      state: objectiveState(progress >= goal, isCurrent),
      currentProgress: progress,
      multiplier: goal,
    };
  });
}

function describeLevels(book: EvolutionBook, run: Run): object[] {
  const levels = run.evolution.levels.map(({ choices }, index) => ({
    level: index + 1,
    levelState: levelState(run, index + 1),
    objectives: describeObjectives(book, run, index + 1),
    userSelectableAwards: byNumber(
      choices.map((upgrades) => upgrades.map(toAward)),
      1,
    ),
    selectedAwardIndex: run.choices[index],
  }));
  // The completed level 0 in front makes a level's index in the list equal to its number.
  return [{ level: 0, levelState: AcademySlotLevelState.COMPLETED }, ...levels];
}

function describe(book: EvolutionBook, run: Run): object {
  const { evolution, player } = run;
  // Most evolutions can leave these out: the defaults stand for free, open to all positions and
  // not repeatable. The refresh period is sent only with repeats, and in seconds.
  const { prices = {}, isForGoalkeepers = false, repeats = 0, pause = 0 } = evolution;
  // Based on the choices made so far, so the totals and the top rewards change with them.
  const upgrades = chosenUpgrades(run);
  return {
    id: evolution.id,
    slotName: evolution.name,
    slotDescription: evolution.description,
    categoryId: evolution.category,
    timed: isTimed(evolution),
    isMultiChoice: evolution.levels.some(({ choices }) => choices.length > 1),
    status: run.state,
    levels: describeLevels(book, run),
    academyTopRewards: upgrades.map(toAward),
    rewardsDisplayTopCount: Math.min(SHOWN_UPGRADES, upgrades.length),
    totalRewardsCount: upgrades.length,
    currencies: Object.entries(prices).map(([name, funds]) => ({ name, funds })),
    elgReqs: toRows(evolution.conditions),
    endTime: book.timeOf(evolution.endDay, undefined),
    endTimePurchaseVisibility: book.timeOf(evolution.lastEntryDay, undefined),
    unlockTime: run.reopening || undefined,
    isGkExclusive: isForGoalkeepers,
    isOutfieldExclusive: false,
    numberOfRepetitions: repeats,
    refreshPeriod: repeats ? pause * HOUR : undefined,
    repetitionIndex: run.repetition,
    ...(player && {
      realPlayerId: player.id,
      player: toItemData(player),
      slottedPlayerPreview: { academyBonusesPerLevel: statsPerLevel(book, run, player) },
    }),
  };
}

/** A page of a list as the app asks for it. */
function page(book: EvolutionBook, runs: readonly Run[], query: URLSearchParams): object[] {
  // Any other value, or none, sorts upwards.
  const direction = query.get('sortOrder') === SearchSortOrder.DESCENDING ? -1 : 1;
  const offset = Number(query.get('offset') ?? 0);
  // Sorting a copy leaves the given list in its order, and sorting before the cut makes pages
  // follow on from each other. Only the runs on the page are described. Without a count the page
  // runs to the end.
  return runs
    .toSorted((one, other) => direction * (one.evolution.id - other.evolution.id))
    .slice(offset, offset + Number(query.get('count') ?? runs.length))
    .map((run) => describe(book, run));
}

const idOf = ({ evolution }: Run) => evolution.id;
const hasPlayer = ({ player }: Run) => player !== undefined;

/**
 * Refuses an unknown id, so handlers can go on with the item without a check of their own.
 */
function playerOf(club: Club, id: unknown): Item {
  const item = club.items.get(Number(id));
  if (!item) throw new Refusal(BrixErrorCode.NO_CARD_EXISTS, 'There is no such player');
  return item;
}

/** Player evolutions. */
export function evolutions(world: World): void {
  // Wraps each route, so the setting and the clock are read for every request and a change to
  // either holds from the next one.
  const on = (method: string, path: string, handler: Handler<EvolutionCall>) =>
    world.game(method, `/academy${path}`, (call) => {
      world.settings.demand('enableAcademy');
      return handler({ ...call, book: call.club.evolutions.at(world.clock.seconds()) });
    });
  const timedLimit = () => world.settings.get('academyActiveTimedSlotLimit');
  /** For a player who is in the evolution, or could be. */
  const findFor = (book: EvolutionBook, id: unknown, item: Item): Run => {
    const run = book.find(Number(id));
    // Compares the objects themselves: the run already has this very item, and its stats from
    // before are in place.
    if (run.player === item) return run;
    book.check(run, item, timedLimit());
    // A copy that the book doesn't know, with the item's present stats as those from before.
    // Previews need them, and the player doesn't enter by being looked at.
    return { ...run, before: statsOf(item) };
  };
  const readyIds = (book: EvolutionBook) =>
    book
      .all()
      .filter((run) => book.isLevelDone(run))
      .map(idOf);

  const pay = (club: Club, { prices = {} }: Evolution, currency: GameCurrency | undefined) => {
    // Without prices it is free, and a currency in the request is ignored.
    if (Object.keys(prices).length === 0) return;
    // A missing currency and one that the evolution doesn't accept are refused alike.
    const price = currency && prices[currency];
    if (!price) throw new Refusal(BrixErrorCode.QV_BAD_REQUEST, 'It has to be paid for');
    world.settings.demand(currency === GameCurrency.COINS ? 'coinEnabled' : 'mirvPointsEnabled');
    if (club.balances[currency]! < price) throw new Refusal(BrixErrorCode.NOT_ENOUGH_CREDIT, 'It costs more');
    // The balance changes last, after all refusals. A balance equal to the price is enough: 100
    // for a price of 100 leaves 0.
    club.balances[currency]! -= price;
  };

  on('GET', '/hub/v2', ({ book, query }) => {
    const all = book.all();
    const started = all.filter(hasPlayer);
    const others = all.filter((run) => !hasPlayer(run));
    const inState = (state: AcademySlotState) => all.filter((run) => run.state === state);
    // Asking for started ones when there are none falls back to the list of the others.
    const isForStarted = query.get('slotStatus') === STARTED && started.length > 0;
    const { ended } = book;
    // Ended runs are reported once. A new array replaces the old one, which the answer below still
    // uses; emptying it in place would lose them.
    book.ended = [];
    return {
      activeSlotIds: inState(ACTIVE).map(idOf),
      activeTimedSlotIds: inState(ACTIVE)
        .filter(({ evolution }) => isTimed(evolution))
        .map(idOf),
      inactiveSlotIds: inState(INACTIVE).map(idOf),
      availableSlotsCount: all.length - inState(ACTIVE).length - inState(INACTIVE).length,
      disabledSlotIds: [],
      disabledWithProgressSlotIds: [],
      expiredSlotIds: ended.map(idOf),
      strippedSlotIds: [],
      rewardReadySlotIds: readyIds(book),
      slots: page(book, isForStarted ? started : others, query),
      categories: evolutionCategories.map(({ id, name }, index) => {
        // Counts only evolutions without a player. The priorities go down from 100 in the order of
        // the categories.
        const slotIds = others.filter(({ evolution }) => evolution.category === id).map(idOf);
        return { id, description: name, priority: 100 - index, count: slotIds.length, slotIds };
      }),
      extraNotificationSlots: ended.map((run) => describe(book, { ...run, state: EXPIRED })),
    };
  });

  on('GET', '/active', ({ book, query }) => ({
    slots: page(book, book.all().filter(hasPlayer), query),
    rewardReadySlotIds: readyIds(book),
  }));

  on('GET', '/category/{category}', ({ book, query, path }) => {
    const category = evolutionCategories.find(({ id }) => id === Number(path.category));
    if (!category) throw new Refusal(BrixErrorCode.STATE_INVALID, 'There is no such category any more');
    // Started evolutions are left out here, as in the counts of the hub.
    const isWanted = (run: Run) => run.evolution.category === category.id && !hasPlayer(run);
    return { slots: page(book, book.all().filter(isWanted), query) };
  });

  on('POST', '/slots', ({ book, club, body }) => {
    const {
      slotId,
      itemId,
      currency,
      selectedAwards = [],
    } = body as {
      slotId: number;
      itemId: number;
      currency?: GameCurrency;
      selectedAwards?: { level: number; awardIndex: number }[];
    };
    const run = book.find(slotId);
    const item = playerOf(club, itemId);
    book.check(run, item, timedLimit());
    // Drops the entry for level 0. After that only the order says which level a choice is for, so
    // the entries have to come by level: indexes 1, 2, 1 for levels 0, 1, 2 become 2, 1.
    const choices = selectedAwards.filter(({ level }) => level > 0).map(({ awardIndex }) => awardIndex);
    book.checkTime(run);
    // Paying comes after the checks and before entering, so a refusal by them costs nothing and a
    // failed payment starts nothing.
    pay(club, run.evolution, currency);
    // Entering can pause another run, which the answer then reports with its new state.
    const paused = book.enter(run, item, choices);
    // Needs a run with a player, as the one just entered has.
    const toChange = (one: Run) => ({ id: idOf(one), status: one.state, player: toItemData(one.player!) });
    return {
      activeSlots: [toChange(run)],
      inactiveSlots: paused ? [toChange(paused)] : [],
      isMaximumNumberOfSlotsReached: book.countRunning(true) >= timedLimit(),
    };
  });

  on('GET', '/slots/reward/preview/{slot}/{item}', ({ book, club, path }) => {
    const item = playerOf(club, path.item);
    const run = findFor(book, path.slot, item);
    return { itemData: toItemData(item), academyBonusesPerLevel: statsPerLevel(book, run, item) };
  });

  // The level is the last one that is chosen already: the choices of the next one are wanted.
  on('POST', '/slots/reward/preview/{slot}/level/{level}/itemId/{item}', ({ book, club, path, body }) => {
    const item = playerOf(club, path.item);
    const run = findFor(book, path.slot, item);
    // Only the first slot of the body is read, and a body without one changes no choice.
    const wanted = (body as { slots?: { levelToIndex: Record<string, string> }[] })?.slots?.[0]?.levelToIndex ?? {};
    // The wanted choices are keyed by level: choices 1, 1, 1 with "2" set to "3" become 1, 3, 1.
    // Levels not named keep their choice.
    const choices = run.choices.map((choice, index) => Number(wanted[index + 1] ?? choice));
    return {
      itemData: toItemData(item),
      academySlotPreviewResponseDtoList: [
        {
          academyBonusesPerLevel: statsPerLevel(book, run, item, choices),
          indexPreviews: choicePreviews(book, run, item, Number(path.level) + 1, choices),
        },
      ],
      canChain: true,
    };
  });

  on('POST', '/v2/slots/reward/{slot}', ({ book, path, body }) => {
    const run = book.find(Number(path.slot));
    // Without a body the next level is claimed with its first set of upgrades.
    const { level = run.level + 1, awardIndex = 1 } = (body ?? {}) as { level?: number; awardIndex?: number };
    // Taken before the claim, which can change the player or part him or her from the run.
    const playerBeforeSlot = run.player && toItemData(run.player);
    // The state has to be read before the claim as well. A timed evolution makes no room for a
    // paused one.
    const makesRoom = run.state === ACTIVE && !isTimed(run.evolution);
    const claim = book.claim(run, level, awardIndex);
    // Only a run that has lost its player by the claim has ended and freed its place, which goes
    // to the first paused run in the book.
    const next = makesRoom && !hasPlayer(run) ? book.all().find(({ state }) => state === INACTIVE) : undefined;
    if (next) book.activate(next);
    // Describes the run that the claim returned, since the one in the book may have no player
    // left.
    return {
      isCanceled: claim.isCancelled,
      academyBonusesPerLevel: statsPerLevel(book, claim.run, claim.run.player!),
      playerBeforeSlot,
      rewardedSlot: describe(book, claim.run),
      activatedSlot: next && describe(book, next),
    };
  });

  on('POST', '/resume/{slot}', ({ book, path }) => {
    const run = book.find(Number(path.slot));
    if (run.state !== INACTIVE) throw new Refusal(BrixErrorCode.STATE_INVALID, 'It is not paused');
    // Resuming can pause another run in exchange; an id of 0 says that none was.
    const paused = book.activate(run);
    return { activatedSlotId: idOf(run), pausedSlotId: paused ? idOf(paused) : 0 };
  });

  on('POST', '/cancel/{slot}', ({ book, path }) => {
    book.cancel(book.find(Number(path.slot)));
    return {};
  });

  on('POST', '/remove/{item}', ({ book, club, path, query, body }) => {
    world.settings.demand('enableEvoRemoval');
    const item = playerOf(club, path.item);
    if (!item.evolved) throw new Refusal(BrixErrorCode.STATE_INVALID, 'There is no evolution to remove');
    const times = query.get('removeAll') === 'true' ? Infinity : 1;
    // Worked out before anything is taken back, as that shortens the history. With one evolution
    // in it, removing one leaves none; with three, two remain.
    const lastEvoRemoved = item.evolved.history.length <= times;
    // The preview describes a copy with a shorter history and returns before the book is touched.
    if ((body as { preview: boolean }).preview) {
      const { history } = item.evolved;
      const evolved = lastEvoRemoved ? undefined : { ...item.evolved, flags: [], history: history.slice(0, -times) };
      return { itemData: toItemData({ ...item, evolved }), lastEvoRemoved };
    }
    book.takeBack(item, times);
    // The player is sent away only when no evolution is left.
    if (lastEvoRemoved) book.sendAway(item);
    return { itemData: toItemData(item), lastEvoRemoved };
  });

  on('PUT', '/rewardsSelection/slot/{slot}', ({ book, path, query, body }) => {
    const run = book.find(Number(path.slot));
    const { level, awardIndex } = body as { level: number; awardIndex: number };
    // Completed levels are closed: at level 2 a choice for level 2 is refused and one for level 3
    // accepted. Numbers outside the evolution find no set and are refused too.
    const isOpen = run.evolution.levels[level - 1]?.choices[awardIndex - 1] && level > run.level;
    if (!run.player || !isOpen) throw new Refusal(BrixErrorCode.STATE_INVALID, 'There is nothing to choose');
    const choices = run.choices.with(level - 1, awardIndex);
    // A preview leaves the run's own choices alone, which is why the answer is built from the
    // local list.
    if (query.get('preview') !== 'true') run.choices = choices;
    const upgrades = chosenUpgrades({ ...run, choices });
    return {
      itemData: toItemData(run.player),
      academySlotPreviewResponseDtoList: [
        {
          academyBonusesPerLevel: statsPerLevel(book, run, run.player, choices),
          indexPreviews: choicePreviews(book, run, run.player, level, choices),
        },
      ],
      canChain: true,
      totalRewardsCount: upgrades.length,
      rewardsDisplayTopCount: Math.min(SHOWN_UPGRADES, upgrades.length),
    };
  });
}
