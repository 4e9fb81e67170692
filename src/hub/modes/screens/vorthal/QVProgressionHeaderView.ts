/*
 * Gives the header of an event its setters for title, subtitle, countdown and progress, and
 * reports taps on its info button. The fields start out unset: a subclass has to assign them in
 * its _generate, and the setters work from then on. A tap on the button comes back to this view,
 * which passes it on to its own listeners as INFO_TAP.
 */
import type { QVProgressBarView } from '../../../../cards/lists/tables/QVProgressBarView.ts';
import { textEnum } from '../../../../core/base/enums.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import type { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';

const Event = textEnum({ INFO_TAP: 'QVProgressionHeaderView.INFO_TAP' });

/** How far the user is in an event. The parts are made by the class for the event's mode. */
export abstract class QVProgressionHeaderView extends KXTargetActionView {
  static readonly Event = Event;
  protected __title!: HTMLElement;
  protected __subtitle!: HTMLElement;
  protected __countdown!: HTMLElement;
  protected __progressContainer!: HTMLElement;
  protected _progressBar!: QVProgressBarView;
  protected _infoBtn!: QVImageButtonControl;

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setSubtitle(text: string): void {
    this.__subtitle.textContent = text;
  }

  setCountdown(text: string): void {
    this.__countdown.textContent = text;
  }

  toggleCountdown(on: boolean): void {
    // An empty value removes the inline style, so the stylesheet decides on the display again.
    this.__countdown.style.display = on ? '' : 'none';
  }

  setProgress(value: number): void {
    this._progressBar.setProgress(value);
  }

  setProgressLabel(text: string): void {
    this._progressBar.setProgressLabel(text);
  }

  toggleProgressBar(on: boolean): void {
    // The container and the bar are switched together, so neither is left showing without the
    // other.
    this.__progressContainer.style.display = on ? '' : 'none';
    this._progressBar.setDisplay(on);
  }

  toggleInfo(on: boolean): void {
    if (on) {
      this._infoBtn.init();
      this._infoBtn.addTarget(this, this.onInfoButton, EventType.TAP);
    } else {
      // The listener is taken off with the same three arguments it was added with.
      this._infoBtn.removeTarget(this, this.onInfoButton, EventType.TAP);
    }
    this._infoBtn.setInteractionState(on);
    this._infoBtn.setDisplay(on);
  }

  private onInfoButton(): void {
    // The header's own state counts as well as the button's: while the header is disabled, a tap
    // goes no further.
    if (this.isInteractionEnabled()) this._triggerActions(Event.INFO_TAP);
  }
}
