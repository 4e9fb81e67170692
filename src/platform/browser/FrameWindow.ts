import type { InAppBrowserEvent, InAppBrowserEventType, InAppBrowserWindow } from '../plugins.ts';
import './FrameWindow.css';

type Listener = (event: InAppBrowserEvent) => void;

/** The frame can't tell why a page didn't come. */
const UNKNOWN_ERROR = -1;

/** A browser window over the whole app. It knows the address of pages on the app's own origin and of links in them. */
export class FrameWindow implements InAppBrowserWindow {
  private readonly listeners = new Map<InAppBrowserEventType, Set<Listener>>();
  private readonly dialog = document.createElement('dialog');
  private readonly frame = document.createElement('iframe');
  private url = '';

  constructor(url: string, closeLabel: string) {
    const closeButton = document.createElement('button');
    closeButton.ariaLabel = closeLabel;
    closeButton.addEventListener('click', () => this.close());
    this.dialog.className = 'native-browser';
    this.dialog.tabIndex = -1;
    this.dialog.addEventListener('close', () => this.onClose());
    this.frame.src = url;
    this.frame.addEventListener('load', () => this.onLoad());
    this.dialog.append(closeButton, this.frame);
    document.body.append(this.dialog);
    this.dialog.showModal();
    this.dialog.focus(); // rather than the button, which would look chosen
    // By then the opener has added its listeners.
    queueMicrotask(() => this.onLoadStart(this.frame.src));
  }

  addEventListener(type: InAppBrowserEventType, listener: Listener): void {
    this.listeners.set(type, (this.listeners.get(type) ?? new Set()).add(listener));
  }

  removeEventListener(type: InAppBrowserEventType, listener: Listener): void {
    this.listeners.get(type)?.delete(listener);
  }

  close(): void {
    this.dialog.close();
  }

  private onLoadStart(url: string): void {
    this.url = url;
    this.send({ type: 'loadstart', url });
  }

  private onLoad(): void {
    const page = this.readablePage();
    if (!page && new URL(this.url).origin === location.origin) {
      this.send({ type: 'loaderror', url: this.url, code: UNKNOWN_ERROR });
      return;
    }
    // Where a redirect led shows only now.
    if (page && page.location.href !== this.url) this.onLoadStart(page.location.href);
    this.send({ type: 'loadstop', url: this.url });
    page?.navigation?.addEventListener('navigate', (event) => this.onNavigate(event));
  }

  private onNavigate(event: NavigateEvent): void {
    const { url, sameDocument } = event.destination;
    if (sameDocument) return;
    // A frame shows web pages only: a link for an app is the listeners' affair.
    if (!/^https?:/.test(url)) event.preventDefault();
    this.onLoadStart(url);
  }

  private onClose(): void {
    this.dialog.remove();
    this.send({ type: 'exit', url: '' });
  }

  /** The frame's page, unless it lies on another origin or is the browser's own error page. */
  private readablePage(): Window | undefined {
    return this.frame.contentDocument?.defaultView ?? undefined;
  }

  private send(event: InAppBrowserEvent): void {
    if (!this.dialog.open && event.type !== 'exit') return;
    for (const listener of this.listeners.get(event.type) ?? []) listener(event);
  }
}
