/*
 * Lists a player's key attributes, one row for each, with a figure or stars. The item gives them
 * in its own order, and the face just cuts the list to the size of the card.
 */
import { ItemSubAttribute } from '../../../items/players/ItemSubAttribute.ts';
import type { QVPlayerSubAttributeVO } from '../../../items/players/QVPlayerSubAttributeVO.ts';
import { services } from '../../../registries.ts';
import { PlayerFaceView, row, stars, type PlayerOnCard } from './PlayerFaceView.ts';

const ROWS_OF_LARGE = 5;
const ROWS_OF_SMALL = 3;

function toRow({ type, rating, highlight }: QVPlayerSubAttributeVO): HTMLElement {
  // These two are rated in stars, the others in plain figures.
  const isInStars = type === ItemSubAttribute.weakfoot || type === ItemSubAttribute.skillmove;
  // The enum is read backwards, from number to name, because the keys of the texts hold the name.
  const name = services.Localization.localize(`item.subattribute.${ItemSubAttribute[type]}`);
  const element = row(name, isInStars ? stars(rating) : String(rating));
  element.classList.toggle('qv-item-view--strength-key-attribute', highlight);
  return element;
}

/** What the player is best at. */
export class PlayerStrengthFaceView extends PlayerFaceView {
  protected override get _name(): string {
    return 'strength';
  }

  protected override _createContent({ item, isLarge }: PlayerOnCard): Node[] {
    // An item may have no list at all; the face is then empty.
    const attributes = item.getPlayerKeySubAttributes() ?? [];
    if (!isLarge) return attributes.slice(0, ROWS_OF_SMALL).map(toRow);
    // A large card shows five rows or none: four attributes leave it empty, while a small card
    // shows as many as there are, up to three.
    return attributes.length < ROWS_OF_LARGE ? [] : attributes.slice(0, ROWS_OF_LARGE).map(toRow);
  }
}
