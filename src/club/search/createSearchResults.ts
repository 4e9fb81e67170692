/*
 * Builds the screen for the results of a search, a plain list on phones and a landscape screen
 * otherwise.
 */
import { ItemSearchFeature } from '../../cards/search/options/optionEnums.ts';
import { isPhone } from '../../core/appMain.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { ClubSearchResultsLandscape } from './ClubSearchResultsLandscape.ts';
import { QVClubSearchResultsViewController } from './QVClubSearchResultsViewController.ts';

/** The screen with what a search finds in the club or the storage. */
export function createSearchResults(
  criteria: QVSearchCriteriaDTO,
  feature: ItemSearchFeature = ItemSearchFeature.CLUB,
): QVClubSearchResultsViewController | ClubSearchResultsLandscape {
  const screen = isPhone() ? new QVClubSearchResultsViewController() : new ClubSearchResultsLandscape();
  // The feature comes before the criteria, because taking the criteria initialises the screen, and
  // its title and search depend on the feature.
  screen.setClubSearchType(feature);
  screen.initWithSearchCriteria(criteria);
  return screen;
}
