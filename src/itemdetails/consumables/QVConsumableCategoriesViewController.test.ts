import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HEALING_ID } from '../../../sandbox/world/football/definitions.ts';
import type { Item } from '../../../sandbox/world/state/Item.ts';
import { countLeftovers, NOTHING_LEFT } from '../../../test/countLeftovers.ts';
import { tap } from '../../../test/Finger.ts';
import { getChanges, openClub, type OpenClub } from '../../../test/openClub.ts';
import { hearToasts, openScreen, untilIdle } from '../../../test/openScreen.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode } from '../../backend/requests/HttpStatusCode.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { ItemPile, ItemType } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import type { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVConsumableCategoriesViewController } from './QVConsumableCategoriesViewController.ts';

let game: OpenClub;
let stack: QVNavigationController | undefined;
let toasts: string[];

beforeEach(async () => {
  game = await openClub();
  document.body.className = 'phone';
  toasts = hearToasts();
});

afterEach(close);

function close(): void {
  stack?.dealloc();
  stack = undefined;
}

const getHeld = (isWanted: (item: Item) => boolean): Item[] => game.club.inPile(ItemPile.CLUB).filter(isWanted);
const getHealing = (): Item[] => getHeld(({ definition }) => definition.id === HEALING_ID);
const isOutfielder = ({ definition, loan }: Item): boolean =>
  definition.type === ItemType.PLAYER && definition.positions[0] !== 'GK' && !loan;

async function load({ id }: Item): Promise<QVItemEntity> {
  return (await resultOf(services.Item.requestItemsById(id))).response!.items[0]!;
}

async function open(prepare: (screen: QVConsumableCategoriesViewController) => void): Promise<KXViewController> {
  const screen = new QVConsumableCategoriesViewController();
  prepare(screen);
  stack = openScreen(screen);
  await vi.waitFor(() => expect(getKinds().length + findAll('.base-no-results-title').length).toBeGreaterThan(0));
  game.sent.length = 0;
  return screen;
}

const findAll = (selector: string): HTMLElement[] =>
  Array.from(document.querySelectorAll<HTMLElement>(`.qv-apply-consumable-view ${selector}`)).filter((element) =>
    element.checkVisibility(),
  );
const getKinds = (): string[] => findAll('.qv-button-group > button').map(({ textContent }) => textContent);
const getButtons = (): HTMLElement[] => findAll('.btnAction:not([disabled])');

async function choose(kind: string): Promise<void> {
  tap(findAll(`.${kind}`)[0]!);
  await vi.waitFor(() => expect(getButtons().length).toBeGreaterThan(0));
}

test('heals a player once, however often it is tapped, and then offers it no more', async () => {
  const injured = getHeld(({ injury }) => injury !== undefined)[0]!;
  const player = await load(injured);
  const before = getHealing().length;
  const screen = await open((categories) => categories.initWithItem(player));
  expect(getKinds()[0]).toBe('*club.category.healing*tile.label.itemsCount');
  await choose('healing');
  const [button] = getButtons();
  tap(button!);
  tap(button!);
  await vi.waitFor(() => expect(stack!.getCurrentController()).toBe(screen));
  expect(getChanges(game)).toEqual([`POST /qv/game/jw27/item/resource/${HEALING_ID}`]);
  expect([getHealing().length, injured.injury, player.isInjured()]).toEqual([before - 1, undefined, false]);
  expect(toasts).toEqual(['*notification.item.appliedConsumable']);
  expect(getKinds()).toEqual(['*trainingtype.roroDezov*tile.label.itemsCount']);
  expect(game.sent.some((request) => request.includes('consumables'))).toBe(false);
});

test.each<[name: string, status: number, title: string]>([
  ['too many requests', HttpStatusCode.RATE_LIMIT, 'popup.error.RateLimitHeader'],
  ['a request that makes no sense', BrixErrorCode.QV_BAD_REQUEST, 'popup.error.invalidrequestTitle'],
  ['whatever else there is', BrixErrorCode.UNABLE_TO_APPLY, 'popup.title.genericError'],
])('says why nothing has come of it, and can be tried again: %s', async (_, status, title) => {
  const player = await load(getHeld(isOutfielder)[0]!);
  await open((categories) => categories.initWithItem(player));
  await choose('chemstyles');
  const body = JSON.stringify({ code: status, reason: '' });
  game.world.faults.add({ path: '/item/resource', method: 'POST', status, body, times: 1 });
  tap(getButtons()[0]!);
  await vi.waitFor(() => expect(game.dialogs).toEqual([`*${title}`]));
  expect(toasts).toEqual([]);
  await untilIdle();
  tap(getButtons()[0]!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.item.appliedConsumable']));
});

test('takes out what was used up elsewhere', async () => {
  const player = await load(getHeld(isOutfielder)[0]!);
  await open((categories) => categories.initWithItem(player));
  await choose('chemstyles');
  const count = getButtons().length;
  const body = JSON.stringify({ code: BrixErrorCode.NO_CARD_EXISTS, reason: '' });
  game.world.faults.add({ path: '/item/resource', method: 'POST', status: BrixErrorCode.NO_CARD_EXISTS, body });
  tap(getButtons()[0]!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.item.usedUp']));
  await vi.waitFor(() => expect(getButtons()).toHaveLength(count - 1));
});

test('counts a manager’s new league for the squad, and saves it', async () => {
  const squad = (await resultOf(services.Squad.requestSquadByType('active'))).data!.squad!;
  await open((categories) => categories.initWithSquad(squad, QVSquadEntity.MANAGER_SLOT_INDEX));
  const { leagueId } = squad.getManager().item;
  await choose('leaguemodifier');
  tap(getButtons()[0]!);
  await vi.waitFor(() => expect(getChanges(game)[1]).toMatch(/^PUT .*\/squad\/\d+$/));
  expect(squad.getManager().item.leagueId).not.toBe(leagueId);
  await vi.waitFor(() => expect(squad.isModified()).toBe(false));
  expect(game.club.squads.find(squad.getId()).chemistry).toBe(squad.getChemistry());
});

test.each<[text: string, code: number, isOver: boolean]>([
  ['notification.zdcChallenges.expired', BrixErrorCode.ZDC_EXPIRED, true],
  ['zdc.notification.disabled', BrixErrorCode.SERVICE_IS_DISABLED, false],
  ['notification.zdcChallenges.changedElsewhere', BrixErrorCode.STATE_INVALID, false],
])('tells that a challenge’s squad could not be saved: %s', async (text, code, isOver) => {
  const set = (await resultOf(services.ZDC.requestSets())).data!.sets.find(({ name }) => name === 'Foundations')!;
  await resultOf(services.ZDC.requestChallengesForSet(set));
  const [, challenge] = set.getChallenges();
  await resultOf(services.ZDC.loadChallenge(challenge!));
  challenge!.squad!.addItemToSlot(0, await load(getHeld(isOutfielder)[0]!));
  await open((categories) => categories.initWithZDCChallenge(challenge!, 0));
  await choose('chemstyles');
  if (isOver) vi.spyOn(challenge!, 'hasExpired').mockReturnValue(true);
  game.world.faults.add({ path: '/sbs/', method: 'PUT', status: code, body: JSON.stringify({ code, reason: '' }) });
  tap(getButtons()[0]!);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.item.appliedConsumable', `*${text}`]));
});

test('says so when there is nothing to use, or goes back when nobody knows', async () => {
  const player = await load(getHeld(isOutfielder)[0]!);
  for (const item of getHeld(({ definition }) => definition.type === ItemType.TRAINING)) game.club.remove(item);
  services.Item.reset();
  await open((categories) => categories.initWithItem(player));
  expect([getKinds(), findAll('.base-no-results-description')[0]?.textContent]).toEqual([[], '*consumables.empty']);
  close();
  services.Item.reset();
  game.world.faults.add({ path: '/club/consumables', status: BrixErrorCode.STATE_INVALID });
  const screen = new QVConsumableCategoriesViewController();
  screen.initWithItem(player);
  stack = openScreen(screen);
  await vi.waitFor(() => expect(toasts).toEqual(['*notification.error.loadConsumables']));
  expect(stack.getCurrentController()).toBe(stack.getRootController());
});

test('leaves nothing behind', async () => {
  const player = await load(getHeld(isOutfielder)[0]!);
  const look = async (): Promise<void> => {
    await open((categories) => categories.initWithItem(player));
    await choose('chemstyles');
    close();
    document.body.replaceChildren();
    await new Promise((resolve) => setTimeout(resolve, 350));
  };
  await look();
  expect(await countLeftovers(look)).toEqual(NOTHING_LEFT);
});
