import { KXObject } from '../../core/base/KXObject.ts';
import type { SharedPicture } from './SharedPicture.ts';

/** Where a layer lies on its card, in px of a card that is shown in its own size. */
export interface LayerPlace {
  readonly xPos: number;
  readonly yPos: number;
  readonly width: number;
  readonly height: number;
}

/** One picture layer of a card. */
export class QVItemCanvasDTO extends KXObject implements LayerPlace {
  readonly dynamic: boolean;
  readonly xPos: number;
  readonly yPos: number;
  readonly width: number;
  readonly height: number;
  picture: SharedPicture | undefined;
  /** There once the picture has loaded. */
  element: HTMLImageElement | undefined;
  /** The layer in whose place this one lies, as its picture hasn't come. */
  missing: QVItemCanvasDTO | undefined;

  constructor({ dynamic = false, xPos, yPos, width, height }: LayerPlace & { readonly dynamic?: boolean }) {
    super();
    this.dynamic = dynamic;
    this.xPos = xPos;
    this.yPos = yPos;
    this.width = width;
    this.height = height;
  }

  /** Whether it is that layer, or lies in its place. */
  standsFor(layer: QVItemCanvasDTO): boolean {
    return this === layer || (this.missing?.standsFor(layer) ?? false);
  }
}
