import { afterEach, vi } from 'vitest';
import { setAppMain } from '../src/core/appMain.ts';
import * as registries from '../src/registries.ts';

// All test files share one page: each test leaves it as it found it.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  for (const table of Object.values(registries)) {
    for (const member of Object.keys(table)) Reflect.deleteProperty(table, member);
  }
  setAppMain(undefined);
  document.body.replaceChildren();
  document.body.removeAttribute('class');
  localStorage.clear();
  sessionStorage.clear();
});
