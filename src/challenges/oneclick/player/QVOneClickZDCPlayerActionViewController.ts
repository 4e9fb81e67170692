/*
 * Runs the menu of a single player and reports what was picked through observables. The item is
 * set first, a deselect option may be added before the popup appears, and viewDidAppear then fills
 * the view from both. Bio and deselect requests are only passed on, so closing the menu is up to
 * the observer. The favourite is handled here: it is toggled through the item action controller,
 * and observers hear of it only after that has succeeded.
 */
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { QVItemActionController } from '../../../itemdetails/actions/QVItemActionController.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { BasePopupViewController } from '../../../ui/popups/BasePopupViewController.ts';
import { QVOneClickZDCPlayerActionView } from './QVOneClickZDCPlayerActionView.ts';

/** The menu of one player. Whoever opens it does what the user asks for, except for the favourites. */
export class QVOneClickZDCPlayerActionViewController extends BasePopupViewController<QVOneClickZDCPlayerActionView> {
  readonly onPlayerBioRequested = new KXObservable<[item: QVItemEntity]>();
  readonly onFavouriteToggled = new KXObservable<[item: QVItemEntity]>();
  readonly onDeselectRequested = new KXObservable<[item: QVItemEntity]>();
  private readonly itemActionController = new QVItemActionController();
  private item: QVItemEntity | undefined;
  private showDeselect = false;

  initWithItem(item: QVItemEntity): void {
    // A second call is ignored as a whole, so the menu keeps its first player and the action
    // controller is not set up twice.
    if (this.initialized) return;
    this.item = item;
    this.itemActionController.init();
    this.modalDisplayDimensions = { width: '194px' };
    this.init();
  }

  /** To be called before the popup is shown. */
  enableDeselectOption(): void {
    // Only sets a flag, which is read once when the popup appears. Setting it later leaves the
    // button hidden.
    this.showDeselect = true;
  }

  protected override _getViewInstanceFromData(): QVOneClickZDCPlayerActionView {
    return new QVOneClickZDCPlayerActionView();
  }

  protected override _getTelemetryId(): string {
    return 'ZDC - One Click Player Action';
  }

  override viewDidLoad(): void {
    super.viewDidLoad();
    const { PLAYER_BIO, FAVOURITE, DESELECT, CANCEL } = QVOneClickZDCPlayerActionView.Event;
    const view = this.getView();
    view.addTarget(this, () => this.item && this.onPlayerBioRequested.notify(this.item), PLAYER_BIO);
    view.addTarget(this, this.toggleFavourite, FAVOURITE);
    view.addTarget(this, () => this.item && this.onDeselectRequested.notify(this.item), DESELECT);
    view.addTarget(this, this.closePopup, CANCEL);
  }

  override viewDidAppear(): void {
    const { item } = this;
    if (item) {
      const view = this.getView();
      view.setItem(item);
      view.setDeselectDisplay(this.showDeselect);
      // Both conditions must hold: with favourites enabled, a player in storage still gets no
      // favourite button.
      view.setFavouriteButtonDisplay(services.Item.isFavoritePlayersEnabled() && !item.isStorageItem());
      view.setFavouriteButtonLabel(item.isFavorite);
    }
    super.viewDidAppear();
  }

  override dealloc(): void {
    // The observables are released with the menu, so nobody is held by a popup that has gone.
    for (const request of [this.onPlayerBioRequested, this.onFavouriteToggled, this.onDeselectRequested]) {
      request.dealloc();
    }
    this.itemActionController.dealloc();
    super.dealloc();
  }

  private async toggleFavourite(): Promise<void> {
    const { item } = this;
    if (!item) return;
    // The menu stays open while the answer is awaited. If it fails, nothing is announced and the
    // menu remains, so the user can try again or cancel.
    const { success } = await resultOf(this.itemActionController.toggleFavorite(item));
    if (!success) return;
    // Observers are told before the popup starts to close, so they can still react while the menu
    // exists.
    this.onFavouriteToggled.notify(item);
    this.closePopup();
  }
}
