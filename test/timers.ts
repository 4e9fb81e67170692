const running = new Set<number>();

/** Notes each timer that is started from now on, in tests as in what they test. */
function watch(name: 'setTimeout' | 'setInterval'): void {
  const start = window[name].bind(window) as (...call: unknown[]) => number;
  const startAndNote = (...call: unknown[]): number => {
    const timer = start(...call);
    running.add(timer);
    return timer;
  };
  Object.assign(window, { [name]: startAndNote });
}

watch('setTimeout');
watch('setInterval');

/** Stops whatever a test has left running, which would go off in the next one. */
export function stopTimers(): void {
  for (const timer of running) window.clearTimeout(timer); // intervals too: they share their numbers
  running.clear();
}
