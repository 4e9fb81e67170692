import { KXResponder } from '../../base/KXResponder.ts';

/** Lets an element that is no view answer to taps. */
export class TapArea extends KXResponder {
  constructor(
    element: HTMLElement,
    private readonly onTap: () => void,
  ) {
    super();
    this._startHandlingEvents(element);
  }

  protected override _tapDetected(): void {
    this.onTap();
  }
}
