/*
 * Shows the details of one squad player at a time, with a panel for the biography and the way on.
 * The slot can come from outside through `setSlot`, or from the user leafing through the details
 * view, which arrives in `_eIndexChanged` and is also reported to the delegate. Both ways end in
 * `currentSlot`, from which `render` draws. That field outlasts a disappearance, so the same
 * player is back when the screen appears again.
 */
import { getAppMain } from '../../../core/appMain.ts';
import { UINotificationType } from '../../../core/constants/interfaceEnums.ts';
import { QVItemDetailsView } from '../../../itemdetails/QVItemDetailsView.ts';
import { QVNullItemEntity } from '../../../items/records/QVNullItemEntity.ts';
import { controllers, services } from '../../../registries.ts';
import type { QVSquadEntity } from '../../../squads/data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../../../squads/data/records/QVSquadSlotEntity.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { QVSlotSelectPanelView } from './QVSlotSelectPanelView.ts';
import type { SlotIterationDelegate } from './SlotIterationDelegate.ts';
import { SHOWN_SLOTS } from './StarterSquadOverviewViewController.ts';
import { tell } from '../../../ui/popups/messages.ts';

/** Shows the players of a new club's first squad one by one. */
export class StarterSquadSlotSelectionViewController extends KXViewController<QVItemDetailsView> {
  private slots: readonly QVSquadSlotEntity[] = [];
  /** The slot that is shown; none until the user has chosen one. */
  private currentSlot: QVSquadSlotEntity | undefined;
  private readonly _panelView = new QVSlotSelectPanelView();
  private slotIterationDelegate: SlotIterationDelegate | undefined;

  initWithSquad(squad: QVSquadEntity): void {
    if (this.initialized) return;
    // Cut to the same number of slots that react on the pitch, so leafing cannot reach a player
    // who cannot be chosen there.
    this.slots = squad.getPlayers().slice(0, SHOWN_SLOTS);
    this.init();
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this._panelView.init();
    this._panelView.getSlotSelectButton().addTarget(this, this._eContinueSelected, EventType.TAP);
    this._panelView.getPlayerBioButton().addTarget(this, this._ePlayerBioSelected, EventType.TAP);
    this.getView().addClass('onboarding-detail-view');
    this.getView().appendPanel(this._panelView);
    this.getView().addTarget(this, this._eIndexChanged, QVItemDetailsView.Event.INDEX_CHANGE);
  }

  protected override _getViewInstanceFromData(): QVItemDetailsView {
    return new QVItemDetailsView();
  }

  setSlotIterationDelegate(delegate: SlotIterationDelegate): void {
    this.slotIterationDelegate = delegate;
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(false);
    this.render();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    // Clears the items while the screen is away; `viewDidAppear` renders them again from
    // `currentSlot`.
    this.getView().resetItems();
  }

  setSlot(index: number): void {
    const slot = this.slots[index];
    // An index without a player, or the slot already shown, changes nothing. The lookup goes by
    // position in the list while `render` passes the slot's own `index`, so the two have to agree.
    if (!slot || slot === this.currentSlot) return;
    this.currentSlot = slot;
    const { gender } = slot.item;
    // The gender goes along because the label can differ by it in some languages.
    const label = services.Localization.localize('extendedPlayerInfo.general.playerBio', [], { gender });
    this._panelView.getPlayerBioButton().setText(label);
    this._panelView.togglePlayerBio(true);
    this.render();
  }

  override dealloc(): void {
    this._panelView.dealloc();
    this.slotIterationDelegate = undefined;
    super.dealloc();
  }

  private render(): void {
    const { currentSlot } = this;
    // Before the first choice a single null item fills the view, and the panel shows its hint.
    if (!currentSlot) this.getView().render([new QVNullItemEntity()], 0);
    else {
      this.getView().render(
        this.slots.map(({ item }) => item),
        currentSlot.index,
      );
    }
  }

  private _eIndexChanged(_view: object, _event: string, { index }: { index: number }): void {
    // Stops an echo. After a tap on slot 4 of the pitch, `currentSlot` is 4, and a report of index
    // 4 ends here; leafing on to 5 differs, so the slot changes and the pitch is told.
    if (index === this.currentSlot?.index) return;
    this.setSlot(index);
    this.slotIterationDelegate?.setSlot(this, index);
  }

  private _ePlayerBioSelected(): void {
    const item = this.currentSlot?.item;
    // Covers the case of no chosen slot too, as `item` is then undefined. An item without metadata
    // has no biography to open, so the user gets a message instead.
    if (!item?.isValid() || !item.isPlayer() || !item.getMetaData()) {
      tell(UINotificationType.NEGATIVE, 'playerbio.unavailable');
      return;
    }
    const screen = new controllers.QVPlayerBioViewController();
    screen.initWithItem(item);
    this.getNavigationController()?.pushViewController(screen);
  }

  private _eContinueSelected(): void {
    getAppMain().getLoginController()?.login(true);
  }
}
