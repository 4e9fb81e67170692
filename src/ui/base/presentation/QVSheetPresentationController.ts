/*
 * Moves the presented controller's view into a newly made sheet, set up from that controller's
 * modal settings, and sends the sheet's press events to `_eDismiss`.
 */
import { QVPresentationController } from './QVPresentationController.ts';
import { QVSheetView } from './QVSheetView.ts';

/** Presents on a panel that rises from the bottom. */
export class QVSheetPresentationController extends QVPresentationController {
  override presentInSheetModal(): void {
    const presented = this.presentedViewController;
    const sheet = new QVSheetView();
    sheet.init();
    sheet.setSheetTitle(presented.modalSheetTitle);
    sheet.setStyle(presented.modalSheetDetent);
    sheet.addSheetSubview(presented.getView());
    sheet.layoutSubviews();
    // With the flag off, a tap beside the panel isn't passed to `_eDismiss`.
    if (presented.modalCanDismissFromShield) sheet.addTarget(this, this._eDismiss, QVSheetView.Event.SHIELDPRESS);
    sheet.addTarget(this, this._eDismiss, QVSheetView.Event.EXITPRESS);
    this.insertDialog(sheet);
  }
}
