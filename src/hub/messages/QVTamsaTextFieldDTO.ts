import { KXObject } from '../../core/base/KXObject.ts';

/** A text of a message. */
export class QVTamsaTextFieldDTO extends KXObject {
  constructor(
    readonly text: string,
    /** Hexadecimal, after a "#"; empty for none. */
    readonly colour: string,
  ) {
    super();
  }
}
