/*
 * Lays out a set's info, a header and one row per challenge, and turns what happens in them into
 * actions for its own targets. `setZDCSet` throws the old rows away and builds new ones, in the
 * order of the challenges passed in. That order is what the index-based methods rely on, so an
 * index here is a position in the last list rendered. A pressed row is reported with the id of its
 * challenge, while row selections in the set's info are passed on unchanged.
 */
import { textEnum } from '../../core/base/enums.ts';
import { UIListEvent } from '../../core/constants/interfaceEnums.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVZDCChallengeEntity } from '../data/QVZDCChallengeEntity.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVZDCChallengeHeaderView } from './QVZDCChallengeHeaderView.ts';
import { QVZDCChallengeTableRowView } from './QVZDCChallengeTableRowView.ts';
import './QVZDCChallengesView.css';
import { QVZDCSetInfoView } from './QVZDCSetInfoView.ts';

/** What comes with `CHALLENGE_SELECTED`. */
export interface ChallengeSelection {
  readonly challengeId: number;
}

/** A set of challenges: what it pays for all of them, and each as a row. */
export class QVZDCChallengesView extends KXTargetActionView {
  static readonly Event = textEnum({ CHALLENGE_SELECTED: 'QVZDCChallengesView.Event.CHALLENGE_SELECTED' });

  private _setInfo!: QVZDCSetInfoView;
  private _header!: QVZDCChallengeHeaderView;
  private __challenges!: HTMLElement;
  private rows: QVZDCChallengeTableRowView[] = [];

  protected override _generate(): HTMLElement {
    this._setInfo = this._own(new QVZDCSetInfoView());
    this._header = this._own(new QVZDCChallengeHeaderView());
    this.__challenges = el('div.qv-zdc-challenges-view--challenges.k-rows');
    return el('div.qv-zdc-challenges-view.qv-content-container', this._setInfo, this._header, this.__challenges);
  }

  override init(): void {
    super.init();
    this._setInfo.init();
    this._setInfo.addTarget(this, this.bubbleEvent, UIListEvent.ROW_SELECT);
    this._header.init();
  }

  setZDCSet(set: QVZDCSetEntity, challenges: readonly QVZDCChallengeEntity[]): void {
    this._setInfo.render(set);
    // Without this, rendering the same set again would append a second copy of its rows. The new
    // rows carry no selection or interaction state over from the old ones, so callers have to
    // apply both afterwards.
    this.clearChallenges();
    for (const challenge of challenges) this.generateChallengeTableRow(challenge);
    this.layoutSubviews();
  }

  generateChallengeTableRow(challenge: QVZDCChallengeEntity): void {
    const row = new QVZDCChallengeTableRowView();
    row.init();
    row.setTitle(challenge.name);
    row.render(challenge);
    // The handler keeps the challenge itself and not its index, so a press reports the right id
    // wherever the row stands.
    row.addTarget(this, () => this.eChallengeRowSelected(challenge), EventType.TAP);
    this.addSubview(row, this.__challenges);
    this.rows.push(row);
  }

  setSelectedChallengeRow(index: number): void {
    // Goes over all rows, so selecting one also unselects the one before.
    this.rows.forEach((row, position) => row.setSelected(position === index));
  }

  unselectAllRows(): void {
    // Positions start at 0, so -1 matches no row and each of them is unselected.
    this.setSelectedChallengeRow(-1);
  }

  setCellInteractionState(index: number, enabled: boolean): void {
    // An index without a row is ignored.
    this.rows[index]?.setInteractionState(enabled);
  }

  setHeaderText(text: string): void {
    this._header.setTitle(text);
  }

  /** To be called every second. */
  onUpdate(set: QVZDCSetEntity): void {
    this._setInfo.renderStatus(set);
  }

  clearChallenges(): void {
    // `splice(0)` empties the list and hands back what was in it, so no deallocated row can be
    // reached through `rows` any more.
    for (const row of this.rows.splice(0)) row.dealloc();
  }

  override dealloc(): void {
    this.clearChallenges();
    super.dealloc();
  }

  private eChallengeRowSelected({ id }: QVZDCChallengeEntity): void {
    // Rows of the set's info and challenge rows don't stay marked together: choosing a challenge
    // clears the former.
    this._setInfo.untoggleAllRows();
    const selection: ChallengeSelection = { challengeId: id };
    this._triggerActions(QVZDCChallengesView.Event.CHALLENGE_SELECTED, selection);
  }

  private bubbleEvent(_info: object, event: string, selection: unknown): void {
    this._triggerActions(event, selection);
  }
}
