/*
 * Fills the story view from the bundle given to the constructor, once the view has loaded, and
 * closes the popup when the view sends EXIT. The bundle is only read.
 */
import { services } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import type { QVStoreBundleEntity } from '../../data/QVStoreBundleEntity.ts';
import { QVStoreBundleDetailsModalView } from './QVStoreBundleDetailsModalView.ts';

/** Tells a bundle's story. */
export class QVStoreBundleDetailsModalViewController extends BasePopupViewController<QVStoreBundleDetailsModalView> {
  constructor(private readonly bundle: QVStoreBundleEntity) {
    super();
  }

  protected override _getViewInstanceFromData(): QVStoreBundleDetailsModalView {
    return new QVStoreBundleDetailsModalView();
  }

  protected override _getTelemetryId(): string {
    return `Store - Bundle Story - Bundle ID: ${this.bundle.id}`;
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { Localization } = services;
    // The name and the description are keys to localized texts, so both go through localize before
    // they reach the view, while the picture's id is passed on as it is.
    const { packDesc, packName, pictureId } = this.bundle;
    const view = this.getView();
    view.setModalHeader(Localization.localize('store.bundle.story.title'));
    view.setName(Localization.localize(packName));
    view.setDescription(Localization.localize(packDesc));
    view.setArtAsset(pictureId);
    view.addTarget(this, this.closePopup, QVStoreBundleDetailsModalView.Event.EXIT);
  }
}
