/*
 * Fills the preview with its texts and the picture for the id it was given, and has its parent
 * close it when the exit button is tapped. `initWithImage` stores the id before `init`, and
 * `viewDidAppear` uses it to start the load.
 */
import { services } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { QVZDCRewardPreviewView } from './QVZDCRewardPreviewView.ts';

/** Shows what a set pays, over the hub. */
export class QVZDCRewardPreviewViewController extends KXViewController<QVZDCRewardPreviewView> {
  private previewImageId = '';

  initWithImage(id: string): void {
    // Once initialised, another id is ignored; a different picture needs a new controller.
    if (this.initialized) return;
    this.previewImageId = id;
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().getExitBtn().addTarget(this, this._eExitTapped, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVZDCRewardPreviewView {
    return new QVZDCRewardPreviewView();
  }

  override viewDidAppear(): void {
    const view = this.getView();
    view.setTitle(services.Localization.localize('zdc.sets.preview.title'));
    view.setErrorMessage(services.Localization.localize('zdc.sets.preview.errormessage'));
    view.setImage(this.previewImageId);
    super.viewDidAppear();
  }

  private _eExitTapped(): void {
    // The parent presented this screen, so the parent dismisses it; without one, the tap does
    // nothing.
    this.getParentViewController()?.dismissViewController(true);
  }
}
