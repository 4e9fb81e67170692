import { UISquadPitchEvent } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVSquadSlotEntity } from '../data/records/QVSquadSlotEntity.ts';
import './formationPlaces.ts';
import { Glides } from './Glides.ts';
import './QVSquadPitchView.css';
import { QVSquadSlotView } from './QVSquadSlotView.ts';

/** What a tap on a slot tells. */
export interface SlotSelection {
  readonly slot: QVSquadSlotView;
  readonly slotIndex: number;
}

/** What cards and slots show; all of it, when nothing is said. */
interface SlotOptions {
  readonly renderConcept?: boolean;
  readonly renderChemistry?: boolean;
  readonly renderRestrictions?: boolean;
}

const STANDARD = 'standard';
/** In milliseconds. */
const LAYOUT_TIME = 400;

/** A pitch on which a squad's slots stand as the formation has them. */
export class QVSquadPitchView extends KXTargetActionView {
  /** Whether the owner has it tell of chemistry. */
  renderChemistry = true;
  private __ground!: HTMLElement;
  private slotViews: QVSquadSlotView[] = [];
  private readonly glides = new Glides();
  private readonly looks = { theme: STANDARD, type: STANDARD, mode: STANDARD };
  private formation = '';
  private layoutTimer = 0;

  protected override _generate(): HTMLElement {
    return el('div.qv-squad-pitch-view', (this.__ground = el('div.qv-squad-pitch-view--canvas')));
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  /** Such as "winter". */
  setTheme(name: string): void {
    this.setLook('theme', name, 'theme-');
  }

  /** A squad that is only planned has a "concept" pitch. */
  setType(name: string): void {
    this.setLook('type', name);
  }

  setMode(name: string): void {
    this.setLook('mode', name);
  }

  /** Tells when the players have taken their places. While they are on the way to the same ones, nobody is told. */
  setFormation(name: string, done?: () => void): void {
    if (name === this.formation) {
      if (this.layoutTimer === 0) done?.();
      return;
    }
    const takePlaces = (): void => {
      this.removeClass(this.formation);
      this.addClass(name);
    };
    if (this.formation === '') takePlaces();
    else this.rearrange(LAYOUT_TIME, takePlaces);
    this.formation = name;
    window.clearTimeout(this.layoutTimer);
    this.layoutTimer = window.setTimeout(() => {
      this.layoutTimer = 0;
      done?.();
    }, LAYOUT_TIME);
  }

  /** Has the players walk to the places that the change gives them. */
  rearrange(milliseconds: number, change: () => void): void {
    this.settle();
    this.glides.follow(
      this.slotViews.map((view) => view.getRootElement()),
      milliseconds,
      change,
    );
  }

  /** Puts everyone in place who is still on the way. */
  settle(): void {
    this.glides.finish();
  }

  setSlots(
    slots: readonly QVSquadSlotEntity[],
    { renderConcept, renderChemistry, renderRestrictions }: SlotOptions = {},
  ): void {
    this.clearSlots();
    this.slotViews = slots
      .filter(({ index }) => index >= 0)
      .map((slot) => {
        const view = new QVSquadSlotView();
        view.init();
        view.render(slot, renderConcept, renderChemistry, renderRestrictions);
        view.addTarget(this, this._eSlotTapped, EventType.TAP);
        this.addSubview(view);
        return view;
      });
    this.layoutSubviews();
  }

  updateSlot(
    slot: QVSquadSlotEntity,
    renderConcept?: boolean,
    renderChemistry?: boolean,
    renderRestrictions?: boolean,
  ): void {
    this.findSlotView(slot.index)?.render(slot, renderConcept, renderChemistry, renderRestrictions);
  }

  getSlotViews(): readonly QVSquadSlotView[] {
    return this.slotViews;
  }

  /** The slots that a challenge keeps closed; all others are open. */
  setLockedSlots(indices: readonly number[]): void {
    for (const view of this.slotViews) view.setLockedState(indices.includes(view.getIndex()));
  }

  updateChemistry(slots: readonly QVSquadSlotEntity[]): void {
    for (const slot of slots) {
      const view = this.findSlotView(slot.index);
      view?.renderChemistryPoints(slot);
      if (!view?.getItemView()) continue;
      view.renderPedestal(slot, true);
      view.renderChemistryBreakdown(slot);
    }
  }

  override dealloc(): void {
    this.clearSlots();
    this.glides.dealloc();
    window.clearTimeout(this.layoutTimer);
    super.dealloc();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    if (event.target === this.__ground) this._triggerActions(EventType.TAP); // the slots pass on their taps too
  }

  private findSlotView(index: number): QVSquadSlotView | undefined {
    return this.slotViews.find((view) => view.getIndex() === index);
  }

  private clearSlots(): void {
    this.settle();
    for (const view of this.slotViews.splice(0)) view.dealloc();
  }

  private setLook(kind: keyof typeof this.looks, name: string, prefix = ''): void {
    const former = this.looks[kind];
    if (former !== STANDARD) this.removeClass(prefix + former);
    if (name !== STANDARD) this.addClass(prefix + name);
    this.looks[kind] = name;
  }

  private _eSlotTapped(slot: QVSquadSlotView): void {
    if (!this.isInteractionEnabled()) return;
    const selection: SlotSelection = { slot, slotIndex: slot.getIndex() };
    this._triggerActions(UISquadPitchEvent.SLOT_SELECT, selection);
  }
}
