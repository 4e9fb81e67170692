/*
 * Fills the gap of an unbuilt screen with a localized heading and text as soon as its view has
 * loaded, and turns the navigation on when it appears, under the title handed to the constructor.
 */
import { services } from '../../registries.ts';
import { el } from '../base/el.ts';
import { KXViewController } from '../base/KXViewController.ts';

/** Stands where a screen belongs that isn't built yet, and says so. */
export class MissingScreenViewController extends KXViewController {
  constructor(private readonly title: string) {
    super();
  }

  override viewDidLoad(): void {
    const { Localization } = services;
    const notice = el(
      'section.k-empty',
      el('h2', Localization.localize('navigation.missing.title')),
      el('p', Localization.localize('navigation.missing.text')),
    );
    this.getView().addClass('qv-content-container');
    this.getView().getRootElement().append(notice);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // Does nothing for a screen outside a navigation controller.
    this.getNavigationController()?.setNavigationVisibility(true);
  }

  override getNavigationTitle(): string {
    return this.title;
  }
}
