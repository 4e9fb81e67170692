import { QVNavigationController } from '../../ui/navigation/QVNavigationController.ts';
import { QVTransferClubSearchViewController } from './QVTransferClubSearchViewController.ts';

/** The search for something to sell, where it stands beside the transfer list. */
export class QVTransferListNavigationController extends QVNavigationController {
  protected override _getRootControllerInstance(): QVTransferClubSearchViewController {
    return new QVTransferClubSearchViewController();
  }
}
