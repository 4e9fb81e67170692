import { APP_YEAR_SHORT } from '../../../core/constants/appConstants.ts';
import { GettingStartedTypes } from '../../../core/constants/GettingStartedTypes.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import { QVVOQLogoView } from '../account/QVVOQLogoView.ts';
import './bootScreens.css';
import './QVGettingStartedView.css';

interface Content {
  readonly title: string;
  readonly description: string;
  readonly steps?: readonly string[];
  readonly closing?: string;
}

const contents: Readonly<Record<GettingStartedTypes, Content>> = {
  [GettingStartedTypes.MIRV]: {
    title: 'navbar.label.gettingstarted',
    description: 'gettingStartedMirv.content1',
    steps: ['gettingStartedMirv.content2', 'gettingStartedMirv.content4'],
  },
  [GettingStartedTypes.VOQ]: {
    title: 'navbar.label.gettingstarted',
    description: 'gettingstarted.voqcontent1',
    steps: ['gettingstarted.voqstep1', 'gettingstarted.voqstep3'],
  },
  [GettingStartedTypes.WEBSTART_OVER]: {
    title: 'gettingstarted.mirv',
    description: 'webstartaccessover.text',
    closing: 'gettingstarted.jointheclub',
  },
};

/** The text of a key, with the game's year where it names the game. */
function localize(key: string): string {
  return services.Localization.localize(key, [APP_YEAR_SHORT]);
}

/** What is missing before the account can play here, and how to get it. */
export class QVGettingStartedView extends KXView {
  private __personaSelector!: HTMLElement;
  private __text!: HTMLElement;
  private __logo!: QVVOQLogoView;
  private __retryButton!: QVStandardButtonControl;
  private __learnMoreButton!: QVStandardButtonControl;

  protected override _generate(): HTMLElement {
    this.__logo = this._own(new QVVOQLogoView());
    this.__learnMoreButton = this._own(new QVStandardButtonControl());
    this.__learnMoreButton.addClass('qv-getting-started--button text');
    this.__retryButton = this._own(new QVStandardButtonControl());
    this.__retryButton.addClass('primary');
    return el(
      'div.sm-qv-content-container.qv-content-container',
      el(
        'div.qv-content',
        (this.__personaSelector = el('div.qv-app-settings-persona-selector')),
        el(
          'div.qv-getting-started',
          el('div.qv-getting-started-logo', this.__logo),
          el(
            'div.qv-getting-started-content',
            (this.__text = el('div.qv-getting-started--scrollable')),
            el('div.qv-getting-started--buttons', this.__retryButton, this.__learnMoreButton),
          ),
        ),
      ),
    );
  }

  override init(): void {
    super.init();
    this.__retryButton.init();
    this.__retryButton.setText(localize('common.dialog.retry'));
    this.__learnMoreButton.init();
    this.__learnMoreButton.setText(localize('gettingstarted.learnmore'));
    this.__logo.init();
    this.__logo.loadImages();
  }

  render(type: GettingStartedTypes): void {
    const { title, description, steps, closing } = contents[type];
    this.__text.replaceChildren(el('h1', localize(title)), el('p.description', localize(description)));
    if (steps) this.__text.append(el('ol.isolated-section.steps', ...steps.map((step) => el('li', localize(step)))));
    if (closing) this.__text.append(el('p', localize(closing)));
  }

  appendPersonaSelector(view: KXView): void {
    this.addClass('has-persona-selector');
    this.addSubview(view, this.__personaSelector);
  }

  getRetryButton(): QVStandardButtonControl {
    return this.__retryButton;
  }

  getLearnMoreButton(): QVStandardButtonControl {
    return this.__learnMoreButton;
  }
}
