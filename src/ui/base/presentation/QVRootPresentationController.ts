import { QVPresentationController } from './QVPresentationController.ts';

/** Presents a top-level screen, which fills the app's root view. */
export class QVRootPresentationController extends QVPresentationController {
  override presentInContainerContext(): void {
    const view = this.presentedViewController.getView();
    Object.assign(view.getRootElement().style, { width: '100%', height: '100%' });
    this.insertView(view, this.presentingViewController.getView());
  }
}
