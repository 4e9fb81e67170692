/*
 * Starts the app in two stages. While the modules load, the handlers for keys, focus and taps are
 * set up and the container is started; the app itself is built only once `deviceready` has fired,
 * and is then wired to the events of the page.
 */
import './platform/olderWebViews.ts'; // before any other code
import './ui/style/style.ts'; // before any view's sheet
import { createLoadTimeMembers } from './app/composition.ts';
import { KVAROApp_Android } from './app/KVAROApp_Android.ts';
import { publishNativeEntryPoints } from './app/nativeEntryPoints.ts';
import { setAppMain } from './core/appMain.ts';
import { APP_VERSION } from './core/constants/appConstants.ts';
import { startContainer } from './platform/browser.ts';
import { plugins } from './platform/plugins.ts';
import { services } from './registries.ts';
import { followLostFocus } from './ui/base/presentation/lostFocus.ts';
import { followTaps } from './ui/base/presentation/secondTaps.ts';
import { pressByKey } from './ui/base/pressByKey.ts';

function onDeviceReady(): void {
  createLoadTimeMembers();
  const app = new KVAROApp_Android();
  setAppMain(app);
  document.addEventListener('pause', () => app.onPause());
  document.addEventListener('resume', () => app.onResume());
  window.addEventListener('online', () => app.onOnline());
  window.addEventListener('offline', () => app.onOffline());
  publishNativeEntryPoints(app);
  // Comes after the listeners and the native entry points, so that whatever arrives during the
  // start already finds the app.
  app.init();
  plugins.textZoom?.usePreferredTextZoom(false);
  plugins.textZoom?.setTextZoom(100);
}

pressByKey();
followLostFocus();
followTaps();
// Registered before startContainer is called, so the event can't be missed.
document.addEventListener('deviceready', onDeviceReady, { once: true });
void startContainer({
  appVersion: APP_VERSION,
  // Looks up the service at each call, not when the container starts.
  localize: (key, args) => services.Localization.localize(key, args),
});
