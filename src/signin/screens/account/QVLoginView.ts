/*
 * Lays out the login screen: a logo, the login button and a link for getting started. The view
 * handles a tap on the link itself, while getLoginButton hands out the login button for its owner
 * to listen to. The child controls are made in _generate and get their texts in init.
 */
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVFlatButtonControl } from '../../../ui/controls/QVFlatButtonControl.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import './QVLoginView.css';
import { QVVOQLogoView } from './QVVOQLogoView.ts';

export class QVLoginView extends KXView {
  private __logo!: QVVOQLogoView;
  private __loginButton!: QVStandardButtonControl;
  private __gettingStartedLink!: QVFlatButtonControl;

  protected override _generate(): HTMLElement {
    this.__logo = this._own(new QVVOQLogoView());
    this.__loginButton = this._own(new QVStandardButtonControl());
    this.__loginButton.addClass('primary');
    this.__gettingStartedLink = this._own(new QVFlatButtonControl());
    this.__gettingStartedLink.addClass('alt camel-case');
    return el(
      'div.qv-login.sm-qv-content-container.qv-content-container',
      { id: 'Login' },
      el('div.qv-content', el('div.qv-login-content', this.__logo, this.__loginButton, this.__gettingStartedLink)),
    );
  }

  override init(): void {
    super.init();
    this.__logo.init();
    this.__logo.loadImages();
    this.__loginButton.init();
    this.__loginButton.setText(services.Localization.localize('login.loginButtonText'));
    this.__gettingStartedLink.init();
    this.__gettingStartedLink.setText(services.Localization.localize('login.gettingstarted'));
    this.__gettingStartedLink.addTarget(this, this.eGettingStarted, EventType.TAP);
  }

  getLoginButton(): QVStandardButtonControl {
    return this.__loginButton;
  }

  /** While it takes no taps, the button shows that the sign-in goes on. */
  enableLoginButton(on: boolean): void {
    // The two go opposite ways: false stops the taps and sets k-busy, true lets taps through and
    // clears it.
    this.__loginButton.setInteractionState(on);
    this.__loginButton.toggleClass('k-busy', !on);
  }

  private eGettingStarted(): void {
    // The address is itself a localised text, so it can differ from language to language.
    services.URL.process(services.Localization.localize('link.gettingstarted'));
  }
}
