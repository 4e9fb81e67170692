/*
 * Lists the social events as tiles and keeps their remaining time up to date. A call of render
 * replaces the tiles and ends with showTimeLeft, which can also be called alone as time passes.
 * Events and tiles are matched by index, so both lists have to change together.
 */
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import type { QVSocialEventEntity } from '../../social/QVSocialEventEntity.ts';
import { QVSocialEventTileView } from './QVSocialEventTileView.ts';
import '../hub/QVGameModeTileView.css';
import './QVSocialView.css';

/** The events of the social mode. */
export class QVSocialView extends KXTargetActionView {
  private __list!: HTMLElement;
  private events: readonly QVSocialEventEntity[] = [];
  private tiles: QVSocialEventTileView[] = [];

  protected override _generate(): HTMLElement {
    return el('div.qv-social-view', (this.__list = el('div.qv-social-view--list')));
  }

  override dealloc(): void {
    // The tiles are let go before the view itself.
    this.clear();
    super.dealloc();
  }

  /** Shows these events in place of the ones before. Answers whether any is left. */
  render(events: readonly QVSocialEventEntity[]): boolean {
    this.clear();
    this.events = events;
    this.tiles = events.map((event) => this.generateEventTile(event));
    for (const tile of this.tiles) this.addSubview(tile, this.__list);
    this.layoutSubviews();
    return this.showTimeLeft();
  }

  /** An event that has ended goes. Answers whether any is left. */
  showTimeLeft(): boolean {
    for (const [index, tile] of this.tiles.entries()) {
      const timeLeft = this.events[index]!.getTimeRemaining();
      tile.timeRemaining = timeLeft;
      // An ended tile is hidden, not removed, so the indexes still match: with 90 and 0 seconds
      // left, the first shows and the second doesn't.
      tile.setDisplay(timeLeft > 0);
    }
    return this.events.some((event) => !event.hasEnded());
  }

  private generateEventTile(event: QVSocialEventEntity): QVSocialEventTileView {
    const tile = new QVSocialEventTileView();
    // Comes before the texts, whose setters need the tile's elements.
    tile.init();
    tile.title = event.name;
    tile.description = event.description;
    tile.requirementsTitle = services.Localization.localize('gamemodes.social.playerrequirements');
    tile.generateRequirements(event.requirements);
    return tile;
  }

  private clear(): void {
    // splice(0) empties the list while handing over its tiles, so none is deallocated twice.
    for (const tile of this.tiles.splice(0)) tile.dealloc();
  }
}
