/*
 * Builds the stage on which a pack gives way to a card, and starts its motion. The caller
 * initialises the view, sets the pack's artwork and the item, and then calls runAnimation.
 * generateItem draws the card and derives from its rarity both the look of the leaves and the
 * colours of the confetti; the latter wait in a field until the run. From there the style sheet
 * moves the elements while a Celebration draws on the canvas.
 */
import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import type { QVItemView } from '../../../cards/QVItemView.ts';
import { toCss } from '../../../cards/canvas/QVItemCanvasView.ts';
import { ItemRatingTier } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { Color } from '../../../items/reference/QVItemRarityColorMapDTO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVConfettiColourVO } from '../../effects/particles/QVConfettiColourVO.ts';
import { QVPackGraphicView } from '../../effects/QVPackGraphicView.ts';
import { Celebration } from './Celebration.ts';
import './QVPackAnimationView.css';

/** A pack comes down and gives way to an item, before leaves that open. The style sheet says when. */
export class QVPackAnimationView extends KXView {
  private __leaves!: HTMLElement;
  private __canvas!: HTMLCanvasElement;
  private __item!: HTMLElement;
  private pack!: QVPackGraphicView;
  private cardComponent: QVItemView | undefined;
  private celebration: Celebration | undefined;
  /**
   * Written by generateItem and read once by runAnimation; if the item came later, the confetti
   * would fly without the card's colours.
   */
  private colours: QVConfettiColourVO | undefined;

  protected override _generate(): HTMLElement {
    this.pack = this._own(new QVPackGraphicView());
    return el(
      'div.qv-pack-animation-view',
      el('div.pack-animation-vignette'),
      (this.__leaves = el('div.k-leaves')),
      (this.__canvas = el('canvas.particle-animation')),
      el('div.animated-pack-shell', this.pack),
      (this.__item = el('div.animated-item-shell')),
    );
  }

  override init(): void {
    super.init();
    this.pack.init();
  }

  /** Takes the pack's artwork by its id. */
  setPackTier(id: number): void {
    this.pack.setPackBackground(id);
  }

  /** The card waits unseen while its pictures come. */
  generateItem(item: QVItemEntity): void {
    // Meant for one call per view: a second would append another card beside the first, and
    // dealloc would know just the last.
    const card = QVItemViewFactory.createLargeItem(item);
    this.cardComponent = card;
    card.init();
    card.supportSecondaryViews = false;
    card.render(item);
    this.__item.append(card.getRootElement());
    // The stage bears the card's label, so that assistive technology can name what came out.
    this.getRootElement().ariaLabel = card.getRootElement().ariaLabel;
    const rarity = services.Configuration.getItemRarity(item);
    // There may be no colour map; the confetti then keeps the colours of its own system, and a
    // second set of leaves gets no --leaf.
    const colours = rarity.getLargeColorMap(item.getTier());
    // Paper in the card's background colour would vanish on the dark stage.
    this.colours = colours && new QVConfettiColourVO(colours.name, colours.dividers);
    // Special items without levels get a second set and leave the first one loud. The rest are
    // quiet unless they are gold and not common: a rare card rated 70 is quiet, a rare gold one is
    // not.
    if (item.isSpecial() && !rarity.levels) this.addLeaves(colours?.name);
    else this.__leaves.classList.toggle('quiet', item.isCommon() || item.getTier() !== ItemRatingTier.GOLD);
  }

  /**
   * The view must be laid out by now, since the celebration takes its size from the canvas on the
   * page.
   */
  runAnimation(): void {
    this.celebration = new Celebration(this.__canvas);
    this.celebration.start(this.colours);
    // The class sets off the animations in the style sheet, in step with the particles started
    // just before.
    this.addClass('running');
  }

  /** Special cards have a second set in their own colour. */
  private addLeaves(colour: Color | undefined): void {
    const leaves = el('div.k-leaves.second');
    if (colour) leaves.style.setProperty('--leaf', toCss(colour));
    this.__leaves.before(leaves);
  }

  /**
   * The scene may be closed before it ran or had an item, hence the optional calls.
   */
  override dealloc(): void {
    this.celebration?.dealloc();
    this.cardComponent?.dealloc();
    super.dealloc();
  }
}
