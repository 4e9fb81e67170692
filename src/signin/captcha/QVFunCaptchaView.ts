/*
 * Builds the captcha screen in two steps: `_generate` makes the empty elements and keeps hold of
 * those that are needed later, then `init` fills in the texts. The persona selector is put in from
 * outside, and the widget finds its place by id.
 */
import { APP_YEAR_SHORT } from '../../core/constants/appConstants.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVFunCaptchaView.css';

/** Says why there is a captcha, and has room for the vendor's widget. */
export class QVFunCaptchaView extends KXView {
  /** The id of the element that takes the widget. */
  static readonly WIDGET_ID = 'funCaptchaDiv';

  /**
   * These three are set in `_generate`, so they must not be read before it has run.
   */
  private __personaSelector!: HTMLElement;
  private __title!: HTMLElement;
  private __body!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-fun-captcha.qv-content-container',
      { id: 'FunCaptchaRequired' },
      el(
        'div.qv-content',
        (this.__personaSelector = el('div.qv-fun-captcha--persona')),
        el(
          'section.qv-fun-captcha--captcha',
          (this.__title = el('h1')),
          (this.__body = el('p')),
          el('div.qv-fun-captcha--widget', { id: QVFunCaptchaView.WIDGET_ID }),
        ),
      ),
    );
  }

  /**
   * The texts come after `super.init()` because they need the elements that `_generate` has made.
   */
  override init(): void {
    super.init();
    this.__title.textContent = services.Localization.localize('navbar.label.captcha');
    this.__body.textContent = services.Localization.localize('captcha.info.body', [APP_YEAR_SHORT]);
  }

  /**
   * The class goes on only here, so a screen without a selector keeps its plain styling.
   */
  appendPersonaSelector(view: KXView): void {
    this.addClass('has-persona-selector');
    this.addSubview(view, this.__personaSelector);
  }
}
