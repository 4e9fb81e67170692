/*
 * Puts the choice view in a popup and keeps marks, footer and token warnings in step with two
 * settings, claimable and isAtTokenLimit. The options are built in viewDidAppear, which therefore
 * applies the warnings once more for a limit that was set earlier. A tapped option is marked, and
 * the confirm button switched on, only while claimable is true. EXIT and CONFIRM both just close
 * the popup here.
 */
import { services } from '../../../../registries.ts';
import { BasePopupViewController } from '../../../../ui/popups/BasePopupViewController.ts';
import type { JWRewardSetEntity } from '../../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardSelectionChoiceView } from './JWRewardSelectionChoiceView.ts';

const { CONFIRM, EXIT, OPTION_SELECT } = JWRewardSelectionChoiceView.Event;

/**
 * Has the user take one of several sets of rewards, or only look at them. Who opens it hears of the choice through the
 * view's CONFIRM event.
 */
export class JWRewardSelectionChoiceViewController extends BasePopupViewController<JWRewardSelectionChoiceView> {
  private claimable = true;
  private isAtTokenLimit = false;

  constructor(private readonly rewardSets: readonly JWRewardSetEntity[]) {
    super();
  }

  protected override _getViewInstanceFromData(): JWRewardSelectionChoiceView {
    return new JWRewardSelectionChoiceView(this.rewardSets);
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().setButtonText(services.Localization.localize('common.dialog.confirm'));
  }

  setTitleText(text: string): void {
    this.getView().setTitle(text);
  }

  setClaimableState(on: boolean): void {
    this.claimable = on;
    // The footer holds the confirm button, so hiding it leaves a popup that is for looking only.
    this.getView().toggleFooter(on);
  }

  setAtTokenLimit(on: boolean): void {
    this.isAtTokenLimit = on;
    this.updateTokenLimitWarnings();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    const view = this.getView();
    view.setupRewards(services.User.getUser()?.getCurrentPersonaGen4Console());
    // Has to follow setupRewards: before that no option has the id, and a warning set by
    // setAtTokenLimit is dropped.
    this.updateTokenLimitWarnings();
    view.addTarget(this, this.onButton, EXIT);
    view.addTarget(this, this.onButton, CONFIRM);
    view.addTarget(this, this.onOptionSelected, OPTION_SELECT);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    const view = this.getView();
    // Mirrors viewDidAppear with the same methods and events, so that appearing again doesn't
    // leave listeners registered twice.
    view.removeTarget(this, this.onButton, EXIT);
    view.removeTarget(this, this.onButton, CONFIRM);
    view.removeTarget(this, this.onOptionSelected, OPTION_SELECT);
  }

  private updateTokenLimitWarnings(): void {
    for (const { id, rewards } of this.rewardSets) {
      // One premium pass token is enough for the warning, even beside other rewards.
      const hasToken = rewards.some(({ isPremiumPassToken }) => isPremiumPassToken);
      this.getView().setTokenLimitWarning(id, this.isAtTokenLimit && hasToken);
    }
  }

  private onOptionSelected(view: JWRewardSelectionChoiceView, _event: string, { id }: { readonly id: number }): void {
    // Clearing first keeps at most one option marked. With claimable off, a tap leaves none marked
    // and the button off.
    view.clearSelectionClasses();
    if (this.claimable) view.selectRewardSet(id);
    view.getActionBtn().setInteractionState(this.claimable);
  }

  private onButton(): void {
    if (this.isViewDisplayed()) this.closePopup();
  }
}
