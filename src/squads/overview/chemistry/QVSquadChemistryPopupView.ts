/*
 * Lists a squad's chemistry entries under a title, a tutorial and a switch between short and full
 * rows. The owner sets the total with setChemistry and the rows with setParameterChemistry, which
 * builds a header and rows of the matching kind. The popup does not act on its own switch: the
 * owner reaches it through a getter and passes the chosen form back in as isFull. A tap on the
 * close button is passed on as an event, and closing is left to the listener.
 */
import { textEnum } from '../../../core/base/enums.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { QVToggleControlGroupView } from '../../../ui/controls/toggles/QVToggleControlGroupView.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';
import { QVSquadEntity } from '../../data/records/QVSquadEntity.ts';
import { QVSquadChemistryCondensedEntryView } from './QVSquadChemistryCondensedEntryView.ts';
import { QVSquadChemistryCondensedHeaderView } from './QVSquadChemistryCondensedHeaderView.ts';
import { QVSquadChemistryFullEntryView } from './QVSquadChemistryFullEntryView.ts';
import { QVSquadChemistryFullHeaderView } from './QVSquadChemistryFullHeaderView.ts';
import './QVSquadChemistryPopupView.css';
import { QVSquadChemistryTutorialView } from './QVSquadChemistryTutorialView.ts';

/** Where a squad's chemistry comes from: a row for each club, league and nation, below an explanation. */
export class QVSquadChemistryPopupView extends KXTargetActionView {
  static readonly Event = textEnum({ CLOSE: 'QVSquadChemistryPopupView.CLOSE' });
  /** The switch between rows in short and in full. */
  static readonly CHEM_FULLVIEW_SLIDER = 'chemFullEnabled';

  private __title!: HTMLElement;
  private _closeButton!: QVImageButtonControl;
  private _tutorial!: QVSquadChemistryTutorialView;
  private _collapsedChemToggle!: QVToggleControlGroupView;
  private __entries!: HTMLElement;
  /**
   * Holds the header as well as the rows, so that they are released together.
   */
  private entryViews: KXView[] = [];

  protected override _generate(): HTMLElement {
    this._closeButton = this._own(new QVImageButtonControl());
    this._closeButton.addClass('exit-btn');
    this._tutorial = this._own(new QVSquadChemistryTutorialView());
    this._collapsedChemToggle = this._own(new QVToggleControlGroupView());
    return el(
      'section.qv-squad-chemistry-popup-view',
      el('header', (this.__title = el('h1')), this._closeButton),
      el(
        'div.bodySection',
        el('div.tutorialSection', this._tutorial, this._collapsedChemToggle),
        el('div.entriesSection', (this.__entries = el('div.qv-squad-chemistry-popup-view--entries'))),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this._tutorial.init();
    this._collapsedChemToggle.init();
    this._collapsedChemToggle.addToggleCell(
      QVSquadChemistryPopupView.CHEM_FULLVIEW_SLIDER,
      Localization.localize('squad.chemistry.fullview.title'),
    );
    // Hidden until setParameterChemistry brings at least one entry, since there is nothing to
    // switch before that.
    this._collapsedChemToggle.setDisplay(false);
    this._closeButton.init();
    this._closeButton.setAccessibleName(Localization.localize('button.close'));
    this._closeButton.addTarget(this, this._eCloseTapped, EventType.TAP);
  }

  setChemistry(points: number): void {
    const { Localization } = services;
    // The title gets the points reached first and the highest possible total second, so
    // translations depend on that order.
    const totals = [points, QVSquadEntity.TOTAL_MAX_CHEM];
    this.__title.textContent = Localization.localize('squad.chemistry.title', totals);
  }

  setParameterChemistry(entries: readonly QVSquadParameterChemistryVO[], isFull: boolean): void {
    // The switch is of use only with rows to show, and the tutorial's collapsible state follows
    // the same condition.
    this._collapsedChemToggle.setDisplay(entries.length > 0);
    this._tutorial.setCollapsibleState(entries.length > 0);
    // With no entries, only the switch and the tutorial are updated.
    if (entries.length === 0) return;
    // Rows cannot change from one form to the other, as each form has its own class, so the old
    // ones are released and new ones made.
    this.clearHeaderAndEntries();
    const header = isFull ? new QVSquadChemistryFullHeaderView() : new QVSquadChemistryCondensedHeaderView();
    header.init();
    header.render();
    const rows = entries.map((entry) => {
      // The header above and the rows here must follow the same flag, or the headings would not
      // fit the columns.
      const row = isFull ? new QVSquadChemistryFullEntryView() : new QVSquadChemistryCondensedEntryView();
      row.init();
      row.render(entry);
      return row;
    });
    // The header comes first because the views are added to the container in the order of this
    // array.
    this.entryViews = [header, ...rows];
    for (const view of this.entryViews) this.addSubview(view, this.__entries);
    // One layout pass after all views have been added serves the whole list.
    this.layoutSubviews();
  }

  /**
   * Can be called at any time, also when there are no rows: the array is emptied as its views are
   * released, so none is released twice.
   */
  clearHeaderAndEntries(): void {
    for (const view of this.entryViews.splice(0)) view.dealloc();
  }

  getCollapsedChemToggle(): QVToggleControlGroupView {
    return this._collapsedChemToggle;
  }

  override dealloc(): void {
    // The rows are released while the popup that holds them is still intact.
    this.clearHeaderAndEntries();
    super.dealloc();
  }

  private _eCloseTapped(): void {
    // Tells the registered targets and changes nothing here, so the popup stays up until its owner
    // removes it.
    this._triggerActions(QVSquadChemistryPopupView.Event.CLOSE);
  }
}
