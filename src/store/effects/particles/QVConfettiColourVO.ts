import { KXObject } from '../../../core/base/KXObject.ts';

/** Channels from 0 to 255. */
interface Colour {
  readonly r: number;
  readonly g: number;
  readonly b: number;
}

export const BLACK: Colour = { r: 0, g: 0, b: 0 };

/** The two colours of a heap of confetti. */
export class QVConfettiColourVO extends KXObject {
  constructor(
    readonly primaryColour: Colour = BLACK,
    readonly secondaryColour: Colour = BLACK,
  ) {
    super();
  }

  get value(): { primaryColour: Colour; secondaryColour: Colour } {
    return { primaryColour: this.primaryColour, secondaryColour: this.secondaryColour };
  }

  equals(other: unknown): boolean {
    return (
      other instanceof QVConfettiColourVO &&
      other.primaryColour === this.primaryColour &&
      other.secondaryColour === this.secondaryColour
    );
  }

  /** One of the two, as the canvas reads it. */
  getRandom(): string {
    const { r, g, b } = Math.random() < 0.5 ? this.primaryColour : this.secondaryColour;
    return `rgba(${r}, ${g}, ${b}, 1)`;
  }
}
