import type { NativeEntryPoints } from '../platform/plugins.ts';
import type { KVAROApp } from './KVAROApp.ts';

/**
 * Puts the functions on the page that the native side calls by name. Before there is an application object they do not
 * exist, and a call is lost.
 */
export function publishNativeEntryPoints(app: KVAROApp): void {
  const entryPoints: NativeEntryPoints = {
    handleOpenURL: (link) => app.onHandleDeepLink(link),
    onPN: (messageId, link) => app.onPN(messageId, link),
    onMTXCatalog: (catalog) => app.purchases.onCatalog(JSON.parse(catalog)),
    onMTXTransaction: (transaction) => app.purchases.onTransaction(JSON.parse(transaction)),
    onMTXItemGranted: (sku) => app.purchases.onItemGranted(sku),
    onMTXError: (error) => app.purchases.onError(JSON.parse(error)),
    onBeforeUnload: () => app.onDestroy(),
    toJS: () => {},
  };
  Object.assign(window, entryPoints);
}
