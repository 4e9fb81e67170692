import { loadAgainOnline } from '../../ui/controls/images/loadAgainOnline.ts';

/** How many pictures are kept: some screens full of cards. */
const CAPACITY = 400;
/** How many load at a time of those that nobody sees yet. */
const PARALLEL_LOADS = 4;

/** A picture that takes longer counts as missing until it comes, in ms. */
const PATIENCE = 4000;
/** So long the next ones have, once one hasn't come in time. */
const SHORT_PATIENCE = 500;

const pictures = new Map<string, SharedPicture>();
const waiting = new Set<SharedPicture>();
let idleLoads = 0;
/** Whether the content host has given no answer the last time. */
let isHostSilent = false;

function loadWhenIdle(): void {
  if (idleLoads === PARALLEL_LOADS) return;
  idleLoads += 1;
  requestIdleCallback(async () => {
    const [next] = waiting;
    next?.start();
    await next?.loaded.catch(() => {});
    idleLoads -= 1;
    if (waiting.size > 0) loadWhenIdle();
  });
}

/**
 * A picture for canvases. Cards have shells, flags and crests in common, so that each address is loaded once. What is not
 * on screen yet loads bit by bit, while there is nothing else to do.
 */
export class SharedPicture {
  /** Fails where there is no picture, or none for now. */
  loaded: Promise<HTMLImageElement>;
  /** For who has been told that there is none: it comes however late. */
  readonly arrival: Promise<HTMLImageElement>;
  private readonly image = new Image();
  private giveUp = (): void => {};
  private timer = 0;

  /** Answers the picture of an address; it may have loaded long ago. */
  static get(address: string): SharedPicture {
    const picture = pictures.get(address) ?? new SharedPicture(address);
    pictures.delete(address);
    pictures.set(address, picture); // the last used stands last
    if (pictures.size > CAPACITY) pictures.delete(pictures.keys().next().value!);
    return picture;
  }

  private constructor(private readonly address: string) {
    this.arrival = new Promise((resolve) => {
      this.image.onload = () => {
        clearTimeout(this.timer);
        resolve(this.image);
      };
    });
    const failure = new Promise<never>((_, reject) => {
      this.giveUp = () => reject(new Error(`There is no picture at ${address}`));
      this.image.onerror = () => {
        clearTimeout(this.timer);
        if (!loadAgainOnline(this.image)) pictures.delete(address); // it may be there the next time
        this.giveUp();
      };
    });
    this.loaded = Promise.race([this.arrival, failure]);
    void this.arrival.then((image) => {
      this.loaded = Promise.resolve(image);
      if (this.isRemote()) isHostSilent = false;
    });
    waiting.add(this);
    loadWhenIdle();
  }

  /** Loads it now. */
  start(): void {
    if (!waiting.delete(this)) return;
    this.image.src = this.address;
    this.timer = window.setTimeout(
      () => {
        if (this.isRemote()) isHostSilent = true;
        this.giveUp();
      },
      isHostSilent ? SHORT_PATIENCE : PATIENCE,
    );
  }

  private isRemote(): boolean {
    return /^https?:/.test(this.address);
  }
}
