/*
 * Keeps two icon elements for a card and restyles them for each item, so one instance serves any
 * number of renders.
 */
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { el } from '../../ui/base/el.ts';
import { showStyleIcon } from './styleIcon.ts';

const OwnershipClass = Object.freeze({
  HYPER_RARE_FIRST_OWNED: 'hyper-rare-sticker hyper-rare-sticker--first-owned',
  HYPER_RARE: 'hyper-rare-sticker',
  FIRST_OWNER: 'voq_icon icon_chemistry_first_owner',
});

/** The small signs on a player's card for the chemistry style and for whose the card was. */
export class PlayerSigns {
  private readonly style = el('i');
  private readonly ownership = el('i');
  readonly element = el('div.signs', el('span.sign', this.style), el('span.sign', this.ownership));

  render(item: QVItemEntity): void {
    showStyleIcon(this.style, item.roroDezov, item.isGK());
    const { HYPER_RARE_FIRST_OWNED, HYPER_RARE, FIRST_OWNER } = OwnershipClass;
    // A concept item never counts as first owned, even with one owner.
    const isFirstOwned = item.owners === 1 && !item.concept;
    const isHyperRare = item.getFoilCosmeticLayers().length > 0;
    // The whole class name is replaced, so nothing of the previous item stays. One owner and no
    // foil layers gives the first owner icon; two owners and no foil layers gives 'plain'.
    if (isHyperRare) this.ownership.className = isFirstOwned ? HYPER_RARE_FIRST_OWNED : HYPER_RARE;
    else this.ownership.className = isFirstOwned ? FIRST_OWNER : 'plain';
  }
}
