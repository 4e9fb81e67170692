/*
 * Draws a banner with a title, a subtitle and a picture, all chosen by one game mode. The layout
 * is built empty in _generate, and setBannerType fills it, so a banner shows no texts or picture
 * of a mode until that has been called.
 */
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVTileView } from '../../../ui/controls/tiles/QVTileView.ts';
import '../../tiles/modeStocks.css';
import './QVRewardsBannerTileView.css';

/** The game modes whose rewards can be claimed on the home screen; their pictures have these names. */
export const RewardBannerType = textEnum({ CHAMPS: 'champs', RIVALS: 'rivals', VORTHAL: 'vorthal_mode' });
/**
 * Shares its name with the constant above, so one import serves both as the set of values and as
 * their type.
 */
export type RewardBannerType = EnumValue<typeof RewardBannerType>;

const { CHAMPS, RIVALS, VORTHAL } = RewardBannerType;

/**
 * Keys for localization, not finished texts. The Record type makes the compiler demand a pair for
 * each mode, so a new mode can't be added without its texts.
 */
const texts: Readonly<Record<RewardBannerType, readonly [title: string, subtitle: string]>> = {
  [CHAMPS]: ['home.banner.champs.title', 'home.banner.champs.subtitle'],
  [RIVALS]: ['home.banner.rivals.title', 'home.banner.rivals.subtitle'],
  [VORTHAL]: ['home.banner.vorthal.title', 'home.banner.vorthal.subtitle'],
};

/** Tells that a game mode has rewards for the user. */
export class QVRewardsBannerTileView extends QVTileView {
  private __subtitle!: HTMLElement;
  private _picture!: KXImageView;

  /**
   * Builds its own root without calling the base method, which is why the inherited __title is
   * assigned here as well.
   */
  protected override _generate(): HTMLElement {
    this._picture = this._own(new KXImageView());
    this._picture.addClass('qv-rewards-banner-tile-view--image');
    return el(
      'div.qv-rewards-banner-tile-view.tile',
      el(
        'div.qv-rewards-banner-tile-view--titles',
        (this.__title = el('h2.tileHeader')),
        (this.__subtitle = el('p.qv-rewards-banner-tile-view--subtitle')),
      ),
      this._picture,
    );
  }

  setBannerType(type: RewardBannerType): void {
    const [title, subtitle] = texts[type];
    // The value itself goes into the class name and the picture's address: VORTHAL gives
    // "qv-rewards-banner-tile-view--vorthal_mode". Changing a value therefore affects the styles
    // and pictures too.
    this.addClass(`qv-rewards-banner-tile-view--${type}`);
    this._picture.src = AssetLocationUtils.getHomeBannerUri(type);
    this.title = services.Localization.localize(title);
    this.__subtitle.textContent = services.Localization.localize(subtitle);
  }
}
