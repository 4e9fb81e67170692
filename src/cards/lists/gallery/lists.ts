/*
 * Lays out a page of sample lists, one section for each use: market results, sales, comparison,
 * styles, an empty list, a footer, and loose parts such as dots and progress bars. It opens the
 * sandbox first, since the services, the items and the requests for auctions depend on it. The
 * small helpers then create a view, let a callback fill it and hand it back for the page.
 * Everything is awaited at the top level, so the page is appended in one go at the end.
 */
import '../../../ui/style/style.ts';
import { UIDeviceTypes, UIFeedbackState, UIRowActionClass } from '../../../core/constants/interfaceEnums.ts';
import { GAME_NAME } from '../../../core/constants/appConstants.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { factories, services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { openSandbox } from '../../gallery/openSandbox.ts';
import { QVSquadSlotChemistryPointsView } from '../chemistry/QVSquadSlotChemistryPointsView.ts';
import { QVPaginatedItemListView } from '../QVPaginatedItemListView.ts';
import { QVSectionedItemListView } from '../QVSectionedItemListView.ts';
import { QVListChemistryTagView } from '../rowParts/QVListChemistryTagView.ts';
import { QVPinnedItemTableCellView } from '../rows/QVPinnedItemTableCellView.ts';
import { QVProgressBarView } from '../tables/QVProgressBarView.ts';
import { QVPseudoTableView } from '../tables/QVPseudoTableView.ts';
import '../../../ui/gallery/gallery.css';
import './lists.css';

// The lists with every kind of row: lists.html on the development server, with ?layout=landscape and ?lang=ar.
const choice = new URLSearchParams(location.search);
/**
 * The address has the first say. Without a `layout` the window's width decides: 899 pixels give
 * the phone, 900 the landscape layout.
 */
const layout = choice.get('layout') ?? (innerWidth < 900 ? UIDeviceTypes.PHONE : UIDeviceTypes.LANDSCAPE);
const lang = choice.get('lang') ?? 'en';

const items = await openSandbox(lang);
// Replaces the whole service by the one method given here, which turns every feature on.
services.TransferMarket = { isFeatureEnabledForUser: () => true } as typeof services.TransferMarket;
document.documentElement.lang = lang;
document.documentElement.dir = services.Localization.locale.direction;
// The layout is the only class of the body, for the style sheets to go by.
document.body.className = layout;

/**
 * Fetches auctions and turns them into items. It reads the session id at each call, so it can only
 * be used after `openSandbox`.
 */
async function load(path: string): Promise<QVItemEntity[]> {
  const headers = { 'X-QV-SID': services.Authentication.getBrixSession().id };
  const answer = await fetch(`/qv/game/${GAME_NAME}/${path}`, { headers });
  const { auctionInfo, duplicateItemIdList } = await answer.json();
  return factories.Item.generateItemsFromAuctionData(auctionInfo, duplicateItemIdList);
}

/**
 * The callback has to render the list itself, unlike with `sectioned`.
 */
function paginated(prepare: (list: QVPaginatedItemListView) => void): QVPaginatedItemListView {
  const list = new QVPaginatedItemListView();
  list.init();
  prepare(list);
  return list;
}

/**
 * The callback only adds to the list, because `render` follows it and also settles the empty
 * message. No callback goes with the header here, so its button stays hidden as `init` left it.
 */
function sectioned(title: string, prepare: (list: QVSectionedItemListView) => void): QVSectionedItemListView {
  const list = new QVSectionedItemListView();
  list.init();
  list.setActionHeader(title, '');
  prepare(list);
  list.render();
  return list;
}

/**
 * `state` is the name of a constant, such as 'POSITIVE', and is looked up below. `fits` set to
 * false gives the warning for a wrong position instead of the dots.
 */
function dots(
  points: number,
  potential: number,
  state: keyof typeof QVSquadSlotChemistryPointsView.State,
  fits = true,
) {
  const view = new QVSquadSlotChemistryPointsView();
  view.render(points, potential, fits);
  view.setState(QVSquadSlotChemistryPointsView.State[state]);
  return view;
}

/**
 * `prepare` runs after the progress is set, so it can add a second value or a label to it.
 */
function bar(progress: number, prepare: (view: QVProgressBarView) => void = () => {}): QVProgressBarView {
  const view = new QVProgressBarView();
  view.setProgress(progress);
  prepare(view);
  return view;
}

const market = await load('transfermarket?start=0&num=21&type=player');
const ownSales = await load('tradepile');
const targets = await load('watchlist');
const players = items.filter((item) => item.isPlayer());
/**
 * One item for each pair of type and subtype. The map keeps the last one it meets, at the place of
 * the first.
 */
const kinds = [...new Map(items.map((item) => [`${item.type} ${item.subtype}`, item])).values()];
const styles = items.filter((item) => item.isStyleModifier());

const table = new QVPseudoTableView();
table.addRowGroup(['Rating', 'Chance']);
table.addRowData(['75 and up', '100%']);
table.addRowData(['82 and up', '31%']);

const pinned = new QVPinnedItemTableCellView();
pinned.init();
pinned.toggleIteratorButtons(true);
// This player is also the one that the rows of the club list are compared with, so the sandbox
// must hold at least 41 players.
pinned.pinListItem(players[40]!);

const section = (title: string, ...content: Parameters<typeof el>[1][]) =>
  el('section.gallery--list', el('h2', title), ...(content as HTMLElement[]));

document.body.append(
  el(
    'main.gallery--lists',
    section(
      'Market',
      paginated((list) => {
        list.render(market, true, true);
        // Called without a callback, as `setRowActionCallback` is further down.
        list.setRowTapCallback();
        // Needs at least three results from the market.
        list.selectRow(market[2]!.id);
      }),
    ),
    section(
      'Transfer list',
      sectioned('On sale', (list) => list.addItems(ownSales)),
    ),
    section(
      'Watch list',
      sectioned('Watched', (list) => list.addItems(targets)),
    ),
    section(
      'Club, compared with the pinned player',
      pinned,
      paginated((list) => {
        // The rows are there before they're rendered, which leaves time to give each its tag, dots
        // and comparison.
        const rows = list.setItems(players.slice(0, 5));
        for (const [index, row] of rows.entries()) {
          const tag = new QVListChemistryTagView();
          // The five rows get changes of -1, 0, 1, 2 and 3, so the tag appears in its negative,
          // neutral and positive state.
          tag.setChemistryImpactString(28, index - 1);
          row.setChemistryTagComponent(tag);
          // The points rise from 0 to 4 while there are three dots, so the last two rows both show
          // them all obtained. Only the first row is marked as a loss.
          row.setChemistryPointsComponent(dots(index, 3, index > 0 ? 'POSITIVE' : 'NEGATIVE'));
          row.setComparisonData(players[40]);
        }
        list.renderItems(players[1]!.id);
        list.setRowActionCallback();
      }),
    ),
    section(
      'Every kind',
      paginated((list) => {
        const rows = list.setItems(kinds);
        list.renderItems();
        for (const row of rows) row.setAction(UIRowActionClass.MORE, () => {});
      }),
    ),
    section(
      'Apply a style',
      paginated((list) => {
        // Three players and two styles, so the chosen style meets rows of both sorts.
        list.setItems([...players.slice(10, 13), ...styles.slice(0, 2)]);
        list.renderItems();
        // Takes the fourth style, which isn't among the two in the list.
        list.setComparisonData(styles[3]!);
        list.setRowActionCallback();
      }),
    ),
    section(
      'Empty',
      paginated((list) => list.appendEmptyListMessage('No players found', undefined, 'Search again', () => {})),
    ),
    section(
      'Footer',
      sectioned('Unassigned', (list) => {
        list.addItems(players.slice(20, 22));
        list.setFooter('Quick sell both', '650', () => {});
        // Follows the call in `sectioned` and adds a callback, which is what makes the header's
        // button appear.
        list.setActionHeader('Unassigned', 'Store all', () => {});
      }),
    ),
    section(
      'Chemistry, progress, table',
      el(
        'div.gallery--line',
        dots(2, 0, 'NEUTRAL'),
        dots(1, 3, 'POSITIVE'),
        dots(1, 0, 'NEGATIVE'),
        dots(0, 0, 'NEUTRAL', false),
      ),
      bar(64),
      bar(100, (view) => view.setFeedbackState(UIFeedbackState.HIGH)),
      bar(40, (view) => view.setSecondaryProgress(70)),
      bar(30, (view) => view.setProgressLabel('30 of 100')),
      table,
    ),
  ),
);
