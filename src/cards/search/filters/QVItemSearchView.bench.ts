/*
 * Measures how long the search form takes to fill, to open and close, and to get its name search
 * ready. Before measuring, the setup connects to one large shared world, loads the reference data
 * and puts a filled form into the document.
 */
import { beforeEach } from 'vitest';
import { World } from '../../../../sandbox/world/World.ts';
import { connect } from '../../../../test/backEnds.ts';
import { createReferenceTables } from '../../../../test/createReferenceTables.ts';
import { loadReferenceData } from '../../../../test/loadReferenceData.ts';
import { measure } from '../../../../test/measure.ts';
import { factories, repositories, services } from '../../../registries.ts';
import { QVPlayerSearchEngine } from '../fields/QVPlayerSearchEngine.ts';
import { QVDataProviderFactory } from '../options/QVDataProviderFactory.ts';
import { QVItemSearchView } from './QVItemSearchView.ts';
import { QVItemSearchViewModel } from './QVItemSearchViewModel.ts';

/** A season as large as a real one. */
const world = new World({ size: 'large' });

let view: QVItemSearchView;
let model: QVItemSearchViewModel;

beforeEach(async () => {
  createReferenceTables();
  await connect('regular', world);
  await loadReferenceData();
  factories.DataProvider = new QVDataProviderFactory(
    services.Localization,
    repositories.Squad,
    repositories.TeamConfig,
  );
  document.body.className = 'phone';
  model = new QVItemSearchViewModel();
  view = new QVItemSearchView();
  document.body.append(view.getRootElement());
  view.init();
  view.setFilters(model);
});

// The view and model stay the same, so the cost of building the view itself is left out.
measure('builds the filters for players anew', () => view.setFilters(model));
measure('opens a form for players', () => {
  // Building and dealloc both count towards the time.
  const other = new QVItemSearchView();
  other.init();
  other.setFilters(model);
  other.dealloc();
});
measure('gets ready to search 20,000 names', () => {
  // The constructor filters and sorts, but names are split into words at the first search, so one
  // search is needed to include that.
  new QVPlayerSearchEngine(repositories.Item.getStaticData()).getEntriesForString('x');
});
