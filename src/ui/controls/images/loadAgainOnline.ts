import { hasConnection } from '../../../core/appMain.ts';

/** A picture that was lost in a gap of the line comes once the line is back. Answers whether it was lost so. */
export function loadAgainOnline(image: HTMLImageElement): boolean {
  if (hasConnection()) return false;
  const { src } = image;
  const load = (): void => {
    if (image.src === src) image.src = src;
  };
  window.addEventListener('online', load, { once: true });
  return true;
}
