import { textEnum } from '../../../core/base/enums.ts';
import { UIState } from '../../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { el } from '../../base/el.ts';
import { EventType } from '../../base/EventType.ts';
import type { PressEvent } from '../../base/KXResponder.ts';
import { KXTargetActionView } from '../../base/KXTargetActionView.ts';
import { KXView } from '../../base/KXView.ts';
import { QVTileDimOverlayView, type TileDimOverlayType } from './QVTileDimOverlayView.ts';
import './QVTileView.css';

type Content = Element | KXView | string | number | boolean | null | undefined;

/** How long a tile stays lit after a tap, in ms. */
const HIGHLIGHT_TIME = 100;

/**
 * The base of every hub tile. A subclass gives it a content view, made when it is first needed, or an element tree of
 * its own, with a title and a content element where it has them.
 */
export class QVTileView extends KXTargetActionView {
  static readonly Style = textEnum({ LOADING: 'loading', LOADING_IMAGES: 'loading-images' });

  protected __title!: HTMLElement;
  protected __content!: HTMLElement;
  protected contentView: KXView | undefined;
  protected contentLoaded = false;
  private dimOverlay: QVTileDimOverlayView | undefined;
  private highlightTimer = 0;

  protected override _generate(): HTMLElement {
    return el(
      'div.tile',
      el('div.loadingSpinner'),
      el('div.tile--head', (this.__title = el('h2.tileHeader'))),
      (this.__content = el('div.tileContent')),
    );
  }

  override init(): void {
    super.init();
    this._actAsButton(this._getButtonPart());
    this.setInteractionState(true);
  }

  override dealloc(): void {
    window.clearTimeout(this.highlightTimer);
    super.dealloc();
    this.dimOverlay?.dealloc();
    this.contentView?.dealloc();
    this.dimOverlay = undefined;
    this.contentView = undefined;
  }

  get title(): string {
    return this.__title.textContent;
  }

  set title(text: string) {
    this.__title.textContent = text;
  }

  getTitle(): string {
    return this.title;
  }

  setTitle(text: string): void {
    this.title = text;
  }

  /** Asks for the content view once and puts it in place. */
  loadContentView(): KXView | undefined {
    if (this.contentLoaded) return this.contentView;
    this.contentLoaded = true;
    this.contentView = this._getContentViewInstance();
    if (this.contentView) {
      this.contentView.init();
      this.addSubview(this.contentView, this.__content);
      this.layoutSubviews();
    }
    return this.contentView;
  }

  getContentView(): KXView | undefined {
    return this.contentView ?? this.loadContentView();
  }

  getTileContent(): HTMLElement {
    return this.__content;
  }

  /** Replaces the content by an element, a view (which is not adopted), a text or a list of these. */
  setContent(value: Content | readonly Content[]): void {
    this.removeContent();
    if (!value) return;
    for (const entry of ValueUtils.valToArray<Content>(value)) {
      if (entry instanceof Element) this.__content.append(entry);
      else if (entry instanceof KXView) this.__content.append(entry.getRootElement());
      else this.__content.textContent = String(entry);
    }
  }

  appendContent(elements: Element | readonly Element[]): void {
    this.__content.append(...ValueUtils.valToArray<Element>(elements));
  }

  removeContent(): void {
    DOMKit.empty(this.__content);
  }

  enable(): void {
    this.setInteractionState(true);
  }

  disable(): void {
    this.setInteractionState(false);
  }

  setEnabled(enabled: boolean): void {
    this.setInteractionState(enabled);
  }

  override setInteractionState(on: boolean): void {
    const hasChanged = on !== this.isInteractionEnabled();
    super.setInteractionState(on);
    if (!hasChanged) return;
    this.toggleClass(UIState.DISABLED, !on);
    if (!on) this.removeClass(UIState.ACTIVE);
  }

  getDimOverlay(): QVTileDimOverlayView {
    if (!this.dimOverlay) {
      this.dimOverlay = new QVTileDimOverlayView();
      this.dimOverlay.init();
    }
    return this.dimOverlay;
  }

  /** Shows or takes away the overlay. Whether the tile can be tapped is another matter. */
  setDimmed(dimmed: boolean): void {
    const overlay = this.getDimOverlay();
    if (!dimmed) overlay.removeFromSuperview();
    else if (overlay.getSuperview() !== this) this.addSubview(overlay);
    this.layoutSubviews();
  }

  setDimOverlayType(type: TileDimOverlayType): void {
    this.getDimOverlay().setType(type);
  }

  setDimOverlayText(text: string): void {
    this.getDimOverlay().setText(text);
  }

  setDimOverlayContent(text: string): void {
    this.setDimOverlayText(text);
  }

  showLoadingState(): void {
    this.loadContentView();
    this.disable();
    this.contentView?.setVisibility(false);
    this.addClass(QVTileView.Style.LOADING);
  }

  hideLoadingState(): void {
    this.contentView?.setVisibility(true);
    this.removeClass(QVTileView.Style.LOADING);
    this.enable();
  }

  /** The button for keys and screen readers. A tile with buttons of its own gives its title. */
  protected _getButtonPart(): HTMLElement {
    return this.getRootElement();
  }

  /** The content view to create, if the tile has one. */
  protected _getContentViewInstance(): KXView | undefined {
    return undefined;
  }

  protected override _touchStarted(event: PressEvent): void {
    super._touchStarted(event);
    window.clearTimeout(this.highlightTimer);
  }

  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this.highlight();
    this.removeClass(UIState.HOVER);
    this._triggerActions(EventType.TAP);
  }

  private highlight(): void {
    window.clearTimeout(this.highlightTimer);
    this.addClass(UIState.ACTIVE);
    this.highlightTimer = window.setTimeout(() => this.removeClass(UIState.ACTIVE), HIGHLIGHT_TIME);
  }
}
