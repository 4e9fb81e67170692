import { KXObject } from '../../../core/base/KXObject.ts';
import { services } from '../../../registries.ts';
import { prefersStillness } from '../../base/prefersStillness.ts';
import { setText } from '../../base/setText.ts';

/** How a number gets to a new amount, in milliseconds. */
interface Count {
  readonly duration: number;
  readonly delay?: number;
}

/** An amount on the page that can count to the next one. What comes in the meantime takes over from where it stands. */
export class CountingNumber extends KXObject {
  private shown = 0;
  private frame = 0;

  constructor(private readonly element: HTMLElement) {
    super();
  }

  set(amount: number): void {
    cancelAnimationFrame(this.frame);
    this.show(amount);
  }

  countTo(amount: number, { duration, delay = 0 }: Count): void {
    cancelAnimationFrame(this.frame);
    if (prefersStillness()) {
      this.show(amount);
      return;
    }
    const from = this.shown;
    const start = performance.now() + delay;
    const step = (): void => {
      const rest = 1 - Math.min(1, Math.max(0, (performance.now() - start) / duration));
      this.show(amount - Math.round((amount - from) * rest ** 3));
      if (rest > 0) this.frame = requestAnimationFrame(step);
    };
    step();
  }

  /** The amount that shows, also on the way to another one. */
  get amount(): number {
    return this.shown;
  }

  override dealloc(): void {
    cancelAnimationFrame(this.frame);
    super.dealloc();
  }

  private show(amount: number): void {
    this.shown = amount;
    setText(this.element, services.Localization.localizeNumber(amount));
  }
}
