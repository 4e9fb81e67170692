import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import type { QVStaticPlayerDataDTO } from '../../../items/players/QVStaticPlayerDataDTO.ts';
import { repositories, services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVControl } from '../../../ui/controls/QVControl.ts';
import { QVFlatButtonControl } from '../../../ui/controls/QVFlatButtonControl.ts';
import { QVGroupButtonControl } from '../../../ui/controls/QVGroupButtonControl.ts';
import { icon } from '../../../ui/style/icon.ts';
import './QVPlayerSearchControl.css';
import { QVPlayerSearchEngine } from './QVPlayerSearchEngine.ts';
import { QVTextInputControl, type TextChange } from './QVTextInputControl.ts';

const MAX_LENGTH = 50;
const MAX_RESULTS = 5;
/** How long the user has to stop typing before the search begins, in ms. */
const SEARCH_DELAY = 500;
const OPEN = 'is-open';
const WINDOW = 'window';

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
  /** What the field shows when the results close. */
  private currentName = '';
  private results: QVGroupButtonControl[] = [];
  /** Sorting all players of the game would hold up the screen that the field opens with. */
  private searchEngine: QVPlayerSearchEngine | undefined;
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
    this.searchLater.cancel();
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
    this.__panel.scrollIntoView({ block: 'nearest' }); // a field low in a form has no room below it
  }

  private createResult(player: QVStaticPlayerDataDTO): QVGroupButtonControl {
    const result = new QVGroupButtonControl();
    result.init();
    result.setText(player.name);
    result.setSubtext(String(player.rating));
    const choose = () => {
      this.setPlayerData(player);
      this._triggerActions(EventType.CHANGE);
      this.close();
    };
    result.addTarget(this, choose, EventType.TAP);
    return result;
  }

  private open(): void {
    if (this.hasClass(OPEN)) return;
    this.addClass(OPEN);
    this.getRootElement().firstElementChild?.append(this.__panel);
    this._addListener(EventType.MOUSEUP, window, this.handleWindowEvent, WINDOW);
    this._addListener(EventType.TOUCHEND, window, this.handleWindowEvent, WINDOW);
  }

  /** Text that has led to no choice gives way to the name before. */
  private close(): void {
    if (!this.hasClass(OPEN)) return;
    this._removeListenersByNS(WINDOW);
    this.__panel.remove();
    this.clearResults();
    this.setInput(this.currentName);
    this.removeClass(OPEN);
  }

  private handleWindowEvent({ target }: Event): void {
    if (!this.getRootElement().contains(target as Node)) this.close();
  }

  private clearResults(): void {
    for (const result of this.results.splice(0)) result.dealloc();
  }

  private showState(text: string): void {
    this.toggleClass('has-selection', !ValueUtils.isEmpty(text));
  }
}
