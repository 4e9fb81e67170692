/*
 * A button with the names and pictures of two leagues, a figure, and room for a reward preview.
 * The setters fill elements that _generate creates, so those must exist first. The preview is made
 * outside and handed in through setRewardPreview, after which the tile is in charge of releasing
 * it.
 */
import { showPicture } from '../../../cards/items/things/showPicture.ts';
import { isPhone } from '../../../core/appMain.ts';
import { el } from '../../../ui/base/el.ts';
import { QVButtonControl } from '../../../ui/controls/QVButtonControl.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVLeagueRewardPreviewView } from './QVLeagueRewardPreviewView.ts';
import './QVCustomSelectionTileView.css';

/** A men's and a women's league to choose together. On phones the chosen tile unfolds what comes with them. */
export class QVCustomSelectionTileView extends QVButtonControl {
  /**
   * Index 0 is the men's league and index 1 the women's, here and in _images; _generate puts name
   * and picture together by that index.
   */
  private __names!: readonly [mens: HTMLElement, womens: HTMLElement];
  private _images!: readonly [mens: KXImageView, womens: KXImageView];
  private _figure!: KXImageView;
  private __rewardItems!: HTMLElement;
  private rewardPreview: QVLeagueRewardPreviewView | undefined;

  protected override _generate(): HTMLElement {
    const root = super._generate();
    // A bdi isolates the writing direction of a league name from the text around it.
    this.__names = [el('bdi'), el('bdi')];
    this._images = [this._own(new KXImageView()), this._own(new KXImageView())];
    this._figure = this._own(new KXImageView());
    this._figure.addClass('qv-custom-selection-tile-view--figure');
    root.classList.add('qv-custom-selection-tile-view');
    root.append(
      el(
        'span.qv-custom-selection-tile-view--leagues',
        el('span', this._images[0], this.__names[0]),
        el('span', this._images[1], this.__names[1]),
        this._figure,
      ),
      el('span.qv-custom-selection-tile-view--rewards', (this.__rewardItems = el('span'))),
    );
    return root;
  }

  setLeagueNames(mens: string, womens: string): void {
    this.__names[0].textContent = mens;
    this.__names[1].textContent = womens;
  }

  /** A picture that doesn't load gives way to the fallback, once. */
  setImagePath(mens: string, womens: string, fallback: string): void {
    showPicture(this._images[0], mens, fallback);
    showPicture(this._images[1], womens, fallback);
  }

  /** Puts a player beside the leagues. */
  setFigure(address: string): void {
    this._figure.src = address;
  }

  toggleTallState(on: boolean): void {
    this.toggleClass('tall', on);
  }

  setRewardPreview(view: QVLeagueRewardPreviewView): void {
    // The preview isn't registered through _own, so the tile releases it by hand: the former one
    // here, the last one in dealloc. Without this a replaced preview would never get its dealloc
    // from the tile.
    this.rewardPreview?.dealloc();
    this.rewardPreview = view;
    this.addSubview(view, this.__rewardItems);
    this.layoutSubviews();
  }

  override setSelected(on: boolean): void {
    super.setSelected(on);
    // The kind of device is asked at each selection. On a tablet a chosen tile is selected without
    // being expanded, and deselecting turns the class off on both.
    this.toggleClass('expanded', on && isPhone());
  }

  override dealloc(): void {
    this.rewardPreview?.dealloc();
    super.dealloc();
  }
}
