/** Names the members that a partner must offer before it is accepted as a delegate of type `T`. */
interface InterfaceDescriptor<T> {
  readonly members: readonly (keyof T & string)[];
}

/** The root of the class tree: construct, `init` once, use, `dealloc` once. */
export class KXObject {
  get className(): string {
    return this.constructor.name;
  }

  isSubClass(type: abstract new (...args: never[]) => unknown): boolean {
    return this instanceof type;
  }

  conforms<T>(descriptor: InterfaceDescriptor<T>): this is this & T {
    return descriptor.members.every((member) => member in this);
  }

  init(): void {}

  dealloc(): void {}
}
