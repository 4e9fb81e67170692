import type { AuthorizationWindowPlugin } from '../plugins.ts';
import { FrameWindow } from './FrameWindow.ts';

export class BrowserAuthorizationWindow implements AuthorizationWindowPlugin {
  constructor(private readonly closeLabel: () => string) {}

  open(url: string): EventTarget {
    const page = new URL(url);
    // No browser follows a redirect into the app; without an address the platform ends on a page of its own.
    page.searchParams.delete('redirect_uri');
    const frame = new FrameWindow(page.href, this.closeLabel());
    const handle = new EventTarget();
    frame.addEventListener('loadstart', (event) => {
      const values = new URL(event.url).searchParams;
      if (!values.has('code')) return;
      const data = `oauth::${JSON.stringify(Object.fromEntries(values))}`;
      window.dispatchEvent(new MessageEvent('message', { data, origin: location.origin }));
      frame.close();
    });
    frame.addEventListener('exit', () => handle.dispatchEvent(new Event('close')));
    return handle;
  }
}
