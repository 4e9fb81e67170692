import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import './QVRootView.css';

/** The lowest layer of the page: it holds the top-level screen and what covers the whole app. */
export class QVRootView extends KXView {
  protected override _generate(): HTMLElement {
    return el('div.qv-root-view');
  }
}
