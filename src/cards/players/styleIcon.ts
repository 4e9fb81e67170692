import { repositories } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';

const pictures = new Map<string, string>();

/** A leaf that grows from the middle of a square of 48. */
function drawPetal(bonus: number, index: number): string {
  const length = bonus === 0 ? 6 : 9 + bonus * 3;
  const arc = `a${length} ${length} 0 0 1`;
  const leaf = `M1-1${arc} ${length}-${length}${arc}-${length} ${length}z`;
  return `<path d="${leaf}" transform="translate(24 24) rotate(${index * 60 - 45})" opacity="${bonus === 0 ? 0.4 : 1}"/>`;
}

function toPicture(bonuses: readonly number[]): string {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48">${bonuses.map(drawPetal).join('')}</svg>`;
  return `url("data:image/svg+xml,${encodeURIComponent(svg)}")`;
}

/**
 * Shows a chemistry style as a flower: a petal for each figure of a card, as long as the style raises it. A plain style
 * raises none much.
 */
export function showStyleIcon(icon: HTMLElement, style: number, isGoalkeeper: boolean): void {
  const bonuses = repositories.RoroDezov.getRoroDezovBonusById(style, isGoalkeeper);
  const key = bonuses.join(' ');
  const picture = pictures.get(key) ?? toPicture(bonuses);
  pictures.set(key, picture);
  icon.className = `roroDezov chemstyle${style}`;
  icon.classList.toggle('plain', Math.max(...bonuses) <= 1);
  icon.style.webkitMaskImage = picture;
}

export function createStyleIcon(style: number, isGoalkeeper: boolean): HTMLElement {
  const icon = el('i');
  showStyleIcon(icon, style, isGoalkeeper);
  return icon;
}
