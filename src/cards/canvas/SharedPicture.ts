/** How many pictures are kept: some screens full of cards. */
const CAPACITY = 400;
/** How many load at a time of those that nobody sees yet. */
const PARALLEL_LOADS = 4;

const pictures = new Map<string, SharedPicture>();
const waiting = new Set<SharedPicture>();
let idleLoads = 0;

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
  readonly loaded: Promise<HTMLImageElement>;
  private readonly image = new Image();

  /** Answers the picture of an address; it may have loaded long ago. */
  static get(address: string): SharedPicture {
    const picture = pictures.get(address) ?? new SharedPicture(address);
    pictures.delete(address);
    pictures.set(address, picture); // the last used stands last
    if (pictures.size > CAPACITY) pictures.delete(pictures.keys().next().value!);
    return picture;
  }

  private constructor(private readonly address: string) {
    this.loaded = new Promise((resolve, reject) => {
      this.image.onload = () => resolve(this.image);
      this.image.onerror = () => {
        pictures.delete(address); // it may be there the next time
        reject(new Error(`There is no picture at ${address}`));
      };
    });
    waiting.add(this);
    loadWhenIdle();
  }

  /** Loads it now. */
  start(): void {
    if (waiting.delete(this)) this.image.src = this.address;
  }
}
