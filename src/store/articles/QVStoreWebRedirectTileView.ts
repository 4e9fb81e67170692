import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';

/** Leads to the web app, where points can be bought. */
export class QVStoreWebRedirectTileView extends QVTileView {
  override init(): void {
    super.init();
    const { Localization } = services;
    this.title = Localization.localize('storehub.label.webRedirect');
    this.setContent(el('p', Localization.localize('storehub.subtitle.webRedirect')));
  }
}
