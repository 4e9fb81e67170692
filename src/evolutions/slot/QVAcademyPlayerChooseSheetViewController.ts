import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';
import { QVAcademyPlayerChooseSheetView } from './QVAcademyPlayerChooseSheetView.ts';

/** Its result is an event of its view, when the user has chosen one. */
export class QVAcademyPlayerChooseSheetViewController extends BasePopupViewController<
  QVAcademyPlayerChooseSheetView,
  string
> {
  protected override _getViewInstanceFromData(): QVAcademyPlayerChooseSheetView {
    return new QVAcademyPlayerChooseSheetView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    for (const event of Object.values(QVAcademyPlayerChooseSheetView.Event)) {
      this.getView().addTarget(this, () => this.onExit.notify(event), event);
    }
  }
}
