import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { BasePopupViewController } from '../../ui/popups/BasePopupViewController.ts';
import { QVZDCConfirmSubmissionPopupView } from './QVZDCConfirmSubmissionPopupView.ts';

/** The answers with which the squad is handed in; with the second one nobody is asked again. */
const SUBMIT_EVENTS = textEnum({ SUBMIT: 'submit', SUBMIT_IGNORE: 'submit-ignore' });
type SubmitEvent = EnumValue<typeof SUBMIT_EVENTS>;

/** Asks whether a squad is to be handed in with players who stand in others, too. */
export class QVZDCConfirmSubmissionPopupViewController extends BasePopupViewController<
  QVZDCConfirmSubmissionPopupView,
  SubmitEvent
> {
  static readonly SUBMIT_EVENTS = SUBMIT_EVENTS;

  constructor(private readonly playerNames: readonly string[] = []) {
    super();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    const view = this.getView();
    view.getSubmitBtn().addTarget(this, () => this.onExit.notify(SUBMIT_EVENTS.SUBMIT), EventType.TAP);
    view.getSubmitIgnoreBtn().addTarget(this, () => this.onExit.notify(SUBMIT_EVENTS.SUBMIT_IGNORE), EventType.TAP);
    view.getCancelBtn().addTarget(this, () => this.closePopup(), EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVZDCConfirmSubmissionPopupView {
    return new QVZDCConfirmSubmissionPopupView(this.playerNames);
  }
}
