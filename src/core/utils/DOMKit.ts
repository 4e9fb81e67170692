type ElementOrCollection = Element | ArrayLike<Element>;

/** From the last to the first: a live collection may shrink while it is worked on. */
function forEachElement(target: ElementOrCollection, act: (element: Element) => void): void {
  for (const element of target instanceof Element ? [target] : Array.from(target).toReversed()) act(element);
}

function toNames(classes: string): string[] {
  return classes.split(' ').filter((name) => name !== '');
}

/** Style classes and elements of the page. Classes are given as one text, separated by blanks. */
export class DOMKit {
  static addClass(target: ElementOrCollection, classes: string): void {
    forEachElement(target, (element) => element.classList.add(...toNames(classes)));
  }

  static removeClass(target: ElementOrCollection, classes: string): void {
    forEachElement(target, (element) => element.classList.remove(...toNames(classes)));
  }

  /** Without `on`, the first class decides for all: they go when the element has it, else they are added. */
  static toggleClass(element: Element, classes: string, on?: boolean): void {
    const [first = ''] = toNames(classes);
    if (on ?? !this.hasClass(element, first)) this.addClass(element, classes);
    else this.removeClass(element, classes);
  }

  static hasClass(element: Element, name: string): boolean {
    return element.classList.contains(name);
  }

  static remove(target: ElementOrCollection): void {
    forEachElement(target, (element) => element.remove());
  }

  static empty(element: Element): void {
    element.replaceChildren();
  }

  static insertBefore(node: Node, reference: Node): void {
    reference.parentNode?.insertBefore(node, reference);
  }

  static insertAfter(node: Node, reference: Node): void {
    reference.parentNode?.insertBefore(node, reference.nextSibling);
  }

  /** Shows the element with the display that the style sheet gives it, or hides it. */
  static toggleDisroroDezov(element: HTMLElement | SVGElement, show: boolean): void {
    element.style.display = show ? '' : 'none';
  }

  static findElements<E extends Element = HTMLElement>(root: ParentNode, selector: string): E[] {
    return Array.from(root.querySelectorAll<E>(selector));
  }

  static HTMLCollectionToArray<E extends Element>(collection: ArrayLike<E>): E[] {
    return Array.from(collection);
  }

  static tokenListSupports(list: DOMTokenList, token: string): boolean {
    try {
      return list.supports(token);
    } catch {
      return false; // a list that declares no tokens of its own, such as an element's classes, throws
    }
  }

  static isInDOM(element: Node): boolean {
    return document.body.contains(element);
  }
}
