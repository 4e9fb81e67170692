/**
 * Phones that get no more updates keep their web view for ever. This adds what the app uses and such a view lacks, before
 * any other code runs.
 */
function add(target: object, members: object): void {
  for (const [name, value] of Object.entries(members)) {
    if (!(name in target)) Object.defineProperty(target, name, { value, configurable: true, writable: true });
  }
}

/** What refers to elements writes their ids into an attribute; whichever has none gets one. */
function addReferences(property: string, attribute: string): void {
  if (property in Element.prototype) return;
  Object.defineProperty(Element.prototype, property, {
    configurable: true,
    set(this: Element, elements: readonly Element[]) {
      const ids = elements.map((element) => (element.id ||= `referred-${(idCount += 1)}`));
      this.setAttribute(attribute, ids.join(' '));
    },
  });
}

let idCount = 0;

add(URL, {
  canParse(address: string, base?: string) {
    try {
      return Boolean(new URL(address, base));
    } catch {
      return false;
    }
  },
});

add(Array.prototype, {
  with(this: unknown[], index: number, value: unknown) {
    return Object.assign(this.slice(), { [index]: value });
  },
  toSorted(this: unknown[], compare?: (one: unknown, other: unknown) => number) {
    return this.slice().sort(compare);
  },
  toReversed(this: unknown[]) {
    return this.slice().reverse();
  },
});

add(window, { requestIdleCallback: (callback: () => void) => window.setTimeout(callback, 1) });

addReferences('ariaLabelledByElements', 'aria-labelledby');
addReferences('ariaDescribedByElements', 'aria-describedby');
