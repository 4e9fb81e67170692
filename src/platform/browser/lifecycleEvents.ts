/** Raises the container's events on the document: "pause" and "resume" with the tab, "backbutton" with Escape. */
export function startLifecycleEvents(signal?: AbortSignal): void {
  const raise = (type: string) => document.dispatchEvent(new Event(type, { cancelable: true }));
  document.addEventListener('visibilitychange', () => raise(document.hidden ? 'pause' : 'resume'), { signal });
  document.addEventListener(
    'keydown',
    (event) => {
      // The container's own windows keep the key to themselves, as they do on a phone.
      if (event.key === 'Escape' && !event.isComposing && !document.querySelector('dialog:modal')) raise('backbutton');
    },
    { signal },
  );
}
