import { el } from '../../../../ui/base/el.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVFloatingImageButtonControl } from '../../../../ui/controls/QVFloatingImageButtonControl.ts';
import { keepScrolling, restoreScrolling } from '../../../../ui/navigation/scrollPositions.ts';
import { services } from '../../../../registries.ts';
import { BaseObjectiveGroupView, type GroupSelection } from '../tiles/BaseObjectiveGroupView.ts';
import './ObjectiveGroupListView.css';

/** The names of what a list tells, each with a `GroupSelection`. */
interface ListEvents {
  readonly CLAIM_REWARD: string;
  readonly REWARD_INFO: string;
}

/** In px, between the top of the list and a tile that is pointed out. */
const FOCUS_MARGIN = 16;

/** Groups of objectives, one below the other, with a button to sort and filter them. */
export abstract class ObjectiveGroupListView<
  Tile extends BaseObjectiveGroupView = BaseObjectiveGroupView,
> extends KXTargetActionView {
  protected groups: Tile[] = [];
  private __content!: HTMLElement;
  private __groups!: HTMLElement;
  private _filterButton!: QVFloatingImageButtonControl;

  constructor(private readonly events: ListEvents) {
    super();
  }

  protected override _generate(): HTMLElement {
    this._filterButton = this._own(new QVFloatingImageButtonControl());
    this._filterButton.addClass('filter-btn qv-objective-category--floating-filter-btn');
    return el(
      'div.qv-objective-category',
      (this.__content = el(
        'div.qv-objective-category--content',
        el('div.qv-objective-category--details', (this.__groups = el('div.qv-objective-category--groups'))),
      )),
      el('div.qv-objective-category--footer', this._filterButton),
    );
  }

  override init(): void {
    super.init();
    this._filterButton.init();
    this._filterButton.setAccessibleName(services.Localization.localize('objectives.filters.title'));
    this.setInteractionState(true);
  }

  override dealloc(): void {
    this.clearViews();
    super.dealloc();
  }

  getFloatingFilterButton(): QVFloatingImageButtonControl {
    return this._filterButton;
  }

  /** For whoever wants to see other groups, or these in another order. */
  startFromTop(): void {
    this.__content.scrollTop = 0;
  }

  clearViews(): void {
    for (const tile of this.groups.splice(0)) tile.dealloc();
  }

  /** Brings the group into view and points it out. */
  focusTile(compositeId: string): void {
    const tile = this.groups.find((one) => one.getId() === compositeId);
    if (!tile) return;
    const distance = tile.getBoundingClientRect().top - this.__content.getBoundingClientRect().top;
    this.__content.scrollTop += distance - FOCUS_MARGIN;
    tile.setFocused();
  }

  /** Has other tiles added in place of these. Whoever looks at them stays where they are. */
  protected _replaceTiles(addTiles: () => void): void {
    keepScrolling(this);
    this.clearViews();
    addTiles();
    this.layoutSubviews();
    restoreScrolling(this);
  }

  protected _addTile(tile: Tile): void {
    const { LOCKED_BY, CLAIM_REWARD, GROUP_INFO } = BaseObjectiveGroupView.Event;
    tile.addTarget(this, this.onLockedBy, LOCKED_BY);
    tile.addTarget(this, this.onClaim, CLAIM_REWARD);
    tile.addTarget(this, this.onInfo, GROUP_INFO);
    this.groups.push(tile);
    this.addSubview(tile, this.__groups);
  }

  private onLockedBy(_tile: object, _event: string, { id }: GroupSelection): void {
    if (this.isInteractionEnabled()) this.focusTile(id);
  }

  private onClaim(_tile: object, _event: string, selection: GroupSelection): void {
    if (this.isInteractionEnabled()) this._triggerActions(this.events.CLAIM_REWARD, selection);
  }

  private onInfo(_tile: object, _event: string, selection: GroupSelection): void {
    if (this.isInteractionEnabled()) this._triggerActions(this.events.REWARD_INFO, selection);
  }
}
