/** A tag name, with style classes behind it when there are any. */
type ElementOf<Selector extends string> = Selector extends `${infer Tag}.${string}`
  ? ElementOf<Tag>
  : Selector extends keyof HTMLElementTagNameMap
    ? HTMLElementTagNameMap[Selector]
    : never;

type Selector = keyof HTMLElementTagNameMap | `${keyof HTMLElementTagNameMap}.${string}`;

/** Text is always shown as text. Markup has no way in here, which is the reason to build elements with `el`. */
type Properties<E> = Partial<Omit<E, 'innerHTML' | 'outerHTML'>>;

/** A text, an element or a view, which stands for its root element. */
export type Child = string | Node | { getRootElement(): HTMLElement };

/**
 * Makes an element with its content. A part that is needed later is kept on the way:
 *
 *     return el('section.kx-dialog-view',
 *       (this.__title = el('h1.kx-dialog-view--title')),
 *       el('img', { src: 'images/loader.gif', alt: '' }),
 *       (this._exitBtn = this._own(new QVImageButtonControl())));
 */
export function el<S extends Selector>(selector: S, ...content: Child[]): ElementOf<S>;
export function el<S extends Selector>(
  selector: S,
  properties: Properties<ElementOf<S>>,
  ...content: Child[]
): ElementOf<S>;
export function el(selector: string, ...content: (Child | Properties<HTMLElement>)[]): HTMLElement {
  const [tag = '', ...classes] = selector.split('.');
  const element = document.createElement(tag);
  if (classes.length > 0) element.className = classes.join(' ');
  for (const entry of content) {
    if (typeof entry === 'string' || entry instanceof Node) element.append(entry);
    else if ('getRootElement' in entry) element.append(entry.getRootElement());
    else Object.assign(element, entry);
  }
  return element;
}
