import { KXResponder, type PressEvent } from '../../base/KXResponder.ts';

/** Lets an element that is no view answer to taps. */
export class TapArea extends KXResponder {
  constructor(
    element: HTMLElement,
    private readonly onTap: (event: PressEvent) => void,
  ) {
    super();
    this._startHandlingEvents(element);
  }

  protected override _tapDetected(event: PressEvent): void {
    this.onTap(event);
  }
}
