/** A slide that nobody ends, as its screen was torn down, is over after so long, in ms. */
const LONGEST_SLIDE = 600;

let end = 0;

/** Whether a screen slides into the place of another. What can wait then leaves the time to it. */
export function isScreenSliding(): boolean {
  return performance.now() < end;
}

export function beginSlide(): void {
  end = performance.now() + LONGEST_SLIDE;
}

export function endSlide(): void {
  end = 0;
}
