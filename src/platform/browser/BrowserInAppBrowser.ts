import type { InAppBrowserPlugin, InAppBrowserWindow } from '../plugins.ts';
import { FrameWindow } from './FrameWindow.ts';

const APP_SCHEME = 'kvaro';

/** The link for the app that an address stands for, if any: pages write such links in a form of their own for Android. */
function toAppLink(url: string): string | undefined {
  if (url.startsWith(`${APP_SCHEME}://`)) return url;
  const [, link] = new RegExp(`^intent:(//.*)#Intent;.*scheme=${APP_SCHEME};`).exec(url) ?? [];
  return link && `${APP_SCHEME}:${link}`;
}

export class BrowserInAppBrowser implements InAppBrowserPlugin {
  constructor(private readonly closeLabel: () => string) {}

  open(url: string, target: '_system'): void;
  open(url: string, target: '_blank'): InAppBrowserWindow;
  open(url: string, target: '_system' | '_blank'): InAppBrowserWindow | undefined {
    if (target === '_blank') return new FrameWindow(url, this.closeLabel());
    if (new URL(url, location.href).origin === location.origin) this.leaveAppFor(url);
    else window.open(url, '_blank', 'noopener');
    return undefined;
  }

  /**
   * Pages on the app's own origin stand in for pages elsewhere that send the user back with a link for the app. A browser
   * hands such a link to nobody, so these pages open where the link can be caught, and the app rests meanwhile.
   */
  private leaveAppFor(url: string): void {
    const page = new FrameWindow(url, this.closeLabel());
    page.addEventListener('loadstart', (event) => {
      const link = toAppLink(event.url);
      if (!link) return;
      page.close();
      window.handleOpenURL?.(link);
    });
    page.addEventListener('exit', () => document.dispatchEvent(new Event('resume')));
    document.dispatchEvent(new Event('pause'));
  }
}
