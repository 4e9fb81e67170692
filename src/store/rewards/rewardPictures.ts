/*
 * Makes a new view at each call, either a pack's graphic or an event token's icon, and returns it
 * with its picture set.
 */
import { QVEventTokenIconView } from '../../cards/QVEventTokenIconView.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import { EventTokenIconVariant } from '../../items/enums/itemEnums.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { services } from '../../registries.ts';
import { QVPackGraphicView } from '../effects/QVPackGraphicView.ts';

export function createPackPicture({ assetId }: Pick<QVRewardVO, 'assetId'>): QVPackGraphicView {
  const pack = new QVPackGraphicView();
  pack.init();
  // The view is given a number, so an asset id that isn't numeric would arrive as NaN.
  pack.setPackBackground(Number(assetId));
  return pack;
}

export function createTokenPicture({ type }: { readonly type: string }): QVEventTokenIconView {
  // Definitions are looked up by currency name, so the reward's type is translated first.
  const currency = QVEventTokenUtils.rewardTypeToCurrencyName(type) ?? '';
  const icon = new QVEventTokenIconView();
  icon.setDefinition(services.EventToken.getDefinition(currency), EventTokenIconVariant.RENDERED);
  return icon;
}
