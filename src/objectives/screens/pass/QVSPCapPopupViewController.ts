import { DwenCapType } from '../../../backend/wire/objectives.ts';
import { ScreenClock } from '../../../core/base/ScreenClock.ts';
import { MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { getNearestSecond } from '../../../core/utils/seconds.ts';
import { services } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVSPCapPopupView } from './QVSPCapPopupView.ts';

/** Says that the user earns no more season points, in the game mode or in the season, and until when as far as is known. */
export class QVSPCapPopupViewController extends BasePopupViewController<QVSPCapPopupView> {
  private readonly intervalController = new ScreenClock(MS_PER_SECOND, () => this.setDescription());

  constructor(
    /** Whether it is the game mode's limit. */
    private readonly isBrixCap: boolean,
    private readonly capType: DwenCapType,
  ) {
    super();
  }

  protected override _getViewInstanceFromData(): QVSPCapPopupView {
    return new QVSPCapPopupView();
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { Localization } = services;
    const view = this.getView();
    view.setTitle(Localization.localize(this.getTitleKey()));
    view.setConfirmButtonLabel(Localization.localize('common.dialog.ok'));
    view.addTarget(this, this.closePopup, QVSPCapPopupView.Event.CONFIRM);
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    if (!this.isBrixCap) return;
    this.intervalController.start();
    this.setDescription();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.intervalController.stop();
  }

  /** The season's limit isn't told again until its back end does so; the game mode's stays until it is over. */
  override closePopup(): void {
    if (!this.isBrixCap) services.Objectives.setJWSpCapType(DwenCapType.NOT_SET);
    this.intervalController.stop();
    super.closePopup();
  }

  override dealloc(): void {
    this.intervalController.dealloc();
    super.dealloc();
  }

  private getTitleKey(): string {
    if (this.isBrixCap) return 'view.popup.spCap.titleMode';
    return this.capType === DwenCapType.HOURLY_CAP ? 'view.popup.spCap.titleHourly' : 'view.popup.spCap.title';
  }

  private setDescription(): void {
    const { Localization, Objectives } = services;
    const resetTime = Objectives.getSpCapResetTime();
    if (resetTime <= 0) {
      Objectives.resetBrixSpCap();
      this.closePopup();
      return;
    }
    const remaining = Math.max(0, resetTime - getNearestSecond());
    const time = Localization.localizeTimeRemaining(remaining);
    this.getView().setDescription(Localization.localize('view.popup.spCap.timeRemain', [time]));
  }
}
