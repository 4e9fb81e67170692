import { afterEach, vi } from 'vitest';
import { setAppMain } from '../src/core/appMain.ts';
import { plugins } from '../src/platform/plugins.ts';
import * as registries from '../src/registries.ts';
import { createShields } from '../src/ui/layers/shields.ts';
import '../src/ui/style/tokens.css';
import '../src/ui/style/motion.css'; // views wait for the ends of their animations
import { dropLateAnswers } from './lateAnswers.ts';
import './patience.ts';
import { stopTimers } from './timers.ts';

// All test files share one page: each test leaves it as it found it.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  stopTimers();
  dropLateAnswers();
  createShields();
  for (const table of [...Object.values(registries), plugins]) {
    for (const member of Object.keys(table)) Reflect.deleteProperty(table, member);
  }
  setAppMain(undefined);
  document.body.replaceChildren();
  for (const element of [document.documentElement, document.body]) element.removeAttribute('class');
  localStorage.clear();
  sessionStorage.clear();
});
