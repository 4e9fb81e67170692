/*
 * Shows one message for as long as its length asks for and then removes and deallocates itself.
 * The state only moves from hidden through showing and shown to dismissing, and it decides which
 * calls count: `display` works once, a tap only after the fade-in, and `remove` once, whether the
 * timer or a tap comes first.
 */
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import { UIAnimation, UINotificationType } from '../../core/constants/interfaceEnums.ts';
import type { UINotificationDTO } from '../../core/toasts/UINotificationDTO.ts';
import { el } from '../base/el.ts';
import { KXView } from '../base/KXView.ts';
import { dropSecondTap } from '../base/presentation/secondTaps.ts';
import './QVNotificationView.css';

const UIStates = numericEnum({ HIDDEN: 0, SHOWING: 1, SHOWN: 2, DISMISSING: 3 });
type UIStates = EnumValue<typeof UIStates>;

/**
 * Milliseconds, like the minimum below. Up to 25 characters the minimum applies, as 25 × 60 =
 * 1500; 50 characters get 3000.
 */
const TIME_PER_CHARACTER = 60;
const SHORTEST_TIME = 1500;

/** One toast. It goes when there was time to read it, or when it is pressed without a finger. */
export class QVNotificationView extends KXView {
  static readonly UIStates = UIStates;

  protected __message!: HTMLElement;
  private state: UIStates = UIStates.HIDDEN;
  private displayTimeout = 0;

  constructor(protected readonly toast: UINotificationDTO) {
    super();
  }

  protected override _generate(): HTMLElement {
    return el('div.Notification.k-toast.k-icon-before', (this.__message = el('p')));
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
    // Looks up the name of the type by its value, so POSITIVE becomes the class 'positive'.
    this.addClass(UINotificationType[this.toast.type]?.toLowerCase() ?? '');
    this.__message.textContent = this.toast.message;
  }

  /** The number of characters to read. */
  get messageLength(): number {
    return this.toast.message.length;
  }

  display(): void {
    if (this.state !== UIStates.HIDDEN) return;
    this.state = UIStates.SHOWING;
    const time = Math.max(TIME_PER_CHARACTER * this.messageLength, SHORTEST_TIME);
    // Starts together with the fade-in, which therefore counts as reading time.
    this.displayTimeout = window.setTimeout(() => this.remove(), time);
    this.perform(UIAnimation.FADE_IN, () => (this.state = UIStates.SHOWN));
  }

  remove(): void {
    if (this.state === UIStates.DISMISSING) return;
    this.state = UIStates.DISMISSING;
    clearTimeout(this.displayTimeout);
    // Deallocation waits until the view has left its parent.
    this.removeFromSuperview(true, () => this.dealloc());
  }

  override dealloc(): void {
    // Also needed when the toast is deallocated from outside, before its time is up: the timer
    // would call `remove` on a dead view.
    clearTimeout(this.displayTimeout);
    super.dealloc();
  }

  protected override _tapDetected(): void {
    if (this.state !== UIStates.SHOWN) return;
    if (!this.getRootElement().nextElementSibling) dropSecondTap(); // else the next message comes to lie there
    this.remove();
  }
}
