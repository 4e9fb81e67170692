import { KXHashTable } from '../../../core/base/KXHashTable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { KXObservable } from '../../../core/base/KXObservable.ts';
import { ValueUtils } from '../../../core/utils/ValueUtils.ts';
import { EventType } from '../../base/EventType.ts';

/** Loads pictures ahead of their first use, and keeps them. */
export class KXImagePreloader extends KXObject {
  private readonly preloadedImages = new KXHashTable<HTMLImageElement>();

  /** Notifies once, when all the pictures have loaded; one that an earlier call has asked for counts as loaded. */
  preloadImages(addresses?: string | readonly string[]): KXObservable {
    const loaded = new KXObservable();
    const missing = new Set(ValueUtils.valToArray(addresses).filter((address) => !this.preloadedImages.has(address)));
    let remaining = missing.size;
    if (remaining === 0) return loaded.notify();
    const onLoad = (): void => {
      remaining -= 1;
      if (remaining === 0) loaded.notify();
    };
    for (const address of missing) {
      const image = new Image();
      image.addEventListener(EventType.LOAD, onLoad, { once: true });
      image.src = address;
      this.preloadedImages.set(address, image);
    }
    return loaded;
  }

  override dealloc(): void {
    super.dealloc();
    this.preloadedImages.clear();
  }
}
