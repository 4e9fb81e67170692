/** The root of the class tree: construct, `init` once, use, `dealloc` once. */
export class KXObject {
  get className(): string {
    return this.constructor.name;
  }

  init(): void {}

  dealloc(): void {}
}
