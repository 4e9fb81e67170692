/*
 * Fills the inside of a tile with a line of text, a list of stats and a picture made of item
 * cards. `_generate` builds the three parts, so it has to have run before `setSquad`, which writes
 * a squad's figures into them and can be called again with another squad. Subclasses change the
 * picture through `_generatePicture` and the slots on it through `_chooseSlots`.
 */
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { QVSquadStatsListDataView } from '../list/QVSquadStatsListDataView.ts';
import './QVSquadTileContentView.css';

/** Keeps a formation's figures in their order behind an Arabic "and". */
const isolate = (text: string): string => `\u2068${text}\u2069`;

/** How many players show what the squad looks like. */
const SHOWN_PLAYERS = 3;

/** A squad on its tile. */
export class QVSquadTileContentView extends KXView {
  private __about!: HTMLElement;
  private _stats!: QVSquadStatsListDataView;
  private __picture!: HTMLElement;
  private cards: QVItemView[] = [];

  protected override _generate(): HTMLElement {
    this._stats = this._own(new QVSquadStatsListDataView());
    this.__picture = this._generatePicture();
    this.__picture.ariaHidden = 'true';
    return el(
      'div.qv-tile-content-squad',
      (this.__about = el('span.qv-tile-content-squad--about.k-cut')),
      this._stats,
      this.__picture,
    );
  }

  override init(): void {
    super.init();
    this._stats.init();
  }

  setSquad(squad: QVSquadEntity): void {
    // Missing parts are dropped first, so a squad without a formation gives a list of one entry.
    const facts = [squad.getName(), squad.getFormation()?.displayName ?? ''].filter(Boolean);
    this.__about.textContent = services.Localization.localizeList(facts.map(isolate));
    this._stats.setChemistry(squad.getChemistry());
    this._stats.setRating(squad.getRating());
    this.toggleClass('concept', squad.isDream());
    this.showPlayers(this._chooseSlots(squad));
  }

  override dealloc(): void {
    // Cards are not passed to `_own`, so they are released here; `splice(0)` empties the list as
    // it hands them out.
    for (const card of this.cards.splice(0)) card.dealloc();
    super.dealloc();
  }

  /** What the cards lie on. They are a picture: nobody taps or reads them one by one. */
  protected _generatePicture(): HTMLElement {
    return el('div.qv-tile-content-squad--players');
  }

  /** The last ones of the starting eleven are the strikers. */
  protected _chooseSlots(squad: QVSquadEntity): readonly QVSquadSlotEntity[] {
    // Invalid slots go before the cut, so a gap costs no card: of eleven valid slots the 11th,
    // 10th and 9th are shown, in that order.
    return squad
      .getFieldPlayers()
      .filter((slot) => slot.isValid())
      .slice(-SHOWN_PLAYERS)
      .toReversed();
  }

  private showPlayers(slots: readonly QVSquadSlotEntity[]): void {
    const former = this.cards;
    this.cards = slots.map((slot, index) => {
      const card = former[index]?.canRender(slot.item) ? former[index] : this.createCard(slot);
      card.render(slot.item, slot);
      card.getRootElement().setAttribute('index', String(slot.index));
      // Appending a card that is already there moves it to the end, so the order on the tile
      // follows `slots`.
      this.__picture.append(card.getRootElement());
      return card;
    });
    // Only now is it known which former cards were taken over; surplus ones and those that could
    // not render the new item go.
    for (const card of former) if (!this.cards.includes(card)) card.dealloc();
  }

  private createCard({ item }: QVSquadSlotEntity): QVItemView {
    const card = QVItemViewFactory.createSmallItem(item);
    card.supportSecondaryViews = false;
    card.init();
    return card;
  }
}
