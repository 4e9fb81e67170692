import { prefersStillness } from './prefersStillness.ts';

const LEAVE = { duration: 180, easing: 'cubic-bezier(0.5, 0, 0.9, 0.4)', fill: 'forwards' } as const;
/** The neighbours wait until most of what stood there has gone. */
const CLOSE_GAP = { duration: 220, delay: 140, easing: 'cubic-bezier(0.2, 0.7, 0.2, 1)', fill: 'backwards' } as const;
const NAME = 'closes-gap';

/** What a list or a carousel shows, each part under something that outlasts the change: a row under its item's id. */
export type ListParts = ReadonlyMap<unknown, HTMLElement>;

/** A picture of the element, to be seen only. What has been drawn isn't part of a copy. */
function depict(element: HTMLElement): HTMLElement {
  const picture = element.cloneNode(true) as HTMLElement;
  picture.inert = true;
  picture.ariaHidden = 'true';
  const drawn = element.querySelectorAll('canvas');
  for (const [index, canvas] of picture.querySelectorAll('canvas').entries()) {
    const original = drawn[index]!;
    if (original.width * original.height > 0) canvas.getContext('2d')!.drawImage(original, 0, 0);
  }
  return picture;
}

/** Middles, as what stands aside in a carousel is smaller. */
function getDistance(from: DOMRect, to: DOMRect): string {
  const toMiddle = ({ left, top, width, height }: DOMRect) => ({ x: left + width / 2, y: top + height / 2 });
  const [start, end] = [toMiddle(from), toMiddle(to)];
  return `${Math.round(start.x - end.x)}px ${Math.round(start.y - end.y)}px`;
}

function rejoin(element: HTMLElement, former: DOMRect): void {
  const distance = getDistance(former, element.getBoundingClientRect());
  if (distance !== '0px 0px') element.animate({ translate: [distance, '0px 0px'] }, CLOSE_GAP).id = NAME;
}

/** Lets the picture go up and out, from where its original stood. */
function seeOff(picture: HTMLElement, { left, top, width, height }: DOMRect, page: HTMLElement): void {
  const origin = page.getBoundingClientRect();
  const place = { left: left - origin.left, top: top - origin.top + page.scrollTop };
  Object.assign(picture.style, {
    position: 'absolute',
    transform: 'none',
    margin: '0',
    left: `${place.left}px`,
    top: `${place.top}px`,
    width: `${width}px`,
    height: `${height}px`,
  });
  page.append(picture);
  picture.animate({ translate: ['0px 0px', '0px -60%'], opacity: 0 }, LEAVE);
  window.setTimeout(() => picture.remove(), LEAVE.duration); // a hidden page doesn't report the end of an animation
}

/**
 * Changes a list so that one sees what leaves it, and its neighbours closing the gap. The list itself is at once as the change
 * makes it: what leaves is only a picture, and what moves only seems to be elsewhere. The page is what scrolls the list, and
 * the pictures' containing block.
 */
export function showLeaving(page: HTMLElement, getParts: () => ListParts, change: () => void): void {
  const shown = getParts();
  if (shown.size === 0 || !page.checkVisibility() || prefersStillness()) {
    change();
    return;
  }
  const view = page.getBoundingClientRect();
  const isInView = ({ left, right, top, bottom, height }: DOMRect): boolean =>
    height > 0 && bottom > view.top && top < view.bottom && right > view.left && left < view.right;
  const former = Array.from(shown, ([key, element]) => {
    const place = element.getBoundingClientRect();
    return { key, place, picture: isInView(place) ? depict(element) : undefined };
  });
  change();
  const parts = getParts();
  for (const element of parts.values()) {
    for (const animation of element.getAnimations()) if (animation.id === NAME) animation.cancel();
  }
  for (const { key, place, picture } of former) {
    const element = parts.get(key);
    if (element?.checkVisibility()) {
      if (picture || isInView(element.getBoundingClientRect())) rejoin(element, place);
    } else if (picture) seeOff(picture, place, page);
  }
}
