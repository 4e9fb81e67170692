import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';
import { QVSquadStatsListDataView } from '../list/QVSquadStatsListDataView.ts';
import './QVSquadTileContentView.css';

/** How many players show what the squad looks like. */
const SHOWN_PLAYERS = 3;

/** A squad on its tile. */
export class QVSquadTileContentView extends KXView {
  private __name!: HTMLElement;
  private __formation!: HTMLElement;
  private _stats!: QVSquadStatsListDataView;
  private __players!: HTMLElement;
  private cards: QVItemView[] = [];

  protected override _generate(): HTMLElement {
    this._stats = this._own(new QVSquadStatsListDataView());
    return el(
      'div.qv-tile-content-squad',
      (this.__name = el('span.qv-tile-content-squad--name.k-cut')),
      (this.__formation = el('span.qv-tile-content-squad--formation')),
      this._stats,
      (this.__players = el('div.qv-tile-content-squad--players', { ariaHidden: 'true' })),
    );
  }

  override init(): void {
    super.init();
    this._stats.init();
  }

  setSquad(squad: QVSquadEntity): void {
    this.__name.textContent = squad.getName();
    this.__formation.textContent = squad.getFormation()?.displayName ?? '';
    this._stats.setChemistry(squad.getChemistry());
    this._stats.setRating(squad.getRating());
    this.toggleClass('concept', squad.isDream());
    this.showPlayers(squad);
  }

  override dealloc(): void {
    this.clearPlayers();
    super.dealloc();
  }

  /** The last ones of the starting eleven are the strikers. */
  private showPlayers(squad: QVSquadEntity): void {
    this.clearPlayers();
    const slots = squad.getFieldPlayers().filter((slot) => slot.isValid());
    this.cards = slots
      .slice(-SHOWN_PLAYERS)
      .toReversed()
      .map((slot) => {
        const card = QVItemViewFactory.createSmallItem(slot.item);
        card.supportSecondaryViews = false;
        card.init();
        card.render(slot.item, slot);
        this.addSubview(card, this.__players);
        return card;
      });
    this.layoutSubviews();
  }

  private clearPlayers(): void {
    for (const card of this.cards.splice(0)) card.dealloc();
  }
}
