/*
 * Shows the event with its tiers and the time left, and opens a popup with the rewards of a tier.
 * The view model holds the event, the view draws it, and a clock that runs between appearing and
 * disappearing has the view renew the time left. The first load and a reload treat failure
 * differently: the one gives a message and may leave the screen, the other quietly keeps the
 * former event. The view reports a wish for reward details with an id, which is then looked up in
 * the view model's event, so view and view model have to agree on the event.
 */
import { ScreenClock } from '../../../../core/base/ScreenClock.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { handleCritical, tell } from '../../../../ui/popups/messages.ts';
import { QVRewardSelectionChoiceViewController } from '../../../../objectives/screens/pass/choice/QVRewardSelectionChoiceViewController.ts';
import { services } from '../../../../registries.ts';
import { KXViewController } from '../../../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import { QVVorthalViewModel } from '../QVVorthalViewModel.ts';
import { QVVorthalTierView } from './QVVorthalTierView.ts';
import { QVVorthalView } from './QVVorthalView.ts';

const { NEGATIVE } = UINotificationType;

/** The offline squad matches. They are played on a console; here one sees how it goes. */
export class QVVorthalViewController extends KXViewController<QVVorthalView> {
  private readonly vm = new QVVorthalViewModel(services.Vorthal);
  private readonly countdown = new ScreenClock(MS_PER_SECOND, () => this.getView().showTimeLeft());

  protected override _getViewInstanceFromData(): QVVorthalView {
    return new QVVorthalView();
  }

  protected override _getTelemetryId(): string {
    return 'Vorthal Mode';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.vorthal');
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    this.getView().addTarget(this, this.onSelectRewardInfo, QVVorthalTierView.Event.REWARDS_INFO);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    // The answer isn't awaited, so the clock can tick before the view has been given an event.
    void this.requestEventData();
    this.countdown.start();
  }

  /** Without an answer the former standing stays. */
  override async loadAnew(): Promise<void> {
    // Read before the request, so that this very event can be put back if the answer brings none.
    const { currentEvent } = this.vm;
    const { data } = await resultOf(this.vm.requestEvent());
    if (data?.event) this.getView().refresh(data.event);
    else this.vm.currentEvent = currentEvent; // its rewards can still be looked at
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.countdown.stop();
  }

  override dealloc(): void {
    // The clock's callback reaches for the view, so the clock goes before the base class takes the
    // screen down.
    this.countdown.dealloc();
    this.vm.dealloc();
    super.dealloc();
  }

  private async requestEventData(): Promise<void> {
    const answer = await resultOf(this.vm.requestEvent());
    // A successful answer without an event is treated like a failure, as there would be nothing to
    // show.
    if (answer.success && answer.data?.event) {
      this.getView().setEvent(answer.data.event);
      return;
    }
    tell(NEGATIVE, 'vorthal.loaderror');
    // The screen is left only if `handleCritical` hasn't dealt with the answer itself. As the user
    // may have gone elsewhere during the request, there may be no navigation controller any more.
    if (!handleCritical(answer)) this.getNavigationController()?.popViewController(true);
  }

  private onSelectRewardInfo(_view: object, _event: string, { id }: { readonly id: number }): void {
    // The id is that of an award set, not a tier's level. If several tiers share it, the first one
    // is shown.
    const tier = this.vm.currentEvent?.prizeTiers.find(({ awardSetId }) => awardSetId === id);
    if (!tier) {
      tell(NEGATIVE, 'notification.vrtm.rewardsInfoFailed');
      return;
    }
    const popup = new QVRewardSelectionChoiceViewController([tier.rewardSet]);
    popup.setTitleText(services.Localization.localize('gamemodeshub.vrtm.rewards.title', [String(id)]));
    popup.setClaimableState(false);
    gPopupClickShield.setActivePopup(popup);
  }
}
