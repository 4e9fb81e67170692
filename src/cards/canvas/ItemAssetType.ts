import { textEnum, type EnumValue } from '../../core/base/enums.ts';

/** The picture layers of a card. A kind of card may add layers under keys of its own. */
export const ItemAssetType = textEnum({
  SHELL: 'shell',
  MAIN: 'main',
  RANK: 'rank',
  BADGE: 'badge',
  LEAGUE: 'league',
  FLAG: 'flag',
  ICON_TRAIT: 'iconTrait',
  ICON_TRAIT_EXTENDED: 'iconTraitExtended',
  EMBELLISHMENT: 'embellishment',
  BG_FRAME: 'bgFrame',
  ANIMATION_DYNAMIC: 'animationDynamic',
  ANIMATION_FALLBACK: 'animationFallback',
  VFX_DYNAMIC: 'vfxDynamic',
  VFX_FALLBACK: 'vfxFallback',
  VFX_STATIC: 'vfxStatic',
  SFX: 'sfx',
  STATIC_FOIL: 'staticFoil',
  ANIMATION_FOIL: 'animationFoil',
});
export type ItemAssetType = EnumValue<typeof ItemAssetType>;
