/** Some screens full of cards. */
const CAPACITY = 400;

const pictures = new Map<string, Promise<HTMLImageElement>>();

function load(address: string): Promise<HTMLImageElement> {
  return new Promise((resolve, reject) => {
    const image = new Image();
    image.onload = () => resolve(image);
    image.onerror = () => {
      pictures.delete(address); // it may be there the next time
      reject(new Error(`There is no picture at ${address}`));
    };
    image.src = address;
  });
}

/** Loads a picture for a canvas. Cards share shells, flags and crests, so the latest pictures are kept. */
export function loadSharedPicture(address: string): Promise<HTMLImageElement> {
  const picture = pictures.get(address) ?? load(address);
  pictures.delete(address);
  pictures.set(address, picture); // the last used stands last
  if (pictures.size > CAPACITY) pictures.delete(pictures.keys().next().value!);
  return picture;
}
