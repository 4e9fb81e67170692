/*
 * Builds live samples of the controls, with fixed texts and states, and gathers them into titled
 * sections. The helper make initialises a view, lets a callback prepare it and returns it;
 * factories such as button, tile and spinner build on it. The finished views go into line, el or a
 * section as children, next to plain elements. Each call of controls makes new views, while the
 * long list of club names is built once, when the module loads.
 */
import { el } from '../base/el.ts';
import type { KXView } from '../base/KXView.ts';
import { CarouselContainerView } from '../controls/carousel/CarouselContainerView.ts';
import { CarouselPropertiesDTO } from '../controls/carousel/CarouselPropertiesDTO.ts';
import { QVDataProviderEntryDTO } from '../controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../controls/dropdowns/QVDropDownControl.ts';
import { QVDonutGraphView } from '../controls/numbers/QVDonutGraphView.ts';
import { QVNumberInputControl } from '../controls/numbers/QVNumberInputControl.ts';
import { QVNumberInputSpinnerControl } from '../controls/numbers/QVNumberInputSpinnerControl.ts';
import { QVGroupButtonControl } from '../controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../controls/QVStandardButtonControl.ts';
import { QVToggleButtonControl } from '../controls/QVToggleButtonControl.ts';
import { KXFilterBarView } from '../controls/tabs/KXFilterBarView.ts';
import { KXParagraphTextView } from '../controls/texts/KXParagraphTextView.ts';
import { QVLabelView } from '../controls/texts/QVLabelView.ts';
import { QVSectionedTableHeaderView } from '../controls/texts/QVSectionedTableHeaderView.ts';
import { QVWarningCardView } from '../controls/texts/QVWarningCardView.ts';
import { TileDimOverlayType } from '../controls/tiles/QVTileDimOverlayView.ts';
import { QVTileView } from '../controls/tiles/QVTileView.ts';
import { QVToggleControlGroupView } from '../controls/toggles/QVToggleControlGroupView.ts';
import { line, type Section } from './parts.ts';

/** Makes a control and prepares it, the way its owner would. */
function make<V extends KXView>(view: V, prepare: (view: V) => void): V {
  // A callback gets a view that is already initialised, in the same order in which
  // QVToggleControlGroupView treats its cells: init first, then label and state.
  view.init();
  prepare(view);
  return view;
}

/**
 * Interaction is on unless a sample asks otherwise, so the second 'Redeem' differs from the first
 * only by its last argument.
 */
const button = (text: string, classes: string, isOn = true) =>
  make(new QVStandardButtonControl(), (view) => {
    view.setText(text);
    view.addClass(classes);
    view.setInteractionState(isOn);
  });

const option = (text: string, subtext: string, classes: string, isOn = true) =>
  make(new QVGroupButtonControl(), (view) => {
    view.setText(text);
    view.setSubtext(subtext);
    // Only the first character decides: '650' starts with a digit and gives true, while 'Full' and
    // an empty subtext give false. A text such as '5 left' would count as a price too.
    view.displayCurrencyIcon(/^\d/.test(subtext));
    view.addClass(classes);
    view.setInteractionState(isOn);
  });

/**
 * The two flags are independent: toggle(true, false) is a checked button with interaction switched
 * off.
 */
const toggle = (isChecked: boolean, isOn = true) =>
  make(new QVToggleButtonControl(), (view) => {
    view.setTextOn('Following');
    view.setTextOff('Follow');
    view.setChecked(isChecked);
    view.setInteractionState(isOn);
  });

function tile(title: string, prepare: (tile: QVTileView) => void): QVTileView {
  return make(new QVTileView(), (view) => {
    view.title = title;
    // A fixed height keeps the tiles equal, also the one that gets no content and only shows its
    // loading state. It is set before prepare runs, so a callback could still choose another.
    view.getRootElement().style.height = '138px';
    prepare(view);
  });
}

const figure = (count: string) => {
  const element = el('strong', count);
  // In a flex column the automatic margin takes up the free space above, which pushes the figure
  // to the bottom of the tile.
  element.style.cssText = 'font: var(--t-big); margin-top: auto';
  return element;
};

function tiles(...views: QVTileView[]): HTMLElement {
  const grid = el('div', ...views);
  // Two columns of equal width, so the four tiles of the section fall into two rows.
  grid.style.cssText = 'display: grid; grid-template-columns: 1fr 1fr; gap: var(--gap)';
  return grid;
}

/**
 * Style and corner are given by the names of their entries and looked up here. Because of keyof, a
 * name that doesn't exist fails in the type check instead of passing undefined to the view.
 */
const label = (text: string, style: keyof typeof QVLabelView.Style, corner: keyof typeof QVLabelView.Rounded) =>
  make(new QVLabelView(), (view) => {
    view.setLabel(text);
    view.setStyle(QVLabelView.Style[style]);
    view.setRoundedCorner(QVLabelView.Rounded[corner]);
  });

/**
 * Without a callback the card keeps the look it has after init; the callbacks of the other samples
 * change only the style, once the text is set.
 */
const warning = (text: string, prepare: (view: QVWarningCardView) => void = () => {}) =>
  make(new QVWarningCardView(), (view) => {
    view.setWarningText(text);
    prepare(view);
  });

const numberField = (value: number, classes = '', isOn = true) =>
  make(new QVNumberInputControl(), (view) => {
    // A zero is not handed over, so numberField(0) shows the field as it is before anyone has
    // entered a number; 24500 and 150 are set.
    if (value > 0) view.value = value;
    view.addClass(classes);
    view.setInteractionState(isOn);
  });

const spinner = (value: number, isOn = true) =>
  make(new QVNumberInputSpinnerControl(), (view) => {
    // The limits come before the value, so that the value is set against the range from 0 to 20.
    // The sample with 20 stands at the upper limit, the one with 12 has room both ways.
    view.setLimits(0, 20);
    view.setValue(value);
    view.setInteractionState(isOn);
  });

const dropdown = (name: string, labels: readonly string[], isOn = true) =>
  make(new QVDropDownControl(), (view) => {
    view.setAccessibleName(name);
    // The position goes in twice, as the first two arguments, and the text as the third: 'Newest'
    // becomes 2, 2, 'Newest'. Entries therefore stay distinct even if two labels were the same.
    view.setOptions(labels.map((text, index) => new QVDataProviderEntryDTO(index, index, text)));
    view.setInteractionState(isOn);
  });

/**
 * A list long enough to try the dropdown with many entries. The position picks the first letter: 0
 * gives 'Athletic 1' and 11 gives 'Bthletic 12'. The sort compares text, not numbers, so 'Athletic
 * 101' comes before 'Athletic 11'.
 */
const manyClubs = Array.from(
  { length: 700 },
  (_, index) => `${'ABCDEFGHIJ'[index % 10]}thletic ${index + 1}`,
).toSorted();

const toggles = () =>
  make(new QVToggleControlGroupView(), (view) => {
    view.addClass('k-rows');
    view.addToggleCell('untradeable', 'Untradeable only', true);
    view.addToggleCell('loans', 'Leave out loans');
    view.addToggleCell('squad', 'Leave out squad players', true);
    // This has to follow addToggleCell for the same id, because an id the group doesn't know is
    // passed over silently. The result is a switch that is on and can't be changed.
    view.setCellInteractionState('squad', false);
  });

const graph = (percentages: number[], prepare: (view: QVDonutGraphView) => void) =>
  make(new QVDonutGraphView(), (view) => {
    view.setWidth(150);
    prepare(view);
    view.setWidth(150);
    // The data comes last, after the type, state and labels that prepare sets. Three percentages
    // pass 1 as the second argument, a single one passes undefined.
    view.setData(percentages, percentages.length > 1 ? 1 : undefined);
  });

const header = (title: string, prepare: (view: QVSectionedTableHeaderView) => void) =>
  make(new QVSectionedTableHeaderView(), (view) => {
    view.setText(title);
    prepare(view);
  });

const filterBar = (...titles: string[]) =>
  make(new KXFilterBarView(), (view) => {
    // Both arguments are the title, so the calls below can name a tab by it. The titles passed in
    // must therefore include 'Gold' and 'Legends'.
    for (const title of titles) view.addTab(title, title);
    view.layoutSubviews();
    view.setTabCount('Gold', 1204);
    view.setTabInteractionState('Legends', false);
    view.toggleItemNotification(2, 3);
  });

/** A carousel measures its slides, so it starts once it is in the page. */
function carousel(options: Partial<CarouselPropertiesDTO>): CarouselContainerView {
  const view = new CarouselContainerView();
  for (const title of ['Cup final pack', 'Matchday pack', 'Training pack', 'Keepers pack']) {
    const slide = el('div.k-panel', el('h3', title), el('p', 'Swipe on'));
    slide.style.margin = '4px';
    view.appendElem(slide);
  }
  const container = view.getRootElement();
  // Later sources win in Object.assign: the options can replace the container or nav, and what
  // they leave out stays. With items: 2 the carousel still has nav set to true.
  const start = () => view.setup(Object.assign(new CarouselPropertiesDTO(), { container, nav: true }, options));
  // The view is returned before setup has run. The callback waits for the next frame, and
  // gallery.ts appends the page in the same run of script that calls controls, so the slides are
  // in the document by then. A caller that attached the view later would have it measured outside
  // the page.
  requestAnimationFrame(start);
  return view;
}

/** The controls, each in its states. */
export const controls = (): Section[] => [
  [
    'Standard and toggle buttons',
    line(
      button('Redeem', 'primary'),
      button('Compare', ''),
      button('Later', 'text'),
      button('Redeem', 'primary', false),
    ),
    line(toggle(false), toggle(true), toggle(true, false)),
  ],
  [
    'Button group',
    el(
      'div.qv-button-group',
      option('Player bio', '', 'more'),
      option('Quick sell', '650', ''),
      option('Send to storage', 'Full', '', false),
      option('Delete squad', '', 'negative'),
    ),
  ],
  [
    'Dropdowns and switches',
    dropdown('Order', ['Highest value', 'Lowest value', 'Newest']),
    dropdown('Club', manyClubs),
    dropdown('Quality', ['Gold'], false),
    toggles(),
  ],
  ['Filter bar', filterBar('All', 'Gold', 'Special', 'Legends', 'Managers', 'Stadium')],
  [
    'Tiles',
    tiles(
      tile('Transfer list', (view) => view.setContent(figure('3'))),
      tile('Storage', (view) => {
        view.setContent(figure('0'));
        view.disable();
      }),
      tile('Evolutions', (view) => view.showLoadingState()),
      tile('Champions', (view) => {
        // Text and type of the overlay are in place before dimming is switched on.
        view.setDimOverlayText('Opens on Friday');
        view.setDimOverlayType(TileDimOverlayType.LOCKED);
        view.setDimmed(true);
      }),
    ),
  ],
  [
    'Numbers',
    line(numberField(24500, 'filled')),
    line(numberField(0)),
    line(numberField(150, '', false)),
    spinner(12),
    spinner(20),
    spinner(5, false),
  ],
  [
    'Donut graph',
    line(
      graph([30, 20, 25], (view) => view.setLabel('matches', '12')),
      graph([100], (view) => {
        view.setState(QVDonutGraphView.State.CAPPED);
        view.setLabel('limit', '5 / 5');
        view.toggleLabelDisplay(true);
        view.setStartLabel('last week', '3');
        view.setEndLabel('average', '4');
      }),
      graph([64], (view) => {
        view.setType(QVDonutGraphView.Type.FULL);
        view.setLabel('of 100', '64');
      }),
    ),
  ],
  [
    'Labels',
    line(
      label('New', 'NONE', 'ROUND'),
      label('Active', 'ACTIVE', 'ROUND'),
      label('3 rewards', 'HIGHLIGHT', 'TOP_LEFT'),
      label('Loan', 'LIGHT', 'TOP_RIGHT'),
      label('0 items', 'DISABLED', 'BOTTOM_LEFT'),
      label('1 left', 'WARNING', 'BOTTOM_RIGHT'),
      label('Ends soon', 'TRANSPARENT', 'ROUND'),
    ),
  ],
  [
    'Warning cards',
    warning('Your transfer list is full'),
    warning('This sells the player for good', (view) => view.setDangerStyle(true)),
    warning('Chemistry counts from the first match', (view) => view.setInfoStyle(true)),
    warning('Points are at their limit', (view) => view.setTransparent(true)),
  ],
  [
    'Section headers',
    header('Sold', (view) => view.setActionButtonText('Clear sold')),
    header('Unassigned', (view) => {
      view.hideActionButton();
      view.setSubText('Five items at most');
    }),
    make(new KXParagraphTextView(), (view) => view.setText('Unsold players stay here until you list them again.')),
  ],
  ['Carousel', carousel({}), carousel({ items: 2, controlsText: ['Previous', 'Next'] })],
];
