/** Keeps the parts of a screen on the same slot of a squad. */
export interface SlotIterationDelegate {
  /** The sender shows the slot already. */
  setSlot(sender: object, index: number): void;
}
