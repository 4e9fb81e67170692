import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import './QVVOQLogoView.css';

/** The game's name on a card, as it welcomes those who are not in the game yet. */
export class QVVOQLogoView extends KXView {
  private __image!: KXImageView;

  protected override _generate(): HTMLElement {
    return el('div.qv-voq-logo-view', (this.__image = this._own(new KXImageView())));
  }

  override init(): void {
    super.init();
    this.__image.alt = 'Kvaro';
  }

  loadImages(theme: UIThemeVariation = UIThemeVariation.LIGHT): void {
    this.__image.src = AssetLocationUtils.getProductLogoUri(services.Localization.locale.language, theme);
  }
}
