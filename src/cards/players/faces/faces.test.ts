/*
 * Tests the side faces through whole cards, comparing the texts in their rows. The side that shows
 * is a user setting shared by the cards, so a test sets it with turnAll and then makes a card, or
 * turns cards that are already there. In the second case the cards follow a little later, and the
 * test has to wait. Texts appear as their keys, so the expectations name keys and not words.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createPlayer, prepareCards, showCard } from '../../../../test/cards.ts';
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import { ItemSubAttribute } from '../../../items/players/ItemSubAttribute.ts';
import { QVPlayerSubAttributeVO } from '../../../items/players/QVPlayerSubAttributeVO.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { repositories, services } from '../../../registries.ts';
import { QVSquadSlotChemistryPointsView } from '../../lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { QVItemInfoStateViewModel } from '../../QVItemInfoStateViewModel.ts';
import { QVLargePlayerItemView } from '../QVLargePlayerItemView.ts';
import type { QVPlayerItemView } from '../QVPlayerItemView.ts';
import { QVSmallPlayerItemView } from '../QVSmallPlayerItemView.ts';

const { MAIN, BIO, STYLE, STRENGTH, TRAITS, STATS } = UIItemInfoState;

beforeEach(prepareCards);

/**
 * A new view model is enough, because the state goes through the user settings that the cards
 * follow too.
 */
function turnAll(state: UIItemInfoState): void {
  new QVItemInfoStateViewModel(services.UserSettings).setState(state);
}

/** The lines of the face that a card shows, without the stars that stand for the keys of texts. */
function readFace(card: QVPlayerItemView): string[] {
  // These are the direct children of a side face. The main face has none that match, so it reads
  // as an empty list.
  const rows = card.getRootElement().querySelectorAll('.qv-item-view > *');
  // The parts of a row are joined by spaces, as in 'item.subattribute.vision 4'. An element
  // without children, such as the message for no play styles, gives its own text.
  return Array.from(rows, ({ children, textContent }) =>
    (children.length > 0 ? Array.from(children, (part) => part.textContent).join(' ') : textContent)
      .replaceAll('*', '')
      .trim(),
  );
}

/**
 * The state is set before the card is made, so the card starts on the right side and needs no
 * waiting.
 */
function readLarge(state: UIItemInfoState, item: QVItemEntity): string[] {
  turnAll(state);
  return readFace(showCard(new QVLargePlayerItemView(), item));
}

function readSmall(state: UIItemInfoState, item: QVItemEntity): string[] {
  turnAll(state);
  return readFace(showCard(new QVSmallPlayerItemView(), item));
}

// One card may turn and the other may not; both hear of the same change.
test('all cards turn together, but for those that have one face', async () => {
  const follower = showCard(new QVSmallPlayerItemView(), createPlayer());
  const other = new QVSmallPlayerItemView();
  // Has to be set before showCard, which renders the card.
  other.supportSecondaryViews = false;
  showCard(other, createPlayer());
  turnAll(STATS);
  // Cards that exist already turn after the current task, so the test lets one pass.
  await new Promise((resolve) => setTimeout(resolve));
  expect([readFace(follower).length > 0, readFace(other)]).toEqual([true, []]);
  turnAll(MAIN);
  await new Promise((resolve) => setTimeout(resolve));
  expect(readFace(follower)).toEqual([]);
});

// Three others fit in full. Of five, two are named and the rest are summed up in one entry.
test.each([
  [['CF', 'LW', 'RW'], 'CF LW RW'],
  [['CF', 'LW', 'RW', 'CAM', 'CM'], 'CF LW common.plus.value'],
])('names three other positions at most', (others, expected) => {
  const [positions] = readLarge(BIO, createPlayer({ preferredPosition: 'ST', possiblePositions: ['ST', ...others] }));
  // The keys hold the number of a position; the enum turns it back into its short name, so that
  // the expectations can be read.
  const names = positions!.replaceAll(/extendedPlayerInfo.positions.position(\d+)/g, (_, id) => PlayerPosition[id]!);
  expect(names).toBe(`ST ${expected}`);
});

// The points are drawn once there is a breakdown, and a render without one takes them away again.
test('tells what the nation, the league and the club bring in a squad', () => {
  turnAll(BIO);
  const card = showCard(new QVSmallPlayerItemView(), createPlayer());
  const count = (): number => card.getRootElement().querySelectorAll('.state-obtained').length;
  expect(count()).toBe(0);
  // The player has 3 points: nation 1, league 0 and club 2. The three rows light 1 + 0 + 2 = 3
  // points in all.
  card.renderChemistryBreakdown(3, 1, 0, 2);
  expect(count()).toBe(3);
  card.render(createPlayer());
  expect(count()).toBe(0);
});

test('counts what a chemistry style adds, at half strength without chemistry', () => {
  // Twelve bonuses, of which the first six belong to this player's bars. The 1 at the end must not
  // show up among them.
  const statBonus = [3, 2, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1];
  repositories.RoroDezov.setRoroDezovs([{ styleId: 251, style: 'Arrow', styleType: 'attack', statBonus }]);
  turnAll(STYLE);
  const card = showCard(new QVSmallPlayerItemView(), createPlayer({ roroDezov: 251 }));
  const bars = (): HTMLElement[] => Array.from(card.getRootElement().querySelectorAll<HTMLElement>('.bars'));
  expect(bars().map((bar) => bar.querySelectorAll('.enabled').length)).toEqual([3, 2, 0, 0, 0, 0]);
  // Before a breakdown is rendered, the bars count as having no chemistry; the class shows this,
  // while the number of bars stays the same.
  expect(bars().every((bar) => bar.classList.contains('chem-points-0'))).toBe(true);
  card.renderChemistryBreakdown(1, 1, 0, 0);
  expect(bars().some((bar) => bar.classList.contains('chem-points-0'))).toBe(false);
});

// The sizes differ when there are too few: with four strengths a large card stays empty, while a
// small one shows even two.
test('lists strengths: five on a large card or none, up to three on a small one', () => {
  // weakfoot is among them so that a row with stars is read too; its text is the same as that of a
  // plain figure.
  const { acceleration, weakfoot, vision, curve, marking } = ItemSubAttribute;
  const strengths = [acceleration, weakfoot, vision, curve, marking].map((type) => new QVPlayerSubAttributeVO(type, 4));
  // Replaces the method on this one item, so the number of strengths doesn't depend on how they
  // are worked out.
  const withStrengths = (count: number): QVItemEntity =>
    Object.assign(createPlayer(), { getPlayerKeySubAttributes: () => strengths.slice(0, count) });
  const names = strengths.map(({ type }) => `item.subattribute.${ItemSubAttribute[type]} 4`);
  expect(readLarge(STRENGTH, withStrengths(5))).toEqual(names);
  expect(readLarge(STRENGTH, withStrengths(4))).toEqual([]);
  expect(readSmall(STRENGTH, withStrengths(5))).toEqual(names.slice(0, 3));
  expect(readSmall(STRENGTH, withStrengths(2))).toEqual(names.slice(0, 2));
});

// Five styles just fill a large card. With seven, four are named and the fifth row counts the
// other three. With none, a message stands in for the rows.
test.each([
  [5, 5, ''],
  [7, 4, 'extendedPlayerInfo.signatureAbility.more'],
  [0, 0, 'item.view.traits.empty-traits'],
])('names play styles as far as there is room: of %i, %i', (count, named, last) => {
  // The ids run from 0, so the expected names can be built in the same way.
  const rows = readLarge(TRAITS, createPlayer({ baseTraits: Array.from({ length: count }, (_, id) => id) }));
  const names = Array.from({ length: named }, (_, id) => `extendedPlayerInfo.signatureAbility.name.${id}`);
  // An empty last text means that no row follows the names.
  expect(rows).toEqual(last ? [...names, last] : names);
});

test('tells the price, the feet and why the player is out', () => {
  const { MARKET_AVERAGE_ENABLED } = QVServerSettingsRepository.KEY;
  // This foot makes the player left-footed, so the rows expect the label of the right one. Skill
  // moves of 3 show as 4 stars, and a price of 0 as not applicable.
  const player = { preferredfoot: 2, weakfootabilitytypecode: 3, skillmoves: 3, marketAverage: 0 };
  // Injured and suspended at once, to show that the suspension is the one reason given.
  const out = createPlayer({ ...player, injuryType: 'leg', injuryGames: 2, statsArray: [9, 0, 0, 1, 1] });
  const feet = (weakFoot: string) => [
    'cards.cardfront.skillMovesAbbr 4',
    `${weakFoot} (cards.cardfront.weakFootRightAbbr) 3`,
  ];
  services.Configuration.setFeatureEnabled(MARKET_AVERAGE_ENABLED, false);
  // Without the setting there is no row for the price, and a small card says nothing of the
  // absence.
  expect(readSmall(STATS, out)).toEqual(feet('cards.cardfront.weakFootAbbr'));
  services.Configuration.setFeatureEnabled(MARKET_AVERAGE_ENABLED, true);
  expect(readLarge(STATS, out)).toEqual([
    'cards.cardfront.marketAvg common.not_applicable_shorthand',
    ...feet('item.subattribute.weakfoot'),
    'item.status.suspended item.status.outnummatches',
  ]);
});

// The label must follow the face that shows, while the chemistry stays at its end on every side.
test('who can’t see the card hears the side that shows, and the chemistry with each', async () => {
  const card = showCard(new QVLargePlayerItemView(), createPlayer());
  const said = (): string => card.getRootElement().ariaLabel ?? '';
  // The points view is made by the test and handed to the card, as its owner would do; it needs
  // init before render.
  const points = new QVSquadSlotChemistryPointsView();
  points.init();
  points.render(2);
  card.renderChemistryPoints(points);
  // The pattern also fixes the order: the figures of the main face, then the chemistry.
  expect(said()).toMatch(/card\.figure.*card\.chemistry/);
  turnAll(TRAITS);
  // The card turns after the change of the setting, so the label is asked for until it fits.
  await vi.waitFor(() => expect(said()).toMatch(/empty-traits.*card\.chemistry/));
  // The words of the main face have to be gone, not just followed by those of the new side.
  expect(said()).not.toContain('card.figure');
  // Turning back must bring the figures back, and the chemistry must have outlasted both turns.
  turnAll(MAIN);
  await vi.waitFor(() => expect(said()).toMatch(/card\.figure.*card\.chemistry/));
});
