/*
 * Picks the texts for what has ended, puts them into the view and passes the tapped button on as
 * the popup's result. What follows from the answer is left to whoever observes `onExit`.
 */
import { services } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVSeasonalCampaignPopupView, type CampaignAnswer } from './QVSeasonalCampaignPopupView.ts';

/** The keys of the texts for what is over, without or with rewards that wait. */
const texts = {
  'season-campaign': {
    title: 'scmp.popup.campaignExpired.title',
    message: 'scmp.popup.campaignExpired.message',
    button: 'scmp.popup.campaignExpired.button',
  },
  'season-rewards': {
    title: 'scmp.popup.claimCampaignExpired.title',
    message: 'scmp.popup.claimCampaignExpired.message',
    button: 'scmp.popup.claimCampaignExpired.button',
  },
  'group-rewards': {
    title: 'scmp.popup.claimGroupExpired.title',
    message: 'scmp.popup.claimGroupExpired.message',
    button: 'scmp.popup.claimGroupExpired.button',
  },
} as const;
/**
 * Taken from the keys of `texts`, so a new entry there is accepted by the constructor at once, and
 * a type without texts doesn't compile.
 */
type CampaignPopupType = keyof typeof texts;

/** Says that a season or a group of objectives is over. Its result is the button that was tapped. */
export class QVSeasonalCampaignPopupViewController extends BasePopupViewController<
  QVSeasonalCampaignPopupView,
  CampaignAnswer
> {
  constructor(private readonly type: CampaignPopupType) {
    super();
  }

  protected override _getViewInstanceFromData(): QVSeasonalCampaignPopupView {
    return new QVSeasonalCampaignPopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { Localization } = services;
    // For 'group-rewards', for example, the title key is 'scmp.popup.claimGroupExpired.title'. The
    // cancel label is the same for each type.
    const { title, message, button } = texts[this.type];
    const { CONFIRM, CANCEL } = QVSeasonalCampaignPopupView.Event;
    const view = this.getView();
    view.setTitle(Localization.localize(title));
    view.setContent(Localization.localize(message));
    view.setConfirmButtonLabel(Localization.localize(button));
    view.setCancelButtonLabel(Localization.localize('common.dialog.cancel'));
    // Both events share one handler, because the name of the event is itself the answer.
    view.addTarget(this, this.onOptionButtonSelected, CONFIRM);
    view.addTarget(this, this.onOptionButtonSelected, CANCEL);
  }

  private onOptionButtonSelected(_view: object, answer: string): void {
    // The cast holds as long as this handler is registered for CONFIRM and CANCEL alone. Another
    // event would reach the observers as an answer they don't expect.
    this.onExit.notify(answer as CampaignAnswer);
  }
}
