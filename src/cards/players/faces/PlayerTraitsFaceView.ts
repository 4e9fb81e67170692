/*
 * Lists a player's play styles, each with its icon, as far as the card has room. When they don't
 * all fit, the last row tells how many are left out. The order is that in which the item gives
 * them; nothing is sorted here.
 */
import type { QVTraitVO } from '../../../items/records/values/QVTraitVO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { getTraitIconUri } from '../traitIcons.ts';
import { PlayerFaceView, row, type PlayerOnCard } from './PlayerFaceView.ts';

/**
 * The row that counts the hidden ones is included.
 */
const ROWS_OF_LARGE = 5;
const ROWS_OF_SMALL = 3;

/** The stronger ones have the shield that they have on the main face. */
function createIcon({ traitId, isIcon }: QVTraitVO): HTMLElement {
  const icon = el('i.qv-item-view--trait');
  // The picture is a mask: it gives the shape, and the colour comes from the element's style.
  icon.style.webkitMaskImage = `url("${getTraitIconUri(traitId)}")`;
  return isIcon ? el('span.qv-item-view--shield', icon) : icon;
}

/** The player's play styles, the stronger ones first. */
export class PlayerTraitsFaceView extends PlayerFaceView {
  protected override get _name(): string {
    return 'traits';
  }

  protected override _createContent({ item, isLarge }: PlayerOnCard): Node[] {
    const { Localization: texts } = services;
    const traits = item.getRoroDezovs();
    if (traits.length === 0) {
      return [el('p.qv-item-view--empty-message', texts.localize('item.view.traits.empty-traits'))];
    }
    const maximum = isLarge ? ROWS_OF_LARGE : ROWS_OF_SMALL;
    // One row is given up for the count. Seven styles on a large card give 4 named and 3 hidden,
    // in 5 rows; exactly five are all named.
    const named = traits.length > maximum ? traits.slice(0, maximum - 1) : traits;
    const rows = named.map((trait) => {
      const name = texts.localize(`extendedPlayerInfo.signatureAbility.name.${trait.traitId}`, [], {
        gender: item.gender,
      });
      const element = row(name, createIcon(trait));
      // Marks the whole row of a stronger style, beside the shield around its icon.
      element.classList.toggle('plus', trait.isIcon);
      return element;
    });
    const hiddenCount = traits.length - named.length;
    // This row has a left label only. The hidden count is at least 2 here.
    if (hiddenCount > 0) rows.push(row(texts.localizeCount('extendedPlayerInfo.signatureAbility.more', hiddenCount)));
    return rows;
  }
}
