/*
 * Lays out one group of switches below a place for the persona selector. It knows nothing of what
 * the switches mean: the controller adds the cells and listens to the group it gets from
 * getToggles. The style sheet and the class names are those of the app settings, so a change there
 * shows here as well.
 */
import { el } from '../../ui/base/el.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { QVToggleControlGroupView } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import './QVAppSettingsView.css';

/** Switches in the frame of the settings. */
export class QVResetWarningsView extends KXTargetActionView {
  /**
   * Filled by _generate, as is the group below; neither can be used before that. Stays an empty
   * element when no selector is appended.
   */
  private __personaSelector!: HTMLElement;
  private _toggles!: QVToggleControlGroupView;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-app-settings.qv-content-container',
      el(
        'div.qv-content',
        (this.__personaSelector = el('div.qv-app-settings-persona-selector')),
        el(
          'div.qv-app-settings-actions',
          el('div.qv-button-group', (this._toggles = this._own(new QVToggleControlGroupView()))),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    this._toggles.init();
  }

  appendPersonaSelector(view: KXView): void {
    this.addSubview(view, this.__personaSelector);
    this.layoutSubviews();
  }

  getToggles(): QVToggleControlGroupView {
    return this._toggles;
  }
}
