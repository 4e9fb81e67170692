/*
 * Fills a page of the gallery with working search forms, price rows and price buttons. It runs
 * from top to bottom when loaded: the sandbox opens first, then the provider of the options and
 * the settings are put in place, and only then are the forms built. Each form has a model of its
 * own, and its changes go into that model, from which the view is filled again.
 */
import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { GameCurrency } from '../../../core/constants/GameCurrency.ts';
import { factories, repositories, services } from '../../../registries.ts';
import { el, type Child } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { openSandbox } from '../../gallery/openSandbox.ts';
import { QVBucketedItemSearchViewModel } from '../filters/QVBucketedItemSearchViewModel.ts';
import { QVItemSearchView } from '../filters/QVItemSearchView.ts';
import { SearchBucket } from '../filters/SearchBucket.ts';
import { ItemSearchFeature } from '../options/optionEnums.ts';
import { QVDataProviderFactory } from '../options/QVDataProviderFactory.ts';
import { QVCurrencyButtonControl } from '../prices/QVCurrencyButtonControl.ts';
import { QVSearchCriteriaPriceView } from '../prices/QVSearchCriteriaPriceView.ts';

// What search screens are made of, below the controls of the gallery. The forms work: each change derives them anew.

await openSandbox(document.documentElement.lang);
// Has to be in place before the first form is built, because the layout of the filters asks the
// registry for its options.
factories.DataProvider = new QVDataProviderFactory(services.Localization, repositories.Squad, repositories.TeamConfig);

const { KEY } = QVServerSettingsRepository;
// The rarity filter appears only where the general setting and the one for the kind of item are
// both on, so all three are needed to see it in every form that can have it.
for (const key of [KEY.RARITY_SEARCH_ENABLED, KEY.RARITY_PLAYER_SEARCH_ENABLED, KEY.RARITY_VANITY_SEARCH_ENABLED]) {
  services.Configuration.setFeatureEnabled(key, true);
}

function form(feature: ItemSearchFeature, bucket: SearchBucket): QVItemSearchView {
  const model = new QVBucketedItemSearchViewModel();
  model.searchFeature = feature;
  model.setSearchBucket(bucket);
  const view = new QVItemSearchView();
  const isForPlayers = bucket === SearchBucket.PLAYER;
  view.init(isForPlayers, isForPlayers);
  view.setFilters(model);
  view.toggleOvrRange(model.searchCriteria.type, feature);
  if (feature === ItemSearchFeature.CLUB) view.setPileFilter(factories.DataProvider.getSearchPileDP(true), feature);
  // The model takes the change first; then all filters are set again, not just the changed one.
  // Choosing a league, for example, changes the teams on offer and can unlock the club.
  view.onFilterChange.observe(model, (_, ...change) => {
    model.updateFromFilterChange(...change);
    view.setFilters(model);
  });
  const nameSearch = view.getPlayerNameSearch();
  // Runs for a cleared name as well: with nobody selected the player's data are dropped, which
  // frees the nation that a named player locks. Forms without a name search skip the listener.
  const choosePlayer = () => {
    const player = nameSearch?.getSelected();
    if (player) model.setPlayerData(player);
    else model.clearPlayerData();
    view.setFilters(model);
  };
  nameSearch?.addTarget(model, choosePlayer, EventType.CHANGE);
  return view;
}

function priceRow(label: string, price: number): QVSearchCriteriaPriceView {
  const row = new QVSearchCriteriaPriceView();
  row.init();
  row.label = label;
  row.value = price;
  return row;
}

function priceButton(currency: GameCurrency, price: string, classes: string, isOn = true): QVCurrencyButtonControl {
  const button = new QVCurrencyButtonControl();
  button.init();
  button.setText(price);
  button.setCurrencyType(currency);
  button.addClass(classes);
  button.setInteractionState(isOn);
  return button;
}

const section = (title: string, ...content: Child[]) => el('section.gallery--section', el('h2', title), ...content);

// Where the page lacks this element, the optional call also skips its arguments, so no form, row
// or button is made.
document
  .querySelector('.gallery--sections > div')
  ?.append(
    section('Search for players of the club', form(ItemSearchFeature.CLUB, SearchBucket.PLAYER)),
    section('Search the market for club items', form(ItemSearchFeature.MARKET, SearchBucket.CLUB)),
    section('Search for consumables', form(ItemSearchFeature.CLUB, SearchBucket.CONSUMABLE)),
    section('Search the market for staff', form(ItemSearchFeature.MARKET, SearchBucket.STAFF)),
    section('Prices', priceRow('Min', 0), priceRow('Max', 12500)),
    section(
      'Price buttons',
      el(
        'div.gallery--line',
        priceButton(GameCurrency.COINS, '14,000', 'primary'),
        priceButton(GameCurrency.POINTS, '900', ''),
        priceButton(GameCurrency.GENERIC_TOKEN, '3', ''),
        priceButton(GameCurrency.COINS, '650', '', false),
      ),
    ),
  );
