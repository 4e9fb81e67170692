/*
 * Builds the picture of a pack from layers: the artwork, a mark for tradable packs, the moving
 * light and two labels. `init` fills in the fixed texts and pictures and hides the marks, after
 * which the setters show what applies to the offer. The light doesn't start here: whoever shows
 * the pack has to start it through `getPackShine` once the pack is on screen.
 */
import { PurchasePackTier } from '../../backend/wire/rewards.ts';
import { PurchaseDealType } from '../../backend/wire/store.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVPackAnimationShineView } from './QVPackAnimationShineView.ts';
import './QVPackGraphicView.css';

const LIMITED = 'limited';

/**
 * A deal type without an entry, such as REGULAR, gets no label.
 */
const dealLabels: Readonly<Partial<Record<PurchaseDealType, string>>> = {
  [PurchaseDealType.DEAL]: 'store.sale.deal',
  [PurchaseDealType.PROMO]: 'store.sale.promo',
  [PurchaseDealType.BESTDEAL]: 'store.sale.bestdeal',
};

function setShown(element: HTMLElement, on: boolean): void {
  element.hidden = !on;
}

/** A pack: its artwork with a light on it, and what is special about the offer. */
export class QVPackGraphicView extends KXView {
  private __background!: KXImageView;
  private __tradable!: KXImageView;
  private __shine!: QVPackAnimationShineView;
  private __reco!: HTMLElement;
  private __promo!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.__background = this._own(new KXImageView());
    this.__background.addClass('qv-pack-graphic-view--background');
    this.__tradable = this._own(new KXImageView());
    this.__tradable.addClass('qv-pack-graphic-view--tradable');
    this.__shine = this._own(new QVPackAnimationShineView());
    this.__shine.addClass('qv-pack-graphic-view--shine');
    return el(
      'div.basePack.qv-pack-graphic-view',
      this.__background,
      this.__tradable,
      this.__shine,
      (this.__reco = el('div.qv-pack-graphic-view--reco', { hidden: true }, el('span'))),
      (this.__promo = el('div.qv-pack-graphic-view--promo', { hidden: true })),
    );
  }

  override init(): void {
    super.init();
    // The first child is the span that `_generate` puts into the label.
    this.__reco.firstElementChild!.textContent = services.Localization.localize('store.sale.reco');
    this.__tradable.src = 'images/Items/pack-tradable.png';
    this.showRecommendedLabel(false);
    this.setTradable(false);
  }

  /** Takes a tier or the number of a pack's own artwork; where there is none, the pack is a plain one. */
  setPackBackground(id: PurchasePackTier | number): void {
    // The handler is set before the new address, so that it is in place when loading fails. It
    // removes itself first, otherwise a plain picture that fails too would be requested again
    // without end. Each call sets it anew, so every new artwork has its own fallback.
    this.__background.onerror = () => {
      this.__background.onerror = undefined;
      this.__background.src = AssetLocationUtils.getPackBackgroundImageUri(PurchasePackTier.GENERIC);
    };
    this.__background.src = AssetLocationUtils.getPackBackgroundImageUri(id);
  }

  setTradable(on: boolean): void {
    this.__tradable.setDisplay(on);
  }

  showRecommendedLabel(on: boolean): void {
    setShown(this.__reco, on);
  }

  setPromo(dealType: PurchaseDealType | undefined, limited: boolean): void {
    // Being limited outranks the deal type: DEAL gives 'store.sale.deal' alone, but
    // 'store.sale.limited' when limited.
    const label = limited ? 'store.sale.limited' : dealType && dealLabels[dealType];
    this.__promo.classList.toggle(LIMITED, limited);
    // Text and class are written on every call, so nothing of the former offer stays when a pack
    // is used again.
    this.__promo.textContent = label ? services.Localization.localize(label) : '';
    setShown(this.__promo, label !== undefined);
  }

  /** For packs whose picture is none of the usual ones. */
  getBackgroundImageView(): KXImageView {
    return this.__background;
  }

  getPackShine(): QVPackAnimationShineView {
    return this.__shine;
  }
}
