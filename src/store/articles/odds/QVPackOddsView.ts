/*
 * Builds the content of the odds dialog: a title with a close button, a column of collapsible
 * sections, and a footer that tells since when the odds hold. Calling init adds the disclaimer, so
 * it stands above the sections that setOdds appends later. There the rows are split by kind, and
 * each kind that has rows gets a section, which renders them.
 */
import { keepLinksOnly } from '../../../core/utils/markup.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import type { QVPackOddsDTO } from '../../data/QVPackOddsDTO.ts';
import { formatUniversalTime } from './formatUniversalTime.ts';
import { QVPackOddsCollapsibleSectionView } from './QVPackOddsCollapsibleSectionView.ts';
import './QVPackOddsView.css';

/** How likely each kind of item is in a pack. */
export class QVPackOddsView extends KXView {
  private __title!: HTMLElement;
  private __exitButton!: QVImageButtonControl;
  private __sections!: HTMLElement;
  private __time!: HTMLElement;

  protected override _generate(): HTMLElement {
    this.__exitButton = this._own(new QVImageButtonControl());
    this.__exitButton.addClass('exit-btn');
    return el(
      'div.qv-pack-odds-modal.store-modal',
      el('header', (this.__title = el('h1')), this.__exitButton),
      (this.__sections = el('div.qv-pack-odds-modal--sections')),
      el('footer', (this.__time = el('p.footer-info'))),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this.__exitButton.setAccessibleName(Localization.localize('common.dialog.close'));
    this.__exitButton.init();
    const disclaimer = this.addSection('packodds.modal.title.disclaimer');
    disclaimer.setContentText(Localization.localize('packodds.modal.description.disclaimer'));
  }

  /**
   * The view attaches no action to this button; whoever shows the view listens for its taps.
   */
  getExitButton(): QVImageButtonControl {
    return this.__exitButton;
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  /** Has a section for each kind of odds that there are. Rows for another pack are for a player pick inside this one. */
  setOdds(rows: readonly QVPackOddsDTO[], packId: number): void {
    // The rows test themselves against the pack's id. One that passes none of the three tests is
    // not shown.
    const players = rows.filter((row) => row.isPlayer(packId));
    const clubItems = rows.filter((row) => row.isClub(packId));
    const picks = new Map<number, QVPackOddsDTO[]>();
    for (const row of rows.filter((one) => one.isPlayerPicks(packId))) {
      // A Map keeps the order in which keys were first set, so picks appear in the order of their
      // first rows: rows for packs 70, 71 and 70 give a group of two for 70, then a group of one
      // for 71.
      picks.set(row.packId, [...(picks.get(row.packId) ?? []), row]);
    }
    if (players.length > 0) this.addSection('packodds.modal.title.players').renderPlayerOdds(players);
    if (clubItems.length > 0) this.addSection('packodds.modal.title.clubItems').renderClubItemOdds(clubItems);
    if (picks.size > 0) this.addSection('packodds.modal.title.playersPicks').renderPlayerPackOdds(picks.values());
    // The start time of the first row stands for the whole list; with no rows the time is left
    // empty.
    const since = rows[0] ? formatUniversalTime(rows[0].startTime) : '';
    this.__time.innerHTML = keepLinksOnly(services.Localization.localize('packodds.modal.timestamp', [since]));
  }

  /**
   * Appends the section at the end, so the order of the calls is the order on screen, and returns
   * it for the caller to fill.
   */
  private addSection(titleKey: string): QVPackOddsCollapsibleSectionView {
    const section = this._own(new QVPackOddsCollapsibleSectionView());
    section.init();
    section.setTitle(services.Localization.localize(titleKey));
    this.__sections.append(section.getRootElement());
    return section;
  }
}
