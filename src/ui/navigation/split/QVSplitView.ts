import { UILayout } from '../../../core/constants/interfaceEnums.ts';
import { el } from '../../base/el.ts';
import { KXView } from '../../base/KXView.ts';
import './QVSplitView.css';

/** Two panes side by side, or one that has all the room. The panes belong to whoever adds them. */
export class QVSplitView extends KXView {
  private _lView: KXView | undefined;
  private _rView: KXView | undefined;
  private __body!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.qv-split-view', (this.__body = el('div.qv-content')));
  }

  override dealloc(): void {
    super.dealloc();
    this._lView = undefined;
    this._rView = undefined;
  }

  appendLeft(view: KXView): void {
    if (view === this._lView) return;
    this._lView?.removeClass(UILayout.LEFT);
    this._lView = view;
    this.addSubview(view, this.__body);
    this._subviews.unshift(...this._subviews.splice(-1)); // it stands first, whichever came first
    this.arrange();
  }

  appendRight(view: KXView): void {
    if (view === this._rView) return;
    this._rView?.removeClass(UILayout.RIGHT);
    this._rView = view;
    this.addSubview(view, this.__body);
    this.arrange();
  }

  removeLeft(): void {
    this._lView?.removeFromSuperview();
    this._lView?.removeClass(UILayout.LEFT);
    this._lView = undefined;
    this.arrange();
  }

  removeRight(): void {
    this._rView?.removeFromSuperview();
    this._rView?.removeClass(UILayout.RIGHT);
    this._rView = undefined;
    this.arrange();
  }

  /** Leaves the right pane where it is but gives its room to the left one. */
  hideRightPanel(hide: boolean): void {
    this._rView?.setDisplay(!hide);
    this._lView?.toggleClass('full-width', hide);
  }

  private arrange(): void {
    const areBoth = this._lView !== undefined && this._rView !== undefined;
    this._lView?.toggleClass(UILayout.LEFT, areBoth);
    this._rView?.toggleClass(UILayout.RIGHT, areBoth);
    this.layoutSubviews();
  }
}
