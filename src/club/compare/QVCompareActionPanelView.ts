/*
 * Draws the comparison of two items: their positions, a row of bars for each attribute and for
 * chemistry, and a list of chemistry changes. render fills the fixed rows, which are created once,
 * while renderChemistryComparison builds its list anew on each call and clearChemistry disposes of
 * it. The order of the figures has to be the same in three places: in the views, in the values
 * from getFigures and in the labels from setupLabelKeys, because they are matched by index.
 */
import { GK_STAT_NAMES, PLAYER_STAT_NAMES } from '../../core/constants/appConstants.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import { QVSquadEntity } from '../../squads/data/records/QVSquadEntity.ts';
import { QVSquadChemistryCondensedEntryView } from '../../squads/overview/chemistry/QVSquadChemistryCondensedEntryView.ts';
import { QVSquadChemistryCondensedHeaderView } from '../../squads/overview/chemistry/QVSquadChemistryCondensedHeaderView.ts';
import { QVSquadChemistryFullEntryView } from '../../squads/overview/chemistry/QVSquadChemistryFullEntryView.ts';
import { QVSquadChemistryFullHeaderView } from '../../squads/overview/chemistry/QVSquadChemistryFullHeaderView.ts';
import { QVSquadChemistrySectionHeaderView } from '../../squads/overview/chemistry/QVSquadChemistrySectionHeaderView.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import type { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { QVToggleControlGroupView } from '../../ui/controls/toggles/QVToggleControlGroupView.ts';
import type { ChemistryComparison, EntryChange } from './compareChemistry.ts';
import { ComparedFigureView } from './ComparedFigureView.ts';
import { ComparedItemView } from './ComparedItemView.ts';
import './QVCompareActionPanelView.css';

/** The squad's chemistry with each of the two items. */
export type ChemistryPair = readonly [now: number, after: number];

/**
 * A missing or invalid item gives an empty list. Looking up an index in it yields undefined, which
 * the row shows as a blank, not as 0.
 */
function getFigures(item: QVItemEntity | undefined, chemistry: number): readonly (number | undefined)[] {
  if (!item?.isValid()) return [];
  // Chemistry comes last, in line with the last row and the last label.
  return [...item.getAttributes(), chemistry];
}

function canCompare(item: QVItemEntity, otherItem: QVItemEntity | undefined): boolean {
  // A difference is shown just for items of the same type that are both goalkeepers or both not.
  // The rows of a goalkeeper stand for other attributes, so subtracting them from an outfield
  // player's would mean nothing.
  return otherItem !== undefined && item.compareType(otherItem) && item.isGK() === otherItem.isGK();
}

/** The figures of two items side by side and, where they would change places, what that does to the squad's chemistry. */
export class QVCompareActionPanelView extends KXView {
  /** The switch between rows in short and in full. */
  static readonly CHEM_FULLVIEW_SLIDER = 'chemFullEnabled';

  private _item!: ComparedItemView;
  private _otherItem!: ComparedItemView;
  private __buttons!: HTMLElement;
  private __chemistry!: HTMLElement;
  private __chemistryTitle!: HTMLElement;
  private __entries!: HTMLElement;
  private _toggles!: QVToggleControlGroupView;
  private __attributes!: HTMLElement;
  private figures!: readonly ComparedFigureView[];
  /**
   * The header, section titles and entries now in the list. They aren't passed to _own, so
   * clearChemistry has to dealloc them.
   */
  private entryViews: KXView[] = [];

  protected override _generate(): HTMLElement {
    const { Localization } = services;
    // One row for each attribute and one more for chemistry, whose index is therefore
    // PLAYER_STAT_NAMES.length; render recognizes it by that.
    this.figures = [...PLAYER_STAT_NAMES, 'chemistry'].map(() => this._own(new ComparedFigureView()));
    this._toggles = this._own(new QVToggleControlGroupView());
    return el(
      'section.qv-compare-items-panel-view.DetailPanel',
      el(
        'div.extended.k-panel',
        el(
          'div.compare-positions',
          (this._item = this._own(new ComparedItemView())),
          (this._otherItem = this._own(new ComparedItemView())),
        ),
        (this.__buttons = el('div.qv-compare-items-panel-view--btn-container')),
      ),
      (this.__chemistry = el(
        'div.qv-compare-items-panel-view--chemistry.k-panel',
        (this.__chemistryTitle = el('h2')),
        this._toggles,
        (this.__entries = el('div')),
      )),
      (this.__attributes = el(
        'div.qv-compare-items-panel-view--attributes.k-panel',
        el('h2', Localization.localize('compare.title.attributes')),
        el('ul.stats-table', ...this.figures),
      )),
    );
  }

  override init(): void {
    super.init();
    this._toggles.init();
    this._toggles.addToggleCell(
      QVCompareActionPanelView.CHEM_FULLVIEW_SLIDER,
      services.Localization.localize('squad.chemistry.fullview.title'),
    );
    // The chemistry part stays hidden until there is a comparison to show.
    this.clearChemistry();
  }

  /** The role is that of the place for which the items are compared. */
  render(
    item: QVItemEntity,
    otherItem?: QVItemEntity,
    [now, after]: ChemistryPair = [0, 0],
    role?: TacticPlayerRole,
  ): void {
    this._item.render(item, role);
    this._otherItem.render(otherItem, role);
    // One manager among the two is enough to hide the attributes, chemistry row included.
    this.__attributes.hidden = item.isManager() || otherItem?.isManager() === true;
    // The labels follow the first item unless it is invalid and there is a second. Example: an
    // empty place compared with a goalkeeper gets the goalkeeper's labels, since just that side
    // has values.
    const labels = this.setupLabelKeys((item.isValid() || !otherItem ? item : otherItem).isGK());
    const [values, otherValues] = [getFigures(item, now), getFigures(otherItem, after)];
    const isComparable = canCompare(item, otherItem);
    for (const [index, figure] of this.figures.entries()) {
      // The lookup assumes a label for each row, so GK_STAT_NAMES must not be shorter than
      // PLAYER_STAT_NAMES.
      figure.setLabel(services.Localization.localize(labels[index]!));
      figure.render({
        value: values[index],
        otherValue: otherValues[index],
        isComparable,
        isChemistry: index === PLAYER_STAT_NAMES.length,
      });
    }
  }

  renderChemistryComparison({ total, item, otherItem, coming, leaving }: ChemistryComparison, isFull: boolean): void {
    const { Localization } = services;
    const totals = [total, QVSquadEntity.TOTAL_MAX_CHEM];
    this.__chemistryTitle.textContent = Localization.localize('squad.chemistry.title', totals);
    // The old rows go first. Otherwise switching between short and full rows would add a second
    // list below the first.
    this.clearChemistry();
    // Titles depend on whether the item is a player or a manager, and the gender is passed on for
    // languages that inflect them. The two items are judged separately.
    const comingTitle = otherItem.isPlayer()
      ? Localization.localize('squad.chemistry.section-title.replacement', [], { gender: otherItem.gender })
      : Localization.localize('squad.chemistry.section-title.replacement.manager', [], { gender: otherItem.gender });
    const leavingTitle = item.isPlayer()
      ? Localization.localize('squad.chemistry.section-title.current', [], { gender: item.gender })
      : Localization.localize('squad.chemistry.section-title.current.manager', [], { gender: item.gender });
    // Header and entries come in matching pairs of classes, so isFull has to be the same for both.
    const header = isFull ? new QVSquadChemistryFullHeaderView() : new QVSquadChemistryCondensedHeaderView();
    header.init();
    header.render();
    this.entryViews = [
      header,
      this.createSectionHeader(comingTitle),
      ...coming.map((change) => this.createEntry(change, isFull)),
      this.createSectionHeader(leavingTitle),
      ...leaving.map((change) => this.createEntry(change, isFull)),
    ];
    this.__entries.append(...this.entryViews.map((view) => view.getRootElement()));
    this.__chemistry.hidden = false;
  }

  clearChemistry(): void {
    this.__chemistry.hidden = true;
    // splice(0) empties the list and returns what was in it. A second call, as from dealloc after
    // clearing, thus finds nothing and no view is disposed of twice.
    for (const view of this.entryViews.splice(0)) view.dealloc();
  }

  getCollapsedChemToggle(): QVToggleControlGroupView {
    return this._toggles;
  }

  /** The button belongs to whoever appends it. */
  appendSwapButton(button: QVStandardButtonControl): void {
    this.__buttons.append(button.getRootElement());
  }

  override dealloc(): void {
    // Comes before the base class, while the rows and their container still exist.
    this.clearChemistry();
    super.dealloc();
  }

  private setupLabelKeys(isGoalkeeper: boolean): readonly string[] {
    // Goalkeepers get other names for the attributes, but the label for chemistry is the last one
    // in both cases.
    return [...(isGoalkeeper ? GK_STAT_NAMES : PLAYER_STAT_NAMES), 'cards.cardfront.chemistryAbbr'];
  }

  private createSectionHeader(title: string): KXView {
    const header = new QVSquadChemistrySectionHeaderView();
    header.init();
    header.setTitle(title);
    return header;
  }

  private createEntry({ after, before }: EntryChange, isFull: boolean): KXView {
    const entry = isFull ? new QVSquadChemistryFullEntryView() : new QVSquadChemistryCondensedEntryView();
    entry.init();
    // The new state comes first and the old one second; swapped, gains would appear as losses.
    entry.renderWithDiff(after, before);
    return entry;
  }
}
