import { EventType } from '../../ui/base/EventType.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { el } from '../../ui/base/el.ts';
import { Glides } from '../pitch/Glides.ts';
import { LOW_HEIGHT } from '../../ui/style/windowHeights.ts';
import { TapArea } from '../../ui/controls/carousel/TapArea.ts';
import type { Pointer } from '../pitch/QVDragDropUtils.ts';
import type { QVSquadPitchView } from '../pitch/QVSquadPitchView.ts';
import { QVSquadSlotDockView } from './QVSquadSlotDockView.ts';
import type { QVSquadTabButtonControl } from './QVSquadTabButtonControl.ts';

/** In milliseconds. */
const HOLD_TIME = 400;

interface Shelved {
  readonly dock: QVSquadSlotDockView;
  readonly tab: QVSquadTabButtonControl;
}

/**
 * The docks below a pitch, of which one at most is open, and the tabs that open them. The pitch takes the room that an open
 * dock leaves it, so that nobody is covered.
 */
export class DockShelf extends KXView {
  private __tabs!: HTMLElement;
  private __handle!: HTMLElement;
  private handleArea: TapArea | undefined;
  private readonly docks = new Map<string, Shelved>();
  private readonly glides = new Glides();
  /** Where the tabs are while a card is dragged, each and all. */
  private tabAreas = new Map<string, DOMRect>();
  private tabsArea = new DOMRect();
  /** A card that comes from a dock passes the tabs on its way to the pitch, and they mustn't answer. */
  private isFromPitch = false;
  /** The dock whose tab the dragged card is over, and the wait for it to open. */
  private reachedArea: string | undefined;
  private holdTimer = 0;
  private openArea: string | undefined;
  /** The dock that the handle opens. */
  private lastArea = '';
  /** An open dock then leaves the players too little room. */
  private isLow = window.innerHeight <= LOW_HEIGHT;
  /** The dock that was open when the window became low. */
  private areaBefore: string | undefined;

  constructor(
    private readonly pitch: QVSquadPitchView,
    /** Slots have moved with a dock. */
    private readonly onRearranged: () => void,
  ) {
    super();
  }

  protected override _generate(): HTMLElement {
    this.__handle = el('div.qv-squad-dock-shelf--handle', { ariaHidden: 'true' }); // the tabs do the same
    return el('div.qv-squad-dock-shelf', (this.__tabs = el('div.qv-squad-dock-shelf--tabs', this.__handle)));
  }

  override init(): void {
    super.init();
    this.handleArea = new TapArea(this.__handle, () => this.toggleDock(this.openArea ?? this.lastArea));
    this._addListener(EventType.TOUCHEND, this.__handle, this.onPulled);
    window.addEventListener('resize', this.onResize);
  }

  /** A tab without a dock is for its owner to listen to. */
  addTab(tab: QVSquadTabButtonControl): void {
    this.addSubview(tab, this.__tabs);
    this.layoutSubviews();
  }

  addDock(area: string, dock: QVSquadSlotDockView, tab: QVSquadTabButtonControl): void {
    this.docks.set(area, { dock, tab });
    this.lastArea ||= area;
    tab.setArrowDirection('up');
    this.addTab(tab);
    this.addSubview(dock);
    this.layoutSubviews();
  }

  /** Opens the dock or, when it is open, closes it. */
  toggleDock(area: string): void {
    if (area === this.openArea) this.closeDocks();
    else this.openDock(area);
  }

  /** A dock that is open gives its place to the other. */
  openDock(area: string): void {
    const shelved = this.docks.get(area);
    if (!shelved || area === this.openArea || this.isMoving()) return;
    const time = this.openArea === undefined ? QVSquadSlotDockView.MOVE_TIME : 0;
    this.rearrange(time, () => {
      this.getOpenDock()?.close(undefined, time);
      shelved.dock.open(this.onArranged, time);
      this.pitch.addClass('cramped');
    });
    this.setOpenArea(area);
  }

  closeDocks(): void {
    const dock = this.getOpenDock();
    if (!dock || this.isMoving()) return;
    this.rearrange(QVSquadSlotDockView.MOVE_TIME, () => {
      dock.close(this.onArranged);
      this.pitch.removeClass('cramped');
    });
    this.setOpenArea(undefined);
  }

  /** Takes note of where everything is, for a drag that begins or has had a dock open. */
  measure(): void {
    this.glides.finish();
    this.tabAreas = new Map(Array.from(this.docks, ([area, { tab }]) => [area, tab.getBoundingClientRect()]));
    this.tabsArea = this.__tabs.getBoundingClientRect();
    this.isFromPitch = false;
  }

  /** Answers the dock that a dragged card is over, if any. A tab that the card comes down to opens its dock. */
  followDrag({ clientX, clientY }: Pointer): string | undefined {
    const isOnPitch = clientY < this.tabsArea.top;
    if (isOnPitch) this.isFromPitch = true;
    else if (clientY > this.tabsArea.bottom) this.isFromPitch = false;
    const tabAreas = isOnPitch || !this.isFromPitch ? [] : Array.from(this.tabAreas);
    const [area] = tabAreas.find(([, { left, right }]) => clientX >= left && clientX <= right) ?? [];
    this.reachTab(area);
    return isOnPitch ? undefined : this.openArea;
  }

  /** The card is over no tab any more. */
  leaveTab(): void {
    this.reachTab(undefined);
  }

  override dealloc(): void {
    window.removeEventListener('resize', this.onResize);
    this.leaveTab();
    this.handleArea?.dealloc();
    this.glides.dealloc();
    for (const { dock, tab } of this.docks.values()) {
      dock.dealloc();
      tab.dealloc();
    }
    super.dealloc();
  }

  /** On a phone that is turned on its side the dock closes, and is there again when the phone stands upright. */
  private readonly onResize = (): void => {
    const isLow = window.innerHeight <= LOW_HEIGHT;
    if (isLow === this.isLow) return;
    this.isLow = isLow;
    if (isLow) {
      this.areaBefore = this.openArea;
      this.closeDocks();
    } else if (this.areaBefore !== undefined && this.openArea === undefined) {
      this.openDock(this.areaBefore);
    }
  };

  /** A dock goes where its handle is drawn. */
  private onPulled({ changedTouches: [touch] }: TouchEvent): void {
    const { top, bottom } = this.__handle.getBoundingClientRect();
    if (touch && touch.clientY < top) this.openDock(this.lastArea);
    else if (touch && touch.clientY > bottom) this.closeDocks();
  }

  /** While a dock is open the card may only be passing the tabs on its way there, so another one waits until it is held. */
  private reachTab(area: string | undefined): void {
    if (area !== undefined && this.openArea === undefined) this.openDock(area);
    if (area === this.reachedArea) return;
    this.reachedArea = area;
    window.clearTimeout(this.holdTimer);
    if (area !== undefined) this.holdTimer = window.setTimeout(() => this.openDock(area), HOLD_TIME);
  }

  private readonly onArranged = (): void => {
    this.measure();
    this.onRearranged();
  };

  private isMoving(): boolean {
    return Array.from(this.docks.values()).some(({ dock }) => dock.isAnimating);
  }

  private getOpenDock(): QVSquadSlotDockView | undefined {
    return this.docks.get(this.openArea ?? '')?.dock;
  }

  private setOpenArea(openArea: string | undefined): void {
    this.openArea = openArea;
    this.lastArea = openArea ?? this.lastArea;
    for (const [area, { tab }] of this.docks) tab.setArrowDirection(area === openArea ? 'down' : 'up');
  }

  /** The tabs and the players move along. A slot whose card is dragged stays, or the card would leave the finger. */
  private rearrange(milliseconds: number, change: () => void): void {
    const slots = this.pitch.getSlotViews().filter((slot) => !slot.hasClass('drag-in-progress'));
    const elements = [this.__tabs, ...slots.map((slot) => slot.getRootElement())];
    this.glides.finish();
    this.glides.follow(elements, milliseconds, change);
  }
}
