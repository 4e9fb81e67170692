import { textEnum } from '../../../core/base/enums.ts';
import { el } from '../el.ts';
import { ShieldView } from './ShieldView.ts';
import './QVModalContainerView.css';

/** A dimmed shield over the whole app with a form, a page or a popup on it. */
export class QVModalContainerView extends ShieldView {
  static readonly Event = textEnum({
    /** The shield itself was tapped, not what lies on it. */
    SHIELDPRESS: 'QVModalContainerView.Event.SHIELDPRESS',
  });

  protected override readonly _shieldPressEvent = QVModalContainerView.Event.SHIELDPRESS;

  protected override _generate(): HTMLElement {
    return el('div.view-modal-container');
  }
}
