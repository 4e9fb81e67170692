/*
 * Draws one piece of a reward track as a bar that fills up to 100 percent in the track's
 * direction, with a marker and a label. The direction is only read when setProgress() runs, so it
 * has to be set first.
 */
import { QVProgressBarView } from '../../../../cards/lists/tables/QVProgressBarView.ts';
import { numericEnum, type EnumValue } from '../../../../core/base/enums.ts';
import { DOMKit } from '../../../../core/utils/DOMKit.ts';
import { el } from '../../../../ui/base/el.ts';
import './QVTierProgressBarView.css';

export const TierProgressBarDirection = numericEnum({ HORIZONTAL: 0, VERTICAL: 1 });
export type TierProgressBarDirection = EnumValue<typeof TierProgressBarDirection>;

/** The piece of a reward track that leads to one of its steps. */
export class QVTierProgressBarView extends QVProgressBarView {
  /** To be set before the progress. */
  direction: TierProgressBarDirection = TierProgressBarDirection.HORIZONTAL;
  private __marker!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el(
      'div.qv-tier-progress-bar--section',
      (this.__fill = el('div.qv-tier-progress-bar--fill', (this.__marker = el('span')))),
      (this.__label = el('span.qv-tier-progress-bar--label')),
    );
  }

  /**
   * Clamps first, so 150 fills 100 percent and -5 fills 0. An unchanged value returns early and
   * touches no style, so a later change of direction shows only with a different progress.
   */
  override setProgress(value: number): void {
    const progress = Math.min(Math.max(value, 0), 100);
    if (progress === this.progress) return;
    this.progress = progress;
    const length = this.direction === TierProgressBarDirection.VERTICAL ? 'height' : 'width';
    this.__fill.style[length] = `${progress}%`;
  }

  /** Says where in the piece the user is. */
  setProgressMarker(marker: number | string): void {
    this.__marker.textContent = String(marker);
  }

  addProgressMarkerClass(name: string): void {
    DOMKit.addClass(this.__fill, name);
  }

  setTierState(state: string): void {
    // Takes off the former state first, so states never pile up; an empty string just clears.
    this.removeClass('inprogress complete redeem');
    if (state) this.addClass(state);
  }
}
