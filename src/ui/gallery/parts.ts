/*
 * Builds the sections that need only elements and style classes, and supplies Section and line,
 * which controls.ts uses too. A section is a tuple of a heading and its content, which gallery.ts
 * spreads into one section element. The elements get no listeners here, so states such as selected
 * or busy are fixed by their classes. The icon section walks through both tables of shapes, so an
 * icon added there appears without a change here. The language matters only to the section on
 * type.
 */
import { el, type Child } from '../base/el.ts';
import { icon, type IconName } from '../style/icon.ts';
import { drawnIcons, filledIcons } from '../style/iconShapes.ts';

/** A heading and what stands under it. */
export type Section = [title: string, ...content: Child[]];

export const line = (...content: Child[]) => el('div.gallery--line', ...content);

/**
 * The class and the property are separate: 'disabled' among the classes gives the look, the third
 * argument makes the browser block the button. Samples such as 'Sold out' pass both.
 */
const button = (text: string, classes: string, disabled = false) =>
  el('button', { className: `btn-standard ${classes}`, disabled }, text);

/**
 * The end span is there even if nothing is passed for it, as in the row 'Delete squad'.
 */
const row = (sign: IconName, text: string, classes: string, ...end: Child[]) =>
  el('button', { className: `k-row ${classes}` }, icon(sign), text, el('span.k-row-end', ...end));

/**
 * The price is a finished text: '45,000' appears as written, with no formatting for the language.
 */
const choice = (text: string, classes: string, price: string) =>
  el('button', { className: `k-choice ${classes}` }, text, el('span.k-row-end.currency-coins', price));

function meter(value: number): HTMLElement {
  const element = el('div.k-meter');
  // A custom property can't be assigned as a field of style, hence setProperty, which takes text.
  // A meter of 64 carries --value: 64, without a unit, for the style sheet to work with.
  element.style.setProperty('--value', String(value));
  return element;
}

/**
 * Sample words in other scripts, to see how the type styles carry them. The key must match the
 * language exactly: 'ar' is found, 'ar-EG' would not be and would get the English words.
 */
const samples: Readonly<Record<string, string>> = { ar: 'ديربي الميناء', ja: '港町ダービー' };

/** The parts that are style classes alone. */
export const sharedParts = (lang: string): Section[] => [
  [
    'Buttons',
    line(
      button('Buy now', 'primary'),
      button('Place bid', ''),
      button('Cancel', 'k-line'),
      button('Claim', 'k-soft'),
      button('Quick sell', 'negative'),
      button('Details', 'text'),
    ),
    line(
      button('Buy now', 'primary active'),
      button('Place bid', 'active'),
      button('Sold out', 'disabled', true),
      button('Buying', 'primary k-busy disabled', true),
      button('Loading', 'k-busy disabled', true),
    ),
    line(button('Claim', 'mini primary'), button('Open', 'mini'), el('button.btn-flat', 'Clear all')),
    el('div.qv-st-button-group', button('Cancel', 'text'), button('Buy', 'primary')),
  ],
  [
    'Icon buttons',
    line(
      ...['back', 'exit', 'info', 'ellipsis', 'filter', 'settings'].map((name) =>
        el('button', { className: `qv-image-button-control ${name}-btn`, ariaLabel: name }),
      ),
    ),
  ],
  [
    'Rows',
    el(
      'div.k-rows',
      row('eye', 'Watch', '', el('span.k-switch.toggled')),
      row('bell', 'Tell me when it ends', '', el('span.k-switch')),
      row('tag', 'Compare price', 'more'),
      row('coins', 'Quick sell', 'selected', el('span.currency-coins', '650')),
      row('trash', 'Delete squad', 'negative'),
      row('lock', 'Needs a club', 'disabled', el('span.k-switch.disabled')),
    ),
  ],
  [
    'Fields',
    el('label.k-field', icon('magnifying-glass'), el('input', { placeholder: 'Player name' })),
    el('button.k-field.is-open', el('span.k-field-label', 'Position'), 'Centre midfield'),
    el(
      'div.k-menu',
      el('button.k-row', 'Any position'),
      el('button.k-row.selected', 'Centre midfield'),
      el('button.k-row', 'Holding midfield'),
    ),
  ],
  [
    'Tabs and chips',
    el(
      'div.k-tabs',
      el('button.k-tab.selected', 'Daily'),
      el('button.k-tab', 'Weekly', el('span.k-count', '3')),
      el('button.k-tab', 'Season'),
    ),
    line(
      el('button.k-chip.selected', icon('check-bold'), 'Gold'),
      el('button.k-chip', 'Silver'),
      el('button.k-chip', 'Ends soonest', icon('caret-down-bold')),
      el('button.k-chip.disabled', 'Bronze'),
    ),
  ],
  [
    'Progress and time',
    meter(64),
    line(
      el('span.k-steps', el('i.done'), el('i.done'), el('i')),
      ...[
        ['2 h', ''],
        ['04:12', ''],
        ['00:48', 'warn'],
        ['00:09', 'bad'],
      ].map(([text = '', kind]) => el('time', { className: `k-time ${kind}` }, text)),
      el('div.k-loader'),
    ),
    el('ul.k-ghosts'),
  ],
  [
    'Toasts',
    el('div.k-toast', icon('check-circle-fill'), 'Sold for 24,500', el('button.btn-flat', 'Collect')),
    el('div.k-toast.negative', icon('warning-circle-fill'), 'Someone bid more', el('button.btn-flat', 'Bid again')),
  ],
  [
    'Dialog',
    el(
      'div.form-modal',
      el(
        'div',
        el('h1', 'Buy the Cup final pack?'),
        el('p', '14 items, 3 rare gold players'),
        choice('Coins', 'selected', '45,000'),
        choice('Points', '', '900'),
        el('div.qv-st-button-group', button('Cancel', 'text'), button('Buy', 'primary')),
      ),
    ),
  ],
  [
    'Sheet',
    el(
      'div.qv-sheet-container',
      el('div.k-grip'),
      row('arrow-up', 'Move to the first eleven', ''),
      row('swap', 'Swap with a substitute', 'more'),
    ),
  ],
  [
    'Empty state',
    el(
      'div.k-empty',
      el('h2', 'Nothing on your transfer list'),
      el('p', 'List a player from your club and follow the bids here.'),
      button('Open club', ''),
    ),
  ],
  [
    'Type',
    ...['t-hero', 't-big', 't1', 't2', 't3', 't-button', 't-body', 't-label', 't-cap'].map((name) => {
      // The digits and the name of the style follow the words, so for English the third sample
      // reads 'Harbour derby 84 t1'.
      const sample = el('p', `${samples[lang] ?? 'Harbour derby'} 84 ${name}`);
      // The name doubles as that of a custom property: 't1' becomes var(--t1). A name without such
      // a property raises no error; the paragraph just inherits the font around it.
      sample.style.font = `var(--${name})`;
      return sample;
    }),
  ],
  [
    'Icons',
    el(
      'div.gallery--icons',
      ...[...Object.keys(filledIcons), ...Object.keys(drawnIcons)].map((name) =>
        el('span', { title: name }, icon(name as IconName)),
      ),
    ),
  ],
];
