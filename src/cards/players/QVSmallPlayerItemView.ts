import { isPhone } from '../../core/appMain.ts';
import { ItemViewSize } from '../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import type { CardSlot } from '../CardSlot.ts';
import { PlayerSigns } from './PlayerSigns.ts';
import { QVPlayerItemView } from './QVPlayerItemView.ts';

/** A player's small card: for the pitch, lists and rewards. Phones have no room on it for signs that can be read. */
export class QVSmallPlayerItemView extends QVPlayerItemView {
  private signs?: PlayerSigns;

  protected override get _size(): ItemViewSize {
    return ItemViewSize.SMALL;
  }

  protected override _generate(): HTMLElement {
    const root = super._generate();
    if (isPhone()) return root;
    this.signs = new PlayerSigns();
    this.__mainView.append(this.signs.element);
    return root;
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO, slot?: CardSlot): void {
    super.renderItem(item, rarity, slot);
    if (item.isValid()) this.signs?.render(item);
  }
}
