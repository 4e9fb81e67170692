import { KXObject } from '../../core/base/KXObject.ts';
import { prefersStillness } from '../../ui/base/prefersStillness.ts';

const EASING = 'cubic-bezier(0.2, 0.7, 0.2, 1)';

type Place = Pick<DOMRect, 'left' | 'top'>;

interface Glide {
  readonly element: HTMLElement;
  /** Where the element is laid out. */
  readonly at: Place;
  readonly from: Place;
  readonly to: Place;
}

/**
 * Moves elements over the screen. They have their final places in the page all the time and only seem to be elsewhere: a
 * place that changes would cost a layout each frame.
 */
export class Glides extends KXObject {
  private readonly running = new Map<Animation, { readonly timer: number; readonly arrive: () => void }>();

  /** Has the elements come from where they stood before the change. */
  follow(elements: readonly HTMLElement[], milliseconds: number, change: () => void): void {
    if (milliseconds === 0 || prefersStillness()) {
      change();
      return;
    }
    const former = elements.map((element) => element.getBoundingClientRect());
    change();
    const glides = elements.map((element, index) => {
      const at = element.getBoundingClientRect();
      return { element, at, from: former[index]!, to: at };
    });
    for (const glide of glides) {
      if (glide.from.left !== glide.at.left || glide.from.top !== glide.at.top) this.start(glide, milliseconds);
    }
  }

  /** Has the element glide to a place where it doesn't belong yet; on arrival someone puts it there. */
  move(element: HTMLElement, from: Place, to: Place, milliseconds: number, onArrival: () => void): void {
    this.start({ element, at: element.getBoundingClientRect(), from, to }, milliseconds, onArrival);
  }

  /** Has all arrive at once. */
  finish(): void {
    for (const animation of this.running.keys()) this.land(animation);
  }

  /** Nobody hears of what is still on its way. */
  override dealloc(): void {
    for (const [animation, { timer }] of this.running) {
      window.clearTimeout(timer);
      animation.cancel();
    }
    this.running.clear();
    super.dealloc();
  }

  private start({ element, at, from, to }: Glide, milliseconds: number, arrive = (): void => {}): void {
    const duration = prefersStillness() ? 0 : milliseconds;
    const toOffset = ({ left, top }: Place): string => `${left - at.left}px ${top - at.top}px`;
    const animation = element.animate(
      { translate: [toOffset(from), toOffset(to)] },
      { duration, easing: EASING, fill: 'forwards' },
    );
    // A hidden page doesn't report the end of an animation, but its timers go on.
    this.running.set(animation, { timer: window.setTimeout(() => this.land(animation), duration), arrive });
  }

  private land(animation: Animation): void {
    const glide = this.running.get(animation);
    this.running.delete(animation);
    window.clearTimeout(glide?.timer);
    animation.cancel();
    glide?.arrive();
  }
}
