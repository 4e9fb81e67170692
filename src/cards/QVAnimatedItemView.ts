import {
  KXConfigurationRepository,
  type ConfigurationKey,
} from '../backend/configuration/KXConfigurationRepository.ts';
import { getAppMain, hasAppMain } from '../core/appMain.ts';
import { ItemLayerType } from '../items/reference/QVItemCosmeticLayerVO.ts';
import { prefersStillness } from '../ui/base/prefersStillness.ts';
import { QVItemView } from './QVItemView.ts';

const { FOIL_DYNAMIC, ANIMATION_DYNAMIC, VFX_DYNAMIC } = ItemLayerType;
const movingLayers: readonly ItemLayerType[] = [FOIL_DYNAMIC, ANIMATION_DYNAMIC, VFX_DYNAMIC];

function isSwitchedOn(key: ConfigurationKey): boolean {
  return hasAppMain() && getAppMain().getConfigRepository().getConfigBoolean(key);
}

/** A card whose artwork can move. */
export abstract class QVAnimatedItemView extends QVItemView {
  static isMoving(type: ItemLayerType): boolean {
    return movingLayers.includes(type);
  }

  /** Whether a layer plays again and again. */
  static shouldEnableAnimationLooping(type: ItemLayerType): boolean {
    return this.isMoving(type) && isSwitchedOn(KXConfigurationRepository.KEY_LOOP_ITEM_ANIMATIONS);
  }

  /** Whether layers move at all; else still pictures stand in for them. */
  static areSpritesEnabled(): boolean {
    return !prefersStillness() && isSwitchedOn(KXConfigurationRepository.KEY_ANIMATED_ITEM_SPRITES_ENABLED);
  }
}
