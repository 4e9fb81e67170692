/** A whole picture. Its size in pixels is what a canvas takes for its natural size. */
export function svg(viewBox: string, content: string, width?: number): string {
  const [, , w, h] = viewBox.split(' ').map(Number) as [number, number, number, number];
  const wide = width ?? w * 4;
  const size = `width="${wide}" height="${Math.round((wide * h) / w)}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size} viewBox="${viewBox}">${content}</svg>`;
}

export function path(d: string, fill: string, more = ''): string {
  return `<path d="${d}" fill="${fill}"${more && ` ${more}`}/>`;
}

/** Cuts the content to a shape; the id has to be the only one of its kind in the picture. */
export function clipped(id: string, shape: string, content: string): string {
  return `<clipPath id="${id}"><path d="${shape}"/></clipPath><g clip-path="url(#${id})">${content}</g>`;
}

function channels(colour: string): number[] {
  return [1, 3, 5].map((start) => Number.parseInt(colour.slice(start, start + 2), 16));
}

/** The colour on the way from one to another; `part` from 0 to 1. */
export function mix(from: string, to: string, part: number): string {
  const target = channels(to);
  const mixed = channels(from).map((value, index) => Math.round(value + (target[index]! - value) * part));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

/** How light a colour looks, from 0 to 1. */
export function lightness(colour: string): number {
  const [red, green, blue] = channels(colour) as [number, number, number];
  return (0.3 * red + 0.59 * green + 0.11 * blue) / 255;
}

/** One leaf from a corner to the opposite one: two quarter arcs, its halves in two tones. */
export function leaf(x: number, y: number, dx: number, dy: number, first: string, second = first): string {
  const radius = Math.abs(dx);
  const sweep = dx * dy > 0 ? 1 : 0;
  const [endX, endY] = [x + dx, y + dy];
  const half = (turn: number) => `M${x} ${y}A${radius} ${radius} 0 0 ${turn} ${endX} ${endY}Z`;
  return path(half(sweep), first) + path(half(1 - sweep), second);
}

/** The K of the app's mark, 14 by 16. */
export const MARK = 'M0 0H5V16H0ZM5.6 8A8 8 0 0 1 13.6 0 8 8 0 0 1 5.6 8ZM5.6 8A8 8 0 0 1 13.6 16 8 8 0 0 1 5.6 8Z';
