import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import type { QVStaticPlayerDataDTO } from '../../../items/players/QVStaticPlayerDataDTO.ts';
import { repositories, services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { getPressPlace, isNear, type PressPlace } from '../../../ui/base/pressPlace.ts';
import { QVControl } from '../../../ui/controls/QVControl.ts';
import { QVFlatButtonControl } from '../../../ui/controls/QVFlatButtonControl.ts';
import { QVGroupButtonControl } from '../../../ui/controls/QVGroupButtonControl.ts';
import { icon } from '../../../ui/style/icon.ts';
import { isWorkedByPointer } from '../../../ui/style/followInput.ts';
import './QVPlayerSearchControl.css';
import { QVPlayerSearchEngine } from './QVPlayerSearchEngine.ts';
import { QVTextInputControl, type TextChange } from './QVTextInputControl.ts';

const MAX_LENGTH = 50;
const MAX_RESULTS = 5;
/** How long the user has to stop typing before the search begins, in ms. */
const SEARCH_DELAY = 500;
const OPEN = 'is-open';
const WINDOW = 'window';
const PRESSES = [EventType.MOUSEDOWN, EventType.TOUCHSTART];
/** A finger that goes further, in px, scrolls. */
const TAP_DISTANCE = 8;
/** Between the field and the results, in px. */
const GAP = 8;
/** So much of the results is seen however little room there is, in px. */
const LOWEST_PANEL = 96;

function findScroller(element: Element): Element {
  const { parentElement } = element;
  if (!parentElement) return element;
  return /auto|scroll/.test(getComputedStyle(parentElement).overflowY) ? parentElement : findScroller(parentElement);
}

/** A field to find a player by name. `EventType.CHANGE` tells that one was chosen, or the choice taken back. */
export class QVPlayerSearchControl extends QVControl {
  private _input!: QVTextInputControl;
  private _btnClear!: QVFlatButtonControl;
  private __panel!: HTMLElement;
  private __nameTitle!: HTMLElement;
  private __ratingTitle!: HTMLElement;
  private __header!: HTMLElement;
  private __results!: HTMLElement;
  private __empty!: HTMLElement;
  private selected: QVStaticPlayerDataDTO | undefined;
  /** The name of the chosen player; any other text has led to no choice yet. */
  private currentName = '';
  private pressedAt: PressPlace | undefined;
  private askTimer = 0;
  private results: QVGroupButtonControl[] = [];
  /** Sorting all players of the game would hold up the screen that the field opens with. */
  private searchEngine: QVPlayerSearchEngine | undefined;
  private readonly notePress = (event: Event): void => {
    this.pressedAt = getPressPlace(event);
  };
  private readonly searchLater = ValueUtils.debounce((text: string) => this.search(text), SEARCH_DELAY);

  protected override _generate(): HTMLElement {
    this._input = this._own(new QVTextInputControl());
    this._btnClear = this._own(new QVFlatButtonControl());
    this._btnClear.addClass('exit-btn');
    this.__header = el(
      'div.sectionHeader',
      (this.__nameTitle = el('span.playerNameTitle')),
      (this.__ratingTitle = el('span.ratingTitle')),
    );
    this.__panel = el(
      'div.inline-list.k-menu',
      { ariaLive: 'polite' },
      this.__header,
      (this.__results = el('div.qv-button-group.playerResultsList')),
      (this.__empty = el('p.playerResultsEmpty')),
    );
    return el(
      'div.inline-list-select.qv-player-search-control',
      el(
        'div.inline-container',
        el(
          'div.qv-player-search-control--input-container.k-field',
          icon('magnifying-glass'),
          this._input,
          this._btnClear,
        ),
      ),
    );
  }

  override init(): void {
    const { Localization } = services;
    const caption = Localization.localize('searchauctions.playersearch.inputcaption');
    this._input.init();
    this._input.setPlaceholder(caption);
    this._input.getRootElement().ariaLabel = caption;
    this._input.setMaxLength(MAX_LENGTH);
    this._input.addTarget(this, this.eTextChanged, EventType.INPUT);
    this.__nameTitle.textContent = Localization.localize('searchauctions.label.playername');
    this.__ratingTitle.textContent = Localization.localize('squads.rating');
    this.__empty.textContent = Localization.localize('searchauctions.playersearch.noresults');
    this._btnClear.init();
    this._btnClear.setAccessibleName(Localization.localize('search.button.clearName'));
    this._btnClear.addTarget(this, this.eClearTapped, EventType.TAP);
    super.init();
    this.setInteractionState(true);
  }

  override dealloc(): void {
    this.close();
    window.clearTimeout(this.askTimer);
    this.searchEngine?.dealloc();
    super.dealloc();
  }

  getSelected(): QVStaticPlayerDataDTO | undefined {
    return this.selected;
  }

  setPlayerData(player: QVStaticPlayerDataDTO): void {
    this.selected = player;
    this.setInput(player.name);
  }

  setInput(text: string): void {
    this.searchLater.cancel(); // it was for the text before
    this._input.value = text;
    this.currentName = text;
    this.showState(text);
  }

  clearInput(): void {
    this.selected = undefined;
    this.setInput('');
  }

  /** Answers whether the text has led to no choice, and shows then whom it may mean. */
  asksForChoice(): boolean {
    const text = this._input.value;
    if (ValueUtils.isEmpty(text) || text === this.currentName) return false;
    window.clearTimeout(this.askTimer);
    this.askTimer = window.setTimeout(() => this.search(text)); // the tap at hand closes the results
    return true;
  }

  override setInteractionState(on: boolean): void {
    this._setInteractionStateFlag(on);
    this._input.setInteractionState(on);
    this._btnClear.setInteractionState(on);
  }

  private eTextChanged(_sender: KXTargetActionView, _event: string, { value }: TextChange): void {
    if (ValueUtils.isEmpty(value)) {
      this.clearInput();
      this._triggerActions(EventType.CHANGE);
    }
    this.searchLater(value);
  }

  private eClearTapped(): void {
    this.clearInput();
    this._triggerActions(EventType.CHANGE);
    this.close();
    if (!isWorkedByPointer()) this._input.focus(); // its button goes; a finger needs no keyboard for it
  }

  private search(text: string): void {
    this.showState(text);
    this.searchEngine ??= new QVPlayerSearchEngine(repositories.Item.getStaticData());
    const players = ValueUtils.isEmpty(text) ? [] : this.searchEngine.getEntriesForString(text, MAX_RESULTS);
    this.clearResults();
    this.results = players.map((player) => this.createResult(player));
    this.__results.append(...this.results.map((result) => result.getRootElement()));
    this.__header.hidden = players.length === 0;
    this.__empty.hidden = players.length > 0;
    this.open();
    this.bringIntoSight();
  }

  /** A field low in a form has no room below it, and the keyboard leaves little: the results are as high as fits below the field. */
  private bringIntoSight(): void {
    const field = this.getRootElement();
    const room = findScroller(field).clientHeight - field.offsetHeight - 2 * GAP;
    this.__panel.style.maxHeight = `${Math.max(room, LOWEST_PANEL)}px`;
    this.__panel.scrollIntoView({ block: 'nearest' });
  }

  private createResult(player: QVStaticPlayerDataDTO): QVGroupButtonControl {
    const result = new QVGroupButtonControl();
    result.init();
    result.setText(player.name);
    result.setSubtext(String(player.rating));
    const choose = () => {
      this.setPlayerData(player);
      this._triggerActions(EventType.CHANGE);
      this._btnClear.focus(); // the result goes, and the field would call the keyboard
      this.close();
    };
    result.addTarget(this, choose, EventType.TAP);
    return result;
  }

  private open(): void {
    if (this.hasClass(OPEN)) return;
    this.addClass(OPEN);
    this.getRootElement().firstElementChild?.append(this.__panel);
    this.pressedAt = undefined;
    for (const name of PRESSES) window.addEventListener(name, this.notePress, true); // a control tells nobody of its touches
    for (const name of [EventType.MOUSEUP, EventType.TOUCHEND]) {
      this._addListener(name, window, this.handleWindowEvent, WINDOW);
    }
  }

  private close(): void {
    this.searchLater.cancel();
    if (!this.hasClass(OPEN)) return;
    for (const name of PRESSES) window.removeEventListener(name, this.notePress, true);
    this._removeListenersByNS(WINDOW);
    this.__panel.remove();
    this.clearResults();
    this.removeClass(OPEN);
  }

  /** Who scrolls looks on. */
  private handleWindowEvent(event: Event): void {
    const [start, end] = [this.pressedAt, getPressPlace(event)];
    const hasMoved = start && end && !isNear(start, end, TAP_DISTANCE);
    if (!hasMoved && !this.getRootElement().contains(event.target as Node)) this.close();
  }

  private clearResults(): void {
    for (const result of this.results.splice(0)) result.dealloc();
  }

  private showState(text: string): void {
    this.toggleClass('has-selection', !ValueUtils.isEmpty(text));
  }
}
