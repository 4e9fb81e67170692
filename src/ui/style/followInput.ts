const BY_POINTER = 'by-pointer';

/** Whether the user last worked the page with a finger or a mouse. */
export function isWorkedByPointer(): boolean {
  return document.documentElement.classList.contains(BY_POINTER);
}

/**
 * Marks the page while the user works it with a finger or a mouse: the ring round the focus is for those who come by key.
 * The browser can't tell when code moves the focus, as after a tap or a dialog.
 */
export function followInput(): void {
  const { classList } = document.documentElement;
  document.addEventListener('pointerdown', () => classList.add(BY_POINTER), { capture: true, passive: true });
  document.addEventListener('keydown', () => classList.remove(BY_POINTER), { capture: true, passive: true });
}
