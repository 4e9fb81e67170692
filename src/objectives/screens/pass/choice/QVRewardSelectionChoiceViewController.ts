import type { QVRewardSetEntity } from '../../../../items/rewards/QVRewardSetEntity.ts';
import { services } from '../../../../registries.ts';
import { holdTaps } from '../../../../ui/base/presentation/holdTaps.ts';
import { BasePopupViewController } from '../../../../ui/popups/BasePopupViewController.ts';
import { QVRewardSelectionChoiceView } from './QVRewardSelectionChoiceView.ts';

const NONE = -1;

/**
 * Lets the user look at sets of rewards and, unless it is only a preview, take one. Whoever asks listens to the view's
 * event `CONFIRM`.
 */
export class QVRewardSelectionChoiceViewController extends BasePopupViewController<QVRewardSelectionChoiceView> {
  private claimable = true;
  private selectedRewardId = NONE;
  private titleText = '';

  constructor(private readonly rewardSets: readonly QVRewardSetEntity[]) {
    super();
  }

  protected override _getViewInstanceFromData(): QVRewardSelectionChoiceView {
    return new QVRewardSelectionChoiceView(this.rewardSets);
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().setButtonText(services.Localization.localize('common.dialog.confirm'));
  }

  setTitleText(text: string): void {
    this.titleText = text;
    this.getView().setTitle(text);
  }

  setDescriptionText(text: string): void {
    this.getView().setDescription(text);
  }

  /** Without it, the sets can only be looked at. */
  setClaimableState(claimable: boolean): void {
    this.claimable = claimable;
    this.getView().toggleFooter(claimable);
  }

  /** Whoever asks has registered by now, and hears of an event before the popup closes. */
  override viewDidAppear(): void {
    super.viewDidAppear();
    const { BACK, EXIT, CONFIRM, OPTION_SELECT } = QVRewardSelectionChoiceView.Event;
    const view = this.getView();
    view.addTarget(this, this.onBack, BACK);
    view.addTarget(this, this.onLeave, EXIT);
    view.addTarget(this, this.onLeave, CONFIRM);
    view.addTarget(this, this.onOptionSelected, OPTION_SELECT);
    const [only, ...others] = this.rewardSets;
    if (!only || others.length > 0) return;
    this.selectedRewardId = only.id;
    view.selectedId = only.id;
    if (only.rewards.length > 0) view.expandRewardSet(0, only);
    view.getBackBtn().setDisplay(false);
    this.updateActionButton();
  }

  private updateActionButton(): void {
    this.getView()
      .getActionBtn()
      .setInteractionState(this.claimable && this.selectedRewardId !== NONE);
  }

  private onOptionSelected(_view: object, _event: string, { id }: { readonly id: number }): void {
    const view = this.getView();
    this.selectedRewardId = id;
    view.clearSelectionClasses();
    if (this.claimable) view.selectRewardSet(id);
    const position = this.rewardSets.findIndex((set) => set.id === id);
    const set = this.rewardSets[position];
    if (set && set.rewards.length > 0) view.expandRewardSet(position, set);
    this.updateActionButton();
    holdTaps(view.getRootElement()); // the button that takes them may lie where the option lay
  }

  private onBack(): void {
    const view = this.getView();
    view.setTitle(this.titleText);
    view.resetRewardsCarousel();
    view.resetRewardList();
    view.clearExpandedClasses();
    this.updateActionButton();
  }

  /** It may have been closed by whoever heard of the event first. */
  private onLeave(): void {
    if (this.isViewDisplayed()) this.closePopup();
  }
}
