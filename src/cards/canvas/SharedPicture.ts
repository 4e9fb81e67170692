/** How many pictures are kept: some screens full of cards. */
const CAPACITY = 400;

const pictures = new Map<string, SharedPicture>();
const waiting = new Set<SharedPicture>();
let isWorkingOff = false;

/**
 * A picture for canvases. Cards have shells, flags and crests in common, so that each address is loaded once. What is not
 * on screen yet loads one by one, while there is nothing else to do.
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
    if (!isWorkingOff) requestIdleCallback(SharedPicture.loadNext);
    isWorkingOff = true;
  }

  /** Loads it now. */
  start(): void {
    if (waiting.delete(this)) this.image.src = this.address;
  }

  private static readonly loadNext = (): void => {
    const [next] = waiting;
    isWorkingOff = next !== undefined;
    if (!next) return;
    next.start();
    const goOn = (): void => void requestIdleCallback(SharedPicture.loadNext);
    next.loaded.then(goOn, goOn);
  };
}
