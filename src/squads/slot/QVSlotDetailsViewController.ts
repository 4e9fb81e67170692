/*
 * Keeps the cards of a squad's places and the panel below them in step. An iterator shared with
 * the panel holds the current place; it moves through setSlot, a swipe or a search opened from the
 * panel. Setting a squad replaces the observed one and refills the iterator. From there renderView
 * redraws cards and panel, while renderCurrent replaces the title and panel alone. Moves made by
 * the user are announced through onSlotChange.
 */
import type { QVZDCChallengeEntity } from '../../challenges/data/QVZDCChallengeEntity.ts';
import { KXIterator } from '../../core/base/KXIterator.ts';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { QVQuickListPanelViewController } from '../../itemdetails/listing/QVQuickListPanelViewController.ts';
import { QVItemDetailsView } from '../../itemdetails/QVItemDetailsView.ts';
import { services } from '../../registries.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import type { QVSquadEntity, SquadChange } from '../data/records/QVSquadEntity.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import { QVSlotActionPanelViewController } from './QVSlotActionPanelViewController.ts';
import { QVZDCBrickActionPanelView } from './QVZDCBrickActionPanelView.ts';
import { listSlots, renewSlots } from './slots.ts';

const { INDEX_CHANGE } = QVItemDetailsView.Event;

/** The places of a squad as large cards to swipe through, and below them what can be done with the shown one. */
export class QVSlotDetailsViewController extends KXViewController<QVItemDetailsView> {
  /** Tells that the user has gone on to another place. */
  readonly onSlotChange = new KXObservable<[change: { readonly slot?: QVSquadSlotEntity }]>();
  private squad: QVSquadEntity | undefined;
  private challenge: QVZDCChallengeEntity | undefined;
  /** A search for someone to fill a place moves it on too. */
  private readonly iterator = new KXIterator<QVSquadSlotEntity>();
  /**
   * One form serves all the panels in turn, so it is released in dealloc and not in removePanel.
   */
  private readonly quickListPanel = new QVQuickListPanelViewController();
  /**
   * A custom brick gets a bare view and other places a controller; both offer dealloc, which is
   * all that removePanel needs.
   */
  private panel: QVSlotActionPanelViewController | QVZDCBrickActionPanelView | undefined;

  initWithSquad(squad: QVSquadEntity, slotIndex: number): void {
    if (this.initialized) return;
    // The squad is taken before init, so the iterator already has its place when the view is first
    // drawn.
    this.takeSquad(squad, slotIndex);
    this.init();
  }

  initWithZDCChallenge(challenge: QVZDCChallengeEntity, slotIndex: number): void {
    if (this.initialized) return;
    this.challenge = challenge;
    // A challenge may come without a squad; the iterator then stays empty and renderView returns
    // early.
    if (challenge.squad) this.takeSquad(challenge.squad, slotIndex);
    this.init();
    this.getView().addClass('zdc');
  }

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.getView().addTarget(this, this.eIndexChange, INDEX_CHANGE);
  }

  protected override _getViewInstanceFromData(): QVItemDetailsView {
    return new QVItemDetailsView();
  }

  override getNavigationTitle(): string {
    const { Localization } = services;
    const item = this.iterator.current()?.item;
    const form = item ? { gender: item.gender } : {};
    return item?.isManager()
      ? Localization.localize('extendedPlayerInfo.header.manager', [], form)
      : Localization.localize('extendedPlayerInfo.header', [], form);
  }

  /** A challenge stays with its squad. */
  setSquad(squad: QVSquadEntity): void {
    if (!this.challenge) this.takeSquad(squad, 0);
  }

  setSlot(slotIndex: number): void {
    // Moves the iterator even while the view is hidden; the drawing then waits for viewDidAppear.
    this.goTo(slotIndex);
    this.renderView();
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.renderView();
  }

  override viewWillDisappear(): void {
    super.viewWillDisappear();
    this.getView().resetItems();
  }

  override dealloc(): void {
    // The squad may live on after this controller and would otherwise go on calling it.
    this.squad?.onDataUpdated.unobserve(this);
    this.removePanel();
    this.quickListPanel.dealloc();
    this.onSlotChange.dealloc();
    super.dealloc();
  }

  private takeSquad(squad: QVSquadEntity, slotIndex: number): void {
    // Without this a change in the former squad would still redraw the view.
    this.squad?.onDataUpdated.unobserve(this);
    this.squad = squad;
    squad.onDataUpdated.observe(this, this.eSquadChanged);
    // The places go in first, as goTo looks for the index among them.
    this.iterator.resetCollection(listSlots(squad));
    this.goTo(slotIndex);
  }

  private goTo(slotIndex: number): void {
    // A place's own index can differ from its position in the list. If the list held places 0, 2
    // and 5, asking for 5 would set position 2.
    this.iterator.setIndex(this.iterator.indexOf(({ index }) => index === slotIndex));
  }

  private renderView(): void {
    const { squad, iterator } = this;
    if (!squad || !this.isViewDisplayed()) return;
    // Renews the places before they are read below, so that title, panel and cards agree on who
    // holds them.
    renewSlots(iterator, squad);
    this.renderCurrent();
    const view = this.getView();
    const slots = iterator.values();
    const items = slots.map(({ item }) => item);
    view.render(items, iterator.getIndex(), !squad.isTOTW(), slots);
    // Chemistry is set after the cards have been drawn and is left out for a TOTW squad.
    if (!squad.isTOTW()) view.setSlotChemistry(slots);
  }

  private renderCurrent(): void {
    const { squad, iterator, challenge } = this;
    this.getNavigationController()?.setNavigationTitle(this.getNavigationTitle());
    // Comes before the test for a place, so no panel of an earlier place stays when there is none
    // now.
    this.removePanel();
    const slot = iterator.current();
    if (!squad || !slot) return;
    if (slot.isCustomBrick()) {
      this.panel = new QVZDCBrickActionPanelView();
      this.panel.init();
      this.panel.render(slot);
      this.getView().appendPanel(this.panel);
      return;
    }
    // Made anew for each place, because a panel's controller keeps the item it was constructed
    // with.
    const panel = new QVSlotActionPanelViewController(squad, slot, iterator, this.quickListPanel, challenge);
    this.addChildViewController(panel);
    panel.init();
    // The search has moved the shared iterator by then, so announceSlot reads the place from
    // there.
    panel.onItemChange.observe(this, () => this.announceSlot());
    this.getView().appendPanel(panel.getView());
    this.panel = panel;
  }

  private removePanel(): void {
    this.panel?.dealloc();
    this.panel = undefined;
  }

  private announceSlot(): void {
    const slot = this.iterator.current();
    // Without a current place the observers get an empty object rather than no call.
    this.onSlotChange.notify(slot ? { slot } : {});
  }

  /** Whether the user has done it here, beside it or in a search: the card is that of whoever holds the place now. */
  private eSquadChanged(_: object, { slots }: SquadChange): void {
    // Changes that don't concern the places are ignored, which spares a redraw of all the cards.
    if (slots) this.renderView();
  }

  /** The cards have moved already. */
  private eIndexChange(_view: object, _event: string, { index }: { readonly index: number }): void {
    // Stops an event for the place already shown, which would rebuild the panel and announce a
    // move that didn't happen.
    if (index === this.iterator.getIndex()) return;
    this.iterator.setIndex(index);
    // Replaces title and panel but leaves the cards alone, since drawing them again would disturb
    // the swipe.
    this.renderCurrent();
    this.announceSlot();
  }
}
