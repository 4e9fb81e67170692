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

/** Markup from outside, reduced to its text and its links to web pages. */
export function keepLinksOnly(markup: string): string {
  const reduce = (node: Node): string => {
    if (node instanceof Text) return escapeMarkup(node.data);
    const content = Array.from(node.childNodes, reduce).join('');
    const address = node instanceof HTMLAnchorElement ? (node.getAttribute('href') ?? '') : '';
    return scheme.test(address) ? createLink(address, content) : content;
  };
  return reduce(new DOMParser().parseFromString(markup, 'text/html').body); // an inert document: nothing loads or runs
}
