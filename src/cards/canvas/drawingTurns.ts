import { ClickShieldType } from '../../ui/layers/KXClickShieldView.ts';
import { gClickShield } from '../../ui/layers/shields.ts';
import { isScreenSliding } from '../../ui/navigation/slides.ts';

/** How long cards may draw in one frame, in ms. */
const SHARE_OF_FRAME = 8;

const waiting = new Set<() => void>();
let request = 0;

/** Whether one screen is giving way to another. Cards then leave the time to what moves. */
export function isScreenChanging(): boolean {
  return gClickShield.isShowing(ClickShieldType.INTERACTION);
}

function drawNext(): void {
  if (isScreenSliding()) {
    request = requestAnimationFrame(drawNext);
    return;
  }
  const end = performance.now() + SHARE_OF_FRAME;
  request = waiting.size > 1 ? requestAnimationFrame(drawNext) : 0;
  for (const draw of waiting) {
    waiting.delete(draw);
    draw();
    if (performance.now() > end) return;
  }
}

/** Draws a card at once or, when the screen changes, some in each frame once nothing slides any more. */
export function drawInTurn(draw: () => void): void {
  if (!isScreenChanging()) {
    draw();
    return;
  }
  waiting.add(draw);
  cancelAnimationFrame(request);
  request = requestAnimationFrame(drawNext);
}
