import { ListWithDetailsViewController } from '../../cards/lists/ListWithDetailsViewController.ts';
import { QVUndoDiscardViewController } from './QVUndoDiscardViewController.ts';

/** The quickly sold players on a tablet, with the details of one beside them. */
export class QVUndoDiscardSplitViewController extends ListWithDetailsViewController<QVUndoDiscardViewController> {
  constructor() {
    super(new QVUndoDiscardViewController());
  }
}
