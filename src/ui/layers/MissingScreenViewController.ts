import { services } from '../../registries.ts';
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import { KXViewController } from '../base/KXViewController.ts';

class MissingScreenView extends KXView {
  protected override _generate(): HTMLElement {
    const { Localization } = services;
    return el(
      'div.qv-content-container',
      el(
        'section.k-empty',
        el('h2', Localization.localize('navigation.missing.title')),
        el('p', Localization.localize('navigation.missing.text')),
      ),
    );
  }
}

/** Stands where a screen belongs that isn't built yet, and says so. */
export class MissingScreenViewController extends KXViewController<MissingScreenView> {
  constructor(private readonly title: string) {
    super();
  }

  protected override _getViewInstanceFromData(): MissingScreenView {
    return new MissingScreenView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true);
  }

  override getNavigationTitle(): string {
    return this.title;
  }
}
