/*
 * Shows a header, a description and a list of style cards, and reports the user's actions under
 * two event names that the subclass supplies. The subclass fills the list through _setOptions; a
 * tap on a card then marks it and sends its position, and the header's button asks to save. Both
 * are dropped while interaction is off. The cards live in one array that is replaced as a whole
 * and released in dealloc.
 */
import { isPhone } from '../../core/appMain.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { TacticsHeaderView } from '../TacticsHeaderView.ts';
import { QVTacticsStyleSelectCardView } from './QVTacticsStyleSelectCardView.ts';
import './StyleSelectView.css';

/** What a view tells when the user chooses a style. */
export interface StyleChange {
  /**
   * The position of the card in the list, counted from 0, not the id that the option itself
   * carries.
   */
  readonly id: number;
}

interface StyleEvents {
  readonly STYLE_CHANGE: string;
  readonly SAVE_TACTICS: string;
}

/** The styles of one side of the play, one of which is active. On tablets the menu beside it saves. */
export abstract class StyleSelectView extends KXTargetActionView {
  protected __description!: HTMLElement;
  protected _header!: TacticsHeaderView;
  private __cards!: HTMLElement;
  private styleCards: readonly QVTacticsStyleSelectCardView[] = [];

  protected abstract readonly _events: StyleEvents;

  protected override _generate(): HTMLElement {
    this._header = this._own(new TacticsHeaderView());
    return el(
      'div.tactics-style-select-view.qv-content-container',
      el(
        'div.qv-content',
        this._header,
        (this.__description = el('p')),
        (this.__cards = el('div.tactics-style-select-view--cards')),
      ),
    );
  }

  override init(): void {
    super.init();
    this._header.init();
    this._header.displaySaveButton(isPhone());
    this._header.addTarget(this, this.onButtonSelected, EventType.TAP);
    this.setInteractionState(true);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    for (const card of this.styleCards) card.setInteractionState(on);
  }

  setActiveCard(index: number): void {
    // Sets every card, so at most one stays active: index 1 of three gives off, on, off. An index
    // outside the list leaves none active.
    for (const [place, card] of this.styleCards.entries()) card.toggleActive(place === index);
  }

  clearStyleCards(): void {
    for (const card of this.styleCards) card.dealloc();
    this.styleCards = [];
  }

  setSaveButtonInteractionState(on: boolean): void {
    this._header.setSaveButtonInteractionState(on);
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  override dealloc(): void {
    // The cards are not handed to _own as the header is, so they are released here.
    this.clearStyleCards();
    super.dealloc();
  }

  protected _setOptions(options: readonly QVDataProviderEntryDTO[], isBuildUp: boolean): void {
    // Makes a repeated call replace the cards instead of adding a second set below the first.
    this.clearStyleCards();
    this.styleCards = options.map((option, index) => {
      const card = new QVTacticsStyleSelectCardView();
      card.initWithFormation(option, isBuildUp);
      card.addTarget(this, () => this.onCardSelected(index), EventType.TAP);
      this.__cards.append(card.getRootElement());
      return card;
    });
  }

  private onCardSelected(id: number): void {
    // A new card switches itself on in its own init, even while this view is off, so the tap is
    // checked here as well.
    if (!this.isInteractionEnabled()) return;
    // Marks the card before telling anyone, so that a listener that marks another one has the last
    // word.
    this.setActiveCard(id);
    const change: StyleChange = { id };
    this._triggerActions(this._events.STYLE_CHANGE, change);
  }

  private onButtonSelected(): void {
    if (this.isInteractionEnabled()) this._triggerActions(this._events.SAVE_TACTICS);
  }
}
