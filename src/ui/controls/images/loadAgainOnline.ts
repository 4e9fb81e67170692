import { hasConnection } from '../../../core/appMain.ts';

/**
 * A picture that was lost in a gap of the line comes once the line is back, also where another one stands for it by then and it
 * is still wanted. Answers whether it was lost so.
 */
export function loadAgainOnline(image: HTMLImageElement, isWanted = (_address: string): boolean => false): boolean {
  if (hasConnection()) return false;
  const { src } = image;
  const load = (): void => {
    if (image.src === src) {
      image.src = src;
      return;
    }
    const picture = new Image();
    picture.onload = () => {
      if (isWanted(src)) image.src = src;
    };
    if (isWanted(src)) picture.src = src;
  };
  window.addEventListener('online', load, { once: true });
  return true;
}
