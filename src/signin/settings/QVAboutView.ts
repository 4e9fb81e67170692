/*
 * Lays out the mark, the game's name, the version and the help texts. The localized texts are
 * written in `init` as markup that has passed through `keepLinksOnly`; the version comes
 * separately through `setVersion`, as plain text.
 */
import { APP_YEAR_SHORT } from '../../core/constants/appConstants.ts';
import { keepLinksOnly } from '../../core/utils/markup.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVAboutView.css';

/** Which game the app belongs to, who to ask for help, and the app's version. */
export class QVAboutView extends KXView {
  private __gameName!: HTMLElement;
  private __messages!: readonly [HTMLElement, HTMLElement, HTMLElement];
  private __support!: HTMLElement;
  private __version!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.__messages = [el('p'), el('p'), el('p')];
    return el(
      'div.qv-about.qv-content-container',
      el(
        'div.qv-content',
        el('i.k-mark'),
        (this.__gameName = el('h1')),
        (this.__version = el('p.qv-about--version')),
        ...this.__messages,
        (this.__support = el('p')),
      ),
    );
  }

  /** The texts may hold links. */
  override init(): void {
    super.init();
    const { Localization } = services;
    // Pairing elements with texts lets one loop write them all, so a text added to this list goes
    // through the same filter.
    const texts: [HTMLElement, string][] = [
      [this.__gameName, Localization.localize('about.gamename', [APP_YEAR_SHORT])],
      [this.__messages[0], Localization.localize('about.message1.mobile')],
      [this.__messages[1], Localization.localize('about.message2')],
      [this.__messages[2], Localization.localize('about.message3')],
      [this.__support, Localization.localize('about.support')],
    ];
    // `textContent` would show a link's tags as characters, so the texts have to go in as markup.
    for (const [element, markup] of texts) element.innerHTML = keepLinksOnly(markup);
  }

  setVersion(version: string): void {
    // `1.2.3` shows as `v1.2.3`.
    this.__version.textContent = `v${version}`;
  }
}
