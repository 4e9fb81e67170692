/*
 * Shows the list of events and keeps their remaining time current. Each appearance asks the view
 * model for the events, and a list that the view can render starts a clock that ticks once a
 * second. When a tick finds nothing left to show, the clock stops and the events are asked for
 * again, which either starts it anew or ends in a message and a step back. A reload by loadAnew
 * goes past this path: it neither touches the clock nor leaves the screen.
 */
import { ScreenClock } from '../../../../core/base/ScreenClock.ts';
import { resultOf } from '../../../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../../../core/constants/appConstants.ts';
import { UINotificationType } from '../../../../core/constants/interfaceEnums.ts';
import { handleCritical, tell } from '../../../../ui/popups/messages.ts';
import { services } from '../../../../registries.ts';
import { KXViewController } from '../../../../ui/base/KXViewController.ts';
import { QVSocialViewModel } from '../QVSocialViewModel.ts';
import { QVSocialView } from './QVSocialView.ts';

/** The events of the social mode, which is played on a console or a PC. */
export class QVSocialViewController extends KXViewController<QVSocialView> {
  private readonly vm = new QVSocialViewModel(services.Social);
  private readonly countdown = new ScreenClock(MS_PER_SECOND, () => this.showTimeLeft());

  protected override _getViewInstanceFromData(): QVSocialView {
    return new QVSocialView();
  }

  protected override _getTelemetryId(): string {
    return 'Social';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.social');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    void this.requestEventData();
  }

  /** Without an answer the former events stay. */
  override async loadAnew(): Promise<void> {
    const { data } = await resultOf(this.vm.requestEvents());
    if (data?.eventList) this.getView().render(data.eventList);
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.countdown.stop();
  }

  override dealloc(): void {
    this.countdown.dealloc();
    this.vm.dealloc();
    super.dealloc();
  }

  /** After the last event the next ones are asked for, once. */
  private showTimeLeft(): void {
    if (this.getView().showTimeLeft()) return;
    // Stopped before the request, or the next tick would send another one while the answer is
    // still on its way.
    this.countdown.stop();
    void this.requestEventData();
  }

  private async requestEventData(): Promise<void> {
    const answer = await resultOf(this.vm.requestEvents());
    // A list of which render shows nothing counts as a failure too, which keeps an outdated answer
    // from starting request after request.
    if (answer.data?.eventList && this.getView().render(answer.data.eventList)) {
      this.countdown.start();
      return;
    }
    tell(UINotificationType.NEGATIVE, 'social.loaderror');
    // When handleCritical takes the answer on, the screen stays where it is.
    if (!handleCritical(answer)) this.getNavigationController()?.popViewController(true);
  }
}
