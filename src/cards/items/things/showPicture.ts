import type { KXImageView } from '../../../ui/controls/images/KXImageView.ts';

/** Shows a picture or, when it doesn't load, another one. */
export function showPicture(image: KXImageView, address: string, fallback?: string): void {
  const showFallback = (): void => {
    image.onerror = undefined;
    image.src = fallback!;
  };
  image.onerror = fallback ? showFallback : undefined;
  image.src = address;
}
