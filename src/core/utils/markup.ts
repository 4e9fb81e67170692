/** The text as markup that shows exactly this text. */
export function escapeMarkup(text: string): string {
  return text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`);
}

/** A link that opens in a new window. */
function createLink(address: string, content: string): string {
  return `<a href="${escapeMarkup(address)}" target="_blank" rel="noopener">${content}</a>`;
}

const webAddress = /^(https?:\/\/|www\.)|\S\.(com|net|org)/i;
const scheme = /^https?:\/\//i;

/** Plain text as markup in which its web addresses are links. */
export function linkAddresses(text: string): string {
  return text.replace(/\S+/g, (run) => {
    if (!webAddress.test(run)) return escapeMarkup(run);
    const address = run.replace(/[.,]$/, '');
    return createLink(scheme.test(address) ? address : `http://${address}`, escapeMarkup(run.replace(scheme, '')));
  });
}

const formats = ['B', 'BR', 'EM', 'I', 'LI', 'OL', 'P', 'S', 'STRONG', 'SUB', 'SUP', 'U', 'UL'];

/** Takes the markup apart and writes anew what may be in it: its text, its links to web pages and the elements named. */
function reduceMarkup(markup: string, kept: readonly string[]): string {
  const reduce = (node: Node): string => {
    if (node instanceof Text) return escapeMarkup(node.data);
    const { nodeName } = node;
    if (nodeName === 'SCRIPT' || nodeName === 'STYLE') return '';
    const content = Array.from(node.childNodes, reduce).join('');
    const address = node instanceof HTMLAnchorElement ? (node.getAttribute('href') ?? '') : '';
    if (scheme.test(address)) return createLink(address, content);
    if (!kept.includes(nodeName)) return content;
    return nodeName === 'BR' ? '<br>' : `<${nodeName}>${content}</${nodeName}>`;
  };
  return reduce(new DOMParser().parseFromString(markup, 'text/html').body); // an inert document: nothing loads or runs
}

/** Markup from outside, reduced to its text and its links to web pages. */
export function keepLinksOnly(markup: string): string {
  return reduceMarkup(markup, []);
}

/** Markup from outside, reduced to its text, its links to web pages, its line breaks and simple formats. */
export function keepFormats(markup: string): string {
  return reduceMarkup(markup, formats);
}
