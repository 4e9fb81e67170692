import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { ThingItemView } from '../things/ThingItemView.ts';

/** A card for something that a club owns. Those of a special rarity may have artwork of their own. */
export abstract class ClubItemView extends ThingItemView {
  protected override _getShellGuid(item: QVItemEntity, rarity: QVItemRarityDTO): string {
    return item.isSpecial() ? rarity.getGuid() : '';
  }
}
