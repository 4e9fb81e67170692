/*
 * Renders the whole view for users at different points of the track and compares the header, the
 * tiles and the bars with what is expected. show builds an event from a small set of tiers, and
 * the read functions reduce the page to short texts and class names. Each case is rendered over an
 * earlier one, which also checks that setEvent replaces the old tiles and bars.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openClub } from '../../../../../test/openClub.ts';
import { QVRewardSetEntity } from '../../../../items/rewards/QVRewardSetEntity.ts';
import { services } from '../../../../registries.ts';
import { QVVorthalEventEntity, type VorthalEventRecord } from '../../vorthal/QVVorthalEventEntity.ts';
import { QVVorthalEventTierEntity, type VorthalTierRecord } from '../../vorthal/QVVorthalEventTierEntity.ts';
import { QVVorthalView } from './QVVorthalView.ts';

let view: QVVorthalView;

beforeEach(async () => {
  await openClub();
  // Keys and arguments stand in for the texts, so a title like 'vorthal.rank.title 11' shows the
  // rank it was given.
  vi.spyOn(services.Localization, 'localize').mockImplementation((key, args = []) => [key, ...args].join(' '));
  view = new QVVorthalView();
  view.init();
  document.body.append(view.getRootElement());
});

afterEach(() => view.dealloc());

/** Three tiers for points, from 100, 200 and 300 on, and two for ranks, as the view model orders them. */
function show(standing: Partial<VorthalEventRecord>): void {
  const rewards = (id: number): QVRewardSetEntity => new QVRewardSetEntity(id, []);
  const common = { awardSetId: 1, competitionId: 1, tierStart: 0, tierEnd: 0 };
  // The levels fall while the points rise: level 3 starts at 4 - 3 = 1 times 100, level 2 at 200
  // and level 1 at 300.
  const points = [3, 2, 1].map((tierLevel): VorthalTierRecord => ({
    ...common,
    tierLevel,
    tierType: 'POINT_TIERS',
    tierStartValue: (4 - tierLevel) * 100,
  }));
  // Each tier gets its neighbours, from which its end and the start of the tier before are
  // derived. The first has no lower one and the last no higher one, as the index runs out of the
  // list.
  const tiers = points.map(
    (record, index) =>
      new QVVorthalEventTierEntity(record, rewards(1), { lower: points[index - 1], higher: points[index + 1] }),
  );
  // The pairs are the first and last rank of a tier: 2 to 10, then rank 1 alone.
  const ranks = [
    [2, 10],
    [1, 1],
  ].map(([tierStart = 0, tierEnd = 0]) => {
    const record: VorthalTierRecord = { ...common, tierLevel: 1, tierType: 'RANK_TIERS', tierStart, tierEnd };
    return new QVVorthalEventTierEntity(record, rewards(1), { lower: undefined, higher: undefined });
  });
  // The defaults describe a user who has neither points, tier nor rank; a case overrides what it
  // needs.
  const record: VorthalEventRecord = {
    vrtmEventId: 1,
    currentTime: 0,
    startTime: 0,
    endTime: 0,
    gamesPlayed: 0,
    maxRegularGames: 40,
    score: 0,
    rank: 0,
    isPrizeAvailable: false,
    userTierLevel: -1,
    ...standing,
  };
  view.setEvent(new QVVorthalEventEntity(record, [...tiers, ...ranks]));
}

/**
 * Tiles and bars spell the running state differently, 'in-progress' and 'inprogress', so both are
 * looked for.
 */
const stateOf = (element: Element): string =>
  ['surpassed', 'obtained', 'in-progress', 'inprogress', 'complete'].find((name) => element.classList.contains(name)) ??
  '';
const readTiles = (): string[] => Array.from(document.querySelectorAll('.qv-tier-view'), stateOf);
/**
 * One text for each bar: the filled share, 0 if none was set, and then the state if there is one.
 */
const readBars = (): string[] =>
  Array.from(document.querySelectorAll('.qv-tier-progress-bar--section'), (bar) => {
    const fill = bar.querySelector<HTMLElement>('.qv-tier-progress-bar--fill')!;
    return `${parseFloat(fill.style.height || '0')} ${stateOf(bar)}`.trim();
  });
/**
 * The progress is undefined while the bar is hidden, so a leftover width doesn't count as shown.
 */
const readHeader = (): object => {
  const read = (selector: string) => view.getRootElement().querySelector<HTMLElement>(selector)!;
  const bar = read('.qv-progress-bar');
  return {
    title: read('h1').textContent,
    picture: read('img').getAttribute('src')!.split('/').at(-1),
    progress: bar.style.display === 'none' ? undefined : read('.qv-progress-bar--fill').style.width,
  };
};

// With 150 points the header and the track differ slightly. The header measures from 100 to 199,
// which gives 50 / 99, while the track's second bar measures from 100 to 200 and gives 50. In the
// highest tier the header stays at a fixed 50. With rank 1 the bar for ranks 2 to 10 is complete
// but has no fill, hence '0 complete'.
test.each([
  {
    user: 'in a tier',
    standing: { score: 150, userTierLevel: 3 },
    header: { title: 'vorthal.tier3.title', picture: 'Vorthal_0_3.png', progress: '50.5051%' },
    tiles: ['obtained', 'in-progress', '', '', ''],
    bars: ['100 complete', '50 inprogress', '0', '0', '0'],
  },
  {
    user: 'in the highest tier',
    standing: { score: 350, userTierLevel: 1 },
    header: { title: 'vorthal.tier1.title', picture: 'Vorthal_0_1.png', progress: '50%' },
    tiles: ['surpassed', 'surpassed', 'obtained', '', ''],
    bars: ['100 complete', '100 complete', '100 complete', '0', '0'],
  },
  {
    user: 'without a tier',
    standing: {},
    header: { title: 'vorthal.noprogress.title', picture: 'Vorthal_Unranked.png', progress: undefined },
    tiles: ['', '', '', '', ''],
    bars: ['0', '0', '0', '0', '0'],
  },
  {
    user: 'with a rank',
    standing: { score: 900, rank: 1 },
    header: { title: 'vorthal.rank.title 1', picture: 'Vorthal_ranked.png', progress: '100%' },
    tiles: ['surpassed', 'surpassed', 'surpassed', 'surpassed', 'obtained'],
    bars: ['100 complete', '100 complete', '100 complete', '0 complete', '100 inprogress'],
  },
  {
    user: 'with a rank outside all tiers',
    standing: { score: 900, rank: 11 },
    header: { title: 'vorthal.rank.title 11', picture: 'Vorthal_ranked.png', progress: undefined },
    tiles: ['surpassed', 'surpassed', 'surpassed', '', ''],
    bars: ['100 complete', '100 complete', '100 complete', '0', '0'],
  },
])('shows where a user $user stands', ({ standing, header, tiles, bars }) => {
  // A different standing goes first, so leftovers of it would show up in the comparison.
  show({ score: 100, userTierLevel: 3 });
  show(standing); // nothing stays of what was there before
  expect({ header: readHeader(), tiles: readTiles(), bars: readBars() }).toEqual({ header, tiles, bars });
});
