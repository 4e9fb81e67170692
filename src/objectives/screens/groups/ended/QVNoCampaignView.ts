/*
 * Shows a fixed title and description for the time between seasons. The view raises no events, and
 * its texts come from the localization service that its creator hands in.
 */
import type { KXLocalizationService } from '../../../../core/texts/KXLocalizationService.ts';
import { el } from '../../../../ui/base/el.ts';
import { KXView } from '../../../../ui/base/KXView.ts';
import './seasonEnded.css';

/** Says that there is no season now. */
export class QVNoCampaignView extends KXView {
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private readonly localization: KXLocalizationService;

  constructor({ localization }: { readonly localization: KXLocalizationService }) {
    super();
    this.localization = localization;
  }

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-no-campaign-view',
      (this.__title = el('h1.qv-no-campaign-view--title')),
      (this.__description = el('p.qv-no-campaign-view--description')),
    );
  }

  override init(): void {
    super.init();
    // The texts are written after super.init(), because both elements must have been assigned by
    // _generate() before they are used.
    this.__title.textContent = this.localization.localize('scmp.nocampaign.title');
    this.__description.textContent = this.localization.localize('scmp.nocampaign.description');
  }
}
