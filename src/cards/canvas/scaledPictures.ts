/** By size and colour; without a value while it was asked for only once. */
type Copies = Map<string, ImageBitmap | undefined>;

const copies = new WeakMap<HTMLImageElement, Copies>();

function getCopies(picture: HTMLImageElement): Copies {
  const known: Copies = copies.get(picture) ?? new Map();
  copies.set(picture, known);
  return known;
}

function copy(picture: HTMLImageElement, width: number, height: number, color: string): ImageBitmap {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d')!;
  context.drawImage(picture, 0, 0, width, height);
  context.globalCompositeOperation = 'source-in';
  context.fillStyle = color;
  if (color !== '') context.fillRect(0, 0, width, height);
  return canvas.transferToImageBitmap();
}

/**
 * Answers a picture in the size in which a canvas shows it, in pixels, or its shape in one colour. Scaling takes longer
 * than drawing, so the copy is kept.
 */
export function scalePicture(picture: HTMLImageElement, width: number, height: number, color = ''): ImageBitmap {
  const known = getCopies(picture);
  const form = `${width} ${height} ${color}`;
  const scaled = known.get(form) ?? copy(picture, width, height, color);
  known.set(form, scaled);
  return scaled;
}

/** Does so from the second time on: many a portrait is drawn only once. */
export function scalePictureInUse(picture: HTMLImageElement, width: number, height: number): CanvasImageSource {
  const known = getCopies(picture);
  const form = `${width} ${height} `;
  if (known.has(form)) return scalePicture(picture, width, height);
  known.set(form, undefined);
  return picture;
}
