import { KXObject } from '../../core/base/KXObject.ts';

/** How a `RendererApplication` draws. Lengths are in px of the layout. */
export class RendererApplicationOptions extends KXObject {
  width = 0;
  height = 0;
  /** 0 lets everything behind shine through. */
  backgroundAlpha = 0;
  /** Whether the canvas keeps its size on the page, however fine its pixels are. */
  autoDensity = false;
  /** Pixels of the canvas for each px of the layout. */
  resolution = 1;
}
